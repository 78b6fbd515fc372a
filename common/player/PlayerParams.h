#pragma once

#include "base/Ref.h"

namespace Trelvane::Common
{
    enum class ECurrencySource : int;
    struct AnyItem;
    struct BaseTerra;
    struct Player;
    struct PlayerBuildings;
    struct PlayerInventory;
    struct TerraPlayer;

    // What rules need to know about a player together. All but the profile may be none.
    struct PlayerParams
    {
        Ref<Common::Player> Player;
        Ref<BaseTerra> Terra;                 // where he is
        Ref<Common::TerraPlayer> TerraPlayer; // what he holds there
        Ref<PlayerInventory> Inventory;

        PlayerParams(Ref<Common::Player> player, Ref<Common::TerraPlayer> terraPlayer = {}, Ref<BaseTerra> terra = {},
                     Ref<PlayerInventory> inventory = {});

        Ref<PlayerBuildings> GetBuildings() const; // the player's own on the terra; looked up once

        // How many of an item's kind the player has.
        int GetCount(const AnyItem& r) const;

        // Gives the player an item of any kind. False, and an error line, when there is nowhere to put it.
        bool AddItem(const AnyItem& item, ECurrencySource source);

        // Brings a profile that was stored by an older version up to date.
        void DataFix();

    private:
        int CountEquipment(const AnyItem& r) const;
        int CountElement(const AnyItem& r) const;
        bool AddEquipment(const AnyItem& item);
        bool AddElement(const AnyItem& item);
        bool AddMob(const AnyItem& item);
        void FixTerraPlayer();
        void FixCraft();

        mutable Ref<PlayerBuildings> buildings_;
    };
}
