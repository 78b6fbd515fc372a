#pragma once

#include <string>

#include "platform/network/Cipher.h"

namespace Trelvane::Server
{
    // The keys by which clients know this server, made at the first start. server.key is for its owner only,
    // server.key.pub for everybody who wants to connect.
    Network::ServerKeys LoadKeys(const std::string& folder);

    // Leaves word for the clients of this machine, beside the public key.
    void TellPort(const std::string& folder, int port);
}
