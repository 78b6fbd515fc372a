/*
 * Opens a craft session once and turns touches into moves, hints and windows. Init holds back
 * while a shield prize waits, then goes to OpenSession, directly or after a short animation.
 * OpenSession copies the player's stock, takes the goals, hooks the handlers to the board,
 * prepares it, builds the bars and the side panel, and at last begins play. From then on the
 * board's events lead back here: AfterRecalculate refreshes the magic on offer and plans the next
 * Keep. Taps on cells and elements count only while CurrentGameStatus is InProgress.
 */
#include "client/craft/session/CraftController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/Base.h"
#include "client/craft/board/CraftElementAddPanel.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/board/ElementsAbilityController.h"
#include "client/craft/board/EvilElementController.h"
#include "client/craft/board/ScreenShow.h"
#include "client/craft/board/s_BubblePanel.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/panel/CraftQuestTimerController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/quests/tips/CraftSmallTyps.h"
#include "client/craft/session/CraftPerksPanel.h"
#include "client/craft/widgets/CraftWidgets.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/ui/LocalText.h"
#include "client/ui/ShieldController.h"
#include "client/ui/ShieldProgressController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/util/Saver.h"
#include "platform/input/Input.h"

// How a session opens, and what touches on the board lead to.
namespace Trelvane::Client
{
    RECORDS(CraftController)

    namespace
    {
        constexpr int CraftFrameRate = 60;

        // A quest's bars fill towards what it asks for.
        void TakeQuestGoals(const std::string& quest, std::map<EStat, int>& goals)
        {
            // Goals of other kinds are passed over, and a quest without an entry leaves the map as
            // it was. Should a quest name the same stat twice, the later amount stands.
            const auto found = Base::I->QuestsGoals.find(quest);
            if (found == Base::I->QuestsGoals.end())
                return;
            for (const auto& goal : found->second)
                if (const auto* collect = dynamic_cast<const CraftQuestGoalCollectStat*>(goal.get());
                    collect && (collect->Stat == EStat::Durability || collect->Stat == EStat::Casin))
                    goals[collect->Stat] = collect->Amout;
        }
    }

    void CraftController::OnWake()
    {
        I = this;
    }

    void CraftController::Init()
    {
        // The screen is hidden until the shield's prize is taken.
        const auto& shield = UIController::I->Shield;
        // The order matters: while a prize waits, the first half ends the test and isOpening_
        // stays false, so a later call can still open the screen. Once the shield lets it through,
        // exchange gives back false the first time and true on each further call, which then
        // returns.
        if ((shield && shield->ShieldProgress->IsPrizeAwaits) || std::exchange(isOpening_, true))
            return;
        if (shield && shield->ShieldProgress->QuestReward)
            shield->ShieldProgress->QuestReward->Destroy();
        // Quests skip the animation. Otherwise OpenSession runs from the animation's end, so Init
        // can return before there is a session.
        if (PreStartAnimation && !dynamic_cast<BaseQuestReciept*>(PreCraftController::I->Recept.get()))
            ShowPreStartAnimation();
        else
            OpenSession();
    }

    void CraftController::ShowPreStartAnimation()
    {
        AudioCollection::PlayUIsound("Craft/mech");
        PreStartAnimation->SetActive(true);
        PreStartAnimation->NewAnimationForAtlass("Craft/InCraft/Animation/PreStart", {.IsDestroyOnEnd = true})->OnEnd =
            [this] { OpenSession(); };
    }

    void CraftController::OpenSession()
    {
        auto& before = *PreCraftController::I;
        Resources::FreeUnused();
        FrameLoop::SetMostFramesASecond(CraftFrameRate);
        if (AudioManager::I)
            AudioManager::I->PlayTheme(AudioTheme::NeutralTheme, false);
        // The curtain lets touches through at once, though it takes half a second to fade. After
        // that it is destroyed, so nothing later in the session may use it.
        Curtain->TakesTouches = false;
        Tweens::Fade(*Curtain, 0, 0.5f).OnDone(this, [this] { Curtain->DestroyObject(); });

        SessionTime = Times::Now;
        Dice.Seed(static_cast<uint64_t>(Chance::Source().Next(std::numeric_limits<int>::max())));
        Skill = *PlayerModel::I->Player->Skill;
        // What he has in hand: the server, which may tell of his stock at any time, does not know of the last moves.
        Inventory = MakeRef<PlayerInventory>();
        // Each element is copied into a new object, so what the board spends from Inventory leaves
        // the elements held by PlayerModel untouched.
        for (const auto& element : PlayerModel::I->Inventory->GetElements())
            Inventory->TryAddToInventory(MakeRef<BaseElement>(*element));
        // A Dummy recipe has no goals to look up by name; it brings them ready in
        // PreCraftController.
        if (before.Recept->ReceptType == ReceptTypes::Dummy)
            Goals = before.Goals;
        else
            TakeQuestGoals(before.Recept->Name, Goals);
        // Each widget is filed under its own Stat, so two with the same Stat would leave one out
        // of the map. LockStats, ShowStats and OnKey reach the widgets through this map, which is
        // why it is filled before the handlers are hooked up.
        for (const auto& widget :
             {CommonInf, DurabilityInf, BlueInf, RedInf, YellowInf, WeightInf, AnamalityInf, SlotsInf, CasinInf})
            StatsList[widget->Stat] = widget;

        SetShow(std::make_unique<ScreenShow>(*this));
        Field->Init(*this);
        FollowBoard();
        FollowServer();
        Prepare(before.Recept);
        if (HasPerkWith(Abilities::PerkAbilitys))
            Clone(Templates::Find(EvilElementController::Template), {.Parent = &GetObject()});
        // Without one of these perks the balance starts hidden. ShowBalance turns it on as soon as
        // either side has power.
        Balance->SetActive(HasPerk("Power1_3") || HasPerk("Add2") || HasPerk("Add3"));
        if (Custom())
        {
            // Until the status is InProgress, ClickOnCell and ClickOnElement return at once.
            // LockStats reads the recipe's status and keys as well as StatsList, so it has to
            // follow both Prepare and the loop above.
            CurrentGameStatus = GameStatus::InProgress;
            LockStats();
        }
        // These two set TopPanelContr and RightPanel, which ShowStats, CheckAction and
        // AfterRecalculate use without a test. They must stay ahead of Begin and of the recount
        // below.
        OpenTopBar();
        OpenSidePanel();
        if (Quest())
            OpenQuest();
        else
            PerksInf->SetActive(false);
        if (Custom() && Recept->Status == RecieptStatus::UnStarted && !Saver::I->Exists(CraftSmallTyps::Seen))
        {
            // The mark is saved before the tips appear, so they do not come again even if the
            // player leaves while they are open.
            Saver::I->SaveString(CraftSmallTyps::Seen, "+");
            Clone(Templates::Find(CraftSmallTyps::Template), {.Parent = CraftUI});
        }

        Begin();
        // The first state is drawn by hand, as CheckAction otherwise waits for a recount and
        // OnLoseSteps for a change of steps.
        CheckAction();
        OnLoseSteps();
        if (CraftQuestTimerController::I)
            CraftQuestTimerController::I->BeginHistory();
        // An armour that was left while its modules were being set is past play, so it goes
        // straight to the report of that stage instead of a recount.
        if (Custom() && Recept->Status == RecieptStatus::InSettingModules)
            Report(EndRecieptTypeE::EndSettleModule);
        else if (Custom())
            Recalculate(); // one that was put aside may be full, or nearly so
        // Set last, so that a recount during the opening finds it false and plans no Keep. An
        // armour not yet started stays unkept here.
        isKept_ = Custom() && Recept->Status != RecieptStatus::UnStarted;
    }

    void CraftController::OpenTopBar()
    {
        TopPanelContr = NavigationTopPanelController::I;
        auto& bar = *TopPanelContr;
        // The guard ties the call to this controller's life, as the bar is not created by this
        // screen and can still hold the callback afterwards.
        bar.OnBack = bar.OnClose = Lifetime(this).Guard([this] { ExitCraft(); });
        bar.OnI = nullptr;
        bar.Init(NavigationE::Craft);
        bar.GoldPotracheno->GetObject().Parent()->SetActive(Custom()); // a quest costs no gold
        bar.GoldRaznica->GetObject().Parent()->SetActive(false);
        if (const auto* custom = Custom())
            bar.RecieptName->Content = LocalText::Get("BoardArmor" + NameOf(custom->ArmorType));
        // The bar is put at 300 on Y first and then slides to 0 within a second; X is left as it
        // was.
        auto& area = *bar.GetComponent<Rectangle>();
        area.SetPosition({area.Position().X, 300});
        Tweens::Move(area, EAxis::Y, 0, 1);
    }

    void CraftController::OpenSidePanel()
    {
        Clone(Templates::Find("UI/Craft/RightPanel"), {.Parent = CraftUI});
        RightPanel = CraftRightPanelController::I;
        RightPanel->StoryButton->OnClick.Add(this, &CraftController::OnI);
        RightPanel->FillHeroes();
        RightPanel->FillPerks();
        RightPanel->FillElements();
        RightPanel->UpdateHealthStats();
        RightPanel->Init();
    }

    void CraftController::OpenQuest()
    {
        Clone(Templates::Find("UI/Craft/QuestPref"), {.Parent = CraftUI});
        QuestContr = CraftQuestController::I;
        // The cast is unchecked and rests on OpenSession calling this only when Quest() holds.
        QuestContr->Init(std::static_pointer_cast<BaseQuestReciept>(Recept));
        PerksInf->Init(Recept->Perks);
    }

    // An armour shows the stats that its perks can change.
    void CraftController::LockStats()
    {
        // The test relies on the order of RecieptStatus: any state after InProgress leaves the
        // widgets' visibility alone.
        const bool isOpen = Recept->Status <= RecieptStatus::InProgress;
        for (const auto& [stat, widget] : StatsList)
        {
            // Slot asks for the very perk "Slot2", Casin for one matching "Slot", and the rest for
            // one matching "Add". ThreeLine is not touched.
            if (isOpen && stat != EStat::ThreeLine)
                widget->SetActive(stat == EStat::Slot ? HasPerk("Slot2")
                                                      : HasPerkWith(stat == EStat::Casin ? "Slot" : "Add"));
            // Keys won before the opening are shown at rest; those won during play come through
            // OnKey and ActivateKey.
            if (std::ranges::count(Custom()->ReceptKeys, stat))
                widget->ShowKeyAtRest();
        }
    }

    void CraftController::FollowBoard()
    {
        OnCounted.Add(this, &CraftController::ShowStats);
        OnChangeSteps.Add(this, &CraftController::OnLoseSteps);
        OnRecalculate.Add(this, &CraftController::AfterRecalculate);
        // at() throws for a stat without a widget, so each stat that can win a key needs one among
        // the widgets filed by OpenSession.
        OnKey.Add(this, [this](EStat stat) { StatsList.at(stat)->ActivateKey(); });
        OnElementAdded.Add(this, [this](const std::string& id, int amount)
                           { RightPanel->ElementAddedToReceipt(id, amount); });
        OnCreateEl.Add(this, [this] { RightPanel->RefreshElementsCount(); });
        OnCasingChanged.Add(this,
                            [this]
                            {
                                // A star goes out from the first cell of each slot figure, so
                                // three such figures send three stars for one change.
                                for (const auto& figure : FiguresList)
                                    if (figure->IsSlot())
                                        Shown().Star(EStat::Casin, PlaceOf(*figure->CellList.front()));
                            });
        OnLivesCube.Add(this,
                        [this]
                        {
                            // The armour is raised before UpdateHealthStats, so that the panel is
                            // redrawn after the change.
                            ++PreCraftController::I->GoodHeroArmor;
                            RightPanel->UpdateHealthStats();
                        });
        OnFilled.Add(this, &CraftController::ReportFilled);
    }

    void CraftController::AfterRecalculate()
    {
        constexpr float HalfDone = 50, TipsFrom = 5, KeepAfter = 5; // percent; seconds
        CheckAction();
        // A running delay is not started anew, so moves are gathered: those at 0, 2 and 4 seconds
        // are all told by one Keep at 5, and a move at 6 starts the next wait.
        if (isKept_ && !keeping_.IsRunning())
            keeping_ = Delay(KeepAfter, [this] { Keep(); });
        if (const auto* custom = Custom();
            custom && !RightPanel->IsActiveFinishButton && custom->Progress < HalfDone && custom->Durability > 0)
        {
            RightPanel->IsActiveFinishButton = true;
            RightPanel->FinishReceptButton->SetActive(true);
        }
        if (!QuestContr)
            return;
        // A recount in a quest starts the timer from zero. The exchange clears IsDeadHero as it
        // reads it, so StopEvil runs once for each time the flag is set.
        QuestContr->EndGameTimer = 0;
        if (std::exchange(QuestContr->IsDeadHero, false))
            QuestContr->StopEvil();
        if (QuestContr->Lopata > TipsFrom)
            RightPanel->CheckTyps();
    }

    void CraftController::CheckAction()
    {
        // Fit for the third action are evil elements that are awake, and neutral ones asleep as
        // long as they are interactable.
        const auto isTarget = [](const Elem& element)
        {
            return element->State() == EElementState::EvilAwake ||
                   (element->State() == EElementState::NeutralSleep && element->Elem->Interactable);
        };
        // An armour counts as the highest level, so the level tests pass and the board alone
        // decides. In a quest of level 1 the first and third actions stay off, while the second
        // shows if there are obstacles.
        const int level = QuestContr ? Recept->RequiredLevel : std::numeric_limits<int>::max();
        RightPanel->Action1->SetActive(Fill.TotalFreeCell > 0 && level > 1);
        RightPanel->Action2->SetActive(HasObstacles() && level > 0);
        RightPanel->Action3->SetActive(level > 1 && std::ranges::any_of(Elements(), isTarget));
        RightPanel->Action4->SetActive(true);
        RightPanel->Action5->SetActive(true);
        RightPanel->ResetActionPanelState();
        RightPanel->CheckBonuses();
    }

    // ---- touches ----

    void CraftController::ClickOnCell(Position at)
    {
        constexpr int LastLevelWithoutSums = 3;
        if (CurrentGameStatus != GameStatus::InProgress)
            return;
        // A quest of level 3 gets no hint here, one of level 4 does. ExplainCell may replace this
        // general hint with a closer one further down.
        if (Custom() || Recept->RequiredLevel > LastLevelWithoutSums)
            ShowSmallBar();
        // Read before OnClickCell, whose listeners may close the choice and clear the flag;
        // otherwise the tap that closes it would go on to open another.
        const bool wasChoosing = IsEnableAddPanel;
        OnClickCell();
        if (wasChoosing || TryRemoveModule(at))
            return;
        // Reached by a tap that neither closed a choice nor took out a module. If the cell is
        // barred or the stock is empty, the player is told why instead of seeing an empty panel.
        if (!CanPlace(at) || ElementsInStock().empty())
            return ExplainCell(at);
        OpenElementAddPanel(at);
    }

    void CraftController::OpenElementAddPanel(Position at)
    {
        CellView(at).Glow->SetActive(false);
        Clone(Templates::Find<CraftElementAddPanel>(CraftElementAddPanel::Template), {.Parent = UILinks::I->PopWindows})
            ->Init(at);
    }

    void CraftController::AnotherOpenElementAddPanel(Position at, const std::string& id)
    {
        // TryPlace does the placing itself; on failure there is neither sound nor information.
        if (!TryPlace(at, id))
            return;
        AudioCollection::PlayUIsound("Craft/summon_element");
        if (auto* view = ElementView(at))
        {
            Tweens::PunchScale(view->GetTransform(), {0.2f, 0.2f, 0.2f}, 0.4f, 3);
            OpenElemInfoPanel(*view->Element);
        }
    }

    void CraftController::ClickOnElement(ElementCover& element)
    {
        if (CurrentGameStatus != GameStatus::InProgress || !element.Element->IsSealed())
            return;
        OnClickElement();
        OpenElemInfoPanel(*element.Element);
        ElementsAbilityController::I->ShowElementAbilitys(element.Element, false);
    }

    void CraftController::DragElement(ElementCover& element)
    {
        // The sound is a warning and does not stop the drag: the targets are still worked out and
        // lit.
        if (Recept->Steps < 1)
            PlayBoardSound("NoSteps");
        OnClickElement();
        // The targets are stored in the dragged cover as well as lit, so the cover and the field
        // work from the same list. EndDragElement passes an empty list to take the light back.
        element.PossibleMoveDirection = MoveTargets(*element.Element);
        Field->LightOnly(element.PossibleMoveDirection);
    }

    void CraftController::EndDragElement()
    {
        Field->LightOnly({});
    }

    void CraftController::OnI()
    {
        constexpr float Dimmed = 0.8f, Seconds = 0.5f;
        if (!UIObjects::Exists<TaskMapControllerBig>())
            return;
        if (RightPanel->IsFieldHided) // the shield's prizes lie over every window
            RightPanel->OnClickShowShieldProgress();
        const auto map = UIObjects::TaskMap();
        const Link<Image> shade = RightPanel->FadeImageOn.Get();
        // The shade is captured as a link and not through this, because the map may be closed when
        // the screen is gone; an empty link then skips the fade.
        map->OnCloseMap = [shade]
        {
            if (shade)
                Tweens::Fade(*shade, 0, Seconds);
        };
        map->SwichView(MapStatus::FullMap, 0);
        Tweens::Fade(*shade, Dimmed, Seconds);
    }

    void CraftController::OpenLeftPerks(bool open)
    {
        PerksInf->OpenLeftPerks(open);
    }

    std::vector<Link<ElementCover>> CraftController::ElementViews() const
    {
        std::vector<Link<ElementCover>> views;
        // The links keep the order of Elements(), one for each element.
        for (const auto& element : Elements())
            views.emplace_back(Field->ViewOf(element.get()));
        return views;
    }

    // ---- every frame ----

    void CraftController::OnFrame()
    {
        constexpr float BurstEnds = 2; // seconds without a line
        if (!Initiated)
            return;
        if (Base::IsDeveloper() && Input::WentUp(EKey::Q))
            On_Click_Steps();
        // The praise waits for a pause: while ThreeLineTimer is at 2 seconds or less, the burst is
        // still taken to be growing.
        ThreeLineTimer += Clock::FrameSeconds();
        if (ThreeLineTimer <= BurstEnds || ThreeLineAmout == 0)
            return;
        // The count is cleared as it is read, so a burst is praised once. Of its lines, 3 or 4
        // give "ThreeLineWellDone", 5 or 6 "ThreeLineDelishes" and 7 or more "ThreeLineMarvelose";
        // 1 or 2 are dropped in silence.
        if (const int won = std::exchange(ThreeLineAmout, 0); won >= 3)
            PlayBoardSound(won >= 7   ? "ThreeLineMarvelose"
                           : won >= 5 ? "ThreeLineDelishes"
                                      : "ThreeLineWellDone",
                           0.5f);
    }

    // ---- for developers ----

    void CraftController::On_Click_Steps()
    {
        ChangeSteps(5, true);
    }

    void CraftController::CheetGetAllElementUp()
    {
        // All powers change first and the board is counted once at the end.
        for (const auto& element : Elements())
            element->ChangePower(1);
        Recalculate();
    }

    void CraftController::ShowGridLabels()
    {
        // The assignment flips the flag and hands its new value to the field.
        Field->ShowGridLabels(showGridLabels_ = !showGridLabels_);
    }
}
