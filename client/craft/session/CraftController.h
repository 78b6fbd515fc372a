#pragma once

#include "client/craft/board/BoardField.h"
#include "client/craft/board/s_statInfo.h"
#include "client/craft/session/UILinks.h"
#include "common/craft/EndRecieptTypeE.h"
#include "platform/interface/Blur.h"

namespace Trelvane::Common
{
    enum class EScreen : int;
    enum class ESubScreen : int;
    struct CraftResult;
}

namespace Trelvane::Client
{
    struct CraftPerksPanel;
    struct CraftQuestController;
    struct CraftRightPanelController;
    struct NavigationTopPanelController;
    struct s_BubblePanel;
    struct s_PowerShow;

    // The craft screen: a board that is seen, heard and touched, from its opening to its result or the way out.
    // Places are in the world unless they are cells.
    struct CraftController : Component, Board
    {
        using Action = std::function<void()>;

        static constexpr float NavMenuY = 350; // where the top bar goes
        static constexpr int Refund = 300;     // of the fee, for a board that was not touched

        static inline Link<CraftController> I;

        Required<BoardField> Field;
        Required<Object> CraftUI;           // the side panel and the quest layer are put here
        Required<Image> Curtain;            // in front of all until the board is there
        Required<Image> Blur;               // dims the field; a tap on it counts as one on a cell
        Required<Platform::Blur> BlurCover; // over the board, while something before it matters more
        Required<CraftPerksPanel> PerksInf;
        Required<s_BubblePanel> Gauge;
        Link<CustomAnimation> PreStartAnimation;

        Required<s_statInfo> CommonInf, DurabilityInf, BlueInf, RedInf, YellowInf, SlotsInf, CasinInf, AnamalityInf,
            WeightInf;
        Required<Object> BigBar, SmallBar;                    // of the chosen element; what stands there while none is
        Required<Text> TopDurability, TopAnamality, TopPower; // each with its sign as the first child
        Required<Image> ChosenElement;
        Required<Object> Balance;
        Required<Text> BluePowerInf, RedPowerInf;
        Required<s_PowerShow> PowerShow;
        Ref<Sprite> UnknownStat;

        FIELDS_AFTER(Component, Field, CraftUI, Curtain, Blur, BlurCover, PerksInf, Gauge, PreStartAnimation, CommonInf,
                     DurabilityInf, BlueInf, RedInf, YellowInf, SlotsInf, CasinInf, AnamalityInf, WeightInf, BigBar,
                     SmallBar, TopDurability, TopAnamality, TopPower, ChosenElement, Balance, BluePowerInf, RedPowerInf,
                     PowerShow, UnknownStat)
        OPERATIONS(&CraftController::OnClickNextEndReciept, &CraftController::ExitCraft, &CraftController::ClickBeside)

        Link<CraftQuestController> QuestContr; // only for quests and puzzles
        Link<CraftRightPanelController> RightPanel;
        Link<NavigationTopPanelController> TopPanelContr;
        std::map<EStat, Link<s_statInfo>> StatsList;

        int StageNumber = 0;
        int SessionTime = 0; // the global second of the opening
        int Help = 0;        // times that the good hero has helped
        std::vector<std::string> AlreadySeenTyps;
        bool IsEnableAddPanel = false; // a choice of elements is open: a tap on a cell only closes it
        bool IsEnableStatShow = false; // armour pieces show their numbers
        bool IsShowDigits = false;
        bool IsExitNow = false;

        // ---- the session ----

        void Init(); // once; further calls do nothing
        void OnClickNextEndReciept();
        void NextStage(); // to the end of a quest
        void CraftResult(const Common::CraftResult& res);
        void EndCraft(); // the result window of an armour
        void CompleteReciept(EndRecieptTypeE type);
        bool AwaitsObstacles() const; // a new armour's board, to which they come some seconds after it has opened
        void Keep();                  // tells the server how an armour's board lies, from now on after every move
        void ExitCraft();
        void OnI(); // the map of tasks

        // ---- touches ----

        void ClickOnCell(Position at);
        void OpenElementAddPanel(Position at);
        void ExplainCell(Position at); // what bars it, where the chosen element is told
        void AnotherOpenElementAddPanel(Position at, const std::string& id); // for one that was chosen in a list
        void ClickOnElement(ElementCover& element);
        void DragElement(ElementCover& element);
        void EndDragElement();
        void ClickBeside() { OnClickCell(); }
        void OpenElemInfoPanel(const BoardElement& selected);
        void OpenLeftPerks(bool open);
        void CheckAction(); // which magic the side panel offers

        // ---- views ----

        CellCover& CellView(Position at) const { return *Field->CellCoverList[at.X][at.Y]; }
        ElementCover* ElementView(Position at) const { return Field->ViewOf(ElementAt(at).get()); }
        std::vector<Link<ElementCover>> ElementViews() const; // column by column
        Vector2 WorldOf(Position at, Vector2 offset = {}) const { return Field->WorldOf(at, offset); }

        // ---- effects ----

        // As large as on the field, on whichever layer it is.
        CustomAnimation& CreateAnimationForAtlass(Vector2 pos, Object& father, const std::string& animname,
                                                  CustomAnimation::How how = {.IsDestroyOnEnd = true},
                                                  Action onEnd = nullptr);
        void FlyingText(Vector2 pos, const std::string& text); // beside a hammer
        void FlyingElementShadow(Vector2 pos, const std::string& elemId);
        void CreateLineExplosive(Object& from, Object& to, Action onEnd);
        void CreateEqulibrium(Object& from, Object& to, Action onEnd, bool isGood);
        void Equlibrium(Object& from, bool isGood);
        void ClearFieldBorder(bool clearBack);
        void ShowDigits();

        // ---- for developers ----

        void On_Click_Steps();
        void CheetGetAllElementUp();
        void ShowGridLabels();

        void OnWake() override;
        void OnFrame() override;

    private:
        void ShowPreStartAnimation();
        void OpenSession();
        void FollowBoard();
        void FollowServer();
        void OpenTopBar();
        void OpenSidePanel();
        void OpenQuest();
        void LockStats();
        void ShowStats();
        void ShowBalance();
        void ShowSmallBar(const char* key = "BoardTapElement");
        void ShowElementInfo(const BoardElement& element);
        void OnLoseSteps();
        void AfterRecalculate();

        void StartChooseSlotModules();
        void Report(EndRecieptTypeE type);
        void ReportFilled();
        void OnReportFailed();
        void Store();
        void SendElementsLeft();
        void ExitQuest(bool hasMoved);
        void Leave(EScreen screen, ESubScreen page);

        bool isOpening_ = false;
        bool isEnding_ = false;   // the modules are being given out, or the result is shown
        bool isHandedIn_ = false; // the armour was asked for
        bool isKept_ = false;
        RoutineLink keeping_;
        bool showGridLabels_ = false;
        std::optional<EndRecieptTypeE> pending_; // reported, and not answered yet
        int shownLead_ = 0;                      // of good over evil: its sign
        std::weak_ptr<const BoardElement> chosen_;
        RoutineLink patience_;
        Tween stepsSequence_;
    };
}
