#pragma once

#include <string>

#include "base/Lifetime.h"
#include "base/Ref.h"
#include "client/core/Statics.h"

namespace Trelvane::Client
{
    // Tells the player on his desktop, while the game is closed, that the transport ship has landed and that the last
    // of his workshops is done.
    class AndroidNotificationManager : public Subscriber
    {
    public:
        static constexpr const char *Channel = "channel_id", *Icon = "icon_0";

        static AndroidNotificationManager& I();

        void Init(); // with each map
        static void CreateAllNotificationByTimer();
        static void SendNotification(const std::string& title, const std::string& text, double timeSec);
        static void SendNotification(); // a welcome: shows whether notifications reach this device

    private:
        bool isInited_ = false;

        static inline Ref<AndroidNotificationManager> i_;
        static inline const Statics resets_{Statics::EScope::Run, i_};
    };
}
