#pragma once

#include <functional>

#include "base/Ref.h"
#include "client/battle/buffs/IBuff.h"
#include "platform/maths/Vector3.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EVisualEffect : int;
    struct Atribute;
    struct CombatProfile;
}

namespace Trelvane::Platform
{
    class Object;
}

namespace Trelvane::Client
{
    // A buff that notes how to take back each thing as it does it, so that it ends by undoing exactly that: also on a
    // profile that the unit has meanwhile exchanged, and also when it ends half way through laying things on.
    struct UndoingBuff : IBuff, IBuffCollback
    {
        ~UndoingBuff() override;

        void RemoveFromPerson(Person&) override { End(); }

    protected:
        using Profile = Ref<CombatProfile>; // the one that the attribute lies in

        void End();
        bool HasEnded() const { return hasEnded_; }
        void Undo(std::function<void()> action); // at its end

        void AddCoef(const Profile& profile, Atribute& attribute, float add);
        void AddValue(const Profile& profile, Atribute& attribute, float add);
        void MulCoef(const Profile& profile, Atribute& attribute, float factor);
        void SetCoef(const Profile& profile, Atribute& attribute, float coef); // back to 1
        Object* ShowOn(Person& unit, EVisualEffect effect);                    // none for None

        // Until its end. The buff lives as long as its routine runs.
        void Keep(Routine routine);
        void Every(float seconds, std::function<void()> action);

        template <class... Args, class Callable>
        void Hear(Event<Args...>& event, Callable callable)
        {
            event.Add(Lifetime(std::weak_ptr<const void>(listening_)), std::move(callable));
        }

    private:
        Ref<char> listening_ = MakeRef<char>();
        std::vector<RoutineLink> repeats_;
        bool hasEnded_ = false;
    };

    // Adds to base values, which every calculation of the profile wipes out: it lays them on again after each.
    struct BaseValueBonus
    {
        void Lay(const Ref<CombatProfile>& profile, std::vector<Atribute*> attributes, float add);
        void LayOnArmors(const Ref<CombatProfile>& profile, float add);
        void TakeBack();

    private:
        Ref<CombatProfile> profile_;
        std::vector<Atribute*> attributes_;
        float add_ = 0;
    };
}
