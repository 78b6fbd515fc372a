// The cards of each view, and their order.

#include "client/core/player/PlayerModel.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/precraft/CenterInnerCraftController.h"
#include "client/craft/precraft/ElementBoard.h"
#include "client/craft/precraft/PreCraftQuestReward.h"
#include "client/craft/precraft/PreCraftRatingOverview.h"
#include "client/craft/precraft/RecieptArmorNotComplete.h"
#include "client/craft/precraft/StarRow.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/heroes/items/ItemInArmory.h"
#include "client/heroes/items/PerkBoard.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/LocalText.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/Player.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    namespace
    {
        // The hint bar above the quest cards is shown up to and including this level. At level 12
        // it is left out, even when some quests are not open yet.
        constexpr int LastLevelWithHint = 11;
        // A recipe for level 5 or lower leaves the level label of its card as the template has it.
        constexpr int LevelShownFrom = 6;

        // The card name completes a template path, so it has to match a template that carries a T.
        // The clone is dereferenced at once, with no check in between.
        template <class T>
        T& Make(const std::string& card, Object& parent)
        {
            return *Clone(Templates::Find<T>("UI/Craft/Cards/" + card), {.Parent = &parent});
        }

        // The cast is not checked at run time. A sort may therefore run only while the board holds
        // cards of its kind: armours for SortBoard, element types for OnSortClick, perks for
        // SetSortPerk.
        template <class T>
        const T& On(const ElementBoard& card)
        {
            return static_cast<const T&>(*card.Element);
        }

        // Null has two meanings: the quest is not in the player's map at all, or it is there with
        // no result yet. The cards treat both as not won. QuestToPlay needs the difference, so it
        // asks the map itself.
        const CraftResult* ResultOf(const std::string& quest)
        {
            const auto* result = PlayerModel::I->Player->QuestReciepts.TryGet(quest);
            return result ? result->get() : nullptr;
        }

        // The order of the cases decides the picture. A won perk comes first because it needs its
        // own back, then a prize that has a picture, then the item itself. A quest without a
        // result shows the unknown item, and so does a won chest whose prize has no picture.
        void ShowReward(PreCraftQuestReward& widget, const std::string& name, const CraftResult* result)
        {
            const auto item = CraftData::GetItemByName(name);
            const auto resource = result ? CraftCommon::PrizePicture(result->Prize) : nullptr;
            if (result && std::dynamic_pointer_cast<BasePerk>(item))
                widget.SetImages(DataLoader::GetItemImage(item.get()), Sprites::Get(&Sprites::PerkBack), "");
            else if (resource)
                widget.SetImages(resource, nullptr, "");
            else if (result && name != QuestLine::Chest)
                widget.SetImages(DataLoader::GetItemImage(item.get()), nullptr, "");
            else
                widget.SetImages(DataLoader::LoadData<Sprite>("Base/Craft/UnknowItem"), nullptr, "");
        }

        // The key's number is the index into the table, so the rows must stay in the order of
        // SortArmor: Durability is row 0 and Rarety row 9. A new key needs its row at the same
        // place.
        float ValueOf(const BaseArmor& armor, SortArmor key)
        {
            // A braced list of doubles accepts no int variable, since that would be a narrowing
            // conversion. Multiplying by 1.0 makes those members doubles first.
            const double values[] = {1.0 * armor.Durability(),
                                     1.0 * armor.Prok,
                                     1.0 * armor.Sharpening,
                                     1.0 * armor.Charges,
                                     1.0 * armor.ModulesCount(),
                                     1.0 * armor.Casing(),
                                     armor.Anomality,
                                     armor.Weight,
                                     1.0 * armor.Price,
                                     1.0 * ToNumber(armor.Rarety)};
            return static_cast<float>(values[ToNumber(key)]);
        }

        // The rows follow SortElement in the same way, with Level at index 5. Structure and Color
        // have no natural size, so they are ordered by the numbers of their enumerators.
        float ValueOf(const BaseElementType& type, SortElement key)
        {
            const double values[] = {1.0 * ToNumber(type.Type),
                                     1.0 * ToNumber(type.ColorType),
                                     type.Durability,
                                     type.Anomality,
                                     type.Weight,
                                     1.0 * type.RequiredLevel,
                                     1.0 * type.Red,
                                     1.0 * type.Yellow,
                                     1.0 * type.Blue};
            return static_cast<float>(values[ToNumber(key)]);
        }
    }

    // The old cards go first and ShowFilled comes last, when the new ones exist. For None the list
    // stays empty and ShowFilled is not called.
    void s_UIPreCraft::InitializateRightElementBoard(ViewType theme)
    {
        ClearBoard();
        switch (theme)
        {
        case ViewType::QuestRecepts: FillQuests(); break;
        case ViewType::DummyRecepts: FillDummies(); break;
        case ViewType::MeltingRecept: FillMelting(); break;
        case ViewType::FieringRecept: FillFiering(); break;
        case ViewType::Elements: FillElements(); break;
        case ViewType::Perks: FillPerks(); break;
        case ViewType::None: return;
        }
        CenterInnerCraftController::I->ShowFilled(theme);
    }

    void s_UIPreCraft::ClearBoard()
    {
        // The links are dropped before their objects are destroyed, so BoardList holds no dead
        // card in between. Destroying the children also removes the hint bar of the quests, which
        // is not in BoardList.
        BoardList.clear();
        CenterInnerCraftController::I->Cards().DestroyChildrenNow();
    }

    ElementBoard& s_UIPreCraft::AddCard(const char* kind, Ref<const IEntity> element)
    {
        // The name is read before the element is moved into the card, because the reference is
        // empty afterwards. The element is in place before InstantinateBoard runs. Callers fill in
        // the pictures and texts that differ by kind.
        auto& card = Make<ElementBoard>(kind, CenterInnerCraftController::I->Cards());
        card.GetObject().Name = element->Name;
        card.Element = std::move(element);
        card.InstantinateBoard();
        BoardList.push_back(&card);
        return card;
    }

    // RecieptsList must hold quests when this runs, since each entry is cast to one without a
    // check. Besides the cards it also fills the recipe slot on the left.
    void s_UIPreCraft::FillQuests()
    {
        std::vector<std::string> open;
        for (const auto& [name, result] : PlayerModel::I->Player->QuestReciepts)
            open.push_back(name);
        const int level = PlayerModel::I->Character->Level;
        const auto all = std::ranges::count(Base::I->ReceptsList, ReceptTypes::Quest, &BaseReciept::ReceptType);
        // With 3 of 5 quests open, a player of level 11 sees the hint. With all 5 open nobody
        // does. Which of the two texts appears depends on whether GetNextQuest finds a quest for
        // the present level.
        if (level <= LastLevelWithHint && std::ssize(open) < all)
            Make<Text>("MelBarPref", CenterInnerCraftController::I->Cards()).Content =
                CraftData::GetNextQuest(open, level).empty()
                    ? TextResource::ЧтобыОбнаружитьВЗолотыхСундукахНовыеПазлыПоднимиУровень
                    : TextResource::ПазлыМожноОтыскатьВЗолотыхСундуках;

        // A quest with a predecessor gets no card of its own. It appears as a reward entry inside
        // the card of the quest that begins its chain.
        for (const auto& recipe : RecieptsList)
            if (static_cast<const BaseQuestReciept&>(*recipe).PrevQuest.empty())
                CreateBoardRecept(recipe);

        // A copy is sorted by numQuest, so RecieptsList keeps its order. If quests 1 and 2 have
        // results and 3 has none, 3 goes into the slot; if every quest has one, the last does.
        // PutRecipe may still swap it for another member of the same chain.
        auto line = RecieptsList;
        std::ranges::stable_sort(line, {}, &BaseReciept::numQuest);
        const auto next = std::ranges::find_if(line, [](const auto& quest) { return !ResultOf(quest->Name); });
        if (!line.empty())
            InitializateLeftElementBoard(next == line.end() ? line.back() : *next, false);
    }

    void s_UIPreCraft::FillDummies()
    {
        // Going through the types on the outside puts the cards in the order of EArmorType without
        // a sort. Boards that are already begun are skipped here, because CreateDummyCard lists
        // them inside the card of their type.
        for (const auto type : ValuesOf<EArmorType>())
            for (const auto& recipe : RecieptsList)
                if (const auto* custom = dynamic_cast<const BaseCustomReciept*>(recipe.get()))
                    if (custom->ArmorType == type && custom->Status == RecieptStatus::UnStarted)
                        CreateBoardRecept(recipe);
    }

    void s_UIPreCraft::FillMelting()
    {
        // A scheme without charges gets no card, so it can't be chosen for melting from this list.
        for (const auto& armor : PlayerModel::I->Inventory->OfType<BaseArmor>())
            if (armor->IsScheme && armor->Charges > 0)
                CreateBoardArmor(armor);
    }

    void s_UIPreCraft::FillFiering()
    {
        // IsFullView is static and so shared by every ItemInArmory. It is set to true while the
        // cards are filled by Show and then put back, or other lists would keep the full look.
        const bool areRows = std::exchange(ItemInArmory::IsFullView, true);
        for (const auto& armor : PlayerModel::I->Inventory->OfType<BaseArmor>())
            if (!armor->IsScheme)
                AddCard("FieringBarPref", armor)
                    .GetComponentBelow<ItemInArmory>()
                    ->Show({.Price = armor->Price, .OwnerId = "", .Item = armor, .Lot = nullptr});
        ItemInArmory::IsFullView = areRows;
    }

    void s_UIPreCraft::FillElements()
    {
        // An element whose type is not found gets no card. The card holds a copy of the type and
        // not the stack, which is what OnSortClick and PutElement expect.
        for (const auto& element : PlayerModel::I->Inventory->GetElements())
            if (const auto* type = BaseElementTypes::Type(*element))
                AddCard("ElementBarPref", MakeRef<BaseElementType>(*type)).Icon->Sprite = ImageExt::GetSpriteFull(type);
    }

    void s_UIPreCraft::FillPerks()
    {
        for (const auto& item : PlayerModel::I->Player->NoneInventoryItems)
        {
            // NoneInventoryItems may hold other things than perks, so the cast sorts those out
            // along with the hidden perks.
            const auto perk = std::dynamic_pointer_cast<BasePerk>(item);
            if (!perk || perk->PerkType == PerkTypes::Hided)
                continue;
            auto& card = *AddCard("PerkBarPref", perk).GetComponent<PerkBoard>();
            card.Perk = perk;
            card.Image->Sprite = DataLoader::GetItemImage(perk.get());
            card.Discription->Content = TextLocalExt::LoadPerk(perk->Name).Description;
            // The first character keeps the label's colour and the rest turns white: "B3" becomes
            // "B<color=white>3</color>". Number must not be empty, since substr(1) would throw.
            card.Number->Content =
                fmt::format("{0}<color=white>{1}</color>", perk->Number.substr(0, 1), perk->Number.substr(1));
        }
    }

    // Null means that no card was made: the recipe is neither a quest nor a custom one, or it is
    // for another race.
    ElementBoard* s_UIPreCraft::CreateBoardRecept(const Ref<BaseReciept>& rec)
    {
        if (const auto quest = std::dynamic_pointer_cast<BaseQuestReciept>(rec))
            return &CreateQuestCard(quest);
        const auto custom = std::dynamic_pointer_cast<BaseCustomReciept>(rec);
        return custom ? CreateDummyCard(custom) : nullptr;
    }

    ElementBoard& s_UIPreCraft::CreateQuestCard(const Ref<BaseQuestReciept>& first)
    {
        auto& card = AddCard("Chain", first);
        card.Icon->Sprite = ImageExt::GetSprite(*first);
        // Level 5 with the prefix "+" reads as the stage text, a large 5 and then "+". A prefix
        // also marks the quest as a bonus one on the second label.
        card.LabelMain->Content =
            fmt::format("{0} <size=56>{1}</size>{2}", TextResource::Стадия, first->RequiredLevel, first->Prefix);
        card.LabelSecond->Content = first->Prefix.empty() ? "" : TextResource::Bonus;
        // AddQuestReward takes the first reward without looking, so quests with no reward have to
        // be left out here.
        for (const auto& quest : CraftCommon::CalculateQuestQuene(first))
            if (!quest->RewardItems.empty())
                AddQuestReward(card, quest);
        return card;
    }

    void s_UIPreCraft::AddQuestReward(ElementBoard& card, const Ref<BaseQuestReciept>& quest)
    {
        const auto* result = ResultOf(quest->Name);
        // The entry is made without AddCard, so it is not in BoardList and takes no part in
        // sorting. It hangs under its card and goes when that is destroyed.
        auto& entry = Make<ElementBoard>("questcurpref", *card.QuestGoals);
        entry.Element = quest;
        auto& reward = *entry.GetComponentBelow<PreCraftQuestReward>();
        ShowReward(reward, quest->RewardItems.front(), result);
        reward.SetNumber(result != nullptr, quest->numQuest);
        if (!result)
            return;
        entry.StarsForCraft->Content = StarRow(result->Stars);
        // The ratings may not hold this quest, or may hold it with no players. The rating texts
        // then stay as the template has them.
        const auto top = std::ranges::find(RecieptTopList, quest->Name, &IEntity::Name);
        if (top == RecieptTopList.end() || top->TopPlayers.empty())
            return;
        auto& rating = *entry.GetComponent<PreCraftRatingOverview>();
        // Positions are counted from 0, so the player at Position 0 is shown in place 1.
        rating.Position->Content = LocalText::Get("CraftPlace", top->TopPlayers.front().Position + 1);
        rating.Rating->Content = LocalText::Get("CraftHammersLeft", top->TopPlayers.front().Hammers);
    }

    // An empty answer means that this type of armour is open. Otherwise the lock tells how many
    // were made and how many are needed.
    std::optional<ArmorCraft::Lock> s_UIPreCraft::ArmorsToUnlock(EArmorType type)
    {
        return ArmorCraft::LockOf(*PlayerModel::I->Player->Craft, type);
    }

    ElementBoard* s_UIPreCraft::CreateDummyCard(const Ref<BaseCustomReciept>& recipe)
    {
        // The race is checked before AddCard, so a refused recipe leaves no empty card on the
        // board.
        if (recipe->Race != PlayerModel::I->Character->RaceType)
            return nullptr;
        auto& card = AddCard("ReceptBarPref", recipe);
        card.Icon->Sprite = DataLoader::LoadRaceArmor(recipe->ArmorType, 1, recipe->Race);
        card.labelMiddle->Content = LocalText::Get("CraftArmor" + NameOf(recipe->ArmorType));
        if (recipe->RequiredLevel >= LevelShownFrom)
            card.Biglevl->Content = fmt::format("{0} {1}", TextResource::LVL, recipe->RequiredLevel);
        // A locked type shows its progress, for example 3 of 10, and returns early. Its card gets
        // neither saved boards nor places for them.
        if (const auto lock = ArmorsToUnlock(recipe->ArmorType))
        {
            card.LockButton();
            card.LabelSecond->Content = LocalText::Get("CraftUnlock" + NameOf(recipe->ArmorType));
            card.SetProgressBar(static_cast<float>(lock->Made), static_cast<float>(lock->Needed));
            return &card;
        }
        for (const auto& preview : recepts_)
            if (preview.armorType == recipe->ArmorType)
                Make<RecieptArmorNotComplete>("NotCpmpleteRec", *card.SavedRecept).SetRecieptID(preview, card);
        // The row is filled up to six places: two saved boards are followed by four blanks named
        // "NotSaved". The loop ends because each clone adds a child.
        while (card.SavedRecept->ChildCount() < SavedOfAType)
            Make<RecieptArmorNotComplete>("NotCpmpleteRec", *card.SavedRecept).GetObject().Name = "NotSaved";
        return &card;
    }

    int s_UIPreCraft::CountSaved(EArmorType type) const
    {
        return static_cast<int>(std::ranges::count(recepts_, type, &ReceptPreview::armorType));
    }

    void s_UIPreCraft::CreateBoardArmor(const Ref<BaseArmor>& arm)
    {
        auto& card = AddCard("ArmorBarPref", arm);
        // The formatter takes numbers and texts alike, so one helper serves every label.
        const auto show = [](Text* label, auto value) { label->Content = fmt::format("{}", value); };
        show(card.nameArmor, arm->GetName());
        show(card.Discription, TextLocalExt::LoadInfo(*arm).Description);
        show(card.CustomName, arm->GetAutorName());
        show(card.DurabilityText, arm->Durability());
        show(card.ProkText, arm->Prok);
        show(card.ModulesText, arm->ModulesCount());
        show(card.CasinText, arm->Casing());
        show(card.AnomalityText, arm->Anomality);
        show(card.WeightText, arm->Weight);
        show(card.SharpText, arm->Sharpening);
        show(card.ChargesText, arm->Charges);
        show(card.ArmorPrice, arm->Price);
        show(card.StarsForCraft, StarRow(arm->StarsForCraft));
        card.ImageRarety->Sprite = ImageExt::GetSprite(arm->Rarety);
        card.Icon->Sprite = DataLoader::LoadRaceArmor(*arm, 1);
        card.ProgressBarCover->SetActive(arm->IsScheme);
        // The cast comes before the division. Between two whole numbers, every charge below the
        // full one would give 0 and an empty bar.
        card.ProgressBar->FillAmount = static_cast<float>(arm->Charges) / ArmorCraft::FullCharge;
    }

    template <class Key, class Value>
    void s_UIPreCraft::Sort(Key key, std::optional<Key>& previous, Value valueOf)
    {
        // The key pressed last time turns the direction round, and another key starts again at
        // ascending. The elements begin with Level as their previous key, so a first click on
        // Level already gives descending order. An armour sort has no previous key at first and
        // starts ascending. The direction itself is shared by the three sorts.
        modif_ = std::exchange(previous, key) == key ? -modif_ : 1;
        // BoardList keeps the order of making, and a copy is sorted. Since the values are negated
        // and the sort is stable, equal cards stand in the order of making in both directions.
        auto ordered = BoardList;
        std::ranges::stable_sort(ordered, {}, [&](const auto& card) { return valueOf(*card) * modif_; });
        // The places are given out from 0 upwards, so putting a later card in its place does not
        // shift those already placed.
        for (int place = 0; const auto& card : ordered)
            card->GetObject().SetSiblingIndex(place++);
    }

    void s_UIPreCraft::SortBoard(SortArmor key)
    {
        Sort(key, prevNum_, [key](const ElementBoard& card) { return ValueOf(On<BaseArmor>(card), key); });
    }

    void s_UIPreCraft::OnSortClick(SortElement key)
    {
        Sort(key, prevSortEl_, [key](const ElementBoard& card) { return ValueOf(On<BaseElementType>(card), key); });
    }

    void s_UIPreCraft::SetSortPerk(SortPerkE key)
    {
        // One character is compared, as a number: for "B3" that is 'B' under Name and '3' under
        // Numbers. This relies on Name being 0 and Numbers 1.
        Sort(key, prevSortPerk_, [key](const ElementBoard& card) { return On<BasePerk>(card).Number[ToNumber(key)]; });
    }

    // It works on its own copy and leaves the board alone. The other character breaks ties: B1,
    // A2, A1 become A1, A2, B1 by Name and A1, B1, A2 by Numbers.
    std::vector<Ref<BasePerk>> s_UIPreCraft::SortPerks(std::vector<Ref<BasePerk>> perklist, SortPerkE sortType)
    {
        const size_t first = sortType == SortPerkE::Name ? 0 : 1;
        std::ranges::stable_sort(perklist, {}, [first](const auto& perk)
                                 { return std::pair(perk->Number[first], perk->Number[1 - first]); });
        return perklist;
    }
}
