/*
 * Scores a player against an average one, with one measure for each archetype listed, so that 1
 * means as much as the average and 2 twice as much. ArchetypeOf walks two tables, one of
 * achievements and one of plain totals, scales both by the days in the game, and then adds how
 * much and how lately he played. It only reads the player and picks no winner among the measures
 * itself.
 */
#include "common/operations/AchivementType.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/progress/AchivementTypeData.h"
#include "server/requests/Answers.h"

// What kind of player somebody is, by what he does most. The offer of the day follows it.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int AverageDays = 14; // in which an average player reaches the first level of an achievement
        constexpr int MinutesOfGameDay = 10;
        constexpr int SecondsOfDay = 86'400;

        struct Style
        {
            EArchetype Name;
            EAchivement Deed;
        };

        // Each deed needs an achievement type with at least one level, as Levels[0] is the
        // yardstick for its count.
        constexpr Style Styles[] = {
            {EArchetype::builder, EAchivement::BuildEconomic},
            {EArchetype::warrior, EAchivement::DestroyBugs},
            {EArchetype::bosshunt, EAchivement::DestroyBosses},
            {EArchetype::craft, EAchivement::ArmorCraft},
            {EArchetype::craftquest, EAchivement::CompleteCraftQuests},
            {EArchetype::melt, EAchivement::DisassembleItems},
            {EArchetype::auction, EAchivement::Auction},
            {EArchetype::operation, EAchivement::ParticipateEvents},
            {EArchetype::titan, EAchivement::CompleteOrders},
            {EArchetype::towers, EAchivement::BuildDefenses},
            {EArchetype::research, EAchivement::UpgradeBuildings},
            {EArchetype::defend, EAchivement::DiscourageReturn},
            {EArchetype::gift, EAchivement::AidToFriend},
            {EArchetype::destroy, EAchivement::DestroyObjects},
        };
    }

    // Nobody pays money here: the measures of that stay 0.
    PlayerArchetype ArchetypeOf(const Player& player)
    {
        // At least 1, as the measures below divide by it.
        const int days = std::max(1, player.Account.DaysInGame);
        PlayerArchetype archetype;
        for (const auto& [name, deed] : Styles)
        {
            const int count = player.Achivements.CountAchivement(deed);
            // Spreads the first level over 14 days: if it is 100, then 200 is usual after 28 days,
            // and a count of 300 gives 1.5.
            const auto usual = static_cast<float>(AchivementTypeData::Type(deed)->Levels[0] * days) / AverageDays;
            archetype.Params.push_back({name, count, static_cast<float>(count) / usual});
        }
        // The last number is what an average player has after 14 days: 10 friends after 28 days
        // give 10 * 14 / (5 * 28) = 1.
        for (const auto& [name, count, ofAverage] :
             {std::tuple(EArchetype::friend_, player.Account.Friends, 5),
              std::tuple(EArchetype::collection, player.Collections.CountAll(), 500),
              std::tuple(EArchetype::gold, player.Results.TotalGold, 100'000)})
            archetype.Params.push_back(
                {name, count, static_cast<float>(count) * AverageDays / static_cast<float>(ofAverage * days)});
        // Minutes of play per day, rounded down: 72 days of the game within 4 real ones make 72 *
        // 10 / 4 = 180.
        archetype.Activity = player.Results.TotalDays * MinutesOfGameDay / days;
        // Without a recorded exit Lastvisit keeps its default, or the whole time since the clock's
        // zero would count as absence.
        if (player.Account.LastExitGame > 0)
            archetype.Lastvisit = (Times::Now - player.Account.LastExitGame) / SecondsOfDay;
        return archetype;
    }
}
