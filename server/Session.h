#pragma once

#include <set>

#include "common/player/CurrencyAmmout.h"
#include "common/player/GameState.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "platform/network/Server.h"
#include "server/Profile.h"

namespace Trelvane::Server
{
    // One connected client.
    struct Session
    {
        Network::Server::PeerId Peer = 0;
        Ref<Profile> Me;             // who it has logged in as; none before
        Common::GameState Place;     // the page that it shows
        Common::CurrencyAmmout Paid; // the first half of an exchange of currencies
        bool IsWaiting = false;      // for a request that takes longer

        double Allowance = 0;                       // requests that it may still send at once
        double Measured = 0;                        // when that was, in seconds of the server's run
        std::set<Common::OperationCode> Unanswered; // logged already
    };
}
