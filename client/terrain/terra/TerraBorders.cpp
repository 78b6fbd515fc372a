/*
 * Draws the borders of a terra from its wall and corner flags. BordersSwitchOffAll hides the
 * pieces and clears the wall flags, while BordersSetWallsAndCorner places the four lines, shows
 * the corner pieces that are asked for and ends with the colours. ShowLine shortens a side where
 * corner pieces need room and passes the result on to ShowEffect, which fits the sparks to it.
 */
#include "client/terrain/terra/TerraDataBehaviour.h"

#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/player/PlayerOptions.h"
#include "common/player/bonuses/EBonus.h"
#include "platform/world/effects/Decal.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    namespace
    {
        // Half of LineLength is 15, so a side lies 0.25 nearer to the middle than the full lines
        // reach, and neighbouring sides cross just before their ends.
        constexpr float LineLength = 30, LineCenter = 14.75F, Height = 10;
        constexpr float CornerDelta = 1.75F; // half of what a corner piece takes from a line

        void ShowEffect(Decal& line, bool isWanted)
        {
            constexpr float shieldedSize = 2, plainSize = 0.5F;

            auto& object = line.GetObject();
            if (!isWanted)
                return object.DestroyChildrenNow();
            // The effect is cloned once and then kept; later calls only fit its size.
            if (object.ChildCount() == 0)
                Clone(PrefabExt::GetPrefab(EEnviroment::BorderEffect), {.Parent = &object})
                    ->GetTransform()
                    .SetLocalPosition({0, -Height, 0});
            // The first child is taken to be the effect, so nothing else may be put before it
            // under a line.
            auto& sparks = *object.Child(0)->GetComponent<ParticleSystem>();
            // The sparks take their width from the line, so ShowLine must set Size.X before it
            // calls ShowEffect.
            sparks.SourceSize.X = line.Size.X;
            sparks.Size = PlayerModel::I->Player->Bonuses.IsActive(EBonus::B08RaidShield) ? shieldedSize : plainSize;
        }

        // A side of the terra in this direction; it makes room at the ends that have a corner piece.
        void ShowLine(Decal& line, bool isShown, Vector3 outward, Vector3 toFirstEnd, bool hasFirst, bool hasSecond,
                      bool hasEffect)
        {
            line.SetActive(isShown);
            // With a corner at the first end only, the shift is -1.75 and the length 30 - 3.5 =
            // 26.5, so the whole cut falls on that end: it moves from 15 to 11.5, and the other
            // stays at 15. With both corners the shift is 0 and the length 23.
            const float shift = CornerDelta * static_cast<float>(hasSecond - hasFirst);
            line.GetTransform().SetLocalPosition(outward * LineCenter + toFirstEnd * shift + Vector3::Up * Height);
            line.Size.X = LineLength - 2 * CornerDelta * static_cast<float>(hasFirst + hasSecond);
            ShowEffect(line, isShown && hasEffect);
        }
    }

    void TerraDataBehaviour::BordersSwitchOffAll()
    {
        BordersRoot->GetTransform().SetRotation({});
        for (const auto& piece : BordersRoot->Children())
            piece->SetActive(false);
        InnerLeftTop = InnerLeftBottom = InnerRightTop = InnerRightBottom = false;
        WallLeft = WallTop = WallRight = WallBottom = false;
    }

    void TerraDataBehaviour::BordersSetWallsAndCorner()
    {
        // With the option off the root is hidden and the pieces keep their old state, so this must
        // be called again once the option is on.
        BordersRoot->SetActive(PlayerOptions::I().TerraBorders);
        if (!BordersRoot->IsActiveSelf())
            return;
        BordersRoot->GetTransform().SetRotation({});

        // A line also makes room where a corner is merely allowed, though the inner piece itself
        // is shown only for the Inner flag.
        const bool leftTop = InnerLeftTop || AllowedLeftTop, leftBottom = InnerLeftBottom || AllowedLeftBottom;
        const bool rightTop = InnerRightTop || AllowedRightTop, rightBottom = InnerRightBottom || AllowedRightBottom;
        const bool hasEffect = Data->ITC && !PlayerOptions::I().NoTerraBorders;
        const auto top = Vector3::Forward, left = -Vector3::Right;
        // The two corner flags must follow the direction before them: the top end comes first for
        // the left and right sides, the left end for the top and bottom. Swapped flags would shift
        // a line towards its corner piece.
        ShowLine(*LeftBorder, WallLeft, left, top, leftTop, leftBottom, hasEffect);
        ShowLine(*RightBorder, WallRight, -left, top, rightTop, rightBottom, hasEffect);
        ShowLine(*TopBorder, WallTop, top, left, leftTop, rightTop, hasEffect);
        ShowLine(*BottomBorder, WallBottom, -top, left, leftBottom, rightBottom, hasEffect);

        InnerLeftTopCorner->SetActive(InnerLeftTop);
        InnerLeftBottomCorner->SetActive(InnerLeftBottom);
        InnerRightTopCorner->SetActive(InnerRightTop);
        InnerRightBottomCorner->SetActive(InnerRightBottom);
        OuterLeftTopCorner->SetActive(OuterLeftTop);
        OuterLeftBottomCorner->SetActive(OuterLeftBottom);
        OuterRightTopCorner->SetActive(OuterRightTop);
        OuterRightBottomCorner->SetActive(OuterRightBottom);
        SetBorderColor();
    }

    void TerraDataBehaviour::SetBorderColor()
    {
        const auto& look = Materials::I->GetBorderMaterials(GetColor());
        for (auto* piece : BordersRoot->GetComponentsBelow<Decal>(true))
        {
            // Whatever is not one of the four lines gets the material of a corner.
            const bool isLine =
                piece == LeftBorder || piece == RightBorder || piece == TopBorder || piece == BottomBorder;
            piece->Materials = {isLine ? look.Line : look.Corner};
        }
    }

    Color TerraDataBehaviour::GetColor() const
    {
        // ITC is asked first, so a terra that has both ITC and a boss shows the player's colour.
        // NoColor is left for one with neither.
        return Data->ITC ? PlayerColor : Boss ? Colors::GetColor(*Boss) : NoColor;
    }
}
