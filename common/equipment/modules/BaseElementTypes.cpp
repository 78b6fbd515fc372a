/*
 * Turns the rows of the element table into kinds once, on first use, and answers look-ups and
 * random draws from them. All() owns the kinds, while the price list and the id map are built from
 * it later and only point into it, so its vector must never change or move its elements. Random
 * draws go through the price list, where the position of a kind decides how often it comes up.
 * ElementsInit works apart from this, on a vector that the caller supplies.
 */
#include "common/equipment/modules/BaseElementTypes.h"

#include <algorithm>
#include <unordered_map>

#include "common/equipment/modules/BaseElementTypesTable.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        std::vector<BaseElementType> MakeTypes()
        {
            std::vector<BaseElementType> types;
            for (const auto& row : ElementRows)
            {
                auto& type = types.emplace_back();
                type.Type = row.Type;
                type.ColorType = row.ColorType;
                type.Price = row.Price;
                type.RequiredLevel = row.RequiredLevel;
                type.Weight = row.Weight;
                type.Anomality = row.Anomality;
                type.Durability = row.Durability;
                type.Blue = row.Blue;
                type.Red = row.Red;
                type.Yellow = row.Yellow;
                type.Trigger = row.Trigger;
                // Comes after Type and ColorType are filled, as the name and the id are made from
                // these two. The id map relies on it.
                type.SetName();
            }
            return types;
        }
    }

    const std::vector<BaseElementType>& BaseElementTypes::All()
    {
        static const auto types = MakeTypes();
        return types;
    }

    const std::vector<const BaseElementType*>& BaseElementTypes::ElementsTypesList()
    {
        static const auto list = []
        {
            // Pointers into the static vector of All(), so sorting moves only pointers and the
            // kinds keep their table order.
            std::vector<const BaseElementType*> types;
            for (const auto& type : All())
                if (type.Type != EElementStructure::SpecialCube)
                    types.push_back(&type);
            // Stable, so kinds of equal price stay in table order: the red Crystal and the blue
            // Metall both cost 140, and the Crystal comes first.
            std::ranges::stable_sort(types, {}, &BaseElementType::Price);
            return types;
        }();
        return list;
    }

    const BaseElementType* BaseElementTypes::Type(ETrigger trigger)
    {
        // A linear search that gives the first match. No row of the table carries ETrigger::None,
        // so asking for it gives nullptr.
        const auto found = std::ranges::find(All(), trigger, &BaseElementType::Trigger);
        return found == All().end() ? nullptr : &*found;
    }

    const BaseElementType* BaseElementTypes::Type(std::string_view id)
    {
        static const auto types = []
        {
            // The keys are views of the _id strings inside All(), not copies; they stay valid
            // because those kinds live in a static vector and are not renamed.
            std::unordered_map<std::string_view, const BaseElementType*> map;
            for (const auto& type : All())
                map[type._id] = &type;
            return map;
        }();
        const auto found = types.find(id);
        return found == types.end() ? nullptr : found->second;
    }

    const BaseElementType& BaseElementTypes::GetRandomElementType()
    {
        const auto& list = ElementsTypesList();
        // Two draws in a row: the first sets an upper bound, the second picks an index below it. A
        // bound of 5 keeps the pick among the cheapest few, and a dear kind needs a high bound
        // first, so the sort by price is what makes it rare.
        const int end = Util::Rand(static_cast<int>(list.size()) + 1);
        return *list[static_cast<size_t>(Util::Rand(end))];
    }

    const BaseElementType& BaseElementTypes::GetRandomElementType(int heroLevel)
    {
        const auto* drawn = &GetRandomElementType();
        // Draws again while the kind is above the hero's level. The cheapest kind is accepted at
        // any level, which lets the loop end even if heroLevel is below every requirement.
        while (drawn->RequiredLevel > heroLevel && drawn != ElementsTypesList().front())
            drawn = &GetRandomElementType();
        return *drawn;
    }

    // In force: the colours of the table.
    void BaseElementTypes::ElementsInit(std::vector<BaseElementType>& elements)
    {
        for (auto& element : elements)
        {
            element.SetName();
            // The gold kind gets its name but keeps the colour values it came with.
            if (element.ColorType == EElementColor::Gold)
                continue;
            // Colours lie a quarter above or below durability. With durability 12 the quarter is
            // 3, so high is 15 and low is 9; a BlueRed kind then gets blue 15, red 15 and yellow
            // 9.
            const float quarter = element.Durability * 0.25f;
            const int high = ToIntHalfEven(element.Durability + quarter);
            const int low = ToIntHalfEven(element.Durability - quarter);
            const auto isOneOf = [&](auto... colors) { return ((element.ColorType == colors) || ...); };
            using enum EElementColor;
            element.Blue = isOneOf(Blue, BlueRed, BlueYellow) ? high : low;
            element.Red = isOneOf(Red, Yellow, BlueRed, RedYellow) ? high : low; // yellow counts as red
            element.Yellow = isOneOf(BlueYellow, RedYellow) ? high : low;
        }
    }
}
