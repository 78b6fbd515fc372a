#pragma once

#include "client/battle/buffs/PersonBuff.h"
#include "platform/objects/Link.h"

namespace Trelvane::Client
{
    // The buffs of weapons, armours and abilities, by their kinds. A kind without a buff is the caller's mistake.
    struct BuffExt
    {
        static constexpr float EffectSeconds = 2; // of the effects of a cast

        static Ref<IBuff> GetBuff(EBuff eBuff);
        static Ref<PersonBuff> GetPersonBuff(EBuff eBuff); // with time, pose and effects
        static bool HasPersonBuff(EBuff eBuff);
        static Ref<PersonBuff> StartBuff(EBuff eBuff, Person& targetPerson, Person& caster, EHand eHand);
        static std::vector<Link<Person>> GetTargets(const Person& caster, float radius); // enemies who are after him
    };
}
