/*
 * Adds heroes to a player through NewHero, which carries a name, a hero type, a class and an
 * optional bonus. AddTo either returns the new character, who is then the current one, or an empty
 * result that leaves the player's list as it was.
 */
#include "common/player/heroes/NewHero.h"

#include <gtest/gtest.h>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/Player.h"

namespace Trelvane::Common
{
    using B = EStartHeroBonus;
    using C = EHeroClass;

    TEST(NewHeroTest, HeBeginsWithAWeaponOfTheChosenKind)
    {
        // The class stays Warrior in all rows, so the weapon follows from the hero and the bonus
        // alone.
        const struct
        {
            EMob Hero;
            B Bonus;
            EWeapon Right;
            bool HasLeft;
        } cases[] = {
            {EMob::Geox, B::RangedWeapon, EWeapon::Goliath, false}, // his own
            {EMob::Geox, B::MeleeWeapon, EWeapon::ResonatorSword, false},
            {EMob::Atrox, B::Null, EWeapon::Pointer, true},
            {EMob::Atrox, B::MagicWeapon, EWeapon::Pointer, true},
            {EMob::Atrox, B::RangedWeapon, EWeapon::Gladiator, false},
        };
        for (const auto& [type, bonus, right, hasLeft] : cases)
        {
            SCOPED_TRACE(NameOf(type) + " " + NameOf(bonus));
            Player player;
            const auto hero = NewHero{"Orm", type, C::Warrior, bonus}.AddTo(player);
            ASSERT_TRUE(hero);
            EXPECT_EQ(player.GetCurrentCharacter(), *hero);
            EXPECT_EQ((*hero)->Equipment->RightWeapon->Type()->Id, right);
            EXPECT_EQ((*hero)->Equipment->LeftWeapon != nullptr, hasLeft);
        }
    }

    TEST(NewHeroTest, WhatIsNotOnOfferOrHasNoRoomIsRefused)
    {
        Player player;
        ASSERT_TRUE((NewHero{"Orm", EMob::Geox, C::Judge}.AddTo(player)));
        // The first row differs from the Mira accepted below only in its name, which the hero
        // added above already bears.
        const NewHero refused[] = {
            {"Orm", EMob::Aila, C::Guard},
            {"Mira", EMob::Prisoner, C::Guard},
            {"Mira", EMob::Aila, C::None},
            {"Mira", EMob::Aila, C::Prophet}, // comes with levels
            {"Mira", EMob::Aila, C::Guard, B::RareWeapon},
        };
        for (const auto& hero : refused)
            EXPECT_FALSE(hero.AddTo(player)) << &hero - refused;
        EXPECT_TRUE((NewHero{"Mira", EMob::Aila, C::Guard}.AddTo(player)));
        // Two heroes fill the list. Apart from the name, this is the request that has just
        // succeeded.
        EXPECT_FALSE((NewHero{"Third", EMob::Aila, C::Guard}.AddTo(player)));
        EXPECT_EQ(player.Characters.size(), 2u);
    }
}
