#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    // A sound that can be played. Its samples are read while it is heard, so that a long theme costs no more than
    // a click.
    class SoundClip
    {
    public:
        static constexpr std::string_view Ending = ".ogg";
        static Result<Ref<SoundClip>> Load(const ResourceFile& file);

        // Always a clip: where there is no file a silent one, since steps of the game wait for its end.
        static Ref<SoundClip> Get(std::string_view path);

        // Answers so many moments from one on; called on any thread, one part after the other.
        using Reader = std::function<std::vector<int16_t>(int64_t from, int64_t count)>;

        SoundClip(std::string name, float seconds);                          // of silence
        SoundClip(std::string name, int rate, std::vector<int16_t> samples); // computed, one channel

        SoundClip(std::string name, int rate, int channels, int64_t count, Reader reader);

        const std::string& Name() const { return name_; } // of its file, without folders
        float Length() const { return static_cast<float>(count_) / static_cast<float>(rate_); } // in seconds
        int Rate() const { return rate_; }
        int Channels() const { return channels_; }

        // So many moments from one on, each with a sample for every channel; fewer at the end of a clip that isn't
        // repeated. On any thread.
        std::vector<int16_t> Read(int64_t from, int64_t count, bool isLoop = false) const;

    private:
        SoundClip() = default;
        void ReadFile(int64_t from, int64_t count, int16_t* to) const;

        std::string name_;
        std::string file_;
        Reader reader_;
        std::vector<int16_t> samples_; // of a clip without a file; empty: silence
        int rate_ = 8000;              // moments a second
        int64_t count_ = 0;            // of moments
        int channels_ = 1;
    };
}

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::SoundClip>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::SoundClip>
{
};
