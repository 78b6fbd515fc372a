/*
 * Makes the tweens of places, widgets and graphics, and finds them again by their target to end,
 * rewind or ask after them. Plain properties go through To with one function that reads and one
 * that writes; Whole and OneAxis build these from member functions. Jumps, shakes, turns and
 * typing are Paths: a start function runs when the tween begins, takes what it needs from the
 * present state and returns the function that shows each share. Movements of a rectangle run under
 * its transform, and Moved takes the same step when searching, so the two must agree.
 */
#include "platform/time/Tweens.h"

#include "base/Rounding.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/maths/Chance.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Gives a reference, so the same function serves to read one number and to replace it.
        float& On(EAxis axis, Vector3& vector)
        {
            return axis == EAxis::X ? vector.X : axis == EAxis::Y ? vector.Y : vector.Z;
        }

        // Every axis but X means Y here, as there is no third number.
        float& On(EAxis axis, Vector2& vector)
        {
            return axis == EAxis::X ? vector.X : vector.Y;
        }

        // A property of a place or widget, by the member functions that read and write it. A rectangle may go
        // before its transform, so the owner is asked for apart from the target.
        template <class Owner, class Value>
        Tween Whole(const Component& target, Owner& owner, Value (Owner::*get)() const, void (Owner::*set)(Value),
                    Value to, float seconds)
        {
            // Once the owner is gone, reading gives an empty value and writing does nothing,
            // though the target may still keep the tween going.
            const auto read = [link = Link<Owner>(&owner), get] { return link ? (link->*get)() : Value{}; };
            const auto write = [link = Link<Owner>(&owner), set](Value value)
            {
                if (link)
                    (link->*set)(value);
            };
            return Tweens::To(target, read, write, to, seconds);
        }

        // The same for one number of it; the others stay free for others to move.
        template <class Owner, class Value>
        Tween OneAxis(const Component& target, Owner& owner, Value (Owner::*get)() const, void (Owner::*set)(Value),
                      EAxis axis, float to, float seconds)
        {
            const auto read = [link = Link<Owner>(&owner), get, axis]
            {
                auto value = link ? (link->*get)() : Value{};
                return On(axis, value);
            };
            const auto write = [link = Link<Owner>(&owner), get, set, axis](float part)
            {
                if (!link)
                    return;
                // The whole value is read afresh for each write and one number replaced. A tween
                // of X and one of Y can thus move the same position together, where a remembered
                // value would undo the other's work.
                auto value = (link->*get)();
                On(axis, value) = part;
                (link->*set)(value);
            };
            return Tweens::To(target, read, write, to, seconds);
        }

        // The rectangle of a widget and its transform are one place.
        const Component& Moved(const Component& target)
        {
            // Targets are compared by address, so a search by the rectangle has to ask for the
            // transform under which its tweens were made.
            return dynamic_cast<const Rectangle*>(&target) ? target.GetTransform() : target;
        }

        // What a tween shows that is more than a straight way from one value to another.
        class Path final : public TweenState
        {
        public:
            using Start = std::function<std::function<void(float share)>(const Settings& settings)>;

            Path(const Component& target, float seconds, Start start)
                : TweenState(&target, seconds), start_(std::move(start))
            {
            }

        protected:
            // Runs after the delay, and again when a sequence restarts it from the present, so the
            // start function sees the value and settings of that moment.
            void Begin() override { show_ = start_(With); }
            // The round is above 0 for Incremental loops alone: share 0.25 of round 2 shows 2.25
            // and goes on along the way, beyond its end.
            void Show(float share, int round) override { show_(share + static_cast<float>(round)); }

        private:
            Start start_;
            std::function<void(float)> show_;
        };

        // Start functions may hold plain references to the target: Pass stops before it begins or
        // shows anything once the target is gone.
        Tween Along(const Component& target, float seconds, Path::Start start)
        {
            return TweenRunner::Start(MakeRef<Path>(target, seconds, std::move(start)));
        }

        using GetVector = Vector3 (Transform::*)() const;
        using SetVector = void (Transform::*)(Vector3);

        Tween JumpBy(Transform& place, GetVector get, SetVector set, Vector3 to, float height, int count, float seconds)
        {
            const auto start = [&place, get, set, to, height, count](const TweenState::Settings& settings)
            {
                const Vector3 from = (place.*get)();
                // By amount, the given vector is itself the way; otherwise it is the place to
                // arrive at.
                const Vector3 way = settings.IsAmount ? to : to - from;
                return [&place, set, from, way, height, count](float share)
                {
                    // The share within the present jump. The lift 4 * jump * (1 - jump) is 0 at
                    // both ends and 1 in the middle: with height 2 and count 2, share 0.25 gives
                    // jump 0.5 and a lift of 2.
                    const float jump = Repeat(share * static_cast<float>(count), 1);
                    (place.*set)(from + way * share + Vector3::Up * (height * 4 * jump * (1 - jump)));
                };
            };
            // Linear, so that all jumps take equally long and the way is covered evenly, unless
            // the caller sets another ease.
            return Along(place, seconds, start).SetEase(EEase::Linear);
        }

        // Through offsets from the present value, and back to it.
        Tween Swing(Transform& place, GetVector get, SetVector set, float seconds, std::vector<Vector3> offsets)
        {
            // The first offset is zero and the last is overwritten with zero, so the movement
            // starts and ends at the value it found. The list must not come in empty; CountOfJolts
            // sees to that.
            offsets.insert(offsets.begin(), Vector3());
            offsets.back() = {};
            const auto start = [&place, get, set, offsets = std::move(offsets)](const TweenState::Settings&)
            {
                return [&place, set, offsets, from = (place.*get)()](float share)
                {
                    // Offsets are evenly spaced over the share. The clamp is needed for shares
                    // outside 0 to 1, which an overshooting ease or an Incremental round would
                    // bring.
                    const float at = Clamp01(share) * static_cast<float>(offsets.size() - 1);
                    // With 5 offsets, share 1 gives 4, but the index stays at 3 and the part
                    // becomes 1. Without the limit, index + 1 would lie past the end.
                    const auto index = std::min(static_cast<size_t>(at), offsets.size() - 2);
                    const float part = Ease(EEase::OutQuad, at - static_cast<float>(index));
                    (place.*set)(from + Vector3::Lerp(offsets[index], offsets[index + 1], part));
                };
            };
            return Along(place, seconds, start).SetEase(EEase::Linear);
        }

        // Vibrato counts jolts per second: 10 over half a second makes 5. At least 2 are needed,
        // because Swing turns the last one into zero and a single one would show no movement.
        size_t CountOfJolts(int vibrato, float seconds)
        {
            return static_cast<size_t>(std::max(ToIntTruncated(static_cast<float>(vibrato) * seconds), 2));
        }

        std::vector<Vector3> Punch(Vector3 by, float seconds, int vibrato, float elasticity)
        {
            std::vector<Vector3> offsets(CountOfJolts(vibrato, seconds));
            for (size_t i = 0; i < offsets.size(); ++i)
            {
                // The strength fades evenly. For 5 jolts with elasticity 0.5 the factors are 1,
                // -0.4, 0.6, -0.2 and 0.2, the last of which Swing replaces with zero. Elasticity
                // 0 keeps the value from swinging to the other side.
                const float rest = 1 - static_cast<float>(i) / static_cast<float>(offsets.size());
                offsets[i] = by * (i % 2 == 0 ? rest : -rest * elasticity);
            }
            return offsets;
        }

        std::vector<Vector3> Shake(Vector3 strength, float seconds, int vibrato, float randomness)
        {
            std::vector<Vector3> offsets(CountOfJolts(vibrato, seconds));
            // Chance is asked when the tween is made, not when it begins, so every loop repeats
            // the same shake.
            float angle = Chance::Source().Between(0, 360);
            for (size_t i = 0; i < offsets.size(); ++i)
            {
                const float rest = 1 - static_cast<float>(i) / static_cast<float>(offsets.size());
                offsets[i] = strength * Vector3{Cos(angle), Sin(angle), Cos(angle + 45)} * rest;
                // Half a turn sends the next jolt to the opposite side, and randomness is the most
                // by which it may stray from there. With 0, the jolts stay on one line.
                angle += 180 + Chance::Source().Between(-randomness, randomness);
            }
            return offsets;
        }

        Tween TurnTo(Transform& place, Vector3 angles, float seconds, bool isByNumbers, bool isLocal)
        {
            const auto start = [&place, angles, isByNumbers, isLocal](const TweenState::Settings& settings)
            {
                const auto set = isLocal ? &Transform::SetLocalRotation : &Transform::SetRotation;
                const auto from = isLocal ? place.LocalRotation() : place.Rotation();
                const Vector3 numbers = from.Angles();
                const Vector3 way = settings.IsAmount ? angles : angles - numbers;
                // The shortest way knows only where to arrive, so a full turn would be no movement
                // for it. By amount, the numbers themselves are moved, and 360 turns once round.
                // Likewise, from 0 to 270 about one axis the shortest way is 90 backwards, while
                // by numbers it is 270 forwards.
                const bool isShortest = !isByNumbers && !settings.IsAmount;
                return [&place, set, from, to = Quaternion::Euler(angles), numbers, way, isShortest](float share)
                {
                    (place.*set)(isShortest ? Quaternion::Slerp(from, to, share)
                                            : Quaternion::Euler(numbers + way * share));
                };
            };
            return Along(place, seconds, start);
        }
    }

    // ---- places ----

    Tween Tweens::Move(Transform& place, Vector3 to, float seconds)
    {
        return Whole(place, place, &Transform::Position, &Transform::SetPosition, to, seconds);
    }

    Tween Tweens::Move(Transform& place, EAxis axis, float to, float seconds)
    {
        return OneAxis(place, place, &Transform::Position, &Transform::SetPosition, axis, to, seconds);
    }

    Tween Tweens::MoveLocal(Transform& place, Vector3 to, float seconds)
    {
        return Whole(place, place, &Transform::LocalPosition, &Transform::SetLocalPosition, to, seconds);
    }

    Tween Tweens::MoveLocal(Transform& place, EAxis axis, float to, float seconds)
    {
        return OneAxis(place, place, &Transform::LocalPosition, &Transform::SetLocalPosition, axis, to, seconds);
    }

    Tween Tweens::Move(Rectangle& widget, Vector2 to, float seconds)
    {
        // The transform is the target and the rectangle the owner, as Moved expects.
        return Whole(widget.GetTransform(), widget, &Rectangle::Position, &Rectangle::SetPosition, to, seconds);
    }

    Tween Tweens::Move(Rectangle& widget, EAxis axis, float to, float seconds)
    {
        return OneAxis(widget.GetTransform(), widget, &Rectangle::Position, &Rectangle::SetPosition, axis, to, seconds);
    }

    Tween Tweens::Jump(Transform& place, Vector3 to, float height, int count, float seconds)
    {
        return JumpBy(place, &Transform::Position, &Transform::SetPosition, to, height, count, seconds);
    }

    Tween Tweens::Rotate(Transform& place, Vector3 angles, float seconds, bool isByNumbers)
    {
        return TurnTo(place, angles, seconds, isByNumbers, false);
    }

    Tween Tweens::RotateLocal(Transform& place, Vector3 angles, float seconds, bool isByNumbers)
    {
        return TurnTo(place, angles, seconds, isByNumbers, true);
    }

    Tween Tweens::LookAt(Transform& place, Vector3 point, float seconds)
    {
        const auto start = [&place, point](const TweenState::Settings&)
        {
            // Rotation and position are taken once, at the beginning. If the place moves while it
            // turns, the aim is not corrected.
            const auto from = place.Rotation();
            const Vector3 way = point - place.Position();
            // From the point itself there is no direction to look in, so the rotation stays as it
            // is.
            const auto to = way == Vector3::Zero ? from : Quaternion::Look(way);
            return [&place, from, to](float share) { place.SetRotation(Quaternion::Slerp(from, to, share)); };
        };
        return Along(place, seconds, start);
    }

    Tween Tweens::Scale(Transform& place, Vector3 to, float seconds)
    {
        return Whole<Transform, Vector3>(place, place, &Transform::Scale, &Transform::SetScale, to, seconds);
    }

    Tween Tweens::Scale(Transform& place, float to, float seconds)
    {
        return Scale(place, Vector3{to, to, to}, seconds);
    }

    Tween Tweens::Scale(Transform& place, EAxis axis, float to, float seconds)
    {
        return OneAxis<Transform, Vector3>(place, place, &Transform::Scale, &Transform::SetScale, axis, to, seconds);
    }

    Tween Tweens::PunchScale(Transform& place, Vector3 by, float seconds, int vibrato, float elasticity)
    {
        // The jolts are laid out now, but the scale they are added to is read when the tween
        // begins.
        return Swing(place, &Transform::Scale, &Transform::SetScale, seconds, Punch(by, seconds, vibrato, elasticity));
    }

    Tween Tweens::ShakePosition(Transform& place, float seconds, Vector3 strength, int vibrato, float randomness)
    {
        return Swing(place, &Transform::LocalPosition, &Transform::SetLocalPosition, seconds,
                     Shake(strength, seconds, vibrato, randomness));
    }

    Tween Tweens::ShakeRotation(Transform& place, float seconds, Vector3 strength, int vibrato, float randomness)
    {
        // The offsets are added to the local angles as numbers, so strength is in the same measure
        // as these.
        return Swing(place, &Transform::LocalAngles, &Transform::SetLocalAngles, seconds,
                     Shake(strength, seconds, vibrato, randomness));
    }

    Tween Tweens::ShakeScale(Transform& place, float seconds, Vector3 strength, int vibrato, float randomness)
    {
        return Swing(place, &Transform::Scale, &Transform::SetScale, seconds,
                     Shake(strength, seconds, vibrato, randomness));
    }

    // ---- looks ----

    Tween Tweens::Fade(Graphic& graphic, float alpha, float seconds)
    {
        return Whole(graphic, graphic, &Graphic::Alpha, &Graphic::SetAlpha, alpha, seconds);
    }

    Tween Tweens::Tint(Graphic& graphic, Color to, float seconds)
    {
        // The colour is a field without member functions to pass to Whole. Plain references are
        // enough, as owner and target are the same object here.
        return To(
            graphic, [&graphic] { return graphic.Color; }, [&graphic](Color color) { graphic.Color = color; }, to,
            seconds);
    }

    Tween Tweens::Fill(Image& image, float to, float seconds)
    {
        return To(
            image, [&image] { return image.FillAmount; }, [&image](float amount) { image.FillAmount = amount; }, to,
            seconds);
    }

    Tween Tweens::Resize(Rectangle& widget, Vector2 to, float seconds)
    {
        // Under the transform like Move, so Kill and IsMoving cover size and position together.
        return Whole(widget.GetTransform(), widget, &Rectangle::Size, &Rectangle::SetSize, to, seconds);
    }

    Tween Tweens::Resize(Rectangle& widget, EAxis axis, float to, float seconds)
    {
        return OneAxis(widget.GetTransform(), widget, &Rectangle::Size, &Rectangle::SetSize, axis, to, seconds);
    }

    Tween Tweens::Type(Text& text, std::string content, float seconds)
    {
        const auto start = [&text, content = std::move(content)](const TweenState::Settings&)
        {
            // The content has to be set before SignCount is asked, or the signs of the old text
            // would be counted.
            text.Content = content;
            // Truncated, so a sign comes when its share has fully passed: of 20 signs, share 0.33
            // shows 6.
            return [&text, count = static_cast<float>(text.SignCount())](float share)
            { text.VisibleSigns = share >= 1 ? -1 : ToIntTruncated(share * count); };
        };
        return Along(text, seconds, start).SetEase(EEase::Linear);
    }

    Sequence Tweens::FadeAll(Object& top, float alpha, float seconds, std::optional<float> from)
    {
        Sequence all;
        for (auto* graphic : top.GetComponentsBelow<Graphic>(true))
        {
            // Set at once and not when the sequence begins, so the graphics already stand at this
            // value during a delay.
            if (from)
                graphic->SetAlpha(*from);
            // Nothing is ever appended, so every fade is joined at 0 and they run side by side.
            // With no graphics the sequence has no length and is done at its first step, and
            // OnDone still comes.
            all.Join(Fade(*graphic, alpha, seconds));
        }
        return all;
    }

    // ---- anything ----

    Tween Tweens::Count(const Component& target, int from, int to, float seconds, std::function<void(int)> set)
    {
        // Starts from the given number, as there is no property to read. Double holds every int
        // exactly, which float does not beyond 2 to the 24th.
        const auto get = [from] { return static_cast<double>(from); };
        const auto show = [set = std::move(set)](double number) { set(ToIntHalfAway(number)); };
        return To(target, get, show, static_cast<double>(to), seconds).SetEase(EEase::Linear);
    }

    void Tweens::Kill(const Component& target, bool isCompleted)
    {
        for (const auto& tween : TweenRunner::Of(Moved(target)))
        {
            // A sequence that moves this target is completed as a whole, with its parts for other
            // targets. Otherwise Leave takes just this target's parts out, and the rest plays on.
            if (isCompleted)
                tween->Complete();
            else
                tween->Leave(Moved(target));
        }
    }

    void Tweens::Rewind(const Component& target)
    {
        // A sequence goes back as a whole too, and is held there until Play.
        for (const auto& tween : TweenRunner::Of(Moved(target)))
            tween->Rewind();
    }

    bool Tweens::IsMoving(const Component& target)
    {
        // Tweens that are held or still in their delay count as well, since Of leaves out just
        // those that are over.
        return !TweenRunner::Of(Moved(target)).empty();
    }
}
