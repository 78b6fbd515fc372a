/*
 * Ties chat, friends, operations, the social map and the titan to their handlers. State is kept in
 * e.Model and the game client is told afterwards, so a listener that looks into the model finds
 * the new state. Operations need the most care: a new list is merged with what only this client
 * knows and then compared with the old one to find parties that have changed state. Several parts
 * of the social data arrive both inside a larger object and on their own, so the last message to
 * come decides what is held.
 */
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerEvents.h"
#include "client/toolkit/GameEvents.h"
#include "common/operations/LocationWar.h"
#include "common/operations/LocationWars.h"
#include "common/operations/OperationInfo.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/ChatInfo.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/ChatUnreadMessages.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapBrigada.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialTests.h"
#include "common/social/Titan.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Util.h"

namespace Trelvane::Client
{
    namespace
    {
        // No operation and no party both give an empty value. Two empty values are equal, so a
        // comparison notices a party that appears or vanishes but stays quiet when there was none
        // on either side.
        std::optional<EOperationPartyState> StateOf(const Ref<PlayerOperation>& operation)
        {
            return operation && operation->Party ? std::optional(operation->Party->State) : std::nullopt;
        }

        // Returns the first operation with this start, or null if there is none. The projection
        // reads Start through the Ref, so the list can be searched directly.
        Ref<PlayerOperation> FindByStart(const PlayerOperations& operations, int start)
        {
            const auto found = std::ranges::find(operations.Operations, start, &PlayerOperation::Start);
            return found == operations.Operations.end() ? nullptr : *found;
        }

        // While he puts a party together, only this client knows the sizes of its stacks.
        void KeepPlannedParties(const PlayerOperations& old, PlayerOperations& operations)
        {
            // True only if there is a party and it is still in Init, so a caller may read Party
            // once this has passed.
            const auto isPlanned = [](const Ref<PlayerOperation>& operation)
            { return StateOf(operation) == EOperationPartyState::Init; };
            // The old party is put into the new list only if Id, Start and InitTime agree and both
            // sides are still planned. With InitTime 100 on both sides the local party stays; with
            // 100 and 130 it is a different party and the received one stands. InitTime is
            // compared last because it is read through Party, which isPlanned has checked by then.
            for (const auto& is : operations.Operations)
                for (const auto& was : old.Operations)
                    if (is->Id == was->Id && is->Start == was->Start && isPlanned(is) && isPlanned(was) &&
                        is->Party->InitTime == was->Party->InitTime)
                        is->Party = was->Party;
        }

        void TakeOperations(const ServerEvent& e, const Ref<PlayerOperations>& operations)
        {
            // The old list is needed for the merge and for the comparison, so it is taken out as
            // the new one goes in. On the first message there is none, and no change of state is
            // reported.
            const auto old = std::exchange(e.Model.Operations, operations);
            if (old)
                KeepPlannedParties(*old, *operations);
            // Goes through the old operations and finds each again by Start alone. If one is gone,
            // the listeners get null as the new operation, provided it had a party; one without a
            // party disappears silently. Operations found only in the new list raise nothing here,
            // but OnOperations follows in any case.
            if (old)
                for (const auto& was : old->Operations)
                    if (const auto is = FindByStart(*operations, was->Start); StateOf(is) != StateOf(was))
                        GameEvents::OnOperationPartyChangeState(was, is);
            e.Game.OnOperations();
        }

        // In the lobby nobody welcomes the party, and its leader can be chosen again.
        void FreeLeader(const Player& player, const OperationParty& party)
        {
            // Only a disabled party of this player frees anyone, and it must still name its
            // leader's hero. The checks on Lider and Hero also guard the reads in the loop.
            if (!party.IsDisable || party.PlayerId != player._id || !party.Lider || !party.Lider->Hero)
                return;
            // The hero is found by name and freed only from the Operation state, so one who is in
            // another state by now keeps it.
            for (const auto& hero : player.Characters)
                if (hero->Name == party.Lider->Hero->HeroName && hero->State == EHeroState::Operation)
                    hero->State = EHeroState::Free;
        }

        void TakeOperationParty(const ServerEvent& e, const Ref<OperationParty>& party)
        {
            // The leader is freed first, so the game finds him available when it is told of the
            // party.
            FreeLeader(*e.Model.Player, *party);
            // Without a list of operations there is nothing to change, but the hero is freed and
            // the game is told all the same.
            if (e.Model.Operations)
                e.Model.Operations->Change(party);
            e.Game.OnOperationParty(party);
        }

        void TakeSocialMap(const ServerEvent& e, const Ref<SocialMapInfo>& map)
        {
            // The map, the players on it and the player's own entry are set together from one
            // message, so that they agree when OnSocialMap is called.
            e.Model.SocialMap = map;
            e.Model.SocialMapPlayers = map->GetSocPlayers(*e.Model.Player);
            e.Model.SocialMapPlayer = map->GetSocmapPlayer(e.Model.Player->_id);
            e.Game.OnSocialMap(map);
        }

        void TakeTitan(const ServerEvent& e, const Ref<Titan>& titan)
        {
            // The players exist only after a social map has come. Until then the titan itself is
            // not stored, but the player's own part in it is taken below.
            if (e.Model.SocialMapPlayers)
                e.Model.SocialMapPlayers->Titan = titan;
            MadeSure(e.Model.TerraPlayer->Social).TitanPart = titan->GetPart(PlayerModel::Id());
            e.Game.OnTitan(*titan);
        }

        void TakeSocialism(const ServerEvent& e, const Ref<PlayerSocialism>& social)
        {
            // Replaces the whole object, including the TitanPart and SocTests that TakeTitan and
            // TakeSocialTests write on their own.
            e.Model.TerraPlayer->Social = social;
            // The tests come inside this message, so their listeners are told here too, just as
            // when the tests arrive alone.
            e.Game.OnSocialTests(social->SocTests);
            e.Game.OnSocial();
        }

        void TakeSocialTests(const ServerEvent& e, const Ref<SocialTests>& tests)
        {
            // Changes the tests only and leaves the rest of the social data as it is.
            MadeSure(e.Model.TerraPlayer->Social).SocTests = tests;
            e.Game.OnSocialTests(tests);
        }
    }

    EventRows ServerEvents::Social()
    {
        // clang-format off
        return {
            {EventCode::ChatMessage,         With<Ref<ChatMessage>>([](auto& e, auto& message)
            {
                // Saved before the game is told, so the message is already with ChatSaver when a
                // listener reacts. The list of messages below keeps the same order.
                ChatSaver::I().OnReciveMessage(message);
                e.Game.OnChatMessageEvent(*message);
            })},
            {EventCode::ChatMessages,        With<ChatMessagesList>([](auto& e, auto& list)
            {
                ChatSaver::I().OnReciveMessage(list.Messages);
                e.Game.OnChatMessageListEvent(list);
            })},
            {EventCode::ChatUnread,          Tell(&GameClient::OnChatUnread)},
            {EventCode::ChatInfo,            Tell(&GameClient::OnChatInfo)},
            {EventCode::UserList,            Tell(&GameClient::OnUserListEvent)},
            {EventCode::Friend,              With<FriendChangeResult>([](auto& e, auto& change)
            {
                // The unread signal comes last, after the friends have changed and the game has
                // been told; the full list below does the same.
                e.Model.Friends.Change(change);
                e.Game.OnFriendEvent(change);
                GameEvents::RiseUnread();
            })},
            {EventCode::Friends,             With<FriendList>([](auto& e, auto& friends)
            {
                // Replaces everything under Friends, including the Trofeers that the Trofeer row
                // changes one at a time.
                e.Model.Friends = friends;
                e.Game.OnFriendsEvent();
                GameEvents::RiseUnread();
            })},
            {EventCode::Trofeer,             With<Ref<Trofeer>>([](auto& e, auto& trofeer) { Util::Change(e.Model.Friends.Trofeers, trofeer); })},

            {EventCode::Operations,          With<Ref<PlayerOperations>>(TakeOperations)},
            {EventCode::OperationParty,      With<Ref<OperationParty>>(TakeOperationParty)},
            {EventCode::OperationPartyOther, Tell(&GameClient::OnOperationPartyOther)},
            {EventCode::OperationParties,    With<ListContainer<Ref<PartyUserResult>>>([](auto& e, auto& parties) { e.Game.OnOperationParties(parties.List); })},
            {EventCode::OperationInfo,       Tell(&GameClient::OnOperationInfo)},
            {EventCode::LocationWars,        Tell(&GameClient::OnLocationWars)},
            {EventCode::LocationWar,         Tell(&GameClient::OnLocationWar)},

            {EventCode::SocialMap,           With<Ref<SocialMapInfo>>(TakeSocialMap)},
            {EventCode::SocialMapPlayer,     With<Ref<SocialMapPlayer>>([](auto& e, auto& player)
            {
                // Replaces only the player's own entry, which TakeSocialMap otherwise picks from
                // the map; the map and the list of players are not touched here.
                e.Model.SocialMapPlayer = player;
                e.Game.OnSocialMapPlayer(player);
            })},
            {EventCode::Titan,               With<Ref<Titan>>(TakeTitan)},
            {EventCode::Socialism,           With<Ref<PlayerSocialism>>(TakeSocialism)},
            {EventCode::SocialTests,         With<Ref<SocialTests>>(TakeSocialTests)},
            {EventCode::Brigada,             Tell(&GameClient::OnSocialBrigada)},
            {EventCode::SocialBrigads,       With<ListContainer<SocialMapBrigada>>([](auto& e, auto& brigads) { e.Game.OnSocialBrigads(brigads.List); })},
            {EventCode::SocialInvites,       With<ListContainer<SocialInviteInfo>>([](auto& e, auto& invites) { e.Game.OnSocialInvites(invites.List); })},
        };
        // clang-format on
    }
}
