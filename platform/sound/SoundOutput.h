#pragma once

#include <memory>
#include <vector>

#include "base/Event.h"
#include "platform/sound/Voice.h"
#include "platform/time/Routine.h"

namespace Trelvane::Platform
{
    // The loudspeakers, open for as long as this lives. Without it, or without a device, every sound takes its time
    // all the same and nothing is heard.
    class SoundOutput : public Subscriber
    {
    public:
        SoundOutput();                        // the device that the system has chosen
        explicit SoundOutput(int memoryRate); // none: Take answers what would be heard
        ~SoundOutput();
        SoundOutput(const SoundOutput&) = delete;

        static SoundOutput* Current(); // nullptr while none is open
        bool HasDevice() const;

        // A headset or another device came or went. Sounds go on by themselves, on the one that the system prefers now.
        static Event<> OnDeviceChange;

        // Begins a sound in the present frame. None where nothing can be heard.
        static Ref<Voice> Play(const Ref<SoundClip>& clip, float position, bool isLoop);

        // The next seconds of what a memory output plays: left and right by turns.
        std::vector<float> Take(float seconds);

    private:
        struct Device;

        void Continue();
        Routine Watch();
        void Use(bool isOpen);
        void LeaveDevice();

        Ref<Device> device_;
        bool hasDevice_ = false;
        std::vector<Ref<Voice>> voices_;
        RoutineLink watch_;
    };
}
