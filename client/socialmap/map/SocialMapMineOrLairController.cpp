/*
 * Shows one building place of a biome with its shadow and four marks. Show stores the building and
 * the flag and sets the pictures, then UnShow works out the marks from what was stored, so it can
 * be called again at any time to refresh them.
 */
#include "client/socialmap/map/SocialMapMineOrLairController.h"

#include "base/Records.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/social/SocialMapPlayer.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapMineOrLairController)

    void SocialMapMineOrLairController::Show(const Ref<SocialMapBuilding>& m, bool f)
    {
        flag = f;
        MineOrLair = m;
        Monster = nullptr;
        // Without a building the images stay as they were; only the references are cleared.
        if (!m)
            return;
        const bool isThere = m->TypeBuilding != ESocMapBuilding::None;
        Mine->SetEnabled(isThere);
        Shadow->SetEnabled(isThere);
        if (!isThere)
        {
            for (auto* mark : {IcoHeader.Get(), IcoChallendger.Get(), HeaderProgressNone.Get(), HeaderProgress.Get()})
                mark->SetActive(false);
            return;
        }
        Mine->Sprite = ImageExt::GetSprite(m->TypeBuilding, m->IdIco);
        Shadow->Sprite = ImageExt::GetSpriteShadow(m->TypeBuilding, m->IdIco);
        UnShow();
    }

    // Brings the marks back, also after SelectMineOrLair has hidden two of them. With no building,
    // or one of type None, it turns all four off.
    void SocialMapMineOrLairController::UnShow()
    {
        const bool isThere = MineOrLair && MineOrLair->TypeBuilding != ESocMapBuilding::None;
        HeaderProgressNone->SetActive(isThere);
        HeaderProgress->SetActive(isThere && flag);
        const auto& own = SocialMapUIController::PlayerCurrent;
        IcoHeader->SetActive(isThere && own && own->GetPersonByPositionInBiom(MineOrLair->_id));
        IcoChallendger->SetActive(isThere && own && own->GetPersonByQueue(MineOrLair->_id));
    }

    void SocialMapMineOrLairController::SelectMineOrLair()
    {
        IcoHeader->SetActive(false);
        IcoChallendger->SetActive(false);
    }

    // Needs a building that isn't null. At a StrengthMax of 20 or less the scale stays as it was.
    void SocialMapMineOrLairController::ShowMonster(const Ref<SocialMapBuilding>& m)
    {
        constexpr int large = 20;
        constexpr float scale = 60;
        MineOrLair = nullptr;
        Monster = m;
        if (m->StrengthMax > large)
            GetTransform().SetScale({scale, scale, 1});
    }
}
