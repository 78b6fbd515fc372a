#pragma once

#include <string>

#include "common/operations/OperationParty.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/History.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/results/ListContainer.h"
#include "server/Ledger.h"
#include "server/storage/StoredMap.h"

namespace Trelvane::Server
{
    class Profiles;

    // All that the server keeps of one player. Whoever asks for a change changes it here; it is stored when the request
    // has succeeded. Each part is a document of its own, so that a change of money does not write the inventory again.
    class Profile
    {
    public:
        using BoxList = Common::ListContainer<Ref<Common::Lootbox>>;
        using PartyList = Common::ListContainer<Ref<Common::OperationParty>>;

        Profile(Documents& store, Profiles& list, std::string id);

        const std::string& Id() const { return id_; }

        const Common::Character* CurrentHero() const; // none without heroes

        // For the rules, with the map if there is one. The first hands everything out for writing, so the request will
        // cost as much as the whole profile; the second is for checks and prices.
        Common::PlayerParams Params() const;
        Common::PlayerParams ReadParams() const;
        Common::PlayerParams GoodsParams() const; // player and inventory for writing, and no map

    private:
        Documents& store_;
        std::string id_;

    public:
        Stored<Common::Player> Player;
        Stored<Common::PlayerInventory> Inventory;
        Stored<Common::FriendList> Friends;
        Stored<BoxList> Boxes{store_, id_, "boxes"};                 // of loot, not opened yet
        Stored<PartyList> Returning{store_, id_, "parties"};         // from operations; he gets them on his map
        Stored<Common::BaseHistory> History{store_, id_, "history"}; // of this day
        Stored<Common::BaseHistory> Feats{store_, id_, "feats"}; // of earlier ones, by which his skills are reckoned
        Stored<Server::Ledger> Ledger{store_, id_, "ledger"};
        Ref<StoredMap> Map = store_.Open<StoredMap>(id_, "map");
    };
}
