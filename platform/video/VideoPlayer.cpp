/*
 * Plays a film by letting workers decode pictures ahead while the main object shows them by its
 * own clock. Play opens the readers on a worker, Take receives the film and starts Read, and the
 * first batch of pictures leads to Begin, which starts the sound. From then on OnLateFrame moves
 * the position, shows what is due, asks for more and ends in Finish. Stop resets this state and
 * raises number_, by which late answers of workers are told from those of the present play.
 */
#include "platform/video/VideoPlayer.h"

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"
#include "platform/time/Clock.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    RECORDS(VideoPlayer)

    namespace
    {
        constexpr int PicturesAhead = 8;

        std::string Whole(const std::string& address)
        {
            const bool isWhole = address.starts_with('/') || address.find("://") != std::string::npos;
            return isWhole ? address : Folders::Assets() + "/" + address;
        }
    }

    void VideoPlayer::OnStart()
    {
        if (PlaysOnStart)
            Play();
    }

    void VideoPlayer::Play()
    {
        // Stop comes before number_ is captured below, so the new play carries a number that no
        // earlier answer has.
        Stop();
        isPlaying_ = true;
        Workers::Run([address = Whole(Address)] { return Open(address); })
            .Then(
                [player = Link<VideoPlayer>(this), number = number_](const Film& film)
                {
                    if (player && player->number_ == number)
                        player->Take(film);
                });
    }

    void VideoPlayer::Stop()
    {
        ++number_;
        film_ = {};
        ahead_.clear();
        position_ = end_ = 0;
        isPlaying_ = isBegun_ = isReading_ = isWhole_ = false;
        if (source_)
            source_->Stop();
    }

    VideoPlayer::Film VideoPlayer::Open(const std::string& address)
    {
        const auto pictures = MediaReader::Open(address, MediaReader::ETrack::Pictures);
        if (!pictures)
            return {.Reason = pictures.Error()};
        Film film{.Pictures = *pictures};
        if (const auto sound = MediaReader::Open(address, MediaReader::ETrack::Sound))
        {
            const auto count = static_cast<int64_t>((*sound)->Length() * MediaReader::SoundRate);
            film.Sound = MakeRef<SoundClip>("Film", MediaReader::SoundRate, 2, count,
                                            [reader = *sound](int64_t from, int64_t moments)
                                            { return reader->ReadSound(from, moments); });
        }
        return film;
    }

    void VideoPlayer::Take(const Film& film)
    {
        film_ = film;
        if (film_.Pictures)
            return Read();
        // Both events are raised even without pictures, so that whoever waits for either one goes
        // on.
        EngineLog::Warning(film_.Reason);
        OnBegin();
        Finish();
    }

    void VideoPlayer::Read()
    {
        isReading_ = true;
        Workers::Run([reader = film_.Pictures] { return reader->ReadPictures(PicturesAhead); })
            .Then(
                [player = Link<VideoPlayer>(this), number = number_](std::vector<MediaReader::Frame>& frames)
                {
                    if (player && player->number_ == number)
                        player->Take(std::move(frames));
                });
    }

    void VideoPlayer::Take(std::vector<MediaReader::Frame> frames)
    {
        isReading_ = false;
        // A short batch marks the end: 20 pictures come as 8, 8 and 4. With 16 the third batch is
        // empty, and end_ keeps its value from the second.
        isWhole_ = std::ssize(frames) < PicturesAhead;
        // Length may be 0 when it is unknown; the time of the last picture then serves as the end.
        if (!frames.empty())
            end_ = std::max(film_.Pictures->Length(), frames.back().Time);
        std::ranges::move(frames, std::back_inserter(ahead_));
        if (!isBegun_)
            Begin();
    }

    void VideoPlayer::Begin()
    {
        isBegun_ = true;
        if (film_.Sound)
        {
            source_ = &GetObject().GetOrAddComponent<SoundSource>();
            source_->Clip = film_.Sound;
            source_->Volume = Volume;
            source_->Play();
        }
        OnBegin();
    }

    void VideoPlayer::OnLateFrame()
    {
        if (!isBegun_)
            return;
        // Running dry before the end is read halts both the sound and the position, so they go on
        // together when pictures arrive.
        const bool isWaiting = ahead_.empty() && !isWhole_;
        if (source_ && isWaiting)
            source_->Pause();
        else if (source_)
            source_->Resume();
        if (!isWaiting)
            position_ += static_cast<double>(Clock::UnscaledFrameSeconds());

        std::optional<Picture> due;
        // Several pictures may be due after a long frame; only the latest is kept and shown, the
        // others are dropped.
        for (; !ahead_.empty() && ahead_.front().Time <= position_; ahead_.pop_front())
            due = std::move(ahead_.front().Content);
        if (due)
            Show(*std::move(due));
        // The last picture may be gone from the queue before the film is over, so the position has
        // to reach end_ too.
        if (isWhole_ && ahead_.empty() && position_ >= end_)
            Finish();
        else if (!isWhole_ && !isReading_ && std::ssize(ahead_) < PicturesAhead)
            Read();
    }

    void VideoPlayer::Show(Picture picture)
    {
        auto& screen = GetObject().GetOrAddComponent<RawImage>();
        if (screen.Picture && screen.Picture->Width() == picture.Width && screen.Picture->Height() == picture.Height)
            screen.Picture->Write(0, 0, picture);
        else
            screen.Picture = MakeRef<Texture>(std::move(picture), Texture::Settings{.SmallerSizes = 0});
    }

    void VideoPlayer::Finish()
    {
        // Stop comes before OnEnd, so that a handler which calls Play again does not have its new
        // play reset.
        Stop(); // the last picture stays
        OnEnd();
    }
}
