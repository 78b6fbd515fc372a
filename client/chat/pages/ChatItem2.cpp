/*
 * Shows the name of a chat with its unread count and opens that chat on a click. Both Show
 * overloads work out an id and a title and hand them to SetText, which stores the id, sets the
 * click and renews the count. Later events repeat parts of this: unread messages renew the count,
 * and social news rebuilds a row that stands for a room. The colour and the lit state are worked
 * out from ChatSendController's current chat in OnLateFrame.
 */
#include "client/chat/pages/ChatItem2.h"

#include "base/Records.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ScreenParts.h"
#include "common/player/Player.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/people/ChatRooms.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/MemberTexts.h"
#include "common/util/ProfileLookups.h"
#include "common/util/StringExtensions.h"
#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    RECORDS(ChatItem2)

    void ChatItem2::OnWake()
    {
        // Taken before OnLateFrame can paint the text white, since this is the colour that it goes
        // back to.
        textColor_ = Text->Color;
    }

    void ChatItem2::OnEnable()
    {
        Listen(GameEvents::OnUnreadMessages, &ChatItem2::InformerShow);
        Listen(ServerController::Game->OnSocial,
               [this]
               {
                   if (room_) // the brigade may have another name
                       Show(*room_);
               });
        // The listener above tells of later changes, so the count as it stands now is fetched
        // here.
        InformerShow();
    }

    void ChatItem2::InformerShow()
    {
        Info->Show(ChatSaver::I().UnreadCount(ChatID));
    }

    // The chat that he has opened last is the white one. Its row is lit while it stands beside the list.
    void ChatItem2::OnLateFrame()
    {
        const bool isLast = ChatID == ChatSendController::ChatID;
        if (fs_.Frame())
            Text->Color = isLast ? Color::White : textColor_;
        const auto* menu = ChatMenuController::I();
        // White text needs just the right chat, but the lit row also needs an active menu, and
        // there may be no menu at all.
        GetComponent<Button>()->SetSelected(isLast && menu && menu->ChatActive());
    }

    void ChatItem2::SetText(const std::string& chatId, const std::string& text, EAlign align)
    {
        // Capitals are for the row alone: the click handler below passes the title on as it was
        // written.
        Text->Content = StringExtensions::ToUpper(text);
        if (chatId.empty()) // the player has no neighbours or brigade yet
            Text->Content += std::string("  ") + Icons::Lock;
        Text->Align = align;
        ChatID = chatId;
        Client::Show(Image, false);
        // The handler keeps copies, because both parameters are references and the title may be a
        // temporary that is gone before the click.
        SceneComponentsExt::SetOnClick(*GetComponent<Button>(),
                                       [chatId, text]
                                       {
                                           if (chatId.empty())
                                           {
                                               MessageBox::I().Show(LocalText::Get("ChatNoRoom"), 10.0F);
                                               return;
                                           }
                                           ChatSendController::Title = text;
                                           if (auto* menu = ChatMenuController::I())
                                               menu->OnChatButtonClick(chatId, EMessageType::World);
                                       });
        // Has to follow the change of ChatID, by which the count is looked up.
        InformerShow();
    }

    void ChatItem2::Show(const AnyItem& m)
    {
        SetText(ChatRooms::OfThing(m), TextLocalExt::Name(m), EAlign::Middle);
    }

    void ChatItem2::Show(const EMessageType& m)
    {
        // Kept for the social event, which calls this method again to work out the id and the name
        // from the player's new state.
        room_ = m;
        const auto& player = *PlayerModel::I->Player;
        // Neighbours have two titles: with a SocialMap the zone text is filled with it, and
        // without one the plain name of the room is used.
        SetText(EnumsExtensions::GetReciver(m, player),
                m != EMessageType::Sosedy  ? TextLocalExt::GetText(m, PlayerModel::Params)
                : player.SocialMap.empty() ? TextLocalExt::GetText(m)
                                           : LocalText::Get("ChatZone", player.SocialMap),
                EAlign::Start);
    }
}
