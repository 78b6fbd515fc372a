/*
 * Checks the catalogues of elements, modules and weapons, and the items made from them. Each
 * catalogue is read in two ways: looked up by id or name, where an unknown key gives a null
 * pointer, and drawn from at random, where some entries are left out. The random parts are tested
 * by many draws with wide limits, the calculated values by exact cases.
 */
#include <map>

#include "common/equipment/Dressing.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/GenerateModule.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    TEST(BaseElementTypesTest, CheapElementsComeFirst)
    {
        const auto& list = BaseElementTypes::ElementsTypesList();
        ASSERT_EQ(list.size(), 36u);
        EXPECT_EQ(list.front()->_id, "MetallRed");
        EXPECT_EQ(list[2]->_id, "CrystalRed"); // before MetallBlue, which costs the same
        EXPECT_EQ(list.back()->_id, "CrystalPlasticRedYellow");
        EXPECT_EQ(BaseElementTypes::Type(ETrigger::End), nullptr);
        EXPECT_EQ(BaseElementTypes::Type("SpecialCubeGold"), BaseElementTypes::Type(ETrigger::SpecialCubeGold));

        const auto element = BaseElementTypes::Type("CrystalBlue")->GetNewElement(5);
        // Five pieces are worth 900, so the price is for the whole stack, 180 for one piece.
        EXPECT_EQ(element.GetBasePrice(), 900);
        EXPECT_EQ(element.ToString(), "CrystalBlue: 5");

        std::map<std::string, int> drawn;
        for (int i = 0; i < 5000; ++i)
            ++drawn[BaseElementTypes::GetRandomElementType()._id];
        // The + 1 keeps the check meaningful if the dearest element was not drawn at all:
        // MetallRed must then still have come up more than five times.
        EXPECT_GT(drawn["MetallRed"], 5 * (drawn["CrystalPlasticRedYellow"] + 1));
        // Using count here avoids the map's index operator, which would insert a zero entry for a
        // missing name.
        EXPECT_EQ(drawn.count("SpecialCubeGold"), 0u);

        int hardest = 0;
        for (int i = 0; i < 5000; ++i)
            hardest = std::max(hardest, BaseElementTypes::GetRandomElementType(20).RequiredLevel);
        EXPECT_LE(hardest, 20) << "no prize that he could not use";
        // Without this line the limit of 20 would also hold if the draw returned nothing but
        // elements of level 0.
        EXPECT_GT(hardest, 0);
    }

    TEST(BaseElementTypesTest, ColoursFollowFromDurability)
    {
        std::vector<BaseElementType> elements(3);
        elements[0].ColorType = EElementColor::Blue;
        elements[1].ColorType = EElementColor::Yellow;
        elements[2].ColorType = EElementColor::Gold;
        for (auto& element : elements)
            element.Durability = 10;
        // The elements are filled in place from the colour type and the durability set above. Blue
        // with durability 10 gets 12 in its own colour and 8 in the two others, while Gold gets 0
        // in all three. The name is also made here, as none was set before.
        BaseElementTypes::ElementsInit(elements);
        const auto colours = [&](size_t i)
        { return std::array{elements[i].Blue, elements[i].Red, elements[i].Yellow}; };
        EXPECT_EQ(colours(0), (std::array{12, 8, 8}));
        EXPECT_EQ(colours(1), (std::array{8, 12, 8}));
        EXPECT_EQ(colours(2), (std::array{0, 0, 0}));
        EXPECT_EQ(elements[2].Name, "MetallGold");
    }

    TEST(BaseModuleTypesTest, OnlyEnabledTypesAreDrawn)
    {
        EXPECT_EQ(BaseModuleTypes::Modules().size(), 72u);
        EXPECT_EQ(BaseModuleTypes::ModulesList().size(), 68u);
        EXPECT_EQ(BaseModuleTypes::GetModulesData().size(), 90u);
        EXPECT_TRUE(BaseModuleTypes::Type(EModuleType::Doubler));

        std::string warning;
        // The subscriber holds a reference to the local string, so it has to be dropped before the
        // test ends. Otherwise a later warning would write to a string that is gone.
        CLog::OnWarning.Add([&](const std::string& text, EColor) { warning = text; });
        EXPECT_EQ(BaseModuleTypes::Type(EModuleType::TestHP), nullptr);
        CLog::DropSubscribers();
        // The 72 in the text is the size of Modules(), not of the shorter list or the longer data,
        // and only the first five names are spelled out.
        EXPECT_EQ(warning, "TryGetValueOrDefault EModuleType-BaseModuleType: TestHP not found in 72 - "
                           "[Acuter, AgregateChain, AimLocker, AltCrypper, AltInhibitor...]");

        std::set<EModuleType> drawn;
        // A set keeps each type once. The exact count below relies on 300 draws being plenty to
        // meet all 11 types.
        for (int i = 0; i < 300; ++i)
            drawn.insert(BaseModuleType::GenerateModule(ERarety::Legend, ERarety::Legend, ERarety::Regular)->Type);
        EXPECT_EQ(drawn.size(), 11u);
    }

    TEST(BaseModuleTest, ValueFollowsFromTypeAndRarity)
    {
        struct Case
        {
            EModuleType Type;
            ERarety Rarety;
            int Prok;
            float Value;
        };
        // Quality scales the value: 2 points at 90 percent give 2 * 0.9 = 1.8. The cases at
        // quality 100 show the value for the rarity itself, such as 5 for a Regular GinVisor and 8
        // for a Legend one.
        for (const auto& c : {Case{EModuleType::EtherealCharger, ERarety::Rare, 90, 1.8f}, // 2 points from Rare on
                              Case{EModuleType::EtherealCharger, ERarety::Legend, 100, 6},
                              Case{EModuleType::GinVisor, ERarety::Regular, 100, 5}, // 5 percent
                              Case{EModuleType::GinVisor, ERarety::Legend, 100, 8}})
            EXPECT_FLOAT_EQ(BaseModuleTypes::Type(c.Type)->ToModule(c.Rarety, c.Prok)->Value, c.Value);

        const auto module = PlainModule(EModuleType::GinVisor, 12.5f);
        EXPECT_EQ(module->GetValueText(0), "13%");
        // The value is a percentage of the argument: 12.5 percent of 200 is 25. The text before it
        // rounds the same 12.5 up to 13.
        EXPECT_FLOAT_EQ(module->GetModuleEffect(200), 25);
        module->Oskvernitj();
        // The first call doubles 12.5 to 25 and seals the module. The second must change nothing,
        // or the value would reach 50.
        module->Oskvernitj();
        EXPECT_FLOAT_EQ(module->Value, 25);
        EXPECT_TRUE(module->Sealed);
    }

    TEST(BaseModuleTest, SocialModulesKeepTheLowestRarity)
    {
        int defiled = 0;
        for (int i = 0; i < 600; ++i)
        {
            const auto module = GenerateModule::GenerateModuleForSocial(EParamType::RangeHolder);
            ASSERT_TRUE(module);
            EXPECT_GE(module->Rarety, module->GetModuleType()->MinRarety);
            // The upper limit is Rare, except for types whose own minimum is higher. Those come at
            // exactly that minimum, as both limits are then the same.
            EXPECT_LE(module->Rarety, std::max(ERarety::Rare, module->GetModuleType()->MinRarety));
            defiled += module->Sealed;
        }
        // 186 of 600 is a share of 31 percent. Chance moves the count by about 11 either way, so
        // 60 leaves ample room while a clearly different share would still fail.
        EXPECT_NEAR(defiled, 186, 60);
        EXPECT_FALSE(GenerateModule::GenerateModuleForSocial(EParamType::CommonXp));
    }

    TEST(BaseWeaponTypesTest, TheBareHandIsNeverDrawn)
    {
        EXPECT_EQ(BaseWeaponTypes::WeaponsList().size(), 42u);
        EXPECT_EQ(BaseWeaponTypes::Type(EWeapon::NoWeapon)->Name, "NoWeapon");
        // Joining the names into one string checks which weapons are usual and their order in a
        // single comparison.
        std::string usual;
        for (const auto* type : BaseWeaponTypes::UsualWeapons())
            usual += type->Name + " ";
        EXPECT_EQ(usual, "AggregatorDagger Gladiator Pulsar ResonatorSword WavePunch ");
        // The name in the catalogue has to match the name of the enum value, so that a weapon
        // found by name is the same one as found by id.
        for (const auto& [id, type] : BaseWeaponTypes::Weapons())
            EXPECT_EQ(type.Name, NameOf(id));
        EXPECT_EQ(BaseWeaponTypes::TypeByName("Spoon"), nullptr);
    }

    TEST(BaseWeaponTest, RarityBringsFeatures)
    {
        const auto& type = *BaseWeaponTypes::Type(EWeapon::Silencerod); // a shield against magic
        // The features pile up with rarity: a special attack from Rare on, one energy from Epic
        // on, an ability at Legend only. Base damage stays at 10.8 for all of them.
        for (const auto rarety : ValuesOf<ERarety>())
        {
            const auto weapon = type.ToWeapon(rarety, 90);
            EXPECT_EQ(weapon->SpecialAttack != nullptr, rarety >= ERarety::Rare);
            EXPECT_EQ(weapon->Energy.size(), rarety >= ERarety::Epic ? 1u : 0u);
            EXPECT_EQ(weapon->Ability != nullptr, rarety == ERarety::Legend);
            EXPECT_FLOAT_EQ(weapon->BaseDamage, 10.8f);
            EXPECT_EQ(weapon->GetItemType(), EItemType::Magic);
        }
        const auto legend = type.ToWeapon(ERarety::Legend, 90);
        // Which special attack a weapon gets is not fixed, so the test accepts five.
        EXPECT_THAT((std::vector{EBuff::WeaponScreening, EBuff::WeaponProtection, EBuff::WeaponBackstab,
                                 EBuff::WeaponWall, EBuff::WeaponCeramics}),
                    testing::Contains(legend->SpecialAttack->Id));
        EXPECT_FLOAT_EQ(legend->GetRaretyModifier(5, true), 1.3f);
        EXPECT_FLOAT_EQ(legend->GetRaretyModifier(5, false), 1.9f);
    }

    TEST(BaseWeaponTest, DamageFollowsFromQualityAndSharpening)
    {
        const auto sword = PlainWeapon(EWeapon::SonicSword), gun = PlainWeapon(EWeapon::Gladiator);
        EXPECT_FLOAT_EQ(sword->GetDamage(0, 50), 1.5f * 27);
        EXPECT_FLOAT_EQ(gun->GetDamage(0, 0), 10.0f / 3 * 1.2f);
        const auto hero = DressedHero(EWeapon::SonicSword);
        EXPECT_FLOAT_EQ(sword->GetDps(*hero), 27 / 1.4f);
        // The 4 is the gun's damage from above, 10 / 3 * 1.2. The whole comes to 43.2 / 5 = 8.64.
        EXPECT_FLOAT_EQ(gun->GetDps(*hero), 4 * 0.6f * 18 / (2 + 1.5f * 18 / 9));
        EXPECT_FLOAT_EQ(PlainWeapon(EWeapon::Trimmer)->GetDpsMelee(*hero), 0);
        hero->CombatProfile->Common.Vision.V = 4;
        EXPECT_FLOAT_EQ(BaseWeapon::GetDpsMagic(1, 5, 1.5f, 4, 2.5f, 2), 1);
    }
}
