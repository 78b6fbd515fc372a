/*
 * Keeps a list of sounds, each with a position that the game's clock moves on, and lends them
 * voices while they can be heard. Play and PlayOnce add entries through Begin; OnLateFrame then
 * lets Advance move or end them and Hear start and adjust their voices. Silence takes away just
 * the voice, so an entry that stays in the list can get a new one at its position.
 */
#include "platform/sound/SoundSource.h"

#include "base/Records.h"
#include "platform/maths/Maths.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/SoundListener.h"
#include "platform/sound/SoundOutput.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Platform
{
    RECORDS(SoundSource)

    namespace
    {
        // The factor of -80 decibels, which the mixer counts as silence: 10 to the power of -80 /
        // 20.
        constexpr float Inaudible = 0.0001f;
    }

    void SoundSource::OnEnable()
    {
        if (PlaysOnEnable)
            Play();
    }

    void SoundSource::OnDisable()
    {
        Stop();
    }

    void SoundSource::Play()
    {
        std::erase_if(plays_,
                      [](Playing& playing)
                      {
                          if (!playing.IsOnce)
                              Silence(playing);
                          return !playing.IsOnce;
                      });
        isPaused_ = false;
        Begin({.Clip = Clip});
    }

    void SoundSource::PlayOnce(const Ref<SoundClip>& clip, float volume)
    {
        Begin({.Clip = clip, .Volume = volume, .IsOnce = true});
    }

    void SoundSource::Begin(Playing playing)
    {
        // Every entry of plays_ has a clip, and the methods below use it unchecked.
        if (!playing.Clip || !IsActive() || !IsEnabled())
            return;
        playing.Since = Clock::Frame();
        plays_.push_back(std::move(playing));
    }

    void SoundSource::Stop()
    {
        std::ranges::for_each(plays_, Silence);
        plays_.clear();
        isPaused_ = false;
    }

    void SoundSource::Silence(Playing& playing)
    {
        // The output holds a reference too, so letting go of this one wouldn't end the voice.
        if (playing.Voice)
            playing.Voice->Stop();
        playing.Voice = nullptr;
    }

    bool SoundSource::IsPlaying(std::string_view clip) const
    {
        return !isPaused_ &&
               std::ranges::any_of(plays_, [&](const Playing& playing) { return playing.Clip->Name() == clip; });
    }

    float SoundSource::Position() const
    {
        // Play removes the earlier entry that isn't IsOnce before it adds its own, so there is at
        // most one to find.
        const auto playing = std::ranges::find(plays_, false, &Playing::IsOnce);
        return playing == plays_.end() ? 0 : static_cast<float>(playing->Position);
    }

    void SoundSource::SetPosition(float seconds)
    {
        const auto playing = std::ranges::find(plays_, false, &Playing::IsOnce);
        if (playing == plays_.end())
            return;
        playing->Position = std::clamp(seconds, 0.0f, playing->Clip->Length());
        // The voice would go on from the old place; Hear starts another at the new one.
        Silence(*playing);
    }

    Tween SoundSource::Fade(float volume, float seconds)
    {
        return Tweens::To(*this, [this] { return Volume; }, [this](float now) { Volume = now; }, volume, seconds);
    }

    void SoundSource::OnLateFrame()
    {
        if (plays_.empty())
            return;
        if (isPaused_)
        {
            // Position stays as it is, and after Resume new voices start from there.
            std::ranges::for_each(plays_, Silence);
            return;
        }
        std::erase_if(plays_, [this](Playing& playing) { return !Advance(playing); });
        if (plays_.empty() && DestroysAtEnd)
        {
            DestroyObject();
            return;
        }

        const auto way = Blend > 0 ? SoundListener::WayTo(GetTransform().Position()) : Vector3();
        // At Blend 0.5 a loudness of 0.2 counts as 0.6: distance matters by the share that Blend
        // gives it.
        const float gain = IsMute ? 0 : Clamp01(Volume) * Mixer::Gain(Group) * Lerp(1, Loudness(way.Length()), Blend);
        for (auto& playing : plays_)
            Hear(playing, gain * playing.Volume, way);
    }

    // False at its end. Its voice may be a little behind and ends by itself.
    bool SoundSource::Advance(Playing& playing) const
    {
        // A sound begun in this frame is heard from its very start, without the frame's time
        // added.
        if (playing.Since == Clock::Frame())
            return true;
        const auto length = static_cast<double>(playing.Clip->Length());
        playing.Position += static_cast<double>(Clock::UnscaledFrameSeconds() * std::max(Pitch, 0.0f));
        if (playing.Position < length - Clock::Tolerance)
            return true;
        // A clip of length 0 ends even when repeated, as fmod by 0 gives no number.
        if (!IsLoop || playing.IsOnce || length == 0)
        {
            if (playing.IsLoop) // it would begin anew
                Silence(playing);
            return false;
        }
        // 4.05 seconds into a clip of 4 become 0.05, so a loop keeps its time.
        playing.Position = std::fmod(playing.Position, length);
        return true;
    }

    float SoundSource::Loudness(float distance) const
    {
        if (!RollOff.Keys.empty())
            return Clamp01(RollOff.At(MaxDistance > 0 ? distance / MaxDistance : 1));
        if (MaxDistance <= MinDistance)
            return distance <= MinDistance ? 1 : 0;
        return 1 - InverseLerp(MinDistance, MaxDistance, distance);
    }

    // Only what can be heard has a voice: the device has few of them.
    void SoundSource::Hear(Playing& playing, float gain, Vector3 way) const
    {
        const bool isLoop = IsLoop && !playing.IsOnce;
        // Whether a voice repeats is settled when it is made, so a change of IsLoop needs a new
        // one.
        if (gain < Inaudible || isLoop != playing.IsLoop)
            Silence(playing);
        playing.IsLoop = isLoop;
        if (gain < Inaudible)
            return;
        // Without a device this gives null and is tried again in each frame, so the sound joins in
        // at its present position once there is one.
        if (!playing.Voice || playing.Voice->IsLost())
            playing.Voice = SoundOutput::Play(playing.Clip, static_cast<float>(playing.Position), isLoop);
        if (playing.Voice)
            playing.Voice->Set({gain, Pitch, way, Lerp(360, Spread, Blend)});
    }
}
