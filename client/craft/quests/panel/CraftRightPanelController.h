#pragma once

#include <functional>
#include <span>

#include "client/craft/animation/CustomAnimation.h"
#include "common/craft/Element.h"
#include "common/craft/Position.h"
#include "platform/interface/Button.h"
#include "platform/interface/Slider.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    struct BaseCraftHero;
}

namespace Trelvane::Client
{
    struct CraftQuestBuyHero;
    struct CraftQuestGoals;
    struct CraftQuestTyps;

    ENUM(LeftPanelState, int, None, FullClose, FullOpenCoverUp, FullOpenCoverdown, Lock)
    ENUM(EvilActions, int, EvilSleep, EvilAppear, EvilAngry, EvilCharge)
    ENUM(EPanelCategory, int, Perks, Heroes, Timer, ArmorParts)
    ENUM(ActionTypeE, int, SpawnRandomGold, DestroyBlock, ActivateRandom, SendHammers, AddArmorHP)

    // The panel beside the craft board. On its cover stand the goals, the good hero with his magic, and the evil
    // character; below the cover lie the perks, the heroes for hire, the turning back of time and the armour parts.
    // It also chooses the tips.
    struct CraftRightPanelController : Component
    {
        using Action = std::function<void()>;

        static constexpr int HammersInABlow = 3;
        static constexpr const char* Heroes = "Craft/Quests/Heroes/"; // their pictures

        static inline Link<CraftRightPanelController> I;

        LeftPanelState CurState = LeftPanelState::None, PrevState = LeftPanelState::None;
        bool IsFieldHided = false;
        bool IsFieldBig = false; // the board reaches below the panel
        bool IsFirstAppear = false;
        bool IsActiveFinishButton = false; // set by the board
        bool IsShowTypsAvalible = false;   // the good hero has come
        bool IsActionPanelShow = false;
        int maxElementInfoCount = 4;

        Required<Rectangle> Cover, Back;
        Required<Object> FinishReceptButton, TargetPanel, LabelPanel;
        Required<Object> Header, Tray; // the buttons that move it; the elements to drag
        Required<Button> StoryButton;
        Required<Image> FadeImageOn, FadeImageUnder, BlueTypsPanel, GoodCharacterCommentIco, EvilTurnLabel;
        Required<Object> TypsUI, DeathResounsPointersUI;
        Link<Object> EffectOn; // the screen's layer over the panel

        // Goals and result.
        Required<Text> BitTargetLabel;
        Required<Object> BigTargetList, SmallTargetList;
        Required<Image> ProgressBar, Prize1;
        Required<Object> QuestProgress; // holds those two and the stars
        std::vector<Link<Image>> StarList;

        // Categories.
        Required<Text> ButtomCategoryLabel, HeroesText;
        Required<Object> HeroesButton, PerkButton, TimerButton, ArmorPartsButton;
        Required<Object> HeroPanel, PerkPanel, TimerPanel, ArmorPartsPanel;
        Required<Object> HeroList, PerkList, ElementListTransform, CentreElementListTransform;
        Required<Object> partsContentSlider, armorPartsUI, armorPartsTransform, NoArmorParts;
        Required<Object> ElementStats;
        Required<Text> PerkInfo, PerkName, ElementDurability, ElementAnomality, ElementWeight;
        Required<Slider> TimeSlider;
        Required<Text> RestartText;
        std::vector<Link<CraftQuestBuyHero>> heroList; // those that the player's level allows
        Tween ChooseHeroTween;

        // The good hero.
        Required<Image> GreenLine, YellowLine, SmallGreenLine, SmallYellowLine;
        Required<Text> HealthLabel;
        Required<Object> ActionPanel, Action1, Action2, Action3, Action4, Action5;
        Required<Button> ActionButton;
        Required<CustomAnimation> ActionFire;
        Required<Object> PickCloud; // asks the player to pick a cell
        Required<Text> PickText;
        Action OnSelectCell; // what the next picked cell is for
        Position posSelectCell;

        // The evil one.
        EvilActions EvilState = EvilActions::EvilSleep;
        RoutineLink EvilAppear;
        Tween EvilFillTweener;
        Required<Object> EvilPositionOn, EvilPositionUnder, EvilPositionForPomehi, EvilCloud;
        Required<Text> EvilCloudText;
        Link<CustomAnimation> EvilHeroLeft;

        Link<CraftQuestTyps> ActiveTyp;

        FIELDS_AFTER(Component, maxElementInfoCount, Cover, Back, FinishReceptButton, TargetPanel, LabelPanel,
                     FadeImageOn, FadeImageUnder, BlueTypsPanel, GoodCharacterCommentIco, EvilTurnLabel, TypsUI,
                     DeathResounsPointersUI, BitTargetLabel, BigTargetList, SmallTargetList, ProgressBar, Prize1,
                     QuestProgress, Header, Tray, StoryButton, NoArmorParts, PickCloud, PickText, StarList,
                     ButtomCategoryLabel, HeroesText, HeroesButton, PerkButton, TimerButton, ArmorPartsButton,
                     HeroPanel, PerkPanel, TimerPanel, ArmorPartsPanel, HeroList, PerkList, ElementListTransform,
                     CentreElementListTransform, partsContentSlider, armorPartsUI, armorPartsTransform, ElementStats,
                     PerkInfo, PerkName, ElementDurability, ElementAnomality, ElementWeight, TimeSlider, RestartText,
                     GreenLine, YellowLine, SmallGreenLine, SmallYellowLine, HealthLabel, ActionPanel, Action1, Action2,
                     Action3, Action4, Action5, ActionButton, ActionFire, EvilPositionOn, EvilPositionUnder,
                     EvilPositionForPomehi, EvilCloud, EvilCloudText)
        OPERATIONS(&CraftRightPanelController::OnClickBigButtonSwitchPanelState,
                   &CraftRightPanelController::OnClickSmallButtonSwitchPanelState,
                   &CraftRightPanelController::OnClickChangePanelCategory,
                   &CraftRightPanelController::OnClickShowShieldProgress, &CraftRightPanelController::OnSliderMoveUp,
                   &CraftRightPanelController::OnClickShowActionPanel, &CraftRightPanelController::OnClickDoAction,
                   &CraftRightPanelController::SpeedUpEvil, &CraftRightPanelController::CompleteCraftArmor,
                   &CraftRightPanelController::OnClickOpenTyps, &CraftRightPanelController::OnClickBesideTyp)

        // ---- the panel ----

        void Init();
        // Nothing happens while it is locked or a tip is shown, unless skipLock.
        void SwitchPanelState(LeftPanelState state, Action onEnd = nullptr, bool skipLock = false);
        void OnClickBigButtonSwitchPanelState();
        void OnClickSmallButtonSwitchPanelState();
        void ChangePanelCategory(EPanelCategory type);
        void OnClickChangePanelCategory(EPanelCategory type);
        void RefreshEvilPosition();
        void GoodHeroFirstAppear();
        void HideField();
        void ShowField();
        void OnClickShowShieldProgress();
        void OnSliderMoveUp(bool isUp);
        void CompleteCraftArmor();
        void Withdraw(); // for the result

        // ---- its lists ----

        void FillHeroes();
        void BuyHero(const Ref<BaseCraftHero>& hero, int id);
        bool IsLockHero() const; // the heroes that come for a time are resting
        void StopChooseHero();
        void FillElements();
        void ElementAddedToReceipt(const std::string& name, int amount);
        void RefreshElementsCount();
        void OpenElementInformation(const std::string& id);
        void FillPerks();
        void OpenPerkInformation(const std::string& name);
        void UpdateHealthStats();

        // ---- goals ----

        void ShowGoals(std::span<const Ref<CraftQuestGoals>> goals);
        void FillTargets(); // of an armour
        bool CheckGoal();   // shows how far each is; true when all are met

        // ---- the good hero's magic ----

        void CheckBonuses(); // hides the actions that cannot be paid
        static bool IsHaveBonuses();
        void OnClickShowActionPanel();
        void ResetActionPanelState();
        void OnClickDoAction(ActionTypeE action);
        void CreateDeathReason(const std::vector<Position>& cells); // pointers, of which the player picks one
        void ClickDoActionOnGrid(Position cell);
        void ClearDeathReasonsPointers();
        void SendHammers(int amount); // in blows
        void CastGoldenCube(Position at);
        void CastState(Position at, EElementState state);
        void CreateLineExplosive(Object& from, Object& to, Action onEnd);
        void PickCellForGoldenCube();
        void PickObstacle(bool alsoShreddersAndMarks);
        bool IsMagicUnderWay() const { return settle_ != nullptr; } // from the click until it lands
        void SpeedUpEvil();

        // ---- tips ----

        void CheckTyps();
        void ShowTyps(const CraftQuestTyps& tip);
        bool ForceShowTyps(const std::string& typName, bool showOnce); // false while another one is shown
        bool ShowText(const std::string& text);                        // the same with a cloud that says this
        void DestroyActiveTyp();
        void DropTyps(); // and none follows
        void ShowTypPlace(bool isInCenter, bool isDocked);
        void OnClickOpenTyps();
        void OnClickBesideTyp();
        bool IsTypShown() const;

        void OnWake() override;
        void OnFrame() override;

    private:
        void BringGoodHero();
        void FillArmorParts();
        void Hire(const Ref<BaseCraftHero>& hero, int id);
        void BuyHeroDelay(float seconds);
        static void RefreshGoalText(Object& list, const CraftQuestGoals& goal, const std::string& text);
        std::array<Object*, 5> Actions() const;
        Action EffectOf(ActionTypeE action);
        void Settle(bool hasHit);
        void HidePointers();
        void ShowPickCloud();
        void SlideActions(bool isOut);
        void Pick(std::function<std::vector<Position>()> cells, const char* request, Action cast);
        void PointAtCells(Action onSelect);
        void RefreshPick();
        // `hit` answers false when what it was meant for is gone; `landed` follows whatever has become of the board.
        void CastAt(Position at, std::function<bool()> hit, Action landed = nullptr);
        bool CheckNextTyps();
        void ScatterObstacles();
        void MakeRoomForBoard();

        std::function<std::vector<Position>()> pickableCells_;
        Tween slides_[2]; // of the back and of the cover
        int shownWait_ = 0;
        bool isHiring_ = false;
        std::function<void(bool hasHit)> settle_; // pays for the magic that is under way, or lets it be
        bool isScattered_ = false;
    };
}
