/*
 * Checks how a friend list follows change results and how the state of a social invitation is
 * worked out. The first test feeds results into one list and looks at the entries that remain. The
 * second changes the location, the war and the group step by step and asks for the state again
 * after each step.
 */
#include "common/protocol/people/FriendList.h"

#include "common/operations/LocationWar.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"

namespace Trelvane::Common
{
    TEST(FriendListTest, FollowsTheServersChanges)
    {
        FriendList list;
        const auto change = [&](const std::string& id, EFriendState state)
        {
            auto entry = MakeRef<Friend>();
            entry->Id = id;
            entry->State = state;
            FriendChangeResult result;
            result.Friend = entry;
            result.Group = EFriendGroup::Friend;
            list.Change(result);
        };
        change("a", EFriendState::WaitApprove);
        change("b", EFriendState::Friend);
        // The second change for "a" replaces its entry in place: the list stays at two and "a" is
        // still first.
        change("a", EFriendState::Friend);
        // Removing an id that is not listed adds nothing, and its state then reads as None.
        change("c", EFriendState::Removed);
        ASSERT_EQ(list.Friends.size(), 2u);
        EXPECT_EQ(list.Friends[0]->Id, "a");
        EXPECT_EQ(FriendListExt::GetFriendState(list.Friends, "a"), EFriendState::Friend);
        EXPECT_EQ(FriendListExt::GetFriendState(list.Friends, "c"), EFriendState::None);

        FriendChangeResult other; // an entry of the wrong class counts as none
        other.Friend = MakeRef<Trofeer>();
        other.Group = EFriendGroup::Friend;
        list.Change(other);
        other.Group = EFriendGroup::Sosed;
        list.Change(other);
        EXPECT_EQ(list.Friends.size(), 2u);
    }

    TEST(FriendListTest, AnInvitationOpensWithTheWar)
    {
        SocialInvite invite;
        LocationWar war;
        SocialMapPlayers group;
        // SetState has to run again after each change, since State holds the result of the last
        // call.
        const auto state = [&]
        {
            invite.SetState(war, group);
            return invite.State;
        };
        EXPECT_EQ(state(), EFriendState::NeedApprove);
        invite.Location = ELocation::L5KovchegPlayers;
        EXPECT_EQ(state(), EFriendState::Friend);
        invite.Location = ELocation::L5Kovcheg;
        war.State = EWarState::Battle;
        EXPECT_EQ(state(), EFriendState::Friend);
        // The battle is still on, but with twelve players in the group the answer turns from
        // Friend to WaitApprove.
        group.Players.resize(12);
        EXPECT_EQ(state(), EFriendState::WaitApprove);
    }
}
