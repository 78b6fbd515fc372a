#pragma once

#include <string>

#include "base/Fields.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // A message to the player from a person of the game.
    struct InfoMessage
    {
        EMob From = EMob::No;
        std::string Message;

        FIELDS(From, Message)

        std::string ToString() const;
    };
}
