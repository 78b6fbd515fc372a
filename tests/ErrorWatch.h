#pragma once

#include <string>

namespace Trelvane
{
    // An error in the engine's log fails the running test, a swallowed exception of a component included, unless the
    // test has announced words of it. It fails as well when an error that it expects never comes.
    void ExpectError(std::string words);

    // One that may come. Empty words allow every error: for tests that look at the log themselves.
    void AllowError(std::string words);

    // Fails for what has not come so far. Only a process that ends before its test does has to ask.
    void SettleErrors();
}
