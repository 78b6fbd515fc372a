/*
 * Sends the player's requests about tasks, goals, dialogs, the tutorial, bonuses and loot boxes to
 * the server. Arguments travel as a bare value, as a record run through Pack, or as keyed values
 * given to SendKeyed, and an Op code names the request. No method here returns an answer: replies
 * come in through GameClient::OnOperationResponse, where the same Op picks what happens next.
 * Buying and using a bonus also raise a local event right after the request.
 */
#include "client/core/start/Parameters.h"
#include "client/toolkit/GameEvents.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/progress/TutorialOptoins.h"
#include "common/player/rewards/VictoryPrize.h"
#include "common/protocol/requests/BuyBonusCommand.h"
#include "common/protocol/requests/DaylikBonusCommand.h"
#include "common/protocol/requests/DialogLinkRequest.h"
#include "common/protocol/requests/DialogRequest.h"
#include "common/protocol/requests/ProgressTreeRequest.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/goals/PlayerGoals.h"

namespace Trelvane::Client
{
    // ---- tasks, goals, achievements and the progress tree ----

    void GameClient::SendGetTaskList()
    {
        Send(Op::GetTaskList);
    }

    void GameClient::SendAddTask(ETask taskType, ETaskStatus status, EMob giver, const std::string& parameters)
    {
        SendKeyed(Op::AddTask, {{Key::TaskType, Int(taskType)},
                                {Key::Status, Int(status)},
                                {Key::Hero, Int(giver)},
                                {Key::Parameters, parameters}});
    }

    void GameClient::SendTaskComplete(ETask taskType, ETaskStatus status)
    {
        SendKeyed(Op::CompleteTask, {{Key::TaskType, Int(taskType)}, {Key::Status, Int(status)}});
    }

    void GameClient::SendDaylikComand(const Ref<Daylik>& d, EDaylikAction comand)
    {
        Send(Op::DaylikAction, Pack(DaylikAction{d, comand}));
    }

    void GameClient::SendDaylikAddCount(ETask id, int add)
    {
        Send(Op::DaylikAddCount, Pack(DaylikAddCountRequest{id, add}));
    }

    void GameClient::SendGetDaylikBonus(const Daylik& daylik, const PlayerBonus& m)
    {
        // Only daylik.N and m.Id travel here, whereas SendDaylikComand packs the daylik itself.
        Send(Op::DaylikBonus, Pack(DaylikBonusCommand(daylik.N, m.Id)));
    }

    void GameClient::SendDaylikSpeedup(EMob id)
    {
        Send(Op::DaylikSpeedup, Int(id));
    }

    void GameClient::SendTakeGoal(const Goal& goal)
    {
        Send(Op::GoalTake, Int(goal.Id));
    }

    void GameClient::SendGetDayBonus(EBonus bonus)
    {
        Send(Op::DayBonus, Int(bonus));
    }

    void GameClient::SendGetAchivements(int page)
    {
        SendKeyed(Op::GetAchivements, {{Key::RecieptsPage, page}});
    }

    void GameClient::SendGetProgressTree(int index)
    {
        Send(Op::GetProgressTree, Pack(ProgressTreeRequest{index}));
    }

    void GameClient::SendProgressTreeSelect(ETerraTrigger res)
    {
        Send(Op::ProgressTreeSelect, Int(res));
    }

    // ---- dialogs and the tutorial ----

    void GameClient::SendDialogAnswer(const std::string& dialog, bool immidiateShow, EMob npc,
                                      std::optional<int> answer)
    {
        DialogRequest request;
        request.Npc = npc;
        request.Dialog = dialog;
        // An empty optional is passed on as it is, which keeps "no answer" distinct from answer 0.
        request.Answer = answer;
        request.ImmidiateShow = immidiateShow;
        Send(Op::Dialog, Pack(request));
    }

    // Splits the link at spaces: the first word becomes Answer, the second Dialog, and anything
    // after that is dropped. "yes intro 5" gives Answer "yes" and Dialog "intro". The other fields
    // of the request keep their defaults.
    void GameClient::SendDialogLink(const std::string& link)
    {
        const auto space = link.find(' ');
        // Without a space, npos + 1 would wrap to 0 and substr would copy the whole link into the
        // dialog, hence the check. Two spaces in a row leave Dialog empty, because the rest then
        // starts with a space.
        const auto rest = space == link.npos ? "" : link.substr(space + 1);
        DialogLinkRequest request;
        // When no space was found, npos as the length takes the whole link, so a single word is
        // all answer.
        request.Answer = link.substr(0, space);
        request.Dialog = rest.substr(0, rest.find(' '));
        Send(Op::DialogLink, Pack(request));
    }

    void GameClient::SendDialogEffect(const std::string& effect)
    {
        SendKeyed(Op::DialogEffect, {{Key::Effect, effect}});
    }

    void GameClient::SendTutorialCommand(ETutorialCommand type)
    {
        // The command travels under the key that SendAddBonus uses for its own type; the Op tells
        // the two apart.
        SendKeyed(Op::TutorialCommand, {{Key::BonusType, Int(type)}});
    }

    // The argument's type picks among the three overloads, and each sends under its own Op.
    void GameClient::SendTutorialStep(ETutorialStep step)
    {
        Send(Op::TutorialStep, Int(step));
    }

    void GameClient::SendTutorialStep(ETutorialExpress step)
    {
        Send(Op::TutorialExpress, Int(step));
    }

    void GameClient::SendTutorialStep(const TutorialOptoins& step)
    {
        Send(Op::TutorialOptoins, Pack(step));
    }

    // ---- bonuses, loot boxes and rewards ----

    void GameClient::SendBuyBonus(EBonus bonus, bool byCollection)
    {
        Send(Op::BuyBonus, Pack(BuyBonusCommand(bonus, byCollection)));
        // Raised without looking at the server's verdict, so a listener must not take it for a
        // confirmed purchase.
        GameEvents::OnBuyBonus(bonus, byCollection);
    }

    void GameClient::SendUseBonus(EBonus bonus, int dopId)
    {
        Send(Op::UseBonus, Pack(UseBonusRequest{bonus, dopId}));
        GameEvents::OnUseBonus(bonus, dopId);
    }

    void GameClient::SendRewards(EBonus pyramidReward)
    {
        Send(Op::PyramidReward, Int(pyramidReward));
    }

    void GameClient::SendUsePyramid(EBonus id)
    {
        Send(Op::UsePyramid, Int(id));
    }

    void GameClient::SendUnlockProgress(const AnyItem& prize)
    {
        Send(Op::UnlockProgress, Pack(prize));
    }

    void GameClient::SendGetLootboxes()
    {
        Send(Op::GetLootboxes);
    }

    void GameClient::SendOpenLootbox(const std::string& id)
    {
        Send(Op::OpenLootbox, id);
    }

    void GameClient::SendRaspoznatj(const VictoryPrize& prize)
    {
        Send(Op::LootRaspoznatj, Pack(prize));
    }

    void GameClient::SendLootToGold(const std::vector<std::string>& loots)
    {
        Send(Op::LootToGold, Pack(ListContainer<std::string>(loots)));
    }

    void GameClient::SendLootget()
    {
        Send(Op::Lootget, 0);
    }
}
