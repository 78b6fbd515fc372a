/*
 * Looks heroes up by EMob and creates one from each row of Heroes(). A mob that is no hero still
 * gets a row, while the lookup of bosses comes back empty, so callers must test only the latter.
 */
#include "common/player/heroes/HeroTypeData.h"

#include <gtest/gtest.h>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/TerraBossTypeData.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Common
{
    TEST(HeroTypeDataTest, WhoIsNoHeroHasTheRowOfThePrisoner)
    {
        EXPECT_EQ(HeroTypeData::GetHeroType(EMob::Geox).Class, EHeroClass::Ranger);
        // The row for these mobs also names Geox as its hero. Only the class tells it from his own
        // row: Warrior here, Ranger there.
        for (const auto mob : {EMob::Prisoner, EMob::BugWarrior})
        {
            EXPECT_EQ(HeroTypeData::GetHeroType(mob).Hero, EMob::Geox);
            EXPECT_EQ(HeroTypeData::GetHeroType(mob).Class, EHeroClass::Warrior);
        }
        EXPECT_EQ(TerraBossTypeData::GetBossType(EMob::BossIroncon)->Targets.size(), 2u);
        EXPECT_FALSE(TerraBossTypeData::GetBossType(EMob::BugWarrior));
    }

    TEST(HeroTypeDataTest, EveryHeroCanSetOut)
    {
        for (const auto& type : HeroTypeData::Heroes())
        {
            const auto hero = type.Create("Ann", type.Class);
            EXPECT_EQ(hero->Classes, std::vector{type.Class});
            EXPECT_EQ(hero->Equipment->Armor->ArmorType, type.Armor);
            EXPECT_TRUE(hero->Equipment->RightWeapon);
            EXPECT_GT(hero->GetBaseCP(), 0) << NameOf(type.Hero);
        }
    }
}
