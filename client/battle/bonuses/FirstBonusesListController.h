#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EStartMapBonus : int;
    struct Building;
    struct CombatProfile;
}

namespace Trelvane::Client
{
    struct Person;

    // What the bonuses that the player chose for this map do in its battles. One that he chose twice is twice as
    // strong, and acts twice.
    struct FirstBonusesListController : Component
    {
        static constexpr float BuffSeconds = 30; // for which buffs last, and after which they are renewed

        FIELDS_AFTER(Component)

        void OnEnable() override;

    private:
        static void GetSelectedBonusSongOfRage();
        static void GetSelectedBonusFightingSpirit();
        static void GetSelectedBonusEffectiveDeffense(const Building& building, CombatProfile& combat);
        static void GetSelectedBonusStrongFences(const Building& building, CombatProfile& combat);
        static void GetSelectedBonusesIprovedIiilator(Person& person); // who comes to the field
        static void RenewBuffs();
    };
}
