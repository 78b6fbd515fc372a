#include "client/base/citizens/SimulyantProfile.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SimulyantProfile)

    auto SimulyantProfile::Init(EMob, ESimulyantState, EMob, const Ref<PlayerBuildings>&) -> void { NOT_BUILT; }

    auto SimulyantProfile::DoSomethig() -> void { NOT_BUILT; }

    auto SimulyantProfile::IsNearTarget() const -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::IsStand() const -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GetFreeDistance() const -> float { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GetFreeDistance(Vector3) const -> float { NOT_BUILT_VALUE; }

    auto SimulyantProfile::SitInPalatka(const Transform&) -> void { NOT_BUILT; }

    auto SimulyantProfile::UseStartAnimate(ESimulyantState) -> void { NOT_BUILT; }

    auto SimulyantProfile::UseAnimate(int) -> void { NOT_BUILT; }

    auto SimulyantProfile::StopAnimation() -> void { NOT_BUILT; }

    auto SimulyantProfile::Remove() -> void { NOT_BUILT; }

    auto SimulyantProfile::ExtraTeleport() -> void { NOT_BUILT; }

    auto SimulyantProfile::Death() -> void { NOT_BUILT; }

    auto SimulyantProfile::CreateAttackingPers() -> void { NOT_BUILT; }

    auto SimulyantProfile::CreateAttackingPers(int) -> void { NOT_BUILT; }

    auto SimulyantProfile::CreateAttaker(EMob, const Transform&) -> EnemyProfile* { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GetAnimator() const -> Animator* { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GetAgent() const -> NavAgent* { NOT_BUILT_VALUE; }

    auto SimulyantProfile::BlockMove(bool) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoPoint(Vector3, ESimulyantState, float, bool) -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::SetMove(bool) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoPalatka(bool) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoPalatka(PalatkaProfile&) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoNearCapsule() -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GotoOtherSymulyant() -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoRandomPoint() -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoRandomPoint(const TerraDataBehaviour*, ESimulyantState) -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GotoOtherTerra() -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GotoAway() -> void { NOT_BUILT; }

    auto SimulyantProfile::GoToRemove() -> void { NOT_BUILT; }

    auto SimulyantProfile::GoToBuilding(const Building&, ESimulyantState) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoRandomBuild() -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoRandomPalatkaBuild() -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoRandomCell(const TerraDataBehaviour*) -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GotoCell(const TerraPos&, int) -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::GotoTake(Transform&) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoTrigger() -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoTrigger(TerraTriggerController&) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoDestroy() -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoDestroy(Object&) -> void { NOT_BUILT; }

    auto SimulyantProfile::GotoHero() -> void { NOT_BUILT; }

    auto SimulyantProfile::OnClick() -> void { NOT_BUILT; }

    auto SimulyantProfile::ShowReplica() -> void { NOT_BUILT; }

    auto SimulyantProfile::ShowReplica(const std::string&) -> void { NOT_BUILT; }

    auto SimulyantProfile::ShowReplica(const std::string&, Color) -> void { NOT_BUILT; }

    auto SimulyantProfile::GetReplika() const -> std::string { NOT_BUILT_VALUE; }

    auto SimulyantProfile::Salute(Transform&, std::optional<std::string>) -> void { NOT_BUILT; }

    auto SimulyantProfile::GetSaluteTeplica() const -> std::string { NOT_BUILT_VALUE; }

    auto SimulyantProfile::ShowDaylik(const Ref<Common::Daylik>&) -> void { NOT_BUILT; }

    auto SimulyantProfile::CloseDaylik1() -> void { NOT_BUILT; }

    auto SimulyantProfile::ShowEvent(const std::string&) -> void { NOT_BUILT; }

    auto SimulyantProfile::CloseEvent() -> void { NOT_BUILT; }

    auto SimulyantProfile::TryStartBuild() -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::StartBuild(BuildingFrontController&) -> void { NOT_BUILT; }

    auto SimulyantProfile::TakeRoutine(Link<SimulyantProfile>, Link<Object>, Ref<Building>) -> Routine { NOT_BUILT; co_return; }

    auto SimulyantProfile::GoToBuildingWithBagage() -> void { NOT_BUILT; }

    auto SimulyantProfile::GoToBuildingWithBagage(const Building&) -> void { NOT_BUILT; }

    auto SimulyantProfile::DropBagage() -> bool { NOT_BUILT_VALUE; }

    auto SimulyantProfile::OnEnable() -> void {  }

    auto SimulyantProfile::OnFrame() -> void {  }

    auto SimulyantProfile::OnDestroy() -> void {  }
}
