// What the coming craft is made of.

#include "client/core/player/PlayerModel.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/ResourseSlot.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/LevelingSystem.h"
#include "common/protocol/Serialization.h"
#include "common/texts/TextResource.h"
#include "platform/files/Preferences.h"
#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr size_t FamilyLetters = 3; // perks that begin alike are grades of one

        constexpr int FewestForArmor = 10; // half of the smallest board has to be filled

        // Units are added up, not kinds: two elements held 4 and 7 times give 11. An element that
        // the player does not hold adds nothing.
        int CountElements(const BaseReciept& recipe)
        {
            int count = 0;
            for (const auto& id : recipe.ElementsList)
                if (const auto held = PlayerModel::I->Inventory->TryGetElement(id))
                    count += held->Quantity;
            return count;
        }

        // 0 stands for open, either because the player has the feature or because locks are turned
        // off altogether. Any other answer is the level at which it opens.
        int LevelFor(LvlRewardFeaturesTypes feature)
        {
            const bool has = std::ranges::count(PlayerModel::I->Player->LevelFeatures, feature) > 0;
            return has || !MainConstants::IsLockEnabled ? 0 : LevelingSystem::GetFeatureLvl(feature);
        }

        // The first of its chain that is not won yet; itself when all are.
        Ref<BaseReciept> QuestToPlay(const Ref<BaseQuestReciept>& quest)
        {
            // A member counts only when it is in the player's map with an empty result. In a chain
            // of a won, an open and a not yet opened quest, the second is chosen. The third is
            // passed over because the map has no entry for it.
            for (const auto& member : CraftCommon::CalculateQuestQuene(quest))
                if (const auto* result = PlayerModel::I->Player->QuestReciepts.TryGet(member->Name); result && !*result)
                    return member;
            return quest;
        }
    }

    bool s_UIPreCraft::IsInProgress() const
    {
        // A board in melting is also past UnStarted and counts as begun. IsFree tells the two
        // apart by the chosen armour.
        return ChooseRecept && ChooseRecept->ReceptType == ReceptTypes::Dummy &&
               ChooseRecept->Status != RecieptStatus::UnStarted;
    }

    // The kind of the entity decides which method takes it. While a craft is starting everything
    // is refused, so the choice can't change under it.
    ResourseSlot* s_UIPreCraft::InitializateLeftElementBoard(const Ref<const IEntity>& element, bool force)
    {
        if (isStarting_ || dynamic_cast<const BasePuzzleReciept*>(element.get()))
            return nullptr;
        // The sound comes before the slot is looked for, so a refused element is heard too.
        // FillRecept calls PutElement and PutPerk directly, and a recipe with many parts therefore
        // makes one sound.
        AudioCollection::PlayUIsound("empty_slot2", 1, true);
        const auto* stack = dynamic_cast<const BaseElement*>(element.get());
        // An element may arrive as a stack from the inventory or as a type from a card. Both are
        // brought to the type, since the recipe lists elements by the type's name.
        if (const auto* type =
                stack ? BaseElementTypes::Type(*stack) : dynamic_cast<const BaseElementType*>(element.get()))
            return PutElement(*type, force);
        if (const auto perk = std::dynamic_pointer_cast<const BasePerk>(element))
            return PutPerk(perk, force);
        if (const auto* armor = dynamic_cast<const BaseArmor*>(element.get()))
            return PutArmor(*armor, force);
        // Cards hold their entities as const. The cast does no harm to them because PutRecipe
        // makes a deep copy, and later changes go into that copy.
        if (const auto recipe = std::dynamic_pointer_cast<const BaseReciept>(element))
            return PutRecipe(std::const_pointer_cast<BaseReciept>(recipe), force);
        return nullptr;
    }

    ResourseSlot* s_UIPreCraft::FreeSlot(SlotType type) const
    {
        // The first fitting slot wins, so slots fill from the front. A slot under a visible lock
        // is passed over, which means that LockLeftSlots has to run before anything is put in.
        for (const auto& slot : ElementPerkSlots)
            if (slot->CurType == type && !slot->ElementOn && !slot->Lock->GetObject().IsActiveSelf())
                return slot;
        return nullptr;
    }

    ResourseSlot* s_UIPreCraft::PutElement(const BaseElementType& type, bool force)
    {
        auto* slot = ChooseRecept ? FreeSlot(SlotType::Element) : nullptr;
        // Without a chosen recipe there is no list to add to. An element that is already listed is
        // refused, unless it is being put in because it is listed.
        if (!slot || (!force && std::ranges::count(ChooseRecept->ElementsList, type.Name)))
            return nullptr;
        slot->PutSlot(MakeRef<BaseElementType>(type), ImageExt::GetSpriteFull(&type));
        // FillRecept walks through ElementsList while it calls this with force. Adding to the list
        // then would double the entry and could invalidate the loop's iterators. The goals are
        // worked out after the list has grown, so that they include the new element.
        if (!force)
        {
            ChooseRecept->ElementsList.push_back(type.Name);
            RememberChoice(true);
            CalculateGoals();
        }
        return slot;
    }

    ResourseSlot* s_UIPreCraft::PutPerk(const Ref<const BasePerk>& perk, bool force)
    {
        // The first three characters decide, so "fire1" and "fire2" can't be together in one
        // recipe. Names shorter than three characters are compared whole.
        const auto isOfItsFamily = [&](const std::string& other)
        { return other.compare(0, FamilyLetters, perk->Name, 0, FamilyLetters) == 0; };
        auto* slot = ChooseRecept ? FreeSlot(SlotType::Perk) : nullptr;
        if (!slot || (!force && std::ranges::any_of(ChooseRecept->Perks, isOfItsFamily)))
            return nullptr;
        slot->PutSlot(perk, DataLoader::GetItemImage(perk.get()), perk->Number);
        if (!force)
        {
            ChooseRecept->Perks.push_back(perk->Name);
            RememberChoice(true);
            CalculateGoals();
        }
        return slot;
    }

    ResourseSlot* s_UIPreCraft::PutArmor(const BaseArmor& armor, bool force)
    {
        // Emptying the slot also clears ChooseArmor, so the armour must be set after this and not
        // before.
        auto& slot = EmptyRecipeSlot();
        ChooseArmor = MakeRef<BaseArmor>(Serialization::DeepClone(armor));
        // If a melting of this armour was begun, its recipe is taken up again with the elements
        // and perks it had. PutRecipe keeps ChooseArmor in that case because the status is
        // InMelting.
        for (const auto& recipe : MeltingRecieptsList)
            if (recipe->Status == RecieptStatus::InMelting && recipe->_id == armor.RecieptId)
            {
                PutRecipe(recipe, force);
                return nullptr;
            }
        // For a fresh melting an empty recipe stands in the slot. CheckSlot needs some recipe
        // before it lets the button work, and PutElement and PutPerk need its lists.
        ChooseRecept = MakeRef<BaseReciept>();
        slot.PutSlot(ChooseRecept, DataLoader::LoadRaceArmor(armor, 1));
        RequereRecieptLabel->Content = armor.GetName();
        CheckSlot();
        return &slot;
    }

    ResourseSlot* s_UIPreCraft::PutRecipe(Ref<BaseReciept> recipe, bool force)
    {
        if (const auto quest = std::dynamic_pointer_cast<BaseQuestReciept>(recipe))
            recipe = QuestToPlay(quest);
        // The armour is taken aside here because EmptyRecipeSlot clears it. It is kept for a
        // forced call or a recipe in melting. For another recipe it is dropped, so that choosing a
        // new board ends the melting.
        const auto armor = force || recipe->Status == RecieptStatus::InMelting ? ChooseArmor : nullptr;
        auto& slot = EmptyRecipeSlot();
        ChooseArmor = armor;
        // The choice is a deep copy, so elements added on this screen do not show up in the recipe
        // lists. The recipe is passed by value, which keeps it alive even if it was the chosen one
        // that has just been cleared.
        ChooseRecept = Serialization::DeepClone(recipe);
        if (const auto* custom = dynamic_cast<const BaseCustomReciept*>(recipe.get()))
        {
            slot.PutSlot(ChooseRecept, DataLoader::LoadRaceArmor(custom->ArmorType, 2, custom->Race));
            RequereRecieptLabel->Content = LocalText::Get("CraftArmor" + NameOf(custom->ArmorType));
        }
        else
        {
            slot.PutSlot(ChooseRecept, ImageExt::GetSprite(*recipe));
            RequereRecieptLabel->Content = LocalText::Get("CraftQuestNumber", recipe->numQuest);
        }
        TargetGoals->SetActive(true);
        CraftingGoalsLabel->SetActive(false);
        // Listeners hear this twice for each recipe: once from ClearLeftPanel with nothing chosen,
        // and now with the new recipe, before its elements and perks are in the slots.
        OnInitRec();
        FillRecept();
        CalculateGoals();
        return &slot;
    }

    ResourseSlot& s_UIPreCraft::EmptyRecipeSlot()
    {
        // Both recipe slots and all others are emptied, whichever one is returned. What a caller
        // wants to keep has to be saved first.
        ClearLeftPanel();
        return Theme == ViewType::FieringRecept ? *RceptSlotFiering : *ReceptSlot;
    }

    void s_UIPreCraft::FillRecept()
    {
        // An id with no known type is skipped but stays in the recipe's list. The same holds when
        // no free slot is left.
        for (const auto& id : ChooseRecept->ElementsList)
            if (const auto* type = BaseElementTypes::Type(id))
                PutElement(*type, true);
        for (const auto& name : ChooseRecept->Perks)
            if (const auto perk = CraftData::GetItemByName<BasePerk>(name))
                PutPerk(perk, true);
        // A board that is begun takes nothing more for free: its empty slots have to be paid for like full ones. A
        // quest takes nothing at all.
        for (const auto& slot : ElementPerkSlots)
            if (!slot->ElementOn && IsInProgress())
                slot->PutSlot(MakeRef<IEntity>(), nullptr);
            else if (!slot->ElementOn && ChooseRecept->ReceptType == ReceptTypes::Quest)
                slot->Plus->SetActive(false);
    }

    void s_UIPreCraft::RememberChoice(bool alsoOnServer)
    {
        // A recipe must be chosen when this is called. Quests are not remembered.
        if (ChooseRecept->ReceptType != ReceptTypes::Dummy)
            return;
        Preferences::SetText(SavedReciepts, Serialization::ToJson(ChooseRecept));
        // A new board is kept on this device alone. The server gets changes once the board has
        // been begun.
        if (alsoOnServer && IsInProgress())
            CraftCommon::SaveReciept(ChooseRecept);
    }

    void s_UIPreCraft::CheckSlot()
    {
        // With an armour chosen, or with a quest, custom is null and none of the lacks below
        // apply.
        const auto* custom = ChooseArmor ? nullptr : dynamic_cast<const BaseCustomReciept*>(ChooseRecept.get());
        const char* lack = nullptr;
        // One reason is shown, and the first wins: a new board beside six saved ones lacks room,
        // even if it has no element either. A begun board skips this test because it is among the
        // six itself.
        if (custom && !IsInProgress() && CountSaved(custom->ArmorType) >= SavedOfAType)
            lack = "CraftLacksRoom";
        else if (custom && custom->ElementsList.empty())
            lack = "CraftLacksElement";
        else if (custom && !CraftCommon::CanAdd(*custom))
            lack = "CraftLacksPerk";
        LackText->Content = lack ? LocalText::Get(lack) : "";
        // This is a warning and not a lack, so the button stays usable. With 9 units held the text
        // appears, with 10 it does not.
        if (custom && !lack && !IsInProgress()) // else he would pay for a board that he can't finish
            if (const int held = CountElements(*custom); held < FewestForArmor)
                LackText->Content = LocalText::Get("CraftFewElements", held);
        craftButtonPrice->SetActive(Theme != ViewType::QuestRecepts);
        craftButtonPriceText->Content = std::to_string(IsFree() ? 0 : ArmorCraft::Fee);
        ShowButtonLabel();
        CraftButton->SetInteractable(ChooseRecept && !lack && !isStarting_ && Theme != ViewType::FieringRecept);
        CraftButtonAnimation(CraftButton->IsInteractable);
    }

    // By the empty board, however far the chosen one has come.
    void s_UIPreCraft::CalculateGoals()
    {
        // CheckSlot is not reached either in this case, so the button keeps its state.
        if (!ChooseRecept)
            return;
        const auto known = Base::FindReciept(ChooseRecept->Name);
        // The known recipe is copied before the chosen elements and perks are written into it,
        // because the original belongs to the shared lists. A recipe that is not found by name is
        // measured as it stands.
        const auto recipe = Serialization::DeepClone(known ? known : ChooseRecept);
        recipe->ElementsList = ChooseRecept->ElementsList;
        recipe->Perks = ChooseRecept->Perks;
        PreCraftController::I->Goals = CraftCommon::CalculateGoals(*recipe);
        ShowGoals(PreCraftController::I->Goals);
        CheckSlot();
    }

    void s_UIPreCraft::ClearGoals()
    {
        // An empty map makes each label show 0. The goals held by PreCraftController stay as they
        // are.
        ShowGoals({});
    }

    // The map is taken by value because the index operator adds a missing stat as 0, which a const
    // map would not allow.
    void s_UIPreCraft::ShowGoals(std::map<EStat, int> goals)
    {
        DurabilityTarg->Content = std::to_string(goals[EStat::Durability]);
        ColorTarg->Content = std::to_string(goals[EStat::Blue]);
        AnamalityTarg->Content = std::to_string(goals[EStat::Anomality]);
        WeightTarg->Content = std::to_string(goals[EStat::Weight]);
        SlotArmorTarg->Content = std::to_string(goals[EStat::Casin]);
        ModuleTarg->Content = std::to_string(goals[EStat::Slot]);
    }

    // The choice is dropped first and the event fires last, so listeners find the panel already
    // empty. The button is not judged again here; PutArmor and PutRecipe reach CheckSlot later on
    // their way.
    void s_UIPreCraft::ClearLeftPanel()
    {
        ChooseRecept = nullptr;
        ChooseArmor = nullptr;
        for (const auto& slot : ElementPerkSlots)
            slot->DestroySlot();
        ReceptSlot->DestroySlot();
        RceptSlotFiering->DestroySlot();
        RequereRecieptLabel->Content = LocalText::Get("CraftChoose");
        TargetGoals->SetActive(false);
        CraftingGoalsLabel->SetActive(true);
        OnInitRec();
    }

    void s_UIPreCraft::ResctructLeftPanel(int elemamout)
    {
        // The first slots become those of elements and the rest those of perks: with 4, slots 0 to
        // 3 take elements and slot 4 onwards takes perks.
        for (int index = 0; const auto& slot : ElementPerkSlots)
            slot->SetType(index++ < elemamout ? SlotType::Element : SlotType::Perk);
    }

    // The crosses turn where a tap would open another list than the one that is shown.
    void s_UIPreCraft::StartRotateCrests()
    {
        const bool ofElements = Theme == ViewType::DummyRecepts || Theme == ViewType::Perks;
        const bool ofPerks = Theme == ViewType::DummyRecepts || Theme == ViewType::Elements;
        // In the list of perks, the recipe and element slots turn and the perk slots rest; in the
        // list of elements it is the other way round for those two. In the list of dummies both
        // flags are true, so the recipe slot rests. In other views nothing turns.
        ReceptSlot->RotatePlus(ofElements != ofPerks);
        for (const auto& slot : ElementPerkSlots)
            slot->RotatePlus(slot->CurType == SlotType::Element ? ofElements : ofPerks);
    }

    int s_UIPreCraft::LockElementCategory(int numb) const
    {
        using enum LvlRewardFeaturesTypes;
        // Slots are counted from 0 across the whole panel, so these are the third and the fourth.
        return numb == 2 ? LevelFor(CraftElementSlot5) : numb == 3 ? LevelFor(CraftElementSlot6) : 0;
    }

    int s_UIPreCraft::LockPerkCategory(int numb) const
    {
        using enum LvlRewardFeaturesTypes;
        constexpr int First = 8;
        constexpr LvlRewardFeaturesTypes features[] = {CraftPerkSlot5, CraftPerkSlot6, CraftPerkSlot7, CraftPerkSlot8};
        // Slots 8 to 11 take the four features in order: 8 needs CraftPerkSlot5 and 11 needs
        // CraftPerkSlot8. Any other number is open, and the range test keeps the index inside the
        // table.
        return numb >= First && numb < First + std::ssize(features) ? LevelFor(features[numb - First]) : 0;
    }

    void s_UIPreCraft::LockLeftSlots()
    {
        for (int index = 0; const auto& slot : ElementPerkSlots)
        {
            // The two methods answer for different slots, 2 and 3 against 8 to 11, so at most one
            // of them is above 0 and the larger is the level that counts.
            const int level = std::max(LockElementCategory(index), LockPerkCategory(index));
            slot->Lock->SetActive(level > 0);
            // The no-break space keeps the level's number on the same line as its label. An open
            // slot gets a text too, but its lock is hidden.
            slot->Lock->Content = fmt::format("{0}\n{1}\u00a0{2}", Icons::Lock, TextResource::LVL, level);
            ++index;
        }
    }
}
