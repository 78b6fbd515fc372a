#pragma once

#include <functional>

#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ESubScreen : int;
}

namespace Trelvane::Client
{
    // Brings a window of the world screen in with a small bounce, and out again.
    struct WindowShowHideHelper : Component
    {
        static constexpr float ShowTime = 0.3f;
        static constexpr float HideTime = 0.15f;
        static constexpr float ScaleMultiplier = 0.8f;

        using Action = std::function<void()>;

        Link<Text> Title;

        FIELDS_AFTER(Component, Title)

        void Show(ESubScreen category, Action onShowFinished, float timeMultiplier = 1); // under its name
        void Show(Action onShowFinished, float timeMultiplier = 1);
        void Hide(Action onFinished);
        void Stay(); // if it was about to go

        Vector2 StandartSize() const { return standartSize_; } // the scale at rest

        void OnWake() override { TakeSize(); }
        void TakeSize(); // it opens to the size that it has now

    private:
        Vector3 Scaled(float share) const;

        Vector2 standartSize_{1, 1};
    };
}
