#pragma once

#include <string>

#include "common/timers/ETimer.h"

namespace Trelvane::Client
{
    // Notifications by the kind of timer that runs out. No device shows them yet: who asks for one may go on doing so.
    class TrelvanNotificationManager
    {
    public:
        static TrelvanNotificationManager& I();

        void Notify(ETimer notification, double seconds) const; // in the words of that kind
        void Notify(const std::string& title, const std::string& text, double seconds) const;
    };
}
