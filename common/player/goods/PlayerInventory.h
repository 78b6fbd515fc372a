#pragma once

#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/player/IEntity.h"
#include "common/player/goods/EItemCommand.h"
#include "common/player/goods/InventoryParams.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EEquipmentType : int;
    enum class ERarety : uint8_t;
    struct BaseElement;
    struct BaseEquipment;
    struct InventoryItemCommand;
    struct Lot;

    // What a player owns apart from what his heroes wear: elements, pieces of equipment, recipes, discoveries, lots.
    struct PlayerInventory : IEntity
    {
        InventoryParams Params;
        OrderedMap<std::string, Ref<BaseElement>> Elements;     // by _id
        OrderedMap<std::string, Ref<BaseEquipment>> Equipments; // by _id
        OrderedMap<std::string, EArmorType> Reciepts;           // saved recipes by id
        OrderedMap<std::string, ERarety> DiscoveredItems;       // the best rarity in which each name was found
        std::vector<Ref<Lot>> Lots;                             // offered to the player
        std::vector<Ref<Lot>> MyLots;                           // offered by him

        FIELDS_AFTER(IEntity, Params, Elements, Equipments, Reciepts, DiscoveredItems, Lots, MyLots)

        // Puts in a piece. One whose id is taken already is kept as a copy under a new id.
        bool TryAddToInventory(const Ref<BaseEquipment>& entity, bool first);
        bool Remove(const BaseEquipment& item);
        bool HasItem(const std::string& itemId) const { return Equipments.contains(itemId); }
        Ref<BaseEquipment> TryGetItem(const std::string& itemId) const;
        int CountItems() const { return static_cast<int>(Equipments.size()); }

        template <class T>
        Ref<T> TryGetItem(const std::string& id) const
        {
            return std::dynamic_pointer_cast<T>(TryGetItem(id));
        }

        template <class T>
        std::vector<Ref<T>> OfType() const
        {
            std::vector<Ref<T>> items;
            for (const auto& [id, item] : Equipments)
                if (auto typed = std::dynamic_pointer_cast<T>(item))
                    items.push_back(std::move(typed));
            return items;
        }

        std::vector<Ref<BaseEquipment>> GetItems() const;
        std::vector<Ref<BaseEquipment>> GetItems(EEquipmentType type) const;
        std::vector<Ref<BaseEquipment>> GetSameItems(const BaseEquipment* item) const;

        // Remembers the rarity of a piece; answers the best one known before.
        ERarety DiscoveryItem(const BaseEquipment& entity);

        // Applies a change that the server tells; false when it is not about the inventory.
        bool TryChangeItem(const InventoryItemCommand& item);
        bool TryChangeItem(const Ref<BaseEquipment>& item, EItemCommand command);

        // Adds to the quantity held, or takes when the element's quantity is negative; answers the held element.
        Ref<BaseElement> TryAddToInventory(const Ref<BaseElement>& element);

        // Takes over an element from the server; answers by how much the quantity has changed.
        int TryChangeItem(const Ref<BaseElement>& item);
        bool Remove(const BaseElement& item);
        bool HasElement(const std::string& itemId) const { return Elements.contains(itemId); }
        Ref<BaseElement> TryGetElement(const std::string& itemId) const;
        Ref<BaseElement> GetElementForce(const std::string& id) const; // an empty one when it is not held
        std::vector<Ref<BaseElement>> GetElements() const;

        void Add(const Ref<Lot>& lot);
        void Remove(const Lot& lot);
        int CurrentAuctionItemCount() const { return static_cast<int>(Lots.size()); }

        void Clear();                     // pieces and elements
        int GetInventoryOverDate() const; // pieces received from this global second on lie beyond the limit
        int GetInventorySizeCost() const; // of the next enlargement, in crystals
        int GetAuctionSizeCost() const;

        std::string ToString() const override;
    };
}
