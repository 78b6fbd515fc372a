/*
 * Plays into a PulseAudio address where a socket listens but nobody ever answers, and expects the
 * process to end normally all the same.
 */
#include <gtest/gtest.h>

#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <cstdlib>

#include "platform/sound/SoundOutput.h"
#include "platform/time/FrameLoop.h"

#include "TemporaryFolder.h"

namespace Trelvane::Platform
{
    // In a process of its own, as the library chooses its service once.
    TEST(SoundOutputDeathTest, TheGameRunsAndEndsWhileTheSoundServiceDoesNotAnswer)
    {
        // In seconds. If the output hangs, the alarm's signal ends the process, and the expected
        // exit code 0 is missed.
        constexpr unsigned patience = 20;

        GTEST_FLAG_SET(death_test_style, "threadsafe");
        const auto playSilently = []
        {
            const TemporaryFolder folder;
            sockaddr_un address{.sun_family = AF_UNIX};
            // One byte is held back, so the zeroed array keeps its closing zero.
            folder.Path("service").copy(address.sun_path, sizeof address.sun_path - 1);
            const int service = socket(AF_UNIX, SOCK_STREAM, 0);
            if (bind(service, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0 ||
                listen(service, 9) != 0)
                _exit(2);
            // Must be set before SoundOutput is made.
            setenv("PULSE_SERVER", ("unix:" + folder.Path("service")).c_str(), true);
            alarm(patience);
            FrameLoop loop;
            const SoundOutput output;
            loop.RunFor(0.3f);
        };
        // The lambda returns before the exit, so the output's destructor must finish in time too.
        EXPECT_EXIT((playSilently(), std::exit(0)), testing::ExitedWithCode(0), "");
    }
}
