/*
 * Plays the last fight of an operation and then shows how it ended. Show stores operation_ and
 * isNear_ and either starts Replay at once, leaves it to OnFrame through isReplayDue_, or just
 * draws the present state. Replay lets ShowAttack go through the recorded hits one after another
 * on a party rebuilt from the history, and then ShowFightGroupFinish draws the real party.
 * ShowFightGroup is the common step that lays out both sides. StopReplay comes before a new start,
 * because a replay that is cut short leaves lines, fades and moves behind.
 */
#include "client/operations/party/OperationPartyGroupController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/operations/party/OperationPartyController.h"
#include "client/operations/party/OperationPartyHealthController.h"
#include "client/operations/party/OperationPartyMemberController.h"
#include "client/operations/party/OperationPartyMessageController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Interface.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OperationPartyGroupController)

    namespace
    {
        constexpr float FlightHeight = 100;

        // As the one side finds the other: within a quarter they are equal.
        EEnemyHard HardnessOf(int enemy, int own)
        {
            // For an own strength of 100, enemies from 75 to 125 are Medium, 126 is Hard and 74 is
            // Ease. The quarter is a whole number: for 10 it is 2, so the range is 8 to 12.
            if (own - own / 4 <= enemy && enemy <= own + own / 4)
                return EEnemyHard::Medium;
            return own < enemy ? EEnemyHard::Hard : EEnemyHard::Ease;
        }

        EEnemyHard Mirrored(EEnemyHard hard)
        {
            // Turns the scale around 2, so the numbers of Ease and Hard have to add up to 4 and
            // Medium has to be 2.
            return static_cast<EEnemyHard>(4 - ToNumber(hard));
        }

        void AppendCarried(Text& text, const OperationParty& party, ECurrency currency)
        {
            int count = 0;
            for (const auto& item : party.HeroItems)
                if (item.SubType == ToNumber(currency))
                    count += item.Count;
            // Stacks of 3 and 4 add a second line "(7)"; with nothing carried the text stays as it
            // is.
            if (count > 0)
                text.Content += fmt::format("\n({0})", count);
        }
    }

    void OperationPartyGroupController::OnWake()
    {
        Message->SetActive(false);
    }

    // Another window has covered the fight in the middle of it: its outcome is drawn. Where the owner comes up as well,
    // it has begun the next one already.
    void OperationPartyGroupController::OnEnable()
    {
        if (!operation_ || !isNear_ || !IsShowEnemy || replay_.IsRunning())
            return;
        // Clears what the broken replay left on screen; the flag then lets the next OnFrame begin.
        StopReplay();
        isReplayDue_ = true;
    }

    void OperationPartyGroupController::OnFrame()
    {
        // The flag is cleared as it is read, so one request starts one replay.
        if (std::exchange(isReplayDue_, false))
            replay_ = Run(Replay());
        if (!operation_ || !refresh_.Frame())
            return;
        // Only the currency is renewed here, since a full Show would stop a replay that is still
        // running.
        if (IsShowEnemy)
            ShowCurrency(); // what the party has carried comes just after the news of the round
        else
            Show(operation_, isNear_);
    }

    void OperationPartyGroupController::StopReplay()
    {
        replay_.Stop();
        // The routine that would have removed the line of a blow has just been stopped, so the
        // line is removed here.
        HitRoot->DestroyChildren();
        fading_.Kill();
        Tweens::Kill(Enemy->GetTransform()); // those who were leaving, and have faded
        // Takes 0 seconds: a retreat that was cut short would otherwise leave the enemies half
        // faded.
        Tweens::FadeAll(Enemy->GetObject(), 1, 0, 1);
    }

    void OperationPartyGroupController::Show(const Ref<PlayerOperation>& operation, bool near)
    {
        SetActive(true);
        operation_ = operation;
        isNear_ = near;
        ShowCurrency();
        Party->SetOperation(operation);
        StopReplay();
        isReplayDue_ = near && IsShowEnemy && !IsActive(); // its page is only just coming up
        // When the replay is only due, the other branch still draws the present state, so that the
        // page has something to show until OnFrame begins.
        if (near && IsShowEnemy && !isReplayDue_)
            replay_ = Run(Replay());
        else
            ShowFightGroup(ServerComponentsExt::GetToShow(operation->Party), false);
    }

    void OperationPartyGroupController::ShowOther(const Ref<OperationParty>& party)
    {
        // Also brings Enemy back to full opacity before another party is shown in its place.
        StopReplay();
        FightGroup->SetActive(false);
        Enemy->SetActive(true);
        Enemy->Show(party, false);
    }

    void OperationPartyGroupController::ShowCurrency()
    {
        // Cleared first because AppendCarried only adds to the texts, which would grow with each
        // refresh; without a party they stay empty.
        SocialText->Content = FlagsText->Content = "";
        const auto& party = operation_->Party;
        if (!party)
            return;
        if (ServerComponentsExt::IsMainPlayer(party.get()))
        {
            SocialText->Content = std::to_string(PlayerModel::I->GetMoney(ECurrency::Trofey));
            if (party->Lider && party->Lider->Hero)
                if (const auto hero = PlayerModel::I->Player->GetCharacterByName(party->Lider->Hero->HeroName))
                    FlagsText->Content = std::to_string(hero->Rating.Flags.Value);
        }
        AppendCarried(*SocialText, *party, ECurrency::Trofey);
        AppendCarried(*FlagsText, *party, ECurrency::Flag);
    }

    // On a wide page it stands beside the party, and so do its enemies.
    void OperationPartyGroupController::MakeRoomForReport()
    {
        if (!IsShowMessage)
            return;
        const auto screen = Interface::Current().Size();
        auto& place = *GetComponent<Rectangle>();
        const bool isBeside = (Message->IsActive() || Enemy->IsActive()) && screen.X > screen.Y;
        // A report 400 wide moves the group to X -200, and otherwise X returns to 0. The position
        // is set and not added to, so repeated calls do not drift.
        place.SetPosition({isBeside ? -Message->GetComponent<Rectangle>()->Width() / 2 : 0, place.Position().Y});
    }

    // ---- the two sides ----

    void OperationPartyGroupController::ShowFightGroup(const Ref<OperationParty>& party, bool showUklon)
    {
        const bool hasEnemy = IsShowEnemy && isNear_ && party && party->Enemy; // a small card has no room for them
        FightGroup->SetActive(hasEnemy);
        Enemy->SetActive(hasEnemy);
        Party->Show(party, showUklon);
        if (IsShowMessage && isNear_ && !hasEnemy) // it comes in their place
            Message->Show(*operation_, party.get());
        else
            Message->SetActive(false);
        // Comes after Message and Enemy have been switched, because it asks whether they are
        // active.
        MakeRoomForReport();
        if (!hasEnemy)
            return;
        Enemy->Show(party->Enemy, showUklon);
        Enemy->ShowReplica(TextResource::НаКускиПорву);
        const auto hard = HardnessOf(party->Enemy->GetCp(), party->GetCp());
        // hard is how the party finds its enemies, so its own bar takes the opposite view. At 130
        // against 100 the enemy's bar gets Hard and the party's gets the mirrored value.
        PartyHp->Show(*party, Mirrored(hard));
        EnemyHp->Show(*party->Enemy, hard);
        Enemy->GetComponent<Rectangle>()->SetPosition(EnemyPos.XY()); // the transform of a new one would go back
        RoundCount->Content = std::to_string(party->Time);
        Party->HideBonuses();
    }

    void OperationPartyGroupController::ShowFightGroupFinish()
    {
        if (const auto& party = operation_->Party)
        {
            // These changes go into the operation's own party. One with nobody left loses its
            // enemy and is disabled, which makes its panel offer a new party; one that still
            // stands only drops a beaten enemy.
            if (!party->IsAny())
            {
                party->Enemy = nullptr;
                party->IsDisable = true;
            }
            else if (party->Enemy && !party->Enemy->IsAny())
                party->Enemy = nullptr;
        }
        ShowFightGroup(operation_->Party, true);
    }

    // ---- the fight ----

    Routine OperationPartyGroupController::Replay()
    {
        const auto party = operation_->Party;
        if (party && party->FightHistory && !ServerComponentsExt::IsShown(*party))
        {
            // Marked before the first wait, so a replay that is broken off is not played twice:
            // the next one goes straight to the outcome.
            ServerComponentsExt::SetShown(*party);
            Message->SetActive(false);
            co_await ShowAttack(party->FightHistory, party);
        }
        ShowFightGroupFinish();
        Party->ShowMovers(false);
        Enemy->ShowMovers(false);
    }

    // The parameters are taken by value so that they live in the coroutine through its waits.
    // ShowHit can take references, because this routine awaits it and holds the history and the
    // old party meanwhile.
    Routine OperationPartyGroupController::ShowAttack(Ref<OperationFightHistory> history, Ref<OperationParty> now)
    {
        const auto old = history->ToParty();
        // The blows are taken from old and not from now; only the bonus data comes from the
        // present party.
        old->CopyBonusDataFrom(*now);
        ShowFightGroup(old, true);
        Enemy->ShowReplica(TextResource::ГрянетБитва);
        Tweens::FadeAll(Enemy->GetObject(), 1, 1, 0);
        // Waits out the one second in which the enemies fade in.
        co_await Seconds{1};
        for (const auto& hit : history->Hits)
            if (hit->Attack == EOperationAttackState::Win)
            {
                ShowRetreat();
                // As long as the retreat takes in ShowRetreat; the two numbers have to change
                // together.
                co_await Seconds{3};
            }
            else
                co_await ShowHit(*hit, old);
    }

    void OperationPartyGroupController::ShowRetreat()
    {
        constexpr float seconds = 3, away = 500;

        Enemy->ShowReplica(TextResource::Отходим);
        Party->ShowReplica(TextResource::ВрагиОтступают);
        FightGroup->SetActive(false);
        Tweens::MoveLocal(Enemy->GetTransform(), EAxis::Y, EnemyPos.Y + away, seconds);
        // Kept in fading_ so that StopReplay can end it halfway.
        fading_ = Tweens::FadeAll(Enemy->GetObject(), 0, seconds, 1);
    }

    Object* OperationPartyGroupController::DrawAttack(Image& attacker, Image& defender, bool byEnemy)
    {
        constexpr int step = 30, waves = 1;
        constexpr float wave = 180, turn = 60, swing = 120;

        // The old parents are noted before the frames move to HitRoot, where they share a parent
        // with the line while it is drawn; afterwards each goes back to its own.
        std::vector<std::pair<Image*, Object*>> homes;
        for (auto* frame : {&attacker, &defender})
        {
            homes.emplace_back(frame, frame->GetObject().Parent());
            frame->GetObject().SetParent(HitRoot);
        }
        // The points are made from this prefab, so its colour has to be set before the path is
        // drawn.
        AttackPointPrefab->Color = byEnemy ? Color::Red : Color::Yellow;
        auto* line = UIImages::DrawPathPoint(attacker.GetTransform(), defender.GetTransform(), nullptr, *HitRoot,
                                             AttackPointPrefab->GetObject(), step, wave, turn, waves, 1, swing);
        for (const auto& [frame, home] : homes)
            frame->GetObject().SetParent(home);
        return line;
    }

    Routine OperationPartyGroupController::ShowHit(const OperationFightHistoryMember& hit,
                                                   const Ref<OperationParty>& old)
    {
        constexpr float half = 0.5F, grown = 1.3F, untilHit = 0.3F, afterHit = 1.3F;
        constexpr Vector3 shake{0, 0, 15};

        auto& attacker = (hit.IsEnemy ? Enemy : Party)->GetMember(hit.Pos);
        auto& defender = (hit.IsEnemy ? Party : Enemy)->GetMember(hit.Target);
        // Held by a Link and tested after the wait, as the line may be gone by then.
        const Link<Object> line = DrawAttack(*attacker.CellImage, *defender.CellImage, hit.IsEnemy);
        auto &striking = attacker.CellImage->GetTransform(), &struck = defender.CellImage->GetTransform();
        // Runs beside the waits below; the routine does not await its end.
        Sequence()
            .Append(Tweens::Scale(striking, grown, half))
            .Append(Tweens::ShakeRotation(struck, half, shake))
            .Append(Tweens::Scale(striking, 1, half))
            .Append(Tweens::Scale(struck, 1, half));
        co_await Seconds{untilHit};
        if (line)
            line->Destroy();

        const auto wounded = defender.Member();
        // A cell without a member cannot be struck: the hit is logged and skipped, and the replay
        // goes on with the next.
        if (!wounded)
        {
            Log::Error("defender == null: " + hit.ToString());
            co_return;
        }
        // Called before Damage, so a listener sees the defender as it was before this blow, and
        // only when both cells have a member.
        if (OnAttack && attacker.Member())
            OnAttack(hit, *attacker.Member(), *wounded);
        const auto corners = defender.GetComponent<Rectangle>()->Corners();
        // The middle of the cell, halfway between opposite corners: (0, 0) and (100, 60) give (50,
        // 30).
        const auto place = (corners[0] + corners[2]) / 2;
        if (hit.Attack == EOperationAttackState::Uklon)
        {
            if (UIImages::I)
                UIImages::I->FlyVertical(TextResource::Уклонение, place, FlightHeight);
            co_await Seconds{afterHit};
        }
        wounded->Damage(hit.CP);
        defender.Show(wounded);
        attacker.MovedImage->SetActive(true);
        ShowDamage(hit, *wounded, place);
        // Draws both sides again from old, so that their strength and health bars follow the blow.
        ShowFightGroup(old, true);
        co_await Seconds{afterHit};
    }

    void OperationPartyGroupController::ShowDamage(const OperationFightHistoryMember& hit,
                                                   const OperationPartyMember& defender, Vector2 place)
    {
        if (!UIImages::I)
            return;
        const bool isBuild = defender.IsBuild();
        UIImages::I->FlyVertical(ImageExt::GetSprite(isBuild ? EMainTargetGroup::Save : EMainTargetGroup::Main), hit.CP,
                                 place, FlightHeight, Color::White, 1);
        // Starts one FlightHeight above the first number so that the two do not cover each other.
        // A Count of 3 reads 3 in green for a building and -3 in red for others; with 0 only the
        // first number flies.
        if (hit.Count > 0)
            UIImages::I->FlyVertical(ImageExt::GetSprite(defender.Id), isBuild ? hit.Count : -hit.Count,
                                     place + Vector2{0, FlightHeight}, FlightHeight,
                                     isBuild ? Color::Green : Color::Red, 2);
    }
}
