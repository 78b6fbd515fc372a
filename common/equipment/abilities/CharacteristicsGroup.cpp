/*
 * Works out a hero's primary numbers and skill totals from the six characteristics. Values from 1
 * to 7 are weighted through CharacteristicsDesc, summed in threes, then blended in pairs into
 * attack and defence or mind and body. The same formula serves the current values and the highest
 * ones the classes allow. The list of the six members is the shared base for lookup, totals,
 * copying and the random choice.
 */
#include "common/equipment/abilities/CharacteristicsGroup.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    // The 28 between 12 and 24 is known; heroes have been reckoned with it from the start.
    const std::array<std::array<float, 8>, 3> CharacteristicsGroup::CharacteristicsDesc{{
        {0, 0, 5, 10, 15, 22.5f, 30, 45},
        {0, 0, 4, 8, 12, 28, 24, 36},
        {0, 0, 3, 6, 9, 13.5f, 18, 27},
    }};

    // The order must match the numbers of ECharacteristic, since GetCharacteristic uses them as an
    // index. The pointers lead into this group and last no longer than it does.
    std::array<Characteristic*, 6> CharacteristicsGroup::GetPrimaryCharacteristics()
    {
        return {&Power, &Speed, &Intellect, &Endurance, &Dexterity, &Wisdom};
    }

    std::array<const Characteristic*, 6> CharacteristicsGroup::GetPrimaryCharacteristics() const
    {
        return {&Power, &Speed, &Intellect, &Endurance, &Dexterity, &Wisdom};
    }

    Characteristic& CharacteristicsGroup::GetCharacteristic(ECharacteristic targetLine)
    {
        const int index = ToNumber(targetLine);
        // Keeps out None, which is -1 and would otherwise become a huge index.
        if (index < 0 || index > 5)
            throw std::out_of_range("GetCharacteristic: " + NameOf(targetLine));
        return *GetPrimaryCharacteristics()[static_cast<size_t>(index)];
    }

    // The place of an argument sets its weight, the first counting most: three values of 4 give 15
    // + 12 + 9 = 36. A value of 1 adds nothing, and one outside 0 to 7 throws from at.
    float CharacteristicsGroup::GetCharacteristicSum(int c1, int c2, int c3)
    {
        const auto at = [](size_t row, int value) { return CharacteristicsDesc[row].at(static_cast<size_t>(value)); };
        return at(0, c1) + at(1, c2) + at(2, c3);
    }

    Primaries CharacteristicsGroup::GetPrimariesBase(int power, int intellect, int wisdom, int speed, int dexterity,
                                                     int endurance)
    {
        const auto sum = GetCharacteristicSum;
        // Each pair leans to the attack (or the mind) and to the defence (or the body).
        const auto fill = [](float& attack, float& defence, float first, float second)
        {
            // The 5 is the floor for a hero whose values are all 1. With all values at 7 both sums
            // are 108, so each primary is 54 + 27 + 5 = 86.
            attack = 0.5f * first + 0.25f * second + 5;
            defence = 0.25f * first + 0.5f * second + 5;
        };
        Primaries p;
        fill(p.MeleeAttack, p.MeleeDefence, sum(speed, power, intellect), sum(dexterity, wisdom, endurance));
        fill(p.RangeAttack, p.RangeDefence, sum(intellect, speed, wisdom), sum(endurance, dexterity, power));
        fill(p.MagicAttack, p.MagicDefence, sum(power, speed, endurance), sum(wisdom, dexterity, intellect));
        fill(p.Mind, p.Body, sum(intellect, wisdom, dexterity), sum(endurance, power, speed));
        return p;
    }

    Primaries CharacteristicsGroup::GetPrimariesBase() const
    {
        // The arguments follow the parameter list, not the order of the members. All six are int,
        // so the compiler would not notice a swap.
        return GetPrimariesBase(Power.Value(), Intellect.Value(), Wisdom.Value(), Speed.Value(), Dexterity.Value(),
                                Endurance.Value());
    }

    Primaries CharacteristicsGroup::GetPrimariesPool(const Character& character) const
    {
        // The result of Line is used without a null check because the six types asked for below
        // all have a row in the table.
        const auto most = [&](EParamType type)
        { return CharacteristicType::Line(type)->GetMaxCharacteristic(character); };
        using enum EParamType;
        return GetPrimariesBase(most(CharPower), most(CharIntellect), most(CharWisdom), most(CharSpeed),
                                most(CharDexterity), most(CharEndurance));
    }

    float CharacteristicsGroup::GetStavkasCP() const
    {
        int sum = 0;
        for (const auto* characteristic : GetPrimaryCharacteristics())
            sum += characteristic->GetPercentXStrenght();
        // Each term is percent times strength plus 100, so a skill counts even without strength:
        // 18 percent with strength 20 gives 2160, which adds 0.216.
        return static_cast<float>(sum) / 10000;
    }

    float CharacteristicsGroup::GetCriticalModifier() const
    {
        // Unlike the stakes above, strength has no 100 added, so without it the modifier is 0.
        // With 36 percent and strength 50 it is 0.18.
        return static_cast<float>(Speed.Percent * Speed.FullStrenght()) / 10000;
    }

    float CharacteristicsGroup::GetPercentSum() const
    {
        int sum = 0;
        for (const auto* characteristic : GetPrimaryCharacteristics())
            sum += characteristic->Percent;
        return static_cast<float>(sum);
    }

    // In force: a fallen hero loses no skill.
    Characteristic* CharacteristicsGroup::GetCharacteristicForRespawn()
    {
        const auto pick = [this](auto canLose) -> Characteristic*
        {
            std::vector<Characteristic*> candidates;
            std::ranges::copy_if(GetPrimaryCharacteristics(), std::back_inserter(candidates), canLose);
            return candidates.empty() ? nullptr : MathExtensions::RandomS(candidates);
        };
        // Prefers a percent above the floor of its value: 13 percent has value 3 with floor 12, so
        // one can go and the value stays. Value 7 has the floor of value 6, so there the loss can
        // lower the value. Only when nobody has free percents is any skill above 0 taken, and with
        // all at 0 the result is nullptr.
        auto* free = pick([](const Characteristic* own) { return own->GetFreeProcent() > 0; });
        return free ? free : pick([](const Characteristic* own) { return own->Percent > 0; });
    }

    void CharacteristicsGroup::CopyPrimary(const CharacteristicsGroup& source)
    {
        // Whole characteristics are copied, with use counts and strengths, while LevelBonus keeps
        // its own content.
        const auto from = source.GetPrimaryCharacteristics();
        const auto to = GetPrimaryCharacteristics();
        for (size_t i = 0; i < to.size(); ++i)
            *to[i] = *from[i];
    }

    // In force: Characteristic::Value, with other limits.
    int CharacteristicsGroup::GetValueByPercent(int skillPercent, int curValue)
    {
        // The highest value comes nine percent earlier than in Characteristic::Value.
        const int value = skillPercent >= 45 ? 7 : Characteristic::GetValueBySkillPercent(skillPercent);
        return std::max(value, curValue);
    }

    int CharacteristicsGroup::GetValueConstPos(std::span<const int> a, int value)
    {
        // Gives the position of the first item that reaches the value, but at least 1. In {0, 0,
        // 6, 12} a value of 7 gives 3; a value above all items gives 4, one past the last, and an
        // empty span gives 1.
        const auto found = std::ranges::find_if(a, [value](int item) { return item >= value; });
        return std::max(static_cast<int>(found - a.begin()), 1);
    }
}
