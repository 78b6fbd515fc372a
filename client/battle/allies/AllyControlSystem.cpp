/*
 * Keeps a hero's followers in step with the ally records of the player's profile. StartBattle
 * moves reserves into battle and then makes or removes units by the profile's battle counts, while
 * OnFrame, twice a second, wakes hidden units during a battle and pays out reinforcements. A death
 * reaches OnAllyDie, which reports the loss and starts the clock that Reinforce reads.
 * FinishBattle schedules SendAway, which hides the troops but leaves them in Allies, so the same
 * units can come out again.
 */
#include "client/battle/allies/AllyControlSystem.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/terra/Location.h"
#include "common/terra/holding/AllyPlaces.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(AllyControlSystem)

    namespace
    {
        // Traders, guests, an outpost's guards and who follows for a story stand on his side too, but are none of his.
        bool IsTroop(const EnemyProfile& unit)
        {
            return !unit.IsNoHide;
        }

        // A unit takes its strength when it is made. Nobody is replaced, and so healed, in the middle of a fight but by
        // another form.
        bool IsOutdated(const EnemyProfile& unit, const PlayerAlly& kind)
        {
            const auto& made = *unit.AllyCounter;
            const bool isHidden = !unit.GetObject().IsActiveSelf(); // by himself, not with the world under a window
            // Form counts at any time, level and melt only while the unit is hidden. A visible
            // unit made at level 3 stays when the profile says 4, and goes at the first
            // SpawnAllAllies that finds it hidden.
            return made.Form != kind.Form || (isHidden && (made.Lvl != kind.Lvl || made.Melt != kind.Melt));
        }
    }

    void AllyControlSystem::OnWake()
    {
        constexpr float interval = 0.5f;
        step_ = FrameSkiper(interval);
    }

    void AllyControlSystem::OnFrame()
    {
        if (!step_.Frame() || Hide == EAllySpawn::NotSpawn || (Hide == EAllySpawn::Spawn && !PlayerLinks::IsBattle))
            return;
        RemoveDead(Allies);
        if (Hide == EAllySpawn::Spawn)
        {
            // A battle that begins during the delay set by FinishBattle clears the flag here, so
            // the pending SendAway finds it false and does nothing.
            finishBattle_ = false;
            for (const auto& ally : Allies)
                if (!ally->IsActive())
                    ally->Activate();
        }
        Reinforce();
    }

    // ---- coming and going ----

    int AllyControlSystem::CountOf(EMob kind) const
    {
        // Hidden units count as well, or SpawnAllAllies would make doubles of those who wait for
        // the next battle.
        return static_cast<int>(std::ranges::count_if(Allies, [kind](const auto& ally)
                                                      { return ally && ally->Person->Id == kind && IsTroop(*ally); }));
    }

    // Who has sent nobody gets as many as may fight, those of his lines first. Else what is free is for those without a
    // line, whom he can't send himself.
    void AllyControlSystem::MoveReserveToBattle()
    {
        const auto& model = *PlayerModel::I;
        int places = model.TerraPlayer->GetFreeAllyBattlePlaces(*model.Player, PlayerModel::Location());
        const auto& own = model.TerraPlayer->Allies;
        const bool hasSentSome = own.CountInBattle() > 0;
        // The list is a copy, so erasing and reordering leave the profile's own order alone, but
        // its elements still refer to the profile's records, which MoveToBattle changes.
        auto kinds = own.Allies;
        if (hasSentSome)
            std::erase_if(kinds, [&](const auto& kind) { return AllyPlaces::HasLine(own, *kind); });
        std::ranges::stable_partition(kinds, [&](const auto& kind) { return AllyPlaces::HasLine(own, *kind); });
        // If he has sent nobody and has 5 free places, a kind with a line and 3 in reserve sends
        // 3, and then one without a line and 4 in reserve sends min(2, 4) = 2. At 0 places nothing
        // more is sent.
        for (const auto& kind : kinds)
            if (const int count = std::min(places, kind->InStack); count > 0)
            {
                kind->MoveToBattle(count);
                ServerController::Game->SendChangeAllyCount(kind->Id, count);
                places -= count;
            }
    }

    void AllyControlSystem::SpawnAllAllies()
    {
        RemoveDead(Allies);
        const auto& held = PlayerModel::I->TerraPlayer->Allies;
        for (const auto& kind : held.Allies)
        {
            LOG(Info,
                fmt::format("TestAllies2{0}{1}/alliesCount{2}", NameOf(kind->Id), kind->Form, held.Allies.size()));
            // OnFakeKill erases from Allies, so the loop walks a copy. Outdated units go before
            // the count is taken, which leaves gaps for units of the present form to fill.
            for (const auto& ally : std::vector(Allies))
                if (ally->Person->Id == kind->Id && IsTroop(*ally) && IsOutdated(*ally, *kind))
                    OnFakeKill(*ally);
            // With 3 units and InBattle 5 this is -2: two are made and the last loop removes
            // nobody. With 5 units and InBattle 3 it is 2, and the first two in the list go. It
            // rises even when SpawnAlly returns null, so a prefab that can't be made doesn't keep
            // the loop running.
            int surplus = CountOf(kind->Id) - kind->InBattle;
            for (; surplus < 0; ++surplus)
                SpawnAlly(kind);
            for (const auto& ally : std::vector(Allies))
                if (ally->Person->Id == kind->Id && IsTroop(*ally) && surplus-- > 0)
                    OnFakeKill(*ally);
        }
        RecreateCount = 0;
    }

    EnemyProfile* AllyControlSystem::SpawnAlly(const Ref<PlayerAlly>& ally)
    {
        constexpr float radius = 3;
        return SpawnAlly(ally, &GetTransform(), ClientPositionExt::InsideUnitCircle(GetTransform().Position(), radius),
                         {}, false, EMoveType::MoveToOwner);
    }

    EnemyProfile* AllyControlSystem::SpawnAlly(const Ref<PlayerAlly>& ally, Transform* owner, Vector3 position,
                                               Quaternion rotation, bool noHide, EMoveType move)
    {
        auto* unit = Clone(PrefabExt::GetPrefab(*ally), {.Position = position, .Rotation = rotation});
        if (!unit)
        {
            Log::Error("ally prefab == null");
            return nullptr;
        }
        unit->InitAlly(MakeRef<PlayerAlly>(*ally));        // the profile's own rises while he is here
        unit->GetObject().SetParent(GetObject().Parent()); // once he is awake: the world may be switched off
        AddAlly(*unit, owner, noHide, move);
        return unit;
    }

    void AllyControlSystem::AddAlly(EnemyProfile& ally, Transform* owner, bool noHide, EMoveType move)
    {
        ally.SetActive(noHide);
        ally.IsNoHide = noHide;
        ally.Person->OnDie.Add(this, &AllyControlSystem::OnAllyDie);
        ally.Person->OnKill.Add(this, &AllyControlSystem::OnAllyKill);
        ally.SetMoveType(move, owner);
        // Only followers enter Allies. The others keep the handlers for deaths and kills, but are
        // not counted, woken or sent away here.
        if (move != EMoveType::MoveToOwner)
            return;
        Allies.emplace_back(&ally);
        // The unit holds this callback and may outlive the hero's component, so it keeps a Link to
        // test instead of a bare pointer.
        ally.OnFakeKill = [self = Link(this)](EnemyProfile& lost)
        {
            if (self)
                self->OnFakeKill(lost);
        };
    }

    void AllyControlSystem::OnFakeKill(EnemyProfile& ally)
    {
        std::erase(Allies, &ally);
        ally.Deactivate(true);
    }

    // ---- losses and experience ----

    void AllyControlSystem::OnAllyDie(Person& killed, Person*)
    {
        auto* ally = killed.Mob();
        if (!ally)
            return Log::Error("No ally prof in killed person: " + killed.GetObject().Name);
        std::erase(Allies, ally);
        if (!IsTroop(*ally) || !ally->AllyCounter ||
            !PlayerModel::I->TerraPlayer->Allies.GetAlly(ally->AllyCounter->Id))
            return;
        AllyKilled loss{*ally};
        GameEvents::OnAllyKilled(loss);
        if (loss.Send)
            ServerController::Game->SendAllyKilled(ally->AllyCounter->Id, 1);
        // Only the first loss starts the clock, or a run of losses would keep pushing it back.
        // Deaths at 100 and 130 owe two units: the first sets the time to 160, and after that
        // reinforcement the next is due at about 220.
        if (RecreateCount++ == 0)
            RecreateAtTime = Times::TimeFromStartup + RecreateInterval;
    }

    void AllyControlSystem::OnAllyKill(Person& killed, Person& killer)
    {
        const auto* ally = killer.Mob();
        if (!ally || !ally->AllyCounter)
            return Log::Error("No AllyCounter " + killer.GetObject().Name);
        if (killer.GetEFraction() != EFraction::Player) // those of another player's party
            return;
        // The profile's record is replaced whenever the server sends the allies.
        const auto present = PlayerModel::I->TerraPlayer->Allies.GetAlly(ally->AllyCounter->Id);
        ServerController::Game->SendSetAllyExperience(present, killer.CalkAndShowXP(killed));
    }

    void AllyControlSystem::Reinforce()
    {
        constexpr float refillShare = 0.007f;

        if (RecreateCount <= 0 || Times::TimeFromStartup < RecreateAtTime)
            return;
        // Once the battle is over the new unit stays hidden, as SpawnAlly left it. The debt
        // shrinks below even when no kind had room and nobody came.
        if (auto* ally = SpawnFromReserve(); ally && !finishBattle_)
            ally->Activate();
        --RecreateCount;

        int interval = ToIntTruncated(RecreateInterval);
        if (const auto* hero = GetComponent<Person>();
            hero && hero->CombatProfile && hero->CombatProfile->Common.Refill.IsChance())
        {
            // Each point of Refill takes 0.7 percent off the wait: 40 gives (1 - 0.28) * 60 =
            // 43.2, cut to 43. At 200 the product is about -24, and the floor makes it 0.
            interval = std::max(
                ToIntTruncated((1 - refillShare * hero->CombatProfile->Common.Refill.GetValue()) * RecreateInterval),
                0);
            ShowInfoExt::ShowHitInfo(&GetTransform(), std::to_string(interval), HitInfoTypeE::Heal,
                                     HitIconInfoE::Wisdom);
        }
        RecreateAtTime = Times::TimeFromStartup + static_cast<float>(interval);
    }

    // Only a kind that still has somebody on the field calls for more.
    EnemyProfile* AllyControlSystem::SpawnFromReserve()
    {
        for (const auto& ally : Allies)
        {
            const auto kind = PlayerModel::I->TerraPlayer->Allies.GetAlly(ally->Person->Id);
            if (!kind && IsTroop(*ally))
                Log::Error("Нет AllyCounter: " + NameOf(ally->Person->Id));
            // SpawnAlly appends to Allies and may move its storage, so the loop has to end here
            // and not step on to the next element.
            if (kind && CountOf(kind->Id) < kind->InBattle)
                return SpawnAlly(kind);
        }
        return nullptr;
    }

    // ---- battles ----

    void AllyControlSystem::StartBattle()
    {
        finishBattle_ = false;
        // The reserve moves before the spawning, which makes units by the profile's battle counts.
        MoveReserveToBattle();
        SpawnAllAllies();
        for (const auto& ally : Allies)
            if (ally && IsTroop(*ally))
                ally->ForceSetToBasePoint(true);
    }

    bool AllyControlSystem::IsAnyAllyInBattle() const
    {
        return std::ranges::any_of(Allies,
                                   [](const auto& ally) { return ally && ally->IsActive() && ally->IsFighting(); });
    }

    void AllyControlSystem::FinishBattle()
    {
        constexpr float lingerSeconds = 3;

        // The exchange lets only the first call after a battle set up the delay; later calls find
        // the flag already set. Under NotHide the flag is set too, but the units stay out.
        if (!std::exchange(finishBattle_, true) && Hide != EAllySpawn::NotHide)
            Dock::SetDelay(this, lingerSeconds, [this] { SendAway(); });
    }

    void AllyControlSystem::SendAway()
    {
        if (!finishBattle_) // the next one has begun
            return;
        RemoveDead(Allies);
        for (const auto& ally : Allies)
        {
            ally->Person->TargetsList->Clear();
            if (!IsTroop(*ally) || !ally->IsActive())
                continue;
            ally->ForceSetToBasePoint(true);
            ally->Deactivate(false);
        }
    }

    Person* AllyControlSystem::GetSelectedAlly() const
    {
        if (SelectedAlly)
            return SelectedAlly;
        const auto* strongest = GetMaxCpAlly();
        return strongest ? strongest->Person.Get() : nullptr;
    }

    EnemyProfile* AllyControlSystem::GetMaxCpAlly() const
    {
        EnemyProfile* strongest = nullptr;
        float most = 0;
        for (EnemyProfile* ally : Allies)
        {
            if (!ally || !ally->IsActive() || ally->Person->IsDead() || !ally->Person->CombatProfile)
                continue;
            // The comparison is strict and starts from 0: a tie keeps the earlier ally, and one
            // without potential is never chosen, so the result can be null even with living
            // allies.
            if (const float potential = ally->Person->CombatProfile->Common.CombatPotential.GetValue();
                potential > most)
                std::tie(strongest, most) = std::pair(ally, potential);
        }
        return strongest;
    }
}
