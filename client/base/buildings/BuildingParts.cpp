/*
 * Gives single kinds of buildings their looks through small components that work apart from each
 * other. Each waits for a callback: the start, a frame, an effect index or a contact. The turret
 * field copies the health of the Person above it into the colour of its stars, and the gun swaps
 * its case for its working parts some time after it meets the floor.
 */
#include "client/base/buildings/BuildingParts.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "platform/animation/Animator.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/physics/Collider.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    RECORDS(HowitzerController, NormalizatorController, TurretLifeField, GunGround)

    void HowitzerController::OnStart()
    {
        BonusBuildingController::OnStart();
        // The base has started by now, so the linked animator only fills a gap.
        if (!animator_)
            animator_ = _animator;
    }

    void NormalizatorController::SpawnEffect(int index)
    {
        if (auto* sparks = index == 0 && FirstEf ? FirstEf->GetComponent<ParticleSystem>() : nullptr)
            sparks->Play();
    }

    void TurretLifeField::OnFrame()
    {
        if (const auto* turret = GetComponentAbove<Person>())
            Life = turret->GetHealthCoef();
        // Repaints only on a change. shown_ starts at -1, outside the range of health, so the
        // first frame paints.
        if (std::exchange(shown_, Life) == Life)
            return;
        auto color = LifeColor.At(Life);
        color.A = 1;
        Stars->GetComponent<ParticleSystem>()->Colors = {{{0, color}, {1, color}}, {{0, 1}, {1, 1}}};
    }

    void GunGround::OnContactBegin(const Contact& contact)
    {
        constexpr float rest = 2;

        if (Grounded || contact.Other.GetObject().Tag != Tags::Floor)
            return;
        // Set before the delay, so a bounce cannot start a second unpacking.
        Grounded = true;
        SetEnabled(false);
        Dock::SetDelay(this, rest, [this] { Unpack(); });
    }

    void GunGround::Unpack()
    {
        SceneComponentsExt::SetActive(_Del, false);
        SceneComponentsExt::SetActive(_Act, true);
        for (const auto& player : _Obj)
            player->Play(player->First);
    }
}
