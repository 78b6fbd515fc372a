#pragma once

#include "common/protocol/people/Friend.h"

namespace Trelvane::Common
{
    // Who gives trophies and gets them.
    struct Trofeer : BaseFriend
    {
        int Recieved = 0;
        int Sent = 0;

        FIELDS_AFTER(BaseFriend, Recieved, Sent)
    };
}
