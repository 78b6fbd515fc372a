/*
 * Finds the name of the sound that belongs to a value of the game, by joining a folder, the
 * value's own name and an ending, or by a switch where the names don't match. Sounds with several
 * takes come back as a SoundChoice, whose Pick draws one; the others come back as a whole name,
 * and an empty name means silence. All runs the same functions over enums and over the tables of
 * fighters, weapons and heroes, so a renamed enumerator changes the name asked for and the name
 * listed together.
 */
#include "client/toolkit/audio/SoundNames.h"

#include <set>

#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/equipment/combat/FighterTables.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/util/EnumsExtensions.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    namespace
    {
        // The buff whose sound this one has.
        EBuff SoundingAs(EBuff buff)
        {
            using enum EBuff;
            // The first group keeps its own sound, and the cases after it borrow one from that
            // group: WeaponKara gives WeaponPower, so SoundOf answers "Buffs/WeaponPower". A buff
            // that ends up as None is silent.
            switch (buff)
            {
            case WeaponTelekinesis:
            case WeaponDiscardAll:
            case WeaponWall:
            case WeaponFearShot:
            case WeaponPower:
            case WeaponParasite:
            case WeaponHealByImmun:
            case WeaponAOEFear:
            case WeaponStars:
            case WeaponResistance:
            case WeaponTruestrike:
            case WeaponHeadShot:
            case WeaponOvercharge:
            case WeaponBackstab:
            case WeaponProtection: return buff;
            case WeaponPhantasm: return WeaponDiscardAll;
            case WeaponScreening:
            case WeaponCeramics: return WeaponWall;
            case WeaponVirus: return WeaponFearShot;
            case WeaponKara: return WeaponPower;
            case WeaponPenetration: return WeaponHealByImmun;
            case WeaponMastery: return WeaponStars;
            case WeaponGunner: return WeaponResistance;
            case WeaponBrakeShield: return WeaponOvercharge;
            // The range goes by the order of EBuff: a value inserted between these two ends takes
            // the sound of ArmorMetall as well.
            default: return buff >= ArmorMetall && buff <= ArmorCristallPlast ? ArmorMetall : None;
            }
        }

        // Collects names for SoundNames::All. The set drops repeats, which are common since many
        // values share a sound, and keeps the names sorted.
        struct NameList
        {
            std::set<std::string> Names;

            // A plain name becomes a choice without takes, so an empty one adds nothing.
            void Add(const std::string& name) { Add(SoundChoice{name}); }
            void Add(const SoundChoice& choice)
            {
                for (auto& name : choice.All())
                    Names.insert(std::move(name));
            }

            // E and Sound are deduced from the function given, unless it is overloaded; then the
            // caller has to spell them out. Sound may be a string or a SoundChoice, and the
            // matching Add takes it.
            template <class E, class Sound>
            void AddEach(Sound (*soundOf)(E))
            {
                for (const auto value : ValuesOf<E>())
                    Add(soundOf(value));
            }

            // There is no left hand here, so blocking and hurting give the fighter's own sounds;
            // those of shields come from the weapons in AddBattle.
            void AddFighter(const CombatProfile& fighter)
            {
                Add(SoundNames::AttackOf(fighter));
                Add(SoundNames::BlockOf(fighter, nullptr));
                Add(SoundNames::HurtOf(fighter, nullptr));
                Add(SoundNames::DeathOf(fighter));
            }

            void AddBattle()
            {
                CombatProfile fighter; // as that of a hero
                AddFighter(fighter);
                // Cleared after the first fighter is added, so the kinds below all give "Hurt/1"
                // and "Hurt/2" and differ in their battle sound alone.
                fighter.HurtSound.clear();
                for (const auto& kind : FighterTables::Kinds)
                {
                    fighter.BattleSound = kind.BattleSound;
                    AddFighter(fighter);
                }
                // The empty hand, which is not among the weapons.
                Add(SoundNames::AttackOf(nullptr));
                for (const auto& [id, weapon] : BaseWeaponTypes::Weapons())
                {
                    Add(SoundNames::AttackOf(&weapon));
                    // Adds nothing for a weapon that is not a shield.
                    Add(SoundNames::ShieldOf(&weapon));
                }
            }
        };
    }

    // Has to draw from the same numbers that All lists, 1 to Takes; it counts on Next leaving out
    // its upper bound.
    std::string SoundChoice::Pick() const
    {
        return Takes > 0 ? Name + std::to_string(Chance::Source().Next(1, Takes + 1)) : Name;
    }

    // Without takes this is the name itself, or nothing if the name is empty. With takes the bare
    // name is not listed: "UI/different_frame_" with 2 gives "UI/different_frame_1" and
    // "UI/different_frame_2".
    std::vector<std::string> SoundChoice::All() const
    {
        std::vector<std::string> names;
        if (Takes == 0 && !Name.empty())
            names.push_back(Name);
        for (int take = 1; take <= Takes; ++take)
            names.push_back(Name + std::to_string(take));
        return names;
    }

    // The line is an ending such as HeroVoiceMain and brings its own underscore, so nothing is put
    // between it and the hero.
    std::string SoundNames::VoiceOf(EMob hero, const std::string& line)
    {
        return "HeroVoice/" + NameOf(hero) + line;
    }

    std::string SoundNames::TakingOf(ETerraTrigger trigger)
    {
        return "Game/Triggers/Get/" + NameOf(trigger);
    }

    std::string SoundNames::SoundOf(EVisualEffect effect)
    {
        return "Effects/" + NameOf(effect);
    }

    // None has to become an empty string here, or silent buffs would ask for a sound called
    // "Buffs/None".
    std::string SoundNames::SoundOf(EBuff buff)
    {
        const auto sounding = SoundingAs(buff);
        return sounding == EBuff::None ? "" : "Buffs/" + NameOf(sounding);
    }

    // ---- buildings ----

    std::string SoundNames::ActivationOf(EBuilding building)
    {
        return "Build/" + NameOf(building) + "Activate";
    }

    // All landing capsules share the sound of EBuilding::Landing; any other building has one under
    // its own name.
    std::string SoundNames::WorkOf(EBuilding capsule)
    {
        return "Build/" + NameOf(EnumsExtensions::IsLanding(capsule) ? EBuilding::Landing : capsule) + "Work";
    }

    // Written out case by case because some buildings and their sounds are named differently:
    // SRadarTree plays SIrontree, and SBochka plays SBarrel. The unqualified names are constants
    // of SoundNames, not enumerators.
    std::string SoundNames::LoopOf(EBuilding building)
    {
        switch (building)
        {
        case EBuilding::Flag: return FlagRotation;
        case EBuilding::SAnalyzer: return SAnalyzer;
        case EBuilding::SFieldGenerator: return SFieldGenerator;
        case EBuilding::SHolograph: return SHolograph;
        case EBuilding::SModerator: return SModerator;
        case EBuilding::STerrainScanner: return STerrainScanner;
        case EBuilding::SUberGenerator: return EcoAmplifier;
        case EBuilding::SRadarTree: return SIrontree;
        case EBuilding::SSpherite: return SSpherite;
        case EBuilding::SEnrichment: return SEnrichment;
        case EBuilding::STeplica: return STeplica;
        case EBuilding::SBochka: return SBarrel;
        case EBuilding::SKuznica: return SKuznica;
        case EBuilding::SFabrika: return SFabrika;
        case EBuilding::SFixer: return SFixer;
        case EBuilding::SNormalizator: return SNormalizer;
        default: return "";
        }
    }

    // ---- fighters ----

    ESound SoundNames::GetSoundType(EWeapon weapon)
    {
        using enum EWeapon;
        // clang-format off
        switch (weapon)
        {
        case AggregatorDagger: case AggregatorSpear:                                     return ESound::Aggregator;
        case SonicDagger: case SonicSword:                                               return ESound::Sonic;
        case ChainSword:                                                                 return ESound::Chain;
        case ResonatorSword: case Flamberge:                                             return ESound::Resonator;
        case DiscAxe: case DiscSword:                                                    return ESound::Disc;
        case IonicSword:                                                                 return ESound::Ionic;
        case ZeroInverter: case Pointer: case Leveler: case Annihilator:                 return ESound::Sharp;
        case Punisher: case Swarm: case Mediator:                                        return ESound::Halberd;
        case Haze: case Prime: case Net:                                                 return ESound::Flat;
        case Membrane:                                                                   return ESound::LegendHack;
        case Lightning:                                                                  return ESound::Legend;
        case Pulsar: case Nekroptor: case Gladiator: case ShotgunDvach: case Caretaker:  return ESound::Vibrosav;
        case Manticore: case Goliath: case CyberDisk: case KvorshSphere: case Hook:      return ESound::Bayonet;
        case Chronograph:                                                                return ESound::Assault;
        case Cracker:                                                                    return ESound::Rockets;
        case Trimmer:                                                                    return ESound::Trimmer;
        case Voidshield:                                                                 return ESound::Voidshield;
        case Silencerod:                                                                 return ESound::Silencerod;
        case Wandoffeed:                                                                 return ESound::Wandoffeed;
        case Fieldgenerator:                                                             return ESound::Fieldgenerator;
        case Wavedistorner:                                                              return ESound::Wavedistorner;
        // A weapon without a case of its own sounds like a Wave, so a new one is heard without a
        // change here.
        default:                                                                         return ESound::Wave;
        }
        // clang-format on
    }

    // Special is a mark and not part of a name: such a fighter gets silence here.
    SoundChoice SoundNames::AttackOf(const CombatProfile& fighter)
    {
        if (fighter.BattleSound == Special)
            return {};
        return {MobsSounds + fighter.BattleSound + Attack};
    }

    SoundChoice SoundNames::AttackOf(const BaseWeaponType* weapon)
    {
        // The empty hand has one whole name, "Battle/Technology/None", without takes.
        if (!weapon)
            return {Technology + NameOf(ESound::None)};
        const bool isShot = weapon->AttackType == EAttackType::Ranged || weapon->AttackType == EAttackType::Magic;
        // Shots have a single sound, other attacks two takes: a SonicSword that is neither Ranged
        // nor Magic gives "Battle/Technology/Sonic1" or "Battle/Technology/Sonic2".
        return {Technology + NameOf(GetSoundType(weapon->Id)), isShot ? 0 : 2};
    }

    SoundChoice SoundNames::ShieldOf(const BaseWeaponType* left)
    {
        if (!left || !left->IsShield())
            return {};
        return {Shields + NameOf(GetSoundType(left->Id))};
    }

    // The order of the tests matters: a shield is heard even from a Special fighter, and Special
    // must be ruled out before its text can get into a name. A fighter without a battle sound
    // falls back on the two simple blocks.
    SoundChoice SoundNames::BlockOf(const CombatProfile& fighter, const BaseWeaponType* left)
    {
        if (left && left->IsShield())
            return ShieldOf(left);
        if (fighter.BattleSound == Special)
            return {};
        if (fighter.BattleSound.empty())
            return {SimpleBlock1, 2};
        return {MobsSounds + fighter.BattleSound + Block};
    }

    // A shield in the left hand sounds in place of the cry. Special is not looked at, since the
    // cry goes by HurtSound and not by BattleSound.
    SoundChoice SoundNames::HurtOf(const CombatProfile& fighter, const BaseWeaponType* left)
    {
        return left && left->IsShield() ? ShieldOf(left) : SoundChoice{Hurt + fighter.HurtSound, 2};
    }

    // Unlike the attack, a death is not silent for Special: it shares BattleDeathBug with fighters
    // that have no battle sound.
    std::string SoundNames::DeathOf(const CombatProfile& fighter)
    {
        if (fighter.BattleSound.empty() || fighter.BattleSound == Special)
            return BattleDeathBug;
        return MobsSounds + fighter.BattleSound + Death;
    }

    SoundChoice SoundNames::StepsOf(EMob mob)
    {
        return {MobSteps + NameOf(mob), 4};
    }

    std::vector<std::string> SoundNames::All()
    {
        NameList list;
// Takes the sound out of each row of both tables; the dots swallow the volume and the flag that
// only the interface rows have. Rows that name a constant, such as UpgradeBuilding, compile
// because this is a member of SoundNames.
#define ADD(Constant, Sound, ...) list.Add(Sound);
        NAMED_SOUNDS(ADD)
        INTERFACE_SOUNDS(ADD)
#undef ADD
        list.Add(MetalWindow());
        list.Add(Evasion());
        // PyratSteps and BaronSteps are the same text, so the set keeps their five takes once.
        for (const auto* steps : {SoundStep, CyborgSteps, PyratSteps, BaronSteps})
            list.Add(BossSteps(steps));
        // The lines are named here one by one because HeroVoices lacks the fight line.
        for (const auto& type : HeroTypeData::Heroes())
            for (const auto* line : {HeroVoiceLevel, HeroVoiceMain, HeroVoiceFight})
                list.Add(VoiceOf(type.Hero, line));
        list.AddEach(&TakingOf);
        // SoundOf is overloaded, so the enum has to be given for the compiler to choose one.
        list.AddEach<EVisualEffect, std::string>(&SoundOf);
        list.AddEach<EBuff, std::string>(&SoundOf);
        list.AddEach(&ActivationOf);
        list.AddEach(&WorkOf);
        list.AddEach(&LoopOf);
        list.AddEach(&StepsOf);
        list.AddBattle();
        return {list.Names.begin(), list.Names.end()};
    }
}
