#pragma once

#include <deque>

#include "platform/interface/RawImage.h"
#include "platform/objects/Component.h"
#include "platform/sound/SoundSource.h"
#include "platform/video/MediaReader.h"

namespace Trelvane::Platform
{
    // Plays a video on the raw image of its object, with its sound. It follows the clock of the game, and waits where
    // the network is slower. A video that can't be played begins and ends at once: the game goes on after it.
    class VideoPlayer final : public Component
    {
    public:
        FIELDS_AFTER(Component, Address, PlaysOnStart, Volume, OnBegin, OnEnd)
        OPERATIONS(&VideoPlayer::Play, &VideoPlayer::Stop)

        std::string Address; // of the web, a whole path, or one below the assets
        bool PlaysOnStart = false;
        float Volume = 1;

        Event<> OnBegin; // its first picture is there
        Event<> OnEnd;   // also after a failure, not after Stop

        void Play(); // from the beginning
        void Stop();
        bool IsPlaying() const { return isPlaying_; } // from Play on, also while it is fetched
        float Position() const { return static_cast<float>(position_); }

        void OnStart() override;
        void OnLateFrame() override;
        void OnDisable() override { Stop(); }

    private:
        struct Film
        {
            Ref<MediaReader> Pictures;
            Ref<SoundClip> Sound; // none for a silent one
            std::string Reason;   // why there are no pictures
        };

        static Film Open(const std::string& address);
        void Take(const Film& film);
        void Read();
        void Take(std::vector<MediaReader::Frame> frames);
        void Begin();
        void Show(Picture picture);
        void Finish();

        Film film_;
        std::deque<MediaReader::Frame> ahead_; // decoded, and not due yet
        Link<SoundSource> source_;
        int number_ = 0; // of plays: what belongs to an earlier one comes to nothing
        double position_ = 0;
        double end_ = 0;
        bool isPlaying_ = false;
        bool isBegun_ = false;
        bool isReading_ = false;
        bool isWhole_ = false; // all pictures are read
    };
}
