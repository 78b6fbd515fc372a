// The life around a base: its citizens and their needs, and the chests that lie about.

#include "common/player/MainConstants.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/MapPos.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Answers what players ask for around their base: citizens lost or won, fuel for their
        // needs, and chests. AddCampRequests binds the requests to their handlers, which check
        // first, then change the holding or the player and send back what has changed. Refuel and
        // WinLoyalist work as a pair: the first sets ThankfulCitizens, and each call of the second
        // uses one up. OpenChest marks the place as open before GiveChest draws the find and hands
        // it over.
        Outcome SendCounters(Request& request)
        {
            request.Send(EventCode::Counters, request.ReadHolding().Counters);
            return Done;
        }

        // A client tells only of those whom it has lost.
        Outcome LoseCitizens(Request& request, int change)
        {
            if (change >= 0)
                return Denied("citizens come by themselves");
            // The loss is cut to what is there, so the number never falls below zero: with 5
            // citizens, a change of -8 becomes -5.
            auto& counters = request.Holding().Counters;
            counters.AddCitizens(std::max(change, -counters.Citizens));
            counters.AddLoyalCitizens(0, false); // no more loyal ones than there are
            return SendCounters(request);
        }

        Outcome LoseLoyalists(Request& request, int change)
        {
            if (change >= 0)
                return Denied("loyalty has to be earned");
            // Cut in the same way: of 3 loyalists, a change of -10 takes 3.
            auto& counters = request.Holding().Counters;
            counters.Loyalists += std::max(change, -counters.Loyalists);
            return SendCounters(request);
        }

        Outcome Refuel(Request& request, ECollection need)
        {
            auto& collections = request.Player().Collections;
            if (collections.GetCollectionCount(need) < 1)
                return TooDear;
            request.Send(EventCode::Collection, collections.AddCollection(need, -1, true));
            // Set, not added: a second refuelling starts again from the present number of
            // citizens, and what was left of the first is not kept on top.
            request.By().ThankfulCitizens = request.ReadHolding().Counters.Citizens;
            return Done;
        }

        Outcome WinLoyalist(Request& request)
        {
            if (request.By().ThankfulCitizens < 1)
                return Denied("nobody has been given anything");
            // Used up before the outcome is known: if AddLoyalCitizens adds nobody, the thankful
            // one is spent all the same, and only the deed is not counted.
            --request.By().ThankfulCitizens;
            if (request.Holding().Counters.AddLoyalCitizens(1) > 0)
                CountDeed(request, EDeed::Loyalist);
            return SendCounters(request);
        }

        // Three whole numbers, as "12,4,-30". The cell may be struck off already: until it has fallen, what lies on it
        // can be fetched.
        bool IsOnMap(const BaseTerra& map, const std::string& place)
        {
            std::vector<int> numbers;
            // A word counts only if its number is spelled back as the same text: "-30" stays,
            // while "012" or "4x" is left out.
            for (const auto& word : StringExtensions::SplitList(place, ','))
                if (const int number = MathExtensions::TryParseToInt(word, 0); std::to_string(number) == word)
                    numbers.push_back(number);
            if (numbers.size() != 3)
                return false;
            const auto cell = MainConstants::GetMapPos(static_cast<float>(numbers[0]), static_cast<float>(numbers[2]));
            return !map.Map.IsOutOfMap(cell.X, cell.Y);
        }

        Outcome OpenChest(Request& request, const std::string& place)
        {
            if (!IsOnMap(request.ReadTerra(), place))
                return Invalid("this is no place of the map");
            if (request.ReadTerra().Map.IsBoxOpen(place))
                return Failed("it is open already");
            // The order matters: WasOpened is asked first, and if it holds, no key is taken.
            if (!Quests::WasOpened(request) && !request.Player().TryBuy(ECurrency::Keys, 1))
                return TooDear;
            if (!Claims::TryOpenChest(request))
                return Denied("nobody finds so many");
            // Marked before anything is given, so that a second request for the same place ends at
            // IsBoxOpen above.
            request.Cells().Map.BoxOpen(place);
            CountDeed(request, EDeed::OpenBox);
            return GiveChest(request);
        }
    }

    // Draws an item and turns its worth into a number of pieces. The division is a whole one, with
    // 1 as the least: a worth of 250 at a gold cost of 100 gives 2 pieces, and at a cost of 400 it
    // gives 1 instead of none.
    AnyItem FindInChest()
    {
        constexpr int commonChance = 70, rareChance = 25, leastWorth = 100, mostWorth = 300;

        auto item = BonusList::GetBonusItem(commonChance, rareChance, leastWorth, mostWorth);
        // The worth is one in gold, but some are priced in crystals: nobody finds hundreds of those.
        item.Count = std::max(item.Count / MainConstants::GetGoldCost(BonusData::Type(item.GetBonus()).Currency), 1);
        return item;
    }

    Outcome GiveChest(Request& request)
    {
        constexpr int lavishness = 50; // percent: the chance of one piece more, for each such start bonus

        Lootget loot;
        loot.Items = {FindInChest()};
        // One roll for each bonus held: with 3 of them, between 0 and 3 pieces are added to the
        // one item.
        for (int held = request.ReadPlayer().Achivements.GetCount(EStartMapBonus::LavishChests); held > 0; --held)
            loot.Items.front().Count += Util::Rand100() < lavishness ? 1 : 0;
        const auto outcome = Receive(request, loot.Items, ECurrencySource::None);
        if (outcome.IsDone() && !request.ReadHolding().Dayliks->GetDaylik(ETask::T5Craft)) // the forge opens at once
            request.Send(EventCode::Lootget, loot);
        return outcome;
    }

    Outcome AddCitizen(Request& request)
    {
        auto& counters = request.Holding().Counters;
        const int before = counters.Citizens;
        // Both are tested, so that a call which succeeds without raising the number counts no
        // deed. The counters are sent either way.
        if (counters.AddCitizen() && counters.Citizens > before)
            CountDeed(request, EDeed::Citizen);
        return SendCounters(request);
    }

    void AddCampRequests(RequestTable& table)
    {
        // The client's AddCitizens and AddLoyalists only take away; gains come through the two
        // commands below.
        table.Id(OperationCode::AddCitizens, EAsker::OnMap, &LoseCitizens);
        table.Id(OperationCode::AddLoyalists, EAsker::OnMap, &LoseLoyalists);
        table.Id(OperationCode::Petrol, EAsker::OnMap, &Refuel);
        table.Id(OperationCode::OpenBox, EAsker::OnMap, &OpenChest);
        table.Command(EServerCommand::AddCitizen, EAsker::OnMap, &AddCitizen);
        table.Command(EServerCommand::Loyalist, EAsker::OnMap, &WinLoyalist);
    }
}
