/*
 * Dresses a hero, lets his CombatProfile calculate itself from characteristics, weapons, armor,
 * modules and extras, and compares the stats with sums written out by hand. The later tests use
 * the finished profile: they scale it by league and force, spread its durability over armor parts,
 * break and mend them, and copy it through BSON. Calculate overwrites the profile in place, so a
 * value needed for comparison is copied to a float before the next call. Calculate comes before
 * DistributeHp wherever both are used.
 */
#include "common/equipment/combat/CombatProfile.h"

#include "common/equipment/Dressing.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    namespace
    {
        // Returns a reference into the hero's own profile. With a temporary hero it is good just
        // until the end of the full expression, long enough to copy one number out.
        CombatProfile& Calculated(const Ref<Character>& hero, ECombatProfileCalc calc = ECombatProfileCalc::Full)
        {
            hero->CombatProfile->Calculate(hero.get(), calc);
            return *hero->CombatProfile;
        }
    }

    // Characteristics of value 1 and items without weight, anomaly or colour.
    TEST(CombatProfileTest, ANewHeroInPlainClothes)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        hero->Characteristics->Speed.Strenght = 100;
        hero->Characteristics->Speed.Percent = 10; // value 2
        auto& profile = Calculated(hero);
        const auto& common = profile.Common;
        EXPECT_FLOAT_EQ(common.TotalDurability.V, 200);
        EXPECT_FLOAT_EQ(common.Chest.V, 50);
        EXPECT_FLOAT_EQ(common.LeftLeg.P, 10);
        EXPECT_EQ(common.ArmorParts().size(), 6u);
        EXPECT_FLOAT_EQ(common.Critical.P, 10);
        // Without anomaly the factor is 1 - 25 / 83, about 0.699. The 100 points become 69.9, and
        // dividing by 20 brings them to the game's scale, about 3.49.
        EXPECT_FLOAT_EQ(common.Vision.V, 100 * (1 - 25.0f / 83) / 20);
        // Movement has its own divisor: 110 * 1.4667 = 161.3, and 161.3 / 30 is about 5.38.
        EXPECT_FLOAT_EQ(common.Movement.V, 110 * (1 + 700.0f / 1500) / 30);
        EXPECT_FLOAT_EQ(common.Immunity.V, 10);
        // Half of 5 on top of the base 5 gives 7.5, and the factor for a single sword makes it
        // 8.625.
        EXPECT_FLOAT_EQ(profile.Attack.MeleeAttack.V, (0.5f * 5 + 5) * 1.15f); // a single sword
        EXPECT_FLOAT_EQ(profile.Attack.AttackAngle.V, 180);
        EXPECT_FLOAT_EQ(profile.RightHand.MeleeDamage.V, 27);
        EXPECT_FLOAT_EQ(profile.RightHand.MeleeCriticalDamage.V, 27 * (1 + 1.6f));
        EXPECT_EQ(profile.Recover, ERecover::FromEqual);
        EXPECT_EQ(profile.WeaponCombination, EWeaponCombination::Sword);
        EXPECT_EQ(profile.Stage, ECombatProfileCalc::Full);

        const auto again = profile.Common.Movement.V;
        // A second calculation has to start from scratch; if it added to the previous result, the
        // movement would grow with each call.
        Calculated(hero);
        EXPECT_FLOAT_EQ(profile.Common.Movement.V, again);
    }

    TEST(CombatProfileTest, HandsCombine)
    {
        using enum EWeaponCombination;
        struct Case
        {
            EWeapon Right;
            std::optional<EWeapon> Left;
            EWeaponCombination Combination;
            // They multiply the base attack of 5, so 0.9 stands for an expected 4.5.
            float Melee, Ranged, Magic; // factors on the attacks
        };
        const float small = 1.05f;
        // An empty left hand goes with the two-handed weapons and the staff. Sword with rifle
        // appears in both orders, since the combination must not depend on which hand holds which.
        // For a two-handed rifle the factors multiply: 5 * 1.1 * 1.05 = 5.775.
        for (const auto& c : {Case{EWeapon::SonicSword, EWeapon::ChainSword, SwordSword, 1, 1, 1},
                              Case{EWeapon::SonicSword, EWeapon::Gladiator, SwordRiffle, 0.9f, 0.9f, 0.9f},
                              Case{EWeapon::Gladiator, EWeapon::SonicSword, SwordRiffle, 0.9f, 0.9f, 0.9f},
                              Case{EWeapon::SonicSword, EWeapon::Net, SwordStaff, 0.9f, 0.9f, 0.9f},
                              Case{EWeapon::Gladiator, EWeapon::Nekroptor, RiffleRiffle, 0.9f, 0.8f, 1},
                              Case{EWeapon::Net, EWeapon::Prime, StaffStaff, 0.9f, 1, 0.9f},
                              Case{EWeapon::Gladiator, EWeapon::Trimmer, RiffleShield, 1, 1, 1},
                              Case{EWeapon::Flamberge, {}, SwordTwoHand, 1, 1, 1},
                              Case{EWeapon::Manticore, {}, RiffleTwoHand, 1, 1.1f * small, 1},
                              Case{EWeapon::Haze, {}, Staff, 1, 1, 1.15f * small}})
        {
            const auto hero = DressedHero(c.Right, c.Left);
            const auto& profile = Calculated(hero);
            EXPECT_EQ(profile.WeaponCombination, c.Combination) << NameOf(c.Combination);
            EXPECT_FLOAT_EQ(profile.Attack.MeleeAttack.V, 5 * c.Melee) << NameOf(c.Combination);
            EXPECT_FLOAT_EQ(profile.Attack.RangeAttack.V, 5 * c.Ranged) << NameOf(c.Combination);
            EXPECT_FLOAT_EQ(profile.Attack.MagicAttack.V, 5 * c.Magic) << NameOf(c.Combination);
        }
        const auto mixed = DressedHero(EWeapon::SonicSword, EWeapon::Gladiator);
        // This call also fills the profile that the next line reads through the hero, so the order
        // of the two matters.
        EXPECT_FLOAT_EQ(Calculated(mixed).LeftHand.MeleeDamage.V, 0);
        EXPECT_GT(mixed->CombatProfile->LeftHand.RangeDamage.V, 0);
        const auto staffs = DressedHero(EWeapon::Net, EWeapon::Net);
        // With two staffs the right hand carries the ranged damage and the left one stays at 0.
        // The sum is 0.75 * 2 * 17 / 3 = 8.5, times 0.88 = 7.48.
        EXPECT_FLOAT_EQ(Calculated(staffs).RightHand.RangeDamage.V, 0.75f * 2 * 17.0f / 3 * 0.88f);
        EXPECT_FLOAT_EQ(staffs->CombatProfile->RightHand.RangeAttackRange.V, staffs->CombatProfile->Common.Vision.V);
        EXPECT_FLOAT_EQ(staffs->CombatProfile->LeftHand.RangeDamage.V, 0);
        EXPECT_GE(staffs->CombatProfile->RightHand.RangeCriticalDamage.V, 0.75f * 2 * 17.0f / 3 * 0.88f);
    }

    TEST(CombatProfileTest, ModulesAndComplectsRaiseStats)
    {
        const auto hero = DressedHero(EWeapon::Gladiator);
        // Copied as a number, because the calculation below writes into the same profile.
        const auto bare = Calculated(hero).Common.Vision.V;
        auto& armor = *hero->Equipment->Armor;
        armor.InsertModule(EModulePlace::Chest1, PlainModule(EModuleType::Acuter, 20));       // vision, points
        armor.InsertModule(EModulePlace::Chest2, PlainModule(EModuleType::GinVisor, 10));     // angle, percent
        armor.InsertModule(EModulePlace::Back1, PlainModule(EModuleType::HybolticArmlet, 7)); // critical chance
        armor.InsertModule(EModulePlace::Back2, PlainModule(EModuleType::HematoBreaker, 5));  // casing
        armor.InsertModule(EModulePlace::Back3, PlainModule(EModuleType::Holograph, 2));      // magazine
        // Adds a feature of strength 1 to the armor. A target limits it to one kind of opponent,
        // and None leaves it open to all.
        const auto complect = [&](EParamType id, EPersonTarget target)
        {
            auto feature = MakeRef<EquipmentComplect>(id);
            feature->Target = target;
            feature->X = 1;
            armor.Complects.push_back(feature);
        };
        complect(EParamType::ArmorBonus, EPersonTarget::Demon);
        complect(EParamType::RangeAttack, EPersonTarget::None);

        auto& profile = Calculated(hero);
        const float anomaly = (5.0f / 3 - 25) / 83; // the modules add to it
        EXPECT_GT(profile.Common.Vision.V, bare);
        // The points are added after the anomaly factor and before the division: 71.89 + 20 =
        // 91.89, and / 20 is about 4.59.
        EXPECT_FLOAT_EQ(profile.Common.Vision.V, (100 * (1 + anomaly) + 20) / 20);
        // A percent module multiplies: 180 * 1.1 = 198.
        EXPECT_FLOAT_EQ(profile.Attack.AttackAngle.V, 198);
        EXPECT_FLOAT_EQ(profile.Common.Critical.P, 7);
        // The casing module adds its 5 to the 10 a part has without modules.
        EXPECT_FLOAT_EQ(profile.Common.LeftLeg.P, 15);
        EXPECT_FLOAT_EQ(profile.RightHand.RangeHolder.V, 20);
        // A bonus against one kind of target goes to a list of its own instead of being mixed into
        // the general stats.
        ASSERT_EQ(profile.ArmorBonuses.size(), 1u);
        EXPECT_FLOAT_EQ(profile.ArmorBonuses[0].Coef, 0.9f);
        EXPECT_FLOAT_EQ(profile.Attack.RangeAttack.V, 5 * 1.05f * 1.15f);

        // The base stage leaves the modules out, so the 7 of critical chance disappears from the
        // same profile object.
        Calculated(hero, ECombatProfileCalc::Base);
        EXPECT_FLOAT_EQ(profile.Common.Critical.P, 0);
    }

    TEST(CombatProfileTest, AFasterAttackTakesLessTime)
    {
        const auto hero = DressedHero(EWeapon::SonicSword, EWeapon::Gladiator);
        // The declarators run from left to right, so the calculation for the first is finished
        // when the second reads the left hand.
        const float blow = Calculated(hero).Attack.AttackSpeed.V,
                    shot = hero->CombatProfile->LeftHand.RangeAttackSpeed.V;
        auto& armor = *hero->Equipment->Armor;
        // The speeds are stored as times, so a bonus divides them. Both 25 percent and the
        // fraction 0.25 give 1 / 1.25 = 0.8.
        armor.InsertModule(EModulePlace::Chest1, PlainModule(EModuleType::Knocker, 25)); // percent
        armor.InsertModule(EModulePlace::Chest2, PlainModule(EModuleType::PaleMask, 0.25f));
        auto& profile = Calculated(hero);
        EXPECT_FLOAT_EQ(profile.Attack.AttackSpeed.V, blow * 0.8f);
        EXPECT_FLOAT_EQ(profile.LeftHand.RangeAttackSpeed.V, shot * 0.8f);
    }

    TEST(CombatProfileTest, ExtrasBelongToTheirHand)
    {
        const auto hero = DressedHero(EWeapon::SonicSword, EWeapon::Gladiator);
        // The magazine extra stays with its weapon, 18 + 3 = 21 on the left and 0 + 1 on the
        // right. Vision belongs to the whole fighter, where 20 points are 20 / 20 = 1 on the
        // game's scale.
        hero->Equipment->LeftWeapon->Dops = {{EParamType::RangeHolder, 3}, {EParamType::BodyVision, 20}};
        hero->Equipment->RightWeapon->Dops = {{EParamType::RangeHolder, 1}};
        const float bare = Calculated(DressedHero(EWeapon::SonicSword)).Common.Vision.V;
        auto& profile = Calculated(hero);
        EXPECT_FLOAT_EQ(profile.RightHand.RangeHolder.V, 1);
        EXPECT_FLOAT_EQ(profile.LeftHand.RangeHolder.V, 21);
        EXPECT_FLOAT_EQ(profile.Common.Vision.V, bare + 1);

        // Adding as many shots as the weapon already has doubles the line, which makes the
        // expected pause exactly half.
        const auto shots = static_cast<float>(hero->Equipment->LeftWeapon->Type()->ShotsInLine);
        const float pause = profile.LeftHand.RangeAttackSpeed.V;
        hero->Characteristics->Speed.Strenght = 100;
        // Taken after the change of Speed, so that the two critical values compared below differ
        // by the extra alone.
        const float critical = Calculated(hero).LeftHand.RangeCriticalDamage.V;
        hero->Equipment->LeftWeapon->Dops = {{EParamType::RangeShotsInLine, shots}, {EParamType::CriticalMod, 0.5f}};
        Calculated(hero);
        EXPECT_FLOAT_EQ(profile.LeftHand.RangeAttackSpeed.V, pause / 2) << "twice as many in the same time";
        // The extra is a share of the ranged damage and not a flat number: 0.5 adds half of
        // RangeDamage.
        EXPECT_FLOAT_EQ(profile.LeftHand.RangeCriticalDamage.V, critical + 0.5f * profile.LeftHand.RangeDamage.V);

        const auto plain = profile.LeftHand.RangePereskok.V;
        hero->Equipment->LeftWeapon->Market = EMarketWeapon::FateInverter;
        EXPECT_GT(Calculated(hero).LeftHand.RangePereskok.V, plain);
    }

    TEST(CombatProfileTest, RatesTheHero)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        hero->KillCount = 99;
        hero->Level = 10;
        // The expected rating holds for armor without places for modules.
        for (const auto& part : hero->Equipment->Armor->ArmorParts)
            part->MaxModulesCount = 0;
        auto& profile = Calculated(hero);
        // (5 * 1.15 * 3 + 15) of the primaries and (600 - 500) / 2 of the body, 2 / 3 for the items, twice for the
        // level
        EXPECT_NEAR(profile.Common.CombatPotential.V, 82.25f * 2 / 3 * 2, 0.01f);
        // The rating of 109.67 is rounded to the nearest integer, not cut to 109.
        EXPECT_EQ(hero->CP, 110);

        hero->Equipment->RightWeapon->Sharpening = 50;
        Calculated(hero);
        // Sharpening by 50 adds half to the sword's share. As that share is half of the items, the
        // rating grows by a quarter: 109.67 * 1.25 = 137.08.
        EXPECT_EQ(hero->CP, 137); // the sword counts for half of the items
        EXPECT_THAT(profile.GetProfileCalcStages(), testing::HasSubstr("\t*\n"));
    }

    TEST(CombatProfileTest, KeepsItsStages)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        hero->Equipment->Armor->InsertModule(EModulePlace::Chest1, PlainModule(EModuleType::Sharper, 3));
        // SaveAll keeps the intermediate results as well as the final one.
        const auto& stages = Calculated(hero, ECombatProfileCalc::SaveAll).GetStages();
        ASSERT_EQ(stages.size(), 5u);
        // The last stage is the live profile itself and not a copy, so later changes to the
        // profile show up in it.
        EXPECT_EQ(stages[4].get(), hero->CombatProfile.get());
        // The module adds its 3 in the second stage, and the single sword's factor of 1.15 comes
        // in the fourth, giving 9.2.
        const float attacks[] = {5, 8, 8, 8 * 1.15f, 8 * 1.15f};
        for (size_t i = 0; i < stages.size(); ++i)
        {
            EXPECT_FLOAT_EQ(stages[i]->Attack.MeleeAttack.V, attacks[i]) << i;
            EXPECT_FLOAT_EQ(stages[i]->Common.Immunity.V, 10) << i; // on the game's scale
        }
        EXPECT_EQ(stages[1]->Stage, ECombatProfileCalc::Modules);
    }

    TEST(CombatProfileTest, RefusesWhoIsNotDressed)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        Calculated(hero);
        // The steps pile up on one hero and their order matters: the weapon has to be renamed
        // while it is still there. The vector of std::function is needed because each lambda has a
        // type of its own.
        for (const auto& undress :
             std::vector<std::function<void(CharacterEquipment&)>>{[](auto& worn) { worn.RightWeapon->Name = "Spoon"; },
                                                                   [](auto& worn) { worn.RightWeapon = nullptr; },
                                                                   [](auto& worn) { worn.Armor = nullptr; }})
        {
            undress(*hero->Equipment);
            Calculated(hero);
            // A refused calculation leaves the earlier result standing instead of a half-filled or
            // cleared profile.
            EXPECT_FLOAT_EQ(hero->CombatProfile->Common.TotalDurability.V, 200);
        }
    }

    TEST(CombatProfileTest, HandsOutAnyStat)
    {
        const auto hero = DressedHero(EWeapon::Gladiator, EWeapon::Nekroptor);
        auto& profile = Calculated(hero);
        EXPECT_EQ(profile.GetAllAttributes().size(), 77u);
        // Every value of the enum must lead to a stat, so a newly added EParamType without one
        // fails here by name.
        for (const auto type : ValuesOf<EParamType>())
            EXPECT_TRUE(profile.GetAttribute(type)) << NameOf(type);
        // Both ids lead to the magazines of both hands, so each magazine grows twice: 18 + 1 + 1 =
        // 20 on the right and 4 + 1 + 1 = 6 on the left.
        for (const auto type : {EParamType::RangeHolder, EParamType::Charger})
            profile.GetAttribute(type)->AddProfileValue(1);
        EXPECT_FLOAT_EQ(profile.RightHand.RangeHolder.V, 20);
        EXPECT_FLOAT_EQ(profile.LeftHand.RangeHolder.V, 6);
        profile.GetAttribute(EParamType::Durability)->AddProfileValue(10);
        EXPECT_FLOAT_EQ(profile.Common.RightLeg.V, 40);
        // The address is compared because callers change stats through this pointer; a copy would
        // swallow their changes.
        EXPECT_EQ(profile.GetAttribute(EParamType::MeleeAttackArea).get(), &profile.Attack.AttackArea);
        EXPECT_FLOAT_EQ(profile.GetAttribute(EParamType::Rarity)->GetValue(), -2);
        EXPECT_FLOAT_EQ(CombatProfile().GetAttribute(EParamType::CommonXp)->GetValue(), -1);
        // A profile with nothing filled in has no greatest stat and must say so with None.
        EXPECT_EQ(CombatProfile().GetMaxParam(), EParamType::None);
    }

    TEST(CombatProfileTest, GrowsWithLeagueAndForce)
    {
        // Builds a fighter whose stats are 1, so that after the call each stat shows its factor
        // directly.
        const auto fighter = []
        {
            CombatProfile profile;
            for (auto* atribute : {&profile.Attack.MeleeAttack, &profile.Common.TotalDurability,
                                   &profile.Common.CombatPotential, &profile.RightHand.RangeDamage})
                atribute->V = 1;
            profile.Common.Immunity.V = 20;
            return profile;
        };
        auto same = fighter(), enemy = fighter(), ally = fighter(), laser = fighter();
        // The league is shared by the whole process. It is set before each group of calls and put
        // back to 0 at the end, so that other tests don't inherit it.
        LeagueData::SetLeague(0);
        same.AddForceToEnemy(1, 0);
        LeagueData::SetLeague(1);
        enemy.AddForceToEnemy(3, 0);
        ally.AddForceToAlly(2, 20, 3);
        laser.AddForceToBuilding(EBuilding::DLaser, 2, 0, 9);
        LeagueData::SetLeague(0);

        // Force 1 in league 0 is the neutral point, where nothing changes.
        EXPECT_FLOAT_EQ(same.Attack.MeleeAttack.V, 1);
        EXPECT_FLOAT_EQ(enemy.Attack.MeleeAttack.V, 1.51632f);
        // The number equals 1.25 * 1.25 * 1.7. Attack and rating have factors of their own, so one
        // common multiplier would not do.
        EXPECT_FLOAT_EQ(enemy.Common.TotalDurability.V, 2.65625f);
        EXPECT_FLOAT_EQ(enemy.Common.CombatPotential.V, 1.2769f);
        // Worked out in double and narrowed at the end, as EXPECT_FLOAT_EQ compares floats.
        EXPECT_FLOAT_EQ(ally.RightHand.RangeDamage.V, static_cast<float>(1.58 * 1.7 * std::pow(1.12, 12)));
        EXPECT_FLOAT_EQ(laser.RightHand.RangeDamage.V, 1.8f * 1.7f);
    }

    TEST(CombatProfileTest, ForceRaisesTheBestPhysicalStat)
    {
        CombatProfile profile;
        auto& common = profile.Common;
        common.Vision.V = 4;
        common.Movement.V = 3;
        common.Immunity.V = 20;
        common.Charge.V = common.Initiative.V = 10;
        common.Stamina.V = 2;
        // The best stat is found on a common scale and not by the raw number. Vision is 4 * 20 =
        // 80 and movement 3 * 30 = 90, so movement is raised to 3.6 although immunity has the
        // larger raw value.
        profile.AddForceToMaxStat(1.2);
        EXPECT_FLOAT_EQ(common.Movement.V, 3.6f);
        EXPECT_FLOAT_EQ(common.GetFisicksSum(), 49.6f);
        // Mind is not a physical stat, and asking for it throws instead of returning a zero that
        // could pass for a real value.
        EXPECT_THROW((void)common.GetFisik100(EParamType::Mind), std::invalid_argument);
    }

    TEST(CombatProfileTest, BrokenPartsHinderTheFighter)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        const auto module = PlainModule(EModuleType::Sharper, 3);
        hero->Equipment->Armor->InsertModule(EModulePlace::LeftHand1, module);
        auto& profile = Calculated(hero);
        // The parts are set up for the race first, and the subscriptions to one of them follow.
        profile.DistributeHp(EPersonRace::Humanoid);
        auto& arm = *profile.GetArmorPart(EArmorPart::LeftHand);
        // Collects the events in one string, so that their order is checked along with their
        // number.
        std::string told;
        arm.OnDamageModules.Add([&](ArmorPartCombat& part) { told += NameOf(part.PartName) + " modules;"; });
        arm.OnDamage.Add([&](ArmorPartCombat& part) { told += part.IsDamaged ? "broken;" : "mended;"; });

        const float attack = profile.Attack.MeleeAttack.V;
        // A loss of 5 percent stays within the casing, so the module in this arm goes on working.
        arm.SetHp(arm.ProfileHp() * 0.95f); // casing 10
        profile.Common.ReCalcTotalDurability();
        EXPECT_FLOAT_EQ(profile.Attack.MeleeAttack.V, attack);
        arm.SetHp(0);
        // The tests call this after changing a part and before reading the totals that depend on
        // it.
        profile.Common.ReCalcTotalDurability();
        EXPECT_EQ(told, "LeftHand modules;broken;");
        EXPECT_LT(profile.Attack.MeleeAttack.V, attack); // without the module
        // Attack speed is a time, so a coefficient above 1 makes the fighter slower, while for
        // accuracy the harm is a coefficient below 1.
        EXPECT_FLOAT_EQ(profile.Attack.AttackSpeed.Coef, 1.45f);
        EXPECT_FLOAT_EQ(profile.LeftHand.RangeAccuracy.Coef, 0.55f);
        // The arm holds a tenth of the durability, 20 of 200.
        EXPECT_NEAR(profile.Common.TotalDurability.Coef, 0.9f, 1e-5);

        arm.Coef = 1;
        profile.Common.ReCalcTotalDurability();
        // Mending brings back the module's bonus and the coefficients in full, so the damage has
        // to be undone exactly and not merely approximately.
        EXPECT_FLOAT_EQ(profile.Attack.MeleeAttack.V, attack);
        EXPECT_FLOAT_EQ(profile.Attack.AttackSpeed.Coef, 1);
        EXPECT_FLOAT_EQ(profile.Common.GetHealthCoef(), 1);

        // A turret has one part, the chest, which takes the whole 200. Asking for another part
        // gives nullptr, which callers have to check.
        profile.DistributeHp(EPersonRace::Turret);
        EXPECT_EQ(profile.Common.ArmorParts().size(), 1u);
        EXPECT_EQ(profile.GetArmorPart(EArmorPart::Back), nullptr);
        EXPECT_FLOAT_EQ(profile.Common.Chest.V, 200);
    }

    // The server sends the hero anew while he fights.
    TEST(CombatProfileTest, OutlivesItsHero)
    {
        auto hero = DressedHero(EWeapon::SonicSword);
        // A second owner keeps the profile alive when the hero's reference is dropped.
        const auto kept = hero->CombatProfile;
        Calculated(hero);
        hero = nullptr;
        kept->DistributeHp(EPersonRace::Humanoid);
        // The chest holds 50 of 200, so losing it leaves 0.75. This has to work without reaching
        // for the hero.
        kept->Common.Chest.Coef = 0;
        kept->Common.ReCalcTotalDurability();
        EXPECT_FLOAT_EQ(kept->Common.TotalDurability.Coef, 0.75f);
        // The modules are counted through the hero, and -1 tells that he is gone, as distinct from
        // 0 working modules.
        EXPECT_FLOAT_EQ(kept->GetActiveModules(), -1);
    }

    TEST(CombatProfileTest, ACopyIsAnotherFighter)
    {
        const auto hero = DressedHero(EWeapon::SonicSword);
        auto& profile = Calculated(hero);
        profile.DistributeHp(EPersonRace::Humanoid);
        auto copy = *Serialization::FromBson<CombatProfile>(Serialization::ToBson(profile));
        EXPECT_FLOAT_EQ(copy.Common.Chest.V, 50);
        EXPECT_EQ(copy.RightHand.Weapon->Name, "SonicSword");
        copy.Common.LeftLeg.Coef = 0;
        // Passes the broken leg on to the movement. In a copy this must reach the copy's own
        // stats; links still leading to the source would slow the wrong fighter.
        copy.Common.LeftLeg.CheckDamaged();
        EXPECT_FLOAT_EQ(profile.Common.Movement.Coef, 1);
        copy.Common.Clear();
        EXPECT_FLOAT_EQ(copy.Common.Chest.V, 0);
        // Clear does not zero everything: the fury energy stands at 100 afterwards.
        EXPECT_FLOAT_EQ(copy.Common.FuryEnergy.V, 100);
        EXPECT_FLOAT_EQ(profile.Common.Chest.V, 50);
    }

    TEST(PersonEnergyTest, FallsBelowZeroForAWhile)
    {
        CombatProfile profile;
        profile.Common.DefaultEnergies();
        profile.Common.DefaultEnergiesCoef();
        profile.CalcCP();
        EXPECT_FLOAT_EQ(profile.Common.CombatPotential.Coef, 1.24f);

        profile.Common.IceShield.Coef = 0;
        // The object works on the profile's own stats, so its changes are read back from Common
        // below.
        PersonEnergy morale(profile.Common.IceShield, profile.Common.MoraleEnergy, EEnergy::Ice);
        morale.Add(-20);
        // The coefficient may go below zero, unlike the clamped changes of an ordinary stat.
        EXPECT_FLOAT_EQ(profile.Common.MoraleEnergy.Coef, -0.03f);
        EXPECT_FALSE(morale.Update(2, 0.25f));
        // The shield recovers by time and rate: 2 * 0.25 = 0.5.
        EXPECT_FLOAT_EQ(profile.Common.IceShield.Coef, 0.5f);
        // For display a negative energy counts as 0, so a bar never gets a negative length.
        EXPECT_FLOAT_EQ(morale.GetProcentToView(), 0);
        EXPECT_TRUE(morale.Update(14, 0));
        morale.Add(50);
        EXPECT_FALSE(morale.Update(1, 0));
        // The value swings between 0 and 1, being 0 at 1 and 2 and reaching 1 halfway. Naming
        // std::pair in the first element fixes the type for the others.
        for (const auto& [time, light] : {std::pair{1.0f, 0.0f}, {1.5f, 1.0f}, {2.0f, 0.0f}})
            EXPECT_FLOAT_EQ(PersonEnergy::GetSubZeroValue(time), light);
    }
}
