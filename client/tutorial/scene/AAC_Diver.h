#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // On the captain's figure: his sword lies beside him until he is healed.
    struct AAC_Diver : Component
    {
        Required<Transform> swordBone; // the hand that will hold it
        Required<Transform> sword;
        Vector3 startLocalEuler{0, 180, 180};
        Vector3 startLocalPos{-0.5F, 0.8F, 0.6F};

        FIELDS_AFTER(Component, swordBone, sword, startLocalEuler, startLocalPos)

        void TakeSword() { Run(TakeSwordCoroutine()); }
        Routine TakeSwordCoroutine();
        void TakeSwordNow();

        void OnStart() override;
    };
}
