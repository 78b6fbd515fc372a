#pragma once

// Everyone who fights without being a hero, in the order of the tables of their numbers.
// clang-format off
#define COMBAT_PROFILES(F) \
    /* Allies */                                                                                                  \
    F(AllyBatteringRam) F(AllyBodyguard) F(AllyBrigand) F(AllyChaplain) F(AllyCracker) F(AllyDevastator)          \
    F(AllyDroidX1) F(AllyDroidX100) F(AllyDroidX2) F(AllyDustman) F(AllyEnd) F(AllyExtirpator) F(AllyFusiler)     \
    F(AllyGrenadier) F(AllyGuardsman) F(AllyHalberd) F(AllyHermit) F(AllyHornguard) F(AllyIroncon)                \
    F(AllyIronconChief) F(AllyJetsеtGuard) F(AllyKnecht) F(AllyPongo) F(AllyReuter) F(AllyRover) F(AllySapper)    \
    F(AllySharpshooter) F(AllyStalker) F(AllyStormunit) F(AllyTramp) F(AllyVenture) F(AllyWize) F(AllyWrecker)    \
    /* Bosses */                                                                                                  \
    F(BossBaron) F(BossCleanConductor) F(BossCyborg) F(BossHedgehopper) F(BossIroncon) F(BossKingBarb)            \
    F(BossKingBarbDog) F(BossPirat) F(BossRageEater) F(BossSpider) F(BossTemplar)                                 \
    /* Bugs */                                                                                                    \
    F(BugBossJagger) F(BugBossRocketman) F(BugBossSpider) F(BugMage) F(BugShooter) F(BugTank) F(BugWarrior)       \
    /* Crystallites */                                                                                            \
    F(Crystallit1) F(Crystallit2) F(Crystallit3) F(Crystallit4) F(Crystallit5)                                    \
    /* Demons */                                                                                                  \
    F(DemonBoss) F(DemonBug) F(DemonFlyer) F(DemonHenchman) F(DemonPolzun)                                        \
    /* Enemies */                                                                                                 \
    F(EnemyBogomol) F(EnemyBossCthulhu) F(EnemyBossDragon) F(EnemyBossFlea) F(EnemyBossSharp) F(EnemyBossСrum)    \
    F(EnemyBull) F(EnemyFly) F(EnemyFlyAnimal) F(EnemyFrog) F(EnemyJumper) F(EnemyOctopus) F(EnemyPredator)       \
    F(EnemyPredator2) F(EnemyPredator3) F(EnemyRobotComandos) F(EnemyShellder) F(EnemySparg) F(EnemySparg2)       \
    F(EnemySpiderMantis) F(EnemyWyvern) F(EnemyСentipede)                                                         \
    /* Fraction fighters */                                                                                       \
    F(FractionContrabandist) F(FractionContrabandistF) F(FractionLegat) F(FractionLegatF) F(FractionRefuge)       \
    F(FractionRefugeF)                                                                                            \
    /* Named persons */                                                                                           \
    F(Konstatos) F(Mahpella)                                                                                      \
    /* Specialists */                                                                                             \
    F(SpecCapitan) F(SpecCroc) F(SpecMarketer) F(SpecMaseru) F(SpecTechnoMage) F(SpecVarvar)                      \
    /* Buildings, capsules and traps */                                                                           \
    F(BuildingAegis) F(BuildingAmplifier) F(BuildingAmplifierAcid) F(BuildingAmplifierExpl) F(BuildingDefault)    \
    F(BuildingDriodFarm) F(BuildingFlag) F(BuildingForceField) F(BuildingHarvester) F(BuildingLanding)            \
    F(BuildingLaser) F(BuildingMetalWall) F(BuildingOutpost) F(BuildingRadar) F(BuildingStronghold)               \
    F(BuildingTurret) F(BuildingTurretMinelayer) F(BuildingTurretRailgun) F(BuildingWall) F(BuildingZavod)        \
    F(SAnalyzer) F(SArmory) F(SBlackCube) F(SCatapult) F(SEnrichment) F(SFabrika) F(SFieldGenerator)              \
    F(SHolograph) F(SHowitzer) F(SKuznica) F(SMachineGun) F(SModerator) F(SPechka) F(SRadarTree) F(SSpherite)     \
    F(STeplica) F(STerrainScanner) F(SUberGenerator) F(TerraBunker) F(TerraCrystalStand) F(TerraEnergyCage)       \
    F(TerraEntrance) F(TerraFirePlace) F(TerraFlag) F(TerraGenerator) F(TerraMarket) F(TerraMiner) F(TerraRadar)  \
    F(TerraTrap) F(TerraTurret) F(TerraTurretWall) F(TerraWarehouse) F(TerraZabor) F(TerraZavod)                  \
    F(TransportShip) F(ZBattery) F(ZBox) F(ZFixator) F(ZHealer) F(ZPlate) F(ZProvod) F(ZRelocator) F(ZStorage)    \
    F(ZTeleport) F(ZTransmitter) F(ZTrap)
// clang-format on
