/*
 * Lets a buff change attributes, show objects and run routines while it registers the reverse of
 * each with Undo. End runs those reversals once. A buff is used up after that: whatever it still
 * tries to lay on through these methods is taken back at once or not started. BaseValueBonus
 * stands apart and remembers plain additions to base values until TakeBack.
 */
#include "client/battle/buffs/UndoingBuff.h"

#include "client/battle/units/Person.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"

namespace Trelvane::Client
{
    namespace
    {
        Routine Holding(Ref<IBuff> /*kept*/, Routine routine)
        {
            co_await std::move(routine);
        }

        Routine Repeating(float seconds, std::function<void()> action)
        {
            for (;;)
            {
                co_await Seconds{seconds};
                action();
            }
        }
    }

    void UndoingBuff::End()
    {
        // Set first, so that anything laid on from within a callback is undone at once. The
        // callbacks are copied and cleared before they run, so a second End finds none.
        hasEnded_ = true;
        // Letting go of this token expires the handlers joined through Hear.
        listening_ = nullptr;
        const auto callbacks = OnRemoveCollback;
        OnRemoveCollback.Clear();
        callbacks();
    }

    void UndoingBuff::Undo(std::function<void()> action)
    {
        if (hasEnded_)
            action();
        else
            OnRemoveCollback.Add(std::move(action));
    }

    void UndoingBuff::AddCoef(const Profile& profile, Atribute& attribute, float add)
    {
        attribute.AddCoef(add);
        // The captured profile keeps the attribute alive even if the unit has changed to another
        // profile.
        Undo([profile, &attribute, add] { attribute.AddCoef(-add); });
    }

    void UndoingBuff::AddValue(const Profile& profile, Atribute& attribute, float add)
    {
        // Turns an amount into a share of the base value: 10 on a base of 40 becomes 0.25. On a
        // base of 0 nothing is added.
        if (attribute.V != 0)
            AddCoef(profile, attribute, add / attribute.V);
    }

    void UndoingBuff::MulCoef(const Profile& profile, Atribute& attribute, float factor)
    {
        // Takes away the whole coefficient instead and notes the amount: from 1.5 that is -1.5 now
        // and +1.5 at the end.
        if (factor == 0) // no division brings that back
            return AddCoef(profile, attribute, -attribute.Coef);
        attribute.Coef *= factor;
        Undo([profile, &attribute, factor] { attribute.Coef /= factor; });
    }

    void UndoingBuff::SetCoef(const Profile& profile, Atribute& attribute, float coef)
    {
        attribute.Coef = coef;
        Undo([profile, &attribute] { attribute.Coef = 1; });
    }

    Object* UndoingBuff::ShowOn(Person& unit, EVisualEffect effect)
    {
        const Link<Object> shown =
            effect == EVisualEffect::None ? nullptr : PrefabExt::Instantiate(effect, &unit.GetObject(), 0);
        Undo(
            [shown]
            {
                if (shown)
                    shown->Destroy();
            });
        return shown;
    }

    void UndoingBuff::Keep(Routine routine)
    {
        if (!hasEnded_)
            Undo([running = FrameLoop::Hub().Run(Holding(shared_from_this(), std::move(routine)))] { running.Stop(); });
    }

    // The repeats do not keep the buff alive: they end with it when its unit goes without a death.
    void UndoingBuff::Every(float seconds, std::function<void()> action)
    {
        // The lock also holds the buff through the action, which may itself end it.
        const auto whileItLives = [buff = weak_from_this(), action]
        {
            if (const auto kept = buff.lock())
                action();
        };
        repeats_.push_back(FrameLoop::Hub().Run(Repeating(seconds, whileItLives)));
        Undo([running = repeats_.back()] { running.Stop(); });
    }

    UndoingBuff::~UndoingBuff()
    {
        for (const auto& repeat : repeats_)
            repeat.Stop();
    }

    // ---- base values ----

    void BaseValueBonus::Lay(const Ref<CombatProfile>& profile, std::vector<Atribute*> attributes, float add)
    {
        // An earlier record is overwritten, not subtracted, which fits base values that were just
        // calculated anew.
        profile_ = profile;
        attributes_ = std::move(attributes);
        add_ = add;
        for (auto* attribute : attributes_)
            attribute->V += add;
    }

    void BaseValueBonus::LayOnArmors(const Ref<CombatProfile>& profile, float add)
    {
        auto& common = profile->Common;
        Lay(profile, {&common.MeleeArmor, &common.RangeArmor, &common.MagicArmor}, add);
    }

    void BaseValueBonus::TakeBack()
    {
        // Empties the list first, so a second call subtracts nothing.
        for (auto* attribute : std::exchange(attributes_, {}))
            attribute->V -= add_;
    }
}
