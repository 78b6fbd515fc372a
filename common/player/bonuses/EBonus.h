#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Everything that works for the player once or for a while. The numbers from 101 to 169 are shared with EBuilding.
    ENUM(EBonus, int, None, Dron, Ally, UskorXpAlly = 5, UskorXpDron, UskorXpBuilding, UskorBuild, UskorTask, UskorUp,
         UskorDestroy, UskorBox, UskorTriggers, UskorDelivery, UskorDeliveryRestore, UskorAlly, UskorDron, UskorCitizen,
         UskorGold, Outline, B06Jetpack = 25, BDamageLaser, B01GapResistance, B02PositiveAnomaly, B04LandUpdateSphere,
         B08RaidShield, B09QuestScroll, B10SelfDestruction, B12TacticOutpost, B13TacticRadar, B14TacticHarvester,
         B15TacticPlant, B16Daylight, B17Avenger, B18ShockWave, B19CoverOfNight, BHealBuildings, BClearTriggers,
         BDestroyMany, BPrimanka, HealBox, Neuyaz, PPriestSeal = 70, PInventoryExpansion, PAuctionExpansion, PLootDelay,
         PLootGet, PDiplomaticPact, PLoyalistsForce, PAddCitizens, PAuctionExtendedList, PAuctionAdvertising,
         PStartrPackX2, PSecretKnowledge, PRaritySphere, PArtefact, PackDayRandom, PackElement, PackGold, PackArmor,
         PackWeapon, PackBox, PackD1, PackD2, PackD3, PackD4, ZBegin = 100, ZBox, ZPlate, ZProvod, ZHealer, ZBattery,
         ZStorage, ZFixator, ZTeleport, ZTransmitter, ZRelocator, ZTrap, SuperRnd = 149, SAnalyzer, SArmory,
         SFieldGenerator, SHolograph, SHowitzer, SMachineGun, SModerator, STerrainScanner, SUberGenerator, SRadarTree,
         SSpherite, SEnrichment, SCatapult, SBlackCube, STeplica, SBochka, SKuznica, SFabrika, SFixer, SNormalizator,
         ZEnd, FlagBox = 300, PackRnd = 500, Pack, PackGoodBox, Pack2X, PackOpen, PackSimulyants, PackLayer,
         PackSurprise, PackBuildsCost, PackBuildsArmor, PackReset, PackSimLimit, SelectCollection, SelectResource,
         PackEnd, TargetBegin = 550, TCaptureTerra, TAdd2Loyalists, TAdd4Builds, TBossHunt, TBuildTemplate,
         TCitizensNeeds, TData, TNabeg, TUpgrade, TCovcheg, TSearhTresure, TReverse, ProgressExp = 600, ProgressAP,
         ProgressDmg, DaylikXpAlly, DaylikXpDron, DaylikXpBuilding, POpenCraft, PAddNavik, D1ObstacleDestroyer = 650,
         D1EtherealElement, D1Amplifier, D1ExtraHammers, D1SatelliteArmor, D2ReagentAccelerator, D2SharingAccelerator,
         D2MinerAccelerator, D2RecruitmentAccelerator, D2DroneAccelerator, D3ForgeAccelerator, D3ArkAccelerator,
         D3HatchingAccelerator, D3BlackMarketAccelerator, D3ObeliskAccelerator, D4MarchThrow, D4VeilOfStealth,
         D4SquadRage, D4Nanostream, D4FleshRegeneration, StatAdder = 695, StatAdderGold, UniAura1 = 700, UniAura2,
         UniAura3, UniProk1, UniProk2, UniProk3, UniSharp1, UniSharp2, UniSharp3, UniSpec1, UniSpec2, UniSpec3, UniLuck,
         UniSeal, UniShikatu, Fial1 = 750, Fial2, Fial3, Fial4, Fial5, Fial6, RatingMain1 = 800, RatingMain2,
         RatingMain3, RatingSave1 = 810, RatingSave2, RatingSave3, RatingExplore1 = 820, RatingExplore2, RatingExplore3,
         UnlockBegin = 999, USturdySole, UHydrophobicTent, URitualBone, UQuarkLamp, UCrackGrenades, USporeBandages,
         UProtectiveVisor, UCloneblendPackage, UAntidoteSyringe, UAtomicCutter, UProteinKit, ULightAbsorbingCell,
         UArmogelSpray, UInformationTablet, UHaloMask, USpiceContainer, UDramMachine, UGravityContainers, UArmorPlates,
         UCompressedIce, UThermalMillstones, USaltPillar, UArmorPiercingCapacitor, UEnergyCore, UCyberAnalyzer,
         UOvercharger, UBiosensor, UPortableExtractors, UCarbonSynthesizer, UThermalBattery, UTorsionValve,
         UHalfLifeGenerator, UGravitron, USpectralEngine, UCorpuscles, UPsiSteel, UThermoGlue, UNanocells,
         UTransAbsorption, UTField, UCryptoMycelium, UGloEmitter, UArchiomorphy, UTemporalRuins, UTightCrystal,
         UHandOfOptimizers, USynergyNetwork, UHydroTanks, UPact, UDesertersGlyph, UTemporalDrone, UKratoTensors,
         UStasisSets, UnlockEnd, StartPiramida = 1200, Kristall, Teleport, Modules, Heart, Chariot, DroneKing,
         TimeSphere, EndPiramida = 1500, Crystals1, Crystals2, Crystals3, Crystals4, Crystals5, CurTrofeyBig,
         MarketerArmor)
}
