/*
 * Moves one energy and its shield through battle: a change of the energy sets the below-zero flag,
 * and updates time how long it stays set. That timer also drives the blink shown instead of the
 * coefficient.
 */
#include "common/equipment/combat/PersonEnergy.h"

#include <cmath>

#include <fmt/format.h>

#include "common/player/MainConstants.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr float MostSecondsBelowZero = 15;
    }

    bool PersonEnergy::Update(float deltaTime, float regenShields)
    {
        if (regenShields != 0)
            Shield.AddCoefClamp(deltaTime * regenShields);
        // A single update with the flag down restarts the count.
        Timer = IsSubZero ? Timer + deltaTime : 0;
        return Timer > MostSecondsBelowZero;
    }

    void PersonEnergy::Add(float amount)
    {
        Energy.SetValue(MathExtensions::Clamp(Energy.GetValue() + amount, Min, Max));
        // Read after the new value is set; exactly zero already counts as below. With damage off,
        // the flag keeps its last state.
        if (!MainConstants::NoDamage)
            IsSubZero = Energy.Coef <= 0;
    }

    float PersonEnergy::GetProcentToView() const
    {
        return IsSubZero ? GetSubZeroValue(Timer) : Energy.Coef;
    }

    float PersonEnergy::GetSubZeroValue(float energytimer)
    {
        // 1.5 seconds give 1.125, cut to 1, so 1; 2 seconds give 2, so 0.
        return std::fmod(std::trunc(energytimer * energytimer * 0.5f), 2.0f);
    }

    std::string PersonEnergy::ToString() const
    {
        return fmt::format("{0}/{1}: {2:.0f}/{3:.0f}", NameOf(Energy.T), NameOf(Shield.T), Energy.GetValue(),
                           Shield.GetValue());
    }
}
