/*
 * Declares the component that other code reaches through its static I, with the canvas that
 * UIObjects prefers as parent for its windows. Message types are only declared, so including this
 * header does not pull in the protocol.
 */
#pragma once

#include <functional>

#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    // The fixed underlying type lets these enums be passed by value without their enumerators; it
    // must match the full definition.
    enum class EDefeat : int;
    enum class ESubScreen : int;

    struct DaylikAction;
    struct DialogCommand;
    struct InfoMessage;
    struct LootboxInfo;
    struct PlayerAchivement;
}

namespace Trelvane::Client
{
    struct NotificationController;

    // The screen of the 3D world.
    struct UIPlayController : Platform::Component
    {
        // Can be empty, so UIObjects checks it before use.
        static inline Platform::Link<UIPlayController> I;

        Platform::Link<Platform::Rectangle> MainCanvas; // its windows
        Platform::Link<NotificationController> Notification;
        Platform::Link<Platform::Object> Blocker; // shown while the screen takes no touches

        FIELDS_AFTER(Component, MainCanvas, Notification, Blocker)

        // At once, or as soon as the screen can show something.
        static void ShowDelay(std::function<void()> show);
        static void ShowDelayClearQueue();
        static void ShowNotification(const Common::InfoMessage& message);
        static void ShowNotification(const Common::PlayerAchivement& achivement);

        // From here on the functions need an instance, while the static ones above can be called
        // without one.
        void OnLootbox(const Common::LootboxInfo& info);
        void OpenDaylik(const Common::DaylikAction& action);
        void ShowDefeat(Common::EDefeat type);
        void ShowDialog(const Common::DialogCommand& dialog);
        void ShowShopWithCategory(Common::ESubScreen page);
        void ShowMainDaylik();
        void HideUiMode();
        void CloseCurrentUI();
    };
}
