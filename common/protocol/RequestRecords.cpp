/*
 * Names the request types in RECORDS and builds the log text for eleven of them. Five hand the
 * whole record to StringExtensions::ToStringAll, while the other six pick their fields and fix the
 * wording themselves. In those six a new field stays out of the log until its format string is
 * extended. None of the methods changes the request.
 */
#include "base/Records.h"
#include "common/equipment/BaseEquipment.h"
#include "common/operations/OperationParty.h"
#include "common/player/Times.h"
#include "common/protocol/BossComand.h"
#include "common/protocol/BuyBonusCommand.h"
#include "common/protocol/ChengeReferalCodeRequest.h"
#include "common/protocol/DaylikBonusCommand.h"
#include "common/protocol/DebugAddEquipmentWithAbiCommand.h"
#include "common/protocol/DialogLinkRequest.h"
#include "common/protocol/DialogRequest.h"
#include "common/protocol/ElementPack.h"
#include "common/protocol/GetTerraCommand.h"
#include "common/protocol/InventoryItemCommand.h"
#include "common/protocol/JumpToTerraRequest.h"
#include "common/protocol/OperationCommand.h"
#include "common/protocol/PersonKillRequest.h"
#include "common/protocol/Ping.h"
#include "common/protocol/ProgressTreeRequest.h"
#include "common/protocol/RatingQuery.h"
#include "common/protocol/ReferalCodeRequest.h"
#include "common/protocol/SocialAuth.h"
#include "common/protocol/TakeTriggerCommand.h"
#include "common/protocol/TemplateRequest.h"
#include "common/protocol/TerraCommand.h"
#include "common/protocol/TerraMusor.h"
#include "common/protocol/UpgradeEquipmentFeatureRequest.h"
#include "common/protocol/UseAbiCommand.h"
#include "common/protocol/UseBonusRequest.h"
#include "common/protocol/UserCharacterRequest.h"
#include "common/terra/TerraBoss.h"
#include "common/util/StringExtensions.h"

// The requests that are nothing but their fields, and how they look in a log.
namespace Trelvane::Common
{
    // Of all the names in these three lists, only ChengeReferalCodeRequest has a place in the
    // table of TypeNames.cpp, under "Requests."; the others are written directly below the library
    // name.
    RECORDS(Ping, SocialAuth, ReferalCodeRequest, ChengeReferalCodeRequest, UserCharacterRequest, DaylikBonusCommand,
            DialogRequest, DialogLinkRequest, ProgressTreeRequest, BuyBonusCommand, UseBonusRequest, RatingQuery)
    RECORDS(GetTerraCommand, TerraCommand, TemplateRequest, JumpToTerraRequest, TakeTriggerCommand, TerraMusor,
            BossComand)
    RECORDS(UseAbiCommand, PersonKillRequest, OperationCommand, DebugAddEquipmentWithAbiCommand, InventoryItemCommand,
            UpgradeEquipmentFeatureRequest, ElementPack)

    std::string DialogRequest::ToString() const
    {
        // No field is named here, so what is shown and in which order is up to the helper.
        return StringExtensions::ToStringAll(*this);
    }
    std::string DialogLinkRequest::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string BossComand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string PersonKillRequest::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
    std::string OperationCommand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    std::string UseBonusRequest::ToString() const
    {
        // Bonus is shown by its name rather than its number, Dop as it stands.
        return fmt::format("{0}: {1}", NameOf(Bonus), Dop);
    }

    std::string GetTerraCommand::ToString() const
    {
        // The start bonuses come last because their number varies; joined by ", " they stay on the
        // same line.
        return fmt::format("GetTerraCommand: {0} {1}, bonus={2}", NameOf(Location), TerraId,
                           StringExtensions::ToStringJoin(StartBonuses, ", "));
    }

    std::string JumpToTerraRequest::ToString() const
    {
        // Reads as the kind of connection, then the player it leads to.
        return fmt::format("{0} to {1}", NameOf(Connect), PlayerId);
    }

    std::string TakeTriggerCommand::ToString() const
    {
        // Pos is turned into text by its own ToString, so its layout is not decided here.
        return fmt::format("{0} {1}", NameOf(Collection), Pos.ToString());
    }

    std::string UseAbiCommand::ToString() const
    {
        // The percent sign is plain text and HeroProcCP is not scaled: 50 gives "CP: 50%", so the
        // field has to hold percent, not a fraction.
        return fmt::format("UseAbi: {0}, Enemy: {1}, CP: {2}%", NameOf(TargetLine), NameOf(EnemyHard), HeroProcCP);
    }

    std::string InventoryItemCommand::ToString() const
    {
        // Item may be null; the line then holds the command's name and a trailing space.
        return fmt::format("{0} {1}", NameOf(Command), Item ? Item->ToString() : "");
    }
}
