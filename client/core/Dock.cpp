#include "client/core/Dock.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    int Dock::LifeTime() const
    {
        NOT_BUILT_VALUE;
    }

    bool Dock::BlockAll() const
    {
        NOT_BUILT_VALUE;
    }

    void Dock::SetBlockAll(bool isBlocked)
    {
        NOT_BUILT;
    }

    void Dock::SetDelay(float time, Action action)
    {
        NOT_BUILT;
    }

    void Dock::DoWhen(float time, Condition isEnd)
    {
        NOT_BUILT;
    }

    void Dock::DoWhen(Condition isEnd, Action action, std::optional<Platform::Seconds> interval)
    {
        NOT_BUILT;
    }

    void Dock::DoWaitUntil(Condition doWait, Action action)
    {
        NOT_BUILT;
    }

    void Dock::DoOnOpened(Platform::Link<Platform::Object> target, Action onOpened, float delayAfterSeconds)
    {
        NOT_BUILT;
    }

    void Dock::DoAfterCloseUI(Action action)
    {
        NOT_BUILT;
    }

    void Dock::DoWhen3dGame(float time, Action action)
    {
        NOT_BUILT;
    }

    void Dock::OnWake()
    {
        NOT_BUILT;
    }

    void Dock::OnStart()
    {
        NOT_BUILT;
    }

    void Dock::OnFrame()
    {
        NOT_BUILT;
    }

    void Dock::OnDisable()
    {
        NOT_BUILT;
    }

    void Dock::OnSecond()
    {
        NOT_BUILT;
    }
}
