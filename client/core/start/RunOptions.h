#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "base/Result.h"

namespace Trelvane::Client
{
    // What the command line asks of one run of the game.
    struct RunOptions
    {
        bool IsOffscreen = false;
        bool IsGallery = false; // in place of the game
        bool IsLobby = false;   // also for a player who would go straight to his land
        int Width = 1280;
        int Height = 720;
        std::string Shots;            // folder for a picture of every page, if any
        std::string Until;            // the page at which the run ends well, if any
        double Seconds = 60;          // how long to wait for that page
        std::string Data;             // folder for all files of the run; the player's own when empty
        std::string Language;         // "Ru" or "En"; the player's own when empty
        std::string Server;           // data folder of the game server on this machine
        std::optional<uint64_t> Seed; // of all chance; another each time when none is given

        static const char* Usage();
        static Result<RunOptions> Parse(std::span<char*> arguments);
    };
}
