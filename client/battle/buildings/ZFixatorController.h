#pragma once

#include "client/battle/buildings/BuildingBehaviour.h"
#include "client/terrain/ITerraActiveElement.h"

namespace Trelvane::Client
{
    // A clamp that holds who steps into it, and armours him for as long: the hero in a fight for up to fifteen seconds,
    // anybody else, and him in peace, for a moment.
    struct ZFixatorController final : BuildingBehaviour, ITerraActiveElement
    {
        Required<Object> FixatorEffect;
        Required<Transform> Pins; // they turn with whom it holds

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
        void RotationFixator(); // with whom it holds

        float timer_ = 0; // seconds left of the lock
        bool activeBuf_ = false;
        bool isFight_ = false; // a second ago
        Link<Person> held_;    // the last one, until he has gone away: it does not catch him again before
    };
}
