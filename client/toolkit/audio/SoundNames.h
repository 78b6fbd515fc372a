#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/toolkit/audio/ESound.h"
#include "client/toolkit/audio/SoundTable.h"

namespace Trelvane::Common
{
    enum class EBuff : int;
    enum class EBuilding : int;
    enum class EMob : int;
    enum class ETerraTrigger : int;
    enum class EVisualEffect : int;
    enum class EWeapon : int;

    struct BaseWeaponType;
    struct CombatProfile;
}

namespace Trelvane::Client
{
    // A sound that may come in several takes, numbered from 1 on.
    struct SoundChoice
    {
        std::string Name; // empty: silence
        int Takes = 0;    // 0: the name is whole

        std::string Pick() const; // one at random
        std::vector<std::string> All() const;

        bool operator==(const SoundChoice&) const = default;
    };

    // Which sound belongs to what: names below "Audio/Sounds/". AudioCollection plays them.
    struct SoundNames
    {
#define NAME(Constant, Sound) static constexpr const char* Constant = Sound;
        NAMED_SOUNDS(NAME)
#undef NAME

        // Beginnings and ends of names.
        static constexpr const char* MobSteps = "Battle/Mobs/Steps/";
        static constexpr const char* SoundStep = "BossIroncon/IronStep";
        static constexpr const char* PyratSteps = "BossPirat/boss_pirates_steps";
        static constexpr const char* BaronSteps = PyratSteps;
        static constexpr const char* CyborgSteps = "BossCyborgSounds/CStep";
        static constexpr const char* MobsSounds = "Battle/Mobs/";
        static constexpr const char* Technology = "Battle/Technology/";
        static constexpr const char* Shields = "Battle/Technology/Shields/";
        static constexpr const char* Hurt = "Hurt/";
        static constexpr const char* SimpleBlock1 = "Battle/Simple/Block";
        static constexpr const char* SimpleEvasion = "Battle/Simple/Evasion";
        static constexpr const char* Attack = "Attack";
        static constexpr const char* Block = "Block";
        static constexpr const char* Death = "Death";
        static constexpr const char* HeroVoiceLevel = "_level_up";
        static constexpr const char* HeroVoiceMain = "_main";
        static constexpr const char* HeroVoiceFight = "_fight";
        static constexpr std::array HeroVoices{HeroVoiceLevel, HeroVoiceMain}; // what he says unasked

        static constexpr const char* Special = "Special"; // the battle sound of a fighter who plays his own

        static SoundChoice MetalWindow() { return {"UI/different_frame_", 2}; }
        static std::string VoiceOf(EMob hero, const std::string& line);
        static std::string TakingOf(ETerraTrigger trigger);
        static std::string SoundOf(EVisualEffect effect);
        static std::string SoundOf(EBuff buff); // empty for most

        // ---- buildings ----

        static std::string ActivationOf(EBuilding building);
        static std::string WorkOf(EBuilding capsule);
        static std::string LoopOf(EBuilding building); // of super buildings and the flag; else empty

        // ---- fighters; a weapon is none for an empty hand ----

        static ESound GetSoundType(EWeapon weapon);
        static SoundChoice AttackOf(const CombatProfile& fighter);
        static SoundChoice AttackOf(const BaseWeaponType* weapon);
        static SoundChoice ShieldOf(const BaseWeaponType* left); // silence unless it is one
        static SoundChoice BlockOf(const CombatProfile& fighter, const BaseWeaponType* left);
        static SoundChoice HurtOf(const CombatProfile& fighter, const BaseWeaponType* left);
        static SoundChoice Evasion() { return {SimpleEvasion, 3}; }
        static std::string DeathOf(const CombatProfile& fighter);
        static SoundChoice StepsOf(EMob mob);

        static std::string GetIronconeSteps() { return BossSteps(SoundStep).Pick(); }
        static std::string GetCyborgSteps() { return BossSteps(CyborgSteps).Pick(); }
        static std::string GetPyratSteps() { return BossSteps(PyratSteps).Pick(); }
        static std::string GetBaronSteps() { return BossSteps(BaronSteps).Pick(); }

        // Every name that can come of the above, for the game's values; sorted.
        static std::vector<std::string> All();

    private:
        static SoundChoice BossSteps(const char* name) { return {name, 5}; }
    };
}
