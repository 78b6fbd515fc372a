/*
 * Describes a quantity of some game item as a kind, a number within that kind and a count, or as a
 * single piece of equipment. The constructors pick the kind from the enum they are given, so
 * SubType means something only together with Type. Comparing and splitting work on these fields
 * alone.
 */
#include "common/player/AnyItem.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    // The overload chosen by the enum's type sets Type, so an item cannot be labelled with the
    // wrong kind here; the constructors below follow the same pattern.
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

    // A piece of equipment counts as one and is identified by Item; Type and SubType keep their
    // defaults.
    AnyItem::AnyItem(Ref<BaseEquipment> piece) : Count(1), Item(std::move(piece)) {}

    // Item is left untouched, so a piece held before the call is still there afterwards.
    void AnyItem::SetSubType(EVictoryPrizeType type, int subtype, int quantity)
    {
        Type = type;
        SubType = subtype;
        Count = quantity;
    }

    bool AnyItem::IsEqual(const AnyItem& item) const
    {
        // Count is ignored: 3 and 5 of the same bonus are equal. Type must be compared too, since
        // different enums can share a number. An item that holds a piece of equipment equals
        // nothing, itself included.
        return Type == item.Type && SubType == item.SubType && !Item;
    }

    int AnyItem::GetPriority() const
    {
        NOT_BUILT_VALUE;
    }

    AnyItem AnyItem::GetCopy() const
    {
        return *this;
    }

    AnyItem AnyItem::TakePart(int partCount)
    {
        // The copy is made first so that the part keeps Type, SubType and Item; then the count is
        // divided. Taking 3 of 10 returns 3 and leaves 7 here. The amount is not checked, so the
        // caller keeps it between 0 and Count.
        AnyItem part = *this;
        part.Count = partCount;
        Count -= partCount;
        return part;
    }

    AnyItem::Id AnyItem::GetId() const
    {
        NOT_BUILT_VALUE;
    }

    int AnyItem::GetCost() const
    {
        NOT_BUILT_VALUE;
    }

    float AnyItem::GetCost(float) const
    {
        NOT_BUILT_VALUE;
    }

    std::string AnyItem::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<AnyItem> AnyItem::GroupItems(std::span<const AnyItem>)
    {
        NOT_BUILT_VALUE;
    }
}
