#pragma once

#include <string_view>

namespace Trelvane::Inspect
{
    // Plays 200 rounds of a social map full of neighbours; tells what its monsters do to the buildings.
    void PrintSocialMap();

    // Sends a strong party through an operation, from its start to the loot of its last point.
    void PrintOperation(std::string_view kind);
}
