/*
 * Builds the choices for narrowing the list by walking the catalogues and enums, not the items,
 * which keeps their order independent of the inventory. List makes a Gatherer, which counts the
 * player's pieces by the key that Of gives, and hands it to the builder for the category. The
 * builders let Note fill each trait, and those left without filters are dropped. The filters noted
 * here must be spelt as Of spells them, or counts and matches would fail.
 */
#include "client/heroes/armory/ArmoryTraits.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include <fmt/format.h>

#include "client/ui/LocalText.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    namespace
    {
        using Symbols = Common::Font;

        // The traits of one category, as they are found in the catalogues.
        class Gatherer
        {
        public:
            // Counting by Of puts modules together by stat and other items by name: three modules
            // that raise one stat give 3 under that stat.
            Gatherer(const PlayerInventory& inventory, EEquipmentType category, bool isAuction)
                : inventory_(inventory), isAuction_(isAuction)
            {
                for (const auto& item : inventory.GetItems(category))
                    ++counts_[ArmoryTraits::Of(*item)];
            }

            // Adds a kind of item to a trait, if the player knows it.
            void Note(Trait& trait, const std::string& filter, const std::string& itemName)
            {
                const auto* found = inventory_.DiscoveredItems.TryGet(itemName);
                // Discovery decides for the auction, possession for the inventory. A kind once
                // found but no longer owned therefore gets no trait in the inventory.
                if (isAuction_ ? !found : !counts_.contains(filter))
                    return;
                // Done before the check for duplicates, because several module types can share a
                // stat and each of them may raise Best.
                if (found)
                    trait.Best = std::max(trait.Best, *found);
                // The count belongs to the filter, not to the kind of item. Without this return, a
                // stat with 3 pieces that two module types share would show 6.
                if (std::ranges::count(trait.Filters, filter) > 0)
                    return;
                trait.Filters.push_back(filter);
                trait.Count += isAuction_ ? 0 : counts_[filter];
            }

        private:
            const PlayerInventory& inventory_;
            bool isAuction_;
            std::unordered_map<std::string, int> counts_;
        };

        std::string Labelled(std::string_view symbol, const std::string& name)
        {
            return fmt::format("{} {}", symbol, name);
        }

        std::vector<Trait> TraitsArmor(Gatherer& known)
        {
            std::vector<Trait> traits;
            for (const auto race : ValuesOf<EHeroRace>())
            {
                // Kept as an index, since the push_back calls below may reallocate the vector and
                // would leave a reference dangling.
                const size_t row = traits.size();
                traits.push_back({Labelled(Symbols::GetSymbol(race), TextLocalExt::Name(race))});
                for (const auto type : ValuesOf<EArmorType>())
                {
                    const auto name = NameOf(race) + NameOf(type);
                    traits.push_back(
                        {Labelled(Symbols::GetSymbol(type), TextLocalExt::GetInfo("Info/Armors", name).Name)});
                    known.Note(traits.back(), name, name);
                    // The row of the race sums up its types: 2 pieces of one and 3 of another make
                    // a Count of 5 with two filters.
                    known.Note(traits[row], name, name);
                }
            }
            return traits;
        }

        std::vector<Trait> TraitsWeapon(Gatherer& known)
        {
            std::vector<Trait> traits;
            std::map<EAttackType, Trait> shields;
            for (const auto* type : BaseWeaponTypes::WeaponsList())
            {
                const bool isShield = type->BattleType == EBattleAnimation::Shield;
                // Shields of one attack type share a trait in the map, while each other weapon
                // gets its own. A reference into the vector holds only until the next
                // emplace_back, which comes in a later turn of the loop.
                auto& trait = isShield ? shields[type->AttackType] : traits.emplace_back();
                trait.Label =
                    isShield
                        ? Labelled(Symbols::GetSymbol(EParamType::TotalDurability),
                                   LocalText::Get("FilterShields") + ": " + TextLocalExt::GetText(type->AttackType))
                        : Labelled(Symbols::GetSymbol(type->Id),
                                   TextLocalExt::GetInfo("Info/Weapons", type->Name).Name);
                known.Note(trait, type->Name, type->Name);
            }
            for (auto& [attack, trait] : shields)
                traits.push_back(std::move(trait));
            return traits;
        }

        std::vector<Trait> TraitsModule(Gatherer& known)
        {
            std::vector<Trait> traits;
            std::map<EParamType, Trait> stats;
            // The filter is the stat, but discovery is looked up by the module's own type.
            // Indexing creates an entry even if Note then adds nothing, hence the test for empty
            // filters below.
            for (const auto* type : BaseModuleTypes::All())
                known.Note(stats[type->ImpactType], NameOf(type->ImpactType), NameOf(type->Type));
            for (auto& [stat, trait] : stats)
                if (!trait.Filters.empty())
                {
                    trait.Label = TextLocalExt::GetSymbolAndName(stat);
                    traits.push_back(std::move(trait));
                }
            return traits;
        }
    }

    std::string ArmoryTraits::Of(const BaseEquipment& item)
    {
        const auto* module = dynamic_cast<const BaseModule*>(&item);
        return module ? NameOf(module->GetModuleType()->ImpactType) : item.Name;
    }

    std::vector<Trait> ArmoryTraits::List(const PlayerInventory& inventory, EEquipmentType category, bool isAuction)
    {
        Gatherer known(inventory, category, isAuction);
        auto traits = category == EEquipmentType::Weapon   ? TraitsWeapon(known)
                      : category == EEquipmentType::Module ? TraitsModule(known)
                                                           : TraitsArmor(known);
        std::erase_if(traits, [](const Trait& trait) { return trait.Filters.empty(); });
        return traits;
    }
}
