#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Abilities: those of the hero classes up to EndHero, those of other units from 1000 on.
    ENUM(EAbility, int, None, Morgenstern, Obsession, Discharge, Lava, Flame, Singe, Overcoming, Exchange, Devastation,
         Boiler, HardAttack, Lance, Obelisk, Astral, TrueStrike, Degradation, Harvest, Corruption, Vigilance, Barrier,
         Aegis, Demolition, Shake, Rejection, Hibernation, Luck, Mission, Duel, Absorption, Toss, Distribution,
         Retribution, Gank, Gambit, Untouchability, Contract, Deformation, AlphaCocoon, Resonance, GravityCloak,
         Phantom, Vortex, Beheading, Mounting, Cleave, Provocation, Restart, Sabotage, Enchantment, Elements, Channel,
         Fever, Speculum, Envy, Cloister, Anticipation, Feed, Entanglement, Growth, Bloom, Excalibur, Lag, Radiance,
         Misfire, DragonSlayer, Horn, Protospace, Viscosity, Transmutation, Acid, Midas, Dissolution, Gratitude, Shroud,
         Square, Chaos, Warder, Ostracism, Incisions, Simulation, Parry, Notch, Undermining, Guile, Ardor, Passion,
         Bonds, Bane, Multishot, Omen, Focus, Nutrition, Wraith, Catharsis, Mantra, SpiritualCall, Detente,
         Displacement, Chopping, Slasher, Cyclone, Strings, Hurdle, Distraction, Accomplice, Dispute, Sentence, Escape,
         Breeding, Infinity, Withering, Fear, Might, Vulture, Reconstruction, Hyperium, Transcendent, Stanos, Strike,
         Dash, Shreds, Selfhood, Gaps, Exposure, Field, Pentagram, Segmentation, Chromatization, Transaction, Sacrifice,
         ProtoFoam, Welding, Mimicry, Rudimentation, Hydromorph, ProtoSlurry, Stickiness, GenoSteal, Superiority,
         Attention, Shine, Penetration, ZeroScoring, Mythification, Hull, Bastion, Equalizer, Border, Impulse, EMP,
         Rashness, Digitization, Wreck, Samsara, TwinLag, Doppelganger, Jellyfish, Whistle, Morok, Thunder, Lightning,
         Crystals, PostMortem, Antinerf, Biohacking, LightningAcceleration, Technogenesis, Machine, AVR, Loophole, Roy,
         Clay, Planar, Retreat, Justice, Impression, Grain, RighteousAnger, Denunciation, Revenge, Dragon,
         HarvestSource, PowerWord, Bugle, Soleness, Chains, Solaris, Luster, Frustration, Phantasm, TimeStop, Flashback,
         Pillars, Kara, Prophecy, OrbitalStrike, Grimoire, Symbol, Word, Exile, Ritual, Gift, Asymmetry, Nihility,
         Spirit, Egregor, Abundance, Clarification, Insignia, Apocalypse, Missioner, Storm, Equilibrium, Peace,
         Deliverance, Rest, EndHero, КидокТопоров = 1000, ЯростьПоРадиусу, Прыжек, Укус, Воскрешение, ВзрывПоРадиусу,
         Проходка, ПерелетПоУровням, БомбаЕслиВрезаться, Жвалы, ВероятностьРазложения, Осушение, ПотеряУправления,
         Разложение, УдачнаяАтакаФиксирует, СнижениеРезистов25, ИгнорБрони, Невидимость, УбегаетЛечиться, Дведоставки,
         ДоставкаКрафт, Двакрафта, ВзрывПри20процентахжизни, ПрицельныйВыстрел, Опасение, ИзбегаетЛовушек, БонусБрони,
         ЦельАйронкона, Финт, Ускорение, Кокон, BossJaggerSpeed = 1500, BossRocketmanAcid, BossSpiderNet, Heal,
         IronconDomeAttack, IronconeLaserBeam, PirateRisen, IronconSpecial, PirateHeal, BossSharpSwarms, FleaAcid,
         CapFireSlash, KLightning = 5000, KPowerWave)
}
