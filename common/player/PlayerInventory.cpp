/*
 * Method definitions for PlayerInventory, which overloads the same names for equipment, elements
 * and lots. The bodies are the NOT_BUILT markers: nothing here adds, removes or counts an item,
 * and no size or cost rule is set.
 */
#include "common/player/PlayerInventory.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool PlayerInventory::TryAddToInventory(const Ref<BaseEquipment>& entity, bool first)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerInventory::Remove(const BaseEquipment& item)
    {
        NOT_BUILT_VALUE;
    }

    Ref<BaseEquipment> PlayerInventory::TryGetItem(const std::string& itemId) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Ref<BaseEquipment>> PlayerInventory::GetItems() const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Ref<BaseEquipment>> PlayerInventory::GetItems(EEquipmentType type) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Ref<BaseEquipment>> PlayerInventory::GetSameItems(const BaseEquipment* item) const
    {
        NOT_BUILT_VALUE;
    }

    ERarety PlayerInventory::DiscoveryItem(const BaseEquipment& entity)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerInventory::TryChangeItem(const InventoryItemCommand& item)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerInventory::TryChangeItem(const Ref<BaseEquipment>& item, EItemCommand command)
    {
        NOT_BUILT_VALUE;
    }

    // The type of the Ref alone picks between this and the equipment overload, and the results
    // differ: a Ref here, a bool there.
    Ref<BaseElement> PlayerInventory::TryAddToInventory(const Ref<BaseElement>& element)
    {
        NOT_BUILT_VALUE;
    }

    // Answers with an int where the equipment overloads answer with a bool. A plain if accepts
    // either, so a caller switched from one kind of item to the other compiles without a warning
    // about the changed meaning.
    int PlayerInventory::TryChangeItem(const Ref<BaseElement>& item)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerInventory::Remove(const BaseElement& item)
    {
        NOT_BUILT_VALUE;
    }

    Ref<BaseElement> PlayerInventory::TryGetElement(const std::string& itemId) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<BaseElement> PlayerInventory::GetElementForce(const std::string& id) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Ref<BaseElement>> PlayerInventory::GetElements() const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerInventory::Add(const Ref<Lot>& lot)
    {
        NOT_BUILT;
    }

    void PlayerInventory::Remove(const Lot& lot)
    {
        NOT_BUILT;
    }

    void PlayerInventory::Clear()
    {
        NOT_BUILT;
    }

    int PlayerInventory::GetInventoryOverDate() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerInventory::GetInventorySizeCost() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerInventory::GetAuctionSizeCost() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerInventory::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
