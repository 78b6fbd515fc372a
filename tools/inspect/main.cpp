// Prints what the rules make of a new player, in either language: for developers, testers and balancing.

#include <string_view>
#include <vector>

#include <fmt/format.h>

#include "Quests.h"
#include "Rounds.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/Market.h"
#include "common/player/shop/ShopItems.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/Location.h"
#include "common/terra/generation/MapGenerator.h"
#include "common/terra/generation/MapPicture.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"

using namespace Trelvane;
using namespace Trelvane::Common;

namespace
{
    // Builds a player with one hero, of the first type in the table, so the order of that table
    // decides whom the commands show. It is returned by value, and a command that changes its
    // player affects no other.
    Player NewPlayer()
    {
        const auto& type = HeroTypeData::Heroes().front();
        const auto hero = type.Create(TextLocalExt::GetRandomName(), type.Class);
        Player player("tester", "not a secret");
        player.Characters.push_back(hero);
        // The hero is selected by name, so it has to be among the characters already.
        // GetCurrentCharacter, used by several commands, relies on this selection.
        player.ChangeSelectedCharacterTo(hero->Name);
        return player;
    }

    // Works for types that have both NameOf and a text. The code name stands beside the translated
    // one, so a row can be found again in the code whatever the language.
    template <class E>
    void Print(E member, const std::string& value)
    {
        fmt::print("  {:<14} {:>8}  {}\n", NameOf(member), value, TextLocalExt::Name(member));
    }

    void PrintPlayer()
    {
        auto player = NewPlayer();
        const auto& hero = *player.GetCurrentCharacter();
        const auto info = TextLocalExt::LoadInfoHero(hero.HeroType);
        fmt::print("{} ({}), {} {}\n{}\n{}\n", hero.Name, info.Name, TextResource::Уровень, hero.Level,
                   info.GetDescription(), info.AboutFull);
        for (const auto heroClass : hero.Classes)
            fmt::print("{}\n", TextLocalExt::LoadInfo(heroClass).ToString());
        for (const auto& piece : hero.Equipment->GetAllEqipments())
            fmt::print("  {}\n", TextLocalExt::LoadInfoXL(*piece).ToString());
        // None is ruled out before its money is asked for, and currencies the player has none of
        // are left out.
        for (const auto currency : ValuesOf<ECurrency>())
            if (currency != ECurrency::None && player.Currencies.GetMoney(currency) != 0)
                Print(currency, std::to_string(player.Currencies.GetMoney(currency)));
        for (const auto& bonus : player.Bonuses.Bonuses)
            Print(bonus.Id, std::to_string(bonus.Count));
    }

    void PrintPrices()
    {
        fmt::print("  {:<14} {:>8}  {:>8}\n", "one unit of", "gold", "crystals");
        for (const auto currency : ValuesOf<ECurrency>())
            if (currency != ECurrency::None)
                fmt::print("  {:<14} {:>8}  {:>8}  {}\n", NameOf(currency), MainConstants::GetGoldCost(currency),
                           MainConstants::GetCrystalCost(currency, 1), TextLocalExt::Name(currency));
        // The price of a life depends on the gold that the player owns, so it is worked out for a
        // new player's purse. Print uses the same widths as the table, which puts the price in the
        // gold column.
        const auto player = NewPlayer();
        Print(ECurrency::Life,
              std::to_string(MainConstants::GetGoldCostLife(player.Currencies.GetMoney(ECurrency::Gold))));
    }

    void PrintShop(std::string_view page)
    {
        const auto shown = MathExtensions::TryParseToEnum<ESubScreen>(page, true);
        // The groups decide, not the parsing, so a screen that exists but sells nothing also leads
        // to the list of pages.
        if (!ShopItems::ItemGroups().contains(shown))
        {
            fmt::print("The pages of the shop:\n");
            for (const auto& [known, offers] : ShopItems::ItemGroups())
                fmt::print("  {:<16} {}\n", NameOf(known), TextLocalExt::Name(known));
            return;
        }
        fmt::print("{}\n", TextLocalExt::LoadInfo(shown).ToString());
        for (const auto& offer : ShopItems::GetShopItemGroup(shown))
        {
            // Disabled offers are listed as well, with a minus in front. The line stays open here,
            // because the goods and bonuses are appended to it.
            fmt::print("{} {:<20} {:>7} {:<8}", offer->Enabled ? ' ' : '-', TextLocalExt::Name(offer->ItemId),
                       offer->Price, NameOf(offer->Currency));
            // An offer without a count of its own consists of its bonuses alone. What is printed
            // is CountAll, not the Count that is tested.
            if (offer->Count > 0)
                fmt::print("  {} x {}", TextLocalExt::Name(offer->NewCurrency), offer->CountAll());
            for (const auto& item : offer->Bonuses)
                fmt::print("  {} x {}", TextLocalExt::Name(item), item.Count);
            fmt::print("\n");
        }
    }

    // Spends the award points of a box on its prizes, in their order in the list, and shows which
    // ones they pay for.
    void PrintLootbox()
    {
        const auto box = Lootbox::GetOpros();
        const float discount = box->GetBlackCoinsDiscount();
        int points = box->GetAwardPoints();
        fmt::print("{}\n  award points: {}\n", box->GetInfo(), points);
        for (const auto& prize : box->Items)
        {
            // Made a whole number once, so that the cost printed, compared and subtracted is the
            // same.
            const int cost = ToIntUp(prize.GetCost(discount));
            // A prize that is too dear is passed over, and a cheaper one after it can still be
            // taken. With 10 points and costs of 6, 5 and 3, the first and third are taken and 1
            // point is left.
            const bool isTaken = cost <= points;
            points -= isTaken ? cost : 0;
            fmt::print("{} {:>6}  {} x {}\n", isTaken ? '+' : ' ', cost, TextLocalExt::Name(prize), prize.Count);
        }
        // The argument is the number of points spent, 10 - 1 = 9 in that example, and not the 1
        // that is left.
        fmt::print("  gold for the other points: {}\n", box->GetPrizeMoney(box->GetAwardPoints() - points));
    }

    void PrintMarket()
    {
        const Market market(1000);
        // The date is kept in global seconds and has to be converted to be shown as text.
        fmt::print("until {}\n", Times::GlobalSecondToDateTime(market.Date).ToText());
        for (const auto& offer : market.Items)
            fmt::print("  {:>3} x {:<40} {:>8} {}\n", offer.Count, TextLocalExt::LoadInfoXL(*offer.Item).Name,
                       offer.GetMarketCost().Ammount, TextLocalExt::Name(offer.GetMarketCost().Currency));
    }

    // A new map of a location on which the player has just landed.
    void PrintMap(std::string_view name)
    {
        // The default is a text that goes through the same parsing as a typed name. Renaming that
        // member of the enum would still compile, but the command without a name would then fail
        // to find its location.
        const auto id = MathExtensions::TryParseToEnum<ELocation>(name.empty() ? "T4Boss" : name, true);
        if (id == ELocation::None)
            return fmt::print("There is no location {}.\n", name);
        const auto map = MapGenerator().CreateMap(*LocationTypeData::Type(id));
        auto player = NewPlayer();
        // A refused landing is reported but does not end the command, so the map can be looked at
        // even then. Landing comes before drawing, so the picture shows the map as it is
        // afterwards.
        if (const auto landed = map->InitNewTerra(player); !landed)
            fmt::print("{}\n", landed.Error());
        fmt::print("{}", DrawMap(*map));
    }

    // Gives main its exit code for wrong usage, which a script can tell from the 0 of a command
    // that ran.
    int Help()
    {
        fmt::print(
            "inspect player | prices | shop [PAGE] | lootbox | market | dialog [NAME] | daylik [KIND] |\n"
            "        map [LOCATION] | social | operation [KIND]   [--en]\n"
            "Without a PAGE, NAME or KIND those that there are get listed. Texts are Russian, with --en English.\n");
        return 2;
    }
}

int main(int count, char** values)
{
    // The program's own name is skipped. The views point into values, which lasts as long as the
    // program.
    std::vector<std::string_view> words(values + 1, values + count);
    // Removed before the words are read by position, so "--en shop" and "shop --en" mean the same.
    // The number of words removed tells whether it was there.
    const bool isEnglish = std::erase(words, "--en") > 0;
    if (words.empty())
        return Help();

    // Added before the texts are loaded, so errors during loading are shown too. They go to stderr
    // and do not mix with redirected output.
    CLog::OnError.Add([](const std::string& text, EColor) { fmt::print(stderr, "! {}\n", text); });
    // The language is chosen after this, and both come before NewPlayer, which takes the hero's
    // name from the texts.
    TextLocalExt::Init(&FileResource::Load);
    if (isEnglish)
        TextLocalExt::SetCurrentLanguage(TextLocalExt::En);
    // Set once for the whole run, before a command can read the time.
    Times::SetNow();

    // Empty if there is no second word: shop, dialog and daylik then list what they know, while
    // map and operation use a default. Words after the second are ignored.
    const auto detail = words.size() > 1 ? words[1] : "";
    if (words[0] == "player")
        PrintPlayer();
    else if (words[0] == "prices")
        PrintPrices();
    else if (words[0] == "shop")
        PrintShop(detail);
    else if (words[0] == "lootbox")
        PrintLootbox();
    else if (words[0] == "market")
        PrintMarket();
    else if (words[0] == "dialog")
        Inspect::PrintDialog(detail, NewPlayer());
    else if (words[0] == "daylik")
        Inspect::PrintDaylik(detail, NewPlayer());
    else if (words[0] == "map")
        PrintMap(detail);
    else if (words[0] == "social")
        Inspect::PrintSocialMap();
    else if (words[0] == "operation")
        Inspect::PrintOperation(detail);
    else
        return Help();
    // Also the result when a command ran but only reported that a location or operation does not
    // exist.
    return 0;
}
