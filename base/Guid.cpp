#include "base/Guid.h"

#include <array>
#include <stdexcept>

#include <fmt/format.h>
#include <sys/random.h>

namespace Trelvane
{
    std::string NewGuid()
    {
        // The system's numbers cannot be guessed, but each call to it is slow: one fetches enough for 16 identifiers.
        thread_local std::array<uint32_t, 64> numbers;
        thread_local size_t used = numbers.size();
        if (used == numbers.size())
        {
            if (getentropy(numbers.data(), sizeof(numbers)) != 0)
                throw std::runtime_error("the system gives no random numbers");
            used = 0;
        }
        const auto* four = &numbers[used];
        used += 4;
        return fmt::format("{:08x}{:08x}{:08x}{:08x}", four[0], four[1], four[2], four[3]);
    }
}
