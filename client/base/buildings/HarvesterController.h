#pragma once

#include <string>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Platform
{
    class Animator;
}

namespace Trelvane::Client
{
    // The harvester flies its gold up into orbit and comes back.
    struct HarvesterController : Component
    {
        std::string animBackTriggerName = "Reverse";
        Required<Platform::Animator> Animator;
        Required<Object> LootDropEffectRoot;
        Required<Object> Effect;     // seen while it digs
        Link<Object> LootDropEffect; // a template
        Ref<Building> Model;

        FIELDS_AFTER(Component, animBackTriggerName, Animator, LootDropEffectRoot, Effect, LootDropEffect)
        OPERATIONS(&HarvesterController::OnLandFinish, &HarvesterController::StartAcceleration,
                   &HarvesterController::CapsuleBack)

        void TakeoffAndCollectMoney();

        // Its clips call these.
        void OnLandFinish();
        void StartAcceleration();
        void CapsuleBack();

        void OnStart() override;
    };
}
