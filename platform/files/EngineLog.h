#pragma once

#include <string>
#include <string_view>

#include "base/Enum.h"
#include "base/Event.h"

namespace Trelvane::Platform
{
    ENUM(ELogLevel, int, Error, Warning, Info, Debug)

    // The log of the engine: lines go to the error output, and to whoever listens. Texts may carry the tags
    // of the interface (colour, bold); the output shows them plain. Any thread may write.
    class EngineLog
    {
    public:
        static Event<ELogLevel, const std::string&> OnLine; // on the thread that writes
        static Event<> OnClear;

        static void Error(std::string_view text) { Write(ELogLevel::Error, text); }
        static void Warning(std::string_view text) { Write(ELogLevel::Warning, text); }
        static void Info(std::string_view text) { Write(ELogLevel::Info, text); }
        static void Debug(std::string_view text) { Write(ELogLevel::Debug, text); }
        static void Write(ELogLevel level, std::string_view text);
        static void Clear() { OnClear(); }

        // For stand-ins: the first time only.
        static void Once(ELogLevel level, const std::string& text);

        // The exception that is being handled, and whose it is.
        static void Exception(std::string_view who);

        // Levels above this one are left out of the output; listeners hear them all.
        static void SetMost(ELogLevel level);
    };
}
