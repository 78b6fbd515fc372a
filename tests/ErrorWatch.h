#pragma once

#include <string>

namespace Trelvane
{
    // An error in the engine's log fails the running test, a swallowed exception of a component included, unless the
    // test has announced words of it. Empty words allow every error: for tests that look at the log themselves.
    void ExpectError(std::string words);
}
