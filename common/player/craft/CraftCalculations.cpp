/*
 * Matches a player's elements and vials against the needs of weapon crafts. Elements are first
 * sorted into lists by colour and structure, largest quantity first; CheckHasElements then fills
 * each need of a target from the front of the matching list, and the other element queries build
 * on these two steps. Quantities are only read, so asking costs the player no elements. The vial
 * check works apart from this and takes vials out of the map it is given.
 */
#include "common/player/craft/CraftCalculations.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/CraftData.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    using CraftCalculations::Classes;
    using CraftCalculations::Elements;
    using CraftCalculations::EStruColor;

    namespace
    {
        using Targets = std::span<const WeaponCraftInfo* const>;

        // Ties a class of elements to the field that counts its units. The member pointer lets a
        // loop read that field, as CheckHasElements does, or add to it, as GetOkThisWeaponCrafts
        // does.
        struct Need
        {
            EStruColor Class;
            int WeaponCraftInfo::* Count;
        };

        // A count without a row here would be ignored by both loops that use the table. The rows
        // also set the order in which elements reach `need`.
        constexpr Need Needs[] = {
            {EStruColor::Red, &WeaponCraftInfo::countRed},
            {EStruColor::Blue, &WeaponCraftInfo::countBlue},
            {EStruColor::Yellow, &WeaponCraftInfo::countYellow},
            {EStruColor::Metall, &WeaponCraftInfo::countMetall},
            {EStruColor::Plastic, &WeaponCraftInfo::countPlastic},
            {EStruColor::Cristall, &WeaponCraftInfo::countCrystall},
        };

        // The one or two colours and the one or two structures of a kind of element.
        std::vector<EStruColor> GetClasses(const BaseElementType& type)
        {
            std::vector<EStruColor> classes;
            switch (type.ColorType)
            {
            case EElementColor::Red: classes = {EStruColor::Red}; break;
            case EElementColor::Yellow: classes = {EStruColor::Yellow}; break;
            case EElementColor::Blue: classes = {EStruColor::Blue}; break;
            case EElementColor::RedYellow: classes = {EStruColor::Red, EStruColor::Yellow}; break;
            case EElementColor::BlueRed: classes = {EStruColor::Red, EStruColor::Blue}; break;
            case EElementColor::BlueYellow: classes = {EStruColor::Yellow, EStruColor::Blue}; break;
            default: break;
            }
            // Appends, while the colour switch above assigns the whole list and so has to come
            // first. A RedYellow element of MetallPlastic ends with four classes: Red, Yellow,
            // Metall, Plastic.
            const auto add = [&classes](std::initializer_list<EStruColor> list)
            { classes.insert(classes.end(), list.begin(), list.end()); };
            switch (type.Type)
            {
            case EElementStructure::Metall: add({EStruColor::Metall}); break;
            case EElementStructure::Plastic: add({EStruColor::Plastic}); break;
            case EElementStructure::Crystal: add({EStruColor::Cristall}); break;
            case EElementStructure::MetallPlastic: add({EStruColor::Metall, EStruColor::Plastic}); break;
            case EElementStructure::MetallCrystal: add({EStruColor::Metall, EStruColor::Cristall}); break;
            case EElementStructure::CrystalPlastic: add({EStruColor::Plastic, EStruColor::Cristall}); break;
            default: break;
            }
            return classes;
        }

        int CountAll(const Elements& elements)
        {
            int count = 0;
            for (const auto& element : elements)
                count += element->Quantity;
            return count;
        }

        // The vials that serve a target, the better one first.
        std::span<const EBonus> GetVials(EBonus target)
        {
            // Static, since the returned span points into it.
            static constexpr EBonus Vials[][2] = {
                {EBonus::Fial1, EBonus::Fial4}, {EBonus::Fial1, EBonus::Fial2}, {EBonus::Fial3, EBonus::Fial5},
                {EBonus::Fial3, EBonus::Fial4}, {EBonus::Fial5, EBonus::Fial6}, {EBonus::Fial2, EBonus::Fial6},
            };
            // The row is the distance from Fial1, so the rows must follow the enum, with Fial1 to
            // Fial6 consecutive there. Fial3 gives row 2: Fial3 first, then Fial5. A target
            // outside the table gets an empty span, which GetOkWeaponsFromFials takes as needing
            // no vial.
            const int index = ToNumber(target) - ToNumber(EBonus::Fial1);
            if (index < 0 || index >= static_cast<int>(std::size(Vials)))
                return {};
            return Vials[index];
        }
    }

    Classes CraftCalculations::GetElemetsByTypes(std::span<const Ref<BaseElement>> hasElems)
    {
        // Sorts a copy of the refs, so the caller's order stays. Elements of equal quantity also
        // keep that order.
        Elements elements(hasElems.begin(), hasElems.end());
        std::ranges::stable_sort(elements, std::greater(), [](const Ref<BaseElement>& e) { return e->Quantity; });
        Classes classes;
        for (const auto& element : elements)
            if (const auto* type = BaseElementTypes::Type(*element))
                for (const auto c : GetClasses(*type))
                    classes[c].push_back(element);
        return classes;
    }

    bool CraftCalculations::CheckHasElements(const WeaponCraftInfo& targ, const Classes& dic, Elements& need)
    {
        // A lacking kind does not end the loop: each shortage is logged, and `need` still gets the
        // elements for the kinds that suffice. It is a full set only when the result is true.
        bool isEnough = true;
        for (const auto& [kind, count] : Needs)
        {
            int missing = targ.*count;
            if (missing < 1)
                continue;
            const auto* held = dic.TryGet(kind);
            if (!held || CountAll(*held) < missing)
            {
                CLOG(Info, fmt::format("Not enof elems {0}: {1}/{2}", NameOf(kind),
                                       held ? std::to_string(CountAll(*held)) : "", missing));
                isEnough = false;
                continue;
            }
            // Takes whole elements until the need is met. With quantities 4, 2, 1 and a need of 5
            // it takes two: 5 - 4 = 1, then 1 - 2 = -1. The sum tested above ensures that this
            // happens by the last element, so the iterator needs no check against the end. An
            // element that serves two kinds is added once for each.
            for (auto element = held->begin(); missing > 0; ++element)
            {
                need.push_back(*element);
                missing -= (*element)->Quantity;
            }
        }
        return isEnough;
    }

    std::vector<std::pair<const WeaponCraftInfo*, Elements>> CraftCalculations::GetOkWeaponCraftsWithNeeds(
        std::span<const Ref<BaseElement>> hasElems)
    {
        const auto classes = GetElemetsByTypes(hasElems);
        std::vector<std::pair<const WeaponCraftInfo*, Elements>> crafts;
        // Each target starts with an empty `need`. The stored pointers stay valid because they
        // lead into the static table of CraftWeaponTargets.
        for (const auto& target : CraftData::CraftWeaponTargets())
            if (Elements need; CheckHasElements(target, classes, need))
                crafts.emplace_back(&target, std::move(need));
        return crafts;
    }

    std::vector<const WeaponCraftInfo*> CraftCalculations::GetOkWeaponCrafts(std::span<const Ref<BaseElement>> hasElems)
    {
        std::vector<const WeaponCraftInfo*> crafts;
        for (const auto& [target, need] : GetOkWeaponCraftsWithNeeds(hasElems))
            crafts.push_back(target);
        return crafts;
    }

    bool CraftCalculations::GetOkThisWeaponCrafts(Targets infos, std::span<const Ref<BaseElement>> hasElems)
    {
        // Sums the needs first, because targets checked one by one would each count the same
        // units. Targets with 2 and 3 Red need 5 together, though 3 would satisfy either alone.
        WeaponCraftInfo all;
        for (const auto* target : infos)
            for (const auto& [kind, count] : Needs)
                all.*count += target->*count;
        Elements need;
        return CheckHasElements(all, GetElemetsByTypes(hasElems), need);
    }

    Elements CraftCalculations::GetElemListForWeaponCraft(std::span<const Ref<BaseElement>> hasElems, Targets needs)
    {
        const auto classes = GetElemetsByTypes(hasElems);
        Elements taken, list;
        for (const auto* target : needs)
            CheckHasElements(*target, classes, taken);
        // A ref can come in several times, through two classes or two targets; its first
        // occurrence keeps its place.
        for (const auto& element : taken)
            if (std::ranges::find(list, element) == list.end())
                list.push_back(element);
        return list;
    }

    bool CraftCalculations::GetOkWeaponsFromFials(OrderedMap<EBonus, int>& fials, Targets infos)
    {
        for (const auto* target : infos)
        {
            const auto vials = GetVials(target->curTargFial);
            // Takes the better vial while one is left. The count falls at once, so later targets
            // see only what remains: with one Fial1 and one Fial4, a target of Fial2 takes the
            // Fial1, and a following target of Fial1 gets the Fial4.
            const auto vial = std::ranges::find_if(vials, [&fials](EBonus kind) { return fials.at(kind) > 0; });
            if (vial != vials.end())
                --fials.at(*vial);
            else if (!vials.empty())
                return false;
        }
        return true;
    }
}
