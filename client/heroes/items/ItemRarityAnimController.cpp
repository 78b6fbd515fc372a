/*
 * Picks the still frame or the running animation for an item's rarity from ImageExt and hands it
 * to a SimpleAnimator, either the component's own or one added to another image.
 */
#include "client/heroes/items/ItemRarityAnimController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"

namespace Trelvane::Client
{
    RECORDS(ItemRarityAnimController)

    void ItemRarityAnimController::ShowStill(ERarety rarity)
    {
        Anim->ResetState();
        Anim->SetFrame(ImageExt::GetRaretyAnimSprite(rarity));
    }

    void ItemRarityAnimController::SetAnimFor(SimpleAnimator& anim, ERarety rarity)
    {
        anim.FullStop(true);
        anim.AnimationsPath = {ImageExt::GetRaretyAnimPath(rarity)};
        anim.Play();
    }

    void ItemRarityAnimController::GetAddAnim(Image& image, const BaseEquipment& equipment, float scale)
    {
        // An animator that the image already has is used again. It gets its settings before
        // SetAnimFor starts it.
        auto& anim = image.GetObject().GetOrAddComponent<SimpleAnimator>();
        anim.Target = &image;
        anim.TargetScale = scale;
        anim.Speed = 1;
        anim.Loop = anim.PlayOnAwake = true;
        anim.SetEnabled(true);
        SetAnimFor(anim, equipment.Rarety);
    }
}
