/*
 * Lays the sword beside the captain while the tutorial step has him sit, and later brings it into
 * his hand. OnStart sets the scene and does nothing at other steps. TakeSwordCoroutine flies the
 * sword to the bone within a second and ends in TakeSwordNow, which also works alone, without the
 * flight.
 */
#include "client/tutorial/scene/AAC_Diver.h"

#include "base/Records.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "common/player/progress/TutorialOptoinsExt.h"

namespace Trelvane::Client
{
    RECORDS(AAC_Diver)

    void AAC_Diver::OnStart()
    {
        constexpr float wounded = 0.25F;

        if (!TutorialOptoinsExt::IsCapitanSit(PlayerModel::TutorialStep()))
            return;
        // Made a child of this figure for a moment, so that startLocalPos is measured from it.
        sword->GetObject().SetParent(&GetObject());
        sword->SetLocalPosition(startLocalPos);
        sword->SetRotation(Quaternion::Euler(startLocalEuler));
        sword->GetObject().SetParent(GetObject().Parent()); // it stays where it lies
        auto* captain = GetComponentAbove<Person>();
        if (!captain)
            return;
        Delay(1, [captain = Link(captain)] { captain->SetHealthCoef(wounded); });
        if (captain->CurAnimator)
            AnimationExt::SetAnimation(*captain->CurAnimator, ESpecialAnimation::CaptanSit);
    }

    Routine AAC_Diver::TakeSwordCoroutine()
    {
        const Link<AAC_Diver> self = this; // others run this too
        const auto from = sword->Position();
        const auto turn = sword->Rotation();
        for (float timer = 0; timer < 1;)
        {
            // Capped at 1, so the last step lands exactly on the bone: 0.98 + 0.03 gives 1, not
            // 1.01. The bone is read anew in each frame, since the hand may move meanwhile.
            timer = std::min(timer + Clock::FrameSeconds(), 1.0F);
            sword->SetPositionAndRotation(Vector3::Lerp(from, swordBone->Position(), timer),
                                          Quaternion::Slerp(turn, swordBone->Rotation(), timer));
            co_await NextFrame{};
            // The figure may have gone during the wait, and its fields with it.
            if (!self)
                co_return;
        }
        TakeSwordNow();
    }

    void AAC_Diver::TakeSwordNow()
    {
        sword->GetObject().SetParent(&swordBone->GetObject(), EPose::Zero);
        if (auto* captain = GetComponentAbove<Person>())
            captain->InitInstalledWeapon();
    }
}
