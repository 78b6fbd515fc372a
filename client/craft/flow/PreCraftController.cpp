#include "client/craft/flow/PreCraftController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PreCraftController)

    void PreCraftController::SetRecept(const Ref<BaseReciept>&)
    {
        NOT_BUILT;
    }

    void PreCraftController::GoCraft(const Ref<BaseReciept>&, bool)
    {
        NOT_BUILT;
    }

    void PreCraftController::LoadResourses()
    {
        NOT_BUILT;
    }

    void PreCraftController::Lobby()
    {
        NOT_BUILT;
    }

    void PreCraftController::ResetHeroHealth()
    {
        NOT_BUILT;
    }

    void PreCraftController::ResetHeroHealthOnlyLocal()
    {
        NOT_BUILT;
    }

    void PreCraftController::ResetHeroHealthLocal(bool)
    {
        NOT_BUILT;
    }

    void PreCraftController::ResetHeroHealthGlobal()
    {
        NOT_BUILT;
    }

    std::vector<Ref<BaseWeapon>> PreCraftController::CalcListWeaponForCraft()
    {
        NOT_BUILT_VALUE;
    }

    void PreCraftController::OnWake()
    {
        I = this;
    }
}
