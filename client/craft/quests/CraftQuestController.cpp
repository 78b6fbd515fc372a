#include "client/craft/quests/CraftQuestController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestController)

    void CraftQuestController::Init(const Ref<BaseQuestReciept>&)
    {
        NOT_BUILT;
    }

    void CraftQuestController::NextSmallStage(int, bool)
    {
        NOT_BUILT;
    }

    void CraftQuestController::InitBackground()
    {
        NOT_BUILT;
    }

    void CraftQuestController::InitGoals()
    {
        NOT_BUILT;
    }

    void CraftQuestController::CheckQuest()
    {
        NOT_BUILT;
    }

    void CraftQuestController::CompleteQuest(BaseQuestReciept&)
    {
        NOT_BUILT;
    }

    void CraftQuestController::RestartLevel(bool)
    {
        NOT_BUILT;
    }

    void CraftQuestController::Revive()
    {
        NOT_BUILT;
    }

    bool CraftQuestController::IsLastStage() const
    {
        NOT_BUILT_VALUE;
    }

    bool CraftQuestController::IsPuzzle() const
    {
        NOT_BUILT_VALUE;
    }

    void CraftQuestController::EndQuest(const CraftResult&)
    {
        NOT_BUILT;
    }

    void CraftQuestController::EndPuzzleReciept(bool)
    {
        NOT_BUILT;
    }

    void CraftQuestController::OnGetTopList(const CraftRecieptTopList&)
    {
        NOT_BUILT;
    }

    void CraftQuestController::PlayStageResoultPrizeAnimation(int)
    {
        NOT_BUILT;
    }

    void CraftQuestController::PlayCharacterWinAnimation()
    {
        NOT_BUILT;
    }

    void CraftQuestController::_CalculateEvil()
    {
        NOT_BUILT;
    }

    bool CraftQuestController::MakeDeathResolution(const Scan&)
    {
        NOT_BUILT_VALUE;
    }

    bool CraftQuestController::ActivateEvil(int, int)
    {
        NOT_BUILT_VALUE;
    }

    void CraftQuestController::SpeedUpEvil()
    {
        NOT_BUILT;
    }

    void CraftQuestController::StopEvil()
    {
        NOT_BUILT;
    }

    void CraftQuestController::GoodHeroTakeDamage()
    {
        NOT_BUILT;
    }

    void CraftQuestController::OpenBuyHeroPanelIfNeeded(int)
    {
        NOT_BUILT;
    }

    Object* CraftQuestController::ChooseSiutableHero(int)
    {
        NOT_BUILT_VALUE;
    }

    void CraftQuestController::ForceHammers()
    {
        NOT_BUILT;
    }

    ElementCover* CraftQuestController::GetRandomElement()
    {
        NOT_BUILT_VALUE;
    }

    void CraftQuestController::DoMagicGoodAwake(ElementCover&)
    {
        NOT_BUILT;
    }

    void CraftQuestController::OnWake()
    {
        I = this;
    }

    void CraftQuestController::OnFrame() {}
}
