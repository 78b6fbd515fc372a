/*
 * Lets a few flyers out of a destroyed block, and sometimes leaves a reward on the ground where
 * one of them is killed. CircleSpawnMob draws the chance and the number and starts a routine on
 * the hub, which makes the flyers one after another, waits, and then sends the survivors up and
 * away. A flyer's death leads to CircleSpawnBonus, which puts a timed reward on the grid cell. The
 * routines run over many frames, so they hold links and test them again after each wait.
 */
#include "client/battle/spawning/SpawnCircle.h"

#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/ui/UIController.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraRewards.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RESETS(Player, SpawnCircle::IsDisabled)

    namespace
    {
        using Flyers = std::vector<Link<EnemyProfile>>;

        // One by one, after a minute that the player has spent on the map.
        Routine MobsFlyOut(Flyers flyers, float time)
        {
            constexpr float step = 10, height = 10, climbSeconds = 2;

            // Time is counted in steps of ten seconds, and a step counts if the player is in the
            // game at its end. The 60 of FlyOutTime therefore take six such steps, however long he
            // spends on other screens.
            while (time > 0)
            {
                co_await Seconds{step};
                if (UIController::IsInGame())
                    time -= step;
            }
            for (const auto& flyer : flyers)
            {
                // Those killed during the wait have left empty links.
                if (!flyer)
                    continue;
                // An agent that is still on would hold the flyer to the navigation mesh and work
                // against the climb.
                if (flyer->Agent)
                    flyer->Agent->SetEnabled(false);
                Tweens::Move(flyer->GetTransform(), EAxis::Y, height, climbSeconds);
                flyer->GetObject().Destroy(climbSeconds);
                // The pause is 2 * 2 + 10 = 14 seconds, so one flyer is gone before the next
                // begins to rise.
                co_await Seconds{2 * climbSeconds + step};
            }
        }

        Routine SpawnFlyers(Link<TerraDataBehaviour> terra, Vector3 position, int count)
        {
            constexpr float leastPause = 0.5f, mostPause = 2;

            Flyers flyers;
            for (int i = 0; i < count; ++i)
            {
                co_await Seconds{Chance::Source().Between(leastPause, mostPause)};
                // The land may have been removed during the pause. The flyers made so far are
                // still led out below.
                if (!terra)
                    break;
                auto* flyer = terra->SpawnPoint()->InstantiateMob(ClientPositionExt::InsideUnitCircle(position, 1),
                                                                  *MobTypeList::Get().EnemyFly, -1);
                flyer->Person->OnDie.Add([](Person& killed, Person*)
                                         { SpawnCircle::CircleSpawnBonus(killed.Position()); });
                flyers.emplace_back(flyer);
            }
            co_await MobsFlyOut(flyers, SpawnCircle::FlyOutTime);
        }
    }

    void SpawnCircle::CircleSpawnMob(const DestroyInfo& dest)
    {
        CircleSpawnMob(dest.Pos, dest.Request.Size);
    }

    void SpawnCircle::CircleSpawnMob(Vector3 position, float size)
    {
        constexpr int mostForSmallest = 2;

        if (IsDisabled || Chance::Source().NextDouble() > CircleChance)
            return;
        // A block of size 3 gives 1 to 5 flyers; one smaller than 1 is cut to 0 and gives 1 or 2.
        const int count = Chance::Source().Next(ToIntTruncated(size) + mostForSmallest) + 1;
        FrameLoop::Hub().Run(SpawnFlyers(ServerComponentsExt::GetTerra(position), position, count));
    }

    void SpawnCircle::CircleSpawnBonus(Vector3 position)
    {
        constexpr double defenceUpTo = 0.3, attackUpTo = 0.6;
        constexpr float lastingSeconds = 300;

        // This is a second draw, apart from the one that let the flyers out, so about half of the
        // killed ones leave something.
        if (Chance::Source().NextDouble() > CircleChance)
            return;
        auto* cell = GlobalGridController::GetSetCell(position);
        // A cell holds one reward. The older one stays, and its running time is not made longer.
        if (!cell || cell->Reward)
            return;
        // A single draw is split for all three kinds: three tenths defence, three tenths attack
        // and the remaining four gold. A new draw for each test would shift these shares.
        const double draw = Chance::Source().NextDouble();
        const auto kind = draw <= defenceUpTo  ? ETerraReward::Defence
                          : draw <= attackUpTo ? ETerraReward::Attack
                                               : ETerraReward::Gold;
        cell->Reward = MakeRef<TerraReward>(ClientPositionExt::ToTerraPos(position), kind);
        GlobalGridController::ShowGridPoint(cell);
        Dock::SetDelay(cell, lastingSeconds,
                       [cell]
                       {
                           // The reward and its effect must be gone before the cell is shown
                           // again, or the grid would still draw them.
                           cell->Reward = nullptr;
                           if (cell->Effect)
                               std::exchange(cell->Effect, nullptr)->Destroy();
                           GlobalGridController::ShowGridPoint(cell);
                       });
    }
}
