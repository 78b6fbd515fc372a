/*
 * Keeps the clock of one buff as an absolute finish time on the scale of Times::TimeFromStartup.
 * The length is stored too, so that SetFinishTime can start the full time over from the present
 * moment.
 */
#include "client/battle/buffs/PersonBuff.h"

#include <fmt/format.h>

#include "common/equipment/abilities/Spell.h"
#include "platform/objects/ComponentClass.h"

namespace Trelvane::Client
{
    PersonBuff::PersonBuff(EBuff type, float seconds, Ref<IBuff> buff, EStack stack, bool imunCheck)
        : Type(type), Buff(std::move(buff)), Stack(stack), IsImunCheck(imunCheck), seconds_(seconds)
    {
        SetFinishTime();
    }

    PersonBuff::PersonBuff(const Spell& spell)
        : PersonBuff(spell.Buff, spell.Time, GetBuff(spell), EStack::NewTime, false)
    {
    }

    void PersonBuff::SetFinishTime()
    {
        Finish = Times::TimeFromStartup + seconds_;
    }

    // Changes both, so that a later renewal has the new length: of 10 s with 4 s left, 5 more give
    // 9 s left now and 15 s on renewal.
    void PersonBuff::Extend(float seconds)
    {
        seconds_ += seconds;
        Finish += seconds;
    }

    bool PersonBuff::IsFinished() const
    {
        // With ForEver the finish is infinite and this stays false.
        return Finish < Times::TimeFromStartup;
    }

    void PersonBuff::ShowEffects(Person& person, Person& target, EHand hand, float time)
    {
        for (auto& effect : EffectContainers)
            effect.ShowEffect(person, *Buff, target, hand, time);
    }

    std::string PersonBuff::ToString() const
    {
        const auto& effect = *Buff;
        return fmt::format("{0} for {1} s, type={2}", NameOf(Type), Finish - Times::TimeFromStartup,
                           ComponentClass::NameOf(typeid(effect)));
    }
}
