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
        Vector3 From;      // the offset to it in the listener's own space; only the direction counts
        float Width = 360; // the angle from which it comes; 360 is everywhere, as music does
    };

    // One clip on its way through the output. It is read ahead in the background, part by part, and ends by itself.
    class Voice : public std::enable_shared_from_this<Voice>
    {
    public:
        Voice(Ref<SoundClip> clip, float position, bool isLoop);
        ~Voice() { Stop(); }
        Voice(const Voice&) = delete;

        void Set(const Hearing& hearing) const;
        void Stop();
        bool IsLost() const { return !source_; } // it was stopped, or the device had no place for it
        bool IsOver() const { return IsLost() || (isWhole_ && partsAhead_ == 0); }

        void Continue(); // every frame

    private:
        void Ask();
        void Take(int64_t asked, const std::vector<int16_t>& samples);
        void DropHeard();

        Ref<SoundClip> clip_;
        bool isLoop_;
        bool isReading_ = false;
        bool isWhole_ = false; // all is read
        int64_t next_;         // the first moment of the clip that isn't read yet
        int partsAhead_ = 0;   // that wait in the output
        unsigned source_ = 0;  // there; 0 while it has none
    };
}
