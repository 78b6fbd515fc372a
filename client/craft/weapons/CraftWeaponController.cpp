/*
 * Runs a weapon craft session from its opening until the placed materials are used up. Init picks
 * a weapon, draws a target for each module and lays out the board and the row of stock. Drops go
 * through AddElementToGrid or AddFialToGrid into Put, and a successful one ends in Recalculate,
 * which renews costs, labels and buttons. Placing an element lowers the local stock at once, while
 * the server hears of it only in WriteOff, which Finish, RestartContinue and Exit all call.
 */
#include "client/craft/weapons/CraftWeaponController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/BoardField.h"
#include "client/craft/board/ElementShadow.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/weapons/FialsShadow.h"
#include "client/craft/weapons/WeaponResultWindow.h"
#include "client/craft/weapons/s_WeaponLabel.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "common/craft/CraftInfo.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/CraftWeapon.h"
#include "common/player/craft/CraftCalculations.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/MathExtensions.h"
#include "common/util/Saver.h"
#include "platform/scenes/Templates.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CraftWeaponController)

    namespace
    {
        constexpr size_t MostLabels = 8;

        PlayerInventory& Inventory()
        {
            return *PlayerModel::I->Inventory;
        }

        template <class T>
        T& Make(const char* name, Object& parent)
        {
            return *Clone(Templates::Find<T>(std::string("UI/Craft/Weapon/") + name), {.Parent = &parent});
        }
    }

    void CraftWeaponController::OnWake()
    {
        I = this;
    }

    void CraftWeaponController::Init()
    {
        // A repeated call does nothing, so the random choices and the subscription below are made
        // once.
        if (std::exchange(Initiated, true))
            return;
        openedAt_ = Clock::Seconds();
        inventory_ = PlayerModel::I->Inventory;
        PlayerModel::I->OnUpdateInventory.Add(this, &CraftWeaponController::KeepStock);
        auto& bar = *NavigationTopPanelController::I;
        bar.Init(NavigationE::Craft);
        // Both ways out of the bar lead to Exit until ShowResWindow points them at the result
        // window.
        bar.OnBack = bar.OnClose = Lifetime(this).Guard([this] { Exit(); });
        CraftUI->SetActive(true);

        auto& state = *PreCraftController::I;
        auto weapons = state.CalcListWeaponForCraft();
        if (weapons.empty()) // only the way out is left
        {
            constexpr float seconds = 6;
            MessageBox::I().Show(LocalText::Get("WeaponNothing"), seconds);
            // currentWeapon stays null here. Recalculate copes with that: no modules means not
            // complete, an empty weapon list never reaches the comparison by name, and both sums
            // are 0, so ButtonExit is the button shown.
            return Recalculate();
        }
        // The wished weapon is looked up by name in the fresh list, so one that can no longer be
        // made gives way to a random one.
        const auto wished = std::ranges::find(weapons, state.Weapon ? state.Weapon->Name : "", &IEntity::Name);
        currentWeapon = wished == weapons.end() ? MathExtensions::RandomS(weapons) : *wished;
        // The wish is used up here; RestartContinue sets a new one for the next opening.
        state.Weapon = nullptr;
        bar.RecieptName->Content = TextLocalExt::Name(*currentWeapon); // the server draws its rarity and set
        for (const auto& picture : {ImWeap1, ImWeap2})
        {
            picture->Sprite = ImageExt::GetSprite(*currentWeapon);
            picture->SetActive(true);
        }
        // The order matters: the modules need the targets and the weapon, the stage needs the
        // number of modules, and both rows of stock need the targets.
        TargetsList = CalcListTargets();
        CurrentProk = MathExtensions::Rnd.Next(WeaponCraft::LeastProk, WeaponCraft::MostProk + 1);
        InitModules();
        CreateStage();
        FillElements();
        FillFials();
        Recalculate();
        // The key is saved right after this check, so the tips appear only in the first session
        // that has a weapon.
        Typs->SetActive(!Saver::I->Exists(TutorBuyHelp));
        Saver::I->SaveString(TutorBuyHelp, "+");
    }

    // A new copy from the server knows nothing of what lies on the modules.
    void CraftWeaponController::KeepStock()
    {
        const auto fresh = PlayerModel::I->Inventory;
        // The same pointer means that the present copy is still in use, and its quantities already
        // lack what was placed.
        if (!fresh || fresh == inventory_)
            return;
        // The smaller count wins. With 5 held and 2 placed, the old copy says 3 and a fresh one 5,
        // so 3 is kept; if the fresh one said 1, 1 would stand. An element lying in two cells is
        // handled twice without harm, since the minimum stays the same.
        for (const auto& cell : Placed())
            if (const auto held = cell.Element ? fresh->TryGetElement(cell.Element->_id) : nullptr)
                held->Quantity = std::min(held->Quantity, inventory_->GetElementForce(cell.Element->_id)->Quantity);
        inventory_ = fresh;
    }

    std::vector<const WeaponCraftInfo*> CraftWeaponController::CalcListTargets() const
    {
        const auto& type = *currentWeapon->Type();
        auto fitting = PreCraftController::TargetsFor(type, PreCraftController::I->targetsWeaponCraft);
        std::vector<const WeaponCraftInfo*> targets;
        // The length reached here decides the size of the board, as InitModules builds one module
        // for each entry.
        while (std::ssize(targets) < WeaponCraft::ModulesOf(type))
            targets.push_back(MathExtensions::PeekRandom(fitting));
        return targets;
    }

    void CraftWeaponController::InitModules()
    {
        for (const auto* target : TargetsList)
        {
            auto& module = Make<s_ModuleCraftWeapon>("TargetPref", *Modules);
            module.Init(*target, *currentWeapon);
            modules.push_back(&module);
        }
    }

    // The modules lie side by side on one field: a border runs round them all, and the cells between two are closed.
    void CraftWeaponController::CreateStage()
    {
        using enum BorderTypesE;
        // A module takes three columns, two of cells and one of border. Two modules give right = 6
        // and three give 9, while top is 4 in both cases.
        constexpr int ModuleWidth = 2, ModuleHeight = 3;
        const int right = (ModuleWidth + 1) * static_cast<int>(modules.size()), top = ModuleHeight + 1;
        std::vector<BorderPosition> border;
        const auto createBord = [&border](BorderTypesE piece, int x, int y)
        { border.push_back({static_cast<uint8_t>(x), static_cast<uint8_t>(y), piece}); };
        createBord(LeftBottom, 0, 0);
        createBord(LeftTop, 0, top);
        createBord(RightBottom, right, 0);
        createBord(RightTop, right, top);
        // The corners are set already, so this loop and the next start at 1 and stop short of the
        // far edge.
        for (int x = 1; x < right; ++x)
            for (const int y : {0, top})
                createBord(MiddleHorizont, x, y);
        // x moves in steps of 3. For two modules it meets 0, 3 and 6: the outer two get wall
        // pieces, and 3 gets the closed ones between the modules.
        for (int y = 1; y < top; ++y)
            for (int x = 0; x <= right; x += ModuleWidth + 1)
                createBord(x == 0 || x == right ? MiddleVertical : Closed, x, y);
        BoardField::DrawFieldCorner(border, *Corners);
        // Moves the border back by half its extent, so that its middle lies at the origin: 3 cells
        // across and 2 up for two modules.
        Corners->GetComponent<Rectangle>()->SetPosition(
            -CellCover::Size * Vector2{static_cast<float>(right), static_cast<float>(top)} / 2);
        Utils::Fade(*Corners, 0, 1, 1);
    }

    // Each stock piece gets a place of its own as parent, because FialsShadow::ShowCount switches
    // the whole parent off when a vial runs out.
    Object& CraftWeaponController::NewPlace()
    {
        return Make<Image>("Place", *I->CentreElementListTransform).GetObject();
    }

    void CraftWeaponController::FillElements()
    {
        for (const auto& element : CraftCalculations::GetElemListForWeaponCraft(Inventory().GetElements(), TargetsList))
        {
            auto& adding = *Clone(Templates::Find<ElementsAdding>(ElementsAdding::Template), {.Parent = &NewPlace()});
            adding.GetObject().Name = "Stock" + element->_id;
            adding.Show(element->_id, Inventory().GetElementForce(element->_id)->Quantity);
            // The result tells the dragged piece whether the board took it.
            adding.DropOnOtherBoard = [this](const std::string& id, Vector2 pixel)
            { return AddElementToGrid(pixel, id); };
        }
    }

    // Every vial that one of the modules takes is offered, not only the one that it shows.
    void CraftWeaponController::FillFials()
    {
        // Goes through the vials by number, which needs Fial1 to Fial6 to have consecutive values.
        for (int number = ToNumber(EBonus::Fial1); number <= ToNumber(EBonus::Fial6); ++number)
        {
            const auto vial = static_cast<EBonus>(number);
            if (std::ranges::any_of(TargetsList,
                                    [vial](auto* target) { return WeaponCraft::Serves(vial, target->curTargFial); }))
                FialsShadow::Create(NewPlace(), vial, false);
        }
    }

    // Asks the modules in turn, and the first that accepts gives its cell. Null means that nothing
    // was placed, so callers must then leave counts alone. After WriteOff no module is asked,
    // because the amounts told to the server would no longer match the board.
    Object* CraftWeaponController::Put(Vector2 pixel, s_ModuleCraftWeapon::Content content)
    {
        for (const auto& module : modules)
            if (auto* cell = isWrittenOff_ ? nullptr : module->Put(pixel, content))
            {
                AudioCollection::PlayUIsound("Craft/summon_element");
                return cell;
            }
        return nullptr;
    }

    bool CraftWeaponController::AddElementToGrid(Vector2 pixel, const std::string& id)
    {
        // The quantity is checked before Put, since Put itself knows nothing of the stock and
        // would fill a cell with an element that has run out.
        const auto held = Inventory().TryGetElement(id);
        auto* cell = held && held->Quantity > 0 ? Put(pixel, {.Element = BaseElementTypes::Type(id)}) : nullptr;
        if (!cell)
            return false;
        // Lowered only once a cell is found. KeepStock and WriteOff both read this reduced number
        // as what is left.
        --held->Quantity;
        GlobalTime::CreateElement(*cell, id);
        Recalculate();
        return true;
    }

    bool CraftWeaponController::AddFialToGrid(Vector2 pixel, EBonus vial)
    {
        auto* cell = Put(pixel, {.Vial = vial});
        if (!cell)
            return false;
        // The copy on the cell cannot be dragged. The count in the row is lowered by
        // FialsShadow::OnDragEnd, from the value returned here.
        FialsShadow::Create(*cell, vial, true);
        Recalculate();
        return true;
    }

    void CraftWeaponController::ShowProk()
    {
        prokText->Content = LocalText::Get("WeaponQuality", CurrentProk, dopProk);
    }

    void CraftWeaponController::Recalculate()
    {
        for (const auto& module : modules)
            module->Calculate();
        // all_of is true for an empty range, so without the first test a session that found no
        // weapon would count as complete.
        const bool isComplete =
            !modules.empty() && std::ranges::all_of(modules, [](const auto& m) { return m->IsDone(); });
        // The labels are not renewed for a complete craft, as StatsUI is hidden then. The two
        // flags are never both true, so exactly one of the three buttons is left active.
        const bool canRestart = !isComplete && RecalcWeaponList();
        const int cost = CalculateSaldo();
        const auto& bar = *NavigationTopPanelController::I;
        bar.GoldPotracheno->Content = std::to_string(cost);
        // Falls below zero once the pieces cost more than the weapon: a price of 500 and a cost of
        // 620 show -120.
        bar.GoldRaznica->Content = std::to_string(currentWeapon ? currentWeapon->Price - cost : 0);
        StatsUI->SetActive(!isComplete);
        ButtonFinish->SetActive(isComplete);
        ButtonRestart->SetActive(canRestart);
        ButtonExit->SetActive(!isComplete && !canRestart);
    }

    bool CraftWeaponController::RecalcWeaponList()
    {
        auto weapons = PreCraftController::I->CalcListWeaponForCraft();
        const auto isCurrent = [this](const auto& weapon) { return weapon->Name == currentWeapon->Name; };
        // Brings the current weapon, if it is listed, to index 0. The cut below draws from index 1
        // on and so cannot remove it; of 11 weapons, three others go.
        std::ranges::stable_partition(weapons, isCurrent);
        while (weapons.size() > MostLabels) // each has its turn
            weapons.erase(weapons.begin() + MathExtensions::Rnd.Next(1, static_cast<int>(weapons.size())));
        ReFieldButtonsWeaponList(weapons);
        // When the current weapon is not listed, another one stands in front and the answer is
        // false.
        return !weapons.empty() && isCurrent(weapons.front());
    }

    void CraftWeaponController::ReFieldButtonsWeaponList(const std::vector<Ref<BaseWeapon>>& baseWeapons)
    {
        StatsUI->DestroyChildrenNow();
        for (const auto& weapon : baseWeapons)
            Make<s_WeaponLabel>("weaponSetButtPref", *StatsUI).Init(weapon, weapon->Name == currentWeapon->Name);
    }

    // Gives one entry for each filled cell, so an element in two cells appears twice. Costs and
    // vial counts rely on that, while WriteOff removes the repeats.
    std::vector<s_ModuleCraftWeapon::Content> CraftWeaponController::Placed() const
    {
        std::vector<s_ModuleCraftWeapon::Content> placed;
        for (const auto& module : modules)
            std::ranges::copy_if(module->Contents, std::back_inserter(placed),
                                 [](const auto& cell) { return !cell.IsEmpty(); });
        return placed;
    }

    int CraftWeaponController::CalculateSaldo() const
    {
        int cost = 0;
        // Elements count at their own price and vials at one flat rate: elements of 30 and 40 with
        // one vial make 70 plus VialCost.
        for (const auto& cell : Placed())
            cost += cell.Element ? cell.Element->Price : WeaponCraft::VialCost;
        return cost;
    }

    // The elements are told by what is left of them, so that telling it again after a lost connection does no harm.
    void CraftWeaponController::WriteOff()
    {
        // From here on Put refuses drops and SpisanieFialov sends nothing.
        isWrittenOff_ = true;
        // A set, because one message for each id is enough: with 2 of 5 placed it says that 3 are
        // left.
        std::set<std::string> listElOnBoard;
        for (const auto& cell : Placed())
            if (cell.Element)
                listElOnBoard.insert(cell.Element->_id);
        for (const auto& id : listElOnBoard)
            ServerController::Game->SendRemoveElement(id, Inventory().GetElementForce(id)->Quantity);
    }

    OrderedMap<EBonus, int> CraftWeaponController::GetDicOnBoard() const
    {
        OrderedMap<EBonus, int> vials;
        // Placed leaves out empty cells, so one without an element holds a vial.
        for (const auto& cell : Placed())
            if (!cell.Element)
                ++vials[cell.Vial];
        return vials;
    }

    // Those of a weapon that was asked for may be gone already.
    void CraftWeaponController::SpisanieFialov()
    {
        if (isWrittenOff_)
            return;
        // Each vial is a request of its own: a count of 3 sends three.
        for (const auto& [vial, count] : GetDicOnBoard())
            for (int used = 0; used < count; ++used)
                ServerController::Game->SendUseBonus(vial, 0);
    }

    // The server takes the vials with the weapon. After a lost connection the same request can be sent again.
    void CraftWeaponController::Finish()
    {
        // Finish does not set isLeaving_ itself. ShowResWindow does so once the weapon is made, so
        // after a refusal the player can still try again or leave.
        if (isLeaving_)
            return;
        WriteOff();
        CraftWeapon request{.eWeapon = currentWeapon->Type()->Id,
                            .prok = CurrentProk + dopProk,
                            .weight = currentWeapon->Weight,
                            .anomal = currentWeapon->Anomality};
        for (const auto& module : modules)
        {
            const auto& stat = module->Stat;
            const float tuned = stat.NewParam(module->countPlusMinus);
            // Weight and anomaly are sent as full new values in place of the weapon's own, the
            // other stats as a difference: one tuned from 40 to 46 sends 6.
            if (stat.CurParam == EParamType::Weight || stat.CurParam == EParamType::Anomality)
                (stat.CurParam == EParamType::Weight ? request.weight : request.anomal) = tuned;
            else
                request.param[stat.CurParam] = tuned - stat.Value;
        }
        request.fials = GetDicOnBoard();
        auto& game = *ServerController::Game;
        // Removed before it is added, so that repeated presses leave a single subscription and the
        // result is handled once.
        game.OnCraftWeapon.Remove(this, &CraftWeaponController::ShowResWindow);
        game.OnCraftWeapon.Add(this, &CraftWeaponController::ShowResWindow);
        game.SendCraftWeapon(request);
        ReplyWait::Begin(*ButtonFinish, OperationCode::CraftWeapon);
    }

    void CraftWeaponController::ShowResWindow(const std::string& mes)
    {
        // A success reads as name, underscore, id. The last underscore is the cut, so the name may
        // hold others but the id may not: Long_Bow_17 gives Long_Bow and 17.
        const auto split = mes.rfind('_');
        if (split == mes.npos) // the words of a refusal
            return;
        const auto id = mes.substr(split + 1);
        const int experience = WeaponCraft::ExperienceFor(CalculateSaldo());
        SendAnaliticsInfo(mes.substr(0, split), id);
        // Stops Finish, RestartContinue and Exit from using up the same board again.
        isLeaving_ = true;
        Utils::FadeAndHide(*CraftUI, 1);
        // If the inventory does not hold the new weapon, the window shows the current one instead.
        const auto made = Inventory().TryGetItem<BaseWeapon>(id);
        const auto& weapon = made ? *made : *currentWeapon;
        auto& window = Make<WeaponResultWindow>("Resultpref", *Windows);
        window.Init(weapon, weapon.GetName(), experience);
        // Left as they were, the bar's callbacks would reach Exit, which does nothing once
        // isLeaving_ is set.
        NavigationTopPanelController::I->OnBack = NavigationTopPanelController::I->OnClose =
            Lifetime(&window).Guard([&window] { window.On_ClickFinish(); });
        ServerController::Game->SendSetExperience(experience);
    }

    // Without a name for a weapon that was given up.
    void CraftWeaponController::SendAnaliticsInfo(const std::string& name, const std::string& id) const
    {
        // Exit also comes here from a session in which there was nothing to make.
        if (!currentWeapon)
            return;
        CraftWeaponInfo info;
        // Marks which elements were used, not how many: one in several cells still gets 1.
        for (const auto& cell : Placed())
            if (cell.Element)
                info.dictionary[cell.Element->_id] = 1;
        info.ItemId = name;
        info.PromotionID = id;
        info.weapon = MakeRef<BaseWeaponType>(*currentWeapon->Type());
        info.result = name.empty() ? -1 : 1;
        info.SessionTime = MathExtensions::Round(Clock::Seconds() - openedAt_);
        info.zatraty = CalculateSaldo();
        // With a price of 500 and a cost of 120, a finished weapon gives 380 and an abandoned one
        // -120.
        info.saldo = (name.empty() ? 0 : currentWeapon->Price) - info.zatraty;
        // Three pairs set the limit on modules. With two modules the third pair keeps its initial
        // values.
        const std::pair<EParamType*, int*> stats[] = {
            {&info.stat1, &info.statVal1}, {&info.stat2, &info.statVal2}, {&info.stat3, &info.statVal3}};
        for (size_t index = 0; index < modules.size(); ++index)
        {
            *stats[index].first = modules[index]->Stat.CurParam;
            *stats[index].second = modules[index]->countPlusMinus;
        }
        GameEvents::OnCraftWeapon(info);
    }

    void CraftWeaponController::RestartContinue(const Ref<BaseWeapon>& weapon)
    {
        if (std::exchange(isLeaving_, true))
            return;
        // The vials must go first, because WriteOff sets the flag that makes SpisanieFialov return
        // at once.
        SpisanieFialov();
        WriteOff();
        SendAnaliticsInfo("", "");
        PreCraftController::I->Weapon = weapon;
        // With the ground, which would hide how the doors close.
        Tweens::FadeAll(GetObject(), 0, 1)
            .OnDone([] { UIController::I->SwitchScreen(EScreen::WeaponCraftUI, false, ESubScreen::None, true); });
    }

    void CraftWeaponController::Exit()
    {
        // No leaving while the answer to Finish is awaited. This test stands first so that a
        // refused exit does not set isLeaving_, which would block Finish and later exits.
        if (ButtonFinish->IsWaiting() || std::exchange(isLeaving_, true))
            return;
        SpisanieFialov();
        WriteOff();
        SendAnaliticsInfo("", "");
        CraftCommon::SlideBarAway([] { CraftCommon::LeaveTo(EScreen::OuterUI, ESubScreen::None); });
    }
}
