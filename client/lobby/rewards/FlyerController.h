#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct SimpleAnimator;

    // An icon that carries a reward across the screen: thrown in some direction, pulled ever harder to its target, and
    // gone with a blink. Places are pixels.
    struct FlyerController : Component
    {
        Required<SimpleAnimator> Animator; // its image is the icon
        Required<Platform::Text> Text;
        float Uskorenie = 50;     // the pull
        float Uskorenie2 = 700;   // what a second adds to it
        float Zamedlenie = 0.96f; // of the speed stays after a frame, at 60 of them in a second
        float BlinkTime = 1;
        float ToSize = 10; // so near it has arrived

        FIELDS_AFTER(Component, Animator, Text, Uskorenie, Uskorenie2, Zamedlenie, BlinkTime, ToSize)

        Vector3 To, Speed;

        void OnFrame() override;

        void Fly(const std::string& path, Vector3 to, float direction, float power, float uskorenie); // an animation
        void Fly(const Ref<Sprite>& img, int count, Vector3 to);
        void FlyVertical(const Ref<Sprite>& img, int count, float y);
        void SetCount(const Ref<Sprite>& img, int count);
        static Vector3 ToDirection(float radians) { return {std::cos(radians), std::sin(radians), 0}; }

    private:
        void Step(float seconds);
        bool IsBehindTalk() const;

        float blinksFor_ = 0; // seconds, once it has arrived
    };
}
