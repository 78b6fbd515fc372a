/*
 * Checks what equipment features cost and do, and how enchanting changes an item, on plain items
 * from Dressing.h. Enchanting is tested in two halves: one test reads the forecast, the others
 * fill an EnchatInfoResult by hand and pass it to Enchant, which changes the item and reports
 * through the same struct. A try succeeds or fails by chance, so the tests about failure repeat
 * until Success is false and put the starting state back before each round.
 */
#include "common/equipment/BaseEquipment.h"

#include "common/equipment/Dressing.h"
#include "common/equipment/EquipmentFeatureExt.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    TEST(BaseEquipmentTest, FeaturesGrowAndCost)
    {
        EquipmentComplect complect(EParamType::BodyVision);
        EXPECT_EQ(complect.Target, EPersonTarget::None);
        EXPECT_EQ(complect.GetUpgradeCost().Currency, ECurrency::MemorySphere);
        EXPECT_EQ(EquipmentFeatureExt::GetFeatureCost(&complect), 3);
        EXPECT_FLOAT_EQ(complect.GetValue(), 0);
        for (int i = 0; i < 6; ++i)
            complect.Upgrade();
        EXPECT_EQ(complect.GetUpgradeCost().Currency, ECurrency::SoulShard);
        EXPECT_FLOAT_EQ(complect.GetValue(*PlainWeapon(EWeapon::SonicSword)), 3);
        for (int i = 0; i < 6; ++i)
            complect.Upgrade();
        // Upgrade has been called twelve times by now, yet X stands at 11, so X must not be read
        // as a count of the calls.
        EXPECT_EQ(complect.X, 11);
        EXPECT_EQ(complect.GetColor(), "f0f");
        EXPECT_FLOAT_EQ(EquipmentFeatureExt::GetFeatureCP(&complect), 1);

        const auto& steps = EquipmentFeatureExt::GetComplectType(EParamType::DamageBonus);
        // A step includes its lower edge: 3.9 points give nothing, exactly 4 give 10. At 11.9 the
        // bonus is still 20, and the much larger 50 gives 30.
        for (const auto& [points, bonus] : {std::pair{3.9f, 0}, {4.0f, 10}, {11.9f, 20}, {50.0f, 30}})
            EXPECT_EQ(steps.GetComplectBonus(points), bonus) << points;
        EXPECT_EQ(EquipmentFeatureExt::GetComplectType(EParamType::MeleeAttack).GetComplectBonus(12), 15);
    }

    // Requests name a feature by its place in this list.
    TEST(BaseEquipmentTest, ListsFeaturesInAFixedOrder)
    {
        const auto armor = PlainArmor();
        // The features are added in another order than the list returns them, so the places
        // checked below come from the kind of feature and not from the time it was added.
        armor->TryAddEnergy();
        armor->TryAddAbility();
        armor->TryAddSpecialAttack(EBuff::ArmorMetall);
        armor->TryAddTrigger(ETrigger::Heart);
        armor->TryAddComplect();
        const auto all = armor->GetAllFeatures();
        ASSERT_EQ(all.size(), 7u);
        EXPECT_EQ(all[0], armor->Complects[0]);
        EXPECT_EQ(all[1], armor->Triggers[0]);
        EXPECT_EQ(all[2], armor->SpecialAttack);
        EXPECT_EQ(all[3], armor->Ability);
        EXPECT_EQ(all[6], armor->Energy[2]);
        EXPECT_EQ(armor->GetFeatureIndex(armor->Ability.get()), 3);
        // The list has seven entries, so 7 is the first index past the end. Both it and a negative
        // index must throw instead of reading outside the list.
        EXPECT_THROW(armor->GetFeatureByIndex(7), std::out_of_range);
        EXPECT_THROW(armor->GetFeatureByIndex(-1), std::out_of_range);
    }

    TEST(BaseEquipmentTest, ForecastsAnEnchanting)
    {
        const auto armor = PlainArmor();
        armor->Rarety = ERarety::Rare;
        const auto& element = *BaseElementTypes::Type("MetallRed");
        // From sharpening 0 the last argument of 25 leads to 25 percent. The count for the maximum
        // is 80, which is the whole way from 0 to the 80 where this Rare armour stops.
        const auto info = armor->CalcucaleAndGetEnchantInfo(10, 0, element, 25);
        EXPECT_EQ(info.NewEnchatPercent, 25);
        EXPECT_EQ(info.ChanceToBroke, 75);
        EXPECT_EQ(info.ElemetsCountForMaxEcnhat, 80);
        EXPECT_EQ(info.XP, 125);
        EXPECT_FLOAT_EQ(info.NewDamage, 250);

        armor->Sharpening = 80;
        // At the maximum the forecast must stay at 80 for a normal, a negative and a huge last
        // argument. The count still needed is then 0 and not a negative number.
        EXPECT_EQ(armor->CalcucaleAndGetEnchantInfo(10, 0, element, 25).NewEnchatPercent, 80);
        EXPECT_EQ(armor->CalcucaleAndGetEnchantInfo(10, 0, element, -1000).NewEnchatPercent, 80);
        EXPECT_EQ(armor->CalcucaleAndGetEnchantInfo(10, 0, element, 2'000'000'000).ElemetsCountForMaxEcnhat, 0);
    }

    TEST(BaseEquipmentTest, AFailedEnchantingTakesBackAtMostTenPercent)
    {
        const auto failed = [](int sharpening, int wanted, int chance, bool hasKey)
        {
            const auto armor = PlainArmor();
            armor->Sharpening = sharpening;
            EnchatInfoResult info;
            do
            {
                // A success would leave its own results in info and in the armour, so both are set
                // again before each try. The chance is written in directly, which lets a case pick
                // it without going through the forecast.
                info = {};
                info.ChanceToBroke = chance;
                info.CurrentEnchatPercent = armor->Sharpening = sharpening;
                info.NewEnchatPercent = wanted;
                armor->Enchant(info, [hasKey] { return hasKey; });
            } while (info.Success);
            if (armor->Sharpening != sharpening)
                EXPECT_EQ(info.NewEnchatPercent, armor->Sharpening);
            return armor;
        };
        // A failure at 47 on the way to 60 falls to 40, the multiple of ten below. On the way to
        // 48 it loses just 1, as much as it would have gained.
        EXPECT_EQ(failed(47, 60, 80, false)->Sharpening, 40);
        EXPECT_EQ(failed(47, 48, 80, false)->Sharpening, 46);
        EXPECT_EQ(failed(50, 60, 80, false)->Sharpening, 50); // a multiple of ten is safe
        EXPECT_EQ(failed(47, 60, 80, true)->Sharpening, 47);
        EXPECT_EQ(failed(47, 60, 60, false)->Sharpening, 47);
        EXPECT_EQ(failed(50, 60, 80, false)->Prok, 100);
        EXPECT_EQ(failed(50, 60, 95, true)->Prok, 100);
        EXPECT_LE(failed(50, 60, 95, false)->Prok, 98); // broken for good
        // Each call makes its own armour and its own draw, so this line and the one before give
        // the range of the loss, 2 to 37 points of 100, and not two views of one result.
        EXPECT_GE(failed(50, 60, 95, false)->Prok, 63);
    }

    TEST(BaseEquipmentTest, AKeyIsTakenOnlyWhereThereIsQualityToLose)
    {
        for (const int quality : {BaseEquipment::MinProk, BaseEquipment::MinProk + 1})
        {
            // The counter lives outside the loop and so adds up over all tries. It can only end at
            // 1 if successful tries do not ask for a key.
            int keys = 0;
            EnchatInfoResult info;
            do
            {
                const auto armor = PlainArmor();
                armor->Prok = quality;
                info = {};
                info.ChanceToBroke = EnchatInfoResult::BrokePorog;
                info.NewEnchatPercent = 10;
                // The callback returns the raised counter, which is above zero and so means that a
                // key was there. That is why quality stays the same even one point above the
                // minimum.
                armor->Enchant(info, [&] { return ++keys; });
                EXPECT_EQ(armor->Prok, quality);
            } while (info.Success);
            EXPECT_EQ(keys, quality - BaseEquipment::MinProk);
        }
    }

    TEST(BaseEquipmentTest, EnchantingAddsAFewFeatures)
    {
        const auto weapon = PlainWeapon(EWeapon::SonicSword);
        weapon->Rarety = ERarety::Legend;
        for (int i = 0; i < 60; ++i)
        {
            EnchatInfoResult info;
            info.Element = i % 2 ? ETrigger::Heart : ETrigger::Crystal;
            info.NewEnchatPercent = std::min(weapon->Sharpening + 20, 120);
            // The target is worked out before this reset, so a weapon that stands at 120 goes back
            // to 0 but still aims at 120 in the same round.
            if (weapon->Sharpening == 120)
                weapon->Sharpening = 0;
            weapon->Enchant(info, nullptr);
        }
        EXPECT_EQ(weapon->Complects.size(), 2u); // a one-handed weapon has no more
        EXPECT_LE(weapon->Triggers.size(), 2u);
        EXPECT_GE(weapon->Triggers.size(), 1u);
        // Heart and Crystal get 30 rounds each, and one round of both costs 260 + 140 = 400, which
        // makes 12,000. The sum does not depend on how far a round raised the sharpening.
        EXPECT_EQ(weapon->Spents, 30 * (260 + 140));
    }

    TEST(BaseEquipmentTest, PriceFollowsRarityQualityAndSharpening)
    {
        const auto weapon = PlainWeapon(EWeapon::SonicSword); // 1000
        EXPECT_EQ(weapon->Price, 1000);
        weapon->Sharpening = 100;
        weapon->UpdatePrice();
        EXPECT_EQ(weapon->Price, 51'000);
        // Sharpening goes back to 0 so that the next price shows rarity and quality alone.
        // UpdatePrice has to follow the changes, since Price is a stored value.
        weapon->Sharpening = 0;
        weapon->Prok = 50;
        weapon->Rarety = ERarety::Epic;
        weapon->UpdatePrice();
        EXPECT_EQ(weapon->Price, 2'950);
        // The pairs 98 and 97, and 88 and 87, sit on both sides of an edge: 98 is the lowest
        // Excelent and 88 the lowest Normal.
        for (const auto& [prok, quality] : {std::pair{100, EQuality::Perfect},
                                            {98, EQuality::Excelent},
                                            {97, EQuality::Good},
                                            {93, EQuality::Normal},
                                            {88, EQuality::Normal},
                                            {87, EQuality::General}})
        {
            weapon->Prok = prok;
            EXPECT_EQ(weapon->GetQuality(), quality) << prok;
        }
    }
}
