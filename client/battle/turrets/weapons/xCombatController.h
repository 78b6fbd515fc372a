#pragma once

#include "base/Ref.h"
#include "client/battle/hits/WeaponParameters.h"

namespace Trelvane::Common
{
    enum class ERarety : uint8_t;
    struct BaseWeapon;
}

namespace Trelvane::Client
{
    // On the model of a weapon that can be held: it fights and shines as the item that it shows.
    struct xCombatController : WeaponParameters
    {
        Link<Object> RightHandle, LeftHandle; // where the hands grip
        Required<Object> FireOut;

        FIELDS_AFTER(WeaponParameters, RightHandle, LeftHandle, FireOut)

        const Ref<BaseWeapon>& GetBaseWeapon() const { return baseWeapon_; }
        void SetBaseWeapon(const Ref<BaseWeapon>& weapon);

        // An object named after a rarity is shown from that rarity on; others are left alone.
        static void ShowOrnament(Object& object, ERarety rarity);

        void OnWake() override;

    private:
        Ref<BaseWeapon> baseWeapon_;
    };
}
