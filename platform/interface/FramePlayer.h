#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Platform
{
    // Plays sprite sequences on the image of its object, one after the other, at most one step a frame. A sequence
    // whose pictures are missing runs all the same: steps of the game wait for its events.
    class FramePlayer final : public Component
    {
    public:
        // The pictures of one atlas, by name.
        struct Sequence
        {
            std::string Path; // of the atlas
            float FramesASecond = 20;
            bool IsLoop = false;
            bool IsBackwards = false;

            FIELDS(Path, FramesASecond, IsLoop, IsBackwards)
        };

        FIELDS_AFTER(Component, Sequences, Speed, Delay, PlaysOnStart, TakesNativeSize, StaysOnLast, DestroysAtEnd)
        OPERATIONS(&FramePlayer::Play, &FramePlayer::Pause, &FramePlayer::Stop)

        std::vector<Sequence> Sequences;
        float Speed = 1;
        float Delay = 0; // seconds before the first step
        bool PlaysOnStart = true;
        bool TakesNativeSize = false; // of every picture
        bool StaysOnLast = true;      // in the end; else the first picture is back
        bool DestroysAtEnd = false;

        Event<> OnBegin;
        Event<int> OnStep;     // the number of the picture that is shown now
        Event<int> OnSequence; // the number of the one that has ended
        Event<> OnEnd;         // of all

        void Set(std::string path, float framesASecond = 20, bool isLoop = false); // in place of all, from the start
        void Preload();

        void Play();   // from the first picture of the first sequence
        void Resume(); // from where it stands
        void Pause() { isPlaying_ = false; }
        void Stop(); // ends it, as if all had been played
        bool IsPlaying() const { return isPlaying_; }

        int Frame() const { return frame_; }
        void SetFrame(int frame);

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

    private:
        const std::vector<Ref<Sprite>>& Pictures(); // of the present sequence
        float StepSeconds() const;
        void Begin(int sequence);
        void Step();
        void Finish();

        std::map<std::string, Ref<SpriteAtlas>> atlases_;
        Link<Image> image_;
        int sequence_ = -1; // before the first start
        int frame_ = 0;
        int starts_ = 0;
        int startedIn_ = 0; // the first picture is seen for its whole time
        float next_ = 0;    // seconds until the next step
        bool isPlaying_ = false;
    };
}
