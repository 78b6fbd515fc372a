#include "client/ui/world/UIPlayController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "common/player/rewards/VictoryPrize.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Client
{
    RECORDS(UIPlayController)

    void UIPlayController::OnWake()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnEnable()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnStart()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnFrame()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowWindow(ESubScreen, Object&, Action)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideCurrentUIAndShowNew(Object*, Action)
    {
        NOT_BUILT;
    }

    void UIPlayController::AnimateShowUI(Object*, Action, float)
    {
        NOT_BUILT;
    }

    void UIPlayController::Show(Object&, Object*, Action)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUI(bool, bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::CloseCurrentUI()
    {
        NOT_BUILT;
    }

    void UIPlayController::CloseCurrentUIWhithoutShowOthers()
    {
        NOT_BUILT;
    }

    void UIPlayController::CloseVictoryUI()
    {
        NOT_BUILT;
    }

    bool UIPlayController::CanOpenTasks()
    {
        NOT_BUILT_VALUE;
    }

    void UIPlayController::HideOthers()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowOthers()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowBottomGroup()
    {
        NOT_BUILT;
    }

    void UIPlayController::HideBottomGroup()
    {
        NOT_BUILT;
    }

    void UIPlayController::HideCategoryesAndShowSub(Object*)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowCategoryButtons()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowSubCatigories(bool, float)
    {
        NOT_BUILT;
    }

    void UIPlayController::SubCategoryesSetActiveFalse()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShops()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShops(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDelay(Action)
    {
        NOT_BUILT;
    }

    bool UIPlayController::CanNotShow()
    {
        NOT_BUILT_VALUE;
    }

    void UIPlayController::TryShowNext()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDelayClearQueue()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(const std::string&, EMob)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(const InfoMessage&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(ECodex)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(const PlayerAchivement&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowMainDaylik()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowSelectedDaylikMessage()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowMainTarget()
    {
        NOT_BUILT;
    }

    ReportUIController* UIPlayController::ShowReport(const DayReport&)
    {
        NOT_BUILT_VALUE;
    }

    void UIPlayController::ShowChange(const CharacterChange&)
    {
        NOT_BUILT;
    }

    void UIPlayController::KristallButtonClick()
    {
        NOT_BUILT;
    }

    TaskMapControllerBig* UIPlayController::OpenTaskMap(MapStatus)
    {
        NOT_BUILT_VALUE;
    }

    TaskMapControllerBig* UIPlayController::OpenTaskMap()
    {
        NOT_BUILT_VALUE;
    }

    void UIPlayController::ShowDialog(std::function<void(TaskMapQuestControllerSingle&)>)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialog(const Ref<Daylik>&, bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialog(const std::string&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialog(ECodex)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialog(const DialogCommand&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowCodex()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialogDelay(const DialogCommand&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialogOrTryFinish(const Ref<Daylik>&)
    {
        NOT_BUILT;
    }

    void UIPlayController::OpenDaylik(const DaylikAction&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShopWithCategory(ESubScreen)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnShopSubCategoryClick(ESubScreen)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShopWithCategoryClickFunction(ESubScreen)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShop()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShopBonus(EBonus, EBonusGroup)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShopCollections(int)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnShopRescueCapsulesClick()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowBuilds(EBuildingGroup)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowBuilds(Object&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowCapsules(EBuildingGroup)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowElements()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowElementsForFlag(const Ref<Building>&)
    {
        NOT_BUILT;
    }

    bool UIPlayController::DoUskor(EBonus, const Action&, bool)
    {
        NOT_BUILT_VALUE;
    }

    bool UIPlayController::DoUskor(EBonus, int, const Action&, bool)
    {
        NOT_BUILT_VALUE;
    }

    void UIPlayController::Buy(ECurrency, int)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnLifeClick()
    {
        NOT_BUILT;
    }

    void UIPlayController::SetNormalMode()
    {
        NOT_BUILT;
    }

    void UIPlayController::SetBattleMode()
    {
        NOT_BUILT;
    }

    void UIPlayController::SetBattleModeForce()
    {
        NOT_BUILT;
    }

    void UIPlayController::SetBuildingMode(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::SetBuildingModeFull(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideGrid()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnChangeMode()
    {
        NOT_BUILT;
    }

    void UIPlayController::SetCameraMode(ECameraMode)
    {
        NOT_BUILT;
    }

    void UIPlayController::SetCameraModeAndSave(ECameraMode)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnChangerClick()
    {
        NOT_BUILT;
    }

    bool UIPlayController::IsOnlyFollowMode()
    {
        NOT_BUILT_VALUE;
    }

    void UIPlayController::SetScreenOrientation(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::ScreenOrientationGiroscope()
    {
        NOT_BUILT;
    }

    void UIPlayController::ScreenOrientationAuto()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnScreenOrientationAuto(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::ScreenOrientationSetActive(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::NearMode(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUiMode()
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUiMode(float)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUiMode(bool)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUiModeTryShow(Object&)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUiModeShowRight()
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUiModeShow(Object&, float)
    {
        NOT_BUILT;
    }

    void UIPlayController::LeaveAutoRun()
    {
        NOT_BUILT;
    }

    void UIPlayController::TutorialHideInterface()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnUpdateCurrencies()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDays()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowCrystal()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnUpdateProfile()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnLootbox(int)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnLootbox(const LootboxInfo&)
    {
        NOT_BUILT;
    }

    void UIPlayController::Show(const LootboxInfo&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDefeat(EDefeat)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowVictory(const Ref<Lootbox>&)
    {
        NOT_BUILT;
    }

    void UIPlayController::AnimatePrizeCollect(const std::vector<CollectedPrize>&)
    {
        NOT_BUILT;
    }

    void UIPlayController::HideVictroryCollectRoot()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnNewTerraInBattle(TerraDataBehaviour&)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnCapsuleLandButtonClick()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnOffPlayerInfoPanel()
    {
        NOT_BUILT;
    }

    void UIPlayController::SoundOnOff()
    {
        NOT_BUILT;
    }

    void UIPlayController::FadeScreen(Color, float)
    {
        NOT_BUILT;
    }

    void UIPlayController::DoOpen(Action)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnShowChatClick()
    {
        NOT_BUILT;
    }

    void UIPlayController::OnSwowChatArmor()
    {
        NOT_BUILT;
    }

    Tween UIPlayController::AfterChatHide()
    {
        NOT_BUILT_VALUE;
    }

    void UIPlayController::ShowInnerUI()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowInnerUIProcedure()
    {
        NOT_BUILT;
    }

    Routine UIPlayController::OpenHeroMenu()
    {
        NOT_BUILT;
        co_return;
    }

    Routine UIPlayController::ShowPrinter(Action)
    {
        NOT_BUILT;
        co_return;
    }
}
