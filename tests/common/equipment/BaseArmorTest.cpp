/*
 * Tests how armour is built, how its figures follow from its parts, and how modules go in and out.
 * An ArmorPart keeps its own modules and slot count, and BaseArmor finds the right part and passes
 * the work on. Refusals come back as a message in the result, so the tests compare messages as
 * well as contents. The later tests make sure that clones and armour made from one recipe share no
 * parts or modules.
 */
#include "common/equipment/BaseArmor.h"

#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/Dressing.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Common
{
    TEST(BaseArmorTest, RandomArmourHasTheSlotsOfItsClass)
    {
        // Slot counts for medium and heavy armour are drawn at random, so one build would prove
        // little about the limits.
        for (int i = 0; i < 100; ++i)
        {
            const auto slots = [](EArmorType type)
            { return BaseArmor(type, ERarety::Legend, 0, EArmorStructure::Dark, EHeroRace::Terron).ModulesCount(); };
            EXPECT_EQ(slots(EArmorType::Light), 1);
            EXPECT_THAT(slots(EArmorType::Medium), testing::AllOf(testing::Ge(2), testing::Le(3)));
            EXPECT_THAT(slots(EArmorType::Heavy), testing::AllOf(testing::Ge(3), testing::Le(5)));
        }
        const BaseArmor legend(EArmorType::Heavy, ERarety::Legend, 0, EArmorStructure::Crystal, EHeroRace::Terron);
        // The name is put together from race and armour type.
        EXPECT_EQ(legend.Name, "TerronHeavy");
        EXPECT_EQ(legend.SpecialAttack->Id, EBuff::ArmorCristall);
        EXPECT_EQ(legend.Energy.size(), 3u);
        EXPECT_TRUE(legend.Ability);
        EXPECT_EQ(legend.GetEquipmentEnergy(EEnergy::Ice)->Energy, EEnergy::Ice);
    }

    TEST(BaseArmorTest, DurabilityAndPriceFollowFromTheParts)
    {
        BaseArmor armor(EArmorType::Medium, ERarety::Regular, 90, EArmorStructure::Metall, EHeroRace::Admar);
        for (const auto& part : armor.ArmorParts)
        {
            // The constructor draws slots at random, two or three for medium armour. They are
            // fixed here, three in the back and none elsewhere, and SetProk is called afterwards
            // so that the exact figures below come out the same on each run.
            part->MaxModulesCount = part->ArmorPartType == EArmorPart::Back ? 3 : 0;
            part->Casing = 15;
        }
        armor.SetProk(90);
        EXPECT_EQ(armor.GetPart(EArmorPart::LeftLeg)->Base, 60);
        EXPECT_EQ(armor.Durability(), 360);
        EXPECT_EQ(armor.Price, 6702);
        EXPECT_FLOAT_EQ(armor.GetSharpParam(100, 0), 720);

        // The highest shield sets the colour. In a tie electricity goes before ice and ice before
        // fire: 5, 5, 5 gives Yellow, electricity down to 3 gives Blue, and fire up to 6 gives
        // Red.
        armor.FireShield = armor.IceShield = armor.ElectricityShield = 5;
        EXPECT_EQ(armor.GetColor(), EElementColor::Yellow);
        armor.ElectricityShield = 3;
        EXPECT_EQ(armor.GetColor(), EElementColor::Blue);
        armor.FireShield = 6;
        EXPECT_EQ(armor.GetColor(), EElementColor::Red);
    }

    TEST(BaseArmorTest, ModulesMakeRoomForEachOther)
    {
        using Old = std::vector<Ref<BaseModule>>;
        ArmorPart part(EArmorPart::Chest);
        part.MaxModulesCount = 2;
        const auto vision = PlainModule(EModuleType::Acuter, 2), speed = PlainModule(EModuleType::Skewer, 2);
        const auto better = PlainModule(EModuleType::Acuter, 4), other = PlainModule(EModuleType::Samozorine, 2);
        // An index of -1 names no slot: the module goes wherever there is room, and is refused
        // when the part is full.
        EXPECT_TRUE(part.InsertModule(vision, -1).Success);
        EXPECT_TRUE(part.InsertModule(speed, 1).Success);
        // The same module cannot go in twice, even when another slot is asked for.
        EXPECT_EQ(part.InsertModule(speed, 0).Message, TextResource::ModuleAlreadyInserted);
        EXPECT_EQ(part.InsertModule(other, -1).Message, TextResource::YouCanTInsertAnyModules);

        // The same type in its own slot: only that one leaves.
        EXPECT_EQ(part.InsertModule(better, 0).Old, Old{vision});
        EXPECT_EQ(part.Modules, (Old{better, speed}));
        EXPECT_EQ(part.InsertModule(other, 1).Old, Old{speed});

        better->Sealed = true;
        EXPECT_EQ(part.InsertModule(vision, 0).Message, TextResource::CanTRemoveModuleBecauseItIsSealed);
        // A refused insert must leave the modules as they were.
        EXPECT_EQ(part.Modules, (Old{better, other}));
        // `better` is still sealed here. The seal kept out `vision`, which has its type, but
        // `speed` has another type and takes the slot.
        EXPECT_EQ(part.InsertModule(speed, 0).Old, Old{better}) << "only its own type has to give way to it";
        EXPECT_EQ(part.Modules, (Old{speed, other}));
    }

    TEST(BaseArmorTest, ADoublerTakesItsSlotsAlong)
    {
        ArmorPart part(EArmorPart::Chest);
        part.MaxModulesCount = 1;
        const auto doubler = PlainModule(EModuleType::Doubler, 1.5f), second = PlainModule(EModuleType::Doubler, 2);
        const auto vision = PlainModule(EModuleType::Acuter, 2), speed = PlainModule(EModuleType::Skewer, 2);
        EXPECT_TRUE(part.InsertModule(doubler, 0).Success);
        // The doubler uses one slot and adds two, so 1 becomes 3.
        EXPECT_EQ(part.MaxModulesCount, 3);
        EXPECT_TRUE(part.InsertModule(second, 0).Success); // in its place, not on top of it
        // The old doubler's two slots go before the new one's are added; otherwise this would be
        // 5.
        EXPECT_EQ(part.MaxModulesCount, 3);
        EXPECT_TRUE(part.InsertModule(vision, -1).Success);
        // One slot is still empty, but slot 0 holds the doubler. Replacing it would leave `vision`
        // and `speed` with a single slot between them.
        EXPECT_EQ(part.InsertModule(speed, 0).Message, TextResource::YouCanTInsertAnyModules);

        ModuleInsertRemoveOperationResult result;
        EXPECT_TRUE(part.InsertModule(speed, -1).Success);
        // RemoveModule also reports through this object, so Success is set again after a refusal
        // could have changed it.
        result.Success = true;
        EXPECT_FALSE(part.RemoveModule(second->_id, result)) << "two modules would stay in one slot";
        EXPECT_EQ(part.Modules.size(), 3u);
        result.Success = true;
        EXPECT_TRUE(part.RemoveModule(speed->_id, result));
        // With `speed` gone, just `vision` remains beside the doubler, and it fits the one slot
        // left after the removal.
        EXPECT_TRUE(part.RemoveModule(second->_id, result));
        EXPECT_EQ(part.MaxModulesCount, 1);
    }

    TEST(BaseArmorTest, RemovalSaysWhatItCannotDo)
    {
        const auto armor = PlainArmor();
        const auto module = PlainModule(EModuleType::Acuter, 2);
        EXPECT_TRUE(armor->InsertModule(EModulePlace::RightHand2, module).Success);
        // The place RightHand2 is a slot within the RightHand part, so the module must be found
        // there.
        EXPECT_EQ(armor->GetPart(EArmorPart::RightHand)->Modules.size(), 1u);
        EXPECT_EQ(armor->RemoveModule("nobody").Message, TextResource::ModuleForRemoveIsNotFound);
        module->Sealed = true;
        EXPECT_FALSE(armor->RemoveModule(module->_id).Success);
        module->Sealed = false;
        EXPECT_TRUE(armor->RemoveModule(module->_id).Success);
        armor->ArmorParts.clear();
        // Without parts the answer differs from the one for an unknown module, though the id is
        // the same.
        EXPECT_EQ(armor->RemoveModule("nobody").Message, TextResource::PartsIsNull);
        EXPECT_EQ(armor->InsertModule(EModulePlace::Back1, module).Message, TextResource::ArmorPartsIsNull);
    }

    TEST(BaseArmorTest, ACopyHasPartsAndFeaturesOfItsOwn)
    {
        const auto armor = PlainArmor();
        armor->TryAddComplect();
        armor->RecieptId = "r1";
        // Set to something other than zero, so that the clone's zeros prove a reset.
        armor->KillCount = armor->Charges = armor->Spents = 3;
        const auto copy = std::static_pointer_cast<BaseArmor>(armor->Clone());
        EXPECT_NE(copy->_id, armor->_id);
        EXPECT_EQ(copy->RecieptId, "r1");
        EXPECT_EQ(copy->KillCount + copy->Charges + copy->Spents, 0) << "it has no past";
        // Parts and complects are held by Ref. A clone that copied just the pointers would show
        // this 99, and the upgrade below, in the original too.
        copy->ArmorParts[0]->Casing = 99;
        copy->Complects[0]->Upgrade();
        EXPECT_EQ(armor->ArmorParts[0]->Casing, 10);
        EXPECT_TRUE(armor->Complects[0]->IsBlocked());
        EXPECT_EQ(copy->Durability(), armor->Durability());
    }

    TEST(BaseArmorTest, ARecipeServesMoreThanOneArmour)
    {
        BaseCustomReciept reciept;
        reciept._id = "r1";
        reciept.Race = EHeroRace::Animit;
        reciept.ArmorType = EArmorType::Medium;
        reciept.Triggers = {ETrigger::Heart, ETrigger::Crystal};
        reciept.PartsPosition = {MakeRef<ArmorPart>(EArmorPart::Chest)};
        auto& chest = *reciept.PartsPosition[0];
        chest.Base = 100;
        chest.Casing = 4;
        chest.MaxModulesCount = 1;
        chest.InsertModule(PlainModule(EModuleType::Acuter, 2), 0);

        // Both armours come from the same recipe object, so creation has to copy its parts and
        // modules. The finished armour has a casing of 10, while the recipe's chest must keep its
        // 4.
        const auto first = EquipmentFactory::CreateArmor(reciept, true);
        const auto second = EquipmentFactory::CreateArmor(reciept, true);
        EXPECT_EQ(first->Name, "AnimitMedium");
        EXPECT_EQ(first->Durability(), 79);
        EXPECT_EQ(first->Casing(), 10);
        EXPECT_EQ(first->Triggers.size(), 2u);
        // Separate ids show separate modules; removing the first armour's module must leave the
        // second armour's in place.
        EXPECT_NE(first->GetModules(false)[0]->_id, second->GetModules(false)[0]->_id);
        EXPECT_TRUE(first->RemoveModule(first->GetModules(false)[0]->_id).Success);
        EXPECT_EQ(second->GetModules(false).size(), 1u);
        EXPECT_EQ(chest.Casing, 4);
    }

    TEST(BaseArmorTest, TheTutorialArmourHasThreeSlots)
    {
        const auto armor = EquipmentFactory::CreateTutorArmor();
        EXPECT_EQ(armor->ModulesCount(), 3);
        // One of the three slots is in the right leg.
        EXPECT_EQ(armor->GetPart(EArmorPart::RightLeg)->MaxModulesCount, 1);
        EXPECT_EQ(armor->GetPath(), "Prisoner");
        EXPECT_FALSE(armor->IsCanJump());
    }

    TEST(BaseArmorTest, EveryThousandsOfKillsOpenAComplect)
    {
        const auto armor = PlainArmor();
        armor->KillCount = 5'999;
        // This kill takes the count from 5,999 to 6,000 and opens a complect. The next one, 6,001,
        // must return false and add nothing.
        EXPECT_TRUE(armor->OnKill());
        EXPECT_FALSE(armor->OnKill());
        EXPECT_EQ(armor->Complects.size(), 1u);
    }
}
