/*
 * Decides what a click on a bunker door does: an open door closes, and a shut one acts by its
 * state, if it is available. Close sends a dialog answer and waits for OnFinishPazzle, Broken ends
 * the availability, and other states open the door.
 */
#include "client/terrain/props/SimpleBunkerDoorController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/terrain/triggers/TerraStorage.h"
#include "client/tutorial/DialogLogicExt.h"

namespace Trelvane::Client
{
    RECORDS(SimpleBunkerDoorController)

    void SimpleBunkerDoorController::OnEnable()
    {
        GetObject().GetOrAddComponent<MaterialMigatel>().ShowIfNear();
    }

    void SimpleBunkerDoorController::OnClick()
    {
        auto& game = *ServerController::Game;
        // Cleared at each click, so that repeated clicks do not add the handler twice.
        game.OnFinishPazzle.Clear();
        if (Open)
            return CloseDoor();
        if (!availability)
            return;
        switch (stDoor)
        {
        case EDoorState::Close:
            // Added before the answer is sent, so that it is in place when the result comes.
            game.OnFinishPazzle.Add(this, &SimpleBunkerDoorController::OnFinishPazzle);
            DialogLogicExt::I().UsedObject = this;
            game.SendDialogAnswer("BunkerDoor", true, EMob::No, std::nullopt);
            TerraStorage::LastOpen = nullptr;
            break;
        case EDoorState::Broken:
            Unit.Anima = EDoorAnimation::Broken;
            OpenClose(availability = false);
            break;
        default: OpenBunkerDoor();
        }
    }

    void SimpleBunkerDoorController::OpenKey(bool isOpen)
    {
        // Hacked falls under the default case of OnClick, which opens without the dialog.
        if (isOpen)
            stDoor = EDoorState::Hacked;
        if (isOpen != Open)
            OpenClose(Open = isOpen);
    }
}
