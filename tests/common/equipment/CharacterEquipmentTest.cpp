/*
 * Checks how worn items work together: which weapons can share the hands, how an item is found and
 * replaced by its id, and how totals are formed over weapons, armour and the modules inside it.
 * Putting on a weapon may push others out, and the result hands these back to the caller. Sums
 * over complects are cached, so code that edits the feature lists directly has to call ClearCache
 * before it asks again.
 */
#include "common/equipment/CharacterEquipment.h"

#include "common/equipment/Dressing.h"

namespace Trelvane::Common
{
    // What is in the hands, what is put where, and what the hands hold then.
    TEST(CharacterEquipmentTest, HandsMakeRoomForWhatFitsTogether)
    {
        using enum EWeapon;
        using enum EEquipmentPlace;
        struct Case
        {
            std::optional<EWeapon> Right, Left;
            EWeapon New;
            EEquipmentPlace Place;
            std::optional<EWeapon> RightThen, LeftThen;
        };
        // Weapons are compared by name, with an empty text for an empty hand, because the table
        // holds types and each PlainWeapon call makes a new object.
        const auto name = [](const Ref<BaseWeapon>& weapon) { return weapon ? weapon->Name : ""; };
        const auto nameOf = [](std::optional<EWeapon> type) { return type ? NameOf(*type) : ""; };
        for (const auto& c : {
                 Case{{}, {}, Trimmer, RightHand, {}, Trimmer},         // shields go left
                 Case{Flamberge, {}, Trimmer, LeftHand, Flamberge, {}}, // but not beside two hands
                 Case{{}, {}, SonicSword, LeftHand, SonicSword, {}},    // the right hand comes first
                 Case{NoWeapon, {}, SonicSword, LeftHand, SonicSword, {}},
                 Case{SonicSword, ChainSword, WavePunch, LeftHand, SonicSword, WavePunch},
                 Case{Gladiator, SonicSword, Net, LeftHand, Net, SonicSword}, // no staff beside a gun
                 Case{Gladiator, Pulsar, Net, LeftHand, Net, {}},
                 Case{SonicSword, ChainSword, Flamberge, LeftHand, Flamberge, {}},
                 Case{Flamberge, {}, SonicSword, LeftHand, SonicSword, {}},
                 Case{SonicSword, {}, SonicSword, EEquipmentPlace::Armor, SonicSword, {}},
             })
        {
            CharacterEquipment worn;
            if (c.Right)
                worn.RightWeapon = PlainWeapon(*c.Right);
            if (c.Left)
                worn.LeftWeapon = PlainWeapon(*c.Left);
            // NoWeapon counts as an item here, since it is a real object in the hand. When the
            // sword takes its place, it has to turn up among the things taken off.
            const size_t before = c.Right.has_value() + c.Left.has_value();
            const auto result = worn.PutOn(PlainWeapon(c.New), c.Place);
            const auto label = NameOf(c.New) + " to " + NameOf(c.Place) + " beside " + nameOf(c.Right);
            EXPECT_EQ(name(worn.RightWeapon), nameOf(c.RightThen)) << label;
            EXPECT_EQ(name(worn.LeftWeapon), nameOf(c.LeftThen)) << label;
            const size_t after = (worn.RightWeapon != nullptr) + (worn.LeftWeapon != nullptr);
            // What was worn plus the new weapon, if it was accepted, must equal what is worn now
            // plus what came off. With two swords replaced by Flamberge that is 2 + 1 = 1 + 2. If
            // the weapon is refused, nothing may be added on either side.
            EXPECT_EQ(result.TakeOffEquipments.size() + after, before + result.Success) << label; // nothing is lost
        }
    }

    TEST(CharacterEquipmentTest, ReplacesAnItemByOneOfItsKind)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        auto& worn = *hero->Equipment;
        const auto module = PlainModule(EModuleType::Acuter, 2), better = PlainModule(EModuleType::Acuter, 4);
        worn.Armor->InsertModule(EModulePlace::Back1, module);
        // The id belongs to a module inside the armour, so the search has to go into worn items
        // and not stop at the weapons and the armour itself.
        worn.ReplaceEquipment(module->_id, better);
        EXPECT_EQ(worn.GetEquipment(better->_id), better);
        EXPECT_FALSE(worn.GetEquipment(module->_id));
        // The armour's id is found, but a module cannot take its place, so the call must throw.
        EXPECT_THROW(worn.ReplaceEquipment(worn.Armor->_id, better), std::invalid_argument);
        EXPECT_THROW(worn.SwitchCombination(), std::logic_error);
        // The failed switch before this must leave the hands as they were.
        EXPECT_TRUE(worn.RightWeapon);
    }

    TEST(CharacterEquipmentTest, TotalsOfWhatIsWorn)
    {
        const auto hero = DressedHero(EWeapon::SonicSword, EWeapon::ChainSword);
        auto& worn = *hero->Equipment;
        worn.RightWeapon->Anomality = 10;
        worn.LeftWeapon->Anomality = 20;
        worn.Armor->Anomality = 30;
        // The two weapons count as one: their mean is (10 + 20) / 2 = 15, and with the armour's 30
        // the total is (15 + 30) / 2 = 22.5. The module added next is a further part, so the
        // divisor there is 3.
        EXPECT_FLOAT_EQ(worn.TotalAnomality(), 22.5f);
        worn.Armor->InsertModule(EModulePlace::Back1, PlainModule(EModuleType::Acuter, 2));
        EXPECT_FLOAT_EQ(worn.TotalAnomality(), 50.0f / 3);

        const auto energy = [](EEnergy color)
        {
            auto feature = MakeRef<EquipmentEnergy>(EEnergyType::Damage);
            feature->Energy = color;
            feature->Upgrade();
            return feature;
        };
        worn.RightWeapon->Energy = {energy(EEnergy::Ice)};
        // Each check builds on the one before, as the earlier energies stay on. Ice alone gives
        // -4, Electro on the armour moves it by 3 more to -7, and Fire on the second weapon brings
        // it back to 0.
        EXPECT_FLOAT_EQ(worn.GetColorDelta(), -4);
        worn.Armor->Energy = {energy(EEnergy::Electro)};
        EXPECT_FLOAT_EQ(worn.GetColorDelta(), -7);
        worn.LeftWeapon->Energy = {energy(EEnergy::Fire)};
        EXPECT_FLOAT_EQ(worn.GetColorDelta(), 0);
    }

    TEST(CharacterEquipmentTest, ComplectsOfOneKindAddUp)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        auto& worn = *hero->Equipment;
        const auto complect = [](EPersonTarget target, int level)
        {
            auto feature = MakeRef<EquipmentComplect>(EParamType::DamageBonus);
            feature->Target = target;
            feature->X = level;
            return feature;
        };
        const auto demons = complect(EPersonTarget::Demon, 1);
        worn.Armor->Complects = {demons, complect(EPersonTarget::Ghost, 0)};
        worn.RightWeapon->Complects = {complect(EPersonTarget::Demon, 11), complect(EPersonTarget::Wall, 1)};
        ASSERT_EQ(worn.GetActiveComplects().size(), 2u);
        // Both Demon complects give 4 points, though X is 1 on the armour and 11 on the sword, so
        // points depend on where a complect sits as well as on its level. Together they make 8,
        // which reaches the second step, the 20 percent in the text below.
        EXPECT_FLOAT_EQ(worn.GetComplectBall(*demons), 4 + 4);
        EXPECT_EQ(worn.GetComplectInfoShort(*demons), "II +20%");
        // The complect passed in is a new one that nobody wears. It only says which kind is meant,
        // and Wall is still below its first step, so the text is empty.
        EXPECT_EQ(worn.GetComplectInfoShort(*complect(EPersonTarget::Wall, 1)), "");
        EXPECT_FLOAT_EQ(worn.GetHunterComplectsCP(), 0.1f);

        worn.Armor->Complects.clear();
        EXPECT_FLOAT_EQ(worn.GetComplectBall(*demons), 8); // kept until it is cleared
        worn.ClearCache();
        // Only the sword's 4 points are left. The complect is no longer worn by now and still
        // serves to ask for its kind.
        EXPECT_FLOAT_EQ(worn.GetComplectBall(*demons), 4);

        worn.LeftWeapon = PlainWeapon(EWeapon::SonicSword);
        worn.Armor->Complects = {complect(EPersonTarget::Demon, 4)};
        worn.RightWeapon->Complects = {complect(EPersonTarget::Demon, 9)};
        worn.LeftWeapon->Complects = {complect(EPersonTarget::Demon, 7)};
        worn.ClearCache();
        // The comparison is exact on purpose. Three parts are added as floats, and a sum just
        // under 12 would fall into the step below.
        EXPECT_EQ(worn.GetComplectBall(*demons), 12) << "a step begins there";
    }
}
