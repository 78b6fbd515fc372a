/*
 * Holds the fixed table of heroes that a player can create and turns a row into a new Character. A
 * caller looks up a row by EMob, may change a copy of it, and calls Create on the result. Lookups
 * return references into constant data, so they stay valid for the whole run and nobody has to
 * free them.
 */
#include "common/player/heroes/HeroTypeData.h"

#include <algorithm>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/quests/persons/QuestPersonsList.h"

namespace Trelvane::Common
{
    namespace
    {
        using R = EHeroRace;
        using C = EHeroClass;
        using B = EStartHeroBonus;
        using A = EArmorType;
        using W = EWeapon;

        // clang-format off
        constexpr HeroType Rows[] = {
            {EMob::Geox,           R::Admar,     C::Ranger,    {B::LightArmor, B::RangedWeapon}, A::Light,  W::Goliath,         W::NoWeapon,    0},
            {EMob::Glingor,        R::Admar,     C::Enchanter, {B::LightArmor, B::RangedWeapon}, A::Medium, W::ResonatorSword,  W::Trimmer,     99},
            {EMob::Starstone,      R::Admar,     C::Hero,      {B::HeavyArmor, B::MeleeWeapon},  A::Heavy,  W::Flamberge,       W::NoWeapon,    99},
            {EMob::Aila,           R::Animit,    C::Guard,     {B::MiddleArmor, B::MagicWeapon}, A::Light,  W::ZeroInverter,    W::NoWeapon,    0},
            {EMob::Atrox,          R::Animit,    C::Duelist,   {B::HeavyArmor, B::MagicWeapon},  A::Medium, W::Pointer,         W::Silencerod,  99},
            {EMob::CleanKing,      R::Animit,    C::Leader,    {B::MiddleArmor, B::MagicWeapon}, A::Heavy,  W::Lightning,       W::SonicDagger, 99},
            {EMob::Victor,         R::Orthoprax, C::Warrior,   {B::HeavyArmor, B::MeleeWeapon},  A::Medium, W::SonicSword,      W::NoWeapon,    0},
            {EMob::JohnOnefold,    R::Orthoprax, C::Knight,    {B::HeavyArmor, B::MeleeWeapon},  A::Light,  W::AggregatorSpear, W::NoWeapon,    99},
            {EMob::WoodmanPhoenix, R::Orthoprax, C::Judge,     {B::MiddleArmor, B::MagicWeapon}, A::Heavy,  W::Mediator,        W::NoWeapon,    99},
            {EMob::Karei,          R::Terron,    C::Master,    {B::LightArmor, B::RangedWeapon}, A::Light,  W::Manticore,       W::NoWeapon,    0},
            {EMob::RihardVanHorn,  R::Terron,    C::Warlord,   {B::HeavyArmor, B::MeleeWeapon},  A::Medium, W::WaveHammer,      W::NoWeapon,    99},
            {EMob::Hermes,         R::Terron,    C::Warlok,    {B::MiddleArmor, B::MagicWeapon}, A::Heavy,  W::Punisher,        W::NoWeapon,    99},
        };

        // Stands in for an EMob that has no row. Its Hero is Geox, so the Hero field alone does
        // not tell it from the real Geox row; the class does, Warrior here and Ranger there.
        constexpr HeroType NoHero = {EMob::Geox, R::Admar, C::Warrior, {B::LightArmor, B::RangedWeapon}, A::Light, W::Goliath, W::NoWeapon, 0};
        // clang-format on
    }

    // Race, armour and weapons come from the row, but the class comes from the caller: the row's
    // own Class and Bonuses are not read here. The owner is not set either; NewHero::AddTo does
    // that afterwards.
    Ref<Character> HeroType::Create(const std::string& name, EHeroClass firstClass) const
    {
        constexpr int anyQuality = 0;
        // NoWeapon becomes a null reference, which is how an empty hand is stored. Geox, for
        // example, gets a Goliath on the right and null on the left.
        const auto weapon = [](EWeapon type) -> Ref<BaseWeapon>
        { return type == W::NoWeapon ? nullptr : BaseWeaponTypes::Type(type)->ToWeapon(ERarety::Regular, anyQuality); };

        auto hero = MakeRef<Character>();
        hero->Name = name;
        hero->HeroType = Hero;
        hero->RaceType = Race;
        hero->Bibirthdate = Times::Now;
        hero->AddClass(firstClass);
        // Each hero gets a CharacterDao object of his own, built from what the list gives for his
        // type.
        hero->Dao = MakeRef<CharacterDao>(QuestPersonsList::GetDao(Hero));
        // Equipment is written through without being created here, so it must already exist once
        // Character is constructed.
        hero->Equipment->Armor = MakeRef<BaseArmor>(Armor, ERarety::Regular, anyQuality, EArmorStructure::Metall, Race);
        hero->Equipment->RightWeapon = weapon(WeaponR);
        hero->Equipment->LeftWeapon = weapon(WeaponL);
        // Comes last, when the class, the Dao and the gear are all in place.
        hero->Update();
        return hero;
    }

    std::span<const HeroType> HeroTypeData::Heroes()
    {
        return Rows;
    }

    const HeroType& HeroTypeData::Prisoner()
    {
        return NoHero;
    }

    // Never fails: an unknown type yields the NoHero row. A caller that must refuse such types has
    // to check Heroes() first, as NewHero::IsOnOffer does.
    const HeroType& HeroTypeData::GetHeroType(EMob type)
    {
        const auto* row = std::ranges::find(Rows, type, &HeroType::Hero);
        return row == std::end(Rows) ? NoHero : *row;
    }
}
