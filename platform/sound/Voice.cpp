/*
 * Streams a clip through an OpenAL source in parts of one second. Continue drives it: it drops the
 * buffers that were heard, has a worker read another part while fewer than two are queued, and
 * starts the source if it isn't playing. Take queues what was read and calls Continue again. The
 * object must be owned by a shared pointer, because Ask uses weak_from_this to ignore a result
 * that comes after the voice is gone.
 */
#include "platform/sound/Voice.h"

#include <AL/al.h>
#include <AL/alext.h>

#include <cmath>
#include <numbers>

#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float PartSeconds = 1; // that are read at a time
        constexpr int PartsAhead = 2;

        // The radius of a ball one metre away that is seen under this angle.
        float RadiusFor(float width)
        {
            constexpr float Pi = std::numbers::pi_v<float>;
            // Up to 180 degrees the sine of half the angle is exact: 60 degrees give 0.5. Past
            // that the listener is inside the ball and the radius grows without end: 180 gives 1,
            // 270 gives 2. At 360 it would divide by zero, which Set avoids by treating 359 and
            // more as everywhere.
            const float angle = width * Pi / 180;
            return angle <= Pi ? std::sin(angle / 2) : Pi / (2 * Pi - angle);
        }
    }

    Voice::Voice(Ref<SoundClip> clip, float position, bool isLoop)
        : clip_(std::move(clip)),
          isLoop_(isLoop),
          next_(static_cast<int64_t>(position * static_cast<float>(clip_->Rate())))
    {
        // Clears an older error, so that the check below speaks of this source alone.
        alGetError();
        alGenSources(1, &source_);
        if (alGetError() != AL_NO_ERROR)
            source_ = 0;
    }

    void Voice::Stop()
    {
        if (!source_)
            return;
        // Stopping marks the queued buffers as processed, which lets DropHeard unqueue and delete
        // them before the source goes.
        alSourceStop(source_);
        DropHeard();
        alDeleteSources(1, &source_);
        source_ = 0;
    }

    void Voice::Set(const Hearing& hearing) const
    {
        if (!source_)
            return;
        const bool isEverywhere = hearing.Width >= 359 || hearing.From == Vector3();
        alSourcef(source_, AL_GAIN, hearing.Gain);
        alSourcef(source_, AL_PITCH, std::max(hearing.Pitch, 0.01f));
        alSourcei(source_, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcei(source_, AL_SOURCE_SPATIALIZE_SOFT, isEverywhere ? AL_FALSE : AL_TRUE);
        if (isEverywhere)
            return;
        // A unit vector puts the source one metre away, the distance for which RadiusFor reckons.
        const auto way = hearing.From.Unit();
        alSource3f(source_, AL_POSITION, way.X, way.Y, -way.Z); // there, forward is against the z axis
        alSourcef(source_, AL_SOURCE_RADIUS, RadiusFor(hearing.Width));
    }

    void Voice::Continue()
    {
        if (!source_)
            return;
        DropHeard();
        // One read at a time, since each starts at next_, which moves on when the part before has
        // arrived.
        if (!isReading_ && !isWhole_ && partsAhead_ < PartsAhead)
            Ask();
        ALint state = 0;
        alGetSourcei(source_, AL_SOURCE_STATE, &state);
        if (state != AL_PLAYING && partsAhead_ > 0) // at the start, and when reading was too slow
            alSourcePlay(source_);
    }

    void Voice::Ask()
    {
        isReading_ = true;
        const auto count = static_cast<int64_t>(PartSeconds * static_cast<float>(clip_->Rate()));
        Workers::Run([clip = clip_, from = next_, count, isLoop = isLoop_] { return clip->Read(from, count, isLoop); })
            .Then(
                [link = weak_from_this(), count](const std::vector<int16_t>& samples)
                {
                    if (const auto voice = link.lock())
                        voice->Take(count, samples);
                });
    }

    void Voice::Take(int64_t asked, const std::vector<int16_t>& samples)
    {
        isReading_ = false;
        if (!source_) // it was stopped meanwhile
            return;
        // Samples of the channels alternate: 88200 values in stereo are 44100 moments. Fewer than
        // were asked for means that the clip has ended.
        const int64_t count = std::ssize(samples) / clip_->Channels();
        isWhole_ = count < asked;
        if (count == 0)
            return;
        ALuint part = 0;
        alGenBuffers(1, &part);
        alBufferData(part, clip_->Channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                     static_cast<ALsizei>(samples.size() * sizeof(int16_t)), clip_->Rate());
        alSourceQueueBuffers(source_, 1, &part);
        ++partsAhead_;
        next_ += count;
        Continue();
    }

    void Voice::DropHeard()
    {
        ALint count = 0;
        alGetSourcei(source_, AL_BUFFERS_PROCESSED, &count);
        for (; count > 0; --count, --partsAhead_)
        {
            ALuint part = 0;
            alSourceUnqueueBuffers(source_, 1, &part);
            alDeleteBuffers(1, &part);
        }
    }
}
