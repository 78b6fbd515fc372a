#pragma once

#include "base/Ref.h"
#include "platform/maths/Vector3.h"
#include "platform/sound/SoundClip.h"

namespace Trelvane::Platform
{
    // How a sound reaches the listener.
    struct Hearing
    {
        float Gain = 1;
        float Pitch = 1;
        Vector3 From;      // the way to it in the listener's own space; only the direction counts
        float Width = 360; // the angle from which it comes; 360 is everywhere, as music does
    };

    // One clip on its way through the output. It is read ahead in the background, part by part, and ends by itself.
    class Voice : public std::enable_shared_from_this<Voice>
    {
    public:
        Voice(Ref<SoundClip> clip, float position, bool isLoop);
        ~Voice() { Close(); }

        void Set(const Hearing& hearing) const;
        void Stop();

        // ---- what the output does ----

        void Open();  // on the present device
        void Close(); // and goes on from the same place when it is opened again
        void Continue();
        bool IsOver() const;

    private:
        void Ask();
        void Take(int64_t from, int64_t asked, const std::vector<int16_t>& samples);
        void DropHeard();

        Ref<SoundClip> clip_;
        bool isLoop_;
        bool isReading_ = false;
        bool isWhole_ = false;       // all is read
        int64_t heard_;              // moments of the clip that are behind it
        int64_t next_;               // the first one that isn't read yet
        unsigned source_ = 0;        // in the output; 0 while there is none
        std::vector<int64_t> parts_; // lengths of those that wait there
    };
}
