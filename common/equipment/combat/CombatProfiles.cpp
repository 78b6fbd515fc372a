/*
 * Makes a fresh profile by copying the fighter's row of kinds and then laying the number tables
 * over it. The public builders are stamped out from the list of fighters, and each only passes its
 * own id to one shared function. A table without a row for that id leaves its part of the profile
 * at the defaults.
 */
#include "common/equipment/combat/CombatProfiles.h"

#include "common/equipment/combat/FighterTables.h"

namespace Trelvane::Common
{
    namespace
    {
        // Only the target decides, whatever the factor. Being no template, this overload wins for
        // bonuses, which have no None member.
        bool IsEmpty(const DamageBonus& bonus)
        {
            return bonus.Targets == EPersonTarget::None;
        }

        template <class T>
        bool IsEmpty(T member)
        {
            return member == T::None;
        }

        // The places of a short list up to the first empty one.
        template <class List>
        std::vector<typename List::value_type> Filled(const List& list)
        {
            // Whatever follows the first gap is dropped: {A, None, B} gives only A. A list without
            // a gap is taken whole.
            return {list.begin(), std::ranges::find_if(list, [](const auto& place) { return IsEmpty(place); })};
        }

        Ref<CombatProfile> Build(EFighter id)
        {
            auto profile = MakeRef<CombatProfile>();
            // The id serves as an index here, so the kinds must stand in the order of the
            // enumeration.
            const auto& kind = FighterTables::Kinds[static_cast<size_t>(id)];
            const auto hasFlag = [&](char flag) { return kind.Flags.find(flag) != std::string_view::npos; };
            profile->PersonGroup = kind.Groups;
            profile->WeaponCombination = kind.Weapons;
            profile->Ability = Filled(kind.Ability);
            profile->Priority = Filled(kind.Priority);
            profile->DamageBonuses = Filled(kind.DamageBonuses);
            profile->ArmorBonuses = Filled(kind.ArmorBonuses);
            profile->Recover = kind.Recover;
            profile->AttackInMove = hasFlag('M');
            profile->ChangeSize = hasFlag('S');
            profile->IsEscape = hasFlag('E');
            profile->BattleSound = kind.BattleSound;
            profile->HurtSound.clear();

            FighterTables::Guard.Fill(id, profile->Common);
            FighterTables::Body.Fill(id, profile->Common);
            FighterTables::Attack.Fill(id, profile->Attack);
            FighterTables::RightHand.Fill(id, profile->RightHand);
            FighterTables::LeftHand.Fill(id, profile->LeftHand);
            return profile;
        }
    }

#define BUILDER(Name)                         \
    Ref<CombatProfile> CombatProfiles::Name() \
    {                                         \
        return Build(EFighter::Name);         \
    }
    COMBAT_PROFILES(BUILDER)
#undef BUILDER
}
