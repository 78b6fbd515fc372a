/*
 * Fades interface graphics with tweens, either everything below an object or the graphics of one
 * object alone. A starting opacity is set at once, then FadeThem gives each graphic its own tween
 * and lets the last one report the end.
 */
#include "client/toolkit/Utils.h"

#include "platform/interface/Graphic.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    namespace
    {
        void FadeThem(const std::vector<Graphic*>& graphics, float to, float seconds, float delay,
                      const Utils::Action& onFinished)
        {
            // With nothing to fade the end is reported at once, so that a caller who waits for it
            // can go on.
            if (graphics.empty() && onFinished)
                onFinished();
            for (auto* graphic : graphics)
            {
                auto fade = Tweens::Fade(*graphic, to, seconds).SetDelay(std::max(delay, 0.0F));
                // The tweens share one length and one delay, so the last stands for the whole
                // group and the action is not hung on each of them.
                if (onFinished && graphic == graphics.back())
                    fade.OnDone(onFinished);
            }
        }
    }

    void Utils::Fade(Object& root, float from, float to, float seconds, float delay, Action onFinished)
    {
        // FromNow is -1, so a start at 0 still counts as a real opacity.
        if (from > FromNow)
            Fade(root, from);
        FadeThem(root.GetComponentsBelow<Graphic>(true), to, seconds, delay, onFinished);
    }

    // The coloured parts of a text take its opacity by themselves here.
    void Utils::FadeWithRichText(Object& root, float from, float to, float seconds, float delay, Action onFinished)
    {
        Fade(root, from, to, seconds, delay, std::move(onFinished));
    }

    void Utils::FadeSimple(Object& object, float from, float to, float seconds, float delay, Action onFinished)
    {
        const auto graphics = object.GetComponents<Graphic>();
        for (auto* graphic : graphics)
            graphic->SetAlpha(from);
        FadeThem(graphics, to, seconds, delay, onFinished);
    }

    void Utils::Fade(Object& root, float alpha)
    {
        for (auto* graphic : root.GetComponentsBelow<Graphic>(true))
            graphic->SetAlpha(alpha);
    }

    void Utils::FadeKill(Object& root)
    {
        for (const auto* graphic : root.GetComponentsBelow<Graphic>(true))
            Tweens::Kill(*graphic);
    }

    void Utils::FadeAndHide(Object& root, float seconds)
    {
        // The object is held by reference and must still exist when the fade ends. If it has no
        // graphics, it is hidden at once.
        Fade(root, FromNow, 0, seconds, 0, [&root] { root.SetActive(false); });
    }
}
