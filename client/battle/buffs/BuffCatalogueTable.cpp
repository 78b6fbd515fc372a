/*
 * Holds the fixed data of the buffs in one constant table, and finds a row by its id. A row
 * carries a function instead of a finished buff, so whoever reads it can create a fresh one for
 * each use. Rows are filled by position, so their values must follow the order of the fields in
 * Row, and a new field there shifts or defaults values here. The table lives as long as the
 * program, so a pointer from Find stays valid and can be kept.
 */
#include "client/battle/buffs/BuffCatalogue.h"
#include "client/battle/buffs/kinds/AreaBuffs.h"
#include "client/battle/buffs/kinds/ArmorBuffs.h"
#include "client/battle/buffs/kinds/ControlBuffs.h"
#include "client/battle/buffs/kinds/PushingWeaponBuffs.h"
#include "client/battle/buffs/kinds/TimedWeaponBuffs.h"
#include "client/battle/buffs/kinds/WeaponBuffs.h"

namespace Trelvane::Client
{
    namespace
    {
        using B = EBuff;
        using A = ESpecialAnimation;
        using V = EVisualEffect;
        using P = EeffectPos;
        // Short names keep a row to two lines. Renew stands for NewTime and Once for No;
        // WeaponPower alone uses Renew, and WeaponWall and DotDamageArea use Once. The rest take
        // Replace. In the distance column only WeaponParasite, with 3, and WeaponGrenade, with 15,
        // differ from 0.
        constexpr auto Replace = EBuffStack::Replace, Renew = EBuffStack::NewTime, Once = EBuffStack::No;
        // Type and immunity check are set separately. WeaponPhantasm and WeaponBackstab are Bad
        // and yet skip the check, while DotDamageArea is Good and has it, so neither column can be
        // derived from the other. Fast rows last from 0.1 to 3 seconds, Bad ones from 1 to 20, and
        // Good ones from 10 to 30 or for ever.
        constexpr auto Good = EBuffType::Buff, Bad = EBuffType::DeBuff, Fast = EBuffType::Fast;

        // Each instance is a plain function with the signature of Create, so its address can stand
        // in a constant table. The class must be constructible without arguments. Every call makes
        // a new object, so two carriers of the same buff do not share its state.
        template <class T>
        Ref<IBuff> New()
        {
            return MakeRef<T>();
        }

        // This class is built with two arguments, which New cannot pass, so it has a function of
        // its own with the same signature. It must stand above the table that names it.
        Ref<IBuff> Zone()
        {
            return MakeRef<BuffDotDamageArea>(5.0f, 1.0f);
        }

        // clang-format off
        constexpr BuffCatalogue::Row Rows[]{
            // kind, class, seconds, stacking, type, immunity check, pose, delay, distance, effects
            {B::WeaponTelekinesis, New<WeaponBuffTelekines>, 0.5f, Replace, Fast, false, A::WeaponTelekines, 0.8f, 0,
                {{{V::BuffTelekinesEffect, P::Weapon}}}},
            {B::WeaponPhantasm, New<WeaponPhantazm>, 10, Replace, Bad, false, A::WeaponSwordPhantazm, 0.5f, 0,
                {{{V::BuffPhantazm, P::Enemy}}}},
            {B::WeaponDiscardAll, New<WeaponDiscardAll>, 0.5f, Replace, Fast, false, A::WeaponDischarge, 0.3f, 0,
                {{{V::BuffDischargeEffect, P::Legs}}}},
            {B::WeaponWall, New<WeaponBuffBecomeWall>, 10, Once, Good, false, A::WeaponWall, 0.8f, 0,
                {{{V::BuffWallEffect, P::Legs}}}},
            {B::WeaponFearShot, New<WeaponBuffFearShoot>, 10, Replace, Good, false, A::WeaponActivateRifle, 0.8f, 0,
                {{{V::BuffFearShoot, P::PersistentWeapon}, {V::BuffRiflesBase, P::WeaponParent}}}},
            {B::WeaponPower, New<WeaponBuffPower>, 20, Renew, Good, false, A::WeaponActivateStuff, 0.8f, 0,
                {{{V::BuffPower, P::PersistentWeapon}, {V::None, P::Default}}}},
            {B::WeaponParasite, New<WeaponBuffParasite>, 5, Replace, Bad, true, A::Normal, 1, 3,
                {{{V::BuffParasiteEffect, P::PersistentLegs}, {V::ParasitBase, P::PersistentLegs}, {V::ParasitChainLoop, P::Enemy}}}},
            {B::WeaponHealByImmun, New<WeaponBuffHealByImmun>, 0.5f, Replace, Fast, false, A::WeaponActivateStuff, 0.8f, 0,
                {{{V::HealOnce, P::Body}}}},
            {B::WeaponVirus, New<WeaponBuffVirus>, 20, Replace, Bad, true, A::WeaponRifleShot, 0.5f, 0, {}},
            {B::WeaponAOEFear, New<WeaponBuffAOEFear>, 0.1f, Replace, Fast, false, A::WeaponSwordFear, 0.8f, 0,
                {{{V::BuffFearEffect, P::Legs}}}},
            {B::WeaponFear, New<BuffFear>, 10, Replace, Bad, true, A::Normal, 1, 0,
                {{{V::BuffFear, P::Enemy}}}},
            {B::WeaponScreening, New<WeaponBuffScreen>, 10, Replace, Good, false, A::WeaponActivateShield, 1, 0,
                {{{V::BuffScreeningEffect, P::PersistentBody}}}},
            {B::WeaponStars, New<WeaponBuffStars>, 0.5f, Replace, Fast, false, A::WeaponActivateStuff, 0.8f, 0,
                {{{V::BuffTelekinesEffect, P::Weapon}, {V::None, P::Default}}}},
            {B::WeaponResistance, New<WeaponBuffResistance>, 10, Replace, Good, false, A::WeaponActivateRifle, 1, 0,
                {{{V::BuffScreeningEffect, P::PersistentBody}}}},
            {B::WeaponCeramics, New<WeaponBuffCeramics>, 10, Replace, Good, false, A::WeaponActivateShield, 1, 0,
                {{{V::BuffKeramika, P::PersistentBody}}}},
            {B::WeaponTruestrike, New<WeaponBuffTruestrike>, 0.5f, Replace, Fast, false, A::WeaponSwordPhantazm, 0.5f, 0,
                {{{V::BuffBreakArmor, P::PersistentWeapon}}}},
            {B::WeaponHeadShot, New<WeaponBuffHedShot>, 3, Replace, Fast, false, A::WeaponRifleShot, 0.5f, 0,
                {{{V::BuffHeadShot, P::Weapon}}}},
            {B::WeaponPenetration, New<WeaponBuffPenetrating>, 10, Replace, Good, false, A::WeaponActivateStuff, 0.8f, 0,
                {{{V::BuffPenetration, P::PersistentWeapon}, {V::None, P::Default}}}},
            {B::WeaponOvercharge, New<WeaponBuffOverCharge>, 10, Replace, Good, false, A::WeaponSwordBufSelf, 1, 0,
                {{{V::BuffOvercharge, P::PersistentBody}}}},
            {B::WeaponMastery, New<WeaponBuffMasteri>, 30, Replace, Good, false, A::Normal, 1, 0,
                {{{V::BuffMastery, P::PersistentBody}}}},
            {B::WeaponBackstab, New<WeaponBuffBackstab>, 5, Replace, Bad, false, A::WeaponBackstab, 0.8f, 0,
                {{{V::BuffBackstab, P::Enemy}}}},
            {B::WeaponProtection, New<WeaponBuffProtection>, 10, Replace, Good, false, A::WeaponActivateShield, 1, 0,
                {{{V::BuffProtection, P::PersistentBody}}}},
            {B::WeaponBrakeShield, New<WeaponBuffShieldBreaker>, 10, Replace, Good, false, A::WeaponSwordBufSelf, 1, 0,
                {{{V::None, P::Default}, {V::BuffBreakArmor, P::PersistentWeapon}}}},
            {B::WeaponGunner, New<WeaponBuffGunner>, 20, Replace, Good, false, A::WeaponActivateRifle, 1, 0,
                {{{V::BuffGunner, P::PersistentWeapon}, {V::BuffRiflesBase, P::WeaponParent}}}},
            {B::WeaponKara, New<WeaponBuffKara>, 20, Replace, Good, false, A::WeaponActivateStuff, 0.8f, 0,
                {{{V::BuffKara, P::PersistentWeapon}, {V::None, P::Default}}}},
            {B::WeaponPsiWave, New<WeaponBuffWave>, 0.1f, Replace, Fast, false, A::WeaponPsiWave, 0.3f, 0,
                {{{V::BuffPsiWaveEffect, P::Legs}}}},
            {B::WeaponChopping, New<WeaponBuffChopping>, 0.1f, Replace, Fast, false, A::WeaponChopping, 0.5f, 0,
                {{{V::BuffSwordWave, P::CenterNoParent}}}},
            {B::WeaponGrenade, New<WeaponBuffGrenade>, 2, Replace, Fast, false, A::WeaponGrenade, 0.4f, 15,
                {{{V::BuffGrenadeMuzzle, P::Weapon}}}},
            {B::ArmorMetall, New<ArmorBuffMetall>, 20, Replace, Good, false, A::WeaponActivateArmor, 1, 0,
                {{{V::BuffArmorMetall, P::Legs}}}},
            {B::ArmorPlastmass, New<ArmorBuffPlastik>, 20, Replace, Good, false, A::WeaponActivateArmor, 1, 0,
                {{{V::BuffArmorPlastik, P::Legs}}}},
            {B::ArmorCristall, New<ArmorBuffCristall>, 20, Replace, Good, false, A::WeaponActivateArmor, 1, 0,
                {{{V::BuffArmorCrystal, P::Legs}}}},
            {B::ArmorMetalPlast, New<ArmorMetallPlastik>, 20, Replace, Good, false, A::WeaponActivateArmor, 1, 0,
                {{{V::BuffArmorMetallPlastik, P::PersistentBody}}}},
            {B::ArmorMetalCrist, New<ArmorBuffMetallCristal>, 20, Replace, Good, false, A::WeaponActivateArmor, 1, 0,
                {{{V::BuffArmorMetallCrystal, P::PersistentBody}}}},
            {B::ArmorCristallPlast, New<ArmorCristallPlastik>, 20, Replace, Good, false, A::WeaponActivateArmor, 1, 0,
                {{{V::BuffArmorCrystalPlastik, P::PersistentBody}}}},
            {B::DotDamageArea, Zone, PersonBuff::ForEver, Once, Good, true, A::Normal, 1, 0, {}},
            {B::DisableStun, New<BuffStun>, 1, Replace, Bad, true, A::Normal, 1, 0,
                {{{V::BuffFear, P::Enemy}}}},
        };
        // clang-format on
    }

    // Gives null for an id without a row, so the result must be tested before use. Looks left out
    // of a row are None at No, for which BuffEffectContainer::ShowEffect shows nothing. A look
    // written as None at Default is different: ShowEffect replaces None by the common BuffEffect
    // and ties it to the person.
    const BuffCatalogue::Row* BuffCatalogue::Find(EBuff id)
    {
        // Goes through the rows in order and compares the Id of each, so their order does not
        // matter as long as ids are unique; of two equal ones the first would win.
        const auto* row = std::ranges::find(Rows, id, &Row::Id);
        return row == std::end(Rows) ? nullptr : row;
    }
}
