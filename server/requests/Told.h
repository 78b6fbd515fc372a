#pragma once

#include <string>
#include <string_view>

#include "server/Request.h"

namespace Trelvane::Server
{
    // Another player hears at once what the asker has done for him, or to him: a row of "Fixed.txt" behind the asker's
    // name. Who is away misses it.
    void TellOther(Request& request, const std::string& player, std::string_view words);
}
