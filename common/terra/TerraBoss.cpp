#include "common/terra/TerraBoss.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    TerraBoss::TerraBoss(EMob id, const MapPos& terra)
    {
        NOT_BUILT;
    }

    const TerraBossType* TerraBoss::Type() const
    {
        NOT_BUILT_VALUE;
    }

    EMainTargetGroup TerraBoss::GetTarget() const
    {
        NOT_BUILT_VALUE;
    }

    int TerraBoss::GetProgress(EMainTargetGroup specialisation) const
    {
        NOT_BUILT_VALUE;
    }

    int TerraBoss::AddProgress(EMainTargetGroup specialisation, int add)
    {
        NOT_BUILT_VALUE;
    }

    void TerraBoss::SetTimeToAction()
    {
        NOT_BUILT;
    }

    int TerraBoss::GetTimeToNextEvent() const
    {
        NOT_BUILT_VALUE;
    }

    void TerraBoss::SetPodkupCollection()
    {
        NOT_BUILT;
    }

    int TerraBoss::GetTimeToPodkup() const
    {
        NOT_BUILT_VALUE;
    }

    int TerraBoss::GetPodkupCost() const
    {
        NOT_BUILT_VALUE;
    }

    void TerraBoss::DoPodkup()
    {
        NOT_BUILT;
    }

    int TerraBoss::GetForce(const Player& player) const
    {
        NOT_BUILT_VALUE;
    }

    EBossPlan TerraBoss::GetPlan(int terraForce) const
    {
        NOT_BUILT_VALUE;
    }

    std::string TerraBoss::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
