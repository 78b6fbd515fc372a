#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "base/OrderedMap.h"

namespace Trelvane::Platform
{
    // Names may repeat, be of any alphabet, and their numbers may be infinite or undefined.
    struct AnalyticsValue
    {
        std::string Name;
        std::variant<std::string, int64_t, double> Value;
    };

    // What happens in the game, for those who improve it. It stays on this device: files in the folder Analytics of the
    // player's data, one line an event. A run begins a new one, and so does one that is full. The oldest files go.
    class Analytics
    {
    public:
        static void Log(const std::string& event, const std::vector<AnalyticsValue>& values = {});
        static void Log(const std::string& event, const OrderedMap<std::string, std::string>& values);
        static void SetUserProperty(const std::string& name, const std::string& value);
        static void SetUserId(const std::string& id);
        static void SetScreen(const std::string& name, const std::string& kind);

        static constexpr size_t LongestFile = 2u << 20; // bytes

        static const std::string& File(); // that is written now
    };

    // Tells where players come from. There is nobody here to tell it to, so that all of it is kept with the events.
    class Attribution
    {
    public:
        static void Start(const std::string& key) { Log("Start", {{"Key", key}}); }
        static void Log(const std::string& event, const OrderedMap<std::string, std::string>& values = {});
        static void LogInvitation() { Log("Invitation"); }
        static void LogLevel(int level) { Log("Level", {{"Level", std::to_string(level)}}); }
        static void SetUserId(const std::string& id) { Log("UserId", {{"Id", id}}); }
    };
}
