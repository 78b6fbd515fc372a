/*
 * Reduces each order to one float key per entry, so that a single sort serves them all. Order asks
 * GetSort for the keys; GetSort handles hashes and measured values itself and leaves the
 * whole-number orders to WholeKey. The entries are then rearranged by index. Order does not
 * consult AppliesTo: items that an order does not suit get a key of 0 and so count as equals.
 */
#include "client/heroes/armory/ArmorySort.h"

#include <algorithm>
#include <string>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"

namespace Trelvane::Client
{
    namespace
    {
        // Keeps equal names together. Short enough for a float to tell any two apart.
        float HashOf(const std::string& name)
        {
            constexpr size_t Exact = 1 << 24;
            return static_cast<float>(std::hash<std::string>()(name) % Exact);
        }

        float MainValueOf(const BaseEquipment& item, const Character& hero)
        {
            if (const auto* armor = dynamic_cast<const BaseArmor*>(&item))
                return static_cast<float>(armor->Durability());
            if (const auto* weapon = dynamic_cast<const BaseWeapon*>(&item))
                return weapon->GetDps(hero);
            // The reference cast throws std::bad_cast on a mismatch, so whatever is neither armour
            // nor weapon has to be a module.
            return dynamic_cast<const BaseModule&>(item).Value;
        }

        int WholeKey(ESort sort, const ArmorItem& entry)
        {
            const auto& item = *entry.Item;
            const auto* armor = dynamic_cast<const BaseArmor*>(&item);
            const auto* module = dynamic_cast<const BaseModule*>(&item);
            switch (sort)
            {
            case ESort::Cost: return entry.Price;
            case ESort::Rarety: return ToNumber(item.Rarety);
            // With a direction of 1 the -1 of a lot comes before the 1 of a piece without one, so
            // lots lead the list.
            case ESort::My: return entry.Lot ? -1 : 1;
            case ESort::Prok: return item.Prok;
            case ESort::Sharp: return item.Sharpening;
            case ESort::Color: return ToNumber(item.GetEnergy());
            case ESort::Modules: return armor ? armor->ModulesCount() : 0;
            case ESort::Charges: return armor ? armor->Charges : 0;
            case ESort::Casin: return armor ? armor->Casing() : 0;
            case ESort::Chasty: return module ? ToNumber(module->InsertTo) : 0;
            default: return 0;
            }
        }
    }

    float ArmorySort::GetSort(ESort sort, const ArmorItem& entry, const Character& hero)
    {
        switch (sort)
        {
        case ESort::Type: return HashOf(entry.Item->Name);
        case ESort::Main: return MainValueOf(*entry.Item, hero);
        case ESort::Anomality: return entry.Item->Anomality;
        case ESort::Weight: return entry.Item->Weight;
        default: return static_cast<float>(WholeKey(sort, entry));
        }
    }

    void ArmorySort::Order(std::vector<ArmorItem>& entries, ESort sort, int direction, const Character& hero)
    {
        std::vector<std::pair<float, size_t>> keys;
        keys.reserve(entries.size());
        // The index is the second half of the pair and is not multiplied by the direction, so it
        // settles ties the same way up and down. Keys 5, 3, 5 give the indices 1, 0, 2 for a
        // direction of 1, and 0, 2, 1 for -1.
        for (const auto& entry : entries)
            keys.emplace_back(GetSort(sort, entry, hero) * static_cast<float>(direction), keys.size());
        std::ranges::sort(keys);

        std::vector<ArmorItem> ordered;
        ordered.reserve(entries.size());
        // Each index occurs once, so no entry is moved from twice.
        for (const auto& [key, index] : keys)
            ordered.push_back(std::move(entries[index]));
        entries = std::move(ordered);
    }

    bool ArmorySort::AppliesTo(ESort sort, EEquipmentType category)
    {
        switch (sort)
        {
        case ESort::Modules:
        case ESort::Charges:
        case ESort::Casin: return category != EEquipmentType::Weapon && category != EEquipmentType::Module;
        case ESort::Chasty: return category == EEquipmentType::Module;
        default: return true;
        }
    }
}
