#pragma once

#include <map>
#include <optional>

#include "common/craft/CraftResult.h"
#include "common/craft/EStat.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/protocol/results/ReceptPreview.h"
#include "platform/interface/Button.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Common
{
    enum class ESubScreen : int;
    struct BaseArmor;
    struct BaseCustomReciept;
    struct BaseElementType;
    struct BasePerk;
    struct BaseQuestReciept;
    struct BaseReciept;
}

namespace Trelvane::Client
{
    struct ElementBoard;
    struct ResourseSlot;

    ENUM(ViewType, int, None, QuestRecepts, DummyRecepts, MeltingRecept, FieringRecept, Elements, Perks)
    ENUM(SlotType, int, Element, Perk, Reciept, Fiering)
    ENUM(SortPerkE, int, Name, Numbers)
    ENUM(SortElement, int, Structure, Color, Durability, Anamality, Weight, Level, Red, Yellow, Blue)
    ENUM(SortArmor, int, Durability, Prok, Sharpening, Charges, Modules, Casing, Anomality, Weight, Price, Rarety)

    // The screen before a craft: the slots for what will be forged and from what, and the button that starts it. It
    // also fills the list of cards beside it. It is a part of the hero menu.
    struct s_UIPreCraft : Component
    {
        static constexpr const char* SavedReciepts = "SavedReciepts"; // the preference: the last armour's choice
        static constexpr int SavedOfAType = 6;                        // unfinished boards that a player may keep

        static inline Link<s_UIPreCraft> I;

        Required<ResourseSlot> ReceptSlot, RceptSlotFiering;
        Required<Object> Slots; // holds those of elements and perks
        int DefaultElementAmout = 4;
        int MeltElementAmout = 4;
        Required<Text> DurabilityTarg, ColorTarg, SlotArmorTarg, ModuleTarg, AnamalityTarg, WeightTarg;
        Required<Object> TargetGroup, TargetGoals, CraftingGoalsLabel;
        Required<Text> RequereRecieptLabel; // names what is chosen
        Required<Text> LackText;            // why it cannot start
        Required<Object> CommonLeftPanel, MeltLeftPanel, Tasks, Components, Schematics, Conditions;
        Required<Button> CraftButton;
        Required<Text> CraftButtonTxt, craftButtonPriceText;
        Required<SoundSource> audioButton;
        Required<Image> LoadCraftProgress;
        Required<Object> craftButtonPrice, HealthObject, CraftHealthTimerButton;
        Required<Text> Health, HealthTimer, BuyText;

        ViewType Theme = ViewType::None;
        Ref<BaseReciept> ChooseRecept; // the screen's own copy
        Ref<BaseArmor> ChooseArmor;    // the same
        std::vector<Link<ResourseSlot>> ElementPerkSlots;
        std::vector<Link<ElementBoard>> BoardList; // in the order of their making
        std::vector<Ref<BaseReciept>> RecieptsList, MeltingRecieptsList;
        std::vector<CraftRecieptTopList> RecieptTopList;
        int LoadedPage = 0;
        Event<> OnInitRec; // an armour's recipe was put into its slot

        FIELDS_AFTER(Component, ReceptSlot, RceptSlotFiering, Slots, DefaultElementAmout, MeltElementAmout,
                     DurabilityTarg, ColorTarg, SlotArmorTarg, ModuleTarg, AnamalityTarg, WeightTarg, TargetGroup,
                     TargetGoals, CraftingGoalsLabel, RequereRecieptLabel, LackText, CommonLeftPanel, MeltLeftPanel,
                     Tasks, Components, Schematics, Conditions, CraftButton, CraftButtonTxt, craftButtonPriceText,
                     audioButton, LoadCraftProgress, craftButtonPrice, HealthObject, CraftHealthTimerButton, Health,
                     HealthTimer, BuyText)
        OPERATIONS(&s_UIPreCraft::StartCraft, &s_UIPreCraft::OnClickBuyCraftHealth)

        // ---- views ----

        static void ThemeChange(ESubScreen screen); // as soon as the screen is there
        void ThemeChange(ViewType view);
        void SwichView(ESubScreen cv); // the panels of that page
        void LoadReciepts(std::vector<Ref<BaseReciept>> recs);
        void MoveSlider(int curpos); // asks for a further page

        // ---- cards ----

        void InitializateRightElementBoard(ViewType theme);
        ElementBoard* CreateBoardRecept(const Ref<BaseReciept>& rec); // none for another race's
        void CreateBoardArmor(const Ref<BaseArmor>& arm);
        void ClearBoard();
        void SortBoard(SortArmor key); // the same key again turns the order round
        void OnSortClick(SortElement key);
        void SetSortPerk(SortPerkE key);
        static std::vector<Ref<BasePerk>> SortPerks(std::vector<Ref<BasePerk>> perklist, SortPerkE sortType);

        // ---- slots ----

        // Answers the slot that took it, or none. `force` is for what the chosen recipe lists already.
        ResourseSlot* InitializateLeftElementBoard(const Ref<const IEntity>& element, bool force);
        void CheckSlot(); // whether the craft can start
        void CalculateGoals();
        void ClearGoals();
        void ClearLeftPanel();
        bool IsFree() const { return IsInProgress() && !ChooseArmor; } // it was paid for when it began
        bool IsInProgress() const;                                     // an armour's board that was put aside is chosen
        void RememberChoice(bool alsoOnServer);
        void ForgetSaved(const std::string& id);
        int LockElementCategory(int numb) const; // the level that opens that slot; 0 when it is open
        int LockPerkCategory(int numb) const;
        void LockLeftSlots();

        // ---- the start ----

        void StartCraft();
        void CraftButtonAnimation(bool can);
        void OnClickBuyCraftHealth();

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        void ResetLeftPanel(ViewType view);
        void WaitForTop();
        void ShowButtonLabel();
        void RestoreChoice();
        void ScrollToBottom(); // as far as the quest that is open
        void SaveMeltRec(const std::vector<Ref<BaseReciept>>& recs);
        void OnReciveCraftTop(const CraftRecieptTopList& top);
        void RefreshCards(ViewType of);

        void FillQuests();
        void FillDummies();
        void FillMelting();
        void FillFiering();
        void FillElements();
        void FillPerks();
        ElementBoard& AddCard(const char* kind, Ref<const IEntity> element);
        ElementBoard& CreateQuestCard(const Ref<BaseQuestReciept>& first);
        void AddQuestReward(ElementBoard& card, const Ref<BaseQuestReciept>& quest);
        ElementBoard* CreateDummyCard(const Ref<BaseCustomReciept>& recipe);
        static std::optional<ArmorCraft::Lock> ArmorsToUnlock(EArmorType type);
        int CountSaved(EArmorType type) const;
        template <class Key, class Value>
        void Sort(Key key, std::optional<Key>& previous, Value valueOf);

        ResourseSlot* PutElement(const BaseElementType& type, bool force);
        ResourseSlot* PutPerk(const Ref<const BasePerk>& perk, bool force);
        ResourseSlot* PutArmor(const BaseArmor& armor, bool force);
        ResourseSlot* PutRecipe(Ref<BaseReciept> recipe, bool force);
        ResourseSlot& EmptyRecipeSlot();
        ResourseSlot* FreeSlot(SlotType type) const;
        void FillRecept();
        void ShowGoals(std::map<EStat, int> goals);
        void ResctructLeftPanel(int elemamout);
        void StartRotateCrests();

        void Pay(std::function<void()> start);
        void StartCraftStepTwo();
        void LoadReciept(const Ref<BaseReciept>& rec);
        void LoadMelt();
        void BeginLoading();
        void OnUpdateCraftHealth();
        void OnUpdateCraftHealthTimer(double time);

        std::vector<ReceptPreview> recepts_;
        std::optional<SortArmor> prevNum_;
        std::optional<SortElement> prevSortEl_ = SortElement::Level;
        std::optional<SortPerkE> prevSortPerk_ = SortPerkE::Name;
        int modif_ = 1;
        bool isBlinking_ = false;
        bool isStarting_ = false;
        float startHealthTimer_ = 0; // by the clock that no pause stops
        int shownSeconds_ = -1;
    };
}
