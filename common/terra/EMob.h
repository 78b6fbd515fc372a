#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Every kind of fighter. The names are keys of the text tables and of model paths; two of them, of the jetset
    // guard and of the centipede, are spelled with one Cyrillic letter each: copy them, never retype them.
    ENUM(EMob, int, No, FractionLegat, FractionRefugee, FractionContrabandist, FractionLegatF = 5, FractionRefugeeF,
         FractionContrabandistF, AllyPrisoner = 9, AllyDroidX1, AllyDroidX2, AllyStalker, AllyIroncon, AllyHermit,
         AllyVenture, AllyBodyguard, AllyIronconChief, AllyPongo, AllyGuardsman, AllyReuter, AllyKnecht,
         AllySharpshooter, AllySapper, AllyGrenadier, AllyHalberd, AllyChaplain, AllyBrigand, AllyTramp, AllyDevastator,
         AllyHornguard, AllyDustman, AllyJetsеtGuard, AllyFusiler, AllyRover, AllyExtirpator, AllyWrecker, AllyWize,
         AllyDroidX100, AllyStormunit, AllyBatteringRam, AllyCracker, AllyEnd, GeneralArgus = 100, Capitan = 120,
         Maseru, DionKasiy, Kestedzhu, Sigrid, Harost, Verner, Antikvar, Sebero, Kaia, Anclam, Legimat, Cap3,
         BossCyborg = 200, BossBaron, BossIroncon, BossPirat, BossHedgehopper, BossKingBarb, BossKingBarbDog,
         BossRageEater, BossTemplar, BossSpider, BossCleanConductor, SpecTechnoMage = 250, SpecVarvar, BugWarrior = 300,
         BugShooter, BugMage, BugTank, BugBossJagger = 310, BugBossRocketman, BugBossSpider, Mahpella = 341, EnemyFly,
         EnemySparg = 350, EnemySparg2, EnemyBull, EnemyJumper, EnemyFrog, EnemyBugBogomol, EnemyFlyAnimal, EnemyWyvern,
         EnemyShellder, EnemyСentipede, EnemyBossDragon, EnemyBossFlea, EnemyBossCrum, EnemyBossSharp, EnemyPredator,
         EnemyPredator2, EnemyPredator3, EnemySpiderMantis, EnemyOctopus, EnemyBossCthulhu, DemonHenchman = 400,
         DemonFlyer, DemonPolzun, DemonBoss, DemonBug, Prisoner = 500, Geox, Glingor, Starstone, Aila, Atrox, CleanKing,
         Victor, WoodmanPhoenix, JohnOnefold, Karei, RihardVanHorn, Hermes, Loyalist = 600, Officer, EnemyOfficer,
         DronYellow = 607, DronRed, DronBlue, PPowerFence, PIonDrill, PEnergySplitter, PTechnicalUnit, PPhotonTrap,
         POxygenGenerator, PMatterIntegrator, PBionicBridge, PMolecularWorkshop, PHollowLighthouse, PHyperkernel,
         PBiofactory, PCommandModule, PObservatory, TerraTrap, TerraTurret, TerraZabor, Any = 1000, Player, MainPlayer,
         Building, DroidX3 = 2000, SpecCroc, Robot4, BossPirat2, Crystallit1, Crystallit2, Crystallit3, Crystallit4,
         Crystallit5, Konstatos = 2500, Marketer)
}
