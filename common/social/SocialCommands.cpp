/*
 * Gives nine request and command types of the social map their text form. Each ToString passes the
 * whole object to StringExtensions::ToStringAll, so the layout of the text is settled there, for
 * all of them at once. The methods only read their object and keep no state.
 */
#include "base/Records.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/BiomResearchCommand.h"
#include "common/social/GiftCommand.h"
#include "common/social/ResourceExchangeCommand.h"
#include "common/social/RewardCommand.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialGiftCommand.h"
#include "common/social/SocialMapBiomData.h"
#include "common/social/SocialMapBuilding.h"
#include "common/social/SocialMapBuildingExchangeCommand.h"
#include "common/social/SocialMapCommand.h"
#include "common/social/SocialMapRequest.h"
#include "common/social/SocialMapTask.h"
#include "common/social/SocialMapTaskCommand.h"
#include "common/social/SocialPerson.h"
#include "common/util/StringExtensions.h"

// What a player can ask for on the social map. In a log each command lists its fields.
namespace Trelvane::Common
{
    // The list names the same nine types that get a ToString below; a type added to one belongs in
    // the other as well.
    RECORDS(SocialMapRequest, SocialMapCommand, GiftCommand, SocialGiftCommand, ResourceExchangeCommand,
            BiomResearchCommand, SocialMapBuildingExchangeCommand, SocialMapTaskCommand, RewardCommand)

    std::string SocialMapRequest::ToString() const
    {
        // The bodies look alike, but in each one `*this` has the type of its own class, so
        // ToStringAll is handed a different type every time.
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
        return StringExtensions::ToStringAll(*this);
    }
    std::string BiomResearchCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string SocialMapBuildingExchangeCommand::ToString() const
    {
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
