/*
 * Answers whether a class was added, with a reason if not.
 */
#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct AddClassResult
    {
        bool Success = false;
        std::string Debug; // why not

        FIELDS(Success, Debug)
    };
}
