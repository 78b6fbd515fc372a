/*
 * Opens and closes an enemy by where the hero is. Once a second OnFrame picks Show or Hide, which
 * set the animator and scale the crystal; the clips then call back to switch the colliders and,
 * when closing ends, to clear the shown flag. Between the order to close and that last call both
 * flags are set, so Show does nothing until the closing is done. OnFrame takes no action until
 * Init has given the terra and the profile.
 */
#include "client/battle/bosses/MahpellaController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/physics/Collider.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MahpellaController)

    namespace
    {
        constexpr float CrystalSeconds = 1;
        constexpr const char* Open = "Open";
    }

    void MahpellaController::Init(TerraDataBehaviour& terra, EnemyProfile& profile)
    {
        terra_ = &terra;
        Profile = &profile;
    }

    void MahpellaController::OnStart()
    {
        AudioCollection::PlayOuterSoundBindTargetLoop(GetObject(), AudioCollection::GameMahpella);
        // Read before the crystal is shrunk to nothing, since Show grows it back to this size. X
        // stands for all three axes.
        crystallMainBaseScale_ = CrystallMain->Scale().X;
        CrystallMain->SetScale(0);
        second_ = FrameSkiper(1);
    }

    void MahpellaController::OnFrame()
    {
        constexpr float fading = 0.985f;

        if (!second_.Frame() || !Profile || !terra_ || Profile->Person->IsDead())
            return;
        if (PlayerLinks::PlayerMapPos() == terra_->Data->GetPosition())
        {
            // Distance plays no part here: the hero wears it down from anywhere on its terra, even
            // while it is closed.
            Profile->Person->CombatProfile->Common.CombatPotential.MulProfileValue(fading);
            if (PlayerLinks::GetDistance(*this) < MaxDistanceToPlayer)
                return Show();
        }
        Hide();
    }

    // Its animator begins anew when the hero comes back to the terra: closed, and no clip tells of it.
    void MahpellaController::OnDisable()
    {
        if (IsActive())
            return;
        isShowed_ = false;
        isHided_ = true;
        SetColliders(false);
        CrystallMain->SetScale(0);
    }

    void MahpellaController::Show()
    {
        if (isShowed_)
            return;
        isHided_ = false;
        isShowed_ = true;
        Anim->SetBool(Open, true);
        Tweens::Scale(*CrystallMain, crystallMainBaseScale_, CrystalSeconds);
    }

    void MahpellaController::Hide()
    {
        if (std::exchange(isHided_, true))
            return;
        Anim->SetBool(Open, false);
        Tweens::Scale(*CrystallMain, 0.0f, CrystalSeconds);
    }

    void MahpellaController::OnFlyStart()
    {
        // Killed while opening: OnFrame no longer acts for the dead, so the closing has to be
        // ordered here.
        if (Profile && Profile->Person->IsDead())
            return Hide();
        SetColliders(true);
    }

    void MahpellaController::OnCloseOffEnd()
    {
        isShowed_ = false;
        SetColliders(false);
    }

    void MahpellaController::SetColliders(bool areOn)
    {
        for (auto* collider : GetComponentsBelow<Collider>(true))
            collider->SetEnabled(areOn);
    }
}
