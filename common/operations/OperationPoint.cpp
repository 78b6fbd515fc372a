#include "common/operations/OperationPoint.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationParty.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    bool OperationPoint::IsExit() const
    {
        using enum EOperationPoint;
        return Type == Exit || Type == ExtraExit || Type == Start;
    }

    std::vector<AnyItem> OperationPoint::CreateItems(const OperationEncounterType& type, float players) const
    {
        std::vector<AnyItem> items;
        if (Pos == 0)
            return items;
        const auto scaled = [players](int amount)
        { return MathExtensions::Round(players * static_cast<float>(amount)); };
        const auto add = [&](const auto& counts)
        {
            for (const auto& [id, amount] : counts)
                items.emplace_back(id, scaled(amount));
        };
        items.emplace_back(ECurrency::Flag, scaled(Flags));
        items.emplace_back(ECurrency::Trofey, scaled(Silver));
        add(Currencies);
        for (const auto& weapon : type.Items) // one piece, however many players
            if (const auto* kind = BaseWeaponTypes::Type(weapon.Id))
                items.emplace_back(kind->ToWeapon(ERarety::Rare, -1));
        add(type.Currencies);
        add(type.Elements);
        add(type.Collections);

        NoMore20InBox(items, OperationParty::MaxPartySlotSize);
        std::erase_if(items, [](const auto& item) { return item.Count <= 0; });
        std::ranges::stable_sort(items, std::ranges::greater(), &AnyItem::GetPriorityN);
        return items;
    }

    void OperationPoint::NoMore20InBox(std::vector<AnyItem>& items, int max)
    {
        const auto count = items.size();
        for (size_t i = 0; i < count; ++i)
            while (items[i].Count > max)
            {
                const auto part = items[i].TakePart(max);
                items.push_back(part);
            }
    }

    std::string OperationPoint::ToString() const
    {
        return fmt::format("{0}-{1}", Pos, NameOf(Type));
    }
}
