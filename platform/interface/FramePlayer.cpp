#include "platform/interface/FramePlayer.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    void FramePlayer::Set(std::string path, float framesASecond, bool isLoop)
    {
        NOT_BUILT;
    }

    void FramePlayer::Preload()
    {
        NOT_BUILT;
    }

    void FramePlayer::Play()
    {
        NOT_BUILT;
    }

    void FramePlayer::Resume()
    {
        NOT_BUILT;
    }

    void FramePlayer::Stop()
    {
        NOT_BUILT;
    }

    void FramePlayer::SetFrame(int frame)
    {
        NOT_BUILT;
    }

    void FramePlayer::OnWake()
    {
        NOT_BUILT;
    }

    void FramePlayer::OnStart()
    {
        NOT_BUILT;
    }

    void FramePlayer::OnFrame()
    {
        NOT_BUILT;
    }

    const Ref<SpriteAtlas>& FramePlayer::Pictures()
    {
        NOT_BUILT_VALUE;
    }

    void FramePlayer::Step()
    {
        NOT_BUILT;
    }

    void FramePlayer::Finish()
    {
        NOT_BUILT;
    }
}
