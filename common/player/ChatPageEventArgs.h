#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class ERatingOrder : int;

    // Opens or closes a page of the chat or of a rating.
    struct ChatPageEventArgs
    {
        bool Open = false;
        ERatingOrder RatingOrder{};

        FIELDS(Open, RatingOrder)
    };
}
