/*
 * Holds three fixed tables that give a weapon, a mob or a building its shot and shot class. The
 * overloads of Of differ only in the table that they hand to Find, which returns a copy of the
 * matching entry or nothing. Nothing is an ordinary answer, and the callers act on it: natural
 * weapons fall back on the unit's race, and a held weapon becomes a melee one.
 */
#include "client/battle/turrets/weapons/WeaponShot.h"

namespace Trelvane::Client
{
    namespace
    {
        using S = EShot;
        using C = EShotClass;

        // The key's type is part of the row, so one search serves all three tables and an id of
        // the wrong kind does not compile.
        template <class Id>
        struct Row
        {
            // The key that Find compares.
            Id Of;
            // A row may leave out the class, which then stays None: Hook yields RangedHook with
            // None, KvorshSphere yields RangedKvorshSphere with StKvoshBeam.
            WeaponShot Shot;
        };

        // clang-format off
        constexpr Row<EWeapon> Weapons[]{
            {EWeapon::Caretaker,           {S::RangedCaretaker}},
            {EWeapon::Chronograph,         {S::RangedChronograph}},
            {EWeapon::Cracker,             {S::RangedCracker}},
            {EWeapon::CyberDisk,           {S::RangedCyberdisk}},
            {EWeapon::Gladiator,           {S::RangedGladiator}},
            {EWeapon::Goliath,             {S::RangedGoliath}},
            {EWeapon::Hook,                {S::RangedHook}},
            {EWeapon::KvorshSphere,        {S::RangedKvorshSphere,  C::StKvoshBeam}},
            {EWeapon::Manticore,           {S::RangedManticore}},
            {EWeapon::Nekroptor,           {S::RangedNekroptor}},
            {EWeapon::Pulsar,              {S::RangedPulsar}},
            {EWeapon::ShotgunDvach,        {S::RangedShotgunDvach,  C::StShotgun}},
            {EWeapon::Annihilator,         {S::MagicAnnihilator,    C::StAnnihilator}},
            {EWeapon::Haze,                {S::MagicHaze,           C::Direct}},
            {EWeapon::Leveler,             {S::MagicLeveler,        C::LightingVisible}},
            {EWeapon::Lightning,           {S::MagicLightning,      C::OneShot}},
            {EWeapon::Mediator,            {S::MagicMediator,       C::Lighting}},
            {EWeapon::Membrane,            {S::MagicMembrane}},
            {EWeapon::Net,                 {S::MagicNet}},
            {EWeapon::Pointer,             {S::MagicPointer}},
            {EWeapon::Prime,               {S::MagicPrime,          C::DirectPrime}},
            {EWeapon::Punisher,            {S::MagicPunisher}},
            {EWeapon::Swarm,               {S::MagicSwarm}},
            {EWeapon::ZeroInverter,        {S::MagicZeroInverter}},
        };

        // Mobs may borrow the shots of weapons, but the class belongs to the row and not to the
        // shot: MagicMediator comes with Lighting for the weapon Mediator and with None for
        // AllyWize.
        constexpr Row<EMob> Mobs[]{
            {EMob::AllyDevastator,         {S::RangedGoliath}},
            {EMob::AllyGrenadier,          {S::RangedCaretaker}},
            {EMob::AllyRover,              {S::AllyRover,           C::LightingVisible}},
            {EMob::AllySharpshooter,       {S::RangedManticore}},
            {EMob::AllyWize,               {S::MagicMediator}},
            {EMob::BossIroncon,            {S::MagicPunisher}},
            {EMob::BugBossRocketman,       {S::Mortir,              C::SimpleMortir}},
            {EMob::BugMage,                {S::BugPlasma}},
            {EMob::EnemyBossCthulhu,       {S::BugPlasma,           C::SpecAnimBullet}},
            {EMob::EnemyOctopus,           {S::BugOil}},
            {EMob::EnemySparg,             {S::BugOil}},
            {EMob::EnemySparg2,            {S::BossSharp}},
            {EMob::Mahpella,               {S::MagicMahapela,       C::Mahapela}},
            {EMob::SpecTechnoMage,         {S::MagicLighting,       C::Lighting}},
        };

        // The class matters beyond the flight, as WeaponShot::Fit picks extra parts by it:
        // LandingStronghold gets a beam and DLaser a laser. Two buildings may share a shot, as
        // TerraTurret and BossTurret do.
        constexpr Row<EBuilding> Buildings[]{
            {EBuilding::DLaser,            {S::TurretLaser,         C::TurretLaser}},
            {EBuilding::DTurretMinelayer,  {S::RangedShotgunDvach,  C::RotatingShotgunTurret}},
            {EBuilding::DTurretRailgun,    {S::RotatingLaser,       C::RotatingLaser}},
            {EBuilding::LandingStronghold, {S::RangedKvorshSphere,  C::Stronghold}},
            {EBuilding::SHowitzer,         {S::Mortir,              C::RotatingMortir}},
            {EBuilding::SMachineGun,       {S::RotatingTurret,      C::MachineGun}},
            {EBuilding::ZTransmitter,      {S::Flag,                C::Direct}},
            {EBuilding::TerraTurret,       {S::TerraTurret}},
            {EBuilding::BossTurret,        {S::TerraTurret}},
            {EBuilding::BossFlag,          {S::TerraTurretWall}},
        };
        // clang-format on

        template <class Id, size_t N>
        std::optional<WeaponShot> Find(const Row<Id> (&rows)[N], Id id)
        {
            // Goes from the top, so if an id stood in two rows the first would count. The end is
            // checked before the row is read.
            const auto* row = std::ranges::find(rows, id, &Row<Id>::Of);
            return row == std::end(rows) ? std::nullopt : std::optional(row->Shot);
        }
    }

    std::optional<WeaponShot> WeaponShot::Of(EWeapon weapon)
    {
        // A new weapon that shoots needs a row here; without one, xCombatController sets its
        // attack to melee, whatever its type says.
        return Find(Weapons, weapon);
    }

    std::optional<WeaponShot> WeaponShot::Of(EMob mob)
    {
        // Asked with the unit's own id, when it has no building data.
        return Find(Mobs, mob);
    }

    std::optional<WeaponShot> WeaponShot::Of(EBuilding building)
    {
        // Asked instead of the mob table, not before it: a building without a row goes straight to
        // the choice by race.
        return Find(Buildings, building);
    }
}
