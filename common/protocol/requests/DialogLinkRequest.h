#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // Follows a link in a dialog's text.
    struct DialogLinkRequest
    {
        std::string Dialog;
        std::string Answer;

        FIELDS(Dialog, Answer)

        std::string ToString() const;
    };
}
