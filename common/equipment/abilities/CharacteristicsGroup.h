#pragma once

#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/abilities/ECharacteristic.h"

namespace Trelvane::Common
{
    // A hero's six characteristics, and the primary numbers that follow from them.
    struct CharacteristicsGroup
    {
        Characteristic Power{EParamType::CharPower};
        Characteristic Speed{EParamType::CharSpeed};
        Characteristic Intellect{EParamType::CharIntellect};
        Characteristic Endurance{EParamType::CharEndurance};
        Characteristic Dexterity{EParamType::CharDexterity};
        Characteristic Wisdom{EParamType::CharWisdom};
        Primaries LevelBonus; // stored, but read by no rule

        FIELDS(Power, Speed, Intellect, Endurance, Dexterity, Wisdom, LevelBonus)

        static const std::array<std::array<float, 8>, 3> CharacteristicsDesc; // by place in a sum and value

        std::array<Characteristic*, 6> GetPrimaryCharacteristics();
        std::array<const Characteristic*, 6> GetPrimaryCharacteristics() const;
        Characteristic& GetCharacteristic(ECharacteristic targetLine);

        Primaries GetPrimariesBase() const;
        Primaries GetPrimariesPool(const Character& character) const; // the most that the hero's classes allow
        static Primaries GetPrimariesBase(int power, int intellect, int wisdom, int speed, int dexterity,
                                          int endurance);
        static float GetCharacteristicSum(int c1, int c2, int c3);

        float GetStavkasCP() const;
        float GetCriticalModifier() const;
        float GetPercentSum() const;
        Characteristic* GetCharacteristicForRespawn(); // a random one that can lose a percent
        void CopyPrimary(const CharacteristicsGroup& source);
        static int GetValueByPercent(int skillPercent, int curValue); // never below the current value
        static int GetValueConstPos(std::span<const int> a, int value);
    };
}
