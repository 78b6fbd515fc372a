#pragma once

#include <functional>

#include "base/Event.h"
#include "client/toolkit/EPosition.h"
#include "client/ui/UIController.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    enum class EHelp : int;
}

// The overlays as the cases of the help use them. What is not there is not pointed at, and the chain ends there.
namespace Trelvane::Client::HelpPointers
{
    using Action = std::function<void()>;

    template <class T>
    Object* ObjectOf(const Link<T>& component)
    {
        return component ? &component->GetObject() : nullptr;
    }

    struct BubbleForm
    {
        bool AutoStopBlink = true;
        EPosition Side = EPosition::Left;
        Action OnClose = nullptr;
        Object* Around = nullptr; // stays in sight, too
    };
    void Bubble(Object* target, EHelp help, BubbleForm form = {});
    void BubbleAfter(float seconds, Object* target, EHelp help, Action onClose = nullptr);
    void BubbleWhenOpened(float seconds, Object* target, EHelp help, Action onClose = nullptr);

    // They fold again when the hint is over, or they would hide what comes next.
    void OpenRow(); // the base's menu
    void OpenBar(); // all of the hero's panel

    // The builder's page lies over the land's displays: it goes when what the hint has opened it for has landed.
    void LeaveWhenBuilt(EBuilding kind);

    void Circle(Object* target, EHelp help, Action then = nullptr);
    void CircleWhenOpened(float seconds, Object* target, EHelp help, Action then = nullptr);

    // A handler that hears an event until the land is left or it leaves by itself; it joins only once.
    template <class... Args>
    void Join(Event<Args...>& event, void (*handler)(Args...))
    {
        Handler<Args...> joined(handler);
        joined.Follow(UIController::Game3d);
        event.Remove(joined);
        event.Add(joined);
    }
}
