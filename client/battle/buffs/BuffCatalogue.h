#pragma once

#include <array>
#include <span>

#include "client/battle/buffs/PersonBuff.h"

namespace Trelvane::Client
{
    // The special attacks and abilities of equipment: what each does, how long, and how it is cast and seen.
    struct BuffCatalogue
    {
        struct Look
        {
            EVisualEffect Effect = EVisualEffect::None;
            EeffectPos Place = EeffectPos::No;
        };

        struct Row
        {
            EBuff Id;
            Ref<IBuff> (*Create)();
            float Seconds;
            EBuffStack Stack;
            EBuffType Type;
            bool IsImunCheck;
            ESpecialAnimation Pose;
            float Delay;
            float Distance;
            std::array<Look, 3> Looks;
        };

        static const Row* Find(EBuff id);
    };
}
