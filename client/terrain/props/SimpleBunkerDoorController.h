/*
 * Opens a bunker's door by key or by a finished puzzle, and both of these go through OpenKey.
 * OpenBunkerDoor passes it by: it sets Open and starts the animation itself, with no timer to
 * close the door again as the base OnClick has.
 */
#pragma once

#include "base/Enum.h"
#include "client/terrain/IOpened.h"
#include "client/terrain/props/SimpleDoorController.h"

namespace Trelvane::Client
{
    ENUM(EDoorState, int, Open = 1, Close, Hacked, Broken)

    // The door of a bunker, which a puzzle unlocks.
    struct SimpleBunkerDoorController final : SimpleDoorController, IOpened
    {
        EDoorState stDoor = EDoorState::Close;
        int dificultDoor = 0;
        bool availability = false; // it answers taps

        FIELDS_AFTER(SimpleDoorController, stDoor, dificultDoor, availability)

        void OpenBunkerDoor() { OpenClose(Open = true); }
        void OpenDoorWithKey(bool isOpen) { OpenKey(isOpen); }
        void OnFinishPazzle(bool isOpen) { OpenKey(isOpen); }

        void OpenKey(bool isOpen) override;
        void OnClick() override;
        void OnEnable() override;
    };
}
