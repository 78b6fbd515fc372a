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
    // A volume around the hero in which everything that lies above his head is hidden.
    struct HiderObject final : Component, ITriggerHandler
    {
        struct ObjectForHide
        {
            float Y; // it is shown while the hero stands higher
            Link<Platform::Renderer> Renderer;
            Link<Object> Culler;
            bool IsHidden = false;
        };

        static inline bool UseCulling = false;

        Link<Transform> FollowPlayer;
        float Height = 1.2F; // above the hero's feet, where scenery begins to be hidden
        float Height2 = 0;   // the same for what is tagged not to hide
        Required<Collider> SelfCollider;
        std::vector<ObjectForHide> Renderers;

        FIELDS_AFTER(Component, FollowPlayer, Height, Height2, SelfCollider)

        float CanBeHide(const Renderer& renderer) const;

        void OnTriggerEnter(Collider& other) override;
        void OnTriggerLeave(Collider& other) override;
        void OnWake() override;
        void OnStart() override;
        void OnLateFrame() override;
    };
}
