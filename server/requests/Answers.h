#pragma once

#include "server/Request.h"

// Events that several requests send to who asked.
namespace Trelvane::Server
{
    void SendProfile(Request& request);
    void SendInventory(Request& request);
    void SendHeroes(Request& request);
    void SendCurrencies(Request& request);
}
