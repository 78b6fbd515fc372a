/*
 * Fills a row of level views. DialogLevelsController hands each view one entry of
 * ApostateLevel::Levels and a colour, and the view draws its name, picture, lock and rewards from
 * them.
 */
#include "client/quests/dialog/ApostateLevelController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Player.h"

namespace Trelvane::Client
{
    RECORDS(ApostateLevelController, DialogLevelsController)

    void ApostateLevelController::Show(const ApostateLevel& level, Color color)
    {
        Fon->Color = color;
        Level->Content = level.Name;
        Ico->Sprite = ImageExt::GetSprite(level.Level);
        Lock->SetActive(!PlayerModel::I->Player->Results.IsApostateLevelOpen(level.Level));
        Rewards.ShowAll({level.Rewards.begin(), level.Rewards.end()}, *RewardsPrefab, *RewardsRoot,
                        [](EBonus bonus, Image& view) { view.Sprite = ImageExt::GetSprite(bonus); });
    }

    void DialogLevelsController::Show(int lvl)
    {
        for (size_t i = 0; i < Levels.size(); ++i)
        {
            // Views beyond the known levels are hidden: with five views and three levels, those at
            // 3 and 4 go. A lvl that matches no index leaves every view in Passiv.
            const bool isKnown = i < ApostateLevel::Levels.size();
            Levels[i]->SetActive(isKnown);
            if (isKnown)
                Levels[i]->Show(ApostateLevel::Levels[i], static_cast<int>(i) == lvl ? Activ : Passiv);
        }
    }
}
