#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "common/social/actions/SocialActor.h"
#include "common/social/actions/SocialRound.h"
#include "server/Request.h"
#include "server/social/SocialMaps.h"

namespace Trelvane::Common
{
    enum class EChatReplica : int;
    enum class ERatingOrder : int;
    struct PlayerSocialism;
    struct Titan;
    struct TitanPart;
}

// Who is where on the social maps.
namespace Trelvane::Server
{
    // A player who has a place on a social map.
    struct SocialPlace
    {
        Ref<StoredSocialMap> Stored;
        Ref<Common::SocialMapPlayers> Group;
        Ref<Common::SocialMapPlayer> Me;
    };

    // For looking; none for who is on no social map.
    std::optional<SocialPlace> FindSocialPlace(Request& request, Profile& player);

    // The same for acting. The map is handed out for writing, and the player with it.
    std::optional<Common::SocialActor> ActOnSocialMap(Request& request, Profile& player);

    // On a location's map the player gets a place among the neighbours of its hub; he keeps it while he stays there.
    // Who follows a friend's invitation comes to that friend's group when it has a place left.
    void EnterSocialMap(Request& request, const std::string& inviter);

    // His part in the brigade and the titan, as the map has them. The caller sends it.
    void RefreshSocialism(Request& request, Profile& player);

    // To all members, after a change of the brigade, its ranks or its titan.
    void TellMembers(Request& request, const Common::SocialMapPlayers& group);

    // Who has not played for two weeks gives up his place to those who do: others lead, and build his part of the
    // titan. He gets a new one when he comes back.
    void LetGoneLeave(Request& request, const std::string& map);

    // Brings what the others see of a player in line with his profile and his land.
    void RefreshEntry(Request& request, Profile& player, Common::SocialMapPlayer& entry);

    // The leader, and behind him those who may use the spaceport's guns.
    std::vector<Ref<Common::SocialMapPlayer>> LeadersOf(const Common::SocialMapPlayers& group);

    // Who came first of those who are there leads, and the brigade is called after him.
    void FollowLeader(Common::SocialMapPlayers& group);

    // Gifts lie at their giver's camp. Where it is gone, they wait at another one.
    void MoveGifts(const Common::SocialMapInfo& map);

    // Ships carry whole loads only: who takes a part over in the middle of one could not finish it. Says whether he
    // had.
    bool BeginAtWholeLoad(Common::TitanPart& part);

    // To players of a map, wherever they are now.
    void HandOut(Request& request, const std::vector<Common::SocialRound::Gain>& gains);

    Outcome PlaySocialRound(Request& request, const std::string& map);

    // To all who look at it.
    void ShowSocialMap(Request& request, const Common::SocialMapInfo& map);

    // Asks a friend into the asker's group. He joins it from the planet's map.
    Outcome InviteToGroup(Request& request, Profile& other);

    // The ratings of the titan's window: the neighbours, all brigades of the map, or who builds the titan.
    Outcome ListNeighbours(Request& request, Common::ERatingOrder order);

    // News of the asker, in the chat of his group: a deed as a row of "Fixed.txt".
    void TellDeed(Request& request, std::string_view deed);

    // What he has done on his own land, as long as there are others to hear of it.
    void TellDeed(Request& request, Common::EChatReplica deed);

    // To all players of a group.
    void ShowTitan(Request& request, const Common::SocialMapPlayers& group);
}
