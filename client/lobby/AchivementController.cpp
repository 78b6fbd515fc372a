/*
 * Fills one achievement row from the player's count and turns it between its front and the
 * description of its bonus. Show sets every part and ends closed, so a row left open and shown
 * again starts on its front. A tap goes through the list above, which closes the other rows first.
 */
#include "client/lobby/AchivementController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/AchivementListController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/ScreenParts.h"
#include "common/player/Player.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(AchivementController)

    float AchivementController::GetProgressLevel(int maxLevel, int count)
    {
        // An empty count gives 0.45 and a full one gives 1: for 30 of 50 it is 0.55 / 50 * 30 +
        // 0.45 = 0.78. A maxLevel of zero must not be passed.
        return 0.55f / static_cast<float>(maxLevel) * static_cast<float>(count) + 0.45f;
    }

    void AchivementController::Show(const AchivementType& achivementType)
    {
        const auto id = achivementType.Id;
        const PlayerAchivement deed{PlayerModel::I->Player->Achivements.CountAchivement(id), id};
        const int level = deed.GetLevel();
        // Levels needs at least three entries; from level 2 on, the third stays the goal.
        const int next = achivementType.Levels[static_cast<size_t>(std::min(level, 2))];

        IcoAchivement->Sprite = ImageExt::GetSprite(achivementType.StartBonus);
        IcoAchivement->Material = deed.OpenBonus() || !Materials::I ? nullptr : Materials::I->BlackWhite;
        NameAchivement->Content = deed.GetNameAndLevel();
        ProgressLevelAchivement->Content = fmt::format("{0} / {1}", deed.Count, next);
        LevelProgressBar->FillAmount = GetProgressLevel(next, deed.Count);
        SceneComponentsExt::SetActive(Stars, level + 1);
        DescriptionBonus->Content = TextLocalExt::LoadInfo(achivementType.StartBonus).FullInfoFormat();
        Close();
    }

    void AchivementController::OpenDescriptionBonus()
    {
        // Read before CloseAll, which closes this row too: without it a second tap would open the
        // row again instead of closing it.
        const bool wasOpen = OpenDesc;
        if (auto* list = GetComponentAbove<AchivementListController>())
            list->CloseAll();
        Turn(!wasOpen);
    }

    void AchivementController::Turn(bool isOpen)
    {
        OpenDesc = isOpen;
        Client::Show(Front, !isOpen);
        Client::Show(DescriptionBonus, isOpen);
    }
}
