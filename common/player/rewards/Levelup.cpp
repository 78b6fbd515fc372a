/*
 * Manages the choices a hero gets by levelling. AddLevel grants a point and draws an offer of
 * primaries; IsCanTakeLevel checks an answer against that offer; TakeLevel spends the point,
 * applies the answer and draws the next offer if points remain. The stored offer ties these calls
 * together, as an answer is valid only for the offer that is waiting.
 */
#include "common/player/rewards/Levelup.h"

#include <algorithm>

#include "base/Records.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/Primaries.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(LevelupTake, Levelup)

    namespace
    {
        constexpr size_t MostOffered = 3;
        constexpr int ForesightRange = 25; // only characteristics that lie so near to the lowest one grow

        bool IsDao(EParamType type)
        {
            return type == EParamType::Destiny || type == EParamType::Foresight || type == EParamType::Endurance;
        }

        void TakeForesight(CharacteristicsGroup& characteristics)
        {
            const auto all = characteristics.GetPrimaryCharacteristics();
            // The list must not be empty, because the result of min_element is dereferenced at
            // once.
            const int lowest = (*std::ranges::min_element(all, {}, &Characteristic::LvlStrenght))->LvlStrenght;
            std::vector<Characteristic*> near;
            // With a lowest value of 40, those from 40 to 64 qualify and 65 does not. The lowest
            // one itself qualifies, so there is something to draw from.
            std::ranges::copy_if(all, std::back_inserter(near), [lowest](const Characteristic* c)
                                 { return c->LvlStrenght < lowest + ForesightRange; });
            MathExtensions::RandomS(near)->LvlStrenght += MainConstants::ForesightLvlStrenght;
        }
    }

    Levelup::Levelup() : Primaries(MakeRef<Common::Primaries>()) {}

    int Levelup::Get(EParamType p) const
    {
        switch (p)
        {
        case EParamType::Destiny: return Destiny;
        case EParamType::Foresight: return Foresight;
        case EParamType::Endurance: return Endurance;
        default: return 0;
        }
    }

    void Levelup::AddLevel(Character& character)
    {
        ++LevelPoints;
        // A waiting offer is kept, so gaining another level does not reroll it. An empty offer
        // counts as waiting too.
        if (!AddPrimaries)
            RandomizeLevel(character);
    }

    bool Levelup::IsCanTakeLevel(const LevelupTake& take) const
    {
        const auto daos = std::ranges::count_if(take.Add, IsDao);
        const auto primaries = std::ranges::count_if(
            take.Add, [this](EParamType type)
            { return AddPrimaries && std::ranges::find(*AddPrimaries, type) != AddPrimaries->end(); });
        // The sum must match the size of the answer, which rejects any type that is neither dao
        // nor offered. Two dao entries fail even if they are the same.
        return LevelPoints > 0 && daos <= 1 && primaries <= 1 &&
               daos + primaries == static_cast<ptrdiff_t>(take.Add.size());
    }

    void Levelup::TakeLevel(Character& character, const LevelupTake& take)
    {
        // Nothing is checked here; without a point the counter would go negative.
        --LevelPoints;
        // Dropped even when no point remains, so that the next AddLevel draws afresh.
        AddPrimaries.reset();
        for (const auto type : take.Add)
            switch (type)
            {
            case EParamType::Destiny: ++Destiny; break;
            case EParamType::Endurance: ++Endurance; break;
            case EParamType::Foresight:
                // Foresight also raises one of the character's characteristics right away; the
                // other two dao kinds only count up.
                TakeForesight(*character.Characteristics);
                ++Foresight;
                break;
            default: Primaries->Add(type, 1);
            }
        if (LevelPoints > 0)
            RandomizeLevel(character);
    }

    void Levelup::RandomizeLevel(const Character& character)
    {
        const auto& characteristics = *character.Characteristics;
        // What is left between the hero's pool and the base values; only primaries with a positive
        // rest are offered.
        const auto room = characteristics.GetPrimariesPool(character).GetDelta(characteristics.GetPrimariesBase());
        std::vector<EParamType> growing;
        for (const auto& primary : room.ToArray())
            if (primary.V > 0)
                growing.push_back(primary.T);
        // Shuffling before the cut gives every growing primary a chance: of five, a random three
        // remain, while two are both offered.
        Util::Shuffle(growing);
        growing.resize(std::min(growing.size(), MostOffered));
        AddPrimaries = std::move(growing);
    }
}
