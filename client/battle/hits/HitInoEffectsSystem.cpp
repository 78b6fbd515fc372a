#include "client/battle/hits/HitInoEffectsSystem.h"

#include "base/Records.h"
#include "client/battle/hits/HitInfoElementController.h"

namespace Trelvane::Client
{
RECORDS(HitInoEffectsSystem)

auto HitInoEffectsSystem::ShowHitInfo(const std::string& /*value*/, HitInfoTypeE /*hitType*/, Vector3 /*shooter*/, Vector3 /*target*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto HitInoEffectsSystem::ShowInfo(const std::string& /*value*/, const Transform& /*target*/) -> void { NOT_BUILT; }

auto HitInoEffectsSystem::ShowHitInfoIcoText(const std::string& /*value*/, Vector3 /*target*/) -> void { NOT_BUILT; }

auto HitInoEffectsSystem::OnWake() -> void { NOT_BUILT; }
}
