/*
 * Names the result types in RECORDS and builds the log text for six of them, plus one percentage
 * as text. EnchatInfoResult and InfoMessage leave the choice of fields to
 * StringExtensions::ToStringAll; the others put their line together from one or two values.
 * EnchantInfoResult and EnchatInfoResult are two separate types, and only the second has methods
 * here.
 */
#include "base/Records.h"
#include "common/equipment/BaseElement.h"
#include "common/equipment/BaseModule.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/CombatProfile.h"
#include "common/equipment/EParamType.h"
#include "common/equipment/ElementItemResults.h"
#include "common/player/Player.h"
#include "common/player/PlayerInventory.h"
#include "common/protocol/AddClassResult.h"
#include "common/protocol/CheckAvailPutOnResult.h"
#include "common/protocol/DebugData.h"
#include "common/protocol/DefeatResult.h"
#include "common/protocol/DestroyEquipmentResult.h"
#include "common/protocol/EnchantInfoResult.h"
#include "common/protocol/EnchatInfoResult.h"
#include "common/protocol/InfoMessage.h"
#include "common/protocol/LogResponse.h"
#include "common/protocol/ModuleInsertRemoveOperationResult.h"
#include "common/protocol/OtherPlayerContainer.h"
#include "common/protocol/PlayerContainer.h"
#include "common/protocol/ReceptPreview.h"
#include "common/protocol/RelationObjectResult.h"
#include "common/protocol/RespawnResult.h"
#include "common/protocol/Templates.h"
#include "common/protocol/UserCharacter.h"
#include "common/protocol/WearingResult.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Building.h"
#include "common/terra/TerraPlayer.h"
#include "common/util/StringExtensions.h"

// The results that are nothing but their fields, and how they look in a log.
namespace Trelvane::Common
{
    // These seven are the names that TypeNames.cpp keeps under "Results."; those in the next list
    // are not in its table and are written directly below the library name.
    RECORDS(WearingResult, ModuleInsertRemoveOperationResult, EnchantInfoResult, EnchatInfoResult,
            DestroyEquipmentResult, AddClassResult, CheckAvailPutOnResult)
    RECORDS(RelationObjectResult, RespawnResult, DefeatResult, LogResponse, InfoMessage, Templates, UserCharacter,
            ReceptPreview, DebugData, OtherPlayerContainer, PlayerContainer, EquipmentListContainer)

    std::string EnchatInfoResult::ChanceToBrokeStr() const
    {
        // Gives what is left to 100, not the field itself: a ChanceToBroke of 30 reads "70%".
        // Nothing is clamped, so 120 would read "-20%".
        return fmt::format("{0}%", 100 - ChanceToBroke);
    }

    std::string EnchatInfoResult::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    std::string DestroyEquipmentResult::ToString() const
    {
        // Without an Element both labels stay and their values are blank, so the line keeps its
        // shape and the null pointer is not followed.
        return Element ? fmt::format("Element name:{0}, quantity:{1}", Element->_id, Element->Quantity)
                       : "Element name:, quantity:";
    }

    std::string RespawnResult::ToString() const
    {
        return "Respawn: " + NameOf(Type);
    }

    std::string DefeatResult::ToString() const
    {
        return "Defeat: " + NameOf(Type);
    }

    std::string LogResponse::ToString() const
    {
        // Text is added unchanged; if it is empty, the line ends after the colon and space.
        return NameOf(Log) + ": " + Text;
    }

    std::string InfoMessage::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
