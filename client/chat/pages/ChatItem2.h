/*
 * Ties a button, a title and an unread counter to one chat id. Both Show overloads set that id by
 * way of SetText.
 */
#pragma once

#include <optional>

#include "client/chat/EventInformerController.h"
#include "common/protocol/people/EMessageType.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct AnyItem;
}

namespace Trelvane::Client
{
    // The way into a chat, with the number of messages that wait there.
    struct ChatItem2 : Component
    {
        Link<Platform::Image> Image;
        Required<Platform::Text> Text;
        Required<EventInformerController> Info;

        FIELDS_AFTER(Component, Image, Text, Info)

        std::string ChatID;

        void Show(const AnyItem& m); // the chat about a thing
        void Show(const EMessageType& m);
        void InformerShow();

        void OnWake() override;
        void OnEnable() override;
        void OnLateFrame() override;

    private:
        // An empty chatId is allowed: it gives a row with a lock, whose click brings up a message
        // instead of a chat.
        void SetText(const std::string& chatId, const std::string& text, EAlign align);

        // Stays empty in a row that has shown just things, so social news does not rename it.
        std::optional<EMessageType> room_;
        Color textColor_;
        FrameSkiper fs_{1};
    };
}
