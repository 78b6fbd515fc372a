/*
 * Points standard error at a device on which every write fails for lack of space, and checks that
 * logging throws nothing; the real one is restored afterwards.
 */
#include "platform/files/EngineLog.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

namespace Trelvane::Platform
{
    TEST(EngineLogTest, WhoeverHasClosedTheTerminalPlaysOn)
    {
        const int terminal = ::dup(STDERR_FILENO), closed = ::open("/dev/full", O_WRONLY | O_CLOEXEC);
        ::dup2(closed, STDERR_FILENO);
        EXPECT_NO_THROW(EngineLog::Info("nobody reads this"));
        ::dup2(terminal, STDERR_FILENO);
        ::close(terminal);
        ::close(closed);
    }
}
