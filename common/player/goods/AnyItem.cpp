/*
 * Builds, compares, prices and merges the common record for goods and prizes. Type decides how
 * SubType is read, so the switches here look at Type first and then cast SubType to the matching
 * enumeration. The two together make the kind by which records are compared and grouped, while a
 * record that holds a piece stays apart. Prices start from the worth of one unit, are multiplied
 * by the count and may then be discounted.
 */
#include "common/player/goods/AnyItem.h"

#include <stdexcept>

#include "base/Records.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/shop/ShopItems.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(AnyItem)

    namespace
    {
        constexpr int MobCost = 100;
        constexpr int UnlockCost = 1000;

        int CurrencyPriority(ECurrency currency)
        {
            // These weigh single units, and GetPriorityN multiplies them by the count: 300 gold
            // rank level with one crystal.
            switch (currency)
            {
            case ECurrency::Gold: return 1;
            case ECurrency::Crystal:
            case ECurrency::Life:
            case ECurrency::Keys: return 300;
            case ECurrency::Flag: return 2000;
            default: return 100;
            }
        }
    }

    AnyItem::AnyItem(EShopItem item, int count)
        : Type(EVictoryPrizeType::ShopItem), SubType(ToNumber(item)), Count(count)
    {
    }

    AnyItem::AnyItem(ECurrency currency, int count)
        : Type(EVictoryPrizeType::Currency), SubType(ToNumber(currency)), Count(count)
    {
    }

    AnyItem::AnyItem(EBuilding building, int count)
        : Type(EVictoryPrizeType::Building), SubType(ToNumber(building)), Count(count)
    {
    }

    AnyItem::AnyItem(EBonus bonus, int count) : Type(EVictoryPrizeType::Bonus), SubType(ToNumber(bonus)), Count(count)
    {
    }

    AnyItem::AnyItem(EMob mob, int count) : Type(EVictoryPrizeType::Mob), SubType(ToNumber(mob)), Count(count) {}

    AnyItem::AnyItem(ETrigger element, int count)
        : Type(EVictoryPrizeType::Element), SubType(ToNumber(element)), Count(count)
    {
    }

    AnyItem::AnyItem(ECollection collection, int count)
        : Type(EVictoryPrizeType::Collection), SubType(ToNumber(collection)), Count(count)
    {
    }

    // Type keeps its default, Equipment, and SubType stays 0, so the piece itself is all that
    // tells two such records apart.
    AnyItem::AnyItem(Ref<BaseEquipment> piece) : Count(1), Item(std::move(piece)) {}

    // Item is left as it is: a record that held a piece is still treated as one by IsEqual and
    // GroupItems.
    void AnyItem::SetSubType(EVictoryPrizeType type, int subtype, int quantity)
    {
        Type = type;
        SubType = subtype;
        Count = quantity;
    }

    bool AnyItem::IsEqual(const AnyItem& item) const
    {
        // A record that holds a piece equals nothing, not even its own copy. Count plays no part.
        return Type == item.Type && SubType == item.SubType && !Item;
    }

    int AnyItem::GetPriority() const
    {
        switch (Type)
        {
        case EVictoryPrizeType::Equipment: return 1500;
        case EVictoryPrizeType::Element: return 150;
        case EVictoryPrizeType::Bonus: return 200;
        case EVictoryPrizeType::Currency: return CurrencyPriority(GetCurrency());
        // Depends on the order of ECollection: members up to and including T2Spice rank low, all
        // later ones high.
        case EVictoryPrizeType::Collection: return GetCollection() <= ECollection::T2Spice ? 150 : 500;
        default: return 100;
        }
    }

    AnyItem AnyItem::TakePart(int partCount)
    {
        // The copy is made before Count goes down. Taking 3 from 10 answers a record of 3 and
        // leaves 7 here; a piece is shared by both.
        AnyItem part = *this;
        part.Count = partCount;
        Count -= partCount;
        return part;
    }

    AnyItem::Id AnyItem::GetId() const
    {
        switch (Type)
        {
        case EVictoryPrizeType::Equipment: return Item ? Item->Name : std::string();
        case EVictoryPrizeType::Element: return GetElement();
        case EVictoryPrizeType::Bonus:
        // An unlock has no enumeration of its own and names a bonus.
        case EVictoryPrizeType::Unlock: return GetBonus();
        case EVictoryPrizeType::Currency: return GetCurrency();
        case EVictoryPrizeType::Collection: return GetCollection();
        case EVictoryPrizeType::Mob: return GetMob();
        case EVictoryPrizeType::Building: return GetBuilding();
        case EVictoryPrizeType::ShopItem: return GetShopItem();
        // A category without a case is named by the category itself.
        default: return Type;
        }
    }

    int AnyItem::GetUnitCost() const
    {
        switch (Type)
        {
        // A missing piece, element type, building type or offer is worth 0 rather than an error.
        case EVictoryPrizeType::Equipment: return Item ? Item->Price : 0;
        case EVictoryPrizeType::Element:
        {
            const auto* type = BaseElementTypes::Type(GetElement());
            return type ? type->Price : 0;
        }
        case EVictoryPrizeType::Bonus: return EnumsExtensions::GetGoldCost(GetBonus());
        case EVictoryPrizeType::Currency: return MainConstants::GetGoldCost(GetCurrency());
        case EVictoryPrizeType::Collection: return PlayerCollectionTypes::Type(GetCollection()).GoldCost;
        case EVictoryPrizeType::Mob: return MobCost;
        case EVictoryPrizeType::Unlock: return UnlockCost;
        case EVictoryPrizeType::Building:
        {
            const auto* type = BuildingTypeData::Type(GetBuilding());
            return type ? type->GetGoldCost(0) : 0;
        }
        case EVictoryPrizeType::ShopItem:
        {
            const auto offer = ShopItems::GetShopItem(GetShopItem());
            return offer ? offer->GetCost().GetGoldCost() : 0;
        }
        // Unlike GetPriority and GetId, this has no fallback: a category needs a case here before
        // anything asks for its cost.
        default: throw std::out_of_range(NameOf(Type));
        }
    }

    int AnyItem::GetCost() const
    {
        // A count of 0 or less is priced as one unit.
        return GetUnitCost() * std::max(Count, 1);
    }

    float AnyItem::GetCost(float discount) const
    {
        // The discount is a factor on half the worth, so a smaller one is cheaper: a cost of 300
        // at 0.8 gives 300 * 0.5 * 0.8 = 120.
        return static_cast<float>(MathExtensions::Round(static_cast<float>(GetCost()) * 0.5f * discount));
    }

    std::string AnyItem::ToString() const
    {
        return fmt::format("{0}: {1}", TextLocalExt::Name(*this), Count);
    }

    std::vector<AnyItem> AnyItem::GroupItems(std::span<const AnyItem> items)
    {
        std::vector<AnyItem> groups;
        // Maps a kind to its index in groups; an index stays valid when the vector grows, which a
        // pointer would not. The number tells kinds apart as long as SubType lies between 0 and
        // 9999.
        OrderedMap<int, size_t> places;
        for (const auto& item : items)
        {
            const auto* place = item.Item ? nullptr : places.TryGet(item.GetHyperHash());
            if (place)
            {
                // Only the copy in groups changes. Crystals 5, a piece and crystals 3 become
                // crystals 8 and the piece.
                groups[*place].Count += item.Count;
                continue;
            }
            // Pieces are not entered, because they share one number and would otherwise be found
            // as one kind.
            if (!item.Item)
                places[item.GetHyperHash()] = groups.size();
            groups.push_back(item);
        }
        return groups;
    }
}
