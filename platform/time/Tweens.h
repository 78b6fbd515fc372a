#pragma once

#include "platform/maths/Color.h"
#include "platform/objects/Transform.h"
#include "platform/time/TweenState.h"

namespace Trelvane::Platform
{
    class Graphic;
    class Image;
    class Rectangle;
    class Text;

    ENUM(EAxis, int, X, Y, Z)

    // A value that a getter and a setter reach.
    template <class Value, class Get, class Set>
    class ValueTween final : public TweenState
    {
    public:
        ValueTween(const Subscriber& target, Get get, Set set, Value to, float seconds)
            : TweenState(&target, seconds), get_(std::move(get)), set_(std::move(set)), to_(to)
        {
        }

    protected:
        void Begin() override
        {
            from_ = get_();
            way_ = With.IsAmount ? to_ : to_ - from_;
        }

        void Show(float share, int round) override { set_(from_ + way_ * (share + static_cast<float>(round))); }

    private:
        Get get_;
        Set set_;
        Value from_{};
        Value to_;
        Value way_{};
    };

    // Values that move by themselves: where to, and in how many seconds.
    class Tweens
    {
    public:
        // ---- places; those of a widget's rectangle count as its transform's ----

        static Tween Move(Transform& place, Vector3 to, float seconds); // in the world
        static Tween Move(Transform& place, EAxis axis, float to, float seconds);
        static Tween MoveLocal(Transform& place, Vector3 to, float seconds);
        static Tween MoveLocal(Transform& place, EAxis axis, float to, float seconds);
        static Tween Move(Rectangle& widget, Vector2 to, float seconds); // from its anchors
        static Tween Move(Rectangle& widget, EAxis axis, float to, float seconds);

        static Tween Jump(Transform& place, Vector3 to, float height, int count, float seconds);

        // The shortest way; or by the numbers, which may go beyond a whole turn. Amounts always go by the numbers.
        static Tween Rotate(Transform& place, Vector3 angles, float seconds, bool isByNumbers = false);
        static Tween RotateLocal(Transform& place, Vector3 angles, float seconds, bool isByNumbers = false);
        static Tween LookAt(Transform& place, Vector3 point, float seconds);

        static Tween Scale(Transform& place, Vector3 to, float seconds);
        static Tween Scale(Transform& place, float to, float seconds);
        static Tween Scale(Transform& place, EAxis axis, float to, float seconds);

        // Strikes it out by an amount and lets it swing back. Elasticity 0 to 1 is how far it swings beyond.
        static Tween PunchScale(Transform& place, Vector3 by, float seconds, int vibrato = 10, float elasticity = 1);

        // Trembles less and less. Vibrato is the number of jolts a second; randomness, in degrees, how much each
        // one's direction differs from straight back.
        static Tween ShakePosition(Transform& place, float seconds, Vector3 strength, int vibrato = 10,
                                   float randomness = 90);
        static Tween ShakeRotation(Transform& place, float seconds, Vector3 strength, int vibrato = 10,
                                   float randomness = 90);
        static Tween ShakeScale(Transform& place, float seconds, Vector3 strength, int vibrato = 10,
                                float randomness = 90);

        // ---- looks ----

        static Tween Fade(Graphic& graphic, float alpha, float seconds);
        static Tween Tint(Graphic& graphic, Color to, float seconds);
        static Tween Fill(Image& image, float to, float seconds);
        static Tween Resize(Rectangle& widget, Vector2 to, float seconds);
        static Tween Resize(Rectangle& widget, EAxis axis, float to, float seconds);
        static Tween Type(Text& text, std::string content, float seconds); // character by character; tags are not typed

        // Every graphic below an object, inactive ones too. Done after the last, at once when there is none.
        static Sequence FadeAll(Object& top, float alpha, float seconds, std::optional<float> from = std::nullopt);

        // ---- anything ----

        // get() answers the value, set(value) takes it: a number, a vector or a colour.
        template <class Get, class Set, class Value>
        static Tween To(const Component& target, Get get, Set set, Value to, float seconds);

        // set gets a whole number that runs from one value to the other.
        static Tween Count(const Component& target, int from, int to, float seconds, std::function<void(int)> set);

        // ---- all that move a target ----

        static void Kill(const Component& target, bool isCompleted = false);
        static void Rewind(const Component& target);
        static bool IsMoving(const Component& target);
    };

    template <class Get, class Set, class Value>
    Tween Tweens::To(const Component& target, Get get, Set set, Value to, float seconds)
    {
        return TweenRunner::Start(
            MakeRef<ValueTween<Value, Get, Set>>(target, std::move(get), std::move(set), to, seconds));
    }
}
