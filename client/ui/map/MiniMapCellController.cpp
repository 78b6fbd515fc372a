/*
 * Draws one map cell, flashing it when its look changes, and marks the sides under attack. The
 * owner fills Attacks and then calls UpdateAttacks, which clears all four marks before setting
 * those still needed.
 */
#include "client/ui/map/MiniMapCellController.h"

#include "common/terra/holding/ReverseAttack.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MiniMapCellController)

    void MiniMapCellController::Draw(const Ref<Sprite>& sprite, Color color)
    {
        // Compared with drawn_, as the image's own alpha is still moving during a fade.
        if (MainImage->Sprite == sprite && drawn_ == color)
            return;
        MainImage->Sprite = sprite;
        // A visible colour starts opaque and fades to its own alpha, say from 1 to 0.4; a fully
        // transparent one must not flash.
        MainImage->Color = color.A > 0 ? color.WithAlpha(1) : color;
        drawn_ = color;
        // Otherwise an earlier fade would pull the same alpha elsewhere.
        Tweens::Kill(*MainImage);
        Tweens::Fade(*MainImage, color.A, 1);
    }

    void MiniMapCellController::UpdateAttacks()
    {
        NoColorAttacks();
        for (const auto& attack : Attacks)
            Show(*attack);
        MarkersRoot->SetActive(!Attacks.empty());
    }

    void MiniMapCellController::NoColorAttacks()
    {
        for (auto* marker : {NMarker.Get(), SMarker.Get(), WMarker.Get(), EMarker.Get()})
        {
            // An endless blink would overwrite the cleared colour if it went on.
            Tweens::Kill(*marker);
            marker->Color = NoColor;
        }
    }

    void MiniMapCellController::Show(const ReverseAttack& attack)
    {
        // The order must match the values of the attack direction, and differs from that of the
        // fields; at() throws for a value beyond it.
        const std::array byDirection{NMarker.Get(), EMarker.Get(), SMarker.Get(), WMarker.Get()};
        Show(*byDirection.at(static_cast<size_t>(attack.GetAttackDirection())),
             attack.Status == EReverseAttackState::Active);
    }

    void MiniMapCellController::Show(Image& marker, bool blinks)
    {
        marker.SetActive(true);
        marker.Color = Color::Red;
        // Loops without end until NoColorAttacks kills it.
        if (blinks)
            Tweens::Tint(marker, {1, 1, 1, 0}, 1).SetLoops(-1);
    }
}
