/*
 * Decides how much of what a player claims to have earned is paid. Outside the craft, which judges
 * its own money claims, gains are drawn from allowances in the player's ledger: limited stores
 * that refill with time. Money, finds and battle prizes share one store of gold, while experience,
 * blocks, chests, coins and tasks have their own. The stores of gold and experience depend on
 * combat potential, the others are fixed. Developers bypass the draws, except in Learn.
 */
#include "server/maps/Claims.h"

#include <fmt/format.h>

#include "common/equipment/combat/KillExperience.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/terra/TerraForce.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "server/Log.h"
#include "server/craft/Craft.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server::Claims
{
    using namespace Common;

    namespace
    {
        constexpr int LargestGoldClaim = 4500; // the flag of the strongest boss
        constexpr int BattlesInStore = 20;
        constexpr int ShortestBattle = 45; // seconds, with the way there

        // InStore is what a full store holds, RefillsIn the seconds that an empty one needs. In
        // the long run that allows a block every 3.6 seconds, a chest every two minutes, and a
        // coin or a task every three.
        constexpr Allowance::Bounds FreeBlocks{.InStore = 1000, .RefillsIn = 3600};
        constexpr Allowance::Bounds MostChests{.InStore = 60, .RefillsIn = 7200};
        constexpr Allowance::Bounds MostCoins{.InStore = 20, .RefillsIn = 3600};
        constexpr Allowance::Bounds MostTasks{.InStore = 40, .RefillsIn = 7200};

        bool IsOnMap(Request& request)
        {
            return request.Me().Map->Exists();
        }

        // Finds and prizes: there is time for the one or the other.
        int DrawGold(Request& request, const char* what, int wanted)
        {
            // Extra battles make the store large enough for the largest claim. With a combat
            // potential of 100 they are 45, so 65 battles hold 6500 gold and refill in 2925
            // seconds; 20 alone would hold 2000, less than 4500.
            const int flag = LargestGoldClaim / request.ReadHolding().Counters.GetCombatPotential();
            return Draw(request, what, request.Me().Ledger->Gold, wanted, Battles(request, BattlesInStore + flag));
        }

        // Here and now; of other things 0.
        int SellPrice(const TerraPlayer& holding, const AnyItem& item)
        {
            const int league = holding.Counters.League;
            const auto& allies = holding.Allies.Allies;
            if (item.Type == EVictoryPrizeType::Mob) // they join his first kind
                return allies.empty() ? 0 : allies.front()->GetSellPrice(league) * item.Count;
            if (item.Type != EVictoryPrizeType::Currency)
                return 0;
            // Drons has no type of its own to ask for a price here, so it is priced as DronRed.
            const auto kind = item.GetCurrency() == ECurrency::Drons ? ECurrency::DronRed : item.GetCurrency();
            return EnumsExtensions::IsDron(kind) ? holding.Drons.GetDronType(kind).GetSellPrice(league) * item.Count
                                                 : 0;
        }
    }

    Allowance::Bounds Battles(Request& request, int inStore)
    {
        return {inStore * request.ReadHolding().Counters.GetCombatPotential(), inStore * ShortestBattle};
    }

    // Pays what the store allows, from nothing up to the wanted amount, and logs only a claim that
    // was cut.
    int Draw(Request& request, const char* what, Allowance& allowance, int wanted, Allowance::Bounds bounds)
    {
        const int paid = allowance.Take(wanted, bounds);
        if (paid < wanted)
            Log::Write(fmt::format("player {} claims {} {}, and gets {}", request.Me().Id(), wanted, what, paid));
        return paid;
    }

    Outcome Money(Request& request, ECurrency currency, int count)
    {
        if (Craft::IsAtWork(request) && !request.IsDeveloper())
            count = Craft::Claim(request, currency, count);
        else if (!request.IsDeveloper())
        {
            // A claim above the limit is refused whole, not cut: 4501 gets nothing, while 4500
            // goes on to DrawGold, which may still pay a part.
            if (currency != ECurrency::Gold || count > LargestGoldClaim || !IsOnMap(request))
                return Denied("nobody earns this here");
            count = DrawGold(request, "gold", count);
        }
        request.Player().AddMoney(currency, count, ECurrencySource::ChangeCurrency);
        return Done;
    }

    void Learn(Request& request, int experience)
    {
        constexpr int largestLesson = 3500, battlesInStore = 40;

        const int battle = request.Me().Map->Exists() ? request.ReadHolding().Counters.GetCombatPotential()
                                                      : TerraForce::GetCP(1, request.ReadHero().League);
        const double lesson = battle * KillExperience::Share;
        // The store holds 40 lessons but at least 3500, and refills at one lesson in 45 seconds. A
        // lesson of 50 gives 3500 in 3150 seconds, one of 100 gives 4000 in 1800.
        const double store = std::max<double>(largestLesson, battlesInStore * lesson);
        GiveExperience(request, Draw(request, "experience", request.Me().Ledger->Learning, experience,
                                     {static_cast<int>(store), static_cast<int>(store / lesson * ShortestBattle)}));
    }

    bool TryPickUp(Request& request, int worth)
    {
        if (request.IsDeveloper())
            return true;
        const int drawn = DrawGold(request, "gold in finds", worth);
        // A find is paid whole or not at all. If 600 is drawn for one worth 1000, the 600 goes
        // back, and a find worth 500 can still be picked up.
        if (drawn < worth)
            request.Me().Ledger->Gold.Used -= drawn; // it is left for something that costs less
        return drawn >= worth;
    }

    bool TryPickUp(Request& request, const AnyItem& rare)
    {
        constexpr int leastWorth = 1000;
        // Things without a sell price count as 1000, so they use up the store of gold, too. The
        // int argument picks the overload above.
        return TryPickUp(request, std::max(leastWorth, SellPrice(request.ReadHolding(), rare)));
    }

    int Prize(Request& request, int worth)
    {
        // Unlike a find, a prize may be paid in part.
        return request.IsDeveloper() ? worth : DrawGold(request, "gold for a battle", worth);
    }

    bool TryClear(Request& request)
    {
        // The test for a developer comes first, so his ledger stays untouched. For others one is
        // wanted, so Draw gives 1 or 0, and 0 means a refusal; the three methods below work alike.
        return request.IsDeveloper() ||
               Draw(request, "blocks cleared", request.Me().Ledger->Blocks, 1, FreeBlocks) == 1;
    }

    bool TryOpenChest(Request& request)
    {
        return request.IsDeveloper() || Draw(request, "chests", request.Me().Ledger->Chests, 1, MostChests) == 1;
    }

    bool TryBuildOnCoin(Request& request)
    {
        return request.IsDeveloper() ||
               Draw(request, "coins under buildings", request.Me().Ledger->RichSpots, 1, MostCoins) == 1;
    }

    bool TryCountTask(Request& request)
    {
        return request.IsDeveloper() || Draw(request, "small quests", request.Me().Ledger->Tasks, 1, MostTasks) == 1;
    }
}
