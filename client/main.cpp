#include <chrono>
#include <filesystem>
#include <thread>

#include <fmt/format.h>

#include "client/core/PageWatch.h"
#include "client/core/RunOptions.h"
#include "platform/drawing/Backdrop.h"
#include "platform/screen/Window.h"

namespace
{
    using namespace Trelvane;

    int Play(const Client::RunOptions& options, const std::string& assets)
    {
        auto window = Platform::Window::Open({"Trelvane", options.Width, options.Height, options.IsOffscreen});
        const auto picture = Platform::Picture::LoadPng(assets + "/pictures/Splash.png");
        if (!window || !picture)
        {
            fmt::print(stderr, "The game cannot start: {}\n", window ? picture.Error() : window.Error());
            return 1;
        }

        const Platform::Backdrop splash(*picture);
        Client::PageWatch watch(options);
        const auto start = std::chrono::steady_clock::now();
        while ((*window)->TakeEvents())
        {
            splash.Draw((*window)->Width(), (*window)->Height());
            watch.Shown("Splash", [&] { return (*window)->Read(); });
            (*window)->Show();
            const std::chrono::duration<double> running = std::chrono::steady_clock::now() - start;
            if (const auto outcome = watch.Outcome(running.count()))
                return *outcome;
            if ((*window)->IsOffscreen())
                std::this_thread::sleep_for(std::chrono::milliseconds(16)); // no display sets the pace
        }
        return 0;
    }
}

int main(int count, char** arguments)
{
    const auto options = Client::RunOptions::Parse({arguments + 1, arguments + count});
    if (!options)
    {
        fmt::print(stderr, "{}\n{}", options.Error(), Client::RunOptions::Usage());
        return 2;
    }
    // The assets lie beside the folder of the program.
    return Play(*options, std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "assets");
}
