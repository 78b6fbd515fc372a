#include "client/battle/hits/CalcResult2.h"

#include "base/Records.h"

namespace Trelvane::Client
{
CalcResult2::CalcResult2(Person& /*player1*/, Person& /*player2*/, EHand /*hand*/, EAttackType /*attack*/, bool /*useTwoHandsEffect*/) { NOT_BUILT; }

auto CalcResult2::CalcResult2IdCounter() -> int { NOT_BUILT_VALUE; }

auto CalcResult2::IsShoted() const -> bool { NOT_BUILT_VALUE; }

auto CalcResult2::IsWinnerInAdditionCalc(const PlayerInCalc& /*player*/, EAdditionalCheckResult /*check*/) const -> bool { NOT_BUILT_VALUE; }

auto CalcResult2::GetOutputResultsText() const -> std::string { NOT_BUILT_VALUE; }
}
