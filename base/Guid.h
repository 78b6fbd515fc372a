#pragma once

#include <string>

namespace Trelvane
{
    // A new random identifier: 32 lower-case hexadecimal digits.
    std::string NewGuid();
}
