/*
 * Turns calls about lands, buildings, triggers and citizens into requests: a method packs its
 * arguments into a protocol type, or takes a plain number or string, and hands it to Send with an
 * operation code. None of them returns a result, so a caller learns nothing here about the
 * server's answer. A few also act on this side at once: taking a trigger raises a game event, a
 * reverse attack has its status changed in place, and a command for a local building stays away
 * from the server.
 */
#include <fmt/format.h>

#include "client/base/buildings/BuildingList.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/start/Parameters.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "common/protocol/requests/JumpToTerraRequest.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/protocol/requests/TemplateRequest.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/protocol/requests/TerraCommand.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/holding/PlayerSlots.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/positions/Vector3Net.h"

namespace Trelvane::Client
{
    // ---- terras, templates and what lies on them ----

    void GameClient::SendGetTerra(ELocation type, const std::string& id, ETask task, const std::string& inviter)
    {
        // StartBonuses is not a parameter: it is read from CharacterCreationController at the
        // moment of sending, so it must hold the wanted value before this call.
        Send(Op::GetTerra, Pack(GetTerraCommand{id, type, CharacterCreationController::StartBonuses, task, inviter}));
    }

    // In force: the server keeps the map by itself.
    void GameClient::SendSaveTerra(const BaseTerra& map)
    {
        Log::Error("SendSaveTerra");
        Send(Op::SaveTerra, Pack(map));
    }

    void GameClient::SendTerraChange(const TerraChangeCommand& change)
    {
        Send(Op::TerraChange, Pack(change));
    }

    void GameClient::SendTerraComand(ETerraCommand command, const MapPos& position, const std::string& player)
    {
        Send(Op::TerraCommand, Pack(TerraCommand(command, position, player)));
    }

    void GameClient::SendCaptureTerra(const std::string& newOwner, const MapPos& pos)
    {
        // The new owner travels in the command's player field, and the order of the arguments
        // changes: position first, then player.
        SendTerraComand(ETerraCommand::Capture, pos, newOwner);
    }

    void GameClient::SendTerraExplore(const TerrainDataDescription& data)
    {
        // The position goes as one integer made by GetIntIdFromPos, while SendUseSilver packs the
        // whole MapPos. The two forms are not interchangeable for their operation codes.
        Send(Op::TerraExplore, data.GetPosition().GetIntIdFromPos());
    }

    void GameClient::SendUseSilver(const TerrainDataDescription& data)
    {
        Send(Op::SilverTerra, Pack(data.GetPosition()));
    }

    void GameClient::SendTerraRewardsAdd(const TerraRewards& reward)
    {
        Send(Op::TerraRewardsAdd, Pack(reward));
    }

    void GameClient::SendGetTemplate(const std::string& id, const MapPos& pos)
    {
        // Three methods share Op::GetTemplate, and only the ETemplateRequest value tells them
        // apart. It also decides what the id means: SendGetTemplates puts the id of a terra there
        // and leaves the position empty.
        Send(Op::GetTemplate, Pack(TemplateRequest{ETemplateRequest::Building, id, pos}));
    }

    void GameClient::SendGetChapterTemplate(const std::string& id, const MapPos& pos)
    {
        Send(Op::GetTemplate, Pack(TemplateRequest{ETemplateRequest::Chapter, id, pos}));
    }

    void GameClient::SendGetTemplates(const std::string& terraId)
    {
        Send(Op::GetTemplate, Pack(TemplateRequest{ETemplateRequest::BuildingTemplates, terraId, {}}));
    }

    void GameClient::SendBuildings(const BuildingTemplate& template_)
    {
        Send(Op::BuildingTemplate, Pack(template_));
    }

    void GameClient::SendGetReport()
    {
        Send(Op::GetDayReport);
    }

    void GameClient::SendTerraMusor(const Vector3& position)
    {
        // The platform's vector is converted first, because the protocol has its own type for
        // positions.
        Send(Op::TerraMusor, Pack(ClientPositionExt::ToVector3Net(position)));
    }

    void GameClient::SendAddTrigger(const TerraTrigger& trigger)
    {
        Send(Op::TriggerAdd, Pack(trigger));
    }

    void GameClient::SendTakeTrigger(const TerraTrigger& trigger, ECollection collection)
    {
        // Of the whole trigger only its P goes into the command, together with the collection; the
        // overload below then sends it.
        SendTakeTrigger(TakeTriggerCommand{collection, trigger.P});
    }

    void GameClient::SendTakeTrigger(const TakeTriggerCommand& command)
    {
        Send(Op::TriggerTake, Pack(command));
        // Raised as soon as the request has been handed to Send, not on a reply, so listeners hear
        // of the taking before the server has confirmed it.
        GameEvents::OnTriggerTake(command);
    }

    void GameClient::SendDestroy(const DestroyRequest& dest)
    {
        Send(Op::Destroy, Pack(dest));
    }

    void GameClient::SendOpenBox(const std::string& pos)
    {
        Send(Op::OpenBox, pos);
    }

    void GameClient::SendBoxBoss(EMob boss)
    {
        Send(Op::BoxBoss, Int(boss));
    }

    void GameClient::SendReverseAttack(ReverseAttack& a, EReverseAttackState state)
    {
        // The caller's own record is changed, not a copy, so it shows the new state before any
        // answer. It must be set before SendReverseFinish, which packs the record as it then is.
        a.Status = state;
        SendReverseFinish(a);
    }

    void GameClient::SendReverseFinish(const ReverseAttack& attack)
    {
        Send(Op::ReverseAttak, Pack(attack));
    }

    void GameClient::SendJumpToTerra(EJumpToTerra type, const std::string& playerId)
    {
        // The location is None for every jump; the type and the player's id are what select the
        // destination.
        Send(Op::JumpToTerra, Pack(JumpToTerraRequest{type, ELocation::None, playerId}));
    }

    // ---- buildings and the base ----

    void GameClient::SendBuildingComand(const Ref<Building>& b, EBuildingComand comand)
    {
        // A local building never reaches the server. Destroy takes it off the BuildingList right
        // here, and any other command for it does nothing. A building without a view counts as not
        // local, so its command is sent.
        if (!ServerComponentsExt::IsLocal(*b))
            Send(Op::BuildingAction, Pack(BuildingComand(b, comand)));
        else if (comand == EBuildingComand::Destroy)
            BuildingList::I().OnRemove(b);
    }

    void GameClient::SendSetMainCapsule(const Ref<Building>& b)
    {
        // Goes through SendBuildingComand and so shares its rule: for a local building nothing is
        // sent.
        SendBuildingComand(b, EBuildingComand::Land);
    }

    void GameClient::SendWalls(const std::vector<Ref<Building>>& walls, EBuildingsContainer type)
    {
        // All the walls go in one request, with one container type for the whole group.
        Send(Op::BuildingWalls, Pack(BuildingsContainer(walls, type)));
    }

    void GameClient::SendProgressSlot(EResearchBlock type)
    {
        Send(Op::ResearchBlock, Int(type));
    }

    void GameClient::SendSpeedUpSlot(const PlayerSlot& slot)
    {
        // The slot must have an Order, since the number sent is read from it.
        Send(Op::BuySpeedUp, slot.Order->Slot);
    }

    void GameClient::SendUnlock(const AnyItem& item)
    {
        Send(Op::Unlock, Pack(item));
    }

    void GameClient::SendPetrol(ECollection need)
    {
        Send(Op::Petrol, Int(need));
    }

    void GameClient::SendAddCitizens(int count)
    {
        // The count goes out as given, zero and negative included; the same holds for the two
        // methods below.
        Send(Op::AddCitizens, count);
    }

    void GameClient::SendChangeCitizensTotal(int count)
    {
        Send(Op::ChangeCitizensTotal, count);
    }

    void GameClient::SendAddLoyalists(int count)
    {
        Send(Op::AddLoyalists, count);
    }
}
