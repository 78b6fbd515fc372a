#pragma once

#include <exception>
#include <functional>
#include <map>
#include <string>

#include "base/Event.h"
#include "common/util/CLog.h"
#include "platform/files/EngineLog.h"

namespace Trelvane::Common
{
    enum class EventCode : uint8_t;
}

namespace Trelvane::Platform
{
    class Component;
}

namespace Trelvane::Client
{
    // The client's log. Errors and status lines also appear on the screen for who listens there, and errors of the
    // rules library arrive here by themselves.
    class Log
    {
    public:
        using EColor = Common::EColor;
        using Sender = const Component*;

        static inline Event<const std::string&, bool> OnShowLog; // the text, and true for a plain status line
        static inline bool ShowCliks = false;

        static void Error(const std::string& text, EColor color = EColor::Any);
        static void Error(Sender sender, const std::string& text, EColor color = EColor::Any);
        static void Error(const std::exception& exception, EColor color = EColor::Any);
        static void ShowLog(const std::string& text, bool log) { OnShowLog(text, log); }
        static void LogTime(EventCode info, const std::function<void()>& action); // info names the place

        static std::string InColor(const std::string& text, EColor color, ELogType level);
        static std::string GetName(Sender sender);

        // For development only: called through LOG, so that a release build does not even compute the text.
        static void LogMe(Sender sender, const std::string& text, EColor color = EColor::Any);
        static void Info(const std::string& text, EColor color = EColor::Any);
        static void ActualInfo(const std::string& text, EColor color = EColor::Any); // as a warning
        static void Warning(const std::string& text, EColor color = EColor::Any);
        static void Warning(Sender sender, const std::string& text, EColor color = EColor::Any);
        static void KnownError(const std::string& text, EColor color = EColor::Any);
        static void Write(const std::string& text, ELogType type, EColor group); // errors alone are written
        static void WriteOnce(const std::string& text, ELogType type, EColor color = EColor::Any); // keeps the text
        static void LogSizeDebug(const std::string& inf, size_t payloadSize, const std::string& gameEvent);

        // Kinds of lines that are switched off.
        static void Clicks(const std::string&, EColor = EColor::Any) {}
        static void NotActualInfo(const std::string&, EColor = EColor::Any) {}
        static void AssertOnce(bool, const std::string&, EColor = EColor::Any) {}
        static void DoNothing() {}

        template <class GetText>
        static void Assert(bool ok, GetText getText, EColor color = EColor::Any)
        {
            if (!ok)
                EngineLog::Error(InColor(getText(), color, ELogType::Message));
        }

        template <class GetText>
        static void AssertWarning(bool ok, GetText getText, EColor color = EColor::Any)
        {
            if (!ok)
                EngineLog::Warning(InColor(getText(), color, ELogType::Message));
        }

        static inline std::map<std::string, int, std::less<>> ShowOnceCache;
        static inline int AllDataSize = 0; // bytes that LogSizeDebug has counted
    };
}

// LOG(Info, fmt::format("{0} landed", name), EColor::Terra) vanishes from builds without DEBUG.
#ifdef DEBUG
#define LOG(Operation, ...) ::Trelvane::Client::Log::Operation(__VA_ARGS__)
#else
#define LOG(Operation, ...) static_cast<void>(0)
#endif
