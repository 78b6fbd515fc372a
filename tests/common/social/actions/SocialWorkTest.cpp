/*
 * Checks that a person who has selected a task in one tower gets no second one there, but may
 * still take one in another tower. The test puts its own player with a single person into a sample
 * map and sends SelectedTask commands to SocialWork::DoTask. Between them it changes only the
 * place of the person, so the first task is still open when he asks in the second tower.
 */
#include "common/social/actions/SocialWork.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialMapTask.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/social/requests/SocialMapTaskCommand.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    TEST(SocialWorkTest, ATaskLeftInOneTowerKeepsNobodyFromWorkInTheNext)
    {
        const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, 1);
        PlayerParams owner{MakeRef<Player>(), MakeRef<TerraPlayer>()};
        const auto me = MakeRef<SocialMapPlayer>();
        me->Id = "me";
        const auto person = me->Persons.emplace_back(MakeRef<SocialPerson>());
        person->Name = "Scout";
        map->Players[0]->Players.push_back(me);
        SocialActor who{*map, *map->Players[0], *me, owner};

        std::vector<Ref<SocialMapBuildingBiom>> towers;
        std::ranges::copy_if(map->BuildingBiomsData, std::back_inserter(towers),
                             [](const auto& biom) { return IsTower(biom->building->TypeBuilding); });
        // The lambda below reads towers 0 and 1 without checking the index.
        ASSERT_GE(towers.size(), 2u);
        const auto take = [&](int tower, int task)
        {
            const auto& at = *towers[static_cast<size_t>(tower)];
            // Puts him straight into the tower, with no journey and no queue.
            person->PositionInBiom = at.building->_id;
            return SocialWork::DoTask(
                who, {at.ListTask[static_cast<size_t>(task)], ESocialTaskCommand::SelectedTask, at.building->_id});
        };
        EXPECT_FALSE(take(0, 0));
        EXPECT_TRUE(take(0, 1)) << "he has one there already";
        EXPECT_FALSE(take(1, 0));
    }
}
