#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    enum class EHand : int;
    struct BaseWeapon;
}

namespace Trelvane::Client
{
    // On a button that works one of the hero's weapons: it gives way under the finger, and fills again for three
    // seconds.
    struct SpecAbilityContoller : Component
    {
        EHand Hand{};
        Required<Object> Lever;
        Required<Image> LeverProgress;
        Ref<BaseWeapon> Weapon; // of that hand

        FIELDS_AFTER(Component, Hand, Lever, LeverProgress)

        void Init();
        void Click() { LeverEffect(); }
        void LeverEffect();

        void OnStart() override;
    };
}
