#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"

namespace Trelvane::Client
{
    struct HeroMemory
    {
        std::string HeroName;
        std::vector<std::string> SeenTasks; // of the task map

        FIELDS(HeroName, SeenTasks)
    };

    // What this device remembers for all of its players: the file Config.ini.
    struct Config
    {
        std::vector<HeroMemory> MemoryList; // the hero that was played last, at most
        bool FirstEnter = false;            // somebody has registered here

        FIELDS(MemoryList, FirstEnter)
    };
}
