#pragma once

#include <vector>

#include "base/Ref.h"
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
    struct PersonBuff;

    // What the bonuses that the player chose for this map do in its battles. One that he chose twice is twice as
    // strong, and acts twice.
    struct FirstBonusesListController : Component
    {
        static constexpr float BuffSeconds = 30; // for which buffs last, and after which they are renewed

        std::vector<EStartMapBonus> ListFirstBonusesAchiv; // those chosen; repetitions count

        // How strong each of them is.
        float BufIncreasedDamage = 1, BufIncreasedHealth = 1; // factors
        float BufSpecMelee = 0, BufSpecMagic = 0, BufSpecRanged = 0;
        float BufSongOfRage = 0, BufFightingSpirit = 0;                                // energy for each battle
        float BufEffectiveDeffense = 1, BufStrongFences = 1, BufLongPlayedCapsule = 1; // factors
        float BufIprovedIiilator = 0; // the share of health that attackers lack

        FIELDS_AFTER(Component)

        void GetSelectedFirstBonuses();

        void OnWake() override;
        void OnEnable() override;

    private:
        void GetSelectedBonusSongOfRage() const;
        void GetSelectedBonusFightingSpirit() const;
        void GetSelectedBonusEffectiveDeffense(const Building& building, CombatProfile& combat) const;
        void GetSelectedBonusStrongFences(const Building& building, CombatProfile& combat) const;
        void GetSelectedBonusLongPlayedCapsule(const Building& building, CombatProfile& combat) const;
        void GetSelectedBonusesIprovedIiilator(Person& person) const; // who comes to the field
        void GetSelectedBonusHardyMercinaries() const;

        int CountOf(EStartMapBonus bonus) const;
        Ref<PersonBuff> HeroBuffOf(EStartMapBonus bonus) const;
        void RenewBuffs() const;
    };
}
