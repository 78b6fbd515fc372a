#include "platform/sound/SoundOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <future>
#include <stdexcept>
#include <thread>

#include "platform/files/EngineLog.h"
#include "platform/time/FrameLoop.h"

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

        bool SetContext(ALCcontext* context)
        {
            static const auto set = Extension<PFNALCSETTHREADCONTEXTPROC>("alcSetThreadContext");
            return set(context);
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

    // Whatever asks the system's sound service stands still while that doesn't answer, so it is asked beside the game.
    // Calls from this thread need not wait for it: the context is current on this one alone.
    struct SoundOutput::Device
    {
        std::shared_future<bool> Last; // the answer to the latest question
        ALCdevice* Handle = nullptr;
        ALCcontext* Context = nullptr;
        std::string Others; // with itself, as the system named them when it was opened
        const int MemoryRate;

        explicit Device(int memoryRate) : MemoryRate(memoryRate) {}

        struct Answer
        {
            std::shared_future<bool> Given;

            bool IsDone(std::chrono::seconds patience = {}) const
            {
                return Given.wait_for(patience) == std::future_status::ready;
            }
            bool Take() const { return Given.get(); }
        };

        // One question after the other. Nobody waits for the threads: the game can end before the service answers.
        static Answer Ask(const Ref<Device>& device, bool (Device::*question)())
        {
            std::promise<bool> answer;
            const auto before = std::exchange(device->Last, answer.get_future());
            std::thread(
                [device, question, before, answer = std::move(answer)]() mutable
                {
                    if (before.valid())
                        before.wait();
                    answer.set_value((*device.*question)());
                })
                .detach();
            return {device->Last};
        }

        bool Open()
        {
            Close();
            if (!MemoryRate)
                Others = SystemDevices();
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
            if (!Context)
                Close();
            return Context;
        }

        bool Close()
        {
            if (Context)
                alcDestroyContext(Context);
            if (Handle)
                alcCloseDevice(Handle);
            Context = nullptr;
            Handle = nullptr;
            return true;
        }

        // It was lost, or there are others now. An answer without any means that the question has failed.
        bool IsOutdated()
        {
            const auto others = SystemDevices();
            ALCint isConnected = ALC_TRUE;
            if (Handle)
                alcGetIntegerv(Handle, ALC_CONNECTED, 1, &isConnected);
            return !isConnected || (!others.empty() && others != Others);
        }
    };

    Event<> SoundOutput::OnDeviceChange;

    SoundOutput::SoundOutput() : SoundOutput(0) {}

    SoundOutput::SoundOutput(int memoryRate) : device_(MakeRef<Device>(memoryRate))
    {
        if (current)
            throw std::logic_error("there is one output of sound at a time");
        current = this;
        FrameLoop::At(EFrameStep::LateFrame).Add(this, &SoundOutput::Continue);
        SilenceLibraries();
        if (memoryRate)
            Use(device_->Open());
        else
            watch_ = FrameLoop::Hub().Run(Watch());
    }

    SoundOutput::~SoundOutput()
    {
        constexpr std::chrono::seconds patience(1);

        watch_.Stop();
        LeaveDevice();
        current = nullptr;
        if (device_->MemoryRate)
            device_->Close();
        else if (!Device::Ask(device_, &Device::Close).IsDone(patience))
            on_exit( // the libraries are in use and can't be taken down
                [](int outcome, void*)
                {
                    std::fflush(nullptr);
                    _exit(outcome);
                },
                nullptr);
    }

    Routine SoundOutput::Watch()
    {
        Use(co_await Device::Ask(device_, &Device::Open));
        for (;;)
        {
            co_await RealSeconds{LookSeconds};
            if (!co_await Device::Ask(device_, &Device::IsOutdated))
                continue;
            LeaveDevice();
            Use(co_await Device::Ask(device_, &Device::Open));
            OnDeviceChange();
        }
    }

    void SoundOutput::Use(bool isOpen)
    {
        hasDevice_ = isOpen && SetContext(device_->Context);
        if (hasDevice_)
            alDistanceModel(AL_NONE); // sources know their own distances
        else
            EngineLog::Info("there is no sound device: the game is silent");
    }

    // Sources give their sounds new voices on the next one, from where they are.
    void SoundOutput::LeaveDevice()
    {
        for (const auto& voice : voices_)
            voice->Stop();
        voices_.clear();
        SetContext(nullptr);
        hasDevice_ = false;
    }

    SoundOutput* SoundOutput::Current()
    {
        return current;
    }

    bool SoundOutput::HasDevice() const
    {
        return hasDevice_;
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
        // One that is over has its place on the device as long as a source holds it.
        std::erase_if(voices_,
                      [](const auto& voice) { return voice->IsLost() || (voice->IsOver() && voice.use_count() == 1); });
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
