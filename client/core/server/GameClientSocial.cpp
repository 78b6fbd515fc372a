/*
 * Sends requests about chat, friends, the social map, location wars and operations, along with the
 * server commands. Most methods pack their arguments into one command record and send it under an
 * Op; nothing is checked or awaited here. Two paths do more: SendOperationStart may choose the
 * position itself, and SendAddBonus first asks an event that can stop the request. SendChatInfo
 * and SendBoxSilver go through SendAddBonus and so can be stopped too.
 */
#include "client/core/start/Parameters.h"
#include "client/toolkit/GameEvents.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationType.h"
#include "common/operations/PlayerOperation.h"
#include "common/protocol/EEventResult.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/requests/RatingQuery.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapBrigada.h"
#include "common/social/SocialMapTask.h"
#include "common/social/SocialPacks.h"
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
#include "common/social/requests/TitanCommand.h"

namespace Trelvane::Client
{
    // ---- users, chat and friends ----

    void GameClient::SendGetUserList(const UserListQuery& query)
    {
        Send(Op::UserList, Pack(query));
    }

    void GameClient::SendGetRating(ERatingOrder order, ELocation location, int count, int skip)
    {
        // The record's fields run in another order than the arguments. Count 20 with skip 40 must
        // be stored as {40, 20, ...}, and as both are ints a swap would still compile.
        Send(Op::GetRating, Pack(RatingQuery{skip, count, location, order}));
    }

    void GameClient::SendChatMessage(const ChatMessage& chatMessage)
    {
        Send(Op::ChatMessage, Pack(chatMessage));
    }

    void GameClient::SendGetChatMessages(const std::string& targetUserId)
    {
        Send(Op::ChatMessages, targetUserId);
    }

    void GameClient::SendFriendCommand(const FriendCommand& command)
    {
        Send(Op::FriendCommand, Pack(command));
    }

    void GameClient::SendGift(const std::string& id)
    {
        Send(Op::Gift, id);
    }

    // Shares its Op with the overload above. There the payload is the bare id, here a packed
    // GiftCommand, so the form of the payload is what differs.
    void GameClient::SendGift(const std::string& id, ESocialPacks m)
    {
        Send(Op::Gift, Pack(GiftCommand{id, m}));
    }

    // ---- the social map, the titan and brigades ----

    void GameClient::SendGetSocialMap()
    {
        Send(Op::SocialMap, Pack(SocialMapRequest()));
    }

    void GameClient::SendSocialGift(const std::string& id, const SocialPacks& m, ESocialMapGiftCommand c)
    {
        // Of the pack only PacksName is sent.
        Send(Op::SocialGift, Pack(SocialGiftCommand{id, m.PacksName, c}));
    }

    void GameClient::SendSocialMapExchange(const Ref<SocialPerson>& m1, const Ref<SocialPerson>& m2,
                                           ESocialCommand command)
    {
        Send(Op::SocialMapExchange, Pack(SocialMapCommand{m1, m2, command}));
    }

    void GameClient::SendResourceExchange(const std::string& id, const Ref<SocialExchange>& m,
                                          ESocialExchangeCommand command, EBiom biom, const std::string& idB,
                                          const Ref<AnyItem>& gold)
    {
        Send(Op::ResourceExchange, Pack(ResourceExchangeCommand{id, m, command, biom, idB, gold}));
    }

    void GameClient::SendReward(const std::string& id, const std::vector<AnyItem>& m, const std::string& idB,
                                bool cleanOrIgnore)
    {
        Send(Op::RewardExchange, Pack(RewardCommand{id, m, idB, cleanOrIgnore}));
    }

    void GameClient::SendBiomResearchExchange(const Ref<AnyItem>& m, const Ref<SocialMapBiomData>& mb)
    {
        Send(Op::BiomResearch, Pack(BiomResearchCommand{m, mb}));
    }

    void GameClient::SendSocialMapBuiladingExchange(const Ref<SocialMapBuilding>& mb,
                                                    ESocialMapsBuildingCommand command, int demage, int building,
                                                    const Ref<AnyItem>& item)
    {
        // Building comes before demage in the record but after it in the arguments. Both are ints,
        // so keep the order with care: demage 5 and building 2 travel as {..., 2, item, 5}.
        Send(Op::SocialMapBuildingExchange,
             Pack(SocialMapBuildingExchangeCommand{mb, command, building, item, demage}));
    }

    void GameClient::SendSocialMapTask(const Ref<SocialMapTask>& mt, const std::string& id, ESocialTaskCommand command)
    {
        Send(Op::SocialTask, Pack(SocialMapTaskCommand{mt, command, id}));
    }

    void GameClient::SendSocialTitan(ETitanCommand command, int index)
    {
        Send(Op::TitanCommand, Pack(TitanCommand{command, index}));
    }

    void GameClient::SendBrigadaEdit(const SocialMapBrigada& brigada)
    {
        Send(Op::BrigadaEdit, Pack(brigada));
    }

    void GameClient::SendGetInvites(ELocation id)
    {
        Send(Op::GetInvites, Int(id));
    }

    // ---- location wars and operations ----

    void GameClient::SendGetLocationWars(ELocation locationId)
    {
        Send(Op::LocationWars, Int(locationId));
    }

    void GameClient::SendGetLocationPlayers(ELocation locationId)
    {
        Send(Op::LocationPlayers, Int(locationId));
    }

    void GameClient::SendGetOperations()
    {
        Send(Op::GetOperations, 0);
    }

    void GameClient::SendOperationCommand(const PlayerOperation& operation, EOperationCommand command, int pos,
                                          int next)
    {
        // The operation itself stays here; the server gets its Id.
        Send(Op::OperationCommand, Pack(OperationCommand(command, operation.Id, pos, next)));
    }

    void GameClient::SendOperationStart(const PlayerOperation& operation, const Ref<OperationParty>& party, int pos)
    {
        // A negative pos asks for the default start: where the first path of encounter point 0
        // leads. The operation must have such a path. Position 0 is a real choice and is left
        // alone.
        if (pos < 0)
            pos = operation.GetEncounterPoint(0).Paths.at(0).Next;
        // Next is fixed at -1 for a start. With pos -1 and a first path leading to 3, the command
        // carries pos 3 and next -1.
        OperationCommand start(EOperationCommand::Start, operation.Id, pos, -1);
        start.Party = party;
        Send(Op::OperationCommand, Pack(start));
    }

    void GameClient::SendOperationCommandToPlayer(const PlayerOperation& operation, EOperationCommand command,
                                                  const std::string& playerId, int pos)
    {
        // The same position fills both pos and next.
        OperationCommand toPlayer(command, operation.Id, pos, pos);
        // The party is made only to carry the player's id, and it has to exist before the id can
        // be written into it.
        toPlayer.Party = MakeRef<OperationParty>();
        toPlayer.Party->PlayerId = playerId;
        Send(Op::OperationCommand, Pack(toPlayer));
    }

    // ---- server commands ----

    void GameClient::SendAddBonus(EServerCommand type)
    {
        // Listeners answer through this variable. It starts as None, so the request goes out
        // unless one of them sets Cancel; any other result lets it pass.
        auto answer = EEventResult::None;
        GameEvents::OnPreSendAddBonus(type, answer);
        if (answer != EEventResult::Cancel)
            SendKeyed(Op::AddBonus, {{Key::BonusType, Int(type)}});
    }

    // Unlike SendAddBonus, this raises no event beforehand, so listeners cannot cancel it. The
    // server's text answer is raised as OnServerGetWiped.
    void GameClient::SendServerCommand(EServerCommand command)
    {
        SendKeyed(Op::ExecuteServerCommand, {{Key::ServerCommand, Int(command)}});
    }

    void GameClient::SendChatInfo()
    {
        // Goes out as Op::AddBonus, not as ExecuteServerCommand, so its answer ends up in
        // OnCommandDone.
        SendAddBonus(EServerCommand::ChatInfo);
    }

    void GameClient::SendBoxSilver(bool boss)
    {
        // The flag only picks the command; the sending and the chance to cancel are the same for
        // both boxes.
        SendAddBonus(boss ? EServerCommand::BoxBoss : EServerCommand::BoxSilver);
    }
}
