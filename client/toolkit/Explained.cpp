/*
 * Keeps one preference flag per text and player; Is checks only that the key exists, not its
 * value.
 */
#include "client/toolkit/Explained.h"

#include <fmt/format.h>

#include "client/core/player/PlayerModel.h"
#include "common/player/Player.h"
#include "platform/files/Preferences.h"

namespace Trelvane::Client
{
    namespace
    {
        std::string KeyOf(std::string_view text)
        {
            return fmt::format("Explained{}{}", text, PlayerModel::I->Player->_id);
        }
    }

    bool Explained::Is(std::string_view text)
    {
        return Preferences::Has(KeyOf(text));
    }

    void Explained::Note(std::string_view text)
    {
        Preferences::SetBool(KeyOf(text), true);
    }
}
