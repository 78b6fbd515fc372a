/*
 * Turns the text of the settings file into checked Settings and back. Load reads the file, or
 * writes one with the defaults when it cannot open it; Parse takes line after line and stops at
 * the first bad one, and ToText writes the same form again. Both directions share the list of
 * names in ForEach, while the type of a field picks the Read overload that understands its text.
 */
#include "server/Settings.h"

#include <cerrno>
#include <charconv>
#include <cstring>
#include <fstream>
#include <sstream>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "platform/network/Limits.h"

namespace Trelvane::Server
{
    namespace
    {
        // The carriage return counts as blank, so a file with Windows line ends reads the same.
        // Text of blanks alone gives an empty string.
        std::string Trim(std::string_view text)
        {
            const auto start = text.find_first_not_of(" \t\r");
            return start == text.npos ? ""
                                      : std::string(text.substr(start, text.find_last_not_of(" \t\r") + 1 - start));
        }

        bool Read(const std::string& text, std::string& value)
        {
            value = text;
            return true;
        }

        // The number must fill the whole text and be above zero: "50" passes, while "50x", "0",
        // "-5", an empty text and one too large for an int are refused.
        bool Read(const std::string& text, int& value)
        {
            const auto end = text.data() + text.size();
            const auto read = std::from_chars(text.data(), end, value);
            return read.ec == std::errc() && read.ptr == end && value > 0;
        }

        bool Read(const std::string& text, std::vector<std::string>& value)
        {
            // The new list replaces the old one, and empty items fall out: "a, ,b" gives two.
            value.clear();
            std::istringstream items(text);
            for (std::string item; std::getline(items, item, ',');)
                if (!Trim(item).empty())
                    value.push_back(Trim(item));
            return true;
        }

        // A field that is not listed here is neither read nor written. The type is a template
        // parameter so that ToText can pass a const object.
        template <class Settings, class Visit>
        void ForEach(Settings& s, Visit visit)
        {
            visit("address", s.Address);
            visit("port", s.Port);
            visit("most peers", s.MostPeers);
            visit("peers of an address", s.PeersOfAnAddress);
            visit("peers of this machine", s.PeersOfThisMachine);
            visit("seconds to greet", s.SecondsToGreet);
            visit("seconds to log in", s.SecondsToLogIn);
            visit("requests per second", s.RequestsPerSecond);
            visit("requests at once", s.RequestsAtOnce);
            visit("accounts of an address", s.AccountsOfAnAddress);
            visit("percent of disk to spare", s.PercentOfDiskToSpare);
            visit("connection login", s.ConnectionLogin);
            visit("connection password", s.ConnectionPassword);
            visit("newcomers", s.Newcomers);
            visit("developers", s.Developers);
        }
    }

    Result<Settings> Settings::Parse(const std::string& text)
    {
        Settings settings;
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);)
        {
            if (Trim(line).empty() || Trim(line).front() == '#')
                continue;
            // Only the first sign divides the line, so a value may contain others. A line without
            // one is all name, with an empty value.
            const auto sign = line.find('=');
            const auto name = Trim(line.substr(0, sign));
            const auto value = sign == line.npos ? "" : Trim(line.substr(sign + 1));
            bool isKnown = false;
            // An unknown name and a value that Read refuses both leave isKnown false. Of two lines
            // with the same name the later one wins.
            ForEach(settings,
                    [&](std::string_view known, auto& setting) { isKnown |= known == name && Read(value, setting); });
            if (!isKnown)
                return Failure{"the settings have an unknown or wrong line: " + line};
        }
        if (settings.MostPeers > Network::Limits::MostPossiblePeers)
            return Failure{
                fmt::format("the settings: most peers cannot be above {}", Network::Limits::MostPossiblePeers)};
        if (settings.Port > UINT16_MAX)
            return Failure{fmt::format("the settings: a port cannot be above {}", UINT16_MAX)};
        return settings;
    }

    std::string Settings::ToText() const
    {
        std::string text;
        ForEach(*this,
                [&]<class T>(const char* name, const T& value)
                {
                    if constexpr (std::is_same_v<T, std::vector<std::string>>)
                        text += fmt::format("{} = {}\n", name, fmt::join(value, ", "));
                    else
                        text += fmt::format("{} = {}\n", name, value);
                });
        return text;
    }

    Result<Settings> Settings::Load(const std::string& file)
    {
        if (std::ifstream stored(file); stored)
            return Parse({std::istreambuf_iterator<char>(stored), {}});
        constexpr auto remarks =
            R"(# Read when the server starts. Comments need lines of their own. More in docs/server.md, "Running one".
# address: 127.0.0.1 lets in only this machine, 0.0.0.0 everybody
# newcomers: story, or land to let them begin after it
# developers: logins with the rights to the console, separated by commas
)";
        const Settings settings;
        // The flush makes a failed write show in the state of the stream here, before success is
        // reported.
        if (!(std::ofstream(file) << remarks << settings.ToText() << std::flush))
            return Failure{"cannot write " + file + ": " + std::strerror(errno)};
        return settings;
    }
}
