#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/maths/Color.h"

namespace Trelvane::Platform
{
    struct NotificationChannel
    {
        std::string Id;
        std::string Name;
        std::string Description;
        int Importance = 3; // less than that is shown quietly
    };

    struct Notification
    {
        std::string Title;
        std::string Text;
        std::string Channel; // its id
        std::string Icon;
        Platform::Color Color;
        int64_t Due = 0; // seconds since 1970
    };

    // Messages that the desktop shows at their time. They are kept in a file, and one process at a time watches it: the
    // game, or a small one that it leaves behind. Without either they are shown at the next start.
    class Notifications
    {
    public:
        static void AddChannel(const NotificationChannel& channel); // the first one begins the watch
        static void Add(Notification notification);
        static void CancelAll();
        static std::vector<Notification> Waiting();

        // Takes those out of the file whose time has come.
        static std::vector<Notification> TakeDue(int64_t now);

        // For the end of the game: the process that stays, if there is a desktop and something to wait for. It is this
        // program again, with the switch and the player's folder, and does nothing but call StayBehind.
        static constexpr const char* StaySwitch = "--reminders";
        static void LeaveWatch();
        static void StayBehind(); // until nothing waits any more
    };
}
