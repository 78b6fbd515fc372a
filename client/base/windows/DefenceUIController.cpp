/*
 * Runs the building window: choosing a kind, placing it, handling buildings that stand, and
 * reading the research of their forms. SwichView moves between the views Min, Build, Progress and
 * Info and sets what is visible in them. A league card leads to EnableGroup, which offers one or
 * two variants; OnLeftRightClick makes one of them Building, and CapsuleManager carries its dummy
 * until OnOkClick lands it or OnCloseClick drops it. Robots go another way, through a tapped block
 * and BuildRobot. Changes of research and currency come in as events and refresh what is shown.
 */
#include "client/base/windows/DefenceUIController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/GostWalls.h"
#include "client/base/stock/CollectionsMeltUIController.h"
#include "client/base/windows/BuildButtonController.h"
#include "client/base/windows/BuildingProgressImageController.h"
#include "client/base/windows/BuildingSkinsController.h"
#include "client/battle/props/EffectParts.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/overview/OverviewStatRow.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GridTerrainsController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/interface/Joystick.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    RECORDS(DefenceUIController)
    RESETS(Map, DefenceUIController::robotBuilding)

    namespace
    {
        constexpr int Leagues = 5; // the first is the fifth by its name
        constexpr int Forms = Construction::MaxForm + 1;
        constexpr float TabsSlide = 0.3F;

        Ref<Building> NewBuilding(EBuilding type)
        {
            auto building = MakeRef<Building>();
            building->Id = type;
            return building;
        }
    }

    void DefenceUIController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateResearch, &DefenceUIController::UpdateProgress);
        Listen(ServerController::Game->OnUpdateCurrency, &DefenceUIController::ShowCost);
        Listen(GameEvents::OnChangeBuilding, [this](const Ref<Common::Building>&, EBuildingAction) { ShowCP(); });
        // With a dummy already there, the buttons to confirm, rotate and close must be live at
        // once.
        const bool isCopied = Building && CapsuleManager::I->Dummy(); // its ghost stands ready already
        isCopied ? ControlButtonsOn() : ButtonsOn();

        // The screen has its say about the page and the blocker after it has shown a window.
        Delay(0, [this] { EnterBuildingMode(); });
    }

    void DefenceUIController::EnterBuildingMode()
    {
        UIPlayController::I->SetBuildingMode(false);
        UIPlayController::I->Blocker->SetActive(false);
        UIPlayController::I->Joystick->SetActive(CurrentView == ViewE::Build);
        const auto* land = PlayerLinks::GetTerraUnderPlayer();
        const bool isForeign = land && land->Data->Owner != PlayerModel::Id(); // no cell is to be seen there
        Colours->Content = LocalText::Get(isForeign ? "BaseGridForeign" : "BaseGridColours");
        ShowCP();
    }

    void DefenceUIController::OnDisable()
    {
        ProgressGroup->SetActive(false);
    }

    // ---- views ----

    void DefenceUIController::Show(EBuildingGroup group)
    {
        // Set before SwichView, which reads the group to choose between the defence and the
        // upgrade buttons.
        CurrentGroup = group;
        SwichView(ViewE::Min);
        ButtonsOn();
    }

    // Sets visibility and the league cards but leaves Building and the dummy alone; OnBackClick
    // and ShowProgress drop a placement through OnCloseClick.
    void DefenceUIController::SwichView(ViewE view)
    {
        CurrentView = view;
        ProgressGroup->SetActive(view == ViewE::Progress || view == ViewE::Info);
        ProgressGrid->SetActive(view == ViewE::Progress);
        FullInfoView->SetActive(view == ViewE::Info);
        MinViewBack->SetActive(view == ViewE::Min || view == ViewE::Build);
        BackButton->SetActive(view == ViewE::Build);
        PagesGroup->SetActive(view == ViewE::Build);
        Arrows->SetActive(view == ViewE::Min);
        UIPlayController::I->Joystick->SetActive(view == ViewE::Build);

        const bool isDefence = CurrentGroup == EBuildingGroup::Defence;
        DefenceGroup->SetActive(view == ViewE::Min && isDefence);
        UpgradeGroup->SetActive(view == ViewE::Min && !isDefence);
        ShowLeagues(isDefence ? DefenceButtons : UpgradeButtons);
    }

    // Each league brings the next kind of the group, in two variants.
    void DefenceUIController::ShowLeagues(const std::vector<Link<Button>>& buttons)
    {
        constexpr float paleness = 0.25F;

        // The button's index is its league, so the group needs a line for each button.
        const auto lines = BuildingTypeData::Lines(CurrentGroup);
        for (int league = 0; league < std::ssize(buttons); ++league)
        {
            auto& button = *buttons[static_cast<size_t>(league)];
            const auto kind = lines.at(league).front();
            // Names count down while indices count up: league 0 is called 5 and league 4 is called
            // 1.
            const auto name = fmt::format("{0} {1}", TextResource::Лига, Leagues - league);
            const bool isLocked =
                MainConstants::IsLockEnabled &&
                Construction::LeagueOf(*PlayerModel::I->Player, *PlayerModel::I->TerraPlayer) < league;
            auto& card = *button.GetComponent<ImageInformerController>();
            card.Show(TextLocalExt::Name(kind), ImageExt::GetSprite(kind, 0),
                      [this, kind] { OnPagesButtonClick(kind); });
            LockExt::ShowLock(button, isLocked, name);
            LockExt::ShowLockColor(*card.InfoImage, !isLocked, false);
            if (isLocked)
                card.InfoImage->Color.A = paleness; // the league is written across it
        }
    }

    void DefenceUIController::OnPagesButtonClick(EBuilding type)
    {
        EnableGroup(type);
    }

    void DefenceUIController::EnableGroup(EBuilding type)
    {
        SwichView(ViewE::Build);
        auto& screen = *UIPlayController::I;
        screen.ShowSubCatigories(false, TabsSlide);
        screen.Blocker->SetActive(false);

        // Nothing is chosen yet: the offers exist, but Building stays null until one of them is
        // taken.
        Building = nullptr;
        _leftBuilding = NewBuilding(type);
        LeftBuildButton->Show(_leftBuilding);

        // A copied building may be a second variant itself, or a skin.
        const auto variants = BuildingTypeData::Lines(CurrentGroup).at(_leftBuilding->Type()->League);
        // A second offer needs a line of two or more kinds and the first of them as the chosen
        // type; outside Defence, EcoAmplifier alone gets one. A copied second variant therefore
        // appears by itself on the left.
        const bool hasSecond = variants.size() > 1 && type == variants.front() &&
                               (CurrentGroup == EBuildingGroup::Defence || type == EBuilding::EcoAmplifier);
        _rightBuilding = hasSecond ? NewBuilding(variants.at(1)) : nullptr;
        RightBuildButton->SetActive(hasSecond);
        if (hasSecond)
            RightBuildButton->Show(_rightBuilding);
        ShowCP();
    }

    void DefenceUIController::OnBackClick()
    {
        // The old view is read before the switch: Info steps back to Progress, the others to Min.
        // OnCloseClick below then drops a placement that was under way.
        SwichView(CurrentView == ViewE::Info ? ViewE::Progress : ViewE::Min);
        InfoTitle->Content = LocalText::Get("BaseForms");
        AudioCollection::UiWindowExpand();
        UIPlayController::I->HideCategoryesAndShowSub(UIPlayController::I->BuildingsSubCategoryes.Get());
        OnCloseClick();
    }

    void DefenceUIController::ShowCP()
    {
        // Without a camera there is no position to find the terra by, so the texts stay as they
        // were.
        if (!CameraSystem::I)
            return;
        const auto terra = ClientPositionExt::GetMapPos(CameraSystem::I->Self->Position());
        TextTerraCP->Content = std::to_string(BuildingExt::GetBuildingsCP(terra));
        TextReverseCP->Content =
            std::to_string(BuildingExt::GetReverseCP(terra, PlayerModel::I->Counters().GetCombatPotential(), 1));
    }

    // ---- placing ----

    namespace
    {
        // A robot is made of a block that the player taps.
        void ShowRobotBlocks(bool isOfCubes)
        {
            const bool isAny = GridTerrainsController::I->ShowRobotTerrain(isOfCubes);
            PlayerLinks::ShowReplicaSystem(LocalText::Get(!isAny      ? "BaseNoRobotBlock"
                                                          : isOfCubes ? "BaseRobotOfCube"
                                                                      : "BaseRobotOfRock"));
        }
    }

    // Takes up one of the offers for placing. The previous dummy is cancelled before Building
    // changes, and MoveUp then marks the chosen side. The right side needs _rightBuilding, which
    // EnableGroup sets whenever it shows that button.
    void DefenceUIController::OnLeftRightClick(int side)
    {
        _isLeftSide = side == 0;
        CapsuleManager::I->UnSelect();
        CapsuleManager::I->Cancel();
        Building = _isLeftSide ? _leftBuilding : _rightBuilding;
        MoveUp(true);
        if (Building->Id == EBuilding::DRobot || Building->Id == EBuilding::DRobotB)
        {
            // A robot gets no dummy here. The flag makes BuildRobot take the taps on blocks, and
            // of the six buttons closing is the one left on.
            robotBuilding = true;
            ShowRobotBlocks(Building->Id == EBuilding::DRobotB);
            ButtonsOff();
            CloseButton->IsInteractable = true;
            return;
        }
        ControlButtonsOn();
        if (EnumsExtensions::IsWall(Building->Id))
            PlayerLinks::ShowReplicaSystem(LocalText::Get("BaseWallRow"));
        CapsuleManager::I->SetTurret(Building, false);
        AudioCollection::BuildClick();
    }

    void DefenceUIController::MoveUp(bool up)
    {
        LeftBuildButton->ShowCost(up && _isLeftSide);
        RightBuildButton->ShowCost(up && !_isLeftSide);
    }

    void DefenceUIController::OnOkClick()
    {
        // The position goes into the model first, so that the listeners asked next, and the
        // landing, see where the building is to stand.
        CapsuleManager::I->SetPositionToModel();
        if (!GameEvents::RiseOnPlayerTryBuild(Building))
            return Log::Error("Внешняя отмена стройки: " + Building->ToString(), EColor::Building);
        ReplyWait::During(*OkButton, OperationCode::BuildingAction,
                          [this] { CapsuleManager::I->LandBuilding(Lifetime(this).Guard([this] { FinishBuy(); })); });
    }

    // The dummy of a building stays for the next one, and its buttons with it; that of a wall has gone.
    void DefenceUIController::FinishBuy()
    {
        if (CapsuleManager::I->Dummy())
            return;
        ButtonsOn();
        // Makes fresh Building objects, so that the one just landed isn't offered again. It also
        // clears Building, which leaves the next wall to a new choice.
        EnableGroup(_leftBuilding->Id);
    }

    void DefenceUIController::OnCloseClick()
    {
        CapsuleManager::I->UnSelect();
        CapsuleManager::I->Cancel();
        Building = nullptr;
        ButtonsOn();
        MoveUp(false);
    }

    void DefenceUIController::OnRotateClick()
    {
        // Walls ignore the button, although ControlButtonsOn has lit it for them too.
        if (EnumsExtensions::IsWall(Building->Id))
            return;
        CapsuleManager::I->RotationCapsule();
        AudioCollection::BuildRotate();
    }

    // Handles a tap on a block while a robot is being placed. The result tells whether the tap was
    // used up, not whether a robot came of it: it is false outside robot mode and true in it, even
    // when the block is unfit, the limit is reached or the purchase fails.
    bool DefenceUIController::BuildRobot(Object& cube)
    {
        if (!robotBuilding)
            return false;
        const auto robot = UIObjects::Defence()->Building;
        const auto* body = cube.GetComponent<Collider>();
        const bool isFit = robot->Id == EBuilding::DRobotB ? Tags::IsCube(cube.GetTransform())
                                                           : cube.GetComponent<RobotTagOnGround>() != nullptr;
        if (!isFit || !body)
            return true;

        // It stands where the block stood, of which it is made.
        const auto box = body->Box();
        // Centre across, bottom in height: a block from 2 to 4 high whose centre is at X 5, Z 7
        // gives (5, 2, 7) before rounding to the cell.
        const auto place = GlobalGridController::RoundToCell({box.Center.X, box.Least().Y, box.Center.Z});
        ServerComponentsExt::SetPosition(*robot, place);
        if (!Construction::IsWithinLimit(*robot, *PlayerModel::I->GetBuildings(), PlayerModel::Location()))
        {
            PlayerLinks::ShowReplicaSystem(TextResource::ДостигнутоПредельноеКоличествоЗданийНаЗемле);
            return true;
        }
        const auto cost = robot->GetBuildCost();
        // The form is counted from the base kind here: Form 1 of a type with BaseForm 2 asks for
        // 3.
        if (!PlayerModel::I->TryUseDron(cost.Currency, robot->Form + robot->Type()->BaseForm))
            return true;
        // The purchase may finish later, so the block is held by a Link and checked again; if it
        // has gone meanwhile, nothing is built.
        PlayerModel::I->TryBuy(cost,
                               [robot, place, block = Link(&cube)]
                               {
                                   if (!block)
                                       return;
                                   ServerComponentsExt::SetPosition(*robot, place); // he may have tapped another since
                                   CapsuleManager::I->BuildFromBlock(robot, *block);
                               });
        return true;
    }

    // ---- prices ----

    void DefenceUIController::ShowCost()
    {
        // The buttons show their own prices first; UpdatePriceText follows so that a row of walls
        // ends with its total.
        LeftBuildButton->ShowCost();
        RightBuildButton->ShowCost();
        UpdatePriceText();
    }

    void DefenceUIController::UpdatePriceText()
    {
        if (!Building || !EnumsExtensions::IsWall(Building->Id))
            return;
        // A row costs the price of one times its ghosts, with at least one: at 50 apiece 4 ghosts
        // show 200, and none yet shows 50.
        const auto cost = Building->GetBuildCost();
        (_isLeftSide ? LeftBuildButton : RightBuildButton)
            ->ShowPrice(cost.Ammount * std::max(GostWalls::GetWallsCount(), 1));
    }

    // In force: CapsuleManager::LandBuilding; this only checks the price of one.
    void DefenceUIController::Buy(int)
    {
        PlayerModel::I->TryBuy(Building->GetBuildCost(), Lifetime(this).Guard([this] { UpdatePriceText(); }));
    }

    // ---- buildings that stand ----

    bool DefenceUIController::OnClick(Button& button, ButtonControllerE mode)
    {
        // A second tap on the same mode leaves it. The mode is compared before UnSelect, so that
        // it is still the one in force at the tap.
        const bool isEntered = CapsuleManager::I->NowAction != mode;
        CapsuleManager::I->UnSelect();
        isEntered ? ButtonsOff() : ButtonsOn();
        // Switched on again after ButtonsOff, since a dead button couldn't take the tap that ends
        // the mode.
        button.IsInteractable = true;
        button.SetSelected(isEntered);
        return isEntered;
    }

    void DefenceUIController::OnCopyClick()
    {
        // The mode given must be the one that NowAction holds after SelectToCopy, or a second tap
        // would enter again instead of leaving. The same goes for removing and repairing.
        if (OnClick(*SelectButton, ButtonControllerE::Select))
            CapsuleManager::I->SelectToCopy();
    }

    void DefenceUIController::OnRemoveClick()
    {
        if (OnClick(*RemoveButton, ButtonControllerE::Upgrade))
            CapsuleManager::I->SelectToDestruct();
    }

    void DefenceUIController::OnRepaireClick()
    {
        if (OnClick(*RepairButton, ButtonControllerE::Build))
            CapsuleManager::I->SelectToRepair();
    }

    void DefenceUIController::ButtonsOkRotateClose(bool on)
    {
        OkButton->IsInteractable = RotateButton->IsInteractable = CloseButton->IsInteractable = on;
    }

    void DefenceUIController::ButtonsSelectRepairRemove(bool on)
    {
        for (const auto& button : {SelectButton, RepairButton, RemoveButton})
        {
            button->IsInteractable = on;
            button->SetSelected(false);
        }
    }

    // The resting state: nothing to confirm, rotate or close, but standing buildings can be
    // copied, repaired or removed.
    void DefenceUIController::ButtonsOn()
    {
        ButtonsOkRotateClose(false);
        ButtonsSelectRepairRemove(true);
    }

    void DefenceUIController::ButtonsOff()
    {
        ButtonsOkRotateClose(false);
        ButtonsSelectRepairRemove(false);
    }

    void DefenceUIController::ControlButtonsOn()
    {
        ButtonsOkRotateClose(true);
        ButtonsSelectRepairRemove(false);
    }

    // ---- research ----

    void DefenceUIController::ShowProgress()
    {
        auto lines = PlayerModel::I->TerraPlayer->Researches.GetAllResearches(false, Leagues - 1);
        std::erase_if(lines, [this](const auto& line) { return line->GetBuildingType()->Group != CurrentGroup; });
        // A placement is dropped before the page opens, because the Build view it belongs to is
        // about to go.
        OnCloseClick();
        SwichView(ViewE::Progress);
        InfoTitle->Content = LocalText::Get("BaseForms");
        ShowResearchProgress(lines);
        AudioCollection::UiWindowExpand();
    }

    void DefenceUIController::HideProgress()
    {
        SwichView(ViewE::Min);
        AudioCollection::UiWindowExpand();
    }

    void DefenceUIController::AddBuildingImages(size_t count)
    {
        // Tiles are added and not removed, so each is subscribed to ShowInfo once, at its
        // creation, however often the page is shown.
        while (BuildingImages.size() < count)
            BuildingImages.emplace_back(Clone(ProgressImagePrefab, {.Parent = &ProgressGrid->GetObject()}))
                ->OnNeedOpenInfo.Add(this, &DefenceUIController::ShowInfo);
    }

    // A column for each line, with its last form on top.
    void DefenceUIController::ShowResearchProgress(const std::vector<Ref<ResearchLine>>& lines)
    {
        AddBuildingImages(lines.size() * Forms);
        ProgressGrid->Columns = static_cast<int>(lines.size());
        // Columns share the width evenly, less the spacing: 5 lines in 1000 with spacing 10 get
        // 190 each.
        ProgressGrid->CellSize.X = ProgressGrid->GetComponent<Rectangle>()->Width() / static_cast<float>(lines.size()) -
                                   ProgressGrid->Spacing.X;

        const auto& unlocked = PlayerModel::I->Player->Unlock.Builds;
        auto tile = BuildingImages.begin();
        // The grid has as many columns as lines, so tiles are filled row by row: with 3 lines the
        // first 3 tiles are the highest form, and the last row in use is form 0.
        for (int form = Construction::MaxForm; form >= 0; --form)
            for (const auto& line : lines)
                (*tile++)->Show(*line, form, *line->GetForm(form), unlocked.Get(line->Id));
        // Tiles left over from a group with more lines are hidden and wait for reuse.
        for (; tile != BuildingImages.end(); ++tile)
            (*tile)->SetActive(false);
    }

    void DefenceUIController::UpdateProgress(const Ref<ResearchLine>&)
    {
        if (CurrentView == ViewE::Progress)
            ShowProgress();
        if (CurrentView == ViewE::Info)
            ShowFigures();
        if (CurrentView != ViewE::Build)
            return;

        // Remembered before the buttons are shown, because Building may be one of the very objects
        // they show, and showing may change its Form.
        const int placed = Building ? Building->Form : 0;
        LeftBuildButton->Show(_leftBuilding);
        if (_rightBuilding)
            RightBuildButton->Show(_rightBuilding);
        MoveUp(Building != nullptr);
        // The dummy was set with the old form, so the same side is chosen anew, which cancels it
        // and sets another.
        if (Building && Building->Form != placed)
            OnLeftRightClick(_isLeftSide ? 0 : 1);
    }

    void DefenceUIController::ShowInfo(const BuildingType& buildingType, int form)
    {
        SwichView(ViewE::Info);
        InfoTitle->Content = TextLocalExt::Name(buildingType.Id);
        UIObjects::CollectionsMelt()->Show(MeltRoot.Get(), *ServerComponentsExt::GetResearchLine(buildingType.Id),
                                           form);
        // A chosen look comes back into this method with a form counted from its own BaseForm, and
        // the page is redrawn for it.
        Skins->Show(buildingType, form, [this](const BuildingType& look, int own) { ShowInfo(look, own); });
        // Kept for UpdateProgress, which calls ShowFigures again when research changes while this
        // view is open.
        _told = &buildingType;
        _toldForm = form;
        ShowFigures();
    }

    void DefenceUIController::ShowFigures()
    {
        // The level below is the stage from which the rows tell the gain.
        const auto research = ServerComponentsExt::GetResearch(_told->Id, _toldForm);
        const auto atLevel = [&](int level)
        {
            auto profile = _told->CombatProfile();
            profile->AddForceToBuilding(_told->Id, _toldForm, level, research->Melt);
            return profile;
        };
        // At Up 3 the rows get level 3 with level 2 as its stage. At Up 0 both are level 0, so
        // there is no gain between them.
        const auto profile = atLevel(research->Up);
        profile->GetStages().push_back(atLevel(std::max(research->Up - 1, 0)));
        GunRow->ShowGun(*profile);
        StaffRow->ShowStuff(*profile);
        ArmorRow->ShowArmor(*profile);
    }

    // ---- the camera ----

    void DefenceUIController::OnViewFromUpClick()
    {
        CameraSystem::I->ViewFromUp = !CameraSystem::I->ViewFromUp;
    }

    void DefenceUIController::MoveCam(Vector2 direction)
    {
        CameraSystem::I->MoveCam(direction);
    }
}
