#pragma once

#include <optional>
#include <string>
#include <unordered_map>

#include "platform/network/Server.h"
#include "server/Brake.h"
#include "server/LoginBrake.h"
#include "server/Settings.h"
#include "server/social/SocialMaps.h"
#include "server/storage/Accounts.h"
#include "server/storage/CraftTops.h"
#include "server/storage/Database.h"
#include "server/storage/DeviceReports.h"
#include "server/storage/Documents.h"
#include "server/storage/Lots.h"
#include "server/storage/Messages.h"
#include "server/storage/Profiles.h"
#include "server/storage/Recipes.h"
#include "server/storage/ReferralCodes.h"
#include "server/storage/Schema.h"
#include "server/storage/WorldMarket.h"

namespace Trelvane::Common
{
    struct LocationOperations;
    struct LocationWars;
}

namespace Trelvane::Server
{
    Stored<Common::LocationWars> OpenWars(Documents& documents);
    Stored<Common::LocationOperations> OpenSchedule(Documents& documents);

    // What all requests share: the stores, and who is there.
    struct World
    {
        Server::Settings Settings;
        Server::Database Database;
        Server::Schema Schema;
        Server::Documents Documents;
        Server::Accounts Accounts;
        Server::Profiles Profiles;
        Server::Messages Messages;
        WorldMarket Market;
        Server::Lots Lots;
        Server::Recipes Recipes;
        Server::CraftTops CraftTops;
        Server::ReferralCodes ReferralCodes;
        Server::DeviceReports DeviceReports;
        Server::SocialMaps SocialMaps;
        Server::LoginBrake LoginBrake;
        Brake<Network::Address> NewAccounts;
        Brake<std::string> TakenLogins;                                  // that an address or a player has asked for
        Brake<std::string> ChatLines{{.InStore = 10, .RefillsIn = 10}};  // of a player, in common chats
        Brake<std::string> Notices{{.InStore = 5, .RefillsIn = 600}};    // of one player to another
        Stored<Common::LocationWars> Wars;                               // over the places of the hub
        Stored<Common::LocationOperations> Operations;                   // its schedule, one for all players
        std::unordered_map<std::string, Network::Server::PeerId> Online; // by player
        std::optional<std::vector<std::string>> OperationRounds; // yet to be played, the last one first; none at first
        std::vector<std::string> OperationNews;                  // who has yet to hear of the last round

        World(const std::string& folder, Server::Settings settings)
            : Settings(std::move(settings)),
              Database(folder + "/server.db"),
              Schema(Database),
              Documents(Database),
              Accounts(Database),
              Profiles(Database, Documents),
              Messages(Database),
              Market(Database),
              Lots(Database),
              Recipes(Database),
              CraftTops(Database),
              ReferralCodes(Database),
              DeviceReports(Database),
              SocialMaps(Database, Documents),
              NewAccounts({.InStore = this->Settings.AccountsOfAnAddress, .RefillsIn = 3600}),
              TakenLogins({.InStore = this->Settings.AccountsOfAnAddress, .RefillsIn = 3600}),
              Wars(OpenWars(Documents)),
              Operations(OpenSchedule(Documents))
        {
        }

        // Whether the disk can take what nobody has to have.
        bool HasRoom() const;
    };
}
