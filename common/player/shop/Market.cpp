/*
 * Builds a week's stock of market weapons and hands out copies of them. The constructor takes the
 * kinds in turn from MarketWeaponData, makes a pattern weapon of each and sets stock and loot
 * budget by the number of players. Buyers get their copy through InitMarketItem, loot boxes
 * through TryAddMarketItem. The patterns stay in Items, and the running count of kinds is shared
 * by all markets of the process.
 */
#include "common/player/shop/Market.h"

#include <algorithm>

#include "base/Records.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Times.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/MarketWeaponData.h"
#include "common/protocol/Serialization.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(MarketItem, Market)

    namespace
    {
        constexpr int WeekSeconds = 604'800;
        constexpr int CrystalItems = 2; // the first ones are rarer and cost crystals
        constexpr int GoldForCrystal = 50;
        constexpr int PlayersForItem = 3;
        constexpr int LeastStock = 5;
        constexpr int MostStock = 1000;
        constexpr int LootCost = 3;  // of a budget, for one weapon put into a box
        constexpr int LootShare = 5; // of so many in stock one more may lie in a box
        constexpr int Sharpening = 15;

        const MarketWeapon& NextType()
        {
            const auto& types = MarketWeaponData::Types();
            // The remainder wraps the running count round the table: with five kinds, count 7
            // gives the third one. The unsigned cast keeps the position from being negative.
            return (types.begin() + static_cast<unsigned>(Market::Count()++) % types.size())->second;
        }

        Ref<BaseWeapon> MakeWeapon(const MarketWeapon& type, bool isRarer)
        {
            auto weapon = BaseWeaponTypes::Type(type.Weapon)->ToWeapon(ERarety::Regular, 100);
            weapon->Market = type.Id;
            weapon->AutorName = BaseEquipment::AutorMarket;
            weapon->Sharpening = Sharpening;
            if (isRarer)
                weapon->AddRarety();
            for (const auto& feature : weapon->GetAllFeatures())
                if (!std::dynamic_pointer_cast<EquipmentEnergy>(feature))
                    feature->Upgrade();
            weapon->State = EEquipmentState::Locked;
            weapon->UpdatePrice();
            // The pattern is left without Complects; MakeCopy tries to add one to each copy
            // instead.
            weapon->Complects.clear();
            return weapon;
        }

        // Every weapon that leaves the market is a piece of its own.
        Ref<BaseWeapon> MakeCopy(const Ref<BaseWeapon>& item)
        {
            // The deep clone keeps changes to the copy away from the pattern, and the new id keeps
            // two copies apart.
            auto weapon = Serialization::DeepClone(item);
            weapon->NewId();
            weapon->TryAddComplect();
            return weapon;
        }
    }

    CurrencyAmmout MarketItem::GetMarketCost() const
    {
        // The constructor makes the same first items rarer, so Index has to stay the position
        // given there. Crystal prices are cut to whole numbers: 90120 gold become 1802 crystals.
        if (Index < CrystalItems)
            return {ECurrency::Crystal, Item->Price / GoldForCrystal};
        return {ECurrency::Gold, Item->Price};
    }

    Ref<BaseWeapon> MarketItem::InitMarketItem() const
    {
        auto weapon = MakeCopy(Item);
        // This upgrade is what a bought weapon has over one from a loot box, which comes straight
        // from MakeCopy.
        if (!weapon->Complects.empty())
            weapon->Complects.front()->Upgrade();
        return weapon;
    }

    int& Market::Count()
    {
        static int count = Times::Now / WeekSeconds * MarketItems; // each week begins with other kinds
        return count;
    }

    Market::Market(int players) : Date(Times::After(WeekSeconds))
    {
        NewId();
        // 100 players give a stock of 33; 6 players would give 2 and are lifted to 5.
        const int stock = std::clamp(players / PlayersForItem, LeastStock, MostStock);
        for (int i = 0; i < MarketItems; ++i)
        {
            // The division comes first, so the budget is a multiple of LootCost: a stock of 33
            // gives 33 / 5 * 3 = 18, enough for 6 weapons.
            Items.push_back({MakeWeapon(NextType(), i < CrystalItems), stock, stock, i, stock / LootShare * LootCost});
            ToLoot += Items.back().ToLoot;
        }
    }

    bool Market::TryAddMarketItem(Lootbox& loot)
    {
        if (ToLoot < LootCost || Items.empty())
            return false;
        // One offer is drawn and no other is tried if its budget is spent or no weapon in the box
        // matches its rarity.
        auto& offer = MathExtensions::RandomS(Items);
        if (offer.ToLoot < LootCost)
            return false;
        const auto prize = std::ranges::find_if(
            loot.Items, [&offer](const VictoryPrize& item)
            { return std::dynamic_pointer_cast<BaseWeapon>(item.Item) && item.Item->Rarety == offer.Item->Rarety; });
        if (prize == loot.Items.end())
            return false;
        prize->Item = MakeCopy(offer.Item);
        // Both budgets drop together, so the market's total remains the sum over its items. The
        // stock for buyers is not touched.
        offer.ToLoot -= LootCost;
        ToLoot -= LootCost;
        return true;
    }
}
