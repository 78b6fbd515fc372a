#pragma once

#include "client/terrain/ITerraActiveElement.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    ENUM(ELiftEffect, int, Move, Invis, No) // how a pad shows that it is charging

    // A pad that carries who stays on it for a few seconds to another place.
    struct Lift : Component, ITerraActiveElement
    {
        float Time = 3;
        bool JumpDown = false;
        ELiftEffect Effect = ELiftEffect::Move;
        Required<Transform> TargetPoint;
        Required<Renderer> Image;

        FIELDS_AFTER(Component, Time, JumpDown, Effect, TargetPoint, Image)

        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Special; }
        void OnPersonNear(Person& person) override;

        void OnWake() override;
        void OnDisable() override { Rest(); }

    private:
        Routine Charge(Link<Person> person);
        void Pulse(float seconds);
        void Rest();

        Vector3 startPos_; // of its image, within it
        bool isActivating_ = false;
    };
}
