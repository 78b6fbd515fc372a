/*
 * Keeps a building's running look in step with its health. After landing, changes of health,
 * re-enabling and taps all lead to SetBuildingActive, which acts only when the state really
 * changes. Smoke follows the damage alone, so a tap never touches it.
 */
#include "client/battle/buildings/BonusBuildingController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(BonusBuildingController)

    void BonusBuildingController::OnLanded()
    {
        Unit().OnChangeHealth.Add(this, &BonusBuildingController::OnChangeHealth);
        // This must come before OnChangeHealth: a whole building then counts as running already
        // and its particles are left alone, while a damaged one is properly switched off.
        IsRunning = true; // as its template shows it
        SetFlag("On", true);
        OnChangeHealth();
    }

    void BonusBuildingController::OnEnable()
    {
        // Before landing build_ is empty and must not be read. Afterwards the damage alone
        // decides, so a whole building comes back running.
        if (HasLanded())
            SetBuildingActive(!build_->IsDamaged());
    }

    void BonusBuildingController::SetBuildingActive(bool active)
    {
        if (std::exchange(IsRunning, active) == active)
            return;
        SetFlag("On", active);
        SceneComponentsExt::ShowParticleSystemsInChilds(GetObject().Child("Model"),
                                                        active); // its smoke is not a part of that
    }

    void BonusBuildingController::OnChangeHealth()
    {
        const bool isDamaged = build_->IsDamaged();
        SetBuildingActive(!isDamaged);
        isDamaged ? build_->ShowDym() : build_->HideDym();
    }

    void BonusBuildingController::BuildingOnClick()
    {
        if (build_->IsDamaged())
            PlayerLinks::ShowReplicaSystem(TextResource::НужноЗахватитьЗемлюАПотомПочинитьРадар);
        else
            SetBuildingActive(!IsRunning);
    }
}
