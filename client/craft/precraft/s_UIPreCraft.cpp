// The screen itself and its views.

#include "client/craft/precraft/s_UIPreCraft.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/CenterInnerCraftController.h"
#include "client/craft/precraft/ElementBoard.h"
#include "client/craft/precraft/ResourseSlot.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/ShopItems.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/ListContainer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/files/Preferences.h"

namespace Trelvane::Client
{
    RECORDS(s_UIPreCraft)

    namespace
    {
        // Quests wait longer, so that the top lists asked for in OnWake have time to arrive.
        constexpr float TopListsSeconds = 1, ListSeconds = 0.1f; // before the cards come
        constexpr float CrestsSeconds = 2;

        // The way on in small letters, and where it leads.
        std::string CraftText(const std::string& what)
        {
            return fmt::format("<size=26>{0}</size>\n<size=44>{1}</size>", TextResource::start, what);
        }

        // These three put one armour's recipe together.
        bool IsOfAnArmor(ViewType view)
        {
            return view == ViewType::DummyRecepts || view == ViewType::Elements || view == ViewType::Perks;
        }
    }

    void s_UIPreCraft::OnWake()
    {
        I = this;
        for (auto* slot : Slots->GetComponentsBelow<ResourseSlot>(true))
            ElementPerkSlots.push_back(slot);
        const auto price = ShopItems::GetCost(ECurrency::Life, 1);
        BuyText->Content = LocalText::Get("CraftBuyLife", price.Ammount, TextLocalExt::Name(price.Currency));

        auto& game = *ServerController::Game;
        game.OnStartCraft.Add(this, &s_UIPreCraft::LoadReciept);
        game.OnGetRecieptsResult.Add(this, &s_UIPreCraft::SaveMeltRec);
        // The answer to a tap on a saved board arrives here and becomes the choice.
        game.OnGetRecieptResult.Add(this, [this](const auto& recipe) { InitializateLeftElementBoard(recipe, false); });
        game.OnRecieveCraftHealthTimer.Add(this, &s_UIPreCraft::OnUpdateCraftHealthTimer);
        game.OnGetCraftTopListEvent.Add(this, &s_UIPreCraft::OnReciveCraftTop);
        game.OnUpdateLifes.Add(this, &s_UIPreCraft::OnUpdateCraftHealth);
        // Asked for after the listeners are in place, so that no answer is missed.
        game.SendGetCraftQuestTop();
    }

    void s_UIPreCraft::OnEnable()
    {
        isStarting_ = false;
        // Checks the choice only once the inventory is there; before that a missing armour would
        // prove nothing.
        if (const auto& inventory = PlayerModel::I->Inventory;
            ChooseArmor && inventory && !inventory->TryGetItem<BaseArmor>(ChooseArmor->_id))
            ClearLeftPanel(); // it was sold, taken apart or put on meanwhile
        LoadCraftProgress->FillAmount = 0;
        CheckSlot();
        OnUpdateCraftHealth();

        auto& game = *ServerController::Game;
        Listen(PlayerModel::I->OnUpdateRules, [this] { RefreshCards(ViewType::Perks); });
        Listen(game.OnReceptPreview,
               [this](const ListContainer<ReceptPreview>& previews)
               {
                   // Stored before the cards are refreshed and the slots checked, so that both
                   // work with the new previews.
                   recepts_ = previews.List;
                   RefreshCards(ViewType::DummyRecepts);
                   CheckSlot();
               });
        game.SendAddBonus(EServerCommand::GetReceptsPreview);
        // On the first showing Theme is still None, and ThemeChange starts the loading instead.
        if (Theme != ViewType::None)
            WaitForTop(); // the player's things may have changed meanwhile
    }

    void s_UIPreCraft::ThemeChange(ESubScreen screen)
    {
        // Sub-screens and views run in the same order with an offset: InnerCraftTasks gives view
        // 1, the next one view 2. The other overload turns this back for SwichView, so a new
        // member must go into both enums at the same place.
        const auto view = static_cast<ViewType>(ToNumber(screen) - ToNumber(ESubScreen::InnerCraftTasks) + 1);
        // The screen may be created or switched on later than the request, and its list may wake
        // later still, so all three are awaited before the view changes.
        const auto isThere = [] { return I && I->IsActive() && CenterInnerCraftController::I; };
        if (isThere())
            I->ThemeChange(view);
        else
            Dock::DoWhen(Ownerless, isThere, [view] { I->ThemeChange(view); });
    }

    void s_UIPreCraft::ThemeChange(ViewType view)
    {
        // A repeated request for the present view ends here and so keeps the cards and the choice.
        if (view == ViewType::None || !IsMember(view) || view == Theme)
            return;
        // Worked out before Theme is overwritten, as it compares the old view with the new one.
        const bool keepsRecipe = IsOfAnArmor(Theme) && IsOfAnArmor(view);
        Theme = view;
        if (!keepsRecipe)
            ResetLeftPanel(view);
        // Going between elements and perks keeps the recipe on the left. Going back to the armours
        // clears it, though the panel isn't rebuilt.
        if (!keepsRecipe || view == ViewType::DummyRecepts)
            ClearLeftPanel();
        ClearGoals();
        RecieptsList.clear();
        // Lets MoveSlider ask for pages from 1 again.
        LoadedPage = 0;
        ClearBoard();
        // SaveMeltRec takes the answer.
        if (view == ViewType::MeltingRecept)
            ServerController::Game->SendGetReciepts(1, ReceptTypes::Dummy, RecieptStatus::InMelting);

        CenterInnerCraftController::I->ThemeChange(view);
        SwichView(static_cast<ESubScreen>(ToNumber(ESubScreen::InnerCraftTasks) + ToNumber(view) - 1));
        LockLeftSlots();
        ShowButtonLabel();
        CheckSlot();
        WaitForTop();
    }

    // Loads the cards of the present view after a short wait. The old routines are stopped first,
    // since afterwards the new delays would be stopped with them.
    void s_UIPreCraft::WaitForTop()
    {
        StopRoutines(); // those of the view before
        const auto load = [this] { LoadReciepts(Base::I->ReceptsList); };
        // The delay alone doesn't prove that the data has come, so the loading also waits for the
        // recipes and the inventory. The list is read at that moment and not when the wait begins.
        const auto isReady = [] { return Base::I->IsLoaded && PlayerModel::I->Inventory; };
        Delay(Theme == ViewType::QuestRecepts ? TopListsSeconds : ListSeconds, [=, this] { When(isReady, load); });
        Delay(CrestsSeconds, [this] { StartRotateCrests(); });
    }

    void s_UIPreCraft::ResetLeftPanel(ViewType view)
    {
        AudioCollection::PlayUIsound("appearing_effect");
        // Melting has a number of slots of its own; the other views share the default.
        ResctructLeftPanel(view == ViewType::MeltingRecept ? MeltElementAmout : DefaultElementAmout);
    }

    void s_UIPreCraft::SwichView(ESubScreen cv)
    {
        using enum ESubScreen;
        // Each part's state follows from cv alone, so it doesn't matter which view was open
        // before. Firing swaps the common left panel for its own, and melting puts the schematics
        // in place of the slots. Quests show health where the others show the price.
        const bool isOfAnArmor = cv == InnerCraftCrafting || cv == InnerCraftElements || cv == InnerCraftRules;
        MeltLeftPanel->SetActive(cv == InnerCraftFiring);
        Conditions->SetActive(cv == InnerCraftFiring);
        CommonLeftPanel->SetActive(cv != InnerCraftFiring);
        Tasks->SetActive(cv == InnerCraftTasks);
        Components->SetActive(isOfAnArmor);
        TargetGroup->SetActive(isOfAnArmor);
        Schematics->SetActive(cv == InnerCraftMelting);
        Slots->SetActive(cv != InnerCraftMelting);
        HealthObject->SetActive(cv == InnerCraftTasks);
        craftButtonPrice->SetActive(cv != InnerCraftTasks);
    }

    void s_UIPreCraft::ShowButtonLabel()
    {
        const auto& what = Theme == ViewType::QuestRecepts    ? TextResource::Пазл
                           : Theme == ViewType::MeltingRecept ? TextResource::Melting
                           : Theme == ViewType::FieringRecept ? TextResource::Fiering
                                                              : TextResource::Crafting;
        CraftButtonTxt->Content = CraftText(what);
    }

    // Takes the list by value, so the filtering below leaves the shared list in Base whole.
    void s_UIPreCraft::LoadReciepts(std::vector<Ref<BaseReciept>> recs)
    {
        const auto& open = PlayerModel::I->Player->QuestReciepts;
        const auto isQuest = [](const auto& recipe) { return dynamic_cast<const BaseQuestReciept*>(recipe.get()); };
        if (Theme == ViewType::DummyRecepts)
            std::erase_if(recs, isQuest);
        if (Theme == ViewType::QuestRecepts)
        {
            // Keeps the quests that are open to this player; a recipe that is no quest is dropped
            // too.
            std::erase_if(recs, [&](const auto& recipe) { return !isQuest(recipe) || !open.contains(recipe->Name); });
            // Later quests come first: positions 1, 2, 3 end up as 3, 2, 1. Equal positions keep
            // their order.
            std::ranges::stable_sort(recs, std::greater(),
                                     [](const auto& recipe) { return CraftData::GetQuestPosition(recipe->Name); });
        }
        RecieptsList = std::move(recs);
        PreCraftController::I->GoodHeroHealth = PreCraftController::FullHealth;
        InitializateRightElementBoard(Theme);
        if (Theme == ViewType::QuestRecepts)
            ScrollToBottom();
        // Comes after the cards are built and before the goals, so that these are worked out for
        // the restored recipe. A choice already made is left alone.
        if (IsOfAnArmor(Theme) && !ChooseRecept)
            RestoreChoice();
        if (IsOfAnArmor(Theme))
            CalculateGoals();
    }

    void s_UIPreCraft::RefreshCards(ViewType of)
    {
        // While the list is still empty the pending load will build the cards anyway, and in
        // another view there is nothing to refresh.
        if (Theme == of && !RecieptsList.empty())
            InitializateRightElementBoard(of);
    }

    // Only the choice comes back, on an empty board. The device may have seen another hero or player since.
    void s_UIPreCraft::RestoreChoice()
    {
        // Either no recipe can be read or the one read is null, so both are tested.
        const auto saved = Serialization::FromJson<Ref<BaseReciept>>(Preferences::GetText(SavedReciepts));
        // From the saved text come just the name, the elements and the perks; the recipe itself is
        // taken from the known ones.
        const auto known = saved && *saved ? Base::FindReciept((*saved)->Name) : nullptr;
        // A copy, because its lists are filled below and the known recipe is shared. A quest or
        // another kind fails the cast, and nothing is restored.
        const auto recipe = Serialization::DeepClone(std::dynamic_pointer_cast<BaseCustomReciept>(known));
        const auto& model = *PlayerModel::I;
        if (!recipe || recipe->Race != model.Character->RaceType || ArmorsToUnlock(recipe->ArmorType))
            return;
        // Without this the board would carry the id of the recipe it was copied from.
        recipe->NewId();
        // Elements the player doesn't have drop out without a word: A, B and C saved with B gone
        // gives A and C.
        for (const auto& id : (*saved)->ElementsList)
            if (model.Inventory->HasElement(id))
                recipe->ElementsList.push_back(id);
        for (const auto& perk : (*saved)->Perks)
            if (std::ranges::count(model.Player->NoneInventoryItems, perk, [](const auto& item) { return item->Name; }))
                recipe->Perks.push_back(perk);
        InitializateLeftElementBoard(recipe, false);
    }

    void s_UIPreCraft::ScrollToBottom()
    {
        if (!ChooseRecept)
            return;
        // Goes to the chosen quest's card rather than to a fixed end. A card bears the name of the
        // first quest in its chain, so a choice of the third quest is found through the first. The
        // cast isn't checked, so the call belongs in the quest view alone.
        const auto first = CraftCommon::CalculateQuestQuene(std::static_pointer_cast<BaseQuestReciept>(ChooseRecept));
        for (const auto& card : BoardList)
            if (card->Element->Name == first.front()->Name)
                CenterInnerCraftController::I->ScrollPanel->ScrollTo(card->GetObject());
    }

    void s_UIPreCraft::SaveMeltRec(const std::vector<Ref<BaseReciept>>& recs)
    {
        // The new list replaces the old one whole.
        MeltingRecieptsList = recs;
    }

    void s_UIPreCraft::OnReciveCraftTop(const CraftRecieptTopList& top)
    {
        // Keeps one top list for each quest name, the latest to arrive.
        std::erase_if(RecieptTopList, [&](const auto& known) { return known.Name == top.Name; });
        RecieptTopList.push_back(top);
    }

    // In force: the first page lists all recipes.
    void s_UIPreCraft::MoveSlider(int curpos)
    {
        const bool isQuests = Theme == ViewType::QuestRecepts;
        // Each page is asked for once: with page 2 loaded, 2 is ignored and 3 goes on.
        if ((!isQuests && Theme != ViewType::DummyRecepts) || curpos <= LoadedPage)
            return;
        LoadedPage = curpos;
        if (!RecieptsList.empty())
            ServerController::Game->SendGetReciepts(curpos, isQuests ? ReceptTypes::Quest : ReceptTypes::Dummy,
                                                    RecieptStatus::UnStarted);
    }

    void s_UIPreCraft::ForgetSaved(const std::string& id)
    {
        // Removed here without waiting for the server, so that the next refresh no longer offers
        // the deleted board.
        std::erase_if(recepts_, [&](const ReceptPreview& preview) { return preview.Id == id; });
        Delay(0, [this] { RefreshCards(ViewType::DummyRecepts); }); // one of its cards is speaking
    }
}
