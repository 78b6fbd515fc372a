#pragma once

#include "client/battle/buildings/BuildingBehaviour.h"
#include "platform/maths/Color.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    // A cabin that carries the hero to another one. Its door opens when he comes near. The panel arms a journey: Alt of
    // the building's effects is 1 here and -1 there, and it sets the two fields.
    struct ZTeleportController final : BuildingBehaviour
    {
        bool flagTP = false;              // a departure is armed
        Vector3 PositionTP;               // where he arrives
        Required<Renderer> TeleportColor; // tells it from the others

        FIELDS_AFTER(BuildingBehaviour, TeleportColor)

        static Color GetColor(int rgb);
        bool IsDoorOpen() const { return isDoorOpen_; }
        void BuildingOnClick() override;

    private:
        void OnLanded() override;
        void Step() override;
        void SetDoor(bool isOpen);
        void SetFree(bool isFree);
        void StartTP();
        void EndTP();

        bool isDoorOpen_ = false;
        bool isLeaving_ = false;
        bool isFree_ = false; // one can walk in
    };
}
