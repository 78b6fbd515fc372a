#include "client/battle/buffs/PersonBuff.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    void PersonBuff::Extend(float seconds)
    {
        seconds_ += seconds;
        Finish += seconds;
    }

    PersonBuff::PersonBuff(EBuff /*type*/, float /*seconds*/, Ref<IBuff> /*buff*/, EStack /*stack*/, bool /*imunCheck*/)
    {
        NOT_BUILT;
    }

    PersonBuff::PersonBuff(const Spell& /*spell*/)
    {
        NOT_BUILT;
    }

    auto PersonBuff::SetFinishTime() -> void
    {
        NOT_BUILT;
    }

    auto PersonBuff::IsFinished() const -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::ShowEffects(Person& /*person*/, Person& /*target*/, EHand /*hand*/, float /*time*/) -> void
    {
        NOT_BUILT;
    }

    auto PersonBuff::ToString() const -> std::string
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::GetBuff(const Spell& /*spell*/) -> Ref<IBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::Immortal(float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::GrassInvisible() -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::DamageX(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::ProgressDamage(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::ArmorX(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::ChargeX(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::MeleeAttack(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::MagicAttack(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::RangeAttack(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::TotalDurability(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::HardyMercenaries(float /*x*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::Speedup(float /*add*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::AcidArea(float /*dmg*/, float /*radius*/, float /*time*/, float /*interval*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::DotDamage(float /*time*/, int /*tickCount*/, bool /*dontSplitToTicks*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::DotDamageArea(float /*radius*/, float /*delay*/, float /*time*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::MulAttribute(AttributeOf /*get*/, float /*coefMul*/, float /*time*/, EBuff /*buff*/,
                                  EVisualEffect /*effect*/) -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::AddAttribute(Atribute& /*attribute*/, float /*add*/, float /*time*/, EVisualEffect /*effect*/)
        -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }

    auto PersonBuff::MulAttribute(Atribute& /*attribute*/, float /*coefMul*/, float /*time*/, EVisualEffect /*effect*/)
        -> Ref<PersonBuff>
    {
        NOT_BUILT_VALUE;
    }
}
