/*
 * Builds the weapons, modules, armour and heroes that the equipment tests start from. Items come
 * from the same catalogues and constructors as elsewhere, then lose their complects and weight, so
 * that a test's numbers contain only what the test itself puts on. Each call returns a new object
 * that the test may change freely.
 */
#pragma once

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Common
{
    // A regular weapon of full quality, without features or weight of its own.
    inline Ref<BaseWeapon> PlainWeapon(EWeapon type)
    {
        auto weapon = BaseWeaponTypes::Type(type)->ToWeapon(ERarety::Regular, 100);
        weapon->Complects.clear();
        weapon->Anomality = weapon->Weight = 0;
        // The price is stored, so it is worked out again after the complects are gone.
        weapon->UpdatePrice();
        return weapon;
    }

    inline Ref<BaseModule> PlainModule(EModuleType type, float value)
    {
        auto module = BaseModuleTypes::CreateModule(type, ERarety::Regular);
        module->Complects.clear();
        // Replaces the value that the type and rarity gave, so a test can choose its own number.
        module->Value = value;
        module->Weight = 0;
        return module;
    }

    // A light armour of 200 durability, as plain as the weapons.
    inline Ref<BaseArmor> PlainArmor()
    {
        auto armor =
            MakeRef<BaseArmor>(EArmorType::Light, ERarety::Regular, 100, EArmorStructure::Metall, EHeroRace::Admar);
        armor->Complects.clear();
        armor->Anomality = armor->Weight = 0;
        for (const auto& part : armor->ArmorParts)
        {
            // Room for modules on every part lets tests insert them anywhere on the armour.
            part->MaxModulesCount = 4;
            part->Casing = 10;
        }
        return armor;
    }

    // A new hero with nothing but these on.
    inline Ref<Character> DressedHero(EWeapon right, std::optional<EWeapon> left = {})
    {
        auto hero = MakeRef<Character>();
        hero->Equipment->Armor = PlainArmor();
        hero->Equipment->RightWeapon = PlainWeapon(right);
        if (left)
            hero->Equipment->LeftWeapon = PlainWeapon(*left);
        return hero;
    }
}
