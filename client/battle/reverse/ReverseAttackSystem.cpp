/*
 * Runs the clock for the enemy's planned attacks. Each frame it goes through the list in the
 * player's holding: an attack in its last minute is announced, and one whose time has come leaves
 * the list and becomes a running ReverseAttackActive. OnLoad reconciles a new plan from the server
 * with what is known here: ended and running attacks, local delays and a call that awaits its
 * answer. Hold, CallHeld and Release switch a state kept outside the component, which decides
 * whether the clock runs. Times are global seconds, and an attack whose time is zero or less is
 * passed over.
 */
#include "client/battle/reverse/ReverseAttackSystem.h"

#include "base/Records.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/NotificationController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(ReverseAttackSystem)

    namespace
    {
        constexpr int WarningSeconds = 60;

        // Held makes OnFrame return before it looks at the plan. CallHeld turns Held into Called,
        // in which the clock runs but Hold has no effect, until Begin sets Run again.
        enum class EWaves
        {
            Run,
            Held,
            Called // the player is ready, and none has begun yet
        };

        // Outside the component because Hold, Release and IsHeld are static and work without an
        // instance.
        EWaves waves = EWaves::Run;
        int leftAt = 0; // the world, by the clock of the attacks: frames of a busy device take longer

        void LoadAround(const MapPos& cell)
        {
            constexpr float secondsBetweenTerras = 0.1f;

            if (auto* map = GlobalMapGenerator2::I.Get(); map && map->IsActive())
                map->Run(map->LoadNearbyTerrains(cell, secondsBetweenTerras, false));
        }
    }

    RESETS(Player, waves, leftAt)

    PlayerReverseAttacks& ReverseAttackSystem::AttackList()
    {
        // The player's TerraPlayer must exist by now; OnEnable tests for it before it comes here.
        return PlayerModel::I->TerraPlayer->Reverse;
    }

    bool ReverseAttackSystem::IsUnderAttack()
    {
        return I && std::ranges::any_of(I->ActiveAttacks, [](const auto& attack) { return !!attack; });
    }

    void ReverseAttackSystem::OnLoad(const PlayerReverseAttacks& reverse)
    {
        auto& plan = AttackList();
        // Copies the references, so that the old attacks and their times can still be read once
        // the plan is replaced.
        const auto told = plan.Attacks;
        if (&plan != &reverse)
            plan = reverse;
        const bool isBeingTold = RequestCounts::IsAwaited(OperationCode::ReverseAttak); // several may end at once
        // Walks a copy, since ended attacks are erased from the plan inside the loop. They go
        // whether or not their end has to be sent again.
        for (const auto& attack : std::vector(plan.Attacks))
            if (HasEnded(*attack))
            {
                if (!isBeingTold) // the server has not heard of it: the connection was lost
                    ServerController::Game->SendReverseAttack(*attack, EReverseAttackState::Finish);
                std::erase(plan.Attacks, attack);
            }
        // The server knows neither how long he was on another screen nor whom he has fought.
        const auto isCalled = [this](const auto& attack) { return hurried_ && hurried_->IsEqual(*attack); };
        // A delay given here outlasts the new plan: if the server says 1000 and the old entry says
        // 1060, 1060 stays. The attack he has called is left out, or its old, later time would
        // undo the call. Where the story calls its attacks, the server's times stand as they are.
        if (!StoryRules::CallsItsAttacks())
            for (const auto& attack : plan.Attacks)
                for (const auto& before : told)
                    if (attack->Time > 0 && before->IsEqual(*attack) && before->Type == attack->Type &&
                        !isCalled(attack))
                        attack->Time = std::max(attack->Time, before->Time);
        if (!isBeingTold) // the connection was lost with the answer, and this plan tells whether he was heard
            hurried_ = nullptr;
        withoutTerras_.clear();
        for (const auto& attack : plan.Attacks)
        {
            LoadAround(attack->Target);
            if (IsRunning(*attack))
                attack->Status = EReverseAttackState::Active;
        }
        // ActiveAttacks already has these; left in the plan, they would be counted down and
        // announced once more.
        std::erase_if(plan.Attacks, [this](const auto& attack) { return IsRunning(*attack); });
        GameEvents::RiseOnReverseAttack(nullptr);
    }

    void ReverseAttackSystem::TellEnd(ReverseAttack& attack)
    {
        ServerController::Game->SendReverseAttack(attack, EReverseAttackState::Finish);
        // The copy's time becomes the second of the end, which HasEnded compares with later plans;
        // the attack itself keeps its own time.
        ended_.push_back(attack);
        ended_.back().Time = Times::Now;
    }

    // The next one often comes over the same border.
    bool ReverseAttackSystem::HasEnded(const ReverseAttack& planned) const
    {
        // Equality alone can't tell an old attack from its successor, so the time decides. If one
        // ended at 1000, an equal one planned for 990 is the same and is over, while one planned
        // for 1500 is new.
        return std::ranges::any_of(
            ended_, [&](const auto& ended)
            { return planned.Time > 0 && planned.Time <= ended.Time && ended.IsEqual(planned); });
    }

    bool ReverseAttackSystem::IsRunning(const ReverseAttack& attack) const
    {
        return std::ranges::any_of(ActiveAttacks,
                                   [&](const auto& active) { return active && active->Attack->IsEqual(attack); });
    }

    void ReverseAttackSystem::OnFrame()
    {
        // The last frame is noted before any return, so that time spent held or without a player
        // doesn't pass for sleep later.
        const bool hasSlept = Times::Now - std::exchange(lastFrame_, Times::Now) > WarningSeconds; // the device
        if (!PlayerLinks::IsPlayer || !GameEvents::IsPlayer || IsHeld())
            return;
        if (hasSlept)
            LeaveTimeToWarn();
        auto& attacks = AttackList().Attacks;
        for (size_t i = 0; i < attacks.size(); ++i)
        {
            // Its own reference, not one into the list: the attack must outlive the erase below,
            // to be handed to Begin.
            const auto attack = attacks[i];
            const int left = Times::GlobalSecondsFromNow(attack->Time);
            // The terras are looked up last, so that one not there yet is logged only once its
            // attack is due within the minute.
            if (attack->Time <= 0 || left > WarningSeconds || !HasTerras(attack))
                continue;
            if (attack->Status != EReverseAttackState::Shown)
                Warn(attack);
            // An attack that is suddenly due, as after CallHeld, may be announced and begin in the
            // same frame.
            if (left >= 1)
                continue;
            std::erase(attacks, attack);
            return Begin(attack); // one in a frame
        }
    }

    void ReverseAttackSystem::LeaveTimeToWarn()
    {
        // Overdue attacks are moved too: at 1000, those planned for 400 and for 1020 both go to
        // 1060, and one for 1100 stays.
        for (const auto& attack : AttackList().Attacks)
            if (attack->Time > 0 && attack->Time < Times::After(WarningSeconds))
            {
                attack->Time = Times::After(WarningSeconds);
                attack->Status = EReverseAttackState::New; // the last warning may be hours old
            }
    }

    bool ReverseAttackSystem::HasTerras(const Ref<ReverseAttack>& attack)
    {
        const bool hasTarget = ServerComponentsExt::GetTerra(attack->Target),
                   hasFrontier = ServerComponentsExt::GetTerra(attack->Frontier);
        if (hasTarget && hasFrontier)
            return true;
        // An attack without its terras stays in the plan and is tried again each frame, so it is
        // logged once, until OnLoad empties this list. In the message, a blank position marks the
        // terra that is missing.
        if (std::ranges::count(withoutTerras_, attack) == 0)
        {
            withoutTerras_.push_back(attack);
            Log::Error(fmt::format("ReverseAttackActive - null terra: AttackedTerra={0}, FrontierTerra={1}",
                                   hasTarget ? attack->Target.ToString() : "",
                                   hasFrontier ? attack->Frontier.ToString() : ""),
                       EColor::Reverse);
        }
        return false;
    }

    void ReverseAttackSystem::Warn(const Ref<ReverseAttack>& attack)
    {
        ServerController::Game->SendReverseAttack(*attack, EReverseAttackState::Shown);
        GameEvents::RiseOnReverseAttack(attack);
        NotificationController::ShowDelayed(*attack);
        LoadAround(attack->Target);
        // The bar may not exist yet, so this waits for it, and whether he is in battle is asked
        // only then.
        Dock::DoWhen(
            this, [] { return UIPlayController::I && UIPlayController::I->PlayerBar; },
            []
            {
                if (!PlayerLinks::IsBattle) // it would cover the health of his armour
                    UIPlayController::I->PlayerBar->ShowResources(true);
            });
    }

    void ReverseAttackSystem::Begin(const Ref<ReverseAttack>& attack)
    {
        // Set before the returns below, so that a call ends even when its attack can't begin.
        // OnFrame has already taken that attack out of the plan, so it is dropped and not tried
        // again.
        waves = EWaves::Run;
        if (IsRunning(*attack))
            return;
        if (MainConstants::NoReverse)
            return Log::Error("NoReverse block fo attack", EColor::Reverse);
        auto& active =
            Clone(SpawnPointPrefab, {.Parent = &GetObject()})->GetObject().AddComponent<ReverseAttackActive>();
        ActiveAttacks.emplace_back(&active);
        active.Begin(attack);
    }

    // No attack comes nearer, below two minutes, while the player is on another screen.
    void ReverseAttackSystem::OnEnable()
    {
        constexpr int soon = 120;

        // Time on another screen is made up for below and must not count as sleep in the next
        // frame as well.
        lastFrame_ = Times::Now;
        if (!std::exchange(wasDisabled_, false) || !PlayerModel::I->TerraPlayer)
            return;
        const int away = Times::Now - leftAt;
        // Times move on by the absence, but to no more than 120 seconds from now. He leaves at
        // 1000 and returns at 1500: an attack planned for 1100 moves to 1600 and again has 100
        // seconds left, while one for 1300 would get 1800 and is cut to 1620. Those still further
        // off than 120 seconds keep their time.
        for (const auto& attack : AttackList().Attacks)
            if (attack->Time > 0 && Times::GlobalSecondsFromNow(attack->Time) <= soon)
                attack->Time = std::min(attack->Time + away, Times::After(soon));
    }

    void ReverseAttackSystem::OnDisable()
    {
        wasDisabled_ = true;
        DisableTime = Times::TimeFromStartup;
        leftAt = Times::Now;
    }

    void ReverseAttackSystem::SetTimeToAll(int seconds)
    {
        // This also gives a time to attacks that had none, so they will come as well.
        for (const auto& attack : AttackList().Attacks)
            attack->Time = Times::After(seconds);
    }

    bool ReverseAttackSystem::IsHeld()
    {
        return waves == EWaves::Held;
    }

    void ReverseAttackSystem::Hold()
    {
        // A running attack can't be held, nor can those he has just called.
        if (waves == EWaves::Run && !IsUnderAttack())
            waves = EWaves::Held;
    }

    void ReverseAttackSystem::Release()
    {
        // Called is left as it is, for Begin to end.
        if (IsHeld())
            waves = EWaves::Run;
    }

    std::optional<int> ReverseAttackSystem::ShownSeconds(const ReverseAttack& attack)
    {
        return IsHeld() ? std::nullopt : std::optional(std::max(Times::GlobalSecondsFromNow(attack.Time), 0));
    }

    void ReverseAttackSystem::CallHeld()
    {
        waves = EWaves::Called; // the question may have switched the world off, which puts attacks off for a moment
        // All are due now, but OnFrame begins them one by one in successive frames.
        SetTimeToAll(0);
        for (const auto& attack : AttackList().Attacks)
            LoadAround(attack->Target);
    }

    void ReverseAttackSystem::AddReverseAttak(const MapPos& target, const MapPos& frontier, float seconds)
    {
        // Added to the plan here without telling the server; OnLoad drops it if the next plan
        // doesn't contain it.
        AttackList().Attacks.emplace_back(MakeRef<ReverseAttack>(target, frontier))->Time = Times::After(seconds);
    }

    // While attacks are held, this is about starting them all, and neither the price nor the given
    // attack matters. Otherwise it hurries that one attack, and no second call is made until the
    // first is answered.
    bool ReverseAttackSystem::CallSooner(const Ref<ReverseAttack>& attack)
    {
        if (IsHeld() && PlayerLinks::IsBattle)
        {
            PlayerLinks::ShowReplicaSystem(LocalText::Get("HudFightFirst"));
            return false;
        }
        if (IsHeld()) // the server's time for it has long passed; the captain would have asked, too
        {
            const auto begin = []
            {
                // The system may be gone, or the hold over, by the time he answers.
                if (I && IsHeld())
                    I->CallHeld();
            };
            MessageBox::I().Show(LocalText::Get("BaseFirstWave"), begin, LocalText::Get("BaseYes"));
            return false;
        }
        if (hurried_)
            return false;
        if (!attack->IsCanSpeedup())
        {
            const bool isFar = Times::GlobalSecondsFromNow(attack->Time) >= Times::ReverseSpeedupTo;
            PlayerLinks::ShowReplicaSystem(
                isFar ? LocalText::Get("HudWaveTooFar", Times::ReverseSpeedupTo / Times::Minute)
                      : TextResource::Нанаснапали);
            return false;
        }
        const auto call = Lifetime(this).Guard(
            [this, attack]
            {
                if (hurried_ || !attack->IsCanSpeedup()) // it comes by itself by now
                    return;
                hurried_ = MakeRef<ReverseAttack>(*attack); // the clock watches the other one until the answer
                // Sent as a copy, so that whatever sending does to its argument stays off the
                // attack in the plan.
                auto told = *attack;
                ServerController::Game->SendReverseAttack(told, EReverseAttackState::Speedup);
                ReplyWait::Begin(*this, OperationCode::ReverseAttak,
                                 [this](bool)
                                 {
                                     // Without a connection the call stays noted, since OnLoad
                                     // still needs it to accept the earlier time from the next
                                     // plan, and clears it then.
                                     if (ServerController::Game->IsConnected())
                                         hurried_ = nullptr;
                                 });
            });
        const int cost = StoryRules::CallsItsAttacks() ? 0 : attack->GetSpeedUpCost(*PlayerModel::I->TerraPlayer);
        if (cost < 1)
        {
            call();
            return true;
        }
        MessageBox::I().Show(
            LocalText::Get("HudWavePrice", cost), [=] { PlayerModel::I->TryBuy(cost, ECurrency::Gold, call); },
            LocalText::Get("BaseYes"));
        // He has yet to agree to the price, so nothing has been asked of the server so far.
        return false;
    }

    void ReverseAttackSystem::Stop(bool block)
    {
        // Stop(false) ends the running attacks too, and lets new ones begin again.
        MainConstants::NoReverse = block;
        for (const auto& active : std::vector(ActiveAttacks)) // each leaves the list: the last one tells what is lost
            if (active)
                active->AttakFinish();
        ActiveAttacks.clear();
    }

    // In force: Stop, which also ends what the attacks have brought.
    void ReverseAttackSystem::Clear()
    {
        // The list is emptied before the attacks are marked, and AttakFinish isn't called. Planned
        // attacks stay in the plan.
        for (const auto& active : std::exchange(ActiveAttacks, {}))
            if (active)
                active->Attack->Status = EReverseAttackState::Finish;
    }

    Ref<ReverseAttack> ReverseAttackSystem::GetNearestAttak() const
    {
        // Of several running attacks the first in the list is taken, whatever their times.
        for (const auto& active : ActiveAttacks)
            if (active)
                return active->Attack;
        Ref<ReverseAttack> next;
        for (const auto& attack : AttackList().Attacks)
            if (attack->Time > 0 && (!next || attack->Time < next->Time))
                next = attack;
        return next;
    }

    ReverseAttackActive* ReverseAttackSystem::GetActiveAttack(const MapPos& terra) const
    {
        const auto found = std::ranges::find_if(ActiveAttacks, [&](const auto& active)
                                                { return active && active->Attack->Target == terra; });
        return found == ActiveAttacks.end() ? nullptr : found->Get();
    }

    AttacksForTerra ReverseAttackSystem::GetAttacksForTerra(const MapPos& terra) const
    {
        AttacksForTerra sides;
        // The order must match the numbers of GetAttackDirection: 0 is Top, 1 Right, 2 Bottom and
        // 3 Left.
        const std::array byDirection{&sides.Top, &sides.Right, &sides.Bottom, &sides.Left};
        const auto note = [&](const Ref<ReverseAttack>& attack)
        {
            if (attack->Target == terra)
                *byDirection[static_cast<size_t>(attack->GetAttackDirection())] = attack;
        };
        std::ranges::for_each(AttackList().Attacks, note);
        // Noted after the planned ones, so that a running attack takes the place of a planned one
        // from the same side.
        for (const auto& active : ActiveAttacks)
            if (active)
                note(active->Attack);
        return sides;
    }

    std::string ReverseAttackSystem::ToDebugString() const
    {
        auto text = AttackList().ToDebugString() + "\n";
        for (const auto& active : ActiveAttacks)
            if (active)
                text += "\n" + active->Attack->ToString();
        return text;
    }
}
