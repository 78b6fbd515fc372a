/*
 * Builds the two unlock price tables, one keyed by mob for allies and one keyed by bonus for super
 * buildings and targets. Each row fills a BonusCostUnlock by position: Bonus1, Bonus2, Sum1, Sum2,
 * Lvl, IsRealised, Group. The GetBonusCostUnlock overloads search these tables and pass on
 * references to what they find, so the tables are built once and stay constant afterwards.
 */
#include "common/player/bonuses/BonusUnlockData.h"

// Two kinds of unlock bonuses, how many of each, the level, whether it is realised.
// clang-format off
namespace Trelvane::Common
{
    using B = EBonus;
    using G = EUnlockGroup;

    // Every ally here is realised and belongs to the Allies group, so rows differ just in bonuses,
    // sums and level. AllyBatteringRam, for example, takes 5 UTorsionValve, 7 UCyberAnalyzer and
    // level 56. Apart from the two droids at level 0, each even level from 2 to 60 is used by
    // exactly one ally; a new or moved row has to take a free level if that one-by-one progression
    // is to hold.
    const OrderedMap<EMob, BonusCostUnlock>& BonusUnlockData::MobCost()
    {
        // The sums come in two patterns, 5 and 7 or 10 and 10. The allies at levels 2 to 12 and
        // AllyTramp at 34 take 10 and 10, the others 5 and 7. Sum1 belongs to Bonus1 and Sum2 to
        // Bonus2, so swapping the two bonuses of a 5 and 7 row changes the price. All three
        // numbers are plain ints, and the compiler will not notice if they are put in the wrong
        // order. Some bonuses serve several rows: UGloEmitter is asked for by AllyChaplain (5),
        // AllyHermit (10) and AllyStalker (10), 25 in total.
        static const OrderedMap<EMob, BonusCostUnlock> prices{
            {EMob::AllyBatteringRam, {B::UTorsionValve,      B::UCyberAnalyzer,          5,  7,  56, true, G::Allies}},
            {EMob::AllyBodyguard,    {B::UArmorPlates,       B::USporeBandages,          10, 10, 10, true, G::Allies}},
            {EMob::AllyBrigand,      {B::UArchiomorphy,      B::ULightAbsorbingCell,     5,  7,  32, true, G::Allies}},
            {EMob::AllyChaplain,     {B::UGloEmitter,        B::UProteinKit,             5,  7,  30, true, G::Allies}},
            {EMob::AllyCracker,      {B::UHalfLifeGenerator, B::UOvercharger,            5,  7,  60, true, G::Allies}},
            {EMob::AllyDevastator,   {B::UTightCrystal,      B::UInformationTablet,      5,  7,  36, true, G::Allies}},
            {EMob::AllyDroidX1,      {B::UOvercharger,       B::USturdySole,             5,  7,  0,  true, G::Allies}},
            {EMob::AllyDroidX100,    {B::UCarbonSynthesizer, B::UArmorPiercingCapacitor, 5,  7,  54, true, G::Allies}},
            {EMob::AllyDroidX2,      {B::UBiosensor,         B::UHydrophobicTent,        5,  7,  0,  true, G::Allies}},
            {EMob::AllyDustman,      {B::USynergyNetwork,    B::USpiceContainer,         5,  7,  40, true, G::Allies}},
            {EMob::AllyExtirpator,   {B::UTemporalDrone,     B::UCompressedIce,          5,  7,  48, true, G::Allies}},
            {EMob::AllyFusiler,      {B::UPact,              B::UGravityContainers,      5,  7,  44, true, G::Allies}},
            {EMob::AllyGrenadier,    {B::UTField,            B::UAntidoteSyringe,        5,  7,  26, true, G::Allies}},
            {EMob::AllyGuardsman,    {B::UCorpuscles,        B::UQuarkLamp,              5,  7,  16, true, G::Allies}},
            {EMob::AllyHalberd,      {B::UCryptoMycelium,    B::UAtomicCutter,           5,  7,  28, true, G::Allies}},
            {EMob::AllyHermit,       {B::UGloEmitter,        B::UCompressedIce,          10, 10, 6,  true, G::Allies}},
            {EMob::AllyHornguard,    {B::UHandOfOptimizers,  B::UHaloMask,               5,  7,  38, true, G::Allies}},
            {EMob::AllyIroncon,      {B::UStasisSets,        B::UBiosensor,              10, 10, 4,  true, G::Allies}},
            {EMob::AllyIronconChief, {B::UInformationTablet, B::UArmogelSpray,           10, 10, 12, true, G::Allies}},
            {EMob::AllyJetsеtGuard,  {B::UHydroTanks,        B::UDramMachine,            5,  7,  42, true, G::Allies}},
            {EMob::AllyKnecht,       {B::UThermoGlue,        B::USporeBandages,          5,  7,  20, true, G::Allies}},
            {EMob::AllyPongo,        {B::USpectralEngine,    B::URitualBone,             5,  7,  14, true, G::Allies}},
            {EMob::AllyReuter,       {B::UPsiSteel,          B::UCrackGrenades,          5,  7,  18, true, G::Allies}},
            {EMob::AllyRover,        {B::UCyberAnalyzer,     B::UArmorPlates,            5,  7,  46, true, G::Allies}},
            {EMob::AllySapper,       {B::UTransAbsorption,   B::UCloneblendPackage,      5,  7,  24, true, G::Allies}},
            {EMob::AllySharpshooter, {B::UNanocells,         B::UProtectiveVisor,        5,  7,  22, true, G::Allies}},
            {EMob::AllyStalker,      {B::UGloEmitter,        B::UHydrophobicTent,        10, 10, 2,  true, G::Allies}},
            {EMob::AllyStormunit,    {B::UThermalBattery,    B::UEnergyCore,             5,  7,  58, true, G::Allies}},
            {EMob::AllyTramp,        {B::UAtomicCutter,      B::UDramMachine,            10, 10, 34, true, G::Allies}},
            {EMob::AllyVenture,      {B::UStasisSets,        B::UDramMachine,            10, 10, 8,  true, G::Allies}},
            {EMob::AllyWize,         {B::UStasisSets,        B::USaltPillar,             5,  7,  52, true, G::Allies}},
            {EMob::AllyWrecker,      {B::UKratoTensors,      B::UThermalMillstones,      5,  7,  50, true, G::Allies}},
        };
        // Returns the static map by reference, so a row taken from it stays valid after the call,
        // and callers need no copy of their own.
        return prices;
    }

    // Super buildings and targets share this map, and Group is what tells them apart in a row:
    // kinds starting with S carry Buildings, those starting with T carry Targets. All twelve
    // targets of EBonus have a row. Of the super buildings SNormalizator has none, so asking for
    // its price gives the empty one.
    const OrderedMap<EBonus, BonusCostUnlock>& BonusUnlockData::ProgressCost()
    {
        // The level is either 0 or 13. The six rows that take 10 and 10 (SEnrichment, SFabrika,
        // SFieldGenerator, SFixer, SKuznica, SRadarTree) are all at level 0 and not realised; the
        // rest take 5 and 7. Five targets ask for the same pair, UCompressedIce and UHydroTanks:
        // TAdd2Loyalists, TAdd4Builds, TCaptureTerra, TCitizensNeeds and TUpgrade. Together they
        // call for 25 and 35 of them, so a change to how these two are handed out touches all
        // five. IsRealised is set row by row and does not follow from the level: SArmory is
        // realised at 0, TData at 13.
        static const OrderedMap<EBonus, BonusCostUnlock> prices{
            {B::SAnalyzer,       {B::USturdySole,             B::UCarbonSynthesizer, 5,  7,  13, false, G::Buildings}},
            {B::SArmory,         {B::UQuarkLamp,              B::UHalfLifeGenerator, 5,  7,  0,  true,  G::Buildings}},
            {B::SBlackCube,      {B::USpiceContainer,         B::UTemporalRuins,     5,  7,  13, false, G::Buildings}},
            {B::SBochka,         {B::URitualBone,             B::UTorsionValve,      5,  7,  0,  true,  G::Buildings}},
            {B::SCatapult,       {B::UHaloMask,               B::UArchiomorphy,      5,  7,  13, false, G::Buildings}},
            {B::SEnrichment,     {B::UTightCrystal,           B::UTField,            10, 10, 0,  false, G::Buildings}},
            {B::SFabrika,        {B::UKratoTensors,           B::UCarbonSynthesizer, 10, 10, 0,  false, G::Buildings}},
            {B::SFieldGenerator, {B::UKratoTensors,           B::USturdySole,        10, 10, 0,  false, G::Buildings}},
            {B::SFixer,          {B::USynergyNetwork,         B::UPsiSteel,          10, 10, 0,  false, G::Buildings}},
            {B::SHolograph,      {B::USporeBandages,          B::USpectralEngine,    5,  7,  13, false, G::Buildings}},
            {B::SHowitzer,       {B::UProtectiveVisor,        B::UCorpuscles,        5,  7,  0,  true,  G::Buildings}},
            {B::SKuznica,        {B::USynergyNetwork,         B::UOvercharger,       10, 10, 0,  false, G::Buildings}},
            {B::SMachineGun,     {B::UCloneblendPackage,      B::UPsiSteel,          5,  7,  13, false, G::Buildings}},
            {B::SModerator,      {B::UAntidoteSyringe,        B::UThermoGlue,        5,  7,  13, false, G::Buildings}},
            {B::SRadarTree,      {B::USpectralEngine,         B::UTemporalRuins,     10, 10, 0,  false, G::Buildings}},
            {B::SSpherite,       {B::UArmogelSpray,           B::UCryptoMycelium,    5,  7,  0,  false, G::Buildings}},
            {B::STeplica,        {B::UHydrophobicTent,        B::UThermalBattery,    5,  7,  0,  true,  G::Buildings}},
            {B::STerrainScanner, {B::UAtomicCutter,           B::UNanocells,         5,  7,  13, false, G::Buildings}},
            {B::SUberGenerator,  {B::UProteinKit,             B::UTransAbsorption,   5,  7,  13, true,  G::Buildings}},
            {B::TAdd2Loyalists,  {B::UCompressedIce,          B::UHydroTanks,        5,  7,  0,  true,  G::Targets}},
            {B::TAdd4Builds,     {B::UCompressedIce,          B::UHydroTanks,        5,  7,  0,  true,  G::Targets}},
            {B::TBossHunt,       {B::UArmorPiercingCapacitor, B::UTemporalDrone,     5,  7,  0,  true,  G::Targets}},
            {B::TBuildTemplate,  {B::UCyberAnalyzer,          B::UStasisSets,        5,  7,  0,  true,  G::Targets}},
            {B::TCaptureTerra,   {B::UCompressedIce,          B::UHydroTanks,        5,  7,  0,  true,  G::Targets}},
            {B::TCitizensNeeds,  {B::UCompressedIce,          B::UHydroTanks,        5,  7,  0,  false, G::Targets}},
            {B::TCovcheg,        {B::UThermalMillstones,      B::UPact,              5,  7,  13, false, G::Targets}},
            {B::TData,           {B::UGravityContainers,      B::UHandOfOptimizers,  5,  7,  13, true,  G::Targets}},
            {B::TNabeg,          {B::UArmorPlates,            B::USynergyNetwork,    5,  7,  13, true,  G::Targets}},
            {B::TReverse,        {B::UEnergyCore,             B::UKratoTensors,      5,  7,  13, true,  G::Targets}},
            {B::TSearhTresure,   {B::USaltPillar,             B::UDesertersGlyph,    5,  7,  13, true,  G::Targets}},
            {B::TUpgrade,        {B::UCompressedIce,          B::UHydroTanks,        5,  7,  13, true,  G::Targets}},
        };
        // As a local static the map is built on the first call, and the language makes concurrent
        // first calls wait for it, so it does not depend on the initialisation order of other
        // globals.
        return prices;
    }
}
