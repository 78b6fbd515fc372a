/*
 * Runs the battle's HUD: the cooldown, the coin of the terra, a ribbon of what has been earned and
 * a ribbon of goals still to be won. Game events feed the earnings through OnSkill, while ShowInfo
 * looks at the field each time second_ ticks. When a goal is won, the Receive routine celebrates
 * it over several seconds. During that time received_ marks the goal, and ShowGoals keeps it open
 * and leaves its text alone. Both ribbons slide by the number of icons on them.
 */
#include "client/ui/hud/TerraUIConquestController.h"

#include "base/Records.h"
#include "client/base/grid/GridCell.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/TerraCoinController.h"
#include "common/player/Times.h"
#include "common/player/rewards/ELootbox.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/texts/TextResource.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(TerraUIConquestController)

    namespace
    {
        constexpr float FirstIcon = 210;

        void Slide(Transform& place, float x, float seconds)
        {
            // The running move is ended first, so that two tweens don't pull at the same place;
            // the height is read after that and kept.
            Tweens::Kill(place, true);
            Tweens::MoveLocal(place, {x, place.LocalPosition().Y, 0}, seconds);
        }

        bool IsBossInField()
        {
            bool isThere = false;
            // The walk over the enemies goes on after a boss is found, so the result is joined
            // with what was found before, or the next enemy would wipe it out.
            PersonList::I().ForEachEnemy(EFraction::Player, [&isThere](Person& enemy)
                                         { isThere = isThere || (enemy.Mob() && enemy.Mob()->IsBoss); });
            return isThere;
        }

        bool AwaitsFlag(const Link<TerraDataBehaviour>& terra)
        {
            // A terra waits for its flag while the effect on at least one of its flag cells is
            // switched on. An empty link counts as no.
            return terra && terra->HasFlagPositions() &&
                   std::ranges::any_of(terra->FlagPositions(), [](const auto& cell)
                                       { return cell && cell->Effect && cell->Effect->IsActiveSelf(); });
        }
    }

    void TerraUIConquestController::OnWake()
    {
        GameEvents::OnBattleStart.Add(this, &TerraUIConquestController::OnBattleStart);
        GameEvents::OnBattlePreFinish.Add(this, &TerraUIConquestController::OnBattlePreFinish);
        // The kind of skill is dropped: OnSkill reads all totals again whichever one it was.
        GameEvents::OnSkill.Add(this, [this](EBattleSkill) { OnSkill(); });
        GameEvents::OnTakeBattleResults.Add(this, &TerraUIConquestController::OnTakeBattleResults);
        GameEvents::OnHeroKillEnemy.Add(this, &TerraUIConquestController::OnHeroKillEnemy);
    }

    void TerraUIConquestController::OnEnable()
    {
        isNew_ = true;
        // Without this the goal would stay open with its old words, as the routine that clears the
        // mark may not have reached its end.
        received_ = nullptr; // a window has ended the celebration
        OnSkill();
    }

    void TerraUIConquestController::OnFrame()
    {
        const auto* battle = SpawnSystem::I.Get();
        if (!battle)
            return;
        // The sword plays in battle and stands still during the cooldown, even if IsBattle is
        // still set.
        const bool isWaiting = battle->IsCooldownTimerStarted;
        if (!PlayerLinks::IsBattle || isWaiting)
            SwordAnimator->FullStop(true);
        else if (!SwordAnimator->IsPlay)
            SwordAnimator->Play();
        // Runs down from full: begun at 100 with a cooldown of 10, at 103 it shows 1 - 3 / 10 =
        // 0.7. Outside the cooldown it stays full and the length isn't divided by.
        CooldownProgress->FillAmount =
            isWaiting ? 1 - (Times::TimeFromStartup - battle->CooldownTimerStartTime) / battle->BattleCooldownTime : 1;
        if (second_.Frame())
            ShowInfo();
    }

    // The ribbons begin in their places, not where the last battle has left them.
    void TerraUIConquestController::OnLateFrame()
    {
        // The flag is cleared even when there is no battle, so this runs at most once for each
        // enabling.
        if (!std::exchange(isNew_, false) || !SpawnSystem::I)
            return;
        ShowGoals();
        // Ends the slides that OnSkill and ShowGoals have just begun, which puts the ribbons where
        // those were heading.
        for (const auto& ribbon : {Lenta, LentaFin})
            Tweens::Kill(*ribbon, true);
    }

    void TerraUIConquestController::AddCoin(SpawPointController* point)
    {
        // With no point the coin keeps the one it had.
        if (point)
            TerraCoin->Init(*point);
    }

    void TerraUIConquestController::OnDontWaitClick()
    {
        if (SpawnSystem::I)
            SpawnSystem::I->StopBattle(false);
    }

    void TerraUIConquestController::OnBattleStart()
    {
        // Ends the pulse that OnBattlePreFinish started on the cooldown.
        Tweens::Kill(*CooldownRoot, true);
        xp_ = 0;
        received_ = nullptr;
        OnSkill();
    }

    void TerraUIConquestController::OnBattlePreFinish()
    {
        SceneComponentsExt::DOScaleAnimation(*CooldownRoot, 3, 1.05f, 0.4f);
    }

    // ---- what is earned ----

    void TerraUIConquestController::OnHeroKillEnemy(int xp)
    {
        // Experience is summed here from the single kills and set back at the start of a battle;
        // the other totals come from BattleResults.
        xp_ += xp;
        OnSkill();
    }

    void TerraUIConquestController::OnSkill()
    {
        if (!SpawnSystem::I)
            return;
        const auto& earned = *SpawnSystem::I->BattleResults;
        const std::pair<InfoImageController*, int> skills[]{
            {Luck, earned.Luck},           {Mastery, earned.Mastery},       {Multykill, earned.Multykill},
            {GoldCoins, earned.GoldCoins}, {BlackCoins, earned.BlackCoins}, {XP, xp_}};
        for (const auto& [icon, count] : skills)
        {
            // Asks for the state before SetActive below changes it, so an icon pops up when its
            // count first leaves zero and not at each later gain.
            if (count > 0 && !icon->GetObject().IsActiveSelf())
            {
                auto& place = icon->Image->GetTransform();
                place.SetScale(0);
                Sequence().Append(Tweens::Scale(place, 1.1f, 1)).Append(Tweens::Scale(place, 1.0f, 0.3f));
            }
            icon->SetActive(count > 0);
            icon->Text->Content = std::to_string(count);
        }
        MoveIcos();
    }

    void TerraUIConquestController::MoveIcos()
    {
        // Active icons are laid out leftwards from 210 in the order of the children, leaving no
        // gaps for hidden ones. Were IcoSize 60, three of them would go to 210, 150 and 90, and
        // the ribbon to -180.
        float taken = 0;
        for (const auto& icon : Root->GetObject().Children())
            if (icon->IsActiveSelf())
            {
                Slide(icon->GetTransform(), FirstIcon - taken, 1);
                taken += IcoSize;
            }
        Slide(*Lenta, -taken, 1);
    }

    // ---- what is to be won ----

    void TerraUIConquestController::ShowInfo()
    {
        const auto& point = TerraCoin->SpawPoint;
        // True while the hero stands on the coin's terra, which is what lights its fire.
        TerraCoin->IsCurrent =
            point && point->Terra && PlayerLinks::PlayerMapPos().IsEqual(point->Terra->Data->GetPosition());
        // Replaces the point's EarnedCp that Init wrote there with the gold of the whole battle.
        TerraCoin->Force->Content = std::to_string(SpawnSystem::I->BattleResults->GetGoldWithoutLoot());
        ShowGoals();
    }

    void TerraUIConquestController::ShowGoals()
    {
        int killed = 0, come = 0;
        const auto& attacks = ReverseAttackSystem::I->ActiveAttacks;
        for (const auto& attack : attacks)
            if (attack)
            {
                // Summed over all active attacks: 3 of 10 and 2 of 5 read "5/15".
                killed += attack->MobsKilled;
                come += attack->EnemiesStartCount;
            }
        int shown = 0;
        const auto show = [this, &shown](InfoImageController& goal, bool isOpen, const std::string& text)
        {
            // A goal being celebrated stays open after its condition has ended, and its text is
            // left as Receive wrote it.
            const bool isReceived = received_ == &goal;
            goal.SetActive(isOpen || isReceived);
            shown += isOpen || isReceived;
            if (isOpen && !isReceived)
                goal.Text->Content = text;
        };
        show(*FinBoss, IsBossInField(), "0/1");
        show(*FinCapture, std::ranges::any_of(SpawnSystem::I->TerrasInFight, AwaitsFlag), "0/1");
        show(*FinDefend, !attacks.empty(), fmt::format("{0}/{1}", killed, come));
        // Slides when the number of open goals changes; starting the tween again at every tick
        // would keep the ribbon from settling.
        if (std::exchange(Fins, shown) != shown)
            Slide(*LentaFin, LentaFinPos - FinSize * static_cast<float>(shown), 1);
    }

    void TerraUIConquestController::OnTakeBattleResults(EGerb type)
    {
        auto* goal = type == EGerb::Boss           ? FinBoss.Get()
                     : type == EGerb::CaptureTerra ? FinCapture.Get()
                     : type == EGerb::DefendTerra  ? FinDefend.Get()
                                                   : nullptr;
        // Other kinds of result have no goal here, and a hidden panel celebrates nothing.
        if (goal && IsActive())
            Run(Receive(goal));
    }

    Routine TerraUIConquestController::Receive(Link<InfoImageController> goal)
    {
        co_await NextFrame{}; // the end of the fight hides all this, and then nothing flies
        // Marked before ShowGoals, which then opens the goal even if its condition is already
        // over. The words come after, as ShowGoals won't overwrite them now.
        received_ = goal;
        ShowGoals();
        goal->Text->Content = TextResource::Получено;
        auto& picture = goal->Image->GetTransform(); // the words would leave the ribbon
        picture.SetScale(1);
        // Ten loops of 0.7 seconds make 7, as long as the two waits below. The scale is set to 1
        // first so that a pulse cut short earlier doesn't become the new starting size.
        Tweens::Scale(picture, 1.3f, 0.7f).SetLoops(10, ELoop::BackAndForth);
        for (const auto& icon : {Luck, Mastery, Multykill, GoldCoins, BlackCoins, XP})
            if (icon->IsActive())
            {
                // A picture of its own flies from the icon to the goal, with the icon's colour and
                // size, so the icon itself can be hidden at once.
                auto& flying =
                    *UIImages::I->ShowFlyImage(icon->Image->Sprite, UIImages::PixelOf(*icon), UIImages::PixelOf(*goal));
                flying.Color = icon->Image->Color;
                flying.Area().SetSize(icon->Image->Area().Size());
                icon->SetActive(false);
            }
        co_await Seconds{2};
        // Set once the icons have had two seconds to fly, so that currency shown flying from here
        // on starts at the goal.
        UIImages::I->CurrencyFromPosition = UIImages::PixelOf(*goal);
        // The earnings have gone over to the goal, so their ribbon slides back to its start.
        Slide(*Lenta, 0, 2);
        co_await Seconds{5};
        received_ = nullptr;
        // Lays out again whatever was earned during the celebration. The goal itself closes with
        // the next ShowGoals, unless its condition still holds.
        MoveIcos();
    }
}
