#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "base/Result.h"
#include "platform/drawing/Picture.h"

namespace Trelvane::Platform
{
    // Decodes one track of a video. It may wait for the network: the place for it is a worker.
    class MediaReader
    {
    public:
        static constexpr int SoundRate = 44'100; // of what it answers, whatever the video has; two channels

        enum class ETrack
        {
            Pictures,
            Sound
        };

        struct Frame
        {
            double Time = 0; // seconds since the beginning
            Picture Content;
        };

        // A file, or an address of the web.
        static Result<Ref<MediaReader>> Open(const std::string& address, ETrack track);
        ~MediaReader();

        double Length() const; // in seconds; 0 when nobody knows

        // Fewer than asked for at the end.
        std::vector<Frame> ReadPictures(int count);                    // the next ones
        std::vector<int16_t> ReadSound(int64_t from, int64_t moments); // quickest one part after the other

    private:
        struct State;

        explicit MediaReader(std::unique_ptr<State> state);

        std::unique_ptr<State> state_;
    };
}
