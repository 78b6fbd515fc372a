#pragma once

#include <vector>

#include "common/social/actions/SocialActor.h"
#include "common/social/actions/SocialRound.h"

namespace Trelvane::Common
{
    enum class EBrigadMember : int;
    struct BiomResearchCommand;
    struct SocialMapBuildingExchangeCommand;
    struct SocialMapTaskCommand;
}

// What a player does for his group on the social map.
namespace Trelvane::Common::SocialWork
{
    constexpr int ResearchOfUnit = 20; // exploration points

    using Goods = std::vector<AnyItem>;

    // What comes of a work, for the caller to hand out.
    struct Yield
    {
        Goods Won;                               // by who has done it
        std::vector<SocialRound::Gain> Returned; // to those who had added it to the other reward of a place
    };

    Refusal Research(SocialActor& who, const BiomResearchCommand& command);
    Refusal Work(SocialActor& who, const SocialMapBuildingExchangeCommand& command, EBrigadMember role, Yield& yield);
    Refusal DoTask(SocialActor& who, const SocialMapTaskCommand& command);

    // One of the player's in the tower who has no task there yet; what he has left undone in another does not count.
    Ref<SocialPerson> FindFree(const SocialMapPlayer& player, const SocialMapBuildingBiom& tower);

    // The tasks that each player has taken, as the towers have them.
    void SortTasks(SocialMapInfo& map);

    // A mine, a lair or a monster is gone; persons who were there are free.
    void Remove(SocialMapInfo& map, const std::string& mineOrLair);
    void RemoveMonster(SocialMapInfo& map, const std::string& monster);
}
