#pragma once

#include <array>
#include <optional>

#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/Primaries.h"

namespace Trelvane::Common
{
    struct Character;
    struct CharacteristicAdd;
    struct UseAbiCommand;

    // The six hero classes that a characteristic grows with, and what it drives.
    struct CharacteristicType
    {
        EParamType Type;
        std::array<EHeroClass, 6> Classes; // three of tier 1, two of tier 2, one of tier 3
        EParamType Skill;                  // the stake
        EParamType Fisik;                  // the physical stat

        int GetMaxCharacteristic(const Character& character) const; // that the hero's classes allow

        static const std::array<CharacteristicType, 6>& CharacteristicLines();
        static const CharacteristicType* Line(EParamType type); // nullptr, and a log line, for another stat
    };

    // One characteristic of a hero: a skill in percent, from which its value 1 to 7 follows, and a strength. Both
    // together are the hero's stake of that characteristic.
    struct Characteristic
    {
        EParamType Type = EParamType::None; // CharPower to CharWisdom
        int AbiUseCount = 0;                // ability uses since the last gain
        int Strenght = 0;                   // from classes
        int LvlStrenght = 0;                // from level choices
        int Percent = 0;

        FIELDS(Type, AbiUseCount, Strenght, LvlStrenght, Percent)

        static constexpr std::array<int, 8> BlockedProcents{0, 0, 6, 12, 18, 27, 36, 36}; // by value

        Characteristic() = default;
        explicit Characteristic(EParamType type) : Type(type) {}

        int Value() const { return GetValueBySkillPercent(Percent); }
        static int GetValueBySkillPercent(int skillPercent);
        int FullPercent() const { return Percent; }
        int FullStrenght() const { return Strenght + LvlStrenght; }
        int GetPercentXStrenght() const { return Percent * (FullStrenght() + 100); }
        int GetMaxValueBySkillPercent() const;
        const CharacteristicType* GetLine() const { return CharacteristicType::Line(Type); }
        bool CheсkTierForActiveClass(int from, int to, const Character& character,
                                     const CharacteristicType& type) const;
        int GetLimitSckillPersent(const Character& character) const; // that the active classes allow
        int GetValueLimit(const Character& character) const;
        float GetFisik(float multiplier) const { return static_cast<float>(Value() * 10 + 90) * multiplier; }
        int GetBlockedProcent() const { return BlockedProcents[static_cast<size_t>(Value())]; }
        int GetFreeProcent() const { return Percent - GetBlockedProcent(); }
        int GetTaerMod() const { return GetTaerModByPercent(Percent); } // ability uses for one gain
        static int GetTaerModByPercent(int skillPercent);
        static int GetCharacteristicChange(int skilBefore, int skillAfter);

        void SetSkillPercent(int skillPercent) { Percent = skillPercent; }
        void AddSkillPercent(int skillPercent) { Percent += skillPercent; }
        // When the value rises with it, the primaries that the hero has placed by levels give way to the new ones.
        CharacteristicAdd AddSkillPercent(int add, Character& character);
        // Counts the use of an ability, which now and then brings one percent.
        std::optional<CharacteristicAdd> UseAbility(Character& character, const UseAbiCommand& use);

        std::string ToString() const;
    };

    // What a skill gain brought.
    struct CharacteristicAdd
    {
        Common::Characteristic Characteristic;
        Ref<Common::Primaries> Primaries; // none when the value stayed

        FIELDS(Characteristic, Primaries)
    };
}
