#include "client/craft/flow/CraftCommon.h"

#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/result/CraftQuestStageResoultWin.h"
#include "client/craft/session/CraftController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/toolkit/Log.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/CraftCommon.h"
#include "common/craft/ElementController.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/Serialization.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    namespace
    {
        // BarSeconds is also the wait before the new screen, because the switch hangs on the end
        // of the slide.
        constexpr float BarAway = 350, BarSeconds = 2;
        constexpr int CellsOfAModule = 4;
        constexpr int CasingOfAnElement = 10;

        // A running craft rules this out at once, whatever the last screen was.
        bool IsFromOuter() // the next board of a chain comes from the one before
        {
            return !CraftController::I && UIController::I->LastScreen() == EScreen::OuterUI;
        }

        // LoadMelt calls this without looking for the menu first, so a missing menu has to be
        // handled here.
        void FadeHeroMenu()
        {
            if (!InnerUIController::I)
                return;
            if (s_UIPreCraft::I) // the story's map may have begun the quest, and the button's words still pulse
                s_UIPreCraft::I->CraftButtonAnimation(false);
            Tweens::FadeAll(InnerUIController::I->LeftPanel->GetObject(), 0, 1);
            Tweens::FadeAll(InnerUIController::I->Helper->GetObject(), 0, 1);
        }

        // The whole name must match: "Add" does not find "Add2", which is why CanAdd asks for the
        // three separately.
        bool HasPerk(const BaseReciept& rec, std::string_view perk)
        {
            return std::ranges::count(rec.Perks, perk) > 0;
        }

        // Gathers bare pointers into the grid, so the result must not outlive the elements on it.
        // Empty cells and cells that hold something other than an element are passed over.
        std::vector<const Element*> ElementsOn(const CraftBoard& grid)
        {
            std::vector<const Element*> elements;
            for (const auto& column : grid)
                for (const auto& cell : column)
                    if (const auto* element = cell ? dynamic_cast<const ElementController*>(cell->Cell.get()) : nullptr)
                        elements.push_back(element->Elem.get());
            return elements;
        }

        // A cell can carry several statuses at once; one that is both Free and Occupied does not
        // count.
        int CountFreeCells(const BaseQuestStage& stage)
        {
            const auto isFree = [](const BaseGrid& cell)
            {
                return std::ranges::count(cell.Status, GridStatusTypes::Free) &&
                       !std::ranges::count(cell.Status, GridStatusTypes::Occupied);
            };
            return static_cast<int>(std::ranges::count_if(stage.GridList, isFree));
        }
    }

    // The board works on a deep copy, so that playing does not alter the recipe that was passed
    // in.
    void CraftCommon::StartCraft(const Ref<BaseReciept>& rec)
    {
        if (LeftPanelController::I)
            LeftPanelController::I->IsCraftInit = false;
        const auto copy = Serialization::DeepClone(rec);
        // An armour is found again by the id of its board, so no two boards may share the catalogue's.
        if (copy->ReceptType == ReceptTypes::Dummy && copy->Status == RecieptStatus::UnStarted)
            copy->NewId();
        // The new id is given before this call because LoadQuest shares the copy with
        // PreCraftController. A board that was already started keeps the id it had.
        LoadQuest(copy);
    }

    // Whichever quest of a chain is passed, play begins at its head. A recipe that is no quest, or
    // a null one, throws.
    void CraftCommon::StartCraftFromTask(const Ref<BaseReciept>& rec)
    {
        const auto quest = std::dynamic_pointer_cast<BaseQuestReciept>(rec);
        if (!quest)
            throw std::invalid_argument("a task can only start a quest recipe");
        // CalculateQuestQuene puts the quest itself into an empty chain, so front() has something
        // to return.
        LoadQuest(Serialization::DeepClone(CalculateQuestQuene(quest).front()));
    }

    // Takes a fresh copy from the catalogue by name and carries over just the perks, the elements
    // and the id; the rest of the old board is dropped. If the name is not found, the current
    // recipe stays as it is.
    void CraftCommon::RestartCustomReciept(const BaseReciept& rec)
    {
        const auto again = Serialization::DeepClone(Base::FindReciept(rec.Name));
        if (!again)
            return Log::Error("Recept Is Not Find");
        again->Perks = rec.Perks;
        again->ElementsList = rec.ElementsList;
        again->_id = rec._id; // it takes the place of the board that was given up, which is paid for
        LoadQuest(again);
    }

    void CraftCommon::LoadQuest(const Ref<BaseReciept>& rec)
    {
        auto& state = *PreCraftController::I;
        // A hired hero with armour left goes on into the next craft. With 3 points and 3 of them
        // spent, FreeArmor is 0 and he is dismissed. While a craft is running nothing is reset.
        if (!CraftController::I && (!state.CraftHero || state.FreeArmor() < 1))
            state.ResetHeroHealthGlobal();
        state.Recept = rec;
        state.IsFeePaid = false;
        // Read before the slide and captured by value, since the last screen may be a different
        // one by the time the callback runs.
        const bool fromOuter = IsFromOuter();
        if (CraftController::I)
            CraftController::I->SmallBar->SetActive(false);
        else if (InnerUIController::I)
            FadeHeroMenu();
        else
            return SwitchScreenTo(*rec, fromOuter);
        // The lambda holds its own Ref, which keeps the recipe alive until the bar has gone.
        SlideBarAway([rec, fromOuter] { SwitchScreenTo(*rec, fromOuter); });
    }

    // The armour is stored before the slide begins, so it is in place when the melting screen
    // opens.
    void CraftCommon::LoadMelt(const Ref<BaseArmor>& armor)
    {
        PreCraftController::I->Armor = armor;
        FadeHeroMenu();
        SlideBarAway([fromOuter = IsFromOuter()]
                     { UIController::I->SwitchScreen(EScreen::MeltUI, fromOuter, ESubScreen::None, true); });
    }

    // The status picks the screen: a recipe marked InMelting, as SaveRecieptCustom does, opens the
    // furnace and any other opens the board.
    void CraftCommon::SwitchScreenTo(const BaseReciept& rec, bool fromOuter)
    {
        const auto screen = rec.Status == RecieptStatus::InMelting ? EScreen::MeltUI : EScreen::CraftUI;
        UIController::I->SwitchScreen(screen, fromOuter, ESubScreen::None, true);
    }

    // Without a bar onEnd runs at once, inside this call, so callers must have finished their
    // preparations before calling.
    void CraftCommon::SlideBarAway(std::function<void()> onEnd)
    {
        if (const auto& bar = NavigationTopPanelController::I)
            Tweens::Move(*bar->GetComponent<Rectangle>(), EAxis::Y, BarAway, BarSeconds).OnDone(std::move(onEnd));
        else
            onEnd();
    }

    void CraftCommon::LeaveTo(EScreen screen, ESubScreen page, bool showProgress)
    {
        // The arguments are captured by value because the callback may run after this call has
        // returned.
        UIController::I->HideCurrentAndPlayOpenShield(
            [=] { UIController::I->SwitchScreen(screen, showProgress, page, true); });
    }

    void CraftCommon::EndCraft()
    {
        if (CraftQuestStageResoultWin::I)
            CraftQuestStageResoultWin::I->Click_Exit();
    }

    // Reports a recipe that ended by being filled, with the damage and the stage; the overload
    // below sends zeros for both and lets the caller name the ending.
    void CraftCommon::EndReciept(const BaseReciept& rec, int recivedDamage, int stage)
    {
        if (ServerController::Game)
            ServerController::Game->SendEndReciept(rec, recivedDamage, stage, EndRecieptTypeE::EndFilled);
    }

    void CraftCommon::EndReciept(const BaseReciept& rec, EndRecieptTypeE recType)
    {
        if (ServerController::Game)
            ServerController::Game->SendEndReciept(rec, 0, 0, recType);
    }

    void CraftCommon::NextReciept(const std::string& currentQuest)
    {
        if (ServerController::Game)
            ServerController::Game->SendNextQuestReciepts(currentQuest);
    }

    void CraftCommon::CompleteQuest(const std::string& currentQuest)
    {
        // An empty name is not reported, whereas NextReciept passes on whatever it is given.
        if (ServerController::Game && !currentQuest.empty())
            ServerController::Game->SendQuestReceptCompleted(currentQuest);
    }

    void CraftCommon::SaveReciept(const Ref<BaseReciept>& rec)
    {
        if (ServerController::Game)
            ServerController::Game->SendSaveReciept(rec);
    }

    // In force: the server marks what is melted by itself.
    void CraftCommon::SaveRecieptCustom(BaseReciept& rec)
    {
        // Changes the local status alone and sends nothing.
        if (ServerController::Game)
            rec.Status = RecieptStatus::InMelting;
    }

    void CraftCommon::SaveCraftExpirience(int exp)
    {
        if (ServerController::Game)
            ServerController::Game->SendSetCraftExperience(exp);
    }

    bool CraftCommon::CanAdd(const BaseReciept& rec)
    {
        return HasPerk(rec, "Add") || HasPerk(rec, "Add2") || HasPerk(rec, "Add3");
    }

    // May change the recipe, by giving it a stage. Ids without a known type are skipped, and an id
    // listed twice weighs twice in the averages.
    std::map<EStat, int> CraftCommon::CalculateGoals(BaseReciept& rec)
    {
        using enum EStat;
        // For a quest this is 1, so every goal is 1 and the sums below are skipped.
        const int none = dynamic_cast<const BaseQuestReciept*>(&rec) ? 1 : 0;
        std::map<EStat, int> goals{{Lattice, 1}};
        for (const auto stat : {Durability, Red, Blue, Yellow, Slot, Weight, Anomality, Casin})
            goals[stat] = none;
        std::vector<const BaseElementType*> types;
        for (const auto& id : rec.ElementsList)
            if (const auto* type = BaseElementTypes::Type(id))
                types.push_back(type);
        if (none || types.empty() || !CanAdd(rec))
            return goals;

        // An armour's board may come without a stage, and front() below needs one.
        if (rec.StageList.empty())
            rec.StageList.push_back(MakeRef<BaseQuestStage>());
        const auto& stage = *rec.StageList.front();
        const int kinds = static_cast<int>(types.size());
        // Divided as floats so that Slot2 multiplies before the cut: 6 chips are 1.5 modules,
        // which gives 2 slots with the perk and 1 without.
        const float modules = static_cast<float>(stage.Chips.size()) / CellsOfAModule;
        goals[Slot] = ToIntTruncated(HasPerk(rec, "Slot2") ? modules * 1.5f : modules);
        goals[Casin] = CasingOfAnElement * (HasPerk(rec, "Slot1") || HasPerk(rec, "Slot2") ? kinds : 1);

        // One module's cells stay in the count: 40 free cells and 3 slots leave 40 - 4 * 2 = 32.
        const int cells = CountFreeCells(stage) - CellsOfAModule * (goals[Slot] - 1);
        for (const auto* type : types)
        {
            goals[Durability] += ToIntTruncated(type->Durability * static_cast<float>(cells));
            goals[Weight] += ToIntTruncated(type->Weight * static_cast<float>(cells));
            goals[Anomality] += ToIntTruncated(type->Anomality);
            goals[Blue] += cells * type->Blue;
            goals[Red] += cells * type->Red;
            goals[Yellow] += cells * type->Yellow;
        }
        // The sums become averages, rounded down. Casin and Slot are left out because they were
        // not summed over the types. With 32 cells and two elements of Red 1 and 2, Red is (32 +
        // 64) / 2 = 48.
        for (const auto stat : {Durability, Weight, Anomality, Blue, Red, Yellow})
            goals[stat] /= kinds;
        // The three colours share the largest goal, so their bars have the same scale.
        goals[Red] = goals[Blue] = goals[Yellow] = std::max({goals[Red], goals[Blue], goals[Yellow]});
        return goals;
    }

    // Each cell with an element adds its price, so repeats count again; an unknown type adds
    // nothing.
    int CraftCommon::CalculatePrice(const CraftBoard& grid)
    {
        int price = 0;
        for (const auto* element : ElementsOn(grid))
            if (const auto* type = BaseElementTypes::Type(element->ID))
                price += type->Price;
        return price;
    }

    EArmorStructure CraftCommon::CalculateStructure(const CraftBoard& grid)
    {
        OrderedMap<EElementStructure, int> counts;
        for (const auto* element : ElementsOn(grid))
            ++counts[element->Type];
        // On a tie the entry that comes first in the map wins.
        const auto most = std::ranges::max_element(counts, {}, [](const auto& entry) { return entry.second; });
        // An empty board, or one led by SpecialCube or a later value, counts as Metall.
        if (most == counts.end() || most->first >= EElementStructure::SpecialCube)
            return EArmorStructure::Metall;
        // The cast goes by number, so both enums must keep the same order below SpecialCube.
        return static_cast<EArmorStructure>(ToNumber(most->first));
    }

    int CraftCommon::GetLevel(uint8_t pow)
    {
        constexpr int PowerOfALevel = 3, Levels = 5;
        // Rounds up in steps of three: 3 gives 1, 4 gives 2 and 13 gives 5. The clamp lifts 0 to
        // level 1 and holds larger powers at 5.
        return std::clamp((pow + PowerOfALevel - 1) / PowerOfALevel, 1, Levels);
    }

    Ref<Sprite> CraftCommon::PrizePicture(const std::string& kind, bool isMedal)
    {
        const char* name = kind == "Crystals" ? "st_crystal"
                           : kind == "Keys"   ? "st_key"
                           : kind == "Coins"  ? "st_money"
                                              : nullptr;
        const std::string folder = isMedal ? "Base/Craft/ChestPrize/Prize3D/" : "Base/Craft/ChestPrize/Prize/";
        // An unknown kind returns null before a path is built from it.
        return name ? Resources::Load<Sprite>(folder + name) : nullptr;
    }

    std::vector<Ref<BaseQuestReciept>> CraftCommon::CalculateQuestQuene(const Ref<BaseQuestReciept>& q)
    {
        auto chain = Common::CraftCommon::CalculateQuestQuene(q, Base::I->ReceptsList);
        // Broken links arrive as null entries; they are removed and logged, so callers can use the
        // elements without testing them.
        if (std::erase(chain, nullptr))
            Log::Error(fmt::format("The chain of {0} names a recipe that there is not", q->Name));
        if (chain.empty())
            chain.push_back(q);
        return chain;
    }
}
