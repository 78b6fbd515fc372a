/*
 * Keeps the list of rewards received and the fixed ladder of steps they come from. The last entry
 * of the list stands for the player's place: GetNextReward looks it up on the ladder and returns
 * the step behind it. The order of the ladder therefore decides both the next reward and the sum
 * of likes that Rewards::CheckPyramid works out.
 */
#include "common/player/rewards/Pyramida.h"

#include <algorithm>

#include "base/Records.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Pyramida)

    void Pyramida::AddRevard(EBonus ePyramid)
    {
        // A reward that is in the list already is logged and not added a second time.
        if (HasReward(ePyramid))
            return CLog::Error("AddRevard " + NameOf(ePyramid) + "уже получена");
        PyramidRewards.push_back(ePyramid);
    }

    bool Pyramida::HasReward(EBonus ePyramid) const
    {
        return std::ranges::find(PyramidRewards, ePyramid) != PyramidRewards.end();
    }

    EBonus Pyramida::GetNextReward() const
    {
        // StartPiramida is the free first step, so an empty list leads straight to the one after
        // it.
        if (PyramidRewards.empty())
            return EBonus::Kristall;
        const auto ladder = PyramidRewardsList::Rewards();
        const auto last = std::ranges::find(ladder, PyramidRewards.back(), &SocialReward::RewardType);
        // Behind Chariot comes TimeSphere. Behind TimeSphere, or when the last reward is not on
        // the ladder, the call ends in the log and EndPiramida.
        if (last != ladder.end() && last + 1 != ladder.end())
            return (last + 1)->RewardType;
        CLog::Error("Pyramid  нагоады закончились");
        return EBonus::EndPiramida;
    }

    std::string Pyramida::ToString() const
    {
        return StringExtensions::ToStringJoin(PyramidRewards, " ");
    }

    std::span<const SocialReward> PyramidRewardsList::Rewards()
    {
        // Static, because the returned span and the pointers from Get refer to this array after
        // the call.
        static const SocialReward ladder[] = {
            {0, EBonus::StartPiramida}, {5, EBonus::Kristall},   {10, EBonus::Teleport}, {20, EBonus::Modules},
            {30, EBonus::Heart},        {50, EBonus::DroneKing}, {70, EBonus::Chariot},  {90, EBonus::TimeSphere},
        };
        return ladder;
    }

    const SocialReward* PyramidRewardsList::Get(EBonus id)
    {
        const auto ladder = Rewards();
        const auto found = std::ranges::find(ladder, id, &SocialReward::RewardType);
        return found == ladder.end() ? nullptr : &*found;
    }
}
