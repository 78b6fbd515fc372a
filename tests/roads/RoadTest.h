#pragma once

#include <functional>
#include <ostream>
#include <string>

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "roads/LocalServer.h"
#include "roads/Newcomer.h"

namespace Trelvane::Roads
{
    struct Setting
    {
        const char* Language;
        int Width, Height;

        std::string Name() const;
        friend void PrintTo(const Setting& setting, std::ostream* out) { *out << setting.Name(); }
    };

    // A road that shows new screens is walked in both languages, on a wide screen and an upright one.
    inline constexpr Setting Settings[] = {{"Ru", 1280, 720}, {"En", 1280, 720}, {"Ru", 800, 1024}, {"En", 800, 1024}};

    inline constexpr Setting Once[] = {Settings[0]};               // for a long road
    inline constexpr Setting Twice[] = {Settings[0], Settings[3]}; // both languages and both shapes, at half the cost
    inline constexpr Setting Upright[] = {Settings[3]};            // what a longer road shows on a wide screen

    // A road through the game, with a new device and a new server. Its pictures are kept in the build's folder "shots".
    class RoadTest : public testing::TestWithParam<Setting>
    {
    protected:
        using Script = std::function<void(Newcomer&)>;

        // One run of the game from its start to its end, as a process of its own: only what was stored outlives it.
        // The server runs as long as the game; a script may stop and start it. False when anything failed.
        [[nodiscard]] bool Play(const Script& script);
        [[nodiscard]] bool PlayWithoutServer(const Script& script);

        // What a first start leaves behind, without its pictures: an account for this device, and a hero when he is
        // named.
        void MakeAccount(const std::string& hero = "");

        bool StartsInLobby = false; // else a player with a hero goes straight to his land
        int SilenceEnds = 60;       // seconds after which the game takes a silent server for a lost one

        // From now on the game starts on a device that has never seen it.
        void TakeAnotherDevice() { ++device_; }

        std::string DataFolder() const { return folder_.Path(fmt::format("device{}/data", device_)); }

    private:
        void PlayGame(const Script& script);
        void Register(const std::string& hero);
        bool RunApart(const std::function<void()>& run, bool hasServer = true);

        TemporaryFolder folder_;
        int device_ = 1;
        int runs_ = 0;

    protected:
        LocalServer Server{folder_.Path("server")};
    };
}

// Below the roads of a suite: WALK(LandRoadTest, Settings)
#define WALK(Suite, settings) \
    INSTANTIATE_TEST_SUITE_P(, Suite, testing::ValuesIn(settings), [](const auto& info) { return info.param.Name(); });
