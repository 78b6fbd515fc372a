/*
 * Collects a description of the machine from system calls, small files under /proc, /sys and /etc,
 * and the graphics of the open window. Get asks one helper after another and fills a fresh
 * DeviceInfo at every call; only an id made by chance is kept, in the preferences. A file that
 * cannot be read gives an empty text or 0 and does not stop the rest.
 */
#include "platform/device/DeviceInfo.h"

#include <array>
#include <charconv>
#include <fstream>
#include <random>
#include <thread>

#include <GLES3/gl3.h>
#include <fmt/format.h>
#include <sodium.h>
#include <sys/sysinfo.h>
#include <sys/utsname.h>

#include "platform/files/Preferences.h"
#include "platform/screen/Window.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int Megabyte = 1'048'576;

        std::string FirstLine(const char* path)
        {
            std::string line;
            std::getline(std::ifstream(path), line);
            return line;
        }

        // The value of "name = value" or "name: value" in a file of such lines, without its quotes.
        std::string Entry(const char* path, std::string_view name)
        {
            std::ifstream file(path);
            for (std::string line; std::getline(file, line);)
            {
                if (!line.starts_with(name))
                    continue;
                // Skips what stands between name and value: in PRETTY_NAME="Some System" the text
                // starts behind the quote, in "cpu MHz : 2400.5" at the 2. A line with nothing but
                // such marks yields an empty text.
                const auto start = line.find_first_not_of(" \t:=\"", name.size());
                return start == std::string::npos ? "" : line.substr(start, line.find_last_not_of('"') + 1 - start);
            }
            return "";
        }

        int Number(const std::string& text)
        {
            int number = 0;
            // Stops at the first sign that is no digit, so "2400.5" gives 2400; text without a
            // leading number leaves the 0.
            std::from_chars(text.data(), text.data() + text.size(), number);
            return number;
        }

        // The system's own mark of the machine is a secret of its programs, so that only a trace of it goes out.
        std::string Trace(const std::string& secret)
        {
            std::array<unsigned char, 16> trace;
            const std::string text = "trelvane device " + secret;
            crypto_generichash(trace.data(), trace.size(), reinterpret_cast<const unsigned char*>(text.data()),
                               text.size(), nullptr, 0);
            std::string digits;
            for (const auto part : trace)
                digits += fmt::format("{:02x}", part);
            return digits;
        }

        std::string DeviceId()
        {
            if (const auto machine = FirstLine("/etc/machine-id"); !machine.empty())
                return Trace(machine);
            auto id = Preferences::GetText("DeviceId");
            if (id.empty())
            {
                std::random_device chance;
                id = Trace(fmt::format("{} {} {} {}", chance(), chance(), chance(), chance()));
                // Stored at once: chance gives other numbers next time, and the id has to stay the
                // same.
                Preferences::SetText("DeviceId", id);
            }
            return id;
        }

        int ProcessorMegahertz()
        {
            // The kernel counts in kilohertz here: 3600000 becomes 3600. Where the file is missing
            // this is 0, and the speed of the first processor in /proc/cpuinfo stands in.
            const int most = Number(FirstLine("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq")) / 1000;
            return most ? most : Number(Entry("/proc/cpuinfo", "cpu MHz"));
        }

        void AddGraphics(DeviceInfo& info)
        {
            // Without a window there are no graphics to ask, and the fields keep their defaults.
            if (!Window::Current())
                return;
            const auto text = [](GLenum name)
            {
                // glGetString may return null, from which no std::string can be made.
                const auto* found = reinterpret_cast<const char*>(glGetString(name));
                return std::string(found ? found : "");
            };
            info.GraphicsType = text(GL_VERSION);
            info.Graphics = text(GL_RENDERER);
            glGetIntegerv(GL_MAX_TEXTURE_SIZE, &info.LargestTexture);
            glGetIntegerv(GL_MAX_CUBE_MAP_TEXTURE_SIZE, &info.LargestCubeMap);
        }
    }

    DeviceInfo DeviceInfo::Get()
    {
        // Zeroed, so that a failed call leaves empty names.
        utsname system{};
        uname(&system);
        struct sysinfo memory{};
        sysinfo(&memory);

        DeviceInfo info;
        info.Id = DeviceId();
        info.Name = system.nodename;
        info.Model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
        info.System =
            fmt::format("{} ({} {})", Entry("/etc/os-release", "PRETTY_NAME"), system.sysname, system.release);
        info.SystemFamily = system.sysname;
        // totalram counts units of mem_unit bytes: 4194304 units of 4096 bytes make 16384
        // megabytes.
        info.Memory = static_cast<int>(memory.totalram * memory.mem_unit / Megabyte);
        info.Processor = Entry("/proc/cpuinfo", "model name");
        info.ProcessorCount = static_cast<int>(std::thread::hardware_concurrency());
        info.ProcessorFrequency = ProcessorMegahertz();
        AddGraphics(info);
        return info;
    }
}
