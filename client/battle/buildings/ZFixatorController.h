#pragma once

#include "client/battle/buildings/BuildingBehaviour.h"
#include "client/terrain/ITerraActiveElement.h"

namespace Trelvane::Client
{
    // A clamp that holds the hero in a fight for up to fifteen seconds, and armours him for as long.
    struct ZFixatorController final : BuildingBehaviour, ITerraActiveElement
    {
        Required<Object> FixatorEffect;
        Required<Transform> Pins; // they turn with him

        FIELDS_AFTER(BuildingBehaviour, FixatorEffect, Pins)

        bool IsLocked() const { return activeBuf_; }
        void BuildingOnClick() override;
        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Special; }
        void OnPersonNear(Person& person) override;

        void OnDestroy() override;

    private:
        void Step() override;
        void EverySecond() override;
        void Switch(bool isLocked);
        void RotationFixator(); // with the hero

        float timer_ = 0; // seconds left of the lock
        bool activeBuf_ = false;
        bool flagStartBuf_ = true; // he has been away since the last lock
    };
}
