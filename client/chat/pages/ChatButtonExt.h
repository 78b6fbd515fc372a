#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    struct ChatButtonExt
    {
        static constexpr const char* OpenClose = "OpenCloseButton"; // the arrow of a head button

        static void Rotate(const Button& button, bool isopen); // its arrow, if it has one
    };
}
