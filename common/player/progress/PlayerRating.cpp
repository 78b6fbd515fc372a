/*
 * Turns a player's counters into a title and a reward currency. Two scores, the player's goals and
 * a hero's flags, are each converted to a level on one shared scale, and the two levels pick a
 * cell of a title table. The monthly place picks a chaos currency by bands of places. Closing a
 * location resets the goals, so the title falls back with them, while the three target counters
 * keep growing.
 */
#include "common/player/progress/PlayerRating.h"

#include "base/Records.h"
#include "common/player/heroes/Character.h"
#include "common/quests/goals/GoalType.h"
#include "common/quests/goals/PlayerTargets.h"

namespace Trelvane::Common
{
    RECORDS(PlayerRating)

    const GoalType& PlayerRating::GoalsProgress()
    {
        static const GoalType progress{ETask::None, {3, 8, 16}};
        return progress;
    }

    const GoalType& PlayerRating::FlagsProgress()
    {
        return GoalsProgress();
    }

    int PlayerRating::GetZvanieLich(int lich)
    {
        return FlagsProgress().GetLevel(lich);
    }

    int PlayerRating::GetZvanieColor(int color)
    {
        return GoalsProgress().GetLevel(color);
    }

    EZvanie PlayerRating::GetZvanie(int lich, int color)
    {
        // Rows follow the goals level and columns the flags level. The lookup has no bounds check,
        // so GetLevel must yield 0 to 3; a longer scale needs a larger table.
        static constexpr EZvanie Titles[4][4] = {
            {EZvanie::Medals00, EZvanie::Medals01, EZvanie::Medals02, EZvanie::Medals03},
            {EZvanie::Medals10, EZvanie::Medals11, EZvanie::Medals12, EZvanie::Medals13},
            {EZvanie::Medals20, EZvanie::Medals21, EZvanie::Medals22, EZvanie::Medals23},
            {EZvanie::Medals30, EZvanie::Medals31, EZvanie::Medals32, EZvanie::Medals33},
        };
        return Titles[GetZvanieColor(color)][GetZvanieLich(lich)];
    }

    EZvanie PlayerRating::GetZvanie(const Character* character) const
    {
        // Without a character the flags count as 0, so the title rests on the goals alone.
        return GetZvanie(character ? character->Rating.Flags.Value : 0);
    }

    ECurrency PlayerRating::GetChaos(int ratingCP)
    {
        static constexpr ECurrency Rewards[] = {ECurrency::ChaosRing,       ECurrency::ChaosComplect,
                                                ECurrency::ChaosEnergy,     ECurrency::ChaosAbility,
                                                ECurrency::ChaosSpecAttack, ECurrency::ChaosTrigger};
        constexpr int placesForReward = 3;
        if (ratingCP < 1 || ratingCP > placesForReward * static_cast<int>(std::size(Rewards)))
            return ECurrency::None;
        // Places 1 to 3 give ChaosRing; place 4 gives (4 - 1) / 3 = 1, ChaosComplect; place 18 is
        // the last that earns anything.
        return Rewards[(ratingCP - 1) / placesForReward];
    }

    void PlayerRating::EndLocation(const PlayerTargets& targets)
    {
        // Clear resets only Value, so Place and Max survive.
        Days.Clear();
        Goals.Clear();
        Main.Add(targets.TargetMain);
        Save.Add(targets.TargetSave);
        Explore.Add(targets.TargetExplore);
    }
}
