#pragma once

// The client's half of Times: the server's time goes on, whoever sets the clock of this machine.
namespace Trelvane::Client::ServerTime
{
    void Read();        // once a second
    void Take(int now); // as the server tells it
}
