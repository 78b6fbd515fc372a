/*
 * Builds one order button for each path that leads out of the point in the party's Prev, then
 * makes the list visible. Each button gets the operation, the party and its own path.
 */
#include "client/operations/encounter/OperationCommandsController.h"

#include "base/Records.h"
#include "client/operations/encounter/OperationCommandController.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayerOperation.h"
#include "common/protocol/results/PartyUserResult.h"

namespace Trelvane::Client
{
    RECORDS(OperationCommandsController)

    void OperationCommandsController::Show(const Ref<PlayerOperation>& operation, const Ref<PartyUserResult>& user)
    {
        // Prev is also where ShowWay looks for a direct step, so both offer ways from the same
        // point.
        Buttons.ShowAll(operation->GetEncounterPoint(user->Party->Prev).Paths, *ButtonsPrefab, *ButtonsRoot,
                        [&](const OperationPath& path, OperationCommandController& button)
                        { button.Show(operation, user, path); });
        SetActive(true);
    }
}
