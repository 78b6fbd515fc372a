/*
 * Plays the outcome of an enchantment that has already been decided. Init prepares the scene, Ench
 * starts the routine, and this ends in Finish, which removes the object and reports back through
 * OnFinished.
 */
#include "client/heroes/wargear/EnchanceAnimController.h"

#include "base/Records.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(EnchanceAnimController)

    void EnchanceAnimController::Init(ERarety rarity)
    {
        MeltButton->Color = Colors::GetColor(rarity);
        // The groove stays hidden until a success shows it.
        GrooveAnim->SetActive(false);
    }

    EnchanceAnimController& EnchanceAnimController::Ench(bool success, const BaseEquipment& item)
    {
        WeaponImage->Sprite = ImageExt::GetSprite(&item);
        Run(Play(success));
        return *this;
    }

    // Up to the end of the heating nothing tells how it will end.
    Routine EnchanceAnimController::Play(bool success)
    {
        constexpr float HeatSeconds = 1.5f, EndSeconds = 1;
        auto& crystal = Crystal->GetTransform();
        // Not awaited, so the fire grows while the crystal shakes. Both take the same 1.5 seconds.
        Tweens::Scale(FireWeaponAnim->GetTransform(), 1.6f, HeatSeconds);
        co_await Tweens::ShakeRotation(crystal, HeatSeconds, {0, 0, 20});

        if (success)
        {
            GrooveAnim->SetActive(true);
            Tweens::Scale(crystal, 0, EndSeconds);
            Tweens::Scale(GrooveAnim->GetTransform(), 1.5f, EndSeconds);
            // The tweens of an ending run side by side for one second, and waiting for the last is
            // enough.
            co_await Tweens::Move(*FireWeaponTransform, EAxis::Y, MoveToY, EndSeconds);
        }
        else
        {
            Tweens::Scale(crystal, 2.5f, EndSeconds);
            Tweens::Tint(*Crystal, Color::Red.WithAlpha(0), EndSeconds);
            co_await Tweens::Scale(FireWeaponAnim->GetTransform(), 0, EndSeconds);
            HideWeapon();
        }
        // The result stays in sight for another second, 3.5 in all.
        co_await Seconds{EndSeconds};
        Finish();
    }

    void EnchanceAnimController::Finish()
    {
        DestroyObject();
        // The callback is taken out before it is called, so a second Finish does not run it again.
        if (const auto then = std::exchange(OnFinished, {}))
            then();
    }
}
