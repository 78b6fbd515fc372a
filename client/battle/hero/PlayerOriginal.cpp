#include "client/battle/hero/PlayerOriginal.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(PlayerOriginal)

auto PlayerOriginal::InitMainPlayer() -> void { NOT_BUILT; }

auto PlayerOriginal::InitOtherPlayer(const Ref<Common::Character>& /*character*/) -> void { NOT_BUILT; }

auto PlayerOriginal::Init(bool /*local*/) -> void { NOT_BUILT; }

auto PlayerOriginal::OnUpdateCharacter() -> void { NOT_BUILT; }

auto PlayerOriginal::InitCastProfile() -> void { NOT_BUILT; }

auto PlayerOriginal::OnKill(Client::Person& /*killed*/, Client::Person& /*killer*/) -> void { NOT_BUILT; }

auto PlayerOriginal::GetMasteryCount(const Client::Person& /*killer*/, const Client::Person& /*killed*/) -> int { NOT_BUILT_VALUE; }

auto PlayerOriginal::LevelUp(int /*newLevel*/) -> void { NOT_BUILT; }

auto PlayerOriginal::SetMovementTarget(Vector3 /*target*/, EMoveState /*type*/) -> void { NOT_BUILT; }

auto PlayerOriginal::ResetPlayerPosition() -> void { NOT_BUILT; }

auto PlayerOriginal::ResetPlayerPosition(Vector3 /*position*/) -> void { NOT_BUILT; }

auto PlayerOriginal::RunOutFromCapsule(float /*delay*/) -> void { NOT_BUILT; }

auto PlayerOriginal::Respawn(bool /*effect*/) -> void { NOT_BUILT; }

auto PlayerOriginal::Respawn(Vector3 /*respawnPosition*/, bool /*effect*/) -> void { NOT_BUILT; }

auto PlayerOriginal::RespawnAtBase() -> void { NOT_BUILT; }

auto PlayerOriginal::IsEnterInNewTerra(const MapPos& /*newCoo*/) const -> bool { NOT_BUILT_VALUE; }

auto PlayerOriginal::EnterInNewTerra(const MapPos& /*newCoo*/, TerraDataBehaviour* /*curTerra*/) -> void { NOT_BUILT; }

auto PlayerOriginal::ShowHealth() -> void { NOT_BUILT; }

auto PlayerOriginal::ShowLight(bool /*show*/) -> void { NOT_BUILT; }

auto PlayerOriginal::SetHudActive(bool /*isActive*/) -> void { NOT_BUILT; }

auto PlayerOriginal::DoTransport() -> void { NOT_BUILT; }

auto PlayerOriginal::RemoveTransport() -> void { NOT_BUILT; }

auto PlayerOriginal::CreateTimeSphere() -> void { NOT_BUILT; }

auto PlayerOriginal::TimeSphereRmove() -> void { NOT_BUILT; }

auto PlayerOriginal::DronKing() -> void { NOT_BUILT; }

auto PlayerOriginal::RemoveDronKing() -> void { NOT_BUILT; }

auto PlayerOriginal::OnWake() -> void { NOT_BUILT; }

auto PlayerOriginal::OnFrame() -> void { NOT_BUILT; }

auto PlayerOriginal::OnDestroy() -> void { NOT_BUILT; }

auto PlayerOriginal::LoadHealth() -> void { NOT_BUILT; }

auto PlayerOriginal::OnChangeHealth() -> void { NOT_BUILT; }

auto PlayerOriginal::ShowLife() -> void { NOT_BUILT; }

auto PlayerOriginal::LookAround() -> void { NOT_BUILT; }

auto PlayerOriginal::LeaveVisitedTerras(const TerraDataBehaviour* /*current*/) -> void { NOT_BUILT; }

auto PlayerOriginal::Walk() -> void { NOT_BUILT; }

auto PlayerOriginal::LeaveCapsule() -> void { NOT_BUILT; }
}
