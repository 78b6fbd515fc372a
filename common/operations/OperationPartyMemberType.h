#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/equipment/combat/DamageBonus.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct MobType;

    // A kind of unit as the fights of operations see it.
    struct OperationPartyMemberType
    {
        EMob Id{};
        int Cp = 0;
        EPersonTarget PersonGroup{};
        std::vector<EPersonTarget> Priority;    // whom it strikes first; empty: anybody
        std::vector<DamageBonus> DamageBonuses; // by whom it strikes
        std::vector<DamageBonus> ArmorBonuses;  // by who strikes it
        int Initiative = 0;
        int Stamina = 0; // counter-strikes in its life
        std::string HeroName;

        FIELDS(Id, Cp, PersonGroup, Priority, DamageBonuses, ArmorBonuses, Initiative, Stamina, HeroName)

        OperationPartyMemberType() = default;
        explicit OperationPartyMemberType(const MobType& mob);
    };

    struct OperationPartyMemberTypeData
    {
        // Kinds that the table lacks are made from the mob of that kind.
        static Ref<OperationPartyMemberType> GetPartyMemberType(EMob id);
    };
}
