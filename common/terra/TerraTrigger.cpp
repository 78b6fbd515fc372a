/*
 * Runs the clocks of a trigger: RT decides when it is ripe or can be taken again, ZT when it may
 * spread. TryGrow moves a ripe trigger to Danger, and the setters put RT ahead or just behind the
 * present second.
 */
#include "common/terra/TerraTrigger.h"

#include <fmt/format.h>

#include "common/player/Times.h"

namespace Trelvane::Common
{
    bool TerraTrigger::IsGrowReady() const
    {
        return RT < Times::Now;
    }

    int TerraTrigger::SecondsToGrow() const
    {
        return Times::GlobalSecondsFromNow(RT);
    }

    // In force: a plant is grown when half of its time is over.
    float TerraTrigger::GrowProcent() const
    {
        return static_cast<float>(SecondsToGrow() / Times::TerraTriggerInitSeconds);
    }

    void TerraTrigger::SetTimeTakedNow()
    {
        RT = Times::After(Times::TerraTriggerSeconds);
    }

    void TerraTrigger::SetTimeActive()
    {
        // Readiness needs RT to be strictly below Now, so the present second itself would not do;
        // one second back is ready at once.
        RT = Times::After(-1);
    }

    // Not a plain query: a yes also starts the next waiting time, so ask only when the spread will
    // be carried out.
    bool TerraTrigger::ZarazaTest()
    {
        if (Times::Now < ZT)
            return false;
        ZT = Times::After(Times::TerraTriggerZarazaSeconds);
        return true;
    }

    void TerraTrigger::TryGrow()
    {
        // Danger and Off are left alone, so a trigger makes this change once and later calls do
        // not touch its RT.
        if (Stage == ETriggerStage::Danger || Stage == ETriggerStage::Off || !IsGrowReady())
            return;
        Stage = ETriggerStage::Danger;
        SetTimeActive();
    }

    std::string TerraTrigger::ToString() const
    {
        return fmt::format("{0}-{1} p=[{2}], t={3}", NameOf(Type), NameOf(Stage), P.ToString(), SecondsToGrow());
    }
}
