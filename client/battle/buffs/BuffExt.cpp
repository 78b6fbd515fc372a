#include "client/battle/buffs/BuffExt.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto BuffExt::GetBuff(EBuff /*eBuff*/) -> Ref<IBuff> { NOT_BUILT_VALUE; }

auto BuffExt::GetPersonBuff(EBuff /*eBuff*/) -> Ref<PersonBuff> { NOT_BUILT_VALUE; }

auto BuffExt::HasPersonBuff(EBuff /*eBuff*/) -> bool { NOT_BUILT_VALUE; }

auto BuffExt::StartBuff(EBuff /*eBuff*/, Person& /*targetPerson*/, Person& /*caster*/, EHand /*eHand*/) -> Ref<PersonBuff> { NOT_BUILT_VALUE; }

auto BuffExt::GetTargets(const Person& /*caster*/, float /*radius*/) -> std::vector<Link<Person>> { NOT_BUILT_VALUE; }
}
