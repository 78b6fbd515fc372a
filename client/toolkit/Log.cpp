/*
 * Sends messages to the engine's log, coloured on request, and passes errors and traffic lines to
 * the listeners of OnShowLog. InColor does more than colour: at level Error it also puts the raw
 * text on the screen, so the level given to it decides who sees a message. The helpers in the
 * unnamed namespace pass Info and therefore stay off the screen. The handlers for the rules
 * library are connected during static initialisation.
 */
#include "client/toolkit/Log.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include "client/core/Statics.h"
#include "common/protocol/Serialization.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    RESETS(Run, Log::ShowCliks, Log::ShowOnceCache, Log::AllDataSize)

    namespace
    {
        // Level Info keeps errors of the rules library off the screen; they reach the engine's log
        // alone.
        void OnRulesError(const std::string& text, EColor color)
        {
            EngineLog::Error(Log::InColor(text, color, ELogType::Info));
        }

        void OnRulesWarning(const std::string& text, EColor color)
        {
            EngineLog::Warning(Log::InColor(text, color, ELogType::Info));
        }

        // The value is of no interest: initialising it runs the lambda, which connects both
        // handlers without a call from elsewhere.
        [[maybe_unused]] const bool hearsRules = []
        {
            CLog::OnError.Add(&OnRulesError);
            CLog::OnWarning.Add(&OnRulesWarning);
            return true;
        }();

        std::string Tag(Log::Sender sender)
        {
            return "[<b>" + Log::GetName(sender) + "</b>] ";
        }

        std::string InColor(const std::string& text, EColor color)
        {
            return Log::InColor(text, color, ELogType::Info);
        }
    }

    void Log::Error(const std::string& text, EColor color)
    {
        EngineLog::Error(InColor(text, color, ELogType::Error));
    }

    void Log::Error(Sender sender, const std::string& text, EColor color)
    {
        const auto tag = Tag(sender);
        // Only the tag is coloured. The two-argument helper shows nothing on the screen, so the
        // ShowLog below is the one time the line appears there.
        EngineLog::Error(Client::InColor(tag, color) + text);
        ShowLog(tag + text, false);
    }

    void Log::Error(const std::exception& exception, EColor color)
    {
        Error(std::string(exception.what()), color);
    }

    void Log::LogTime(EventCode, const std::function<void()>& action)
    {
        if (action)
            action();
    }

    std::string Log::InColor(const std::string& text, EColor color, ELogType level)
    {
        if (level == ELogType::Error)
            ShowLog(text, false);
        // Any leaves the text as it is. Other colours are padded to six hex digits, so 0x00FF00
        // gives #00FF00 and keeps its leading zeros.
        return color == EColor::Any ? text : fmt::format("<color=#{:06X}>{}</color>", ToNumber(color), text);
    }

    std::string Log::GetName(Sender sender)
    {
        return sender ? sender->Name() : "null";
    }

    void Log::LogMe(Sender sender, const std::string& text, EColor color)
    {
        EngineLog::Info(Client::InColor(Tag(sender), color) + text);
    }

    void Log::Info(const std::string& text, EColor color)
    {
        EngineLog::Info(Client::InColor(text, color));
    }

    void Log::ActualInfo(const std::string& text, EColor color)
    {
        EngineLog::Warning(Client::InColor(text, color));
    }

    void Log::Warning(const std::string& text, EColor color)
    {
        EngineLog::Warning(Client::InColor(text, color));
    }

    void Log::Warning(Sender sender, const std::string& text, EColor color)
    {
        EngineLog::Warning(Client::InColor(Tag(sender), color) + text);
    }

    void Log::KnownError(const std::string& text, EColor color)
    {
        // The engine's log gets this as plain information, but level Error still brings the text
        // to the screen.
        EngineLog::Info("KnownError: " + InColor(text, color, ELogType::Error));
    }

    void Log::Write(const std::string& text, ELogType type, EColor group)
    {
        if (type == ELogType::Error)
            Error(text, group);
    }

    void Log::WriteOnce(const std::string& text, ELogType, EColor)
    {
        // emplace leaves an existing entry alone, so repeats of a text add nothing and its value
        // stays 1.
        ShowOnceCache.emplace(text, 1);
    }

    void Log::LogSizeDebug(const std::string& inf, size_t payloadSize, const std::string& gameEvent)
    {
        // Pings are left out of the total, the screen and the file alike.
        if (gameEvent == "Ping")
            return;
        // The total is raised before it is shown: after payloads of 1000 and 500, the second line
        // gives a total that includes its own 500.
        AllDataSize += static_cast<int>(payloadSize);
        ShowLog(fmt::format("{0} ({1}+{2}b)", gameEvent, Serialization::ToStringKb(AllDataSize), payloadSize), true);
        const auto line = fmt::format("{0:%Y-%m-%d %H:%M:%S}\t{1}\t{2}\t{3}\n", fmt::localtime(std::time(nullptr)), inf,
                                      gameEvent, payloadSize);
        const auto failure = Files::Append(Folders::Data() + "/LogSize.log", line);
        // Append reports failure as text, and an empty one means success. By the time this throws,
        // the payload is already counted and shown.
        if (!failure.empty())
            throw std::runtime_error(failure);
    }
}
