#include "client/battle/bonuses/SkillsProgressSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SkillsProgressSystem)

    ECharacteristic SkillsProgressSystem::GetRandomTarget()
    {
        NOT_BUILT_VALUE;
    }

    void SkillsProgressSystem::GenerateRandomTarget()
    {
        NOT_BUILT;
    }

    void SkillsProgressSystem::OnEnable()
    {
        NOT_BUILT;
    }

    void SkillsProgressSystem::OnFrame()
    {
        NOT_BUILT;
    }
}
