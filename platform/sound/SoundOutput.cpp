#include "platform/sound/SoundOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include <cstdlib>
#include <optional>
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

        void SayNothing(const char* /*file*/, int /*line*/, const char* /*function*/, int /*code*/, const char*, ...) {}

        // Without a sound device both libraries below would fill the terminal; one line of our own says it.
        void SilenceLibraries()
        {
            setenv("ALSOFT_LOGLEVEL", "0", false);
            if (auto* alsa = dlopen("libasound.so.2", RTLD_LAZY))
                if (auto* set =
                        reinterpret_cast<int (*)(decltype(&SayNothing))>(dlsym(alsa, "snd_lib_error_set_handler")))
                    set(&SayNothing);
        }

        // All that the system could play on. Asking takes a while.
        std::string SystemDevices()
        {
            std::string names;
            const auto* name =
                alcGetString(nullptr, ALC_ALL_DEVICES_SPECIFIER); // one after the other, then an empty one
            for (; name && *name; name += std::char_traits<char>::length(name) + 1)
                names.append(name) += '\n';
            return names;
        }
    }

    struct SoundOutput::Device
    {
        ALCdevice* Handle = nullptr;
        ALCcontext* Context = nullptr;
        std::optional<std::string> Others; // with itself, as the system named them last
        int MemoryRate = 0;

        explicit Device(int memoryRate) : MemoryRate(memoryRate)
        {
            SilenceLibraries();
            Open();
        }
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
        StopAll();
        current = nullptr;
    }

    void SoundOutput::StopAll()
    {
        for (const auto& voice : voices_)
            voice->Stop();
        voices_.clear();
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
        Workers::Run(&SystemDevices)
            .Then(
                [this, life = Life()](const std::string& names)
                {
                    if (life.expired())
                        return;
                    const bool isChanged = device_->Others && device_->Others != names;
                    device_->Others = names;
                    if (isChanged || !device_->IsConnected())
                        Change();
                });
    }

    void SoundOutput::Change()
    {
        StopAll(); // their sources give them new voices, from where they are
        device_->Close();
        device_->Open();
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
