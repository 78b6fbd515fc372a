#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Result.h"

namespace Trelvane::Server
{
    // What the owner of a server decides: the file server.conf in its data folder, a line "name = value" each.
    struct Settings
    {
        std::string Address = "127.0.0.1"; // this machine only; 0.0.0.0 for everybody
        int Port = 5055;
        int MostPeers = 4000;
        int PeersOfAnAddress = 32;
        int PeersOfThisMachine = 1000;
        int SecondsToGreet = 10;
        int SecondsToLogIn = 600;   // a person may be typing
        int RequestsPerSecond = 50; // of one player, in the long run
        int RequestsAtOnce = 300;
        int AccountsOfAnAddress = 20; // new ones in an hour
        int PercentOfDiskToSpare = 5; // each 200 MB at most; with less room, new accounts and recipes are refused
        std::string ConnectionLogin = "login"; // what every client says about itself when it connects
        std::string ConnectionPassword = "qamber_fields";
        std::string Newcomers = "story";     // where they begin: "land" is behind it
        std::vector<std::string> Developers; // logins that may send developer commands

        // Writes the file with the settings above when there is none.
        static Result<Settings> Load(const std::string& file);
        static Result<Settings> Parse(const std::string& text);
        std::string ToText() const;
    };
}
