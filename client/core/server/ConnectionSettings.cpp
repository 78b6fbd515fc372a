/*
 * Reads the connection settings once and makes from them what a connection needs: the endpoint of
 * a host and the authentication. EndpointOf fills the gaps of a listed place, the address from the
 * host's default and the key from the file of a server on this machine.
 */
#include "client/core/server/ConnectionSettings.h"

#include <sstream>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/toolkit/Log.h"
#include "common/util/EnumsExtensions.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"

namespace Trelvane::Client
{
    RECORDS(ServerPlace, ConnectionSettings)
    RESETS(Run, ConnectionSettings::ServerFolder)

    namespace
    {
        // What the server on this machine has left for its clients when it started.
        struct LocalServer
        {
            std::string Key, Port;
        };

        // The file holds the key and then the port, parted by white space. If it cannot be read,
        // the error is logged and both stay empty.
        LocalServer FindLocalServer()
        {
            const auto& named = ConnectionSettings::ServerFolder;
            const auto folder = named.empty() ? Folders::Data() + "/server" : named;
            const auto text = Files::ReadText(folder + "/server.key.pub");
            if (!text)
                Log::Error("The key of the server on this machine: " + text.Error(), EColor::Server);
            LocalServer server;
            std::istringstream(text ? *text : "") >> server.Key >> server.Port;
            return server;
        }
    }

    Result<Ref<ConnectionSettings>> ConnectionSettings::Load(const ResourceFile& file)
    {
        return LoadRecord<ConnectionSettings>(file);
    }

    ConnectionSettings& ConnectionSettings::I()
    {
        // Built once, at the first call. Without the resource the defaults of the fields serve, so
        // I() has an object to return in either case.
        static const auto settings = []
        {
            const auto loaded = Resources::Load<ConnectionSettings>("Connection");
            return loaded ? loaded : MakeRef<ConnectionSettings>();
        }();
        return *settings;
    }

    Network::Endpoint ConnectionSettings::EndpointOf(EServerHosts host) const
    {
        const auto* listed = Servers.TryGet(host);
        auto place = listed ? *listed : ServerPlace();
        // Noted before the default is filled in, because a port from the local server may replace
        // only that of a default address: "game:5055" with port 6000 becomes "game:6000", while a
        // listed address stays as it is.
        const bool hasAddress = !place.Address.empty();
        if (!hasAddress)
            place.Address = EnumsExtensions::GetServerConnectionHost(host);
        if (place.PublicKey.empty())
        {
            const auto local = FindLocalServer();
            place.PublicKey = local.Key;
            if (!hasAddress && !local.Port.empty())
                place.Address.replace(place.Address.rfind(':') + 1, std::string::npos, local.Port);
        }
        return {place.Address, Network::ParseKey(place.PublicKey).value_or(Network::Key{})}; // no server has this one
    }

    Network::Authentication ConnectionSettings::Authentication() const
    {
        Network::Authentication authentication{UserId, {}};
        for (const auto& [name, value] : Parameters)
            authentication.Parameters.emplace_back(name, value);
        return authentication;
    }
}
