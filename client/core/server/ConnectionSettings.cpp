#include "client/core/server/ConnectionSettings.h"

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
        std::string KeyOnThisMachine()
        {
            const auto& named = ConnectionSettings::ServerFolder;
            const auto folder = named.empty() ? Folders::Data() + "/server" : named;
            const auto text = Files::ReadText(folder + "/server.key.pub");
            if (!text)
                Log::Error("The key of the server on this machine: " + text.Error(), Common::EColor::Server);
            return text ? text->substr(0, text->find('\n')) : "";
        }
    }

    Result<Ref<ConnectionSettings>> ConnectionSettings::Load(const ResourceFile& file)
    {
        return LoadRecord<ConnectionSettings>(file);
    }

    ConnectionSettings& ConnectionSettings::I()
    {
        static const auto settings = []
        {
            const auto loaded = Resources::Load<ConnectionSettings>("Connection");
            return loaded ? loaded : MakeRef<ConnectionSettings>();
        }();
        return *settings;
    }

    Network::Endpoint ConnectionSettings::EndpointOf(Common::EServerHosts host) const
    {
        const auto* place = Servers.TryGet(host);
        Network::Endpoint endpoint;
        endpoint.Address =
            place && !place->Address.empty() ? place->Address : Common::EnumsExtensions::GetServerConnectionHost(host);
        const auto key = place && !place->PublicKey.empty() ? place->PublicKey : KeyOnThisMachine();
        endpoint.PublicKey = Network::ParseKey(key).value_or(Network::Key{}); // no server has this one
        return endpoint;
    }

    Network::Authentication ConnectionSettings::Authentication() const
    {
        Network::Authentication authentication{UserId, {}};
        for (const auto& [name, value] : Parameters)
            authentication.Parameters.emplace_back(name, value);
        return authentication;
    }
}
