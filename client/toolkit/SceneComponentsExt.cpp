/*
 * Switches, searches and destroys the children of scene objects, makes random rotations and runs
 * delayed actions and countdowns. The timed work is done by two coroutines, which are handed to a
 * component's Run and so belong to that component.
 */
#include "client/toolkit/SceneComponentsExt.h"

#include <fmt/format.h>

#include "client/core/server/Waits.h"
#include "common/player/Times.h"
#include "platform/interface/Text.h"
#include "platform/maths/Chance.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    namespace
    {
        // The action is taken by value so that the coroutine's frame holds it during the wait;
        // SetDelay has returned by then.
        Routine CallAfter(Seconds wait, std::function<void()> action)
        {
            co_await wait;
            action();
        }

        Routine CountDown(Text* text, int end) // which it belongs to
        {
            // The wait is the loop's step, so the first text appears at once. The loop has no end
            // of its own.
            for (;; co_await Waits::Wait1s)
                text->Content = Times::ToTimeStringHMS(Times::GlobalSecondsFromNow(end));
        }
    }

    void SceneComponentsExt::LogMissing(const std::type_info& type)
    {
        Log::Error(fmt::format("SetActive: {0} == null", ComponentClass::NameOf(type)));
    }

    void SceneComponentsExt::ShowHideChilds(const Object& o, bool show)
    {
        for (const auto& child : o.Children())
            child->SetActive(show);
    }

    void SceneComponentsExt::ShowParticleSystemsInChilds(const Object* o, bool show)
    {
        if (o)
            for (auto* particles : o->GetComponentsBelow<ParticleSystem>(true))
                particles->SetActive(show);
    }

    Object& SceneComponentsExt::GetRandomChild(const Object& o)
    {
        return *Random(o.Children());
    }

    // Root itself isn't tested, and nothing below an accepted object is searched. If A is accepted
    // and C is not, A's children are left out while C's are tested in their turn.
    std::vector<Object*> SceneComponentsExt::GetTransformsNodes(const Object& root,
                                                                const std::function<bool(const Object&)>& test)
    {
        std::vector<Object*> nodes;
        for (const auto& child : root.Children())
        {
            if (!test || test(*child))
                nodes.push_back(child.get());
            else
                std::ranges::copy(GetTransformsNodes(*child, test), std::back_inserter(nodes));
        }
        return nodes;
    }

    void SceneComponentsExt::DestroyChilds(const Object& o, int startIndex)
    {
        // Counting down keeps the remaining indices valid if children vanish on the way. With five
        // children and a startIndex of 2, it destroys 4, 3 and 2.
        for (int i = o.ChildCount() - 1; i >= startIndex; --i)
            o.Child(i)->Destroy();
    }

    Quaternion SceneComponentsExt::RandomRotation()
    {
        return Chance::Turn();
    }

    Quaternion SceneComponentsExt::RandomRotate(Quaternion r, float max)
    {
        // The share of the way from r to a randomly turned r: a max of 45 goes a quarter of it, 0
        // stays at r.
        return Quaternion::Slerp(r, Chance::Rotation() * r, max / 180);
    }

    void SceneComponentsExt::SetDelay(Component& host, Action action, Seconds wait)
    {
        host.Run(CallAfter(wait, std::move(action)));
    }

    void SceneComponentsExt::ShowTimer(Text& text, int end)
    {
        // Otherwise two countdowns would write to the same text in turn.
        text.StopRoutines(); // an earlier time
        text.Run(CountDown(&text, end));
    }
}
