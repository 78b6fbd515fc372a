/*
 * Sends each line two ways: to the error output as plain text, if its level is let through, and to
 * the listeners of OnLine with its tags, whatever the level. Once and Exception end in Write, so
 * they follow the same path. Output keeps its last line and its count under a lock, and the level
 * is atomic, so threads can share both.
 */
#include "platform/files/EngineLog.h"

#include <atomic>
#include <cstdio>
#include <exception>
#include <mutex>
#include <set>

#include <fmt/format.h>

namespace Trelvane::Platform
{
    namespace
    {
        std::atomic<ELogLevel> most{ELogLevel::Info};

        // A line that comes every frame is printed once, and then only counted.
        struct Output
        {
            std::mutex Lock;
            std::string Last;
            int Repeats = 0;

            void Print(ELogLevel level, const std::string& text)
            {
                const std::lock_guard guard(Lock);
                // Only the text is compared, not the level. The count comes out when another text
                // arrives: a, a, a, b prints a, then "(2 more times)", then b.
                if (text == Last)
                {
                    ++Repeats;
                    return;
                }
                if (Repeats > 0)
                    Put(fmt::format("  ({} more times)\n", Repeats));
                Repeats = 0;
                Last = text;
                Put(fmt::format("{}: {}\n", NameOf(level), text));
            }

        private:
            // Whoever has closed the terminal plays on.
            static void Put(const std::string& line) { std::fputs(line.c_str(), stderr); }
        };

        Output& TheOutput()
        {
            static Output output;
            return output;
        }

        // Without "<b>", "<color=#ff0000>" and their ends.
        std::string Plain(std::string_view text)
        {
            std::string plain;
            while (!text.empty())
            {
                const auto tag = text.find('<');
                plain += text.substr(0, tag);
                if (tag == std::string_view::npos)
                    break;
                text.remove_prefix(tag);
                const auto end = text.find('>');
                // Without a closing ">" the name stays empty, so it is no tag and end + 1 is not
                // used. In "<b>1 < 2</b>" the tags go, and the single "<" is kept.
                const auto name = text.substr(1, end == std::string_view::npos ? 0 : end - 1);
                const bool isTag = name == "b" || name == "/b" || name == "/color" || name.starts_with("color=");
                plain += isTag ? "" : "<";
                text.remove_prefix(isTag ? end + 1 : 1);
            }
            return plain;
        }
    }

    Event<ELogLevel, const std::string&> EngineLog::OnLine;
    Event<> EngineLog::OnClear;

    void EngineLog::Write(ELogLevel level, std::string_view text)
    {
        // Levels grow from Error to Debug, so a greater value matters less: with Info as the
        // limit, Debug is left out.
        if (level <= most)
            TheOutput().Print(level, Plain(text));
        OnLine(level, std::string(text));
    }

    void EngineLog::Once(ELogLevel level, const std::string& text)
    {
        static std::mutex lock;
        static std::set<std::string> known;
        {
            // The lock ends before Write, as a listener that calls Once again would otherwise wait
            // for itself.
            const std::lock_guard guard(lock);
            if (!known.insert(text).second)
                return;
        }
        Write(level, text);
    }

    void EngineLog::Exception(std::string_view who)
    {
        try
        {
            // Throws the current exception again to learn its type. This works only inside a catch
            // block; elsewhere it ends the program.
            throw;
        }
        catch (const std::exception& exception)
        {
            Error(fmt::format("<b>[{}]</b> {}", who, exception.what()));
        }
        catch (...)
        {
            Error(fmt::format("<b>[{}]</b> failed without a reason", who));
        }
    }

    void EngineLog::SetMost(ELogLevel level)
    {
        most = level;
    }
}
