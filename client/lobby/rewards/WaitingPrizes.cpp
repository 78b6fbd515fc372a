/*
 * Holds back one box until nothing keeps the player from looking at it. Keep stores it in waiting
 * and has Dock ask again and again; once CanBeShown agrees, the box goes to ShowVictory. Drop only
 * empties waiting, which ends the asking with nothing shown.
 */
#include "client/lobby/rewards/WaitingPrizes.h"

#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/Attention.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/rewards/Lootbox.h"

namespace Trelvane::Client
{
    namespace
    {
        Ref<Lootbox> waiting;
        RESETS(Map, waiting, WaitingPrizes::OfVictory)

        // The coat of arms of a victory and the land that has been won are seen first.
        bool IsVictoryNew()
        {
            return SpawnSystem::I && SpawnSystem::I->IsResultDue();
        }

        bool IsHeroDead()
        {
            const auto& hero = PlayerLinks::PlayerPerson;
            return hero && hero->IsDead();
        }
    }

    bool WaitingPrizes::CanBeShown()
    {
        return Attention::MayCome(EGuest::Prizes) && !ReverseAttackSystem::IsUnderAttack() && !IsVictoryNew() &&
               !IsHeroDead();
    }

    void WaitingPrizes::Keep(const Ref<Lootbox>& prizes)
    {
        // If a box was waiting, the asking is already under way and will take the newer one.
        if (std::exchange(waiting, prizes)) // only the last one is open there
            return;
        Dock::DoWhen(
            Ownerless, [] { return !waiting || CanBeShown(); },
            []
            {
                // Empty after a Drop. If a Keep follows a Drop quickly, two askings may run, and
                // the exchange gives the box to just one of them.
                if (const auto box = std::exchange(waiting, nullptr))
                    UIPlayController::I->ShowVictory(box);
            });
    }

    void WaitingPrizes::Drop()
    {
        waiting = nullptr;
    }

    void WaitingPrizes::Drop(const std::vector<std::string>& boxes)
    {
        if (waiting && std::ranges::count(boxes, waiting->_id) > 0)
            Drop();
    }

    bool WaitingPrizes::AreNext()
    {
        // Unlike in CanBeShown, a victory still to be seen counts as prizes to come, and a dead
        // hero does not matter.
        return (waiting || IsVictoryNew()) && !ReverseAttackSystem::IsUnderAttack() &&
               Attention::MayCome(EGuest::Prizes);
    }
}
