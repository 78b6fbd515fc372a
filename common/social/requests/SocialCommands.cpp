/*
 * Gives the commands of the social map their text form. Each ToString passes the whole object to
 * StringExtensions::ToStringAll, so no field is named here and the text is laid out in one place.
 * Most of the headers only forward-declare the types that their refs point to, and the includes
 * bring in the full definitions.
 */
#include "base/Records.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapTask.h"
#include "common/social/SocialPerson.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/requests/BiomResearchCommand.h"
#include "common/social/requests/GiftCommand.h"
#include "common/social/requests/ResourceExchangeCommand.h"
#include "common/social/requests/RewardCommand.h"
#include "common/social/requests/SocialGiftCommand.h"
#include "common/social/requests/SocialMapBuildingExchangeCommand.h"
#include "common/social/requests/SocialMapCommand.h"
#include "common/social/requests/SocialMapRequest.h"
#include "common/social/requests/SocialMapTaskCommand.h"
#include "common/util/StringExtensions.h"

// What a player can ask for on the social map. In a log each command lists its fields.
namespace Trelvane::Common
{
    // Names the same nine types whose ToString follows.
    RECORDS(SocialMapRequest, SocialMapCommand, GiftCommand, SocialGiftCommand, ResourceExchangeCommand,
            BiomResearchCommand, SocialMapBuildingExchangeCommand, SocialMapTaskCommand, RewardCommand)

    std::string SocialMapRequest::ToString() const
    {
        // This request declares no fields, so there are none to list.
        return StringExtensions::ToStringAll(*this);
    }
    std::string SocialMapCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string GiftCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string SocialGiftCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string ResourceExchangeCommand::ToString() const
    {
        // The UserId in this text can be the offer's owner, so do not read it as the sender.
        return StringExtensions::ToStringAll(*this);
    }
    std::string BiomResearchCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string SocialMapBuildingExchangeCommand::ToString() const
    {
        // Demage is printed as the command carries it, which need not be the damage that the
        // server works out.
        return StringExtensions::ToStringAll(*this);
    }
    std::string SocialMapTaskCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string RewardCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
