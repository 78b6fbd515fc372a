// A board that is stuck calls the evil character, and gives the good hero a deed for afterwards.

#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/StuckCheck.h"
#include "common/craft/CraftCommon.h"

namespace Trelvane::Client
{
    using namespace QuestScene;

    namespace
    {
        // Used for the Doom deed, where no count is worked out from the board.
        constexpr int EndlessStrikes = 99;
    }

    // Asks for a verdict only when nothing on the board or panel is under way; otherwise AwaitRest
    // puts the question off. A stuck board goes to SendEvil, any other calls the evil character
    // back.
    void CraftQuestController::_CalculateEvil()
    {
        if (IsFinished())
            return;
        // It is looked at later: no move may follow that would ask again.
        if (Field().Evil.IsAction || Field().CurrentGameStatus != GameStatus::InProgress || Lopata < CalmSeconds ||
            strike_.IsRunning() || Panel().OnSelectCell || Panel().IsMagicUnderWay() || Field().IsSummoning())
            return AwaitRest();
        // StuckCheck reads the cells in its constructor, so a new one is built for each look.
        const auto stuck = StuckCheck(Field(), GoalList(), IsLastStage()).MakeDeathResolution();
        if (stuck && Panel().EvilState == EvilActions::EvilCharge) // his lightning is on its way
            return AwaitRest();
        Panel().ClearDeathReasonsPointers();
        if (stuck)
            return SendEvil(*stuck);
        // Clears what an earlier SendEvil stored, so that its deed cannot run on a board that is
        // no longer stuck.
        AfterStrikeAction = nullptr;
        StopEvil();
        Panel().EvilAppear.Stop();
    }

    void CraftQuestController::SendEvil(const Stuck& stuck)
    {
        // Captured by value: the reference leads to a local of _CalculateEvil, which is gone when
        // the deed runs.
        AfterStrikeAction = [this, stuck] { DoDeed(stuck); };
        // The hero needs one point more than the strikes: with health 2 and armour 1 he survives 2
        // but not 3.
        const bool survives = stuck.Strikes < State().GoodHeroHealth + State().FreeArmor();
        if (ActivateEvil(stuck.Strikes, survives ? QuickCharge : SlowCharge) && !survives)
            OpenBuyHeroPanelIfNeeded(stuck.Strikes);
        Panel().EvilCloudText->Content = *stuck.Sentence;
        Panel().EvilCloud->SetActive(IsEvilActive);
    }

    void CraftQuestController::DoDeed(const Stuck& stuck)
    {
        using EDeed = Stuck::EDeed;
        switch (stuck.Deed)
        {
        case EDeed::Hammers: return Panel().SendHammers(stuck.Strikes);
        case EDeed::PickGold: return Panel().PickCellForGoldenCube();
        case EDeed::PickObstacle: return Panel().PickObstacle(false);
        case EDeed::Doom: ActivateEvil(EndlessStrikes, QuickCharge); return;
        default: break;
        }
        // The deeds left need a cell. Wake may come without one when no sleeping element was
        // found.
        if (!stuck.Target)
            return AwaitRest();
        const auto at = *stuck.Target;
        if (stuck.Deed != EDeed::GoldAt)
            return Panel().CastState(at, stuck.Deed == EDeed::Wake ? EElementState::GoodAwake
                                                                   : EElementState::NeutralSleep);
        // The target can be an occupied cell, since StuckCheck::Casing falls back on a spare
        // element; that one has to go before the cube comes.
        if (const auto element = Field().ElementAt(at))
            Common::CraftCommon::DestroyElement(element);
        Panel().CastGoldenCube(at);
    }
}
