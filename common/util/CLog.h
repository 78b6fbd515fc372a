#pragma once

#include <set>
#include <string>

#include "base/Enum.h"
#include "base/Event.h"
#include "common/util/EColor.h"

namespace Trelvane::Common
{
    // The level of a message in the logs of the programs that run this library.
    ENUM(ELogType, int, Error, KnownError, Warning, Message, Info, No)

    ENUM(ELog, int, Errors, Warnings, Messages, Battle, Maltrek = 5, Tavrin, Lemork, Ostrel, Brannic, Buildings)

    // What the rules library has to say. It writes no log itself: the program that runs it subscribes to the
    // channels it cares for, and hears nothing from the others.
    class CLog
    {
    public:
        using Channel = Event<const std::string&, EColor>;

        static Channel OnInfo;    // debugging information
        static Channel OnLocal;   // the same, narrowly scoped
        static Channel OnWarning; // what matters in every build
        static Channel OnError;   // errors and failed assertions

        static void ActualInfo(const std::string& text, EColor color = EColor::Any) { OnWarning(text, color); }
        static void Error(const std::string& text, EColor color = EColor::Any) { OnError(text, color); }

        // For debugging only: called through CLOG, so that a release build does not even compute the text.
        static void Info(const std::string& text, EColor color = EColor::Any) { OnInfo(text, color); }
        static void Local(const std::string& text, EColor color = EColor::Any) { OnLocal(text, color); }
        static void WriteOnce(const std::string& text); // on OnWarning, the first time this exact text comes

        template <class GetText>
        static void Assert(bool test, GetText getText, EColor color = EColor::Any)
        {
            if (!test && !OnError.IsEmpty())
                OnError(getText(), color);
        }

        static void DropSubscribers();

    private:
        static std::set<std::string, std::less<>> Onces;
    };
}

// CLOG(Info, fmt::format("{0} landed", name), EColor::Terra) vanishes from builds without DEBUG.
#ifdef DEBUG
#define CLOG(Operation, ...) ::Trelvane::Common::CLog::Operation(__VA_ARGS__)
#else
#define CLOG(Operation, ...) static_cast<void>(0)
#endif
