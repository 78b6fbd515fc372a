#pragma once

#include <string_view>

namespace Trelvane::Common
{
    struct Player;
}

namespace Trelvane::Inspect
{
    // Plays a dialog along every way that is open to the player; without a name the dialogs are listed.
    void PrintDialog(std::string_view name, const Common::Player& player);

    // Offers a daily quest, makes it as hard as it gets, fulfils it and pays; without a kind they are listed.
    void PrintDaylik(std::string_view kind, const Common::Player& player);
}
