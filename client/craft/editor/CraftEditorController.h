#pragma once

#include "client/craft/editor/CraftEditorAddPanel.h"
#include "client/craft/editor/CraftEditorCell.h"
#include "client/craft/editor/RecipeFiles.h"
#include "client/craft/rules/Board.h"

namespace Trelvane::Client
{
    struct CraftEditorFieldDrawController;

    // A row of one of the editor's lists: a tap chooses, the small button does something with it.
    struct CraftEditorRow : Component
    {
        Required<Button> Choose;
        Required<Button> More;
        FIELDS_AFTER(Component, Choose, More)
    };

    // The level editor: recipes are laid out stage by stage on a board, and written into the texts that the game's
    // recipes are built from. What is changed on the board is in the recipe at once, and in the files when it is saved.
    //     left button: opens a cell, or lays the chosen border piece      right: out of use      middle: free
    //     F3: border pieces      F11: saves everything, ordered by the catalogue      I: all cells out of use
    struct CraftEditorController : Component
    {
        static inline Link<CraftEditorController> I;

        // ---- the board ----
        Required<Object> CellUI;
        Required<Rectangle> Room; // the board fills it
        Required<CraftEditorCell> CellPref;
        Required<CraftEditorAddPanel> AddInfoPanel;
        Required<CraftEditorFieldDrawController> Borders;
        Required<DropDown> Corner;
        Required<TextInput> BackXLeft, BackYLeft, BackXRight, BackYRight, BackName;
        Required<Text> Notice; // why something was not done

        // ---- the recipe's own settings ----
        Required<Object> WelcomeWindow;
        Required<TextInput> Recname, ReceptLevel, Steps, SizeX, SizeY, Typs, Reward, ElemId, CountQuantity, recA, recB;
        Required<DropDown> Type, Diffutical, DiffLvL, Race;
        Required<Object> LoadRecPanel, LoadPerkPanel, LoadElementPanel, LoadTypsPanel, LoadRewardPanel, QuestStagePanel,
            QuestQuenePanel;
        Required<CraftEditorRow> TextButtonPref;
        Required<Toggle> TogglePref;
        FIELDS_AFTER(Component, CellUI, Room, CellPref, AddInfoPanel, Borders, Corner, BackXLeft, BackYLeft, BackXRight,
                     BackYRight, BackName, Notice, WelcomeWindow, Recname, ReceptLevel, Steps, SizeX, SizeY, Typs,
                     Reward, ElemId, CountQuantity, recA, recB, Type, Diffutical, DiffLvL, Race, LoadRecPanel,
                     LoadPerkPanel, LoadElementPanel, LoadTypsPanel, LoadRewardPanel, QuestStagePanel, QuestQuenePanel,
                     TextButtonPref, TogglePref)
        OPERATIONS(&CraftEditorController::OnClickAddStage, &CraftEditorController::ChooseCorner,
                   &CraftEditorController::FlipCorner, &CraftEditorController::SetBackground,
                   &CraftEditorController::MoveField, &CraftEditorController::OpenWelcomWindow,
                   &CraftEditorController::CloseWelcomWindow, &CraftEditorController::InitNew,
                   &CraftEditorController::AddTyps, &CraftEditorController::AddReward,
                   &CraftEditorController::SetQuantity, &CraftEditorController::DeleteQuantity,
                   &CraftEditorController::LoadReciept, &CraftEditorController::SaveReciept,
                   &CraftEditorController::SaveAllReciepts, &CraftEditorController::CopyCustomRecept,
                   &CraftEditorController::RemoveReciept, &CraftEditorController::ChangeReceptsBetweenSelf,
                   &CraftEditorController::Play, &CraftEditorController::Exit)

        RecipeFiles Recipes;
        Ref<BaseReciept> Reciept; // the one that is edited
        bool IsStageChoose = false;
        int StageChoose = 0;
        bool EditCorner = false;
        BorderTypesE ChoosedCorner = BorderTypesE::None;

        // ---- the board ----

        void InitStage(const Ref<BaseReciept>& rec, int stage);
        void ChooseStage(int index);
        void OnClickAddStage();
        void AddStage(bool refresh, int sizeX, int sizeY);
        void DeleteStage(int index);
        void ResetCells();
        void OpenCell(const CraftEditorCell& cell);
        void SetStatus(const CraftEditorCell& cell, GridStatusTypes status);
        void ClearStatuses(); // all cells are out of use; what lies on them stays
        void ChooseCorner(int cornType);
        void FlipCorner();
        void SetBackground();
        void MoveField(); // everything in use and its borders one column to the left

        // ---- the recipe and its files ----

        void OpenWelcomWindow();
        void CloseWelcomWindow();
        void RefreshMainWindowInfo();
        void SelectReciept(const Ref<BaseReciept>& recipe);
        void InitNew();
        void AddTyps();
        void AddReward();
        void SetQuantity();
        void DeleteQuantity();

        void LoadReciept(); // as it was saved: what has been changed since is gone
        void SaveReciept(); // with what the panels say of it, at the end of its list
        void SaveAllReciepts();
        void CopyCustomRecept();
        void RemoveReciept();
        void ChangeReceptsBetweenSelf();
        void AttachToQuestQuene(const Ref<BaseQuestReciept>& qrec);
        void MoveQuestQuene(const Ref<BaseQuestReciept>& quest); // to the front of its chain
        void Play();                                             // the recipe as it was saved
        void Exit();

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;
        void OnLateFrame() override;

    private:
        BaseQuestStage& Stage() const { return *Reciept->StageList.at(static_cast<size_t>(StageChoose)); }
        BaseQuestReciept* Quest() const { return dynamic_cast<BaseQuestReciept*>(Reciept.get()); }
        void DrawBorders();
        void ShowCell(CraftEditorCell& cell) const;
        std::string LabelOf(Position at) const;
        void ClearField();

        CraftEditorRow& AddRow(Object& panel, const std::string& name, std::function<void()> choose,
                               std::function<void()> more);
        void ShowRecipeList(const Base::Recipes& recipes);
        void ShowTexts(Object& panel, std::vector<std::string>& texts);
        void ShowToggles();
        void ShowQuestQuene(const Ref<BaseQuestReciept>& q);
        void AddText(TextInput& field, std::vector<std::string> BaseQuestReciept::* list, const char* warning);
        std::optional<int> NumberIn(const TextInput& field, int least, int most) const;
        bool IsNameTaken(const std::string& name) const;    // by another recipe
        bool Report(const std::optional<Failure>& failure); // true when there is none
        void SaveRecepts();

        Board::PerCell<Link<CraftEditorCell>> views_;
        Vector2 room_;
    };
}
