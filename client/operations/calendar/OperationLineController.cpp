/*
 * Shows one way out of the party's point as a button with a number, and opens the encounter window
 * for that way when it is pressed. Two questions decide the look: whether the party is already on
 * this way, and whether there is a force at the point it would leave.
 */
#include "client/operations/calendar/OperationLineController.h"

#include "base/Records.h"
#include "client/operations/encounter/OperationEncounterInfoController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/UIObjects.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayerOperation.h"

namespace Trelvane::Client
{
    RECORDS(OperationLineController)

    void OperationLineController::Show(const Ref<PlayerOperation>& operation, const OperationPath& path,
                                       const OperationParty& party)
    {
        constexpr int percent = 100;
        constexpr float overDoor = 20;

        Path = path;
        // The force is looked up at Prev, where the way begins, and not at its goal.
        const bool isHeld = operation->GetEncounter(path.Prev).Force > 0;
        const bool isExit = operation->GetEncounterPoint(path.Next).IsExit(), isOnIt = party.IsInPath(path);
        // Being on the way comes first, then the plain time of a free way. For a held party, an
        // attack chance of 30 shows as 70%, and a chance below zero is cut to 100%.
        Text->Content =
            isOnIt ? std::to_string(party.Time)
            : !isHeld
                ? std::to_string(path.Time)
                : fmt::format("{0}%", std::min(percent, percent - operation->GetEnemyAttackChance(*operation->Party)));
        Text->Area().SetPosition({0, isExit ? overDoor : 0}); // a number stands in a circle, but not in a door
        Button->Image->Color = isOnIt ? Color::Green : isHeld ? Color::Red : Color::White;
        Button->Image->Sprite = Sprites::Get(isExit ? &Sprites::OperPointExit : &Sprites::OperPoint);
        Button->SetInteractable(!(isExit && isHeld)); // nobody leaves while he is held
        // The operation and the path are captured by value, since the click comes long after this
        // call has ended.
        SceneComponentsExt::SetOnClick(*Button,
                                       [operation, path] { UIObjects::EncounterInfo()->Show(operation, path); });
    }
}
