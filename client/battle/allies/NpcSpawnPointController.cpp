/*
 * Keeps a quest person standing at his place in a scene. OnWake enters the point in the shared
 * NpcSpawnPoints list and sets Spawn, the recipe by which GetNpc makes him. OnFrame then watches
 * him, puts him back on the ground or the mesh, and makes him anew after a wait once Pers is
 * empty. InitCap swaps the recipe, so later returns follow the new one too. The static GetNpc
 * searches the list by id and falls back on QuestPersonControlSystem.
 */
#include "client/battle/allies/NpcSpawnPointController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/PlayerAlly.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    RECORDS(NpcSpawnPointController)
    RESETS(Run, NpcSpawnPointController::NpcSpawnPoints)

    namespace
    {
        QuestPersonProfile* Make(EMob id, int level, Vector3 position, Quaternion rotation, EMoveType move)
        {
            return QuestPersonControlSystem::I().SpawnQuestPerson(
                MakeRef<PlayerAlly>(MobTypeList::GetQuestPersonPrams(id, level)), position, rotation,
                PlayerLinks::PlayerTransform, move);
        }

        // He comes into the capsule in which the hero has landed, and a building may come down around him.
        void StepOffBuilding(EnemyProfile& person)
        {
            constexpr float largest = 9; // across, of a building

            // Somebody who is not to move stays where he is. An agent off the mesh can't follow a
            // path, so he is warped to a mesh point looked for within 9 of him.
            if (!person.IsNotMoved() && person.Agent->IsEnabled() && !person.Agent->IsOnMesh())
                person.Agent->Warp(GlobalGridController::GetNavMeshHit(person.GetTransform().Position(), largest));
        }
    }

    void NpcSpawnPointController::OnWake()
    {
        constexpr int level = 3;

        NpcSpawnPoints.emplace_back(this);
        second_ = FrameSkiper(1);
        Spawn = [this]
        { return Make(Id, level, GetTransform().Position(), GetTransform().Rotation(), EMoveType::ToPoint); };
    }

    void NpcSpawnPointController::OnDestroy()
    {
        // Links whose point is already gone are swept out along with this one.
        std::erase_if(NpcSpawnPoints, [this](const auto& point) { return !point || point == this; });
    }

    void NpcSpawnPointController::OnFrame()
    {
        constexpr float enterSeconds = 0.5f, besideHero = 2;

        // With RescueTimer below 0 second_ is not asked, so the check runs on every frame while
        // there is a player.
        if (!PlayerLinks::IsPlayer || (RescueTimer >= 0 && !second_.Frame()))
            return;
        if (Pers)
        {
            if (IsOverTerra && Pers->Person->IsUnderTerra())
                Pers->Person->Teleport(ClientPositionExt::OnUnitCircle(PlayerLinks::PlayerPosition, besideHero));
            StepOffBuilding(*Pers->Mob);
        }
        else if (RescueTime < RescueTimer)
            ++RescueTime;
        else
        {
            // Cleared before the attempt, so a failed spawn waits the whole time again. With
            // RescueTimer 15, fifteen passes count up and the sixteenth spawns.
            RescueTime = 0;
            if (GetNpc(true))
                Pers->Mob->EnterAnimation(EMob::Capitan, true, enterSeconds);
        }
    }

    QuestPersonProfile* NpcSpawnPointController::GetNpc(bool force)
    {
        // A Spawn that returns null leaves Pers empty, and the next forced call tries again.
        if (!Pers && force)
            Pers = Spawn();
        return Pers;
    }

    QuestPersonProfile* NpcSpawnPointController::GetNpc(EMob id, bool force)
    {
        // The first point with this id decides: without force its null is returned, and the
        // persons of the control system are not searched.
        for (const auto& point : NpcSpawnPoints)
            if (point && point->Id == id)
                return point->GetNpc(force);
        auto& persons = QuestPersonControlSystem::I();
        auto* present = persons.GetQuestPerson(id);
        return present || !force ? present : persons.SpawnQuestPerson(id);
    }

    QuestPersonProfile* NpcSpawnPointController::InitCap()
    {
        constexpr int level = 4;
        constexpr Vector3 beside{0.5f, 0, 0};

        // The hero's position is read when the recipe runs, so a captain brought back later
        // appears where the hero is by then.
        Spawn = [this, beside]
        {
            return Make(EMob::Capitan, level, PlayerLinks::PlayerPosition + beside, GetTransform().Rotation(),
                        EMoveType::DefendBase);
        };
        // Makes nobody while Pers is still there: he keeps the level and place he had.
        GetNpc(true);
        CapitanDoing();
        return Pers;
    }

    void NpcSpawnPointController::CapitanDoing()
    {
        // Along the Z axis of the world, wherever the hero looks: from (10, 0, 20) the captain is
        // sent to (10, 0, 26).
        constexpr Vector3 ahead{0, 0, 6};

        if (PlayerLinks::IsPlayer && Pers)
            Pers->Mob->SetMovementTargetForce(PlayerLinks::PlayerPosition + ahead);
    }

    void NpcSpawnPointController::GotoHero()
    {
        if (Pers)
            Pers->Mob->SetMoveTypeFreeMoveToOwner(PlayerLinks::PlayerTransform);
    }

    void NpcSpawnPointController::GotoBase()
    {
        const auto landing = PlayerModel::I->Landing();
        // Without a landing, or a view of it, he keeps his present move type.
        if (const auto* capsule = landing ? BuildingExt::GetView(*landing) : nullptr; capsule && Pers)
            Pers->Mob->SetMoveTypeDefendBase(capsule->GetTransform());
    }
}
