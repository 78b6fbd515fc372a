/*
 * Makes clips out of files, computed samples, a reader or plain silence, and hands out their
 * samples in parts. Load opens a file just for its shape and keeps the path. Read splits a request
 * where the clip ends and fetches each part from the clip's origin, for a file through ReadFile,
 * which opens it anew.
 */
#include "platform/sound/SoundClip.h"

#include <sndfile.h>

#include <memory>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "platform/files/EngineLog.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float MissingSeconds = 1; // how long a clip without a file lasts

        using SoundFile = std::unique_ptr<SNDFILE, decltype(&sf_close)>;

        SoundFile Open(const std::string& file, SF_INFO& info)
        {
            return {sf_open(file.c_str(), SFM_READ, &info), &sf_close};
        }

        // A jump into the last page of an Ogg file lands some samples off, which is heard as a tick. So the end is
        // reached by reading.
        bool Seek(SNDFILE* file, const SF_INFO& info, int64_t to)
        {
            constexpr int64_t LongestPage = 255 * 1024; // moments
            // With 1000000 moments in the file and 900000 wanted, it jumps to 738880 and reads
            // 161120 to throw them away; for 500000 it jumps straight there and reads none. A
            // short file gives 0 and is read from its start.
            const int64_t safe = std::clamp<int64_t>(info.frames - LongestPage, 0, to);
            if (safe > 0 && sf_seek(file, safe, SEEK_SET) < 0)
                return false;
            std::vector<int16_t> skipped(static_cast<size_t>((to - safe) * info.channels));
            return sf_readf_short(file, skipped.data(), to - safe) == to - safe;
        }
    }

    // rate_ is declared before count_ and so has its default by now: half a second is 4000
    // moments. A negative length counts as none.
    SoundClip::SoundClip(std::string name, float seconds)
        : name_(std::move(name)), count_(static_cast<int64_t>(std::max(seconds, 0.0f) * static_cast<float>(rate_)))
    {
    }

    SoundClip::SoundClip(std::string name, int rate, std::vector<int16_t> samples)
        : name_(std::move(name)), samples_(std::move(samples)), rate_(rate), count_(std::ssize(samples_))
    {
    }

    SoundClip::SoundClip(std::string name, int rate, int channels, int64_t count, Reader reader)
        : name_(std::move(name)), reader_(std::move(reader)), rate_(rate), count_(count), channels_(channels)
    {
    }

    Result<Ref<SoundClip>> SoundClip::Load(const ResourceFile& file)
    {
        SF_INFO info{};
        const auto opened = Open(file.File, info);
        if (!opened)
            return Failure{fmt::format("{0} is no sound: {1}", file.Whole(), sf_strerror(nullptr))};
        if (info.channels > 2 || info.frames <= 0)
            return Failure{fmt::format("{0} has {1} channels and {2} samples; a sound has one channel or two",
                                       file.Whole(), info.channels, info.frames)};
        Ref<SoundClip> clip(new SoundClip);
        clip->name_ = file.Name();
        clip->file_ = file.File;
        clip->count_ = info.frames;
        clip->rate_ = info.samplerate;
        clip->channels_ = info.channels;
        return clip;
    }

    Ref<SoundClip> SoundClip::Get(std::string_view path)
    {
        if (auto clip = Resources::Load<SoundClip>(path))
            return clip;
        // Audio/Click is named Click; without a slash rfind gives npos, which wraps to 0 when 1 is
        // added, and the whole path is the name.
        return MakeRef<SoundClip>(std::string(path.substr(path.rfind('/') + 1)), MissingSeconds);
    }

    std::vector<int16_t> SoundClip::Read(int64_t from, int64_t count, bool isLoop) const
    {
        // The remainder below would divide by zero.
        if (count_ == 0)
            return {};
        if (!isLoop)
            count = std::clamp<int64_t>(count_ - from, 0, count);
        std::vector<int16_t> read(static_cast<size_t>(count * channels_)); // what can't be read stays silent
        for (int64_t done = 0; done < count;)
        {
            // In a clip of 10 moments, 5 from moment 8 on are read as 2 from 8 and 3 from 0 if it
            // repeats; otherwise count has been cut to 2 and one part is enough.
            const int64_t start = (from + done) % count_;
            const int64_t part = std::min(count - done, count_ - start);
            auto* to = read.data() + done * channels_;
            if (reader_)
                std::ranges::copy(reader_(start, part), to);
            else if (!file_.empty())
                ReadFile(start, part, to);
            else if (!samples_.empty())
                std::copy_n(samples_.begin() + start, part, to);
            done += part;
        }
        return read;
    }

    void SoundClip::ReadFile(int64_t from, int64_t count, int16_t* to) const
    {
        SF_INFO info{};
        const auto file = Open(file_, info);
        // The target has room for channels_ samples a moment, so a file whose channels have
        // changed since Load must not be read into it.
        if (!file || info.channels != channels_ || !Seek(file.get(), info, from))
            EngineLog::Once(ELogLevel::Warning, "the sound " + file_ + " can no longer be read");
        else
            sf_readf_short(file.get(), to, count);
    }
}
