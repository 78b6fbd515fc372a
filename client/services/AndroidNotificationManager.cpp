/*
 * Schedules device notifications for the transport ship and for the delivery and melt slots. Once
 * Init has added the channel and the handlers, ship events, a used delivery bonus and slot updates
 * all lead to CreateAllNotificationByTimer, which drops what was scheduled and builds it anew from
 * the current timers. SendNotification turns a delay in seconds into a due time on that channel,
 * so Init comes first.
 */
#include "client/services/AndroidNotificationManager.h"

#include <algorithm>
#include <chrono>

#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/LocalText.h"
#include "client/ui/hud/TimersController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/bonuses/EBonus.h"
#include "common/terra/holding/EOrderType.h"
#include "common/texts/MemberTexts.h"
#include "common/texts/TextResource.h"
#include "platform/services/Notifications.h"

namespace Trelvane::Client
{
    namespace
    {
        // By the device's own clock.
        int64_t In(double seconds)
        {
            // The fraction of the delay is cut: 90.7 gives a time 90 seconds from now.
            return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()) +
                   static_cast<int64_t>(seconds);
        }
    }

    AndroidNotificationManager& AndroidNotificationManager::I()
    {
        if (!i_)
            i_ = MakeRef<AndroidNotificationManager>();
        return *i_;
    }

    void AndroidNotificationManager::Init()
    {
        // exchange returns the old value, so the first call sees false and goes on, and later ones
        // leave; otherwise each map would add the handlers again.
        if (std::exchange(isInited_, true))
            return;
        Notifications::AddChannel({Channel, "Game channel", "Generic notification", 4});
        GameEvents::OnTitanShip.Add(this, [](TransportShip&, EShipState) { CreateAllNotificationByTimer(); });
        GameEvents::OnUseBonus.Add(this,
                                   [this](EBonus bonus, int)
                                   {
                                       if (bonus == EBonus::UskorDelivery) // its effect comes with the answer
                                           Dock::SetDelay(this, 1, [] { CreateAllNotificationByTimer(); });
                                   });
        ServerController::Game->OnUpdateSlots.Add(this, [] { CreateAllNotificationByTimer(); });
    }

    void AndroidNotificationManager::CreateAllNotificationByTimer()
    {
        // Leaves before CancelAll, so what was scheduled earlier stays in place when there is no
        // UIPlayController.
        if (!UIPlayController::I)
            return;
        // Compares the beginning of the title with the localized slot name, so whatever follows
        // the name does not matter.
        const auto isSlot = [](const std::string& title)
        {
            return title.starts_with(TextLocalExt::GetText(ESlot::Delivery)) ||
                   title.starts_with(TextLocalExt::GetText(ESlot::Melt));
        };
        // Everything is scheduled again below; without this, each event would add another copy of
        // the same notifications.
        Notifications::CancelAll();
        float slots = 0;
        for (const auto& timer : TimersController::Gather())
        {
            if (timer.Time <= 0)
                continue;
            if (timer.Title == TextResource::ТранспортныйКорабль)
                SendNotification(LocalText::Get("NotifyShip"), LocalText::Get("NotifyShipText"), timer.Time);
            // Keeps the longest time, so slots with 60, 300 and 120 seconds left give one
            // notification after 300.
            if (isSlot(timer.Title))
                slots = std::max(slots, timer.Time);
        }
        if (slots > 0)
            SendNotification(LocalText::Get("NotifySlots"), LocalText::Get("NotifySlotsText"), slots);
    }

    void AndroidNotificationManager::SendNotification(const std::string& title, const std::string& text, double timeSec)
    {
        Notifications::Add({.Title = title, .Text = text, .Channel = Channel, .Icon = Icon, .Due = In(timeSec)});
    }

    void AndroidNotificationManager::SendNotification()
    {
        constexpr double seconds = 10;
        Notifications::Add({.Title = "TR",
                            .Text = LocalText::Get("NotifyWelcome"),
                            .Channel = Channel,
                            .Icon = Icon,
                            .Color = Color::FromBytes(109, 172, 238),
                            .Due = In(seconds)});
    }
}
