/*
 * Shares the player's likes out over the steps of the pyramid and shows each step as received,
 * ready or in progress. The panels are collected once on waking; the data is set on enabling and
 * again at each change of currency. Steps must be handled from the lowest up, because deltaCount
 * carries what the lower ones have used.
 */
#include "client/socialmap/menus/PyramidOfAwards.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/shop/ZakladkaController.h"
#include "client/quests/AwardPanelController.h"
#include "common/player/Player.h"
#include "common/player/rewards/Pyramida.h"
#include "common/social/SocialReward.h"

namespace Trelvane::Client
{
    RECORDS(PyramidOfAwards)

    void PyramidOfAwards::OnWake()
    {
        const auto panels = _elementsParent->GetComponentsBelow<AwardPanelController>();
        // The panels are stored in reverse of the order they are found in, so that index 0 is the
        // lowest step.
        elemints.assign(panels.rbegin(), panels.rend());
    }

    void PyramidOfAwards::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateCurrency, [this](auto&&...) { SetData(); });
        SetData();
    }

    void PyramidOfAwards::SetData()
    {
        const auto& player = *PlayerModel::I->Player;
        const float likes = player.Currencies.Likes;
        deltaCount = 0;
        AwardPanelController* previous = nullptr;
        // Panel i shows reward i + 1, so the first reward in the list has no panel.
        for (size_t i = 0; i < elemints.size() && i + 1 < PyramidRewardsList::Rewards().size(); ++i)
        {
            const auto& award = PyramidRewardsList::Rewards()[i + 1];
            auto& panel = *elemints[i];
            panel.SocialReward = MakeRef<SocialReward>(award);
            panel.Init([this](const Ref<SocialReward>& shown, std::function<void()> onReceived, bool isReady)
                       { _zakladka->Show(*shown, std::move(onReceived), isReady); });
            // With 50 likes and steps of 20, 20 and 40, the first two take 40 and the third has 10
            // left, a quarter of its bar. Received steps take their share too.
            const float left = likes - static_cast<float>(deltaCount), needed = static_cast<float>(award.Сapacity);
            if (player.Pyramida && player.Pyramida->HasReward(award.RewardType))
            {
                panel.Received();
                deltaCount += award.Сapacity;
            }
            else if (left >= needed)
            {
                panel.Ready();
                deltaCount += award.Сapacity;
            }
            else if (!previous || previous->IsClose)
                panel.ChangeProgressbar(left / needed);
            previous = &panel;
        }
    }
}
