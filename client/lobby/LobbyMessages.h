#pragma once

#include <string>

#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"

namespace Trelvane::Client::LobbyMessages
{
    // Says why something was not done, until the player has tapped it away.
    template <class... Values>
    void Tell(const std::string& key, const Values&... values)
    {
        constexpr float Seconds = 100;
        MessageBox::I().Show(LocalText::Get(key, values...), Seconds);
    }
}
