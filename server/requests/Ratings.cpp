/*
 * Keeps the ratings of power, days and deeds, and rewards the best when a period ends. A chore of
 * the world compares the stored periods with the calendar, gathers the prizes from the table,
 * closes the contests and pays. Profiles follow through BeginPeriods, which clears the values of a
 * period that is over. Between these, SetPower records a hero's power, FindPlaces looks up the
 * places that result and Send passes both to the client. Lists of winners must be read before
 * their contest is closed.
 */
#include "server/requests/Ratings.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/terra/Location.h"
#include "server/Log.h"
#include "server/RequestTable.h"
#include "server/SoundProfile.h"
#include "server/requests/Answers.h"
#include "server/requests/Told.h"

namespace Trelvane::Server
{
    using namespace Common;

    // The periods that run now, by the calendar.
    struct RatingPeriods
    {
        // Months counted through all years, so that a later one always has the higher number.
        int Month = 0;
        int HalfMonth = 0; // they end on the 1st and the 15th

        FIELDS(Month, HalfMonth)

        bool operator==(const RatingPeriods&) const = default;
    };

    RECORDS(RatingPeriods)

    namespace
    {
        // The first ten of the eighteen get a key besides their bonus.
        constexpr int PlacesOfMonth = 18, PlacesWithKeys = 10; // by power
        constexpr int PlacesOfLocation = 5;
        constexpr std::array CrystalsOfHalfMonth{30, 20, 10};

        RatingPeriods GetPeriods()
        {
            const auto today = DateTime{(Times::GlobalStartConst + Times::Now) * Times::TicksInGlobalSecond}.Split();
            const int month = today.Year * 12 + today.Month;
            // 20 March 2024 gives month 2024 * 12 + 3 = 24291 and half month 24291 * 2 + 1 =
            // 48583. On 1 April they are 24292 and 48584: the half month goes up by one at each
            // turn, also over the end of a year.
            return {month, month * 2 + (today.Day >= 15)};
        }

        // Those that were not closed yet; a new server knows none.
        Stored<RatingPeriods> OpenPeriods(World& world)
        {
            return {world.Documents, "world", "ratings"};
        }

        struct Prize
        {
            std::string Player;
            AnyItem Item;
        };
        using Prizes = std::vector<Prize>;

        // These two go by the land that a player holds, and only he can end that: who has stopped playing makes room
        // for the others. His next login enters him again.
        std::vector<ChatUserResult> ListBestHere(World& world, EContest contest, ELocation location)
        {
            // Asked again until all on the list still play. Each round with someone gone clears at
            // least one row, and the loop ends because a cleared row has no value left to be
            // listed by.
            while (true)
            {
                auto best = world.Profiles.ListBest(contest, location, 0, PlacesOfLocation);
                // The partition may disturb the order, but only when somebody is gone, and then
                // the list is thrown away and read anew.
                const auto gone = std::ranges::partition(best, [&](const auto& row)
                                                         { return StillPlays(world, row.Id, Times::Month); });
                if (gone.empty())
                    return best;
                // Both values go at once, whichever of the two contests found him, since both
                // depend on the same land.
                for (const auto& row : gone)
                    world.Database.Write("UPDATE ratings SET Day = 0, CpLocation = 0 WHERE player = ?", row.Id);
            }
        }

        void AddMonthsBest(World& world, Prizes& prizes)
        {
            const auto best = world.Profiles.ListBest(EContest::CpMonth, ELocation::None, 0, PlacesOfMonth);
            for (int place = 1; const auto& row : best)
            {
                prizes.push_back({row.Id, {PlayerRating::GetChaos(place), 1}});
                // The place moves on here, once for each row: the tenth still gets a key, the
                // eleventh does not.
                if (place++ <= PlacesWithKeys)
                    prizes.push_back({row.Id, {ECurrency::BossKeys, 1}});
            }
            // Every location but L5More rewards its first five twice, for days and for power.
            // Whoever is on both lists gets both.
            for (const auto& [id, location] : LocationTypeData::Locations())
                if (location->Group == ELocationGroup::Location && id != ELocation::L5More)
                    for (const auto& [contest, reward] : {std::pair(EContest::Day, location->RewardDays),
                                                          std::pair(EContest::CpLocation, location->RewardCP)})
                        for (const auto& row : ListBestHere(world, contest, id))
                            prizes.push_back({row.Id, {reward, 1}});
        }

        void AddHalfMonthsBest(World& world, Prizes& prizes)
        {
            for (const auto& [contest, first] :
                 {std::pair(EContest::Main, EBonus::RatingMain1), std::pair(EContest::Save, EBonus::RatingSave1),
                  std::pair(EContest::Explore, EBonus::RatingExplore1)})
            {
                // No more rows are asked for than there are sums of crystals, so the place is
                // always a valid index below.
                const auto best = world.Profiles.ListBest(contest, ELocation::None, 0, std::size(CrystalsOfHalfMonth));
                for (size_t place = 0; place < best.size(); ++place)
                {
                    // The three medals of a contest must follow each other in EBonus. The third
                    // place has index 2 and gets first + 2, with 10 crystals.
                    const auto medal = static_cast<EBonus>(ToNumber(first) + static_cast<int>(place));
                    prizes.push_back({best[place].Id, {medal, 1}});
                    prizes.push_back({best[place].Id, {ECurrency::Crystal, CrystalsOfHalfMonth[place]}});
                }
            }
        }

        // Gives one prize to a winner, who need not be the one whose request is running. If his
        // profile cannot be found, the prize is passed over and the others go on.
        void Pay(Request& request, const Prize& prize, bool isFirst)
        {
            const auto winner = FindSound(request, prize.Player);
            if (!winner)
                return;
            // A winner with several prizes reads the news once.
            if (isFirst)
                TellNews(request, prize.Player,
                         {EMob::GeneralArgus,
                          News::Text("Аргус", "вы среди лучших в рейтинге, награды уже на вашем складе")});
            winner->GoodsParams().AddItem(prize.Item, ECurrencySource::Universal);
            // Both are sent whatever the prize was, as it can be a currency or a bonus.
            request.Tell(prize.Player, EventCode::Currency, winner->Player->Currencies);
            request.Tell(prize.Player, EventCode::Bonuses, winner->Player->Bonuses);
            // Whatever is not a bonus is named as a currency, so a prize of a third kind would
            // need a branch of its own.
            Log::Write(fmt::format("player {} wins {} {} in a rating", prize.Player, prize.Item.Count,
                                   prize.Item.Type == EVictoryPrizeType::Bonus ? NameOf(prize.Item.GetBonus())
                                                                               : NameOf(prize.Item.GetCurrency())));
        }

        // Closes each period that is over, by the table as it stands. However many have passed, it is one: while the
        // server was off nobody could change it.
        Outcome EndPeriods(Request& request)
        {
            auto& world = request.In();
            const auto periods = OpenPeriods(world);
            // Read before the new periods are stored, because the comparisons below need the old
            // ones.
            const auto before = periods.Read();
            const auto now = GetPeriods();
            // A new month always brings a new half month, so this one test covers both.
            if (now.HalfMonth <= before.HalfMonth)
                return Done;
            *periods = now;
            // On a new server there is no period to reward; it only notes where it begins.
            if (before == RatingPeriods())
                return Done;
            Prizes prizes;
            // From 20 March to 2 April both periods end; from 10 to 15 March only the half month
            // does.
            if (before.Month != now.Month)
            {
                // Days and power by location are rewarded here but not closed: they go on for as
                // long as the land is held.
                AddMonthsBest(world, prizes);
                world.Profiles.EndContest(EContest::CpMonth);
            }
            AddHalfMonthsBest(world, prizes);
            for (const auto contest : {EContest::Main, EContest::Save, EContest::Explore})
                world.Profiles.EndContest(contest);
            std::set<std::string> winners;
            // The insertion succeeds for the first prize of each player alone, and that marks the
            // one which brings the news.
            for (const auto& prize : prizes)
                Pay(request, prize, winners.insert(prize.Player).second);
            // Closing the contests concerns those who won nothing too, so everyone online gets his
            // rating anew.
            for (const auto& [id, peer] : world.Online)
                request.Tell(id, EventCode::PlayerRating, request.Other(id)->Player->Rating);
            return Done;
        }
    }

    // Brings one profile up to the periods that are open. The stored ones count, not the calendar,
    // so that nobody's values are cleared before EndPeriods has closed the period. Only on a
    // server without a record does the calendar decide.
    void Ratings::BeginPeriods(World& world, Profile& profile)
    {
        const auto stored = OpenPeriods(world).Read();
        const auto periods = stored == RatingPeriods() ? GetPeriods() : stored;
        const auto& known = profile.Ledger.Read();
        if (known.Month == periods.Month && known.HalfMonth == periods.HalfMonth)
            return;
        auto& player = *profile.Player;
        // However many months he was away, one clearing is enough, for the values are those of a
        // single old period.
        if (known.Month != periods.Month)
        {
            player.Rating.CpMonth.Clear();
            for (const auto& hero : player.Characters)
                hero->Rating.EndMonth();
        }
        if (known.HalfMonth != periods.HalfMonth)
            for (auto* rating : {&player.Rating.Main, &player.Rating.Save, &player.Rating.Explore})
                rating->Clear();
        // Noted in the ledger, so that a second call in the same period finds nothing to do and
        // keeps what was earned since.
        profile.Ledger->Month = periods.Month;
        profile.Ledger->HalfMonth = periods.HalfMonth;
    }

    // The ratings have the best of the month: another hero, or the same one in worse gear, lowers none.
    bool Ratings::SetPower(Request& request)
    {
        const auto& known = request.ReadPlayer();
        const auto& hero = request.ReadHero();
        // News is a power above the hero's mark for the location, or any at all while the month is
        // still empty, as after its turn.
        const bool isNews = hero.CP > hero.Rating.CpLocation.Value || known.Rating.CpMonth.Value == 0;
        // A power below 1 never counts, nor does one reached in a chapter of the story.
        if (!isNews || hero.CP < 1 || (request.Me().Map->Exists() && request.ReadTerra().IsChapter()))
            return false;
        // A hero of 500 leaves a month's best of 800 as it is, while his own record still rises to
        // 500 if it was lower. Both are reckoned before the player is written to, since known and
        // hero are views of what changes next.
        const int best = std::max(hero.CP, known.Rating.CpMonth.Value);
        const int ofHero = std::max(hero.CP, hero.Rating.Cp.Value);
        request.Player().SetMaxCP(hero.CP);
        request.Player().Rating.CpMonth.Set(best);
        request.Hero().Rating.Cp.Set(ofHero);
        // A new value can mean a new place, so the wait that FindPlaces sets is cut short.
        request.By().NextPlaces = 0;
        return true;
    }

    void Ratings::NotePower(Request& request)
    {
        // Silent when nothing is new, so it can be called after any change to a hero.
        if (SetPower(request))
            Send(request);
    }

    void Ratings::FindPlaces(Request& request)
    {
        constexpr int interval = 300;

        // Set even if no place turns out to have changed, so that the queries are not repeated
        // before the interval is over.
        request.By().NextPlaces = Times::After(interval);
        const auto& known = request.ReadPlayer();
        auto& profiles = request.In().Profiles;
        const auto place = [&](EContest contest, const RatingParametr& rating, ELocation where)
        { return profiles.PlaceOf(known._id, contest, rating.Value, where); };
        const int byPower = place(EContest::CpMonth, known.Rating.CpMonth, ELocation::None);
        // Power is ranked among all players, days only among those in the same location.
        const int byDays = place(EContest::Day, known.Rating.Days, known.Location);
        // When every place is as before, it returns without asking for the player to write to. The
        // heroes are compared too, because one added lately may not have the places yet.
        if (byPower == known.Rating.CpMonth.Place && byDays == known.Rating.Days.Place &&
            std::ranges::all_of(known.Characters, [&](const auto& hero)
                                { return hero->Rating.Cp.Place == byPower && hero->Rating.Days.Place == byDays; }))
            return;
        auto& player = request.Player();
        player.Rating.CpMonth.Place = byPower;
        player.Rating.Days.Place = byDays;
        // Places belong to the player, so each of his heroes shows the same ones.
        for (const auto& hero : player.Characters)
        {
            hero->Rating.Cp.Place = byPower;
            hero->Rating.Days.Place = byDays;
        }
    }

    void Ratings::Send(Request& request)
    {
        // The places are looked up first, so that they agree with the values sent beside them.
        FindPlaces(request);
        request.Send(EventCode::PlayerRating, request.ReadPlayer().Rating);
        request.Send(EventCode::HeroRating, request.ReadHero().Rating);
    }

    void AddRatingRequests(RequestTable& table)
    {
        // Run by the server itself and not at a player's wish. Most runs end at the first
        // comparison of the periods.
        table.WorldChore("the ratings", &EndPeriods);
    }
}
