/*
 * Turns a player's measured numbers into small levels by looking them up in lists of rising
 * thresholds, and prints them as text. The five measures stored here go through the group getters,
 * while the static methods take theirs from the profile or from the caller. The text row joins the
 * measures, their levels and the styles, so it calls on nearly all the rest.
 */
#include "common/player/heroes/PlayerArchetype.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/quests/goals/GoalType.h"

namespace Trelvane::Common
{
    RECORDS(ArchetypeParam, PlayerArchetype)

    namespace
    {
        // Each list must stay in rising order, and its length sets how many levels there can be.
        const GoalType StandingGroup{ETask::None, {1, 7, 30, 90}};
        const GoalType ActivityGroup{ETask::None, {10, 30, 90, 180}};
        const GoalType LastvisitGroup{ETask::None, {2, 4, 6, 8}};
        const GoalType LoyaltyGroup{ETask::None, {1, 7, 9}};
        const GoalType FrequencyGroup{ETask::None, {1, 2, 4, 7}};
        const GoalType MonetaryGroup{ETask::None, {1, 6, 21, 101}};
        const GoalType RecencyGroup{ETask::None, {2, 8, 15, 31}};
        const GoalType SkillGroup{ETask::None, {50, 75, 100, 125, 150}}; // percent, in combat and in craft
    }

    std::string ArchetypeParam::ToString() const
    {
        // Avg is a share of the average, so 1.5 is printed as 150%.
        return fmt::format("{0} {1:.0f}% ({2})", NameOf(Name), Avg * 100, Value);
    }

    int PlayerArchetype::GetGroupActivity() const
    {
        return ActivityGroup.GetLevel(Activity);
    }

    int PlayerArchetype::GetGroupLastvisit() const
    {
        return LastvisitGroup.GetLevel(Lastvisit);
    }

    int PlayerArchetype::GetGroupFrequency() const
    {
        return FrequencyGroup.GetLevel(Frequency);
    }

    int PlayerArchetype::GetGroupMonetary() const
    {
        return MonetaryGroup.GetLevel(Monetary);
    }

    int PlayerArchetype::GetGroupRecency() const
    {
        return RecencyGroup.GetLevel(Recency);
    }

    int PlayerArchetype::GetStandingGroup(const Player& player)
    {
        // The first day counts as 0: DaysInGame 8 is looked up as 7, the second threshold.
        return StandingGroup.GetLevel(player.Account.DaysInGame - 1);
    }

    int PlayerArchetype::GetCombatSkillGroup(const Player& player)
    {
        const auto& skill = player.Skill;
        // Without a counted death WinRateDelta would give 1, which is 100 percent and a middling
        // level, so such players get 0 here instead. A factor of 1.3 is looked up as 130.
        return skill && skill->Deaths >= 1 ? SkillGroup.GetLevel(ToIntTruncated(skill->WinRateDelta() * 100)) : 0;
    }

    int PlayerArchetype::GetCraftSkillGroup(const Player& player)
    {
        const auto& skill = player.Skill;
        // The same rule for crafting: until one craft is lost there is nothing to judge by.
        return skill && skill->LooseInCraft >= 1 ? SkillGroup.GetLevel(ToIntTruncated(skill->WinRateDeltaCraft() * 100))
                                                 : 0;
    }

    int PlayerArchetype::GetLoyaltyGroup(int bal)
    {
        return LoyaltyGroup.GetLevel(bal);
    }

    std::string PlayerArchetype::GetArchtypeString() const
    {
        // Sorts a copy, because the stored order of Params must stay as it is.
        auto styles = Params;
        // Styles with equal shares keep their order from Params.
        std::ranges::stable_sort(styles, std::greater(), &ArchetypeParam::Avg);
        std::string text;
        // A share equal to the coefficient is left out, and the text is empty when no style
        // passes.
        for (const auto& style : styles)
            if (style.Avg > MainConstants::ArchtypeAvgCoef)
                text += (text.empty() ? "" : ", ") + NameOf(style.Name);
        return text;
    }

    std::string PlayerArchetype::GetAllDataString() const
    {
        std::string styles;
        for (const auto& style : Params)
            styles += (styles.empty() ? "" : ", ") + style.ToString();
        return fmt::format("{0}\t{1}\t{2}\t{3}\t{4}\t{5}\t{6}\t{7}\t{8}\t{9}", Activity, GetGroupActivity(), Monetary,
                           GetGroupMonetary(), Frequency, GetGroupFrequency(), Recency, GetGroupRecency(),
                           GetArchtypeString(), styles);
    }

    // Ten columns in the order of GetAllDataString. The empty titles stand over the levels, so a
    // column added there needs its tab here.
    std::string PlayerArchetype::GetAllDataTitleString()
    {
        return "Активность\t\tМонетарность\t\tЧастотность\t\tПоследний взнос\t\tАрхетип\tДанные";
    }
}
