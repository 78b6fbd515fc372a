/*
 * Turns each event into one line of JSON and appends it to a log file in the player's data. All
 * public calls end in WriteLine and differ there in the key that carries the name, such as Event
 * or Screen. WriteLine builds the line in memory, begins another file if the line would pass
 * LongestFile, and appends to the path that File gives. Path, folder and size are shared by the
 * whole process without a lock, so calls must not overlap on several threads.
 */
#include "platform/services/Analytics.h"

#include <chrono>
#include <cmath>

#include <fmt/chrono.h>
#include <fmt/format.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <unistd.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr size_t MostFiles = 10;

        using Writer = rapidjson::Writer<rapidjson::StringBuffer>;

        std::string current, folderOfCurrent;
        size_t written = 0;
        int part = 0; // of this run

        std::string BeginFile()
        {
            const auto folder = Folders::Data() + "/Analytics";
            auto earlier = Files::List(folder, ".log"); // their names are their times
            // With 12 earlier files this deletes the first 3, and the 9 that stay make ten with
            // the new one. It needs the oldest at the front of the list.
            for (size_t i = 0; i + MostFiles <= earlier.size(); ++i)
                Files::Delete(earlier[i]);
            const auto now = std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now());
            folderOfCurrent = Folders::Data();
            written = 0;
            // The process id and the part keep names apart when two files begin within the same
            // second.
            return fmt::format("{}/{:%Y-%m-%d %H-%M-%S} {}-{}.log", folder, fmt::gmtime(now), getpid(), ++part);
        }

        void Write(Writer& json, const std::string& text)
        {
            json.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
        }
        void Write(Writer& json, int64_t number)
        {
            json.Int64(number);
        }
        void Write(Writer& json, double number)
        {
            // JSON has no number for infinity or NaN, so these become texts such as "inf".
            if (std::isfinite(number))
                json.Double(number);
            else
                Write(json, fmt::format("{}", number));
        }

        // {"Time":...,"Event":"...","Values":[["name",value],...]}
        void WriteLine(const char* kind, const std::string& name, const std::vector<AnalyticsValue>& values)
        {
            rapidjson::StringBuffer line;
            Writer json(line);
            json.StartObject();
            json.Key("Time");
            json.Int64(std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()));
            json.Key(kind);
            Write(json, name);
            json.Key("Values");
            json.StartArray();
            for (const auto& value : values)
            {
                // A pair in an array, not a key of an object, so that a name can come twice and
                // the order stays.
                json.StartArray();
                Write(json, value.Name);
                std::visit([&](const auto& content) { Write(json, content); }, value.Value);
                json.EndArray();
            }
            json.EndArray();
            json.EndObject();
            line.Put('\n');
            // A line is never split: after 2097100 bytes, 60 more would pass the limit of 2097152
            // and go whole into the next file.
            if (written + line.GetSize() > Analytics::LongestFile)
                current = BeginFile();
            written += line.GetSize();
            const auto reason = Files::Append(Analytics::File(), {line.GetString(), line.GetSize()});
            if (!reason.empty())
                EngineLog::Once(ELogLevel::Warning, "events are not kept: " + reason);
        }

        std::vector<AnalyticsValue> Listed(const OrderedMap<std::string, std::string>& values)
        {
            std::vector<AnalyticsValue> list;
            for (const auto& [name, value] : values)
                list.push_back({name, value});
            return list;
        }
    }

    // This can do more than read: the first call, or one after the data folder has changed, begins
    // a new file and deletes old ones.
    const std::string& Analytics::File()
    {
        if (current.empty() || folderOfCurrent != Folders::Data())
            current = BeginFile();
        return current;
    }

    void Analytics::Log(const std::string& event, const std::vector<AnalyticsValue>& values)
    {
        WriteLine("Event", event, values);
    }

    void Analytics::Log(const std::string& event, const OrderedMap<std::string, std::string>& values)
    {
        Log(event, Listed(values));
    }

    void Analytics::SetUserProperty(const std::string& name, const std::string& value)
    {
        WriteLine("Property", name, {{name, value}});
    }

    void Analytics::SetUserId(const std::string& id)
    {
        WriteLine("User", id, {});
    }

    void Analytics::SetScreen(const std::string& name, const std::string& kind)
    {
        WriteLine("Screen", name, {{"Kind", kind}});
    }

    void Attribution::Log(const std::string& event, const OrderedMap<std::string, std::string>& values)
    {
        WriteLine("Attribution", event, Listed(values));
    }
}
