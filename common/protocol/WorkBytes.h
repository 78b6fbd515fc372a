#pragma once

#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

namespace Trelvane::Common
{
    // Room to write bytes whose number shows only at the end. Each thread keeps it for the next time: the heap would
    // hand its large pages back to the system and take them again.
    class WorkBytes
    {
    public:
        explicit WorkBytes(size_t least) : bytes_(std::exchange(Kept(), {})) { Grow(least); }
        WorkBytes(const WorkBytes&) = delete;
        WorkBytes& operator=(const WorkBytes&) = delete;

        ~WorkBytes()
        {
            constexpr size_t mostKept = 4 << 20;
            if (bytes_.size() <= mostKept)
                Kept() = std::move(bytes_);
        }

        uint8_t* Data() { return bytes_.data(); }
        size_t Size() const { return bytes_.size(); }

        void Grow(size_t least) // what is written stays
        {
            if (least > bytes_.size())
                bytes_.resize(least);
        }

        std::vector<uint8_t> First(size_t length) const // a copy that takes no more memory than it needs
        {
            return {bytes_.data(), bytes_.data() + length};
        }

    private:
        static std::vector<uint8_t>& Kept()
        {
            thread_local std::vector<uint8_t> kept;
            return kept;
        }

        std::vector<uint8_t> bytes_;
    };
}
