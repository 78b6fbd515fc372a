#include "platform/device/Device.h"

#include <chrono>
#include <fstream>
#include <thread>

#include <malloc.h>
#include <unistd.h>

#include "platform/files/EngineLog.h"
#include "platform/scenes/Resources.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        bool runsInBackground = true;
        int freeCount = 0;

        void WaitForThePlayer()
        {
            using namespace std::chrono_literals;
            while (!runsInBackground && Window::Current() && !Window::Current()->IsInFront())
                std::this_thread::sleep_for(50ms);
        }
    }

    void Device::Vibrate()
    {
        EngineLog::Once(ELogLevel::Info, "this device cannot vibrate");
    }

    void Device::SetRunsInBackground(bool runs)
    {
        if (runs == runsInBackground)
            return;
        runsInBackground = runs;
        if (runs)
            FrameLoop::At(EFrameStep::End).Remove(&WaitForThePlayer);
        else
            FrameLoop::At(EFrameStep::End).Add(&WaitForThePlayer);
    }

    bool Device::RunsInBackground()
    {
        return runsInBackground;
    }

    int64_t Device::MemoryInUse()
    {
        int64_t whole = 0, resident = 0; // in pages
        std::ifstream("/proc/self/statm") >> whole >> resident;
        return resident * sysconf(_SC_PAGESIZE);
    }

    void Device::FreeMemory()
    {
        Resources::FreeUnused();
        malloc_trim(0);
        ++freeCount;
    }

    int Device::FreeCount()
    {
        return freeCount;
    }
}
