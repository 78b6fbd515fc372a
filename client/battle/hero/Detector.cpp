#include "client/battle/hero/Detector.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto Detector::FindEnemy(Person* /*p*/, bool /*isRange*/, float /*directRadius*/, const std::function<bool(const Person&)>& /*filtr*/, const MapPos* /*terra*/) -> void { NOT_BUILT; }

auto Detector::CheckTarget(Person& /*attacker*/, Person* /*target*/, float& /*realDistance*/) -> bool { NOT_BUILT_VALUE; }

auto Detector::CheckTargetInner(Person& /*attacker*/, Person& /*target*/, bool /*range*/, float& /*realDistance*/) -> bool { NOT_BUILT_VALUE; }

auto Detector::FindTargetDirect(const Person& /*player*/) -> Person* { NOT_BUILT_VALUE; }
}
