/*
 * Runs the buttons of the ability bar: when each may be cast, how far it has reloaded and whether
 * it shows. A button stores just the second of its last use and its reload time; readiness is
 * worked out from these against the clock, so nothing has to tick. UseAbilities supplies the
 * starting bar and the list to choose from, and ShowHideAbilities refreshes the buttons that hang
 * on buildings and equipment.
 */
#include "common/player/bonuses/UseAbilities.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/DeveloperSwitches.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Common
{
    RECORDS(UseAbility, UseAbilities)

    namespace
    {
        constexpr size_t AllCount = 20;

        bool HasAlternative(const PlayerBuildings& buildings, EBuilding type)
        {
            return std::ranges::any_of(buildings.GetActiveBuildingsOfType(type),
                                       [](const Ref<Building>& building) { return building->IsAlternative(); });
        }
    }

    // ---- one button ----

    float UseAbility::Progress() const
    {
        // A button without a reload counts as full, which also avoids dividing by zero.
        if (RestoreTimeSeconds <= 0)
            return Max;
        // Used 15 seconds ago with a reload of 60, it answers 0.25. The value is not capped and
        // goes on growing past Max.
        return static_cast<float>(Times::Now - LastUseTime) / RestoreTimeSeconds;
    }

    bool UseAbility::CanSpell() const
    {
        // IsDollarFree overrides both the reload and Active.
        return MainConstants::IsDollarFree || (Active && LastUseTime <= Times::After(-RestoreTimeSeconds));
    }

    void UseAbility::ShowHide(bool show, float refreshTime)
    {
        // LastUseTime stays, so a reload under way is measured by the new length at once.
        Show = show;
        RestoreTimeSeconds = refreshTime;
    }

    void UseAbility::SetSecondsToActivate(float seconds)
    {
        // Moves the end of the reload, not its start: used 20 seconds ago and due in 10, the
        // reload becomes 30 and Progress shows two thirds. The new length stays for later uses
        // until it is set again.
        RestoreTimeSeconds = static_cast<float>(Times::Now - LastUseTime) + seconds;
    }

    void UseAbility::ActiveUseAbility()
    {
        Active = true;
        // This is the very bound that CanSpell compares with, and equality counts as ready.
        LastUseTime = Times::After(-RestoreTimeSeconds);
    }

    std::string UseAbility::ToString() const
    {
        const auto flag = [](bool value) { return value ? "True" : "False"; };
        return fmt::format("{0} {1:.0f}% (CanSpell={2}, Show={3}, Active={4})", NameOf(Type), Progress() * 100,
                           flag(CanSpell()), flag(Show), flag(Active));
    }

    // ---- the bar ----

    std::span<const UseAbility> UseAbilities::All()
    {
        // Built once, at the first call. Three entries and the nine of the starting bar without
        // Swords make 12, so 8 empty slots follow; beyond AllCount, resize would cut entries off
        // the end.
        static const auto all = []
        {
            std::vector<UseAbility> list{
                {EUseAbility::B18ShockWave, 60, EBonus::B18ShockWave},
                {EUseAbility::Jump, 3, EBonus::B06Jetpack},
                {EUseAbility::Outline, 0},
            };
            for (const auto& ability : Create().Abilities)
                if (ability.Type != EUseAbility::Swords)
                    list.push_back(ability);
            list.resize(AllCount, {EUseAbility::None, 5});
            return list;
        }();
        return all;
    }

    UseAbilities UseAbilities::Create()
    {
        return {{
            {EUseAbility::ReverseAttack, 180},
            {EUseAbility::Capsule, 60, EBonus::HealBox},
            {EUseAbility::Swords, 5},
            {EUseAbility::NoAllies, 0},
            {EUseAbility::Speedup, 30, EBonus::B06Jetpack},
            {EUseAbility::BClearTriggers, 5},
            {EUseAbility::BDamageLaser, 60},
            {EUseAbility::BDestroyMany, 5},
            {EUseAbility::BHealBuildings, 5},
            {EUseAbility::UskorTriggers, 5, EBonus::UskorTriggers},
        }};
    }

    UseAbility* UseAbilities::GetAbility(EUseAbility a)
    {
        // The pointer leads into the vector, so AddAbility can make it invalid.
        const auto found = std::ranges::find(Abilities, a, &UseAbility::Type);
        return found == Abilities.end() ? nullptr : &*found;
    }

    void UseAbilities::ShowHideAbilities(const PlayerBuildings& b, const Character& character)
    {
        // Nuclear and Bombs are not in the starting bar, so their cases matter only once such
        // buttons have been added.
        for (auto& ability : Abilities)
            switch (ability.Type)
            {
            case EUseAbility::Nuclear:
                ability.ShowHide(HasAlternative(b, EBuilding::TacticHarvester), b.HarvesterSpellTime());
                break;
            case EUseAbility::Bombs:
                ability.ShowHide(HasAlternative(b, EBuilding::TacticRadar), static_cast<float>(b.RadarSpellTime(true)));
                break;
            case EUseAbility::Swords:
                // The reload of 1 replaces the 5 from Create as soon as this has run.
                ability.ShowHide(character.Equipment && character.Equipment->RightWeaponAlt, 1);
                break;
            default: break;
            }
    }
}
