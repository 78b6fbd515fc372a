#pragma once

#include "platform/maths/Curve.h"
#include "platform/objects/Component.h"
#include "platform/sound/SoundClip.h"
#include "platform/time/Tween.h"

namespace Trelvane::Platform
{
    class Voice;

    // Plays sounds from its object. They last as long as their clips by the clock of the game, whatever the time
    // scale, and end with the object's activity; it makes no difference whether anybody can hear them.
    class SoundSource final : public Component
    {
    public:
        FIELDS_AFTER(Component, Clip, Group, Volume, Pitch, IsLoop, IsMute, PlaysOnEnable, DestroysAtEnd, Blend,
                     MinDistance, MaxDistance, Spread, RollOff)
        OPERATIONS(&SoundSource::Play, &SoundSource::Stop, &SoundSource::Pause, &SoundSource::Resume)

        Ref<SoundClip> Clip;
        std::string Group = "Master"; // of the mixer
        float Volume = 1;
        float Pitch = 1; // also how fast it goes
        bool IsLoop = false;
        bool IsMute = false;
        bool PlaysOnEnable = false;
        bool DestroysAtEnd = false; // its object, once nothing is left to play

        // ---- in the world ----

        float Blend = 0;         // 0 is heard everywhere alike, 1 from its place
        float MinDistance = 1;   // up to here it is as loud as it can be
        float MaxDistance = 100; // from here on it is silent
        float Spread = 0;        // the angle from which it comes; 360 is all around
        Curve RollOff;           // loudness by the share of MaxDistance; without keys it falls evenly

        void Play();                                                 // Clip, from its beginning
        void PlayOnce(const Ref<SoundClip>& clip, float volume = 1); // beside all that plays
        void Stop();
        void Pause() { isPaused_ = true; }
        void Resume() { isPaused_ = false; }
        bool IsPlaying() const { return !isPaused_ && !plays_.empty(); }
        bool IsPlaying(std::string_view clip) const; // by its name

        float Position() const; // of Clip, in seconds; 0 while it doesn't play
        void SetPosition(float seconds);

        Tween Fade(float volume, float seconds);

        void OnEnable() override;
        void OnLateFrame() override;
        void OnDisable() override;

    private:
        struct Playing
        {
            Ref<SoundClip> Clip;
            float Volume = 1;
            bool IsOnce = false;
            int Since = 0; // the frame in which it began
            double Position = 0;
            bool IsLoop = false; // as its voice knows it
            Ref<Platform::Voice> Voice;
        };

        void Begin(Playing playing);
        bool Advance(Playing& playing) const;
        float Loudness(float distance) const;
        void Hear(Playing& playing, float gain, Vector3 way) const;
        static void Silence(Playing& playing);

        std::vector<Playing> plays_;
        bool isPaused_ = false;
    };
}
