#include "client/lobby/rewards/WaitingPrizes.h"

#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/chat/ChatController.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/rewards/Lootbox.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    namespace
    {
        Ref<Lootbox> waiting;
        RESETS(Map, waiting)

        // The hero's own pages belong to the chat's window.
        bool IsScreenFree()
        {
            return UIPlayController::I && UIController::I->IsNormalGame() &&
                   !TaskMapQuestControllerSingle::IsDialogShown() && !UIObjects::IsActive<ChatController>() &&
                   !Input::IsPointerHeld();
        }

        bool IsBaseAttacked()
        {
            return ReverseAttackSystem::I && std::ranges::any_of(ReverseAttackSystem::I->ActiveAttacks,
                                                                 [](const auto& attack) { return !!attack; });
        }

        bool IsHeroDead()
        {
            const auto& hero = PlayerLinks::PlayerPerson;
            return hero && hero->IsDead();
        }
    }

    bool WaitingPrizes::CanBeShown()
    {
        return IsScreenFree() && !PlayerLinks::IsBattle && !IsBaseAttacked() && !IsHeroDead();
    }

    void WaitingPrizes::Keep(const Ref<Lootbox>& prizes)
    {
        if (std::exchange(waiting, prizes)) // only the last one is open there
            return;
        Dock::DoWhen(
            Ownerless, [] { return !waiting || CanBeShown(); },
            []
            {
                if (const auto box = std::exchange(waiting, nullptr))
                    UIPlayController::I->ShowVictory(box);
            });
    }

    void WaitingPrizes::Drop()
    {
        waiting = nullptr;
    }

    bool WaitingPrizes::AreNext()
    {
        const auto& field = SpawnSystem::I;
        return field && (waiting || field->IsResultDue()) &&
               (!PlayerLinks::IsBattle || field->IsCooldownTimerStarted) && !IsBaseAttacked() && IsScreenFree();
    }
}
