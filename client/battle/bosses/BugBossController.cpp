/*
 * Runs a predator that wanders from terra to terra. OnFrame works once a second: it counts
 * TravelTimer up and starts Flee at low health. TravelAndRoam runs beside it as an endless
 * coroutine, reads that timer and either strolls or calls Travel, and holds back during battle or
 * flight. They share the move type, so BrakeRuning has to restore what Flee changed.
 */
#include "client/battle/bosses/BugBossController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/texts/TextLocalExt.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(BugBossController)

    void BugBossController::OnStart()
    {
        BaseBoss::OnStart();
        person_->SetFraction(EFraction::Predator);
        // Flee runs back to this point, wherever the beast has travelled since.
        base_ = Position();
        CorutineStart(TravelAndRoam());
        UIPlayController::ShowNotification(TextLocalExt::GetBossFindMessages(person_->Id), person_->Id);
    }

    void BugBossController::OnFrame()
    {
        if (!second_.Frame() || IsDeath)
            return;
        // The check for a run under way keeps Flee from being started anew each second while
        // health stays low.
        if (person_->GetHealthCoef() < RuninigHpLimit && !IsRuningNow())
            StartRun(EBossRuningType::LowHp, Flee());
        ++TravelTimer;
    }

    Routine BugBossController::Flee()
    {
        enemy_->MoveType = EMoveType::ToPointNoFight;
        co_await NextFrame{};
        co_await enemy_->TryRunBugSpider(base_, [this] { BrakeRuning(); });
    }

    void BugBossController::BrakeRuning()
    {
        BaseBoss::BrakeRuning();
        enemy_->MoveType = EMoveType::FreeMoveOnlyTerra;
    }

    Routine BugBossController::TravelAndRoam()
    {
        constexpr Seconds stroll{15};

        enemy_->MoveType = EMoveType::FreeMoveOnlyTerra;
        for (;;)
        {
            co_await Seconds{1};
            if (enemy_->IsInBattleMode || IsRuningNow() || !IsActive())
                continue;
            // TravelTimer starts at its limit of 300, so the first quiet second already sends it
            // travelling instead of strolling.
            if (TravelTimer >= TravelSeconds)
                co_await Travel();
            else if (const auto* terra = ServerComponentsExt::GetTerra(Position()))
            {
                enemy_->SetMovementTargetForce(terra->GetRandomPointForMob());
                SceneComponentsExt::ShowReplica(GetTransform(), LocalText::Get("BattleBeastRoams"));
                co_await stroll;
            }
        }
    }

    Routine BugBossController::Travel()
    {
        constexpr int attempts = 30;
        constexpr Seconds sulk{30};

        const auto cell = ClientPositionExt::GetMapPos(Position());
        auto terras = GlobalMapGenerator2::I ? GlobalMapGenerator2::I->GetTerrasNearCoords(cell.X, cell.Y)
                                             : GlobalMapGenerator2::Terras();
        // Leaves out the player's own terras, the one it stands on and those that have a boss.
        std::erase_if(
            terras, [&](const auto* terra)
            { return terra->Data->Owner == PlayerModel::Id() || terra->Data->GetPosition() == cell || terra->Boss; });
        if (terras.empty())
        {
            co_await sulk;
            // OnFrame went on counting during the wait, so the reset comes after it and the next
            // try is a full 300 seconds away.
            TravelTimer = 0;
            co_return;
        }

        const auto point = Chance::Source().Pick(terras)->GetRandomPointForMob();
        SceneComponentsExt::ShowReplica(
            GetTransform(), LocalText::Get("BattleBeastTravels", ClientPositionExt::ToTerraPos(point).ToString()));
        for (int i = 0; i < attempts && !enemy_->IsInBattleMode; ++i)
        {
            enemy_->SetMovementTargetForce(point);
            co_await Seconds{1};
            // Only leaving the old cell resets the timer. If a battle or the end of the 30
            // attempts stops the journey first, the timer stays at its limit, and the next quiet
            // second picks a new goal.
            if (!ClientPositionExt::IsOnLand(cell, Position()))
            {
                TravelTimer = 0;
                break;
            }
        }
    }
}
