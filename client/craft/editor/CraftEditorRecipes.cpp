// The level editor's lists: which recipe, its own settings, and the files.

#include <charconv>

#include "client/craft/editor/CraftEditorController.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/CraftData.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/Serialization.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    namespace
    {
        // Fills the drop-down on first use only, then selects the given value. Options go in the
        // order of ValuesOf, and Chosen depends on that order to turn an index back into a value.
        template <class E>
        void Offer(DropDown& list, E chosen)
        {
            if (list.Options.empty())
                for (const auto member : ValuesOf<E>())
                    list.Add({NameOf(member)});
            list.Select(NameOf(chosen));
        }

        // Reads back a list filled by Offer: option 2 is the member at index 2 of ValuesOf. A
        // negative index, when nothing is selected, gives the zero value of the enum.
        template <class E>
        E Chosen(const DropDown& list)
        {
            return list.Index() < 0 ? E{} : ValuesOf<E>()[static_cast<size_t>(list.Index())];
        }

        // Collects the object names of the ticked rows, not their captions. ShowToggles gives both
        // the same text. Each child of the panel must carry a Toggle, since the component is used
        // without a check.
        std::vector<std::string> TickedNames(const Object& panel)
        {
            std::vector<std::string> names;
            for (const auto& row : panel.Children())
                if (row->GetComponent<Toggle>()->IsOn())
                    names.push_back(row->Name);
            return names;
        }
    }

    // Both bounds are inclusive. On a bad input the reason goes to Notice, headed by the field's
    // object name, and the caller gets nullopt and should stop.
    std::optional<int> CraftEditorController::NumberIn(const TextInput& field, int least, int most) const
    {
        const auto& text = field.Content();
        int number = 0;
        // from_chars stops at the first character that is no digit, so the end is compared too:
        // "12a" parses as 12 but is refused. Empty text, a leading space and a number too big for
        // int are refused as well.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error == std::errc() && end == text.data() + text.size() && number >= least && number <= most)
            return number;
        Notice->Content = fmt::format("{}: a whole number from {} to {}", field.GetObject().Name, least, most);
        return std::nullopt;
    }

    // Returns true when there was no failure, so callers can write if (!Report(...)) return.
    // Success empties Notice, which means that a message about success must be set after the last
    // Report.
    bool CraftEditorController::Report(const std::optional<Failure>& failure)
    {
        Notice->Content = failure ? failure->Text : "";
        if (failure)
            Log::Error(failure->Text);
        return !failure;
    }

    // ---- the lists ----

    void CraftEditorController::OpenWelcomWindow()
    {
        WelcomeWindow->SetActive(true);
        RefreshMainWindowInfo();
    }

    void CraftEditorController::CloseWelcomWindow()
    {
        WelcomeWindow->SetActive(false);
    }

    // Adds one row to a list panel. The name serves as both object name and caption until the
    // caller changes them. An empty choose leaves that button without a handler, and an empty more
    // hides the second button.
    CraftEditorRow& CraftEditorController::AddRow(Object& panel, const std::string& name, std::function<void()> choose,
                                                  std::function<void()> more)
    {
        auto& row = *Clone(TextButtonPref, {.Parent = &panel});
        row.GetObject().Name = name;
        row.SetActive(true);
        row.Choose->SetCaption(name);
        row.More->SetActive(more != nullptr);
        row.More->SetCaption("×");
        // The action is copied into the handler and again into the delayed call, so it doesn't
        // depend on the row. Many actions end in RefreshMainWindowInfo, which destroys the rows,
        // the pressed one included.
        for (const auto& [button, action] : {std::pair(&row.Choose, choose), {&row.More, more}})
            if (action)
                (*button)->OnClick.Add(this, [this, action] { Delay(0, action); }); // it may take the row away
        return row;
    }

    // Appends without clearing, because recipes and puzzles go one after the other into the same
    // panel. The clearing is done by RefreshMainWindowInfo.
    void CraftEditorController::ShowRecipeList(const Base::Recipes& recipes)
    {
        for (const auto& recipe : recipes)
        {
            // Stays empty for a recipe that is no quest, and AddRow then hides the button. Both
            // the class and the ReceptType must say quest.
            std::function<void()> attach;
            const auto quest = std::dynamic_pointer_cast<BaseQuestReciept>(recipe);
            if (quest && recipe->ReceptType == ReceptTypes::Quest)
                attach = [this, quest] { AttachToQuestQuene(quest); };
            auto& row = AddRow(
                *LoadRecPanel, fmt::format("{}__{}__{}", recipe->Name, recipe->Prefix, NameOf(recipe->ReceptType)),
                [this, recipe] { SelectReciept(recipe); }, attach);
            // AddRow has already used the long text as caption, so this changes the object's name
            // only.
            row.GetObject().Name = recipe->_id;
            row.More->SetCaption("+"); // joins the chain; in the other lists this button removes
            // Compared by id and not by pointer, so another object holding the same recipe is
            // still marked.
            row.Choose->SetSelected(Reciept && recipe->_id == Reciept->_id);
        }
    }

    // The rows keep a reference to the list, which must therefore outlive them.
    void CraftEditorController::ShowTexts(Object& panel, std::vector<std::string>& texts)
    {
        for (size_t i = 0; i < texts.size(); ++i)
            AddRow(panel, texts[i], nullptr,
                   [this, &texts, i]
                   {
                       // The index holds only for the list as it was drawn. After row 0 of three
                       // is removed, the old row 2 would point past the end, so the refresh that
                       // follows builds all rows anew.
                       texts.erase(texts.begin() + static_cast<ptrdiff_t>(i));
                       RefreshMainWindowInfo();
                   });
    }

    // Needs an open recipe, as Reciept is used without a check. The toggles show what it holds,
    // and TickedNames reads them back on saving.
    void CraftEditorController::ShowToggles()
    {
        const auto add = [this](Object& panel, const std::string& name, const std::vector<std::string>& ticked)
        {
            auto& toggle = *Clone(TogglePref, {.Parent = &panel});
            toggle.GetObject().Name = name;
            toggle.SetActive(true);
            toggle.SetCaption(name);
            toggle.SetSilently(std::ranges::count(ticked, name) > 0);
        };
        // Items holds other things besides perks, and the cast picks out the perks.
        for (const auto& item : CraftData::Items())
            if (dynamic_cast<const BasePerk*>(item.get()))
                add(*LoadPerkPanel, item->Name, Reciept->Perks);
        // An element is named by its type and colour joined without a separator. ElementsList
        // keeps the same joined names, so a change here would stop stored recipes from matching
        // their toggles.
        for (const auto& type : BaseElementTypes::All())
            add(*LoadElementPanel, NameOf(type.Type) + NameOf(type.ColorType), Reciept->ElementsList);
    }

    // Rebuilds the window from the lists and the open recipe. Values typed or ticked but not yet
    // stored in the recipe are overwritten by what it holds, so callers store first and refresh
    // afterwards.
    void CraftEditorController::RefreshMainWindowInfo()
    {
        // Every panel is emptied before the early returns below. With no recipe open, or one that
        // is no quest, the panels for its details then stay empty and show nothing of the previous
        // one.
        for (auto* panel : {&LoadRecPanel, &LoadPerkPanel, &LoadElementPanel, &LoadRewardPanel, &LoadTypsPanel,
                            &QuestStagePanel, &QuestQuenePanel})
            (*panel)->DestroyChildrenNow();
        ShowRecipeList(Recipes.ReceptsList);
        ShowRecipeList(Recipes.PuzzleList);
        Offer(*Type, Reciept ? Reciept->ReceptType : ReceptTypes::Quest);
        // A cast of null gives null, so with no recipe open the drop-downs below still get their
        // options and a default choice. InitNew needs these to read the type of a new recipe.
        auto* puzzle = dynamic_cast<BasePuzzleReciept*>(Reciept.get());
        Offer(*Diffutical, puzzle ? puzzle->diffutical : EPuzzleDiffutical::Easy);
        Offer(*DiffLvL, puzzle ? puzzle->diffOnLvL : EPuzzleDiffOnLvL::Minimum);
        const auto* custom = dynamic_cast<BaseCustomReciept*>(Reciept.get());
        Offer(*Race, custom ? custom->Race : EHeroRace::Admar);
        if (!Reciept)
            return;

        ReceptLevel->SetContent(std::to_string(Reciept->RequiredLevel));
        Recname->SetContent(Reciept->Name);
        Steps->SetContent(std::to_string(Reciept->Steps));
        // Stages are numbered from 0 in the captions, the same index that ChooseStage and
        // DeleteStage receive. It is captured by value, so each row keeps its own.
        for (int stage = 0; stage < static_cast<int>(Reciept->StageList.size()); ++stage)
            AddRow(
                *QuestStagePanel, TextResource::Stage + std::to_string(stage), [this, stage] { ChooseStage(stage); },
                [this, stage] { DeleteStage(stage); })
                .Choose->SetSelected(IsStageChoose && stage == StageChoose);
        ShowToggles();
        auto* quest = Quest();
        if (!quest)
            return;
        // Without a background the five fields keep their former content.
        if (const auto& background = quest->Background)
            for (const auto& [field, text] : {std::pair(&BackXLeft, std::to_string(background->Part1X)),
                                              {&BackYLeft, std::to_string(background->Part1Y)},
                                              {&BackXRight, std::to_string(background->Part2X)},
                                              {&BackYRight, std::to_string(background->Part2Y)},
                                              {&BackName, background->Name}})
                (*field)->SetContent(text);
        ShowTexts(*LoadTypsPanel, quest->QuestTyps);
        ShowTexts(*LoadRewardPanel, quest->RewardItems);
        // A puzzle has no chain to show, even when Quest finds quest data in it.
        if (!puzzle)
            ShowQuestQuene(std::dynamic_pointer_cast<BaseQuestReciept>(Reciept));
    }

    // The refresh comes last because it reads the open recipe and the chosen stage to mark their
    // rows.
    void CraftEditorController::SelectReciept(const Ref<BaseReciept>& recipe)
    {
        Reciept = recipe;
        InitStage(recipe, 0);
        RefreshMainWindowInfo();
    }

    // ---- a new recipe, and what a quest has besides its board ----

    void CraftEditorController::InitNew()
    {
        constexpr int most = 255;

        // Both fields are read before either is judged. If both are wrong, Notice shows the
        // message for the second. Returning here leaves the open recipe in place.
        const auto sizeX = NumberIn(*SizeX, 0, most), sizeY = NumberIn(*SizeY, 0, most);
        if (!sizeX || !sizeY)
            return;
        const auto type = Chosen<ReceptTypes>(*Type);
        // The class is fixed at this point by the chosen type. SaveReciept later refuses a type
        // that doesn't fit the class, so a recipe can't be turned into a puzzle afterwards.
        Ref<BaseReciept> recipe = type == ReceptTypes::Quest    ? MakeRef<BaseQuestReciept>()
                                  : type == ReceptTypes::Puzzle ? MakeRef<BasePuzzleReciept>()
                                                                : MakeRef<BaseReciept>();
        recipe->NewId();
        recipe->Name = recipe->Sprite = Recname->Content();
        recipe->ReceptType = type;
        recipe->Perks = TickedNames(*LoadPerkPanel);
        recipe->ElementsList = TickedNames(*LoadElementPanel);
        if (auto* puzzle = dynamic_cast<BasePuzzleReciept*>(recipe.get()))
        {
            puzzle->diffutical = Chosen<EPuzzleDiffutical>(*Diffutical);
            puzzle->diffOnLvL = Chosen<EPuzzleDiffOnLvL>(*DiffLvL);
        }
        // The new recipe is only the open one so far; SaveReciept puts it into a list and writes
        // the file.
        Reciept = recipe;
        AddStage(true, *sizeX, *sizeY);
    }

    // Shared by AddTyps and AddReward; the member pointer picks the list of the quest. The text is
    // added in memory only and the file waits for a save. Empty text, or no open quest, adds
    // nothing but still refreshes the window.
    void CraftEditorController::AddText(TextInput& field, std::vector<std::string> BaseQuestReciept::* list,
                                        const char* warning)
    {
        const auto text = field.Content();
        auto* quest = Quest();
        if (quest && !text.empty())
        {
            auto& texts = quest->*list;
            // A text that is already in the list is only logged as a warning and is added all the
            // same.
            if (std::ranges::count(texts, text))
                Log::Warning(warning);
            texts.push_back(text);
            field.SetContent("");
        }
        RefreshMainWindowInfo();
    }

    void CraftEditorController::AddTyps()
    {
        AddText(*Typs, &BaseQuestReciept::QuestTyps, "Typs exist");
    }

    void CraftEditorController::AddReward()
    {
        AddText(*Reward, &BaseQuestReciept::RewardItems, "Reward exist");
    }

    // Sets how many of one element the quest has, from 0 to Board::EndlessStock inclusive. A known
    // ElementID is updated in place and a new one appended, so setting it twice leaves one entry.
    void CraftEditorController::SetQuantity()
    {
        const auto count = NumberIn(*CountQuantity, 0, Board::EndlessStock);
        auto* quest = Quest();
        if (!count || !quest)
            return;
        auto& stock = quest->ElementsQuantity;
        const auto known = std::ranges::find(stock, ElemId->Content(), &ElementQuantity::ElementID);
        if (known != stock.end())
            known->Quantity = *count;
        else
            stock.push_back({ElemId->Content(), *count});
        // SaveRecepts writes the lists. A quest that isn't in them yet keeps the change in memory
        // until SaveReciept adds it.
        SaveRecepts();
    }

    void CraftEditorController::DeleteQuantity()
    {
        auto* quest = Quest();
        if (!quest)
            return;
        auto& stock = quest->ElementsQuantity;
        const auto known = std::ranges::find(stock, ElemId->Content(), &ElementQuantity::ElementID);
        // An unknown id changes nothing, so no file is written.
        if (known == stock.end())
            return;
        stock.erase(known);
        SaveRecepts();
    }

    // ---- saving ----

    void CraftEditorController::SaveRecepts()
    {
        // The first failure stops the rest. If the puzzles were still written, their success would
        // empty Notice and hide why the recipes failed.
        if (!Report(Recipes.WriteRecipes()) || !Report(Recipes.WritePuzzles()))
            return;
        Log::Info("Save reciepts... OK");
        Notice->Content = "All saved";
    }

    void CraftEditorController::SaveAllReciepts()
    {
        // Ranking goes first, as it changes the levels and prefixes that are then written. The
        // refresh at the end shows them.
        Recipes.RankQuests();
        SaveRecepts();
        RefreshMainWindowInfo();
    }

    // Throws away the unsaved changes of the open recipe alone. The files are read into a separate
    // RecipeFiles, so unsaved changes to the other recipes remain.
    void CraftEditorController::LoadReciept()
    {
        RecipeFiles saved{.Folder = Recipes.Folder};
        if (!Reciept || !Report(saved.ReloadReciepts()))
            return;
        const auto recipe = saved.Find(Reciept->_id);
        if (!recipe)
            return void(Notice->Content = "It was never saved");
        // Replaces by pointer, so it must run while Reciept is still the old object; SelectReciept
        // then changes it.
        for (auto* list : {&Recipes.ReceptsList, &Recipes.PuzzleList})
            std::ranges::replace(*list, Reciept, recipe);
        SelectReciept(recipe);
        CloseWelcomWindow();
    }

    // Checks every input before it changes anything, so a refused save leaves the recipe as it
    // was.
    void CraftEditorController::SaveReciept()
    {
        if (!Reciept)
            return;
        constexpr int most = 10'000;

        const auto level = NumberIn(*ReceptLevel, 0, most), steps = NumberIn(*Steps, 0, most);
        if (!level || !steps)
            return;
        // Quests link to each other by name, so two recipes must not share one.
        if (const auto name = Recname->Content(); name.empty() || IsNameTaken(name))
            return void(Report(Failure{fmt::format("'{}' is no name for another recipe", name)}));
        auto* puzzle = dynamic_cast<BasePuzzleReciept*>(Reciept.get());
        const auto type = Chosen<ReceptTypes>(*Type);
        // A puzzle must stay a puzzle, and Quest needs an object with quest data. Other types are
        // open to anything that is no puzzle: a BaseReciept made in InitNew may change between
        // them, but not to Quest.
        if ((type == ReceptTypes::Puzzle) != (puzzle != nullptr) || (type == ReceptTypes::Quest && !Quest()))
            return void(Report(Failure{"only a new recipe becomes a " + NameOf(type)}));
        auto& list = puzzle ? Recipes.PuzzleList : Recipes.ReceptsList;
        // Goes through Rename, not a plain assignment, so that the links of other quests follow
        // the new name.
        Recipes.Rename(*Reciept, Recname->Content());
        Reciept->ReceptType = type;
        Reciept->RequiredLevel = *level;
        Reciept->Steps = *steps;
        Reciept->Perks = TickedNames(*LoadPerkPanel);
        Reciept->ElementsList = TickedNames(*LoadElementPanel);
        if (puzzle)
        {
            puzzle->diffutical = Chosen<EPuzzleDiffutical>(*Diffutical);
            puzzle->diffOnLvL = Chosen<EPuzzleDiffOnLvL>(*DiffLvL);
        }
        // Removing by id before adding covers a new recipe, which isn't in the list, as well as a
        // known one, and leaves one entry for the id. The saved recipe ends up last.
        std::erase_if(list, [this](const auto& other) { return other->_id == Reciept->_id; });
        list.push_back(Reciept);
        if (!Report(puzzle ? Recipes.WritePuzzles() : Recipes.WriteRecipes()))
            return;
        Log::Info("End save");
        RefreshMainWindowInfo();
        // Set after the Report above, which has emptied Notice.
        Notice->Content = "Saved: " + Reciept->Name;
    }

    // Looks through recipes and puzzles alike. The open recipe is left out by its id, so saving
    // under an unchanged name is allowed. Reciept must not be null.
    bool CraftEditorController::IsNameTaken(const std::string& name) const
    {
        for (const auto* list : {&Recipes.ReceptsList, &Recipes.PuzzleList})
            for (const auto& other : *list)
                if (other->Name == name && other->_id != Reciept->_id)
                    return true;
        return false;
    }

    // Makes a variant of the open custom recipe for the race in the drop-down. The clone gets an
    // id of its own, since lookups, saving and removal all go by id. The original is untouched,
    // and the copy becomes the open recipe once it is written.
    void CraftEditorController::CopyCustomRecept()
    {
        auto* custom = dynamic_cast<BaseCustomReciept*>(Reciept.get());
        if (!custom)
            return;
        const auto copy = std::dynamic_pointer_cast<BaseCustomReciept>(Serialization::DeepClone(Reciept));
        copy->NewId();
        copy->Race = Chosen<EHeroRace>(*Race);
        copy->Name = fmt::format("{}_{}", NameOf(copy->Race), NameOf(copy->ArmorType));
        Recipes.ReceptsList.push_back(copy);
        if (!Report(Recipes.WriteRecipes()))
            return;
        Log::Info("Copy Recept = ok");
        SelectReciept(copy);
    }

    void CraftEditorController::RemoveReciept()
    {
        if (!Reciept)
            return;
        // Comes before Reciept is cleared. That reference keeps the object alive while Remove
        // takes it out of the lists.
        Recipes.Remove(*Reciept);
        ClearField();
        Reciept = nullptr;
        SaveRecepts();
        RefreshMainWindowInfo();
    }

    // ---- chains ----

    void CraftEditorController::ChangeReceptsBetweenSelf()
    {
        // Finds a quest by its exact name among the recipes, not the puzzles. Both an unknown name
        // and a recipe that is no quest give null.
        const auto find = [this](const TextInput& field)
        {
            const auto& all = Recipes.ReceptsList;
            const auto found = std::ranges::find(all, field.Content(), &BaseReciept::Name);
            return found == all.end() ? nullptr : dynamic_cast<BaseQuestReciept*>(found->get());
        };
        auto *a = find(*recA), *b = find(*recB);
        if (!a || !b)
            return void(Report(Failure{"Recept Name Not Find"}));
        // The two quests trade identity and place in their chains. SaveAllReciepts then works out
        // level and prefix again from the names they now bear.
        RecipeFiles::Swap(*a, *b);
        Log::Info("Done");
        SaveAllReciepts();
    }

    // The open quest is the one that moves: it goes to the end of the chain that qrec, the quest
    // of the pressed row, belongs to.
    void CraftEditorController::AttachToQuestQuene(const Ref<BaseQuestReciept>& qrec)
    {
        const auto quest = std::dynamic_pointer_cast<BaseQuestReciept>(Reciept);
        if (!quest || quest->ReceptType != ReceptTypes::Quest)
            return void(Notice->Content = "It's not a quest rec");
        Recipes.Append(quest, qrec);
        SaveRecepts();
        RefreshMainWindowInfo();
    }

    // Clears its panel itself, because MoveQuestQuene calls it without a full refresh. Places
    // count from 0, and a quest without links is shown as a chain of one.
    void CraftEditorController::ShowQuestQuene(const Ref<BaseQuestReciept>& q)
    {
        QuestQuenePanel->DestroyChildrenNow();
        int place = 0;
        for (const auto& quest : Recipes.ChainOf(q))
            AddRow(
                *QuestQuenePanel, fmt::format(":{}::{}", quest->Name, place++),
                [this, quest] { MoveQuestQuene(quest); }, nullptr);
    }

    void CraftEditorController::MoveQuestQuene(const Ref<BaseQuestReciept>& quest)
    {
        auto chain = Recipes.ChainOf(quest);
        // Brings the pressed quest to the front and keeps the order of the others: pressing C in
        // A, B, C gives C, A, B. Relink then writes that order into the names.
        std::ranges::stable_partition(chain, [&quest](const auto& member) { return member == quest; });
        RecipeFiles::Relink(chain);
        SaveRecepts();
        ShowQuestQuene(quest);
    }

    // ---- out of the editor ----

    void CraftEditorController::Play()
    {
        // Starts the recipe that Base holds under this name, not the object being edited. Base
        // gets its lists renewed when the files are written, which is why a new recipe has to be
        // saved first.
        if (const auto saved = Reciept ? Base::FindReciept(Reciept->Name) : nullptr)
            CraftCommon::StartCraft(saved);
        else
            Notice->Content = "Save it first";
    }

    void CraftEditorController::Exit()
    {
        UIController::I->SwitchScreen(EScreen::InnerUI, true, ESubScreen::None, true);
    }
}
