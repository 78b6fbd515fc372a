#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Every kind of building. ZBegin and End only mark ranges.
    ENUM(EBuilding, int, Landing, LandingStronghold, LandingDroidFarm, LandingAegis, TacticOutpost, TacticPlant,
         TacticRadar, TacticHarvester, Big, Flag, DTurret, DTurretB, DLaser, DLaserB, DStation, DStationB, DTrap,
         DTrapB, DRobot, DRobotB, EcoAmplifier, EcoPlate, EcoConcentrator, EcoConcentratorB, EcoEmitter, EcoEmitterB,
         EcoProtective, EcoProtectiveB, EcoRepair, EcoRepairB, Wall = 35, WallLaser, TerraTurret, TerraWall,
         BossWall = 50, BossWallStolb, BossTurret, BossFlag, BossCrystalStand, BossEntrance, BossFirePlace,
         BossGenerator, BossEnergyCage, ZBegin = 100, ZBox, ZPlate, ZProvod, ZHealer, ZBattery, ZStorage, ZFixator,
         ZTeleport, ZTransmitter, ZRelocator, ZTrap, SAnalyzer = 150, SArmory, SFieldGenerator, SHolograph, SHowitzer,
         SMachineGun, SModerator, STerrainScanner, SUberGenerator, SRadarTree, SSpherite, SEnrichment, SCatapult,
         SBlackCube, STeplica, SBochka, SKuznica, SFabrika, SFixer, SNormalizator, End, FlagBox = 300, FlagBuy,
         FlagSocial, FlagKey, Shrine1, Shrine2, Shrine3, TransportShip = 350, TerraRadar = 500, TerraWarehouse,
         TerraBunker, TerraZavod, TerraMarket, TerraMiner, EcoAmplifierExpl = 600, EcoAmplifierAcid, DForceField,
         DMetalWall, DTurretMinelayer, DTurretRailgun)

    ENUM(EBuildingGroup, int, LandingCapsules, Capsules, Defence, Upgrades, Flags, Walls, Objects, Bonus, Supers, Boss,
         Shrines, Terras)

    ENUM(EBuildingState, int, Normal, On, Build, Restore = 6, Off = 8)

    ENUM(EEnergyConsumer, int, No, Source, Consumer, SourceConsumer)

    // What is drawn on the ground under a building.
    ENUM(EDecal, int, None, Dummy, DummyFront, Wall, Turret, Eco, Capsule, Bonus, Super, Landing, LandingAegis,
         LandingStronghold, LandingDroidFarm, BossFlag, BossTurret, DecalTerraWall, Plate)
}
