/*
 * Offers one static function without arguments for each fighter, building or trap, and the caller
 * chooses by naming it. The struct holds no data, so no instance is needed. Whatever depends on
 * the battle is set by the caller on the profile it receives, which lives as long as some Ref to
 * it does. The functions stand in groups, and within a group they are sorted by name.
 */
#pragma once

#include "base/Ref.h"

namespace Trelvane::Common
{
    // Naming the type is enough for the declarations below. Code that reads or changes a profile
    // has to include the full definition itself.
    struct CombatProfile;

    // Builds the combat profile of every fighter that is not a hero, as it is in the first league and without force.
    // Each call makes a new one for the caller to change.
    struct CombatProfiles
    {
        // Allies
        static Ref<CombatProfile> AllyBatteringRam();
        static Ref<CombatProfile> AllyBodyguard();
        static Ref<CombatProfile> AllyBrigand();
        static Ref<CombatProfile> AllyChaplain();
        static Ref<CombatProfile> AllyCracker();
        static Ref<CombatProfile> AllyDevastator();
        // The three droids are separate functions. Sorting is by text and not by number, which
        // puts X100 before X2.
        static Ref<CombatProfile> AllyDroidX1();
        static Ref<CombatProfile> AllyDroidX100();
        static Ref<CombatProfile> AllyDroidX2();
        static Ref<CombatProfile> AllyDustman();
        static Ref<CombatProfile> AllyEnd();
        static Ref<CombatProfile> AllyExtirpator();
        static Ref<CombatProfile> AllyFusiler();
        static Ref<CombatProfile> AllyGrenadier();
        static Ref<CombatProfile> AllyGuardsman();
        static Ref<CombatProfile> AllyHalberd();
        static Ref<CombatProfile> AllyHermit();
        static Ref<CombatProfile> AllyHornguard();
        // The ironcon has three profiles: this one, the chief below and BossIroncon among the
        // bosses. The side a fighter is on is chosen through the name, as no argument tells it.
        static Ref<CombatProfile> AllyIroncon();
        static Ref<CombatProfile> AllyIronconChief();
        // The second e of this name is a Cyrillic letter. Copy the name when calling it, since the
        // same word typed in Latin letters is another identifier.
        static Ref<CombatProfile> AllyJetsеtGuard();
        static Ref<CombatProfile> AllyKnecht();
        static Ref<CombatProfile> AllyPongo();
        static Ref<CombatProfile> AllyReuter();
        static Ref<CombatProfile> AllyRover();
        static Ref<CombatProfile> AllySapper();
        static Ref<CombatProfile> AllySharpshooter();
        static Ref<CombatProfile> AllyStalker();
        static Ref<CombatProfile> AllyStormunit();
        static Ref<CombatProfile> AllyTramp();
        static Ref<CombatProfile> AllyVenture();
        static Ref<CombatProfile> AllyWize();
        static Ref<CombatProfile> AllyWrecker();

        // Bosses
        static Ref<CombatProfile> BossBaron();
        static Ref<CombatProfile> BossCleanConductor();
        static Ref<CombatProfile> BossCyborg();
        static Ref<CombatProfile> BossHedgehopper();
        static Ref<CombatProfile> BossIroncon();
        static Ref<CombatProfile> BossKingBarb();
        // The dog has a profile apart from BossKingBarb, so a battle with both takes two calls.
        static Ref<CombatProfile> BossKingBarbDog();
        static Ref<CombatProfile> BossPirat();
        static Ref<CombatProfile> BossRageEater();
        // BugBossSpider in the next group is another function, and the prefix tells them apart.
        static Ref<CombatProfile> BossSpider();
        static Ref<CombatProfile> BossTemplar();

        // Bugs
        static Ref<CombatProfile> BugBossJagger();
        // Bosses of bugs, demons and enemies stand in their own groups. Going through the Boss
        // names above does not cover them all.
        static Ref<CombatProfile> BugBossRocketman();
        static Ref<CombatProfile> BugBossSpider();
        static Ref<CombatProfile> BugMage();
        static Ref<CombatProfile> BugShooter();
        static Ref<CombatProfile> BugTank();
        static Ref<CombatProfile> BugWarrior();

        // Crystallites
        static Ref<CombatProfile> Crystallit1();
        // The number belongs to the name, so code that has it as a value needs its own switch or
        // table over the five functions.
        static Ref<CombatProfile> Crystallit2();
        static Ref<CombatProfile> Crystallit3();
        static Ref<CombatProfile> Crystallit4();
        static Ref<CombatProfile> Crystallit5();

        // Demons
        static Ref<CombatProfile> DemonBoss();
        static Ref<CombatProfile> DemonBug();
        static Ref<CombatProfile> DemonFlyer();
        static Ref<CombatProfile> DemonHenchman();
        static Ref<CombatProfile> DemonPolzun();

        // Enemies
        static Ref<CombatProfile> EnemyBogomol();
        static Ref<CombatProfile> EnemyBossCthulhu();
        static Ref<CombatProfile> EnemyBossDragon();
        static Ref<CombatProfile> EnemyBossFlea();
        static Ref<CombatProfile> EnemyBossSharp();
        // The C after Boss is a Cyrillic letter, which also explains why the name sorts behind
        // EnemyBossSharp.
        static Ref<CombatProfile> EnemyBossСrum();
        static Ref<CombatProfile> EnemyBull();
        static Ref<CombatProfile> EnemyFly();
        static Ref<CombatProfile> EnemyFlyAnimal();
        static Ref<CombatProfile> EnemyFrog();
        static Ref<CombatProfile> EnemyJumper();
        static Ref<CombatProfile> EnemyOctopus();
        static Ref<CombatProfile> EnemyPredator();
        // The first predator has no number, so a name built from a number has to treat 1 as a
        // special case. The same goes for EnemySparg.
        static Ref<CombatProfile> EnemyPredator2();
        static Ref<CombatProfile> EnemyPredator3();
        static Ref<CombatProfile> EnemyRobotComandos();
        static Ref<CombatProfile> EnemyShellder();
        static Ref<CombatProfile> EnemySparg();
        static Ref<CombatProfile> EnemySparg2();
        static Ref<CombatProfile> EnemySpiderMantis();
        static Ref<CombatProfile> EnemyWyvern();
        // The C here is Cyrillic too, and so the name comes last in its group.
        static Ref<CombatProfile> EnemyСentipede();

        // Fraction fighters
        static Ref<CombatProfile> FractionContrabandist();
        // Each of the three fractions has a pair of functions, with and without the final F, and
        // the caller decides between them.
        static Ref<CombatProfile> FractionContrabandistF();
        static Ref<CombatProfile> FractionLegat();
        static Ref<CombatProfile> FractionLegatF();
        static Ref<CombatProfile> FractionRefuge();
        static Ref<CombatProfile> FractionRefugeF();

        // Named persons
        static Ref<CombatProfile> Konstatos();
        // The two names in this group have no common prefix, so a search by prefix passes them by.
        static Ref<CombatProfile> Mahpella();

        // Specialists
        static Ref<CombatProfile> SpecCapitan();
        static Ref<CombatProfile> SpecCroc();
        static Ref<CombatProfile> SpecMarketer();
        static Ref<CombatProfile> SpecMaseru();
        static Ref<CombatProfile> SpecTechnoMage();
        static Ref<CombatProfile> SpecVarvar();

        // Buildings, capsules and traps
        static Ref<CombatProfile> BuildingAegis();
        // This group mixes several prefixes, and the same word can stand behind more than one:
        // BuildingRadar, SRadarTree and TerraRadar are three functions.
        static Ref<CombatProfile> BuildingAmplifier();
        static Ref<CombatProfile> BuildingAmplifierAcid();
        static Ref<CombatProfile> BuildingAmplifierExpl();
        // Nothing in this struct falls back to this profile by itself; a caller that wants it for
        // an unknown building has to ask for it.
        static Ref<CombatProfile> BuildingDefault();
        static Ref<CombatProfile> BuildingDriodFarm();
        static Ref<CombatProfile> BuildingFlag();
        static Ref<CombatProfile> BuildingForceField();
        static Ref<CombatProfile> BuildingHarvester();
        static Ref<CombatProfile> BuildingLanding();
        static Ref<CombatProfile> BuildingLaser();
        static Ref<CombatProfile> BuildingMetalWall();
        static Ref<CombatProfile> BuildingOutpost();
        static Ref<CombatProfile> BuildingRadar();
        static Ref<CombatProfile> BuildingStronghold();
        // Turrets have five profiles, three here and two under Terra.
        static Ref<CombatProfile> BuildingTurret();
        static Ref<CombatProfile> BuildingTurretMinelayer();
        static Ref<CombatProfile> BuildingTurretRailgun();
        static Ref<CombatProfile> BuildingWall();
        static Ref<CombatProfile> BuildingZavod();
        static Ref<CombatProfile> SAnalyzer();
        static Ref<CombatProfile> SArmory();
        static Ref<CombatProfile> SBlackCube();
        static Ref<CombatProfile> SCatapult();
        static Ref<CombatProfile> SEnrichment();
        static Ref<CombatProfile> SFabrika();
        static Ref<CombatProfile> SFieldGenerator();
        static Ref<CombatProfile> SHolograph();
        static Ref<CombatProfile> SHowitzer();
        static Ref<CombatProfile> SKuznica();
        static Ref<CombatProfile> SMachineGun();
        static Ref<CombatProfile> SModerator();
        static Ref<CombatProfile> SPechka();
        static Ref<CombatProfile> SRadarTree();
        static Ref<CombatProfile> SSpherite();
        static Ref<CombatProfile> STeplica();
        static Ref<CombatProfile> STerrainScanner();
        static Ref<CombatProfile> SUberGenerator();
        static Ref<CombatProfile> TerraBunker();
        static Ref<CombatProfile> TerraCrystalStand();
        static Ref<CombatProfile> TerraEnergyCage();
        static Ref<CombatProfile> TerraEntrance();
        static Ref<CombatProfile> TerraFirePlace();
        static Ref<CombatProfile> TerraFlag();
        static Ref<CombatProfile> TerraGenerator();
        static Ref<CombatProfile> TerraMarket();
        static Ref<CombatProfile> TerraMiner();
        static Ref<CombatProfile> TerraRadar();
        // ZTrap at the end of the group is a separate function.
        static Ref<CombatProfile> TerraTrap();
        static Ref<CombatProfile> TerraTurret();
        static Ref<CombatProfile> TerraTurretWall();
        static Ref<CombatProfile> TerraWarehouse();
        static Ref<CombatProfile> TerraZabor();
        static Ref<CombatProfile> TerraZavod();
        static Ref<CombatProfile> TransportShip();
        static Ref<CombatProfile> ZBattery();
        static Ref<CombatProfile> ZBox();
        static Ref<CombatProfile> ZFixator();
        static Ref<CombatProfile> ZHealer();
        static Ref<CombatProfile> ZPlate();
        static Ref<CombatProfile> ZProvod();
        static Ref<CombatProfile> ZRelocator();
        static Ref<CombatProfile> ZStorage();
        static Ref<CombatProfile> ZTeleport();
        static Ref<CombatProfile> ZTransmitter();
        // A new fighter needs its declaration in the fitting group and a definition in a source
        // file; without the latter a call compiles but does not link.
        static Ref<CombatProfile> ZTrap();
    };
}
