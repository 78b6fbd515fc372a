#include "client/battle/buffs/BuffEffectContainer.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto BuffEffectContainer::ShowEffect(Person& /*person*/, IBuff& /*buf*/, Person& /*targetPerson*/, EHand /*hand*/, float /*time*/) -> void { NOT_BUILT; }
}
