/*
 * Lays a cloud out for its two places: at the panel the pictures are hidden and the text takes the
 * whole width, in the middle they return and the text makes way for them. The double-sided kind
 * runs the common layout first and then switches its right half.
 */
#include "client/craft/quests/tips/CraftQuestTypsCloud.h"

#include "base/Records.h"
#include "client/craft/quests/tips/CraftQuestTyps.h"
#include "client/ui/ScreenParts.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTypsCloud, CraftQuestTypsCloudDoubleSide, CraftQuestTypsCloudFirstWelcome,
            CraftQuestTypsCloudTextOnly)

    namespace
    {
        constexpr Vector2 Margin{20, 14};
        constexpr float BesidePicture = 290;
    }

    void CraftQuestTypsCloud::ToRightPanel()
    {
        Show(im1, false);
        Show(im2, false);
        MainText->Area().Fill(Margin, Margin);
    }

    void CraftQuestTypsCloud::ToCenterPanel()
    {
        Show(im1, true);
        Show(im2, true);
        // The left margin is 290 beside a picture and 20 without one; the other margins don't
        // change.
        MainText->Area().Fill({im1 ? BesidePicture : Margin.X, Margin.Y}, Margin);
    }

    void CraftQuestTypsCloudDoubleSide::DestroyCloud()
    {
        if (FieldPointer)
            FieldPointer->Destroy();
    }

    void CraftQuestTypsCloudDoubleSide::ToRightPanel()
    {
        CraftQuestTypsCloud::ToRightPanel();
        PartRight->SetActive(false);
    }

    void CraftQuestTypsCloudDoubleSide::ToCenterPanel()
    {
        CraftQuestTypsCloud::ToCenterPanel();
        PartRight->SetActive(true);
    }
}
