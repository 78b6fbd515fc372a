/*
 * Measures the program's memory through Linux's own interfaces and gives back what is unused;
 * vibrating only leaves a note in the log.
 */
#include "platform/device/Device.h"

#include <fstream>

#include <malloc.h>
#include <unistd.h>

#include "platform/files/EngineLog.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    namespace
    {
        int freeCount = 0;
    }

    void Device::Vibrate()
    {
        EngineLog::Once(ELogLevel::Info, "this device cannot vibrate");
    }

    int64_t Device::MemoryInUse()
    {
        int64_t whole = 0, resident = 0; // in pages
        // The second number is what lies in real memory; without the file both stay 0.
        std::ifstream("/proc/self/statm") >> whole >> resident;
        return resident * sysconf(_SC_PAGESIZE);
    }

    void Device::FreeMemory()
    {
        // Resources go first, so that malloc_trim finds their memory free to hand back.
        Resources::FreeUnused();
        malloc_trim(0);
        ++freeCount;
    }

    int Device::FreeCount()
    {
        return freeCount;
    }
}
