// A fully dressed hero's combat profile from scratch. It has to stay below 50 microseconds: the server makes one
// whenever a hero's items, level or classes change, and the battle makes one whenever a part's modules fail. Beside it,
// for scale, writing that profile as BSON.

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr double MostMicroseconds = 50;

        // Every item a legend, every slot filled, every feature active.
        Ref<Character> Dressed()
        {
            auto hero = MakeRef<Character>();
            hero->Characteristics = MakeRef<CharacteristicsGroup>();
            hero->Equipment = MakeRef<CharacterEquipment>();
            hero->Level = 40;
            // The characteristics and the equipment have to exist before this point, since all
            // that follows writes through them.
            for (auto* characteristic : hero->Characteristics->GetPrimaryCharacteristics())
            {
                characteristic->Percent = 40;
                characteristic->Strenght = 50;
            }
            auto& worn = *hero->Equipment;
            worn.Armor =
                MakeRef<BaseArmor>(EArmorType::Heavy, ERarety::Legend, 100, EArmorStructure::Crystal, EHeroRace::Admar);
            worn.RightWeapon = BaseWeaponTypes::Type(EWeapon::ChainSword)->ToWeapon(ERarety::Legend, 100);
            worn.LeftWeapon = BaseWeaponTypes::Type(EWeapon::Nekroptor)->ToWeapon(ERarety::Legend, 100);
            for (const auto& part : worn.Armor->ArmorParts)
                part->MaxModulesCount = 4;
            // The rarity is set before a part is asked whether it can take the module, so the
            // question is about the legendary one.
            for (const auto& module : BaseModuleTypes::GetModulesData())
            {
                module->SetRarety(ERarety::Legend);
                // The first part that accepts the module ends the search, so each module goes into
                // one part at most. One that no part takes is silently left out.
                for (const auto& part : worn.Armor->ArmorParts)
                    if (part->CanEquip(*module, EWeaponCombination::None) && part->InsertModule(module, -1).Success)
                        break;
            }
            // This comes after the weapons and modules are in place, so that it walks the finished
            // equipment.
            for (const auto& item : worn.GetAllEqipments())
                for (const auto& feature : item->GetAllFeatures())
                    feature->Upgrade();
            return hero;
        }

        // The best of many short rounds: the least disturbed one.
        template <class Work>
        double Microseconds(Work work)
        {
            // Each round times 100 calls together, which spreads the cost of reading the clock
            // over them: a round of 3000 microseconds counts as 30 for a call. With 200 rounds,
            // the work runs 20,000 times.
            constexpr int turns = 100;
            // Larger than a real round, so that the first one replaces it.
            double best = 1e9;
            for (int round = 0; round < 200; ++round)
            {
                const auto start = std::chrono::steady_clock::now();
                for (int turn = 0; turn < turns; ++turn)
                    work();
                const std::chrono::duration<double, std::micro> taken = std::chrono::steady_clock::now() - start;
                best = std::min(best, taken.count() / turns);
            }
            return best;
        }

        int Run()
        {
            const auto hero = Dressed();
            // The hero is dressed once, outside the measured time. Each turn puts a new profile in
            // place of the last one, so that nothing is left over from an earlier calculation, and
            // the making of the object counts too.
            const double made = Microseconds(
                [&]
                {
                    hero->CombatProfile = MakeRef<CombatProfile>();
                    hero->CombatProfile->Calculate(hero.get(), ECombatProfileCalc::Full);
                });
            // Uses the profile that the last turn above left on the hero, so this has to come
            // second.
            const double written = Microseconds([&] { Serialization::ToBson(*hero->CombatProfile); });
            // The number of modules shows how many really found a place, since refused ones raise
            // no error while dressing.
            std::printf("%zu modules, health %.0f\n", hero->Equipment->GetActiveModules().size(),
                        static_cast<double>(hero->CombatProfile->Common.TotalDurability.V));
            std::printf("%-28s %8.1f us, at most %.0f\n", "a hero's profile", made, MostMicroseconds);
            std::printf("%-28s %8.1f us\n", "the same written as BSON", written);
            // Only the making of the profile decides the exit code; the BSON time is printed for
            // comparison. Exactly 50 already fails.
            return made < MostMicroseconds ? 0 : 1;
        }
    }
}

int main()
{
    return Trelvane::Common::Run();
}
