#pragma once

#include <functional>

#include "client/ui/Attention.h"
#include "client/ui/world/Situation.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EBonusGroup : int;
    enum class EBuildingGroup : int;
    enum class ECameraMode : int;
    enum class ECodex : int;
    enum class ECurrency : int;
    enum class EDefeat : int;
    enum class EMob : int;
    enum class ESubScreen : int;
    struct Building;
    struct Daylik;
    struct DaylikAction;
    struct DayReport;
    struct DialogCommand;
    struct InfoMessage;
    struct Lootbox;
    struct LootboxInfo;
    struct PlayerAchivement;
    struct VictoryPrize;
}

namespace Trelvane::Platform
{
    class Joystick;
}

namespace Trelvane::Client
{
    enum class MapStatus : int;

    struct ArtBonusesController;
    struct BattleAttackController;
    struct BuildButtonsController;
    struct BuildQuickController;
    struct CharacterChange;
    struct ChatController;
    struct CurrenciesGroupController;
    struct NearCameraController;
    struct NotificationController;
    struct PlayerBarController;
    struct ReportUIController;
    struct SimpleAnimator;
    struct TargetGroupController;
    struct TaskMapControllerBig;
    struct TaskMapQuestControllerSingle;
    struct TerraDataBehaviour;
    struct TerraUIConquestController;

    // The screen of the 3D world: the displays around it, its modes, and the one window that is open over it.
    struct UIPlayController : Component
    {
        using Action = std::function<void()>;
        using CollectedPrize = std::pair<VictoryPrize, Vector3>; // and where its card lies

        static constexpr float DopDelay = 3;     // quiet seconds on the plain page before something pops up
        static constexpr float MinNaklon = 0.2f; // with less gravity along both edges the device lies flat

        static inline Link<UIPlayController> I;
        static inline bool IsHorisontal = true;
        static inline bool IsTurned = false; // upright within a wide screen: the device was turned, not its picture

        // Frame and windows.
        Required<Rectangle> MainCanvas; // its windows
        Required<Rectangle> OuterRoot, HorisontalRoot;
        Required<Object> Blocker; // behind the window: the world takes no touches
        Required<Object> CenterCloseButton;
        Required<Image> Fader, Borders;
        Required<CurrenciesGroupController> CurrenciesGroup;
        Required<NotificationController> Notification, NotificationAchiv;

        // What slides away for a window.
        Required<Object> TopGroup, TopLeftGroup, TopRightGroup, MenuAndResourcesGroup, TaskInformer, AutoRunGroup;
        Required<Rectangle> UserAvatarGroup, BottomGroup;
        Required<Object> CategoryButtonsGroup;
        Required<Transform> SubCategories;
        Required<Object> ShopSubCategoryes, DeliverySubCategoryes, BuildingsSubCategoryes, ProgressSubCategoryes;

        // Panels.
        Link<PlayerBarController> PlayerBar;
        Link<TargetGroupController> TargetGroup;
        Link<TerraUIConquestController> TerraConquest;
        Link<Object> Away; // what his other heroes do
        Required<Client::NearCameraController> NearCameraController;
        Required<Platform::Joystick> Joystick;
        Link<Client::BattleAttackController> BattleAttackController;
        Link<Object> CraftWeapon;
        Link<ArtBonusesController> ArtBonuses;
        Link<BuildQuickController> BuildQuick;
        Link<BuildButtonsController> BuildButtons;

        // Buttons and counters.
        Required<Object> CameraButton, ShopButton, DeliveryButton, MailButton, BuildingsButton, ProgressTreeButton,
            ShowInnerUIButton, Kristal, GoldPanel, CrystalsPanel;
        Required<Button> ShopButtonOperations, TurnirButton, ShowShopsButton, ShopButtonElements, ShopButtonCollections,
            ShopButtonAllies, ShopButtonDrons, ShopButtonPremium, ShopButtonRestore, ShopButtonCapsules,
            ShopButtonUpgrades, ShopButtonDefence, LootButton;
        Required<SimpleAnimator> LootAnimation;
        Required<Text> DaysText, GoldCount, CrystalsCount;
        Required<Image> CameraImage;
        Required<Object> VictroryCollectRoot;
        std::vector<Link<Image>> VictroryCollectImages; // the first is the pattern of further ones
        Required<Object> Printer;
        float PrinterScale = 0.6f;
        float OtherShowSpeed = 0.3f, OtherShowSpeed2 = 0.3f; // seconds of the two moves by which the top comes back

        FIELDS_AFTER(Component, MainCanvas, OuterRoot, HorisontalRoot, Blocker, CenterCloseButton, Fader, Borders,
                     CurrenciesGroup, Notification, NotificationAchiv, TopGroup, TopLeftGroup, TopRightGroup,
                     MenuAndResourcesGroup, TaskInformer, AutoRunGroup, UserAvatarGroup, BottomGroup,
                     CategoryButtonsGroup, SubCategories, ShopSubCategoryes, DeliverySubCategoryes,
                     BuildingsSubCategoryes, ProgressSubCategoryes, PlayerBar, TargetGroup, TerraConquest, Away,
                     NearCameraController, Joystick, BattleAttackController, CraftWeapon, ArtBonuses, BuildQuick,
                     BuildButtons, CameraButton, ShopButton, DeliveryButton, MailButton, BuildingsButton,
                     ProgressTreeButton, ShowInnerUIButton, Kristal, GoldPanel, CrystalsPanel, ShopButtonOperations,
                     TurnirButton, ShowShopsButton, ShopButtonElements, ShopButtonCollections, ShopButtonAllies,
                     ShopButtonDrons, ShopButtonPremium, ShopButtonRestore, ShopButtonCapsules, ShopButtonUpgrades,
                     ShopButtonDefence, LootButton, LootAnimation, DaysText, GoldCount, CrystalsCount, CameraImage,
                     VictroryCollectRoot, VictroryCollectImages, Printer, PrinterScale, OtherShowSpeed, OtherShowSpeed2)
        OPERATIONS(&UIPlayController::CloseCurrentUI, &UIPlayController::KristallButtonClick,
                   &UIPlayController::OnChangerClick, &UIPlayController::ShowInnerUI,
                   &UIPlayController::OnShowChatClick, &UIPlayController::ShowShopWithCategory,
                   &UIPlayController::OnShopSubCategoryClick, &UIPlayController::OnLifeClick,
                   &UIPlayController::OnCapsuleLandButtonClick, &UIPlayController::SoundOnOff,
                   &UIPlayController::OnOffPlayerInfoPanel, &UIPlayController::ShowMainTarget,
                   &UIPlayController::LeaveAutoRun)

        bool IsDaylikOpenFromAchiver = false;
        Link<Object> PrinterInst; // while it is shown

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;
        void OnFrame() override;
        void OnDestroy() override;

        // ---- the one window (UIPlayController.cpp) ----

        Object* CurrentUI() const { return currentUI_; } // one that is hiding still counts

        void ShowWindow(ESubScreen type, Object& window, Action onShowFinished = nullptr);   // the usual way
        void AnimateShowUI(Object* target, Action onShowFinished, float timeMultiplier = 1); // beside slot and page
        void Show(Object& window, Object* row, Action onShowFinished);
        void HideUI(bool closeWindow, bool showCloser); // for windows that cover the world by themselves
        void CloseCurrentUI();                          // back to the plain page, or to the battle
        void CloseVictoryUI();
        static bool CanOpenTasks();

        void ShowCloser(bool show); // for what has hidden the others
        void HideCategoryesAndShowSub(Object* row);
        void ShowSubCatigories(bool show, float time);
        void ShowShops();
        void ShowShops(bool show);

        // ---- pop-ups, dialogs and notices (UIPlayPopups.cpp) ----

        // By Attention, for a window that opens by itself.
        static inline auto& ShowQueue = Attention::Waiting;
        static void ShowDelay(Action show) { Attention::Await(EGuest::Window, std::move(show)); }
        static bool CanNotShow() { return !Attention::MayCome(EGuest::Window); }
        static void ShowDelayClearQueue() { ShowQueue.clear(); }

        void PutOffNews(); // the banners, until the next quiet moment

        static void ShowNotification(const std::string& message, EMob from);
        static void ShowNotification(const InfoMessage& message);
        static void ShowNotification(ECodex codex);
        static void ShowNotification(const PlayerAchivement& achivement);
        static void ShowMainDaylik();
        static void ShowSelectedDaylikMessage();

        void ShowMainTarget();
        ReportUIController* ShowReport(const DayReport& report);
        void ShowChange(const CharacterChange& change);
        void KristallButtonClick();
        TaskMapControllerBig* OpenTaskMap(MapStatus status);
        TaskMapControllerBig* OpenTaskMap();
        void ShowDialog(std::function<void(TaskMapQuestControllerSingle&)> onOpen);
        void ShowDialog(const Ref<Daylik>& daylik, bool fromAchiver);
        void ShowDialog(const std::string& dialog);
        void ShowDialog(ECodex codex);
        void ShowDialog(const DialogCommand& dialog);
        void ShowCodex();
        void ShowDialogOrTryFinish(const Ref<Daylik>& daylik);
        void OpenDaylik(const DaylikAction& action);

        // ---- shop pages and building menus (UIPlayPages.cpp) ----

        static bool HasPage(ESubScreen page);       // its window is among the assets
        void ShowShopWithCategory(ESubScreen page); // opens any of them
        void OnShopSubCategoryClick(ESubScreen page);
        void ShowShop(); // the window of the present page
        void ShowShopBonus(EBonus bonus, EBonusGroup group);
        void ShowShopCollections(int level);
        void OnShopRescueCapsulesClick();
        void ShowCapsules(EBuildingGroup group);
        void ShowElements();
        void ShowElementsForFlag(const Ref<Building>& flag);

        // Uses one of a bonus; a player who has none is shown where to get it.
        bool DoUskor(EBonus bonus, const Action& onOk, bool sounded);
        bool DoUskor(EBonus bonus, int dopId, const Action& onOk, bool sounded);
        static void Buy(ECurrency resource, int count);
        void OnLifeClick();

        // ---- modes, camera and layout (UIPlayModes.cpp) ----

        void SetNormalMode();
        void SetBattleMode();
        void SetBuildingMode(bool tactic);
        void SetBuildingModeFull(bool tactic);

        void SetCameraMode(ECameraMode mode);
        void SetCameraModeAndSave(ECameraMode mode);
        void OnChangerClick();
        static bool IsOnlyFollowMode();

        void SetScreenOrientation(bool horisontal);
        void NearMode(bool on);

        // While the hero runs by himself, most of the displays are gone.
        void HideUiMode(); // as the options say
        void HideUiMode(float delay);
        void HideUiMode(bool show); // with the displays the autopilot ends, without them it begins
        void HideUiModeTryShow(Object& target);
        void HideUiModeShowRight();
        void HideUiModeShow(Object& part, float hideDelay);
        void LeaveAutoRun();

        // ---- counters, buttons and rewards (UIPlayHud.cpp) ----

        void TutorialHideInterface();
        void ShowDays();
        void OnLootbox(int count); // how many he has yet to open
        void OnLootbox(const LootboxInfo& box);
        void Show(const LootboxInfo& box);
        void ShowDefeat(EDefeat defeat);
        void ShowVictory(const Ref<Lootbox>& prizes); // of any open box, also of a lost fight; once they can be shown
        void AnimatePrizeCollect(const std::vector<CollectedPrize>& items);
        void OnCapsuleLandButtonClick();
        void OnOffPlayerInfoPanel();
        void SoundOnOff();
        void FadeScreen(Color end, float time);

        // ---- chat and hero menu (UIPlayMenus.cpp) ----

        void OnShowChatClick();
        void OnSwowChatArmor();
        void AfterChatHide();
        void ShowInnerUI();
        Routine ShowPrinter(Action onShow);

    private:
        void HideCurrentUIAndShowNew(Object* newUI, Action onShowFinished = nullptr); // none only hides
        void CloseCurrentUIWhithoutShowOthers();
        void SettleWindows();
        void ShowOverlay(Object& panel);

        // The displays. Called from outside, some of these would leave `arranged_` wrong.
        void Arrange();
        void ArrangeTop(bool isShown);
        void ArrangeMenu(bool hasRoom, bool isMoved);
        void ArrangeChat();
        void Lend(EDisplay group);
        void HideOthers();
        void ShowOthers();
        void ShowBottomGroup();
        void HideBottomGroup();
        void ShowCategoryButtons();
        void SubCategoryesSetActiveFalse();
        void ShowTutorialParts();

        void ShowShopWithCategoryClickFunction(ESubScreen page);
        void ShowBuilds(EBuildingGroup group);
        void ShowBuilds(Object& window);
        void ShowBuildingsPage(ESubScreen page);
        void ShowRestorePage();

        void SetBattleModeForce();
        void LeaveBattle();
        void HideGrid();
        void OnChangeMode();

        void ScreenOrientationGiroscope();
        void ScreenOrientationAuto();
        void OnScreenOrientationAuto(bool horisontal);
        void ScreenOrientationSetActive(bool horisontal);

        void OnUpdateCurrencies();
        void ShowCrystal();
        void OnUpdateProfile();
        void HideVictroryCollectRoot();
        void OnNewTerraInBattle(TerraDataBehaviour& terra);
        static void ShowPersonsInfo();

        void AfterChat(Action open);
        void OpenChat(void (ChatController::*show)());
        void DoOpen(Action then);
        void ShowInnerUIProcedure();
        void OpenHeroMenu();

        Link<Object> currentUI_;
        Situation situation_;
        EDisplay arranged_ = EDisplay::None; // as they stand
        FrameSkiper second_{1};
        bool isUIShow_ = false;
        bool isShowShops_ = false;
        bool isChatComing_ = false;
        bool isMenuOpening_ = false;
        bool lastTutor_ = false;
        bool isScreenWide_ = true; // as it was seen last
    };
}
