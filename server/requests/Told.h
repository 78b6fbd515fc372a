#pragma once

#include <string>
#include <string_view>

#include "server/Request.h"

namespace Trelvane::Server
{
    // Another player hears what the asker has done for him, or to him: a row of "Fixed.txt" behind the asker's name.
    void TellOther(Request& request, const std::string& player, std::string_view words);

    // The same with ready words, whoever has done it. Who is away hears it when he is on his land again.
    void TellNews(Request& request, const std::string& player, const Common::InfoMessage& news);

    void KeepSold(Profile& seller, const Common::Lot& lot); // for a seller who is away
    void TellMissed(Request& request);                      // his world is there to show it
}
