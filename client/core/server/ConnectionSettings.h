#pragma once

#include <string>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "common/protocol/EServerHosts.h"
#include "platform/files/ExpansionFile.h"
#include "platform/network/Client.h"
#include "platform/scenes/DataFile.h"

namespace Trelvane::Client
{
    struct ServerPlace
    {
        std::string Address;   // "host:port"; empty: where the environment's machine has it
        std::string PublicKey; // empty: the server runs on this machine and has left its key and port in ServerFolder

        FIELDS(Address, PublicKey)
    };

    // How this game finds its servers and what it says about itself there: assets/Connection.data.
    struct ConnectionSettings
    {
        std::string Version;
        std::string NickName;
        std::string UserId;
        OrderedMap<std::string, std::string> Parameters; // the server's settings hold the same
        OrderedMap<EServerHosts, ServerPlace> Servers;
        std::string DeveloperDevice;               // the machine of this name begins with the development server
        std::vector<std::string> DeveloperDevices; // ids of those that have the console everywhere
        std::string DeveloperCode;     // as the hero's message, it opens the tools for an account with the rights
        std::string DemonstrationFilm; // of the developers' test scene: an address of the web, or below the assets
        std::string CloudDrive;        // the host with the large files, or its whole address; empty: none
        ExpansionFile Expansion;       // the one that belongs to this version of the game
        int SilenceEnds = 60'000;      // a connection, in milliseconds; no setting of the file

        FIELDS(Version, NickName, UserId, Parameters, Servers, DeveloperDevice, DeveloperDevices, DeveloperCode,
               DemonstrationFilm, CloudDrive, Expansion)

        static constexpr std::string_view Ending = ".data";
        static Result<Ref<ConnectionSettings>> Load(const ResourceFile& file);

        static ConnectionSettings& I(); // read at the first call

        // The data folder of a server on this machine; empty: the folder "server" among the player's files.
        static inline std::string ServerFolder;

        Network::Endpoint EndpointOf(EServerHosts host) const;
        Network::Authentication Authentication() const;
    };
}
