/*
 * Makes armour in three ways: from a recipe, with fixed properties for the tutor armour, or by a
 * draw whose bounds depend on luck. Each method returns a newly made object, and the recipe is
 * only read.
 */
#include "common/equipment/EquipmentFactory.h"

#include "base/Records.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int LeastCasing = 10;
        constexpr int CraftedProk = 79;
    }

    Ref<BaseArmor> EquipmentFactory::CreateArmor(const BaseCustomReciept& reciept, bool isScheme)
    {
        auto armor = MakeRef<BaseArmor>();
        armor->ArmorType = reciept.ArmorType;
        armor->StructureType = reciept.Structure;
        armor->IsScheme = isScheme;
        armor->Rarety = reciept.Rarity;
        armor->Charges = 100;
        armor->Race = reciept.Race;
        armor->StarsForCraft = reciept.StarsForCraft;
        armor->ArmorParts = BaseArmor::CopyParts(reciept.PartsPosition); // the recipe serves more than one armour
        // Works on the copied parts, so the recipe keeps its own casing. A casing of 7 becomes 10,
        // while 15 stays.
        for (const auto& part : armor->ArmorParts)
            part->Casing = std::max(part->Casing, LeastCasing);
        armor->NewName();
        armor->AutorName = reciept.AutorName;
        armor->FireShield = reciept.Red;
        armor->ElectricityShield = reciept.Yellow;
        armor->IceShield = reciept.Blue;
        armor->Weight = static_cast<float>(reciept.Weight);
        armor->Anomality = static_cast<float>(reciept.Anomality);
        armor->RecieptId = reciept._id;
        // Each trigger becomes a separate object that belongs to this armour.
        for (const auto& trigger : reciept.GetTriggers())
            armor->Triggers.push_back(MakeRef<EquipmentTrigger>(trigger));
        armor->TryAddComplect();
        // The prok of crafted armour is fixed and does not depend on the recipe.
        armor->SetProk(CraftedProk);
        return armor;
    }

    Ref<BaseArmor> EquipmentFactory::CreateTutorArmor()
    {
        auto armor =
            MakeRef<BaseArmor>(EArmorType::Light, ERarety::Regular, 50, EArmorStructure::Metall, EHeroRace::Admar);
        armor->Weight = 250;
        armor->Name = BaseArmor::PrisonerArmor;
        for (const auto& part : armor->ArmorParts)
        {
            const auto type = part->ArmorPartType;
            const bool hasSlot =
                type == EArmorPart::Chest || type == EArmorPart::RightHand || type == EArmorPart::RightLeg;
            // Written for every part, zeros included, so that nothing is left of the counts the
            // parts had from construction.
            part->MaxModulesCount = hasSlot ? 1 : 0;
        }
        return armor;
    }

    // Luck only sets the bounds for weight class and structure. The armour's own rarity is
    // armorRare, which may differ from luck.
    Ref<BaseArmor> EquipmentFactory::GetArmorTypeByLuck(ERarety luck, ERarety armorRare, int prok, EHeroRace race)
    {
        const auto make = [&](EArmorType heaviest, EArmorStructure first, EArmorStructure last)
        {
            // The draw is made on the numbers of the enumeration members, so their order matters:
            // a member inserted between two bounds joins the draw. The + 1 lets the bound itself
            // be drawn.
            const auto type = static_cast<EArmorType>(Util::Rand(ToNumber(heaviest) + 1));
            const auto structure = static_cast<EArmorStructure>(Util::Rand(ToNumber(first), ToNumber(last) + 1));
            return MakeRef<BaseArmor>(type, armorRare, prok, structure, race);
        };
        switch (luck)
        {
        case ERarety::Rare: return make(EArmorType::Medium, EArmorStructure::Plastic, EArmorStructure::CrystoPlastic);
        case ERarety::Epic: return make(EArmorType::Heavy, EArmorStructure::Crystal, EArmorStructure::CrystoPlastic);
        // Only this case reaches the structures Dark and Light, the last two members.
        case ERarety::Legend: return make(EArmorType::Heavy, EArmorStructure::Setaplastic, EArmorStructure::Light);
        // Takes Regular, and any value without a case of its own: the class is then Light, with a
        // structure from Metall to Crystal.
        default: return make(EArmorType::Light, EArmorStructure::Metall, EArmorStructure::Crystal);
        }
    }
}
