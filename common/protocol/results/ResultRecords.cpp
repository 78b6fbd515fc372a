/*
 * Lists the result types that go through RECORDS and defines the ToString methods of several of
 * them. A listed type needs its full definition here, so its header has to be among the includes,
 * and so are those of types it may only forward-declare, such as BaseModule. EnchatInfoResult and
 * InfoMessage hand the whole object to StringExtensions::ToStringAll, while the other ToString
 * methods build a line from a label or an enum name and their fields.
 */
#include "base/Records.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/ElementItemResults.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/people/UserCharacter.h"
#include "common/protocol/requests/DebugData.h"
#include "common/protocol/results/AddClassResult.h"
#include "common/protocol/results/CheckAvailPutOnResult.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/protocol/results/EnchantInfoResult.h"
#include "common/protocol/results/EnchatInfoResult.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/LogResponse.h"
#include "common/protocol/results/ModuleInsertRemoveOperationResult.h"
#include "common/protocol/results/OtherPlayerContainer.h"
#include "common/protocol/results/PlayerContainer.h"
#include "common/protocol/results/ReceptPreview.h"
#include "common/protocol/results/RelationObjectResult.h"
#include "common/protocol/results/RespawnResult.h"
#include "common/protocol/results/Templates.h"
#include "common/protocol/results/WearingResult.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/StringExtensions.h"

// The results that are nothing but their fields, and how they look in a log.
namespace Trelvane::Common
{
    RECORDS(WearingResult, ModuleInsertRemoveOperationResult, EnchantInfoResult, EnchatInfoResult,
            DestroyEquipmentResult, AddClassResult, CheckAvailPutOnResult)
    RECORDS(RelationObjectResult, RespawnResult, DefeatResult, LogResponse, InfoMessage, Templates, UserCharacter,
            ReceptPreview, DebugData, OtherPlayerContainer, PlayerContainer, EquipmentListContainer)

    std::string EnchatInfoResult::ChanceToBrokeStr() const
    {
        return fmt::format("{0}%", 100 - ChanceToBroke);
    }

    std::string EnchatInfoResult::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    std::string DestroyEquipmentResult::ToString() const
    {
        // Element may be empty. The labels then come out without values, so the line keeps its
        // shape and nothing is read through an empty reference.
        return Element ? fmt::format("Element name:{0}, quantity:{1}", Element->_id, Element->Quantity)
                       : "Element name:, quantity:";
    }

    std::string RespawnResult::ToString() const
    {
        // AtBase gives "Respawn: AtBase"; the text follows the enumerator's name, so renaming one
        // changes the log.
        return "Respawn: " + NameOf(Type);
    }

    std::string DefeatResult::ToString() const
    {
        return "Defeat: " + NameOf(Type);
    }

    std::string LogResponse::ToString() const
    {
        // An Error with the text "no map" reads "Error: no map".
        return NameOf(Log) + ": " + Text;
    }

    std::string InfoMessage::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
