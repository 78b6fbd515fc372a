#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/rewards/EVictoryPrizeType.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EBuilding : int;
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class EMob : int;
    enum class EShopItem : int;
    enum class ETrigger : int;
    struct BaseEquipment;

    // The one record for anything that is given, taken, priced or counted. Category and member name the
    // kind; only a piece of equipment comes along itself.
    struct AnyItem
    {
        EVictoryPrizeType Type = EVictoryPrizeType::Equipment;
        int SubType = 0; // a member of the enumeration that belongs to the category
        int Count = 0;
        Ref<BaseEquipment> Item; // shared by all copies of the record

        FIELDS(Type, SubType, Count, Item)

        AnyItem() = default;
        AnyItem(EShopItem item, int count);
        AnyItem(ECurrency currency, int count);
        AnyItem(EBuilding building, int count);
        AnyItem(EBonus bonus, int count);
        AnyItem(EMob mob, int count);
        AnyItem(ETrigger element, int count);
        AnyItem(ECollection collection, int count);
        explicit AnyItem(Ref<BaseEquipment> piece);

        void SetSubType(EVictoryPrizeType type, int subtype, int quantity);

        // SubType read as a member, whatever the category.
        EBuilding GetBuilding() const { return static_cast<EBuilding>(SubType); }
        EShopItem GetShopItem() const { return static_cast<EShopItem>(SubType); }
        ETrigger GetElement() const { return static_cast<ETrigger>(SubType); }
        ECollection GetCollection() const { return static_cast<ECollection>(SubType); }
        EBonus GetBonus() const { return static_cast<EBonus>(SubType); }
        EBonus GetTreeNode() const { return static_cast<EBonus>(SubType); }
        ECurrency GetCurrency() const { return static_cast<ECurrency>(SubType); }
        EMob GetMob() const { return static_cast<EMob>(SubType); }

        // The same sort of thing, in whatever quantity. Every piece of equipment is one of its own.
        bool IsEqual(const AnyItem& item) const;

        // The kind as one number. All pieces of equipment share one.
        int GetHyperHash() const { return SubType + ToNumber(Type) * 10000; }

        // Orders lists of rewards: the worth of one unit, and of all.
        int GetPriority() const;
        int GetPriorityN() const { return GetPriority() * Count; }

        AnyItem GetCopy() const { return *this; }

        // Splits off a part; the caller keeps it within Count.
        AnyItem TakePart(int partCount);

        // The member that names the kind, or the name of the piece: for analytics and info texts.
        using Id = std::variant<std::string, ETrigger, EBonus, ECurrency, ECollection, EMob, EBuilding, EShopItem,
                                EVictoryPrizeType>;
        Id GetId() const;

        // The worth in gold. A record without a count is priced as one unit.
        int GetCost() const;

        // The price in award points of a prize picked from a loot box with this discount.
        float GetCost(float discount) const;

        // "Crystals: 5", in the player's language.
        std::string ToString() const;

        // Merges items of one kind, in the order in which the kinds first appear. Pieces stay single.
        static std::vector<AnyItem> GroupItems(std::span<const AnyItem> items);

    private:
        int GetUnitCost() const;
    };

    // For hashed sets and maps: items of one kind are one key.
    struct AnyItemComparer
    {
        bool operator()(const AnyItem& x, const AnyItem& y) const { return x.Type == y.Type && x.SubType == y.SubType; }
        size_t operator()(const AnyItem& item) const { return static_cast<size_t>(item.GetHyperHash()); }
    };
}
