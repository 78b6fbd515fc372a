#include "client/craft/quests/panel/CraftRightPanelController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftRightPanelController)

    void CraftRightPanelController::Init()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::SwitchPanelState(LeftPanelState, Action, bool)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OnClickBigButtonSwitchPanelState()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OnClickSmallButtonSwitchPanelState()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::ChangePanelCategory(EPanelCategory)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OnClickChangePanelCategory(EPanelCategory)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::RefreshEvilPosition()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::GoodHeroFirstAppear()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::HideField()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::ShowField()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OnClickShowShieldProgress()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OnSliderMoveUp(bool)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::CompleteCraftArmor()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::FillHeroes()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::BuyHero(const Ref<BaseCraftHero>&, int)
    {
        NOT_BUILT;
    }

    bool CraftRightPanelController::IsLockHero() const
    {
        NOT_BUILT_VALUE;
    }

    void CraftRightPanelController::FillElements()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::ElementAddedToReceipt(const std::string&, int)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::RefreshElementsCount()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OpenElementInformation(const std::string&)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::FillPerks()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OpenPerkInformation(const std::string&)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::UpdateHealthStats()
    {
        NOT_BUILT;
    }

    bool CraftRightPanelController::CheckGoal()
    {
        NOT_BUILT_VALUE;
    }

    void CraftRightPanelController::CheckBonuses()
    {
        NOT_BUILT;
    }

    bool CraftRightPanelController::IsHaveBonuses()
    {
        NOT_BUILT_VALUE;
    }

    void CraftRightPanelController::OnClickShowActionPanel()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::ResetActionPanelState()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OnClickDoAction(ActionTypeE)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::CreateDeathReason(const std::vector<Position>&)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::ClickDoActionOnGrid(Position)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::ClearDeathReasonsPointers()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::SendHammers(int)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::CastAt(Object&, Action)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::CreateLineExplosive(Object&, Object&, Action)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::PickCellForGoldenCube(Action)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::PickObstacle(bool, Action)
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::SpeedUpEvil()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::CheckTyps()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::ShowTyps(const CraftQuestTyps&)
    {
        NOT_BUILT;
    }

    const CraftQuestTypsCloud* CraftRightPanelController::CheckNextTyps() const
    {
        NOT_BUILT_VALUE;
    }

    bool CraftRightPanelController::ForceShowTyps(const std::string&, bool)
    {
        NOT_BUILT_VALUE;
    }

    bool CraftRightPanelController::ShowText(const std::string&)
    {
        NOT_BUILT_VALUE;
    }

    void CraftRightPanelController::DestroyActiveTyp()
    {
        NOT_BUILT;
    }

    void CraftRightPanelController::OnClickOpenTyps()
    {
        NOT_BUILT;
    }

    bool CraftRightPanelController::IsTypShown() const
    {
        NOT_BUILT_VALUE;
    }

    void CraftRightPanelController::OnWake()
    {
        I = this;
    }

    void CraftRightPanelController::OnFrame() {}
}
