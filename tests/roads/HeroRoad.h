#pragma once

#include <functional>
#include <set>
#include <string>

#include "client/ui/LocalText.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "roads/RoadTest.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    // The roads of the hero menu and the shop: their player has come far already.
    class HeroRoad : public RoadTest
    {
    protected:
        using Change = std::function<void(Common::Player&, Common::PlayerInventory&)>;

        HeroRoad() { StartsInLobby = true; }

        // An account on this device, with a hero of level 30 and a purse; answers its login.
        std::string MakeVeteran(const std::string& name, const Change& change);

        // What the server has stored. It is stopped meanwhile.
        void Inspect(const std::string& login, const Change& look);

        static void OpenLobby(ScriptedPlayer& player);         // the hero screen; the advisor has said all before
        static void OpenMenu(ScriptedPlayer& player);          // by the lobby's trade
        static void OpenPage(ScriptedPlayer& player, int tab); // 1 to 6
        static std::string ReadPage(ScriptedPlayer& player, int tab); // its words, sorted

        static Ref<Common::BaseWeapon> AddWeapon(Common::PlayerInventory& inventory, Common::EWeapon kind,
                                                 Common::ERarety rarity = Common::ERarety::Regular);
        static void AddHoard(Common::PlayerInventory& inventory);           // every third kind, of all rarities
        static void TapItem(ScriptedPlayer& player, const std::string& id); // in a list

        template <class... Values>
        static std::string T(const std::string& key, const Values&... values)
        {
            return Client::LocalText::Get(key, values...);
        }

    private:
        std::set<std::string> logins_;
    };
}
