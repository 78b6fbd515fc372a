#pragma once

#include <vector>

#include "platform/objects/Component.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Platform
{
    class Renderer;
}

namespace Trelvane::Client
{
    // A room of a bunker: while the hero is inside, what lies below this object is hidden, and it is night.
    struct BunkerRoomController final : Component, ITriggerHandler
    {
        std::vector<Link<Renderer>> Renderers;
        bool TurnOffHider = false;

        FIELDS_AFTER(Component, TurnOffHider)

        void Show(bool show);

        void OnTriggerEnter(Collider& other) override;
        void OnTriggerLeave(Collider& other) override;
        void OnWake() override;
    };
}
