#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Gifts for the start on a new map, opened by achievements.
    ENUM(EStartMapBonus, int, None, Mercenaries, SongOfRage, FightingSpirit, IncreasedDamage, MasterDiscruction,
         MasterExtermiation, SpecMelee, SpecMagic, SpecRanged, IncreasedHealth, LuckSmith, MasterDungeons,
         ImprovedAnnihilator, ScorchedEarth, ProfessionalSharpening, ProfessionalDisassembly, ImprovedPlant, PackDrones,
         Recconaisanse, Harvest, EffectiveInfrastructure, ProfessionalCraft, SurfaceStabilization, LongPlayedCapsule,
         MoreSupportsPods, AdditionalFragment, AdditionalGold, ExtraClone, HardyMercinaries, AcceleratedElements,
         EffectiveDeffense, StrongFences, UntouchedLands, AncientBosses, ExtendedRaid, LavishChests)
}
