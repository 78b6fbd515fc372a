/*
 * Registers the plain request types through RECORDS and builds the log text of those that declare
 * a ToString. Some hand the whole record to ToStringAll; the others format a short line of their
 * own and leave out part of their fields. That text is for reading, so a field missing from it is
 * still in the record.
 */
#include "base/Records.h"
#include "common/equipment/BaseEquipment.h"
#include "common/operations/OperationParty.h"
#include "common/player/Times.h"
#include "common/protocol/requests/BossComand.h"
#include "common/protocol/requests/BuyBonusCommand.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/DaylikBonusCommand.h"
#include "common/protocol/requests/DebugAddEquipmentWithAbiCommand.h"
#include "common/protocol/requests/DialogLinkRequest.h"
#include "common/protocol/requests/DialogRequest.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/requests/JumpToTerraRequest.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/Ping.h"
#include "common/protocol/requests/ProgressTreeRequest.h"
#include "common/protocol/requests/RatingQuery.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/protocol/requests/SocialAuth.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/protocol/requests/TemplateRequest.h"
#include "common/protocol/requests/TerraCommand.h"
#include "common/protocol/requests/TerraMusor.h"
#include "common/protocol/requests/UpgradeEquipmentFeatureRequest.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/requests/UserCharacterRequest.h"
#include "common/protocol/results/ElementPack.h"
#include "common/terra/TerraBoss.h"
#include "common/util/StringExtensions.h"

// The requests that are nothing but their fields, and how they look in a log.
namespace Trelvane::Common
{
    // Only type names stand here, since the fields are listed by FIELDS in each header. A field
    // added there needs no change in these lists, but a new type does.
    RECORDS(Ping, SocialAuth, ReferalCodeRequest, ChengeReferalCodeRequest, UserCharacterRequest, DaylikBonusCommand,
            DialogRequest, DialogLinkRequest, ProgressTreeRequest, BuyBonusCommand, UseBonusRequest, RatingQuery)
    RECORDS(GetTerraCommand, TerraCommand, TemplateRequest, JumpToTerraRequest, TakeTriggerCommand, TerraMusor,
            BossComand)
    RECORDS(UseAbiCommand, PersonKillRequest, OperationCommand, DebugAddEquipmentWithAbiCommand, InventoryItemCommand,
            UpgradeEquipmentFeatureRequest, ElementPack)

    std::string DialogRequest::ToString() const
    {
        // The record is passed whole, so no field has to be named here.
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
        // Dop is printed even when the bonus makes no use of it, so a default record reads "None:
        // 0".
        return fmt::format("{0}: {1}", NameOf(Bonus), Dop);
    }

    std::string GetTerraCommand::ToString() const
    {
        // Without start bonuses the line ends in "bonus=". Task and Inviter are not printed.
        return fmt::format("GetTerraCommand: {0} {1}, bonus={2}", NameOf(Location), TerraId,
                           StringExtensions::ToStringJoin(StartBonuses, ", "));
    }

    std::string JumpToTerraRequest::ToString() const
    {
        // Location is not printed: a jump of the kind Location with no player reads "Location to "
        // and stops there.
        return fmt::format("{0} to {1}", NameOf(Connect), PlayerId);
    }

    std::string TakeTriggerCommand::ToString() const
    {
        // FromGround is left out, so two pick-ups that differ only in it log the same line.
        return fmt::format("{0} {1}", NameOf(Collection), Pos.ToString());
    }

    std::string UseAbiCommand::ToString() const
    {
        // HeroProcCP is a percentage already and is printed unscaled: 80 gives "CP: 80%". Count is
        // not shown.
        return fmt::format("UseAbi: {0}, Enemy: {1}, CP: {2}%", NameOf(TargetLine), NameOf(EnemyHard), HeroProcCP);
    }

    std::string InventoryItemCommand::ToString() const
    {
        // Item is tested before the call because it may be null. The line is then the command's
        // name and a space.
        return fmt::format("{0} {1}", NameOf(Command), Item ? Item->ToString() : "");
    }
}
