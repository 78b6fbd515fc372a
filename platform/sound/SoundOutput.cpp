#include "platform/sound/SoundOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <stdexcept>

#include "platform/files/EngineLog.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float LookSeconds = 2;

        SoundOutput* current = nullptr;

        template <class Function>
        Function Extension(const char* name)
        {
            return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
        }

        // Of the device that the system plays on. Asking takes a while.
        std::string SystemDevice()
        {
            const auto* name = alcGetString(nullptr, ALC_DEFAULT_ALL_DEVICES_SPECIFIER);
            return name ? name : "";
        }
    }

    struct SoundOutput::Device
    {
        ALCdevice* Handle = nullptr;
        ALCcontext* Context = nullptr;
        std::string Name; // as the system calls it; empty until it was asked
        int MemoryRate = 0;

        explicit Device(int memoryRate) : MemoryRate(memoryRate) { Open(); }
        ~Device() { Close(); }

        void Open()
        {
            const ALCint memory[] = {ALC_FORMAT_CHANNELS_SOFT,
                                     ALC_STEREO_SOFT,
                                     ALC_FORMAT_TYPE_SOFT,
                                     ALC_FLOAT_SOFT,
                                     ALC_FREQUENCY,
                                     MemoryRate,
                                     ALC_HRTF_SOFT,
                                     ALC_FALSE,
                                     ALC_OUTPUT_LIMITER_SOFT,
                                     ALC_FALSE,
                                     0};
            Handle = MemoryRate ? Extension<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT")(nullptr)
                                : alcOpenDevice(nullptr);
            Context = Handle ? alcCreateContext(Handle, MemoryRate ? memory : nullptr) : nullptr;
            if (!Context || !alcMakeContextCurrent(Context))
            {
                EngineLog::Info("there is no sound device: the game is silent");
                Close();
                return;
            }
            alDistanceModel(AL_NONE); // sources know their own distances
        }

        void Close()
        {
            alcMakeContextCurrent(nullptr);
            if (Context)
                alcDestroyContext(Context);
            if (Handle)
                alcCloseDevice(Handle);
            Context = nullptr;
            Handle = nullptr;
        }

        bool IsConnected() const
        {
            ALCint isConnected = ALC_TRUE;
            if (Handle && !MemoryRate)
                alcGetIntegerv(Handle, ALC_CONNECTED, 1, &isConnected);
            return isConnected;
        }
    };

    Event<> SoundOutput::OnDeviceChange;

    SoundOutput::SoundOutput() : SoundOutput(0) {}

    SoundOutput::SoundOutput(int memoryRate) : device_(std::make_unique<Device>(memoryRate))
    {
        if (current)
            throw std::logic_error("there is one output of sound at a time");
        current = this;
        FrameLoop::At(EFrameStep::LateFrame).Add(this, &SoundOutput::Continue);
    }

    SoundOutput::~SoundOutput()
    {
        for (const auto& voice : voices_)
            voice->Stop();
        current = nullptr;
    }

    SoundOutput* SoundOutput::Current()
    {
        return current;
    }

    bool SoundOutput::HasDevice() const
    {
        return device_->Context;
    }

    Ref<Voice> SoundOutput::Play(const Ref<SoundClip>& clip, float position, bool isLoop)
    {
        if (!current || !current->HasDevice())
            return nullptr;
        current->voices_.push_back(MakeRef<Voice>(clip, position, isLoop));
        return current->voices_.back();
    }

    void SoundOutput::Continue()
    {
        for (const auto& voice : voices_)
            voice->Continue();
        std::erase_if(voices_, [](const auto& voice) { return voice->IsOver(); });
        if (!device_->MemoryRate && Clock::UnscaledSeconds() >= nextLook_)
            Watch();
    }

    void SoundOutput::Watch()
    {
        nextLook_ = Clock::UnscaledSeconds() + LookSeconds;
        Workers::Run(&SystemDevice)
            .Then(
                [this, life = Life()](const std::string& name)
                {
                    if (life.expired())
                        return;
                    const bool isOther = !device_->Name.empty() && device_->Name != name;
                    device_->Name = name;
                    if (isOther || !device_->IsConnected())
                        Change();
                });
    }

    void SoundOutput::Change()
    {
        for (const auto& voice : voices_)
            voice->Close();
        device_->Close();
        device_->Open();
        if (HasDevice())
            for (const auto& voice : voices_)
                voice->Open();
        OnDeviceChange();
    }

    std::vector<float> SoundOutput::Take(float seconds)
    {
        static const auto render = Extension<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
        const auto count = static_cast<size_t>(seconds * static_cast<float>(device_->MemoryRate));
        std::vector<float> heard(count * 2);
        if (device_->MemoryRate && HasDevice())
            render(device_->Handle, heard.data(), static_cast<ALCsizei>(count));
        return heard;
    }
}
