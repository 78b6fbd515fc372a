#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The kinds of armour module.
    ENUM(EModuleType, int, None, AltInhibitor, BastionShell, NanoThreshold, EtherealCharger, EssenceOfCalhoine,
         InertBlocker, ReflexReader, Samozorine, Skewer, CargoConverter, Acuter, SynthFibers, MioDresser, HadronShell,
         SacredToken, AnabolicRepeater, MassBooster, HybolticArmlet, LiptonicGenerator, WaveArmlet, VoidGenerator,
         AimLocker, MistgunicArc, RudeStriker, ReaktoplastProsthesis, AltCrypper, PsiScreed, Banshee, NicksBalancer,
         QuantumVisor, GinVisor, SteroidCharger, ElasticMembranes, AgregateChain, KvisionicArmlet, NuclidicArmlet,
         Knocker, LiptonicSprayer, HematoBreaker, CNSBooster, Beiser, TracerGlove, Ricketsin, BallisticCuirass,
         MonomerScanner, GapNeedle, Casher, NeuroSpinner, SplashNumerator, PracsCorset, Flamer, PaleMask,
         VoidConstructor, Mark, Holograph, QuarkReloder, PhantomAccelerator, Colony, Indloder, Devastator, RapidStorm,
         Sharper, TachyonPulsar, WillAmplifier, KineticCatcher, ReflectiveLens, PsiBalancer, TestHP, Cage, Doubler,
         Regener, Teleporter, Exper)

    // A module that was changed for good.
    ENUM(ESpecModule, int, None, Oskvernenniy)
}
