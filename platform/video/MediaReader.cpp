/*
 * Opens a media file or web address with FFmpeg and decodes one track of it, to RGBA pictures or
 * to 16-bit stereo sound. Opening picks the track and prepares the decoder; Next then feeds it
 * packets until a frame comes out, which Convert or Resample brings into the caller's format.
 * Pictures are read forwards only, while sound is asked for by position, with Rest keeping what
 * was decoded beyond a request. Both ways of reading share one decoder and one frame, so each
 * holds the lock for its whole call.
 */
#include "platform/video/MediaReader.h"

#include <mutex>

#include <fmt/format.h>

extern "C"
{
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/imgutils.h>
#include <libavutil/opt.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace Trelvane::Platform
{
    namespace
    {
        constexpr const char* LongestWait = "10000000"; // for the network, in microseconds
        constexpr int LongestSide = 8192;

        std::string Reason(const std::string& address, int error)
        {
            char text[AV_ERROR_MAX_STRING_SIZE] = "";
            av_strerror(error, text, sizeof(text));
            return fmt::format("{} can't be played: {}", address, text);
        }

        bool IsWeb(const std::string& address)
        {
            return address.starts_with("http://") || address.starts_with("https://");
        }
    }

    struct MediaReader::State
    {
        AVFormatContext* File = nullptr;
        AVCodecContext* Decoder = nullptr;
        AVPacket* Packet = av_packet_alloc();
        AVFrame* Frame = av_frame_alloc();
        SwsContext* Scaler = nullptr;
        SwrContext* Resampler = nullptr;
        int Track = -1;
        std::mutex Lock;           // one thread reads at a time
        std::vector<int16_t> Rest; // decoded, but not asked for yet
        // A moment is one sample for both channels, so Rest holds two numbers for each.
        int64_t RestFrom = 0;      // the moment with which that begins

        // These functions accept null pointers, so a state whose opening failed halfway is
        // released here as well.
        ~State()
        {
            swr_free(&Resampler);
            sws_freeContext(Scaler);
            av_frame_free(&Frame);
            av_packet_free(&Packet);
            avcodec_free_context(&Decoder);
            avformat_close_input(&File);
        }

        int Open(const std::string& address, AVMediaType kind)
        {
            AVDictionary* options = nullptr;
            av_dict_set(&options, "rw_timeout", LongestWait, 0);
            // What the web answers must not lead to files of the player.
            av_dict_set(&options, "protocol_whitelist", IsWeb(address) ? "http,https,tcp,tls,crypto" : "file", 0);
            // Options that were not used stay in the dictionary, so it is freed whether or not
            // this succeeds. After a failure File is null again.
            int error = avformat_open_input(&File, address.c_str(), nullptr, &options);
            av_dict_free(&options);
            if (error >= 0)
                error = avformat_find_stream_info(File, nullptr);
            const AVCodec* codec = nullptr;
            // One number serves as both: negative is an error, anything else the index of the
            // track.
            if (error >= 0)
                error = Track = av_find_best_stream(File, kind, -1, -1, &codec, 0);
            if (error < 0)
                return error;
            // Packets of the other streams are dropped while the file is read, so a reader of
            // sound spends little on the pictures beside it.
            for (unsigned i = 0; i < File->nb_streams; ++i)
                if (static_cast<int>(i) != Track)
                    File->streams[i]->discard = AVDISCARD_ALL;
            Decoder = avcodec_alloc_context3(codec);
            error = avcodec_parameters_to_context(Decoder, File->streams[Track]->codecpar);
            return error < 0 ? error : avcodec_open2(Decoder, codec, nullptr);
        }

        // The next piece of the track in Frame; false at its end. Broken ones are left out.
        bool Next()
        {
            while (true)
            {
                // Asks for a frame before feeding, since one packet can yield several. EAGAIN
                // means that the decoder needs more input. After the empty packet at the end it
                // gives out its remaining frames, then reports the end, which leaves the loop.
                const int state = avcodec_receive_frame(Decoder, Frame);
                if (state >= 0)
                    return true;
                if (state != AVERROR(EAGAIN))
                    return false;
                if (av_read_frame(File, Packet) < 0)
                    avcodec_send_packet(Decoder, nullptr); // nothing more comes: it hands out what it holds
                else if (Packet->stream_index == Track)
                    avcodec_send_packet(Decoder, Packet);
                av_packet_unref(Packet);
            }
        }

        void Rewind()
        {
            // Back to the beginning, which is what RestFrom = 0 stands for. The decoder must be
            // flushed, as it still holds frames from the old place and takes no packets once it
            // has reached its end. The resampler goes too, because it keeps back some samples.
            av_seek_frame(File, Track, File->streams[Track]->start_time, AVSEEK_FLAG_BACKWARD);
            avcodec_flush_buffers(Decoder);
            swr_free(&Resampler);
            Rest.clear();
            RestFrom = 0;
        }

        double Time() const
        {
            const auto* track = File->streams[Track];
            // Seconds from the track's own start, which need not be 0: with a start of 9000, a
            // timestamp of 99000 and a time base of 1/90000 the answer is 1. A frame without a
            // timestamp counts as the start.
            const int64_t start = track->start_time == AV_NOPTS_VALUE ? 0 : track->start_time;
            const int64_t time = Frame->best_effort_timestamp == AV_NOPTS_VALUE ? start : Frame->best_effort_timestamp;
            return static_cast<double>(time - start) * av_q2d(track->time_base);
        }

        Picture Convert()
        {
            // The scaler works in blocks and writes past the end of a row: it gets rows with room behind them.
            constexpr int block = 64;
            const int length = Frame->width * 4;
            // Rounded up to whole blocks, plus one more: a width of 100 has 400 bytes of pixels,
            // rounded to 448, and a stride of 512.
            const int stride = (length + block - 1) / block * block + block;
            std::vector<uint8_t> wide(static_cast<size_t>(stride) * static_cast<size_t>(Frame->height + 1));
            // The scaler is kept from frame to frame and replaced only when the size or the format
            // changes.
            Scaler = sws_getCachedContext(Scaler, Frame->width, Frame->height,
                                          static_cast<AVPixelFormat>(Frame->format), Frame->width, Frame->height,
                                          AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
            uint8_t* const rows[] = {wide.data()};
            const int strides[] = {stride};
            if (Scaler)
                sws_scale(Scaler, Frame->data, Frame->linesize, 0, Frame->height, rows, strides);
            Picture picture{Frame->width, Frame->height, {}};
            picture.Pixels.reserve(static_cast<size_t>(length) * static_cast<size_t>(Frame->height));
            for (int y = 0; y < Frame->height; ++y)
            {
                // Copies the pixels without the room behind them, so that the picture's rows
                // follow each other directly.
                const auto row = wide.begin() + static_cast<ptrdiff_t>(y) * stride;
                picture.Pixels.insert(picture.Pixels.end(), row, row + length);
            }
            return picture;
        }

        // Appends the sound in Frame to the rest.
        void Resample()
        {
            // Made from the first frame, which tells the actual format, rate and channels. If that
            // fails it stays null, this frame adds no sound, and the next one tries again.
            if (!Resampler)
            {
                AVChannelLayout stereo;
                av_channel_layout_default(&stereo, 2);
                if (swr_alloc_set_opts2(&Resampler, &stereo, AV_SAMPLE_FMT_S16, SoundRate, &Frame->ch_layout,
                                        static_cast<AVSampleFormat>(Frame->format), Frame->sample_rate, 0,
                                        nullptr) < 0 ||
                    swr_init(Resampler) < 0)
                    return swr_free(&Resampler);
            }
            // An upper bound, counting what the resampler has kept back. Rest grows by that much
            // and is then cut to what really came: with 100 numbers before, a bound of 1100 and
            // 1024 converted, it goes to 2300 and back to 2148.
            const int most = swr_get_out_samples(Resampler, Frame->nb_samples);
            const size_t before = Rest.size();
            Rest.resize(before + static_cast<size_t>(std::max(most, 0)) * 2);
            auto* to = reinterpret_cast<uint8_t*>(Rest.data() + before);
            const int count =
                swr_convert(Resampler, &to, most, const_cast<const uint8_t**>(Frame->extended_data), Frame->nb_samples);
            Rest.resize(before + static_cast<size_t>(std::max(count, 0)) * 2);
        }
    };

    MediaReader::MediaReader(std::unique_ptr<State> state) : state_(std::move(state)) {}

    MediaReader::~MediaReader() = default;

    Result<Ref<MediaReader>> MediaReader::Open(const std::string& address, ETrack track)
    {
        auto state = std::make_unique<State>();
        const int error = state->Open(address, track == ETrack::Sound ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO);
        if (error < 0)
            return Failure{Reason(address, error)};
        if (state->Decoder->width > LongestSide || state->Decoder->height > LongestSide)
            return Failure{address + " can't be played: its pictures are too large"};
        return Ref<MediaReader>(new MediaReader(std::move(state)));
    }

    double MediaReader::Length() const
    {
        // Counted in units of AV_TIME_BASE; 0 when the container doesn't tell its length.
        const int64_t length = state_->File->duration;
        return length == AV_NOPTS_VALUE ? 0 : static_cast<double>(length) / AV_TIME_BASE;
    }

    std::vector<MediaReader::Frame> MediaReader::ReadPictures(int count)
    {
        const std::lock_guard guard(state_->Lock);
        std::vector<Frame> frames;
        // The size can change within a track, so every frame is measured again; one that is too
        // large is skipped and not counted. Fewer frames than asked for mean that the track gave
        // no more.
        while (std::ssize(frames) < count && state_->Next())
            if (state_->Frame->width <= LongestSide && state_->Frame->height <= LongestSide)
                frames.push_back({state_->Time(), state_->Convert()});
        return frames;
    }

    std::vector<int16_t> MediaReader::ReadSound(int64_t from, int64_t moments)
    {
        const std::lock_guard guard(state_->Lock);
        auto& rest = state_->Rest;
        // What lies before the rest is gone, so going back means decoding again from the beginning
        // up to the wanted moment.
        if (from < state_->RestFrom)
            state_->Rewind();
        // With RestFrom 1000, from 1500 and 500 moments, 500 are skipped: decoding goes on until
        // rest has 2000 numbers, and numbers 1000 to 1999 are returned.
        const int64_t skipped = from - state_->RestFrom;
        while (std::ssize(rest) < (skipped + moments) * 2 && state_->Next())
            state_->Resample();
        // Held to the end of rest, so a request that reaches past the end of the track gets less,
        // or nothing.
        const auto place = [&rest](int64_t moment) { return rest.begin() + std::min(moment * 2, std::ssize(rest)); };
        std::vector<int16_t> read(place(skipped), place(skipped + moments));
        // Moves on by what was really there, not by what was asked for, and before the erase,
        // since place depends on the size of rest.
        state_->RestFrom += (place(skipped + moments) - rest.begin()) / 2;
        rest.erase(rest.begin(), place(skipped + moments));
        return read;
    }
}
