// One button of the map opens a chat: that of the neighbours, of a biome, or with the player in focus. What a player
// has done is read in the same kind of window.

#include "client/chat/EventInformerController.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/SocMapBuildingController.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/LocalText.h"
#include "common/player/Player.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/util/CLog.h"
#include "common/util/ProfileLookups.h"

namespace Trelvane::Client
{
    namespace
    {
        // These four values share the brigade's chat instead of having one of their own. None is
        // among them, so a biome that is not known ends up there too.
        bool IsOfBrigade(EBiom biom)
        {
            return biom == EBiom::None || biom == EBiom::Seven || biom == EBiom::Nine || biom == EBiom::Eleven;
        }

        std::string ReceiverOf(EMessageType type)
        {
            return EnumsExtensions::GetReciver(type, *PlayerModel::I->Player);
        }

        // A biome's chat, as it is called on every map.
        std::string ReceiverOf(EBiom biom)
        {
            // Callers put the player's SocialMap in front, which keeps the same biome on two maps
            // apart: "12" and "Four" would make "12Four".
            return IsOfBrigade(biom) ? ReceiverOf(EMessageType::Brigada) : NameOf(biom);
        }

        void TellChat(const std::string& id)
        {
            CLog::ActualInfo("Id чата: " + id);
        }
    }

    // ---- offers of the button ----

    void SocialMapUIController::OfferChat(EMessageType type, const std::string& id, const std::string& title)
    {
        // Type, id and title are captured by value, so a click opens the chat that was offered
        // even if the focus has moved on since.
        SceneComponentsExt::SetOnClick(*ChatButton,
                                       [this, type, id, title]
                                       {
                                           ChatButton->SetActive(false);
                                           if (!Chat)
                                               return;
                                           Chat->ChatType = type;
                                           Chat->SetActive(true);
                                           TellChat(id);
                                           ChatSendController::Title = title;
                                           Chat->SetUser(id);
                                           CloseInterface();
                                           // SelectedPlayer is read at the click, not at the
                                           // offer, and may be empty by then. Only a private chat
                                           // concerns a player's header.
                                           if (type == EMessageType::Private && SelectedPlayer)
                                               SelectedPlayer->Header->SetActive(false);
                                       });
    }

    // Dropping the handler as well as hiding the button keeps an old offer from being opened if
    // the button is shown again before a new one is made.
    void SocialMapUIController::WithdrawChat()
    {
        ChatButton->OnClick.Clear();
        ChatButton->SetActive(false);
    }

    // The badge counts the chat that the button opens.
    void SocialMapUIController::ShowUnread(const std::string& id)
    {
        if (ChatInformer)
            ChatInformer->Show(ChatSaver::I().UnreadCount(id));
    }

    void SocialMapUIController::ShowChatSocial()
    {
        ChatButton->SetActive(true);
        // Neighbours and biomes both use the World type; the receiver's id is what tells their
        // chats apart.
        OfferChat(EMessageType::World, ReceiverOf(EMessageType::Sosedy), LocalText::Get("SocialTitanNeighbours"));
        auto& messages = ServerController::Game->OnChatMessageEvent;
        // Taking the handler off before adding it keeps a single subscription however often the
        // chat is shown. Otherwise one message would call it several times.
        messages.Remove(this, &SocialMapUIController::OnChatMessageSocialEvent);
        Listen(messages, &SocialMapUIController::OnChatMessageSocialEvent);
        ShowChatSocialMessages();
    }

    void SocialMapUIController::ShowChatSocialMessages()
    {
        ShowUnread(ReceiverOf(EMessageType::Sosedy));
    }

    // A selected biome goes before a selected building. With neither the result is None, which
    // ReceiverOf turns into the brigade's chat.
    EBiom SocialMapUIController::BiomInFocus() const
    {
        return BiomSelect ? BiomSelect->BiomId : BuildingSelect ? BuildingSelect->IdBiom : EBiom::None;
    }

    // Takes the name from the biome's view on the map, so the chat's title matches what the player
    // sees there. A biome without a view gives an empty title.
    std::string SocialMapUIController::NameOfBiom(EBiom biom) const
    {
        const auto view = std::ranges::find(listBiom, biom, [](const auto& known) { return known->BiomId; });
        return view == listBiom.end() ? "" : (*view)->BiomName->Content;
    }

    void SocialMapUIController::ShowChatBiom()
    {
        const auto biom = BiomInFocus();
        // The button is turned on for a player who stands in the biome or has a person there. The
        // offer and the subscription below are made in either case.
        if (PlayerCurrent && (PlayerCurrent->PositionPlayer == biom || HasPersonAt(biom)))
            ChatButton->SetActive(true);
        // ShowChatMessages builds the same id for the badge. Change both together, or the badge
        // counts a chat other than the one that opens.
        OfferChat(EMessageType::World, PlayerModel::I->Player->SocialMap + ReceiverOf(biom), NameOfBiom(biom));
        auto& messages = ServerController::Game->OnChatMessageEvent;
        messages.Remove(this, &SocialMapUIController::OnChatMessageEvent);
        Listen(messages, &SocialMapUIController::OnChatMessageEvent);
        ShowChatMessages();
    }

    void SocialMapUIController::ShowChatMessages()
    {
        // Without this check a message that arrives with nothing selected would put the brigade
        // chat's count on the badge, since the focus would be None.
        if (BiomSelect || BuildingSelect)
            ShowUnread(PlayerModel::I->Player->SocialMap + ReceiverOf(BiomInFocus()));
    }

    // SelectedPlayer must be set before the call, as the title comes from it. The badge takes its
    // id from SelectedPlayer too, so userId has to be that player's id for both to mean the same
    // chat.
    void SocialMapUIController::ShowChatPlayer(const std::string& userId)
    {
        ChatButton->SetActive(true);
        OfferChat(EMessageType::Private, userId, SelectedPlayer->SocMapPl->Name);
        ShowChatMessagesPlayers();
        auto& messages = ServerController::Game->OnChatMessageEvent;
        messages.Remove(this, &SocialMapUIController::OnChatMessagePlayersEvent);
        Listen(messages, &SocialMapUIController::OnChatMessagePlayersEvent);
    }

    void SocialMapUIController::ShowChatMessagesPlayers()
    {
        if (SelectedPlayer && SelectedPlayer->SocMapPl->Player)
            ShowUnread(SelectedPlayer->SocMapPl->Player->Id);
    }

    // The three chats share one button but have a handler each. Hiding one takes away whatever
    // offer the button holds, so hide the old chat before showing the next: ShowChatBiom followed
    // by UnShowChatSocial would leave no button.
    void SocialMapUIController::UnShowChatBiom()
    {
        WithdrawChat();
        ServerController::Game->OnChatMessageEvent.Remove(this, &SocialMapUIController::OnChatMessageEvent);
    }

    void SocialMapUIController::UnShowChatSocial()
    {
        WithdrawChat();
        ServerController::Game->OnChatMessageEvent.Remove(this, &SocialMapUIController::OnChatMessageSocialEvent);
    }

    void SocialMapUIController::UnShowChatPlayer()
    {
        WithdrawChat();
        ServerController::Game->OnChatMessageEvent.Remove(this, &SocialMapUIController::OnChatMessagePlayersEvent);
    }

    // ---- players ----

    Link<SocialMapPlayerController> SocialMapUIController::FindPlayerController(const SocialMapPlayer* player) const
    {
        // Compares ids, not objects, so a view is found even if its player was loaded as another
        // object. Users4 is searched first and wins if a player has several views; a null player
        // finds nothing.
        for (const auto* users : {&Users4, &Users3, &Users2, &Users1})
            for (const auto& view : users->Instances)
                if (player && view && view->SocMapPl && view->SocMapPl->Id == player->Id)
                    return view;
        return nullptr;
    }

    void SocialMapUIController::ShowHistoryOfPlayer()
    {
        // Without a History window the button stays hidden, and the handler below relies on that
        // when it uses History unchecked.
        ButtonHistory->SetActive(History != nullptr);
        SceneComponentsExt::SetOnClick(*ButtonHistory,
                                       [this]
                                       {
                                           ButtonHistory->SetActive(false);
                                           const auto& player = SelectedPlayer->SocMapPl;
                                           TellChat(player->Id);
                                           History->SetActive(true);
                                           History->ChatTypeT->Content = LocalText::Get("SocialHistory");
                                           // GetHistory wants the player's group as well, and the
                                           // player is given without it, so the groups are
                                           // searched for the one that lists him. If none does,
                                           // GetHistory is not called.
                                           for (const auto& group : mapPlayer->Players)
                                               if (std::ranges::find(group->Players, player) != group->Players.end())
                                                   History->GetHistory(*player, *group);
                                           // Has to follow the search, because it tests what
                                           // GetHistory has left in All.
                                           if (HistoryNothing)
                                               HistoryNothing->SetActive(History->All.empty());
                                           CloseInterface();
                                           SelectedPlayer->Header->SetActive(false);
                                       });
    }

    // The badge on the player's own view, counted by the same id as the one on the chat button. A
    // view whose Player is null keeps its badge as it was.
    void SocialMapPlayerController::ShowChatMessagesPlayers()
    {
        if (ChatInformer && SocMapPl->Player)
            ChatInformer->Show(ChatSaver::I().UnreadCount(SocMapPl->Player->Id));
    }

    void SocialMapPlayerController::UnShowChatMessagesPlayers()
    {
        // Clears only the badge: the count in ChatSaver is untouched, and ShowChatMessagesPlayers
        // can bring it back.
        if (ChatInformer)
            ChatInformer->Show(0);
    }
}
