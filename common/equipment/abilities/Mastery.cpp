/*
 * Computes a hero's mastery attributes and energy use from level, boss points, skills and modules.
 * The four attribute getters differ in the boss points, type and divisor they hand to Make, which
 * does the shared table lookup.
 */
#include "common/equipment/abilities/Mastery.h"

#include <array>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Common
{
    namespace
    {
        // By boss points. The 4 and the 55 stand in the rules as they are.
        constexpr std::array<float, 9> ModBossPoint{1, 1.2f, 1.3f, 1, 4, 1, 55, 1.7f, 2};

        // By hero level, each for two levels.
        constexpr std::array CommonAbv{158,  158,  173,  191,  210,  231,  254,  279,  307, 338, 372,
                                       409,  450,  495,  544,  598,  658,  724,  797,  876, 964, 1060,
                                       1166, 1283, 1411, 1552, 1708, 1878, 2066, 2273, 2500};

        Atribute Make(EParamType type, int bossPoints, int level, float divisor)
        {
            // Level 10 with 2 boss points gives 1.3 * 231 = 300.3, and with divisor 55 the second
            // number is 5.46. The tables cover boss points 0 to 8 and levels up to 61; beyond that
            // at throws.
            const float value = ModBossPoint.at(static_cast<size_t>(bossPoints)) *
                                static_cast<float>(CommonAbv.at(static_cast<size_t>(level / 2)));
            return Atribute(type, value, value / divisor);
        }
    }

    Atribute Mastery::GetWillpower(const Character& character)
    {
        return Make(EParamType::MindWillpower, character.BossPoints.WillpowerBossPoints, character.Level, 55);
    }

    Atribute Mastery::GetImprovements(const Character& character)
    {
        return Make(EParamType::BodyImprovements, character.BossPoints.ImprovmentsBossPoints, character.Level, 50);
    }

    Atribute Mastery::GetAdaptability(const Character& character)
    {
        return Make(EParamType::Adaptability, character.BossPoints.AdaptabilityBossPoints, character.Level, 55);
    }

    Atribute Mastery::GetEndurance(const Character& character)
    {
        return Make(EParamType::Adaptability, character.BossPoints.EnduranceBossPoints, character.Level, 55);
    }

    float Mastery::EnergyComsuption(const Character& character)
    {
        // The result is a factor that starts at 1 for a hero without skills and module capacity; a
        // sum of 200 makes it 1.5. GetPercentSum returns a float, so the division keeps its
        // fraction.
        return (character.Characteristics->GetPercentSum() + character.Equipment->GetModulesCapacity()) / 400 + 1;
    }
}
