/*
 * Gives a text its colour and icon, flies it across the screen and destroys it at the end.
 * StartFlow does this in one call and reads distances, times and easing from
 * HitInoEffectsSystem::I, which must exist by then. Points in the world are turned into pixels,
 * and the tweens work on those.
 */
#include "client/battle/hits/HitInfoElementController.h"

#include "base/Records.h"
#include "client/battle/hits/HitInoEffectsSystem.h"
#include "client/toolkit/looks/ImageExt.h"
#include "platform/interface/Rectangle.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(HitInfoElementController)

    namespace
    {
        constexpr float SmallText = 0.5f; // of a word beside the numbers

        Vector3 PixelOf(Vector3 point)
        {
            // Needs a main camera. The depth is dropped, since the texts move in the plane of the
            // screen.
            const auto pixel = Camera::Main()->ToPixels(point);
            return {pixel.X, pixel.Y, 0};
        }
    }

    Color HitInfoElementController::ColorOf(HitInfoTypeE hitType)
    {
        switch (hitType)
        {
        case HitInfoTypeE::PlayerDamageEnemy: return {1, 0.92f, 0.016f};
        case HitInfoTypeE::EnemyDamagePlayer: return Color::Red;
        case HitInfoTypeE::OtherDamageEnemey: return Color::White;
        case HitInfoTypeE::Expirience: return Color::Magenta;
        case HitInfoTypeE::DamageVitality: return {1, 1, 0.5f};
        case HitInfoTypeE::CP: return {1, 0.5f, 0};
        case HitInfoTypeE::DamageMorale: return {0.5f, 0.5f, 1};
        case HitInfoTypeE::DamageFury: return {1, 0.5f, 0.5f};
        case HitInfoTypeE::Immunity: return {0.3f, 0.7f, 0.3f};
        case HitInfoTypeE::Heal:
        case HitInfoTypeE::Up: return {0, 1, 0};
        // Info and Block end up here, in grey.
        default: return {0.5f, 0.5f, 0.5f};
        }
    }

    void HitInfoElementController::StartFlow(const std::string& inf, HitInfoTypeE hitType, Vector3 shooter,
                                             Vector3 target, HitIconInfoE icon)
    {
        const auto& system = *HitInoEffectsSystem::I;
        Label->Content = inf;
        Label->Color = ColorOf(hitType);
        // Multiplies the size the text already has, so a second call on the same element would
        // shrink it again.
        if (icon == HitIconInfoE::HalfSize)
            Label->Size *= SmallText;
        if (Icon)
        {
            // HalfSize speaks of the text and not of a picture, so it hides the icon just as No
            // does.
            const bool hasIcon = icon != HitIconInfoE::No && icon != HitIconInfoE::HalfSize;
            Icon->SetActive(hasIcon);
            if (hasIcon)
                Icon->Sprite = ImageExt::LoadI("Ico" + NameOf(icon));
        }

        GetComponent<Rectangle>()->Refresh(); // its first layout would undo the move
        auto& place = GetTransform();
        const float unit = place.WorldScale().Y; // pixels of one unit of the canvas
        const auto from = PixelOf(target);
        auto to = from + Vector3::Up * (system.HealDistance * unit);
        // Heal and Expirience rise straight up; the rest fly on along the line from shooter to
        // target. With the shooter at x = 0, the target at 10 and a DistanceMultipiler of 2, the
        // text heads for the pixel of 12, give or take the noise.
        if (hitType != HitInfoTypeE::Heal && hitType != HitInfoTypeE::Expirience)
        {
            const auto noise = [&] { return Chance::Source().Between(-system.Noise, system.Noise) * unit; };
            to = PixelOf(target + (target - shooter).Unit() * system.DistanceMultipiler) + Vector3{noise(), noise(), 0};
        }
        place.SetPosition(from);
        Tweens::Move(place, to, system.LifeTime).SetEase(system.Fly).OnDone(this, [this] { DestroyObject(); });

        // The text grows to ScaleFactor in the first half and shrinks back in the second, while it
        // fades. With a LifeTime of 2 the fade starts at 1 and ends together with the move.
        const float half = system.LifeTime / 2;
        Tweens::Scale(place, system.ScaleFactor, half).SetEase(EEase::Linear).SetLoops(2, ELoop::BackAndForth);
        Tweens::FadeAll(GetObject(), 0, half).SetDelay(half);
    }
}
