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
        static void OnBattleStart();
        static void RenewBuffs();
        static void OnBuildingProfile(const Ref<Building>& building, const Ref<CombatProfile>& combat);
        static void OnAddPerson(Person& person);
    };
}
