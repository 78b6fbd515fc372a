#pragma once

#include "platform/objects/Component.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Client
{
    // A piece of a ship that bobs on the ground for three minutes. The player's side picks it up by walking into it.
    struct TerraMusorController final : Component, ITriggerHandler
    {
        FIELDS_AFTER(Component)

        void OnTriggerEnter(Collider& other) override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        RoutineLink bobbing_;
        bool isTaken_ = false;
    };
}
