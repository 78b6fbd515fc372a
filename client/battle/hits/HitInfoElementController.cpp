#include "client/battle/hits/HitInfoElementController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(HitInfoElementController)

auto HitInfoElementController::ColorOf(HitInfoTypeE /*hitType*/) -> Color { NOT_BUILT_VALUE; }

auto HitInfoElementController::StartFlow(const std::string& /*inf*/, HitInfoTypeE /*hitType*/, Vector3 /*shooter*/, Vector3 /*target*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }
}
