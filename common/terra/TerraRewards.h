#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    // A reward marker that stands on a cell.
    struct TerraReward
    {
        TerraPos P;
        ETerraReward R = ETerraReward::None;

        FIELDS(P, R)

        TerraReward() = default;
        TerraReward(const TerraPos& pos, ETerraReward reward) : P(pos), R(reward) {}

        // The marker of the cell's capsule reward.
        bool IsMahpella() const;
        bool IsNeedIco() const;
        std::string ToString() const;
    };

    // Which rewards a cell offers, and where their markers stand.
    struct TerraRewards
    {
        static constexpr std::array RewardUsual{ETerraReward::Gold, ETerraReward::Attack, ETerraReward::Defence,
                                                ETerraReward::Collection};
        static constexpr std::array RewardRare{ETerraReward::Person, ETerraReward::Anomaly};
        static constexpr std::array RewardCapsule{ETerraReward::TacticHarvester, ETerraReward::TacticOutpost,
                                                  ETerraReward::TacticPlant, ETerraReward::TacticRadar};

        std::vector<ETerraReward> Rewards;
        std::vector<Ref<TerraReward>> Positions;

        FIELDS(Rewards, Positions)

        // One usual reward, in half of the cases two.
        static Ref<TerraRewards> GenerateRewards();

        // The first marker of a kind, or none.
        Ref<TerraReward> GetPosition(ETerraReward type) const;
    };
}
