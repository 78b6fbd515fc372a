/*
 * Keeps notifications in a JSON file until they are due and then sends them to the desktop over
 * the session bus. Add and TakeDue read the whole file, change the list and write it back, so the
 * file is the only state that the game and the process it leaves behind share. A lock file decides
 * which of them calls TakeDue through ShowDue. In the game the frame loop's hub calls ShowDue;
 * after it, LeaveWatch starts the program again and StayBehind does the same in a loop of its own.
 */
#include "platform/services/Notifications.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <map>
#include <thread>

#include <fcntl.h>
#include <gio/gio.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>
#include <spawn.h>
#include <sys/file.h>
#include <unistd.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int Ordinary = 3;

        // Lives in memory only. A process that has added no channels still shows notifications,
        // with the default importance.
        std::map<std::string, NotificationChannel> channels;
        Link<Component> watch; // the hub that looks for due ones

        std::string Path()
        {
            return Folders::Data() + "/Notifications.json";
        }

        // A member that is missing or no text gives an empty string, so that one damaged field
        // doesn't cost the whole record.
        std::string TextOf(const rapidjson::Value& record, const char* name)
        {
            const auto found = record.FindMember(name);
            return found != record.MemberEnd() && found->value.IsString() ? found->value.GetString() : "";
        }

        // Replaces the whole file, so the list must hold everything that is still to wait. A
        // failure is only logged, and the caller goes on as if it were kept.
        void Keep(const std::vector<Notification>& all)
        {
            rapidjson::StringBuffer text;
            rapidjson::Writer<rapidjson::StringBuffer> json(text);
            const auto write = [&json](const char* name, const std::string& value)
            {
                json.Key(name);
                json.String(value.data(), static_cast<rapidjson::SizeType>(value.size()));
            };
            json.StartArray();
            for (const auto& notification : all)
            {
                json.StartObject();
                write("Title", notification.Title);
                write("Text", notification.Text);
                write("Channel", notification.Channel);
                write("Icon", notification.Icon);
                write("Color", notification.Color.ToText());
                json.Key("Due");
                json.Int64(notification.Due);
                json.EndObject();
            }
            json.EndArray();
            const auto reason = Files::Write(Path(), std::string_view(text.GetString(), text.GetSize()));
            if (!reason.empty())
                EngineLog::Error("notifications are not kept: " + reason);
        }

        // Connects at the first call and keeps the outcome for good: where there was no bus then,
        // later calls get nullptr without another try.
        GDBusConnection* Desktop()
        {
            static GDBusConnection* const desktop = []
            {
                auto* bus = g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, nullptr);
                if (bus)
                    g_dbus_connection_set_exit_on_close(bus, FALSE); // the game outlives its desktop's bus
                return bus;
            }();
            return desktop;
        }

        // Looks only for signs of a session bus, its address or its socket, and doesn't connect.
        // LeaveWatch can thus decide without opening a connection at the game's end.
        bool HasDesktop()
        {
            const char* runtime = std::getenv("XDG_RUNTIME_DIR");
            return std::getenv("DBUS_SESSION_BUS_ADDRESS") || (runtime && Files::Exists(runtime + std::string("/bus")));
        }

        // Desktops know nothing of the game's pictures: they take the address of the file.
        std::string AddressOf(const std::string& icon)
        {
            const auto path = Folders::Assets() + "/Notifications/" + icon + ".png";
            return Files::Exists(path) ? "file://" + path : "";
        }

        // Asks the desktop, and doesn't wait for it. Without one the log has it.
        void Show(const Notification& notification)
        {
            auto* desktop = Desktop();
            if (!desktop)
                return EngineLog::Info("Notification: " + notification.Title + ": " + notification.Text);

            GVariantBuilder hints;
            g_variant_builder_init(&hints, G_VARIANT_TYPE("a{sv}"));
            // The index operator adds an unknown channel with importance 3, which is not below
            // Ordinary, so its notifications get urgency 1; an importance of 2 gives 0.
            const guchar urgency = channels[notification.Channel].Importance < Ordinary ? 0 : 1;
            g_variant_builder_add(&hints, "{sv}", "urgency", g_variant_new_byte(urgency));
            constexpr const char* Service = "org.freedesktop.Notifications";
            // The call takes over the new variant, and with it the hints, so nothing is freed
            // here. The null pointer stands for an empty list of actions. Without a callback a
            // failed call leaves no trace.
            g_dbus_connection_call(desktop, Service, "/org/freedesktop/Notifications", Service, "Notify",
                                   g_variant_new("(susssasa{sv}i)", "Trelvane", 0u,
                                                 AddressOf(notification.Icon).c_str(), notification.Title.c_str(),
                                                 notification.Text.c_str(), nullptr, &hints, -1),
                                   nullptr, G_DBUS_CALL_FLAGS_NONE, -1, nullptr, nullptr, nullptr);
        }

        // Whether this process watches. Once it does, it goes on until it ends.
        bool IsWatching()
        {
            static int lock = -1;
            if (lock >= 0)
                return true;
            // O_CLOEXEC keeps the descriptor out of the process that LeaveWatch starts. An
            // inherited one would hold the game's lock on after the game has ended.
            const int file =
                ::open((Folders::Data() + "/Notifications.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
            if (file < 0)
                return false;
            // LOCK_NB returns at once if another process has the lock, so the frame loop never
            // stands still here. The descriptor that got it stays open on purpose: closing it
            // would give the lock up, and the system does that when the process ends, even after a
            // crash.
            if (::flock(file, LOCK_EX | LOCK_NB) == 0)
                lock = file;
            else
                ::close(file);
            return lock >= 0;
        }

        void ShowDue()
        {
            if (!IsWatching())
                return;
            // They leave the file before they are shown, so a crash in between loses a
            // notification and doesn't repeat it.
            for (const auto& notification : Notifications::TakeDue(std::time(nullptr)))
                Show(notification);
        }
    }

    // A channel with a known id replaces the earlier one. Add doesn't begin the watch, so a game
    // that adds no channel shows nothing while it runs.
    void Notifications::AddChannel(const NotificationChannel& channel)
    {
        channels[channel.Id] = channel;
        if (watch)
            return;
        watch = &FrameLoop::Hub();
        watch->Repeat(1, 1, &ShowDue);
    }

    void Notifications::Add(Notification notification)
    {
        auto all = Waiting();
        all.push_back(std::move(notification));
        Keep(all);
    }

    // Waiting takes a missing file for an empty list, and this also ends the loop of a process
    // that stayed behind.
    void Notifications::CancelAll()
    {
        Files::Delete(Path());
    }

    std::vector<Notification> Notifications::Waiting()
    {
        std::vector<Notification> all;
        const auto path = Path();
        if (!Files::Exists(path))
            return all;
        const auto text = Files::ReadText(path);
        rapidjson::Document list;
        // The order matters: the text must exist before it is parsed, and the result is asked for
        // its type only after it parsed. An unreadable file counts as empty, and the next Add
        // writes over it.
        if (!text || list.Parse(text->c_str()).HasParseError() || !list.IsArray())
        {
            EngineLog::Once(ELogLevel::Warning, path + " can't be read: earlier notifications are lost");
            return all;
        }
        for (const auto& record : list.GetArray())
        {
            // RapidJSON needs the member to exist before the index operator reads it. Records
            // without a whole number as their time are passed over, and are gone from the file
            // after the next Keep.
            if (!record.IsObject() || !record.HasMember("Due") || !record["Due"].IsInt64())
                continue;
            all.push_back({.Title = TextOf(record, "Title"),
                           .Text = TextOf(record, "Text"),
                           .Channel = TextOf(record, "Channel"),
                           .Icon = TextOf(record, "Icon"),
                           .Color = Color::Parse(TextOf(record, "Color")).value_or(Color::White),
                           .Due = record["Due"].GetInt64()});
        }
        return all;
    }

    std::vector<Notification> Notifications::TakeDue(int64_t now)
    {
        auto all = Waiting();
        // Those that still wait move to the front, both parts keep their order, and `due` is the
        // rest. With now at 100, times of 90, 150 and 100 become 150, then 90 and 100: the last
        // two are taken.
        const auto due = std::ranges::stable_partition(all, [now](const auto& one) { return one.Due > now; });
        std::vector<Notification> taken(due.begin(), due.end());
        // The watch asks again and again; without this the file would be written each time, though
        // nothing had changed.
        if (taken.empty())
            return taken;
        all.erase(due.begin(), due.end());
        Keep(all);
        return taken;
    }

    // ---- while the game is closed ----

    void Notifications::LeaveWatch()
    {
        if (Waiting().empty() || !HasDesktop())
            return;
        // posix_spawn wants pointers to changeable characters, so the texts are held in strings
        // that live until it has returned.
        std::string name = "trelvane", order = StaySwitch, data = Folders::Data();
        char* arguments[] = {name.data(), order.data(), data.data(), nullptr};
        posix_spawn_file_actions_t files;
        posix_spawnattr_t attributes;
        ::posix_spawn_file_actions_init(&files);
        // The new process must not hold on to the terminal or the pipes of the game, or a program
        // reading from them would wait for their end.
        for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
            ::posix_spawn_file_actions_addopen(&files, stream, "/dev/null", O_RDWR, 0);
        ::posix_spawnattr_init(&attributes);
        ::posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID); // it outlives the terminal
        pid_t process = 0;
        // posix_spawn returns the error number and doesn't promise to set errno, so the text is
        // made from its result.
        if (const int failure = ::posix_spawn(&process, "/proc/self/exe", &files, &attributes, arguments, environ))
            EngineLog::Error(std::string("nobody shows notifications while the game is closed: ") +
                             std::strerror(failure));
        ::posix_spawnattr_destroy(&attributes);
        ::posix_spawn_file_actions_destroy(&files);
    }

    void Notifications::StayBehind()
    {
        using namespace std::chrono_literals;
        constexpr int64_t look = 30; // the game may have been opened again, and have changed the file
        // The game still has the lock while it closes. Ten failed tries wait a second each, and
        // the eleventh gives up.
        for (int tries = 0; !IsWatching(); ++tries)
        {
            if (tries == 10) // the game that began this one has ended long ago: another one watches
                return;
            std::this_thread::sleep_for(1s);
        }
        for (auto all = Waiting(); !all.empty(); all = Waiting())
        {
            // The list isn't empty here, which min needs. One due in 300 seconds means a sleep of
            // 30 and another look, one due in 5 a sleep of 5, and one that is overdue none at all.
            const auto next = std::ranges::min(all, {}, &Notification::Due).Due - std::time(nullptr);
            std::this_thread::sleep_for(std::chrono::seconds(std::clamp<int64_t>(next, 0, look)));
            ShowDue();
            // Show only queues its message. After the last notification the process ends, and
            // without the flush that message could be lost.
            if (auto* desktop = Desktop())
                g_dbus_connection_flush_sync(desktop, nullptr, nullptr);
        }
    }
}
