#pragma once

#include <functional>

#include "client/chat/EventInformerController.h"
#include "client/chat/people/UserItemController.h"
#include "common/protocol/people/ERatingOrder.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct ChatMessage;
}

namespace Trelvane::Client
{
    // A player in a list of the chat. A tap selects him in the user menu; the badge counts what he has written and the
    // player has not read.
    struct ChatUserItemController : UserItemController
    {
        using Action = std::function<void()>;

        static constexpr Color ColorBack{0.73F, 0.16F, 0.16F, 1};
        static constexpr Color ColorNormal{0.03F, 0.27F, 0.56F, 1};

        Link<Image> ZvanieImage; // the medal of his rank
        Link<Platform::Button> Button;
        Link<Text> Rating; // his level again, where a list has no room beside the name
        Link<EventInformerController> Informer;
        Link<Platform::Button> CloseButton; // of messages from strangers

        FIELDS_AFTER(UserItemController, ZvanieImage, Button, Rating, Informer, CloseButton)

        ERatingOrder Order = ERatingOrder::None; // whose value is shown
        Event<> OnClick;
        std::string UserId;

        void Show(const Ref<ChatUserResult>& user, bool inChat, ERatingOrder order);
        void Show(const ChatMessage& message, Action onClose); // the sender of a message
        void ShowMainPlayer(ERatingOrder order, Action onClick);
        void UpdateMainPlayer(); // after a new level
        void SetColor(Color color);
        void OnSelect();
        std::string Title() const; // what he is called: who has no hero may still have a nickname

        void OnWake() override;
        void OnStart() override;

    private:
        void GameEvents_OnUnreadMessages();
        void BlinkRequest();

        Tween blinking_;
    };
}
