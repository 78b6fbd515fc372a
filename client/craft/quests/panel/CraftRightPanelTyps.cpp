// Which tip is due; and what happens in their place on an armour's board.

#include "client/craft/animation/GlobalTime.h"
#include "client/craft/quests/Obstacles.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/panel/CraftQuestTimerController.h"
#include "client/craft/quests/tips/CraftQuestTyps.h"
#include "client/craft/quests/tips/CraftQuestTypsCloudController.h"
#include "client/craft/rules/FieldCommon.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseQuestReciept.h"

namespace Trelvane::Client
{
    using namespace QuestScene;

    namespace
    {
        // Names in a quest's list are relative to this folder; FindTip joins the two.
        const std::string TipFolder = "UI/Prefabs/Craft/Quest/";
        // A cloud used again and again, whose text ShowText replaces each time.
        constexpr const char* OnlyText = "CustomOnlyText";

        CraftQuestTypsCloudController& Clouds()
        {
            return *CraftQuestTypsCloudController::I;
        }

        // Null either when there is no such template or when it carries no T. Callers use the
        // second case to tell a tip from a cloud under the same name.
        template <class T>
        const T* FindTip(const std::string& name)
        {
            const auto* tip = Templates::Find(TipFolder + name);
            return tip ? tip->GetComponent<T>() : nullptr;
        }

        // Two lists count: the one in the craft's state and the one of the board. ForceShowTyps
        // looks only at the board's and adds only to that.
        bool IsSeen(const std::string& name)
        {
            return std::ranges::count(State().SeenTyps, name) || std::ranges::count(Field().AlreadySeenTyps, name);
        }

        // An issue can ask for a cell's status, for an element in some state and for a stat.
        // Whatever it doesn't ask for counts as fulfilled.
        bool Holds(const FinishIssue& issue)
        {
            const auto& board = Field();
            // Only ThreeLine and GoodPower are really measured. With an amount of 3, ThreeLine
            // holds from the third step on. Any other stat is compared with its own amount and so
            // passes.
            const double stat = issue.Stat == EStat::ThreeLine   ? board.Recept->Steps
                                : issue.Stat == EStat::GoodPower ? board.GoodPowerS
                                                                 : issue.StatAmout;
            return (!issue.IsPosition || board.Has({issue.X, issue.Y}, issue.Status)) &&
                   (!issue.IsState || FieldCommon::FindElementByState(board, issue.State)) &&
                   (!issue.IsStat || stat >= issue.StatAmout);
        }

        // Ties the tip to the one board event that ends it. Types that fall to the default get no
        // subscription here.
        void FollowBoard(CraftQuestTyps& tip)
        {
            auto& board = Field();
            switch (tip.QuestType)
            {
            case QuestFinishType::CreateElement: board.OnCreateElement.Add(&tip, &CraftQuestTyps::FinishQuest); break;
            case QuestFinishType::MoveElement: board.OnMoveElement.Add(&tip, &CraftQuestTyps::FinishQuest); break;
            case QuestFinishType::ThreeLine: board.OnThreeLine.Add(&tip, &CraftQuestTyps::FinishQuest); break;
            case QuestFinishType::ThreeLineCube: board.OnThreeLineCube.Add(&tip, &CraftQuestTyps::FinishQuest); break;
            // The same event as for CreateElement, but ended through the trigger's handler.
            case QuestFinishType::OnCreateElement:
                board.OnCreateElement.Add(&tip, &CraftQuestTyps::FinishQuestByTrigger);
                break;
            case QuestFinishType::Shreder:
                // The event passes an argument that FinishQuestByTrigger doesn't take, hence the
                // lambda.
                board.OnShreder.Add(&tip, [&tip](const auto&) { tip.FinishQuestByTrigger(); });
                break;
            default: break;
            }
        }

        // Types for adding an element and for moving one get pointers of their own; the rest just
        // point at the place.
        TypsPointerType PointerOf(QuestFinishType type)
        {
            using enum QuestFinishType;
            return type == CreateElement || type == ThreeLine ? TypsPointerType::PointPlaceAdd
                   : type == MoveElement || type == Shreder   ? TypsPointerType::PointPlaceMove
                                                              : TypsPointerType::PointPlace;
        }
    }

    bool CraftRightPanelController::IsTypShown() const
    {
        return ActiveTyp || Clouds().CurrentCloud;
    }

    // CheckNextTyps has to stand last in the condition, since it may put a tip on the screen. Only
    // when the list has nothing more to show or wait for does the board go on: a Dummy recipe gets
    // its obstacles, others get their room.
    void CraftRightPanelController::CheckTyps()
    {
        if (!IsShowTypsAvalible || IsTypShown() || IsFinished() || CheckNextTyps())
            return;
        if (Field().Recept->ReceptType == ReceptTypes::Dummy)
            ScatterObstacles();
        else
            MakeRoomForBoard();
    }

    // True also when the list waits for its next tip's moment.
    bool CraftRightPanelController::CheckNextTyps()
    {
        const auto* quest = Field().Quest();
        if (!quest)
            return false;
        // The order of the list counts: the first unseen name usually decides, and those after it
        // wait for their turn.
        for (const auto& name : quest->QuestTyps)
        {
            if (IsSeen(name))
                continue;
            if (const auto* cloud = FindTip<CraftQuestTypsCloud>(name))
            {
                // A cloud meant for another stage isn't shown, yet it still holds back the names
                // behind it.
                if (cloud->Stage == Field().StageNumber)
                    ForceShowTyps(name, true);
                return true;
            }
            const auto* tip = FindTip<CraftQuestTyps>(name);
            // The tip waits until all its issues hold at once. A name with no tip behind it also
            // stops the list here.
            if (!tip || (tip->IsWorkOnIssues && !std::ranges::all_of(tip->FinishIssueList, &Holds)))
                return true;
            // Stage 0 fits any stage. Unlike a cloud, a tip of another stage is passed over and
            // the next name gets its chance.
            if (tip->Stage == 0 || tip->Stage == Field().StageNumber)
                return ForceShowTyps(name, true);
        }
        return false;
    }

    // Shows a tip or a cloud by name and tells whether it did. It refuses while another is on view
    // or when this board has already had that name.
    bool CraftRightPanelController::ForceShowTyps(const std::string& typName, bool showOnce)
    {
        if (IsTypShown() || std::ranges::count(Field().AlreadySeenTyps, typName))
            return false;
        const auto* tip = FindTip<CraftQuestTyps>(typName);
        const auto* cloud = FindTip<CraftQuestTypsCloud>(typName);
        // A tip is noted whatever showOnce says; a cloud only on request, which lets ShowText use
        // the same one repeatedly.
        if (tip || showOnce)
            Field().AlreadySeenTyps.push_back(typName);
        // A template that carries both components is shown as a tip.
        if (tip)
            ShowTyps(*tip);
        else if (cloud)
        {
            Clouds().CreateCloud(*cloud);
            Clouds().ToCenter();
        }
        return tip || cloud;
    }

    // False when something else is on view; the text is then dropped, not queued.
    bool CraftRightPanelController::ShowText(const std::string& text)
    {
        if (!ForceShowTyps(OnlyText, false))
            return false;
        // The call above has just made this cloud, so it can be used without a test.
        Clouds().CurrentCloud->MainText->Content = text;
        return true;
    }

    // Works on a clone, so the template stays as it was for the next board.
    void CraftRightPanelController::ShowTyps(const CraftQuestTyps& original)
    {
        auto& tip = *Clone(&original, {.Parent = EffectOn});
        // From here on IsTypShown answers true, and nothing else can be shown while this one is
        // being set up.
        ActiveTyp = &tip;
        tip.Init(false);
        // Operations that name an empty cell are skipped.
        for (const auto& operation : tip.OperationList)
            if (const auto element = Field().ElementAt({operation.SelectElementX, operation.SelectElementY}))
                Field().OpenElemInfoPanel(*element);
        FollowBoard(tip);
        if (tip.QuestType != QuestFinishType::WelcomeMessage)
        {
            // At most one of the two is made: the pointer, or, where NoPointer is set, the plain
            // mark unless NoMark forbids that too.
            if (!tip.NoPointer)
                tip.GreenPointer = Clouds().CreatePointer(PointerOf(tip.QuestType), tip.BindCell, *TypsUI);
            else if (!tip.NoMark)
                tip.CellMark = Clouds().CreatePointer(TypsPointerType::PointPlace, tip.BindCell, *TypsUI);
        }
        tip.OpenQuest(true);
    }

    // Clearing comes first, as CheckTyps does nothing while a tip is on view.
    void CraftRightPanelController::DestroyActiveTyp()
    {
        DropTyps();
        CheckTyps();
    }

    void CraftRightPanelController::DropTyps()
    {
        // ActiveTyp is emptied before the object goes, so nothing that runs during the destruction
        // finds a dying tip there.
        if (const auto tip = std::exchange(ActiveTyp, nullptr))
            tip->DestroyObject();
        Clouds().DropCloud();
        // The pointers and marks that ShowTyps made live under TypsUI and go with their tip.
        TypsUI->DestroyChildren();
        ShowTypPlace(false, false);
    }

    // A tip in the centre blurs and dims the board and takes its touches; a docked one leaves the
    // board free and shows only the comment icon. DropTyps passes false twice to undo both.
    void CraftRightPanelController::ShowTypPlace(bool isInCenter, bool isDocked)
    {
        constexpr float Dimmed = 0.5f, Seconds = 0.5f, Blurred = 3;
        auto& blur = *Field().BlurCover;
        blur.SetActive(isInCenter);
        blur.Material->Set("_Size", Blurred);
        // An earlier fade may still be running and would pull the other way.
        Tweens::Kill(*FadeImageOn);
        Tweens::Fade(*FadeImageOn, isInCenter ? Dimmed : 0, Seconds);
        FadeImageOn->TakesTouches = isInCenter;
        GoodCharacterCommentIco->SetActive(isDocked);
        if (isInCenter)
            GoodHero().PlayAnimation(EGoodAnimState::Talk);
    }

    // Brings a docked cloud or tip back to the centre, the cloud first if there is one.
    void CraftRightPanelController::OnClickOpenTyps()
    {
        if (Clouds().CurrentCloud)
            Clouds().ToCenter();
        else if (ActiveTyp)
            ActiveTyp->OpenQuest(true);
    }

    // A touch beside an open tip docks it without ending it; with no tip active, the cloud handles
    // the touch itself.
    void CraftRightPanelController::OnClickBesideTyp()
    {
        if (ActiveTyp)
            ActiveTyp->OpenQuest(false);
        else
            Clouds().OnClick();
    }

    // Once for a board: one that was put aside has its own already, whatever is left of them.
    void CraftRightPanelController::ScatterObstacles()
    {
        // The flag is raised even when the board awaits no obstacles, so a later call doesn't ask
        // again.
        if (std::exchange(isScattered_, true) || !Field().AwaitsObstacles())
            return;
        Hear("Craft/InCraft/Crown");
        Delay(1, [] { Hear("Craft/InCraft/crown_appear"); });
        // The game stands still during the animation; scatter sets it going again at the end.
        SetStatus(GameStatus::IsPause);
        const auto scatter = [this]
        {
            // Tested anew, because the animation takes time and the game may have ended meanwhile.
            if (!IsFinished() && Field().AwaitsObstacles())
                Obstacles::InitPomehi(Field());
            SetStatus(GameStatus::InProgress);
            CraftQuestTimerController::I->BeginHistory(); // nobody turns time back to the bare board
            // Kept only now, so that the saved board has its obstacles on it.
            Field().Keep();
            MakeRoomForBoard();
        };
        // The obstacles come when this animation is over. The guard binds the callback to the
        // panel, which it captures.
        GlobalTime::CreateAnimationForAtlass(PlaceOf(*EvilPositionForPomehi), *EffectOn,
                                             "Craft/Animations/CraftEvilPomehi", {.IsDestroyOnEnd = true},
                                             Lifetime(this).Guard(scatter));
    }

    void CraftRightPanelController::MakeRoomForBoard()
    {
        // Taking the flag down in the same step means the panel is switched once, until something
        // makes the field big again.
        if (std::exchange(IsFieldBig, false))
            SwitchPanelState(LeftPanelState::FullClose);
    }
}
