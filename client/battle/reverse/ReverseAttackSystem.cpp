#include "client/battle/reverse/ReverseAttackSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/core/PlayerModel.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(ReverseAttackSystem)

    PlayerReverseAttacks& ReverseAttackSystem::AttackList()
    {
        return PlayerModel::I->TerraPlayer->Reverse;
    }

    void ReverseAttackSystem::OnLoad(const PlayerReverseAttacks&)
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::SetTimeToAll(int)
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::AddReverseAttak(const MapPos&, const MapPos&, float)
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::Stop(bool)
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::Clear()
    {
        NOT_BUILT;
    }

    Ref<ReverseAttack> ReverseAttackSystem::GetNearestAttak() const
    {
        NOT_BUILT_VALUE;
    }

    ReverseAttackActive* ReverseAttackSystem::GetActiveAttack(const MapPos&) const
    {
        NOT_BUILT_VALUE;
    }

    AttacksForTerra ReverseAttackSystem::GetAttacksForTerra(const MapPos&) const
    {
        NOT_BUILT_VALUE;
    }

    std::string ReverseAttackSystem::ToDebugString() const
    {
        NOT_BUILT_VALUE;
    }

    void ReverseAttackSystem::OnEnable()
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::OnDisable()
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::OnFrame()
    {
        NOT_BUILT;
    }
}
