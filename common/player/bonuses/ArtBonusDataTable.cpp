/*
 * Maps artefact kinds to a base percentage in one table that all callers share.
 * ArtBonusData::GetArtBonusProcent looks a kind up here, and a kind without a row ends there in 0
 * and a warning. The figure is the one before rarity: ArtBonus::GetEffectMultipliler supplies a
 * factor that doubles with each rarity number up to Legend, so 3 percent with a factor of 4 comes
 * to 12.
 */
#include "common/player/bonuses/ArtBonusData.h"

// clang-format off
namespace Trelvane::Common
{
    using B = EBonus;

    // Hands out a reference to the table itself, not a copy. It stays valid until the program
    // destroys its statics, and being const it can only be read.
    const OrderedMap<EBonus, int>& ArtBonusData::ProgressCost()
    {
        // Being local to the function, the map is built on the first call, so the initialiser of
        // another static may use it as well, and the language lets only one thread build it. The
        // kinds that ArtBonusData::DrawKind picks from all have rows below 99.
        static const OrderedMap<EBonus, int> percents{
            {B::USturdySole,             2},
            {B::UHydrophobicTent,        3},
            {B::UCyberAnalyzer,          3},
            {B::UDesertersGlyph,         3},
            {B::UKratoTensors,           4},
            {B::UBiosensor,              5},
            {B::UOvercharger,            5},
            {B::UStasisSets,             5},
            {B::UTightCrystal,           10},
            {B::UGloEmitter,             1},
            {B::USynergyNetwork,         1},
            {B::UAntidoteSyringe,        99},
            {B::UArchiomorphy,           99},
            {B::UArmogelSpray,           99},
            {B::UArmorPiercingCapacitor, 99},
            {B::UArmorPlates,            99},
            {B::UAtomicCutter,           99},
            {B::UCarbonSynthesizer,      99},
            {B::UCloneblendPackage,      99},
            {B::UCompressedIce,          99},
            {B::UCorpuscles,             99},
            {B::UCrackGrenades,          99},
            {B::UCryptoMycelium,         99},
            {B::UDramMachine,            99},
            {B::UEnergyCore,             99},
            {B::UGravitron,              99},
            {B::UGravityContainers,      99},
            {B::UHalfLifeGenerator,      99},
            {B::UHaloMask,               99},
            {B::UHandOfOptimizers,       99},
            {B::UHydroTanks,             99},
            {B::UInformationTablet,      99},
            {B::ULightAbsorbingCell,     99},
            {B::UNanocells,              99},
            {B::UPact,                   99},
            {B::UPortableExtractors,     99},
            {B::UProtectiveVisor,        99},
            {B::UProteinKit,             99},
            {B::UPsiSteel,               99},
            {B::UQuarkLamp,              99},
            {B::URitualBone,             99},
            {B::USaltPillar,             99},
            {B::USpectralEngine,         99},
            {B::USpiceContainer,         99},
            {B::USporeBandages,          99},
            {B::UTemporalDrone,          99},
            {B::UTemporalRuins,          99},
            {B::UTField,                 99},
            {B::UThermalBattery,         99},
            {B::UThermalMillstones,      99},
            {B::UThermoGlue,             99},
            {B::UTorsionValve,           99},
            {B::UTransAbsorption,        99},
        };
        return percents;
    }
}
