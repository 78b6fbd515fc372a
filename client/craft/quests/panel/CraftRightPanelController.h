#pragma once

#include <functional>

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
    struct CraftQuestTypsCloud;
    struct CustomAnimation;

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
        Required<Image> FadeImageOn, FadeImageUnder, BlueTypsPanel, GoodCharacterCommentIco, EvilTurnLabel;
        Required<Object> TypsUI, DeathResounsPointersUI;
        Link<Object> EffectOn; // the screen's layer over the panel

        // Goals and result.
        Required<Text> BitTargetLabel;
        Required<Object> BigTargetList, SmallTargetList;
        Required<Image> ProgressBar, Prize1, Prize2;
        std::vector<Link<Image>> StarList;

        // Categories.
        Required<Text> ButtomCategoryLabel, HeroesText;
        Required<Object> HeroesButton, PerkButton, TimerButton, ArmorPartsButton;
        Required<Object> HeroPanel, PerkPanel, TimerPanel, ArmorPartsPanel;
        Required<Object> HeroList, PerkList, ElementListTransform, CentreElementListTransform;
        Required<Object> partsContentSlider, armorPartsUI, armorPartsTransform;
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
        Required<Image> ActionFire;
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
                     Prize2, StarList, ButtomCategoryLabel, HeroesText, HeroesButton, PerkButton, TimerButton,
                     ArmorPartsButton, HeroPanel, PerkPanel, TimerPanel, ArmorPartsPanel, HeroList, PerkList,
                     ElementListTransform, CentreElementListTransform, partsContentSlider, armorPartsUI,
                     armorPartsTransform, ElementStats, PerkInfo, PerkName, ElementDurability, ElementAnomality,
                     ElementWeight, TimeSlider, RestartText, GreenLine, YellowLine, SmallGreenLine, SmallYellowLine,
                     HealthLabel, ActionPanel, Action1, Action2, Action3, Action4, Action5, ActionButton, ActionFire,
                     EvilPositionOn, EvilPositionUnder, EvilPositionForPomehi, EvilCloud, EvilCloudText)
        OPERATIONS(&CraftRightPanelController::OnClickBigButtonSwitchPanelState,
                   &CraftRightPanelController::OnClickSmallButtonSwitchPanelState,
                   &CraftRightPanelController::OnClickChangePanelCategory,
                   &CraftRightPanelController::OnClickShowShieldProgress, &CraftRightPanelController::OnSliderMoveUp,
                   &CraftRightPanelController::OnClickShowActionPanel, &CraftRightPanelController::OnClickDoAction,
                   &CraftRightPanelController::SpeedUpEvil, &CraftRightPanelController::CompleteCraftArmor,
                   &CraftRightPanelController::OnClickOpenTyps)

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

        // ---- its lists ----

        void FillHeroes();
        void BuyHero(const Ref<BaseCraftHero>& hero, int id);
        bool IsLockHero() const; // the heroes that come for a time are resting
        void FillElements();
        void ElementAddedToReceipt(const std::string& name, int amount);
        void RefreshElementsCount();
        void OpenElementInformation(const std::string& id);
        void FillPerks();
        void OpenPerkInformation(const std::string& name);
        void UpdateHealthStats();

        // ---- goals ----

        bool CheckGoal(); // shows how far each is; true when all are met

        // ---- the good hero's magic ----

        void CheckBonuses(); // hides the actions that cannot be paid
        static bool IsHaveBonuses();
        void OnClickShowActionPanel();
        void ResetActionPanelState();
        void OnClickDoAction(ActionTypeE action);
        void CreateDeathReason(const std::vector<Position>& cells); // pointers, of which the player picks one
        void ClickDoActionOnGrid(Position cell);
        void ClearDeathReasonsPointers();
        void SendHammers(int amount);              // in blows
        void CastAt(Object& target, Action onEnd); // from the good hero's hand
        void CreateLineExplosive(Object& from, Object& to, Action onEnd);
        void PickCellForGoldenCube(Action onPicked);
        void PickObstacle(bool alsoShreddersAndMarks, Action onPicked);
        void SpeedUpEvil();

        // ---- tips ----

        void CheckTyps();
        void ShowTyps(const CraftQuestTyps& tip);
        const CraftQuestTypsCloud* CheckNextTyps() const;
        bool ForceShowTyps(const std::string& typName, bool showOnce); // false while another one is shown
        bool ShowText(const std::string& text);                        // the same with a cloud that says this
        void DestroyActiveTyp();
        void OnClickOpenTyps();
        bool IsTypShown() const;

        void OnWake() override;
        void OnFrame() override;

    private:
        void MovePanel(LeftPanelState state, Action onEnd, bool skiplook);
        void DropCover(float seconds, Action onEnd);
        void ShowCategoryButtons(bool isShown);
        void FillArmorParts();
        void Hire(const Ref<BaseCraftHero>& hero, int id);
        void BuyHeroDelay(float seconds);
        bool MeasureGoal(const CraftQuestGoals& goal, size_t goals);
        void RefreshGoalText(int goalid, const std::string& big, const std::string& small);
        void ShowCheckGoal(int goalid, bool isMet);
        Action EffectOf(ActionTypeE action, Action pay);
        void SlideActions(bool isOut);
        bool ShowNextTyp();
        void ScatterObstacles();
        void MakeRoomForBoard();

        int hiredUntil_ = 0; // the timer of a hero who was hired here, until the server has told its own
        int shownWait_ = 0;
        bool isScattered_ = false;
    };
}
