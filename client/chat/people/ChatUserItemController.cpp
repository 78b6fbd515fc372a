/*
 * Fills one row of a chat list from a user record and keeps its unread badge up to date. The Show
 * for a user does the drawing; the one for a message and ShowMainPlayer build a record of their
 * own and go through it. A tap on the button raises OnClick, where OnWake has put OnSelect, so the
 * row gets selected in the chat menu. UserId comes from Show, and the badge and the friendship
 * check go by it.
 */
#include "client/chat/people/ChatUserItemController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/chat/ChatMenuController.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ScreenParts.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/RatingPlace.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/texts/TextResource.h"
#include "common/util/ProfileLookups.h"

namespace Trelvane::Client
{
    RECORDS(ChatUserItemController)

    void ChatUserItemController::OnWake()
    {
        OnClick.Add(this, &ChatUserItemController::OnSelect);
    }

    void ChatUserItemController::OnStart()
    {
        // UserId is set only by Show, and an event that comes before it ends in the error below.
        // Subscribing half a second late leaves time for that.
        Delay(0.5F,
              [this] { GameEvents::OnUnreadMessages.Add(this, &ChatUserItemController::GameEvents_OnUnreadMessages); });
    }

    void ChatUserItemController::GameEvents_OnUnreadMessages()
    {
        if (UserId.empty())
            return Log::Error("OnUnreadMessages: UserId == null");
        if (Informer)
            Informer->Show(ChatSaver::I().UnreadCount(UserId));
    }

    void ChatUserItemController::OnSelect()
    {
        if (auto* menu = ChatMenuController::I())
            menu->SelectItem(*this);
    }

    std::string ChatUserItemController::Title() const
    {
        return !User->HeroName.empty() ? User->HeroName : !User->Login.empty() ? User->Login : TextResource::Незнакомец;
    }

    void ChatUserItemController::Show(const Ref<ChatUserResult>& user, bool inChat, ERatingOrder order)
    {
        Order = order;
        if (inChat)
        {
            // Rows shown with inChat need an Informer; others can do without one.
            SceneComponentsExt::SetOnClick(*Button, [this] { OnClick(); });
            Informer->Show(ChatSaver::I().UnreadCount(user->Id));
        }
        User = user;
        UserId = user->Id;
        const auto write = [](const Link<Text>& line, const std::string& words)
        {
            if (line)
                line->Content = words;
        };
        write(PlayerName, user->Login);
        write(Level, LevelOf(*user));
        write(Rating, LevelOf(*user));
        const auto name = user->Login.empty() ? Title() : user->HeroName; // else the row would be empty
        // Places start at 1: place 3 is written before the name, place 0 leaves the name alone.
        write(HeroName, user->Rating >= 1 ? fmt::format("{0}. {1}", RatingPlace::ToText(user->Rating), name) : name);
        ShowPortrait();
        SetColor(Colors::GetColor(*user));
        BlinkRequest();
        if (ZvanieImage)
            ZvanieImage->Sprite = ImageExt::GetSpriteMedals(*user);
        // A Result of 12 and a Rating of 40 read 12/40 in the Social order, and 12 in the others.
        write(CPText, order == ERatingOrder::Social ? fmt::format("{0}/{1}", user->Result, user->Rating)
                                                    : std::to_string(user->Result));
    }

    // Somebody waits for the player's answer.
    void ChatUserItemController::BlinkRequest()
    {
        // A row can be shown again for another user, and the blink loops without end, so the old
        // one is stopped before the new user is checked.
        blinking_.Kill();
        if (FriendListExt::GetFriendState(PlayerModel::I->Friends.Friends, UserId) == EFriendState::NeedApprove)
            blinking_ =
                Tweens::Tint(*Button->Image, Color{0.9F, 0.9F, 0.9F, 0.9F}, 0.3F).SetLoops(-1, ELoop::BackAndForth);
    }

    void ChatUserItemController::Show(const ChatMessage& message, Action onClose)
    {
        auto sender = MakeRef<ChatUserResult>();
        sender->Hero = message.Hero;
        sender->Id = message.OwnerId;
        sender->HeroName = message.Name;
        sender->Online = true; // a message doesn't tell
        Show(sender, true, ERatingOrder::None);
        // The record made from the message has no level or value, so what Show has just written
        // there is hidden again. Client:: is needed because the row's own Show methods hide the
        // function of that name.
        for (const auto& unknown : {Rating, CPText, Level})
            Client::Show(unknown, false);
        Client::Show(ZvanieImage, false);
        SceneComponentsExt::SetOnClick(*CloseButton, std::move(onClose));
        CloseButton->SetActive(true);
    }

    void ChatUserItemController::ShowMainPlayer(ERatingOrder order, Action onClick)
    {
        // Clear also removes the OnSelect that OnWake added, so it is put back before the caller's
        // action. Without Clear, repeated calls would pile up actions.
        OnClick.Clear();
        OnClick.Add(this, &ChatUserItemController::OnSelect);
        OnClick.Add(this, std::move(onClick));
        auto& player = *PlayerModel::I->Player;
        auto row = MakeRef<ChatUserResult>(&player);
        const auto rating = EnumsExtensions::GetOrder(order)(player.WithCurrentCharacter());
        row->Result = rating.Value;
        row->Rating = rating.Place;
        row->Online = true;
        // None instead of order keeps the value plain: a Social value of 12 at place 4 is written
        // as 12, not 12/4, and the 4 goes before the name.
        Show(row, true, ERatingOrder::None);
    }

    void ChatUserItemController::UpdateMainPlayer()
    {
        // Needs an earlier Show, which sets User. Only the level lines are written again; value,
        // place and name stay.
        User->Level = PlayerModel::I->Character->Level;
        for (const auto& line : {Level, Rating})
            if (line)
                line->Content = LevelOf(*User);
    }

    void ChatUserItemController::SetColor(Color color)
    {
        if (auto* image = Button->Image ? Button->Image.Get() : Button->GetComponent<Image>())
            image->Color = color;
    }
}
