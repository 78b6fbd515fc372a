/*
 * Keeps what outlasts a single map: the totals, the days and pieces for unlocks, and the prizes of
 * a won location. The functions that count or pay change the profile and then send the client the
 * new state, while TryEndGoldDay and OnMoney work on a bare Player and send nothing. DrawPrizes,
 * GetRewards and GetPieces only build lists, and giving these out is left to the caller. Mend
 * brings older profiles up to date in numbered steps, and the number kept in the ledger stops a
 * step from running twice.
 */
#include "server/requests/Career.h"

#include <algorithm>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/bonuses/Unlocking.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"
#include "server/requests/Answers.h"
#include "server/requests/Packs.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Pieces for unlocks: some kinds are drawn from a location's prizes, one more for who was quick. Another is
        // what his next unlock wants.
        constexpr int Draws = 3;
        constexpr int PiecesOfADraw = 3;

        constexpr int Lessons = 4; // of a won place: together they are worth a level
        // Also given once by MendCurrencies to a profile that has won places already.
        constexpr int PowerOfAPlace = 12;
        constexpr int CurrencyOfAGreatLocation = 3;

        // A location counts its prizes by the colour of his rank.
        int PiecesFor(const Player& player)
        {
            // Colours count from 0, hence the one that is added: colour 0 gives 3 pieces, colour 2
            // gives 9.
            return PiecesOfADraw * (player.Rating.GetZvanieColor() + 1);
        }

        // A draw by weight, where N is the weight of a prize. The list must not be empty;
        // DrawPrizes checks that before it calls.
        EBonus Draw(const std::vector<Count<EBonus>>& prizes)
        {
            int total = 0;
            for (const auto& prize : prizes)
                total += prize.N;
            int drawn = Util::Rand(total);
            // Takes the weights off the drawn number until it falls below zero. With weights 2, 3
            // and 5, a draw of 4 leaves 2 after the first and -1 after the second, so the second
            // is taken.
            for (const auto& prize : prizes)
                if ((drawn -= prize.N) < 0)
                    return prize.Id;
            return prizes.back().Id;
        }

        // The chaos currencies stay as trophies. Each brings what unlocks the feature of which its text tells.
        ECurrency GetGiftOf(ECurrency chaos)
        {
            using enum ECurrency;
            switch (chaos)
            {
            case ChaosTrigger: return CyberCube;
            case ChaosComplect: return MemorySphere;
            case ChaosSpecAttack:
            case ChaosAbility:
            case ChaosEnergy: return BossHeart;
            case ChaosRing:
            {
                static constexpr std::array any{CyberCube, MemorySphere, BossHeart};
                return MathExtensions::RandomS(any);
            }
            // The gifts themselves end up here too, so a gift that is added as money brings no
            // further gift.
            default: return None;
            }
        }

        // Each by its own lot; what a developer gives himself by the million, in heaps.
        template <class Give>
        void DrawGifts(ECurrency chaos, int count, Give give)
        {
            constexpr int mostLots = 100;

            // Divides rounding up, so there are never more than mostLots turns: 100 makes lots of
            // 1, 101 makes lots of 2, and 250 makes 83 lots of 3 and a last one of 1.
            const int heap = 1 + (count - 1) / mostLots;
            // This call only asks whether there is a gift at all. The loop asks again for each
            // lot, because for ChaosRing the answer is random. A count of zero or less gives
            // nothing.
            if (GetGiftOf(chaos) != ECurrency::None)
                for (int left = count; left > 0; left -= heap)
                    give(GetGiftOf(chaos), std::min(heap, left));
        }

        // ---- profiles of earlier servers ----

        int Held(const Player& player, EAchivement deed)
        {
            return player.Achivements.CountAchivement(deed);
        }

        // What was never counted follows from what was.
        void MendTotals(Player& player)
        {
            constexpr int survivorsOfATask = 3;
            constexpr int mostDays = 100;

            auto& totals = player.Results;
            // An estimate that never lowers a total that is already higher: 40 days and 10 tasks
            // make 40 + 3 * 10 = 70. The totals below are simply overwritten.
            totals.TotalCitizensCount =
                std::max(totals.TotalCitizensCount,
                         totals.TotalDays + survivorsOfATask * Held(player, EAchivement::PerformTasks));
            totals.Enemies = Held(player, EAchivement::DestroyBugs) + Held(player, EAchivement::DestroyDemons) +
                             Held(player, EAchivement::DestroyApostates) + Held(player, EAchivement::DestroyBosses);
            totals.Buildings = Held(player, EAchivement::BuildDefenses) + Held(player, EAchivement::BuildEconomic);
            totals.Loyalists = Held(player, EAchivement::PerformTasks);
            totals.TotalGold = player.CurrenciesNds.AllGold;
            // At most 100 of the old days are credited, so 250 days give 100, but a profile that
            // already has 120 keeps them.
            player.Unlock.Days = std::max(player.Unlock.Days, std::min(totals.TotalDays, mostDays));
        }

        // Pieces went among the other bonuses, and were paid fivefold.
        void MendPieces(Player& player)
        {
            constexpr int paid = 5;

            for (const auto& held : player.Bonuses.Bonuses)
                if (EnumsExtensions::IsUnlock(held.Id) && held.Count > 0)
                    player.Unlock.Add(held.Id, (held.Count + paid - 1) / paid);
            // Only after the loop has moved them over. Entries with a count of zero go as well.
            std::erase_if(player.Bonuses.Bonuses, [](const auto& held) { return EnumsExtensions::IsUnlock(held.Id); });
        }

        void MendCurrencies(Player& player)
        {
            using enum ECurrency;
            const auto& places = player.Locations->LocationsRating;
            // Given once, however many places he has won.
            if (std::ranges::any_of(places, [](const auto& place) { return place->Count > 0; }))
                player.Currencies.AddMoney(Power, PowerOfAPlace);
            for (const auto chaos :
                 {ChaosTrigger, ChaosComplect, ChaosSpecAttack, ChaosAbility, ChaosEnergy, ChaosRing})
                DrawGifts(chaos, player.Currencies.GetMoney(chaos),
                          [&](ECurrency gift, int count) { player.Currencies.AddMoney(gift, count); });
        }
    }

    // Accelerators that were held and did nothing are opened; a bait becomes the shield that its dialog gives now.
    static void OpenHeld(Request& request)
    {
        // A copy, because the loop erases from and adds to the very list that it goes through.
        const auto held = request.ReadPlayer().Bonuses.Bonuses;
        for (const auto& [id, count] : held)
        {
            const AnyItem item(id, count);
            // Whatever comes back unchanged from OpenAtOnce has nothing to open and is left where
            // it is.
            const auto opened = id == EBonus::BPrimanka ? AnyItem(EBonus::B08RaidShield, count) : OpenAtOnce(item);
            if (count < 1 || opened.IsEqual(item))
                continue;
            // The old entry goes before the new goods come. The other way round, goods under the
            // same id would be erased with it.
            std::erase_if(request.Player().Bonuses.Bonuses, [id](const auto& one) { return one.Id == id; });
            request.Me().GoodsParams().AddItem(opened, ECurrencySource::Universal);
        }
    }

    void Career::CountSurvivors(Request& request, int count)
    {
        if (count < 1 || request.ReadTerra().IsChapter())
            return;
        auto& totals = request.Player().Results;
        totals.AddCitizens(count);
        request.Send(EventCode::TotalResults, totals);
    }

    void Career::CountMap(Request& request)
    {
        // The counters of the map are not reset here, so a second call for the same map would add
        // them again.
        const auto& counters = request.ReadHolding().Counters;
        auto& totals = request.Player().Results;
        totals.Enemies += counters.Enemies;
        totals.Buildings += counters.Buildings;
        totals.Loyalists += counters.LoyalistsAll;
        request.Send(EventCode::TotalResults, totals);
    }

    void Career::CountDay(Request& request)
    {
        auto& unlock = request.Player().Unlock;
        // Higher leagues gather days faster: at league 2 each day counts 3. So these are not
        // calendar days, unlike TotalDays.
        unlock.Days += 1 + request.ReadHero().League;
        request.Send(EventCode::Unlocks, unlock);
    }

    // The last steps draw none for a next one.
    void Career::TryEndGoldDay(Player& player)
    {
        auto& day = player.CurrenciesNds;
        day.TryEndGoldDay();
        // An empty list is normal at the last steps. Only at step 0 does it mean that the new day
        // still lacks its first bonuses.
        if (day.DayBonusesNext.empty() && day.GetDayGoldStep() == 0)
            day.AddNextBonus(0);
    }

    void Career::OnMoney(Player& player, ECurrency currency, int add, ECurrencySource source)
    {
        // Money that is spent or unchanged counts for nothing, so totals never go down.
        if (add < 1)
            return;
        // Gold bought in the shop is not gold earned.
        if (currency == ECurrency::Gold && source != ECurrencySource::Shop)
            player.Results.AddGold(add);
        DrawGifts(currency, add, [&](ECurrency gift, int count) { player.AddMoney(gift, count, source); });
    }

    std::vector<AnyItem> Career::DrawPrizes(Request& request)
    {
        const auto& location = request.ReadTerra().GetLocation();
        if (location.Prises.empty() || request.ReadTerra().IsChapter())
            return {};
        // A finish on the target day itself is still quick. The bool is added as a number below,
        // so it makes 4 draws instead of 3.
        const bool isQuick = request.ReadHolding().Targets->FinishDay <= location.TargetDays;
        // The pieces for his next unlock come first, apart from the draws. The draws are
        // independent and may repeat a kind, so the list is grouped at the end.
        auto prizes = GetPieces(request);
        for (int i = 0; i < Draws + isQuick; ++i)
            prizes.emplace_back(Draw(location.Prises), PiecesFor(request.ReadPlayer()));
        return AnyItem::GroupItems(prizes);
    }

    std::vector<AnyItem> Career::GetRewards(Request& request)
    {
        const auto& location = request.ReadTerra().GetLocation();
        if (request.ReadTerra().IsChapter())
            return {};
        // Exactly one of the two bonuses of the second entry is given, by an even chance.
        std::vector<AnyItem> rewards{{EBonus::PSecretKnowledge, Lessons},
                                     {Util::Rand(2) == 0 ? EBonus::B16Daylight : EBonus::B19CoverOfNight, 1},
                                     {location.RewardDays, 1},
                                     {ECurrency::Power, PowerOfAPlace}};
        if (location.Group == ELocationGroup::Location)
            rewards.emplace_back(location.RewardCP, CurrencyOfAGreatLocation);
        return rewards;
    }

    std::vector<AnyItem> Career::GetPieces(Request& request)
    {
        const auto& player = request.ReadPlayer();
        const auto next = Unlocking::GetNextPiece(player.Unlock, LeagueData::GetLeague(request.ReadHero()));
        // None must not become an item, so a player without a next unlock gets an empty list.
        return next == EBonus::None ? std::vector<AnyItem>() : std::vector<AnyItem>{{next, PiecesFor(player)}};
    }

    void Career::PayFirstFlag(Request& request)
    {
        if (request.Me().Ledger.Read().FlagGold < 1)
            return;
        // The stored gold is set to 0 in the same step as it is paid, so a second call finds
        // nothing and returns early.
        request.Player().AddGold(std::exchange(request.Me().Ledger->FlagGold, 0), ECurrencySource::War);
        SendCurrencies(request);
    }

    void Career::GiveFlagBox(Request& request)
    {
        // No second box is given while he holds one, before the interval is over, or before he has
        // a character.
        if (request.ReadPlayer().Bonuses.Count(EBonus::FlagBox) > 0 ||
            request.Me().Ledger.Read().NextFlagBox > Times::Now || request.ReadPlayer().Characters.empty())
            return;
        // The interval runs from the giving and not from the use: a box used at once still means
        // waiting, while one kept for longer than the interval can be followed by another as soon
        // as it is gone.
        request.Me().Ledger->NextFlagBox = Times::After(Times::FlagBoxInterval);
        request.Send(EventCode::Bonus, request.Player().Bonuses.Add(EBonus::FlagBox, 1));
    }

    // Armours of an earlier server may hold the price of modules that are out, or have got better since.
    static void PriceArmours(Request& request)
    {
        for (const auto& [id, piece] : request.Me().Inventory->Equipments)
            if (std::dynamic_pointer_cast<BaseArmor>(piece))
                piece->UpdatePrice();
        // Armour that is worn is kept with each hero and not in the inventory, so it needs a loop
        // of its own.
        for (const auto& hero : request.Player().Characters)
            if (hero->Equipment->Armor)
                hero->Equipment->Armor->UpdatePrice();
    }

    void Career::Mend(Request& request)
    {
        constexpr int latest = 3;

        // Read before it is raised, since the steps below are chosen by the old number: at 0 all
        // of them run, at 1 or 2 only the prices, at 3 none. A new step needs a higher latest and
        // a test of its own.
        const int mended = request.Me().Ledger.Read().Mended;
        if (mended < latest)
            request.Me().Ledger->Mended = latest;
        if (mended < 1)
        {
            auto& player = request.Player();
            MendTotals(player);
            // Before OpenHeld, so that unlock pieces have left the bonuses when that list is gone
            // through.
            MendPieces(player);
            MendCurrencies(player);
            OpenHeld(request);
        }
        if (mended < 3)
            PriceArmours(request);
        // From here on nothing depends on the number: these run at each call, so they must bear
        // being repeated.
        if (request.Me().Ledger.Read().HasOldMarks())
            request.Me().Ledger->SortOldMarks();
        Unlocking::KeepStep(request.Player().Unlock);
        request.Player().Achivements.GetCountStarCurrency();
    }
}
