#pragma once

#include <string>
#include <string_view>

// What the game tells in a chat about the deeds of players: it begins with the player's name, in colour. Such messages
// come from the game, so nobody can write one about another player.
namespace Trelvane::Common::News
{
    // What a player has written, for a text whose tags count: his own don't.
    std::string Plain(const std::string& text);

    std::string Named(const std::string& player); // the name as it stands in them

    // The deed is a row of "Fixed.txt", or the name of an EChatReplica.
    std::string Text(const std::string& player, std::string_view deed);
    std::string InLanguage(const std::string& text); // as the player reads it
    std::string Teller(const std::string& text);     // whose news it is; blank where it is the game's own
}
