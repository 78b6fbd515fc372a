/*
 * The steps that the walks through the hero menu share. Profiles are written and read on the
 * server's side, by login, before and after a play; during a play the client is driven by taps and
 * its controllers are read to know when a step is done. Control goes from the lobby to the menu
 * and then to a page, and both reading a page and tapping an item need the menu to be open, since
 * they search below its controller.
 */
#include "roads/HeroRoad.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/core/player/PlayerModel.h"
#include "client/heroes/items/EquipmentListController.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/heroes/NewHero.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/EMob.h"
#include "platform/files/Preferences.h"

namespace Trelvane::Roads
{
    using namespace Client;

    std::string HeroRoad::MakeVeteran(const std::string& name, const Change& change)
    {
        MakeAccount();

        std::string login;
        // The set remembers the logins of earlier calls, so an insertion succeeds just for a new
        // one. With A known and A and B issued, the answer is B; this lets one test make several
        // players.
        for (const auto& issued : Server.IssuedLogins())
            if (logins_.insert(issued).second)
                login = issued;
        Server.ChangeProfile(login,
                             [&](Trelvane::Server::Profile& profile)
                             {
                                 const auto all = profile.Params();
                                 const auto hero = *NewHero{name, EMob::Geox, EHeroClass::Ranger}.AddTo(*all.Player);
                                 hero->Level = 30;
                                 all.Player->Currencies.Gold = 20'000;
                                 all.Player->Currencies.Crystals = 500;
                                 // Emptied before the caller's change runs, so the stock holds
                                 // what that change puts in and counts in the tests start from
                                 // zero.
                                 all.Inventory->Clear();
                                 change(*all.Player, *all.Inventory);
                             });
        return login;
    }

    void HeroRoad::Inspect(const std::string& login, const Change& look)
    {
        Server.ChangeProfile(login, [&look](Trelvane::Server::Profile& profile)
                             { look(*profile.Params().Player, *profile.Params().Inventory); });
    }

    void HeroRoad::OpenLobby(ScriptedPlayer& player)
    {
        // Each page's name serves as a key that marks its advice as given. This has to happen
        // before the pages open, or the advice could cover what is to be tapped.
        for (const auto page : ValuesOf<ESubScreen>())
            Preferences::SetInt(NameOf(page), 1);
        player.Await("#StartButton");
        player.Wait(2);
        player.Tap(T("Герои"));
        player.Await("#ShowNews");
    }

    void HeroRoad::OpenMenu(ScriptedPlayer& player)
    {
        // A walk may have been in the lobby already, and then its opening steps are not repeated.
        if (!player.Sees("#ShowNews"))
            OpenLobby(player);
        player.Tap("#TradeSection");
        player.Tap("#StartButton");
        // The controller appears some time after the tap, so it is tested for null before its view
        // is read.
        player.Await("the menu",
                     [] { return LeftPanelController::I && LeftPanelController::I->CurrentView != ESubScreen::None; });
    }

    void HeroRoad::OpenPage(ScriptedPlayer& player, int tab)
    {
        player.Tap(fmt::format("#Page{}", tab));
    }

    std::string HeroRoad::ReadPage(ScriptedPlayer& player, int tab)
    {
        OpenPage(player, tab);
        player.Wait(2);
        std::vector<std::string> words;
        for (const auto* text : InnerUIController::I->GetComponentsBelow<Platform::Text>())
            words.push_back(text->Content);
        // Sorted so that two readings can be compared as plain text, whatever order the widgets
        // have in the tree.
        std::ranges::sort(words);
        return fmt::format("page {}\n{}\n", tab, fmt::join(words, "\n"));
    }

    Ref<BaseWeapon> HeroRoad::AddWeapon(PlayerInventory& inventory, EWeapon kind, ERarety rarity)
    {
        constexpr int Quality = 90;
        const auto weapon = BaseWeaponTypes::Type(kind)->ToWeapon(rarity, Quality);
        inventory.TryAddToInventory(weapon, true);
        return weapon;
    }

    void HeroRoad::AddHoard(PlayerInventory& inventory)
    {
        // Gives the four rarities from Regular upwards in turn: 0 and 4 give Regular, 3 and 7 the
        // fourth.
        const auto rarity = [](size_t i) { return static_cast<ERarety>(ToNumber(ERarety::Regular) + i % 4); };
        size_t count = 0;
        // The counts that pass are 3, 6, 9 and 12, whose remainders by four are 3, 2, 1 and 0, so
        // four weapons in a row cover all four rarities.
        for (const auto& [kind, type] : BaseWeaponTypes::Weapons())
            if (++count % 3 == 0)
                inventory.TryAddToInventory(type.ToWeapon(rarity(count), 80), true);
        for (size_t i = 0; i < 8; ++i)
        {
            inventory.TryAddToInventory(BaseModuleTypes::ModulesList()[i]->ToModule(rarity(i), 90), true);
            // Clones of the first three armours in turn, so the eight pieces include several of
            // the same type.
            inventory.TryAddToInventory(DomainConfiguration::Armors()[i % 3]->Clone(), true);
        }
    }

    // Views serve one item after another, so the one that shows it is named for this tap.
    void HeroRoad::TapItem(ScriptedPlayer& player, const std::string& id)
    {
        Link<EquipmentListController> list;
        Ref<BaseEquipment> item;
        player.Await("the item " + id,
                     [&]
                     {
                         // Searches each list below the menu on every poll, since a list may be
                         // filled late. Should two lists hold the item, the later one is used.
                         for (auto* candidate : InnerUIController::I->GetComponentsBelow<EquipmentListController>())
                             for (const auto& entry : candidate->FiltredItems)
                                 if (entry.Item && entry.Item->_id == id)
                                     list = candidate, item = entry.Item;
                         return item != nullptr;
                     });
        // An item out of sight may have no view, so the list is scrolled first and the view
        // awaited after it.
        list->ScrollTo(item.get());
        player.Wait(1);
        player.Await("its view", [&] { return list->ViewOf(item.get()) != nullptr; });
        const Link<Object> found = &list->ViewOf(item.get())->GetObject();
        // The id becomes the view's name for the length of the tap, and the old name is kept to be
        // put back.
        const auto name = std::exchange(found->Name, id);
        player.Tap("#" + id);
        // The tap may have destroyed the view; the link is then empty and there is nothing to
        // rename.
        if (found)
            found->Name = name;
    }
}
