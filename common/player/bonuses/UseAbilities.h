#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EUseAbility.h"

namespace Trelvane::Common
{
    struct Character;
    struct PlayerBuildings;

    // One button of the ability bar.
    struct UseAbility
    {
        static constexpr float Max = 1; // full progress

        EBonus Bonus = EBonus::None; // read by no rule
        EUseAbility Type = EUseAbility::Map;
        int64_t LastUseTime = 0; // global second
        float RestoreTimeSeconds = 0;
        bool Active = true; // may be cast
        bool Show = true;

        FIELDS(Bonus, Type, LastUseTime, RestoreTimeSeconds, Active, Show)

        UseAbility() = default;
        UseAbility(EUseAbility type, float restoreTimeSeconds, EBonus bonus = EBonus::None)
            : Bonus(bonus), Type(type), RestoreTimeSeconds(restoreTimeSeconds)
        {
        }

        float Progress() const; // of the reload: 1 and more when it is over
        bool CanSpell() const;
        void ShowHide(bool show, float refreshTime);
        void SetSecondsToActivate(float seconds);
        void ActiveUseAbility(); // at once
        std::string ToString() const;
    };

    // The player's ability bar, in the order of its buttons.
    struct UseAbilities
    {
        std::vector<UseAbility> Abilities;

        FIELDS(Abilities)

        static std::span<const UseAbility> All(); // what can be put on a bar, filled up with empty slots
        static UseAbilities Create();             // the bar to start with

        void AddAbility(EUseAbility a, float reload) { Abilities.emplace_back(a, reload); }
        UseAbility* GetAbility(EUseAbility a);

        // Shows and times the buttons that depend on the player's buildings and on his hero.
        void ShowHideAbilities(const PlayerBuildings& b, const Character& character);
    };
}
