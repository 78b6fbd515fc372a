/*
 * Keeps a player's pieces and elements in maps keyed by _id, and changes them through local
 * additions or through commands. The two kinds treat a taken id differently: a piece is cloned
 * under a new id, while elements are added up into one quantity. The maps hold references, so what
 * the getters answer are the stored objects themselves, not copies. The TryAddToInventory methods
 * raise an event once the maps are up to date; replacing an entry through TryChangeItem raises
 * none here. Lots lie in lists of their own and are matched by the id of what they offer.
 */
#include "common/player/goods/PlayerInventory.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/CommonEvents.h"
#include "common/player/goods/InventoryItem.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    RECORDS(PlayerInventory, InventoryParams, PlayerDiscoveredItems)

    namespace
    {
        constexpr int EnlargementCost = 20; // crystals, for each size that the player has already

        // One counter serves all inventories and begins at 0 with each run of the program, so an
        // id made from it may already exist in a loaded inventory.
        int _errors = 0; // pieces that came with an id that was taken

        // Must run before anything else touches the entity: it throws on null and on an empty id,
        // while the maps are still unchanged.
        void CheckId(const IEntity* entity)
        {
            if (!entity || entity->_id.empty())
                throw std::invalid_argument("TryAddToInventory: " + (entity ? entity->ToString() : ""));
        }

        // The list is a snapshot in the order of the map. A caller may remove entries from the map
        // while walking it, but the objects are shared.
        template <class T>
        std::vector<Ref<T>> Values(const OrderedMap<std::string, Ref<T>>& map)
        {
            std::vector<Ref<T>> values;
            values.reserve(map.size());
            for (const auto& [id, value] : map)
                values.push_back(value);
            return values;
        }

        // A missing id gives null instead of a new entry.
        template <class T>
        Ref<T> Find(const OrderedMap<std::string, Ref<T>>& map, const std::string& id)
        {
            const auto* value = map.TryGet(id);
            return value ? *value : nullptr;
        }

        // Vectors of different Ref types do not convert into each other, so the range constructor
        // converts element by element.
        template <class To, class From>
        std::vector<Ref<To>> Convert(const std::vector<Ref<From>>& list)
        {
            return {list.begin(), list.end()};
        }
    }

    // ---- equipment ----

    bool PlayerInventory::TryAddToInventory(const Ref<BaseEquipment>& entity, bool first)
    {
        CheckId(entity.get());
        CLOG(Info, "Add item to inv " + _id + ": " + entity->Name);
        Ref<BaseEquipment> added = entity;
        if (HasItem(entity->_id))
        {
            CLog::Error(fmt::format("TryAddToInventory: {0} - error: the id is taken", entity->ToString()));
            // Renaming the given piece itself could change one that is already in the map and
            // leave its key different from its _id. A clash also skips the discovery, even when
            // first is set.
            added = Serialization::DeepClone(entity);
            // Each try starts from the original id, so suffixes do not pile up: a taken "a1"
            // becomes "a1_Error_1", then "a1_Error_2", until one is free.
            while (HasItem(added->_id))
                added->_id = fmt::format("{0}_Error_{1}", entity->_id, ++_errors);
        }
        else if (first)
            DiscoveryItem(*entity);
        Equipments[added->_id] = added;
        // The piece is in the map by now, and the event gets the one that was stored, which after
        // a clash is the clone.
        CommonEvents::OnEquipmentAdd(*this, added);
        return true;
    }

    bool PlayerInventory::Remove(const BaseEquipment& item)
    {
        // Only the id counts, so item may be another object than the stored one. False means that
        // nothing was held under it.
        return Equipments.erase(item._id);
    }

    Ref<BaseEquipment> PlayerInventory::TryGetItem(const std::string& itemId) const
    {
        return Find(Equipments, itemId);
    }

    std::vector<Ref<BaseEquipment>> PlayerInventory::GetItems() const
    {
        return Values(Equipments);
    }

    std::vector<Ref<BaseEquipment>> PlayerInventory::GetItems(EEquipmentType type) const
    {
        // Any type other than Module and Weapon is answered with the armours.
        switch (type)
        {
        case EEquipmentType::Module: return Convert<BaseEquipment>(OfType<BaseModule>());
        case EEquipmentType::Weapon: return Convert<BaseEquipment>(OfType<BaseWeapon>());
        default: return Convert<BaseEquipment>(OfType<BaseArmor>());
        }
    }

    std::vector<Ref<BaseEquipment>> PlayerInventory::GetSameItems(const BaseEquipment* item) const
    {
        std::vector<Ref<BaseEquipment>> same;
        // A null item gives an empty list. The item itself is not left out of the comparison when
        // it is held.
        for (const auto& [id, piece] : Equipments)
            if (item && piece->IsSame(*item))
                same.push_back(piece);
        return same;
    }

    ERarety PlayerInventory::DiscoveryItem(const BaseEquipment& entity)
    {
        auto& best = DiscoveredItems[entity.Name];
        // best refers to the entry in the map, so the old value has to be copied before the next
        // line overwrites it.
        const auto before = best;
        best = std::max(best, entity.Rarety);
        return before;
    }

    bool PlayerInventory::TryChangeItem(const InventoryItemCommand& item)
    {
        return TryChangeItem(item.Item, item.Command);
    }

    bool PlayerInventory::TryChangeItem(const Ref<BaseEquipment>& item, EItemCommand command)
    {
        // None leads to the default branch, which logs and answers false. Without this the
        // branches below would dereference null.
        if (!item)
            command = EItemCommand::None;
        switch (command)
        {
        case EItemCommand::Add: return TryAddToInventory(item, false);
        case EItemCommand::Remove: return Remove(*item);
        case EItemCommand::Change:
            // A change only replaces a piece that is held; an unknown one is refused, not added.
            if (!HasItem(item->_id))
                return false;
            Equipments[item->_id] = item;
            return true;
        default: CLog::Error("SelfOnUpdateInventory: item.Command=" + NameOf(command)); return false;
        }
    }

    // ---- elements ----

    Ref<BaseElement> PlayerInventory::TryAddToInventory(const Ref<BaseElement>& element)
    {
        CheckId(element.get());
        CLOG(Info, "Add item to inv " + _id + ": " + element->Name);
        // A new element is stored as the very object given, so later additions change the caller's
        // object too. Passing the held object again would double its quantity.
        auto held = TryGetElement(element->_id);
        if (held)
            held->Quantity += element->Quantity;
        else
            Elements[element->_id] = held = element;
        // Holding 5 and adding -5 leaves 0, and the entry goes. The local reference keeps the
        // element alive, so the caller still gets it and can read the 0.
        if (held->Quantity < 1)
            Elements.erase(element->_id);
        // The event carries the element as it was passed in, also when the entry has just been
        // erased.
        CommonEvents::OnElementAdd(*this, element);
        return held;
    }

    int PlayerInventory::TryChangeItem(const Ref<BaseElement>& item)
    {
        const auto held = TryGetElement(item->_id);
        // The old quantity is replaced, not added to, so it is read first: 7 held and 10 coming in
        // answers 3, and 0 coming in answers -7.
        const int before = held ? held->Quantity : 0;
        if (item->Quantity == 0)
            Elements.erase(item->_id);
        else
            Elements[item->_id] = item;
        return item->Quantity - before;
    }

    bool PlayerInventory::Remove(const BaseElement& item)
    {
        return Elements.erase(item._id);
    }

    Ref<BaseElement> PlayerInventory::TryGetElement(const std::string& itemId) const
    {
        return Find(Elements, itemId);
    }

    Ref<BaseElement> PlayerInventory::GetElementForce(const std::string& id) const
    {
        if (auto held = TryGetElement(id))
            return held;
        // Never null, but the substitute is of the first kind in the list whatever id was asked
        // for. It is not put into the map, so changes to it are lost.
        return MakeRef<BaseElement>(BaseElementTypes::ElementsTypesList().front()->GetNewElement(0));
    }

    std::vector<Ref<BaseElement>> PlayerInventory::GetElements() const
    {
        return Values(Elements);
    }

    // ---- lots ----

    void PlayerInventory::Add(const Ref<Lot>& lot)
    {
        MyLots.push_back(lot);
    }

    void PlayerInventory::Remove(const Lot& lot)
    {
        // Two lot objects count as the same when their entities share an id. A lot without an
        // entity matches nothing and stays.
        std::erase_if(MyLots, [&lot](const Ref<Lot>& own)
                      { return own->Entity && lot.Entity && own->Entity->_id == lot.Entity->_id; });
    }

    // ---- the whole ----

    void PlayerInventory::Clear()
    {
        // Recipes, discoveries, lots and Params are kept.
        Equipments.clear();
        Elements.clear();
    }

    int PlayerInventory::GetInventoryOverDate() const
    {
        // Within the limit the answer is the largest int, a date that no piece goes beyond.
        if (CountItems() <= Params.MaxInventoryItems)
            return std::numeric_limits<int>::max();
        std::vector<int> dates;
        for (const auto& [id, item] : Equipments)
            dates.push_back(item->Date);
        // In date order this is the first piece over the limit. With a limit of 3 and the dates
        // 50, 10, 40, 20, 30 it is 40, so 40 and 50 lie beyond. nth_element puts just this
        // position right, without a full sort. Pieces that share the date all count as beyond,
        // which may be more than the surplus.
        const auto firstOver = dates.begin() + std::max(Params.MaxInventoryItems, 0);
        std::ranges::nth_element(dates, firstOver);
        return *firstOver;
    }

    int PlayerInventory::GetInventorySizeCost() const
    {
        // The division comes first and drops the rest: 240 places and 300 places both cost 40,
        // fewer than 120 cost nothing.
        return Params.MaxInventoryItems / 120 * EnlargementCost;
    }

    int PlayerInventory::GetAuctionSizeCost() const
    {
        // The same rule in steps of 3: 3 lots cost 20, 7 lots cost 40.
        return Params.MaxAuctionItems / 3 * EnlargementCost;
    }

    std::string PlayerInventory::ToString() const
    {
        return fmt::format("Items count = {0}: elements = {1}, modules = {2}", Equipments.size(), Elements.size(),
                           OfType<BaseModule>().size());
    }
}
