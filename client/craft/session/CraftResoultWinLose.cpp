/*
 * Presents the outcome of a custom board and lets the player take the armour or decline it. Init
 * fills the window and starts a chain of routines that plays the cinematic and then uncovers
 * stars, armour, numbers and key, with the input locked until the key's turn. Taking the armour
 * goes through CraftController::CompleteReciept, and the controller comes back with OnMade or
 * OnMakeFailed. After that, or after declining, ShowWayOn leaves two ways: melting or a new try,
 * and the exit. The armour itself arrives as a separate equipment message, which is used for the
 * statistics.
 */
#include "client/craft/session/CraftResoultWinLose.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/Base.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/session/CraftCinematicLoose.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Utils.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/CraftInfo.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EEquipmentType.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/texts/TextResource.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(CraftResoultWinLose)

    void CraftResoultWinLose::Init(const ArmorOutcome& outcome)
    {
        // Needs a custom recipe, as Custom() is used without a check; the controller opens this
        // window for such boards only.
        const auto& recipe = *CraftController::I->Custom();
        const auto& hero = *PlayerModel::I->Character;
        outcome_ = outcome;
        // Kept from before the experience is granted, so that ShowRecivedExpirience can tell
        // whether the level has risen.
        playerLvl_ = hero.Level;
        ArmorNameField->SetContent(LocalText::Get("BoardAuthor", hero.Name));
        FullPrizeArmor->Sprite = DataLoader::LoadRaceArmor(recipe.ArmorType, 3, recipe.Race);
        ArmorPrice->Content = std::to_string(outcome.priceArmor);
        PriceAllElements->Content = std::to_string(outcome.priceElements);
        Durability->Content = std::to_string(outcome.durability);
        KeyAmout->Content = std::to_string(outcome.starsAmout);
        FinishPrizeLabel->Content = std::to_string(recipe.ReceptKeys.size());
        Key->Sprite = Resources::Load<Sprite>("Craft/Keys/DurabilityKey");
        KeyAura->Sprite = Resources::Load<Sprite>("Craft/Keys/DurabilityKeyAura");
        ExpMake->Content = LocalText::Get("BoardMake", outcome.exp);
        RecivedExp->Content = fmt::format("+{0} {1}", outcome.exp, TextResource::Опыта);
        GameEvents::OnUpdateEquipment.Add(this, &CraftResoultWinLose::SendAnaliticsEvent);
        for (const auto& button : {MakeButton, UnmakeButton, MeltAgainButton, ExitButton})
            QuestScene::Pulse(button->GetObject(), QuestScene::ButtonPulse);

        AudioCollection::PlayUIsound("Craft/reward_window");
        // Released in ShowKey, so a change to the chain of routines must still reach that call.
        UIController::I->LockInput(-1);
        Run(ShowFinishAnimation());
    }

    // Each step is awaited, so they follow one another. A single star is enough for the winning
    // sound and cinematic.
    Routine CraftResoultWinLose::ShowFinishAnimation()
    {
        co_await Seconds{2};
        PlayBoardSound(outcome_.starsAmout > 0 ? "Win" : "Loose");
        co_await FinishCinematic->StartAnimation(outcome_.starsAmout > 0);

        auto& window = MainWindow->GetTransform();
        MainWindow->SetActive(true);
        window.SetScale(0.5f);
        co_await Tweens::Scale(window, 1, 1).SetEase(EEase::OutBack);
        co_await ShowStars();
        co_await ShowPrize(&FullPrizeArmor->GetObject());
        co_await ShowStats();
        co_await ShowKey();
    }

    // A developer sees the play again.
    void CraftResoultWinLose::OnFrame()
    {
        // A W typed into a text field must not start it, nor may it start while the cinematic is
        // still playing.
        if (Input::WentUp(EKey::W) && Base::IsDeveloper() && !TextInput::Active() && !FinishCinematic->IsPlaying())
            Run(ShowFinishAgain());
    }

    // Repeats the cinematic alone. The window is hidden meanwhile and returns as it was, without
    // its stars and prizes being uncovered again.
    Routine CraftResoultWinLose::ShowFinishAgain()
    {
        MainWindow->SetActive(false);
        co_await FinishCinematic->StartAnimation(outcome_.starsAmout > 0);
        MainWindow->SetActive(true);
    }

    Routine CraftResoultWinLose::ShowStars()
    {
        constexpr float StarDrop = 220;
        // The number of stars must lie between 0 and the size of Stars. Only the fade is awaited,
        // but the fall takes the same second, so three stars land one after another in three
        // seconds.
        for (const auto& star : std::span(Stars).first(static_cast<size_t>(outcome_.starsAmout)))
        {
            AudioCollection::PlayUIsound("Craft/StarFall");
            star->SetActive(true);
            star->SetAlpha(0);
            star->Area().SetPosition({0, StarDrop});
            Tweens::Move(star->Area(), {}, 1).SetEase(EEase::OutBounce);
            co_await Tweens::Fade(*star, 1, 1);
        }
    }

    Routine CraftResoultWinLose::ShowStats()
    {
        AudioCollection::CraftReward();
        for (Object* part : {&ArmorNameField->GetObject(), &FinishPrizeDisctiption->GetObject(), LeftStats.Get(),
                             RightStats.Get(), &MakeButton->GetObject(), &UnmakeButton->GetObject()})
            part->SetActive(true);
        // Runs without end, so it is not awaited; the chain goes on after the pause below.
        Tweens::Fade(*ArmorNameField->Line, 0.5f, 1).SetLoops(-1, ELoop::BackAndForth);
        Utils::Fade(*LeftStats, 0, 1, 1);
        Utils::Fade(*RightStats, 0, 1, 1, 1);
        co_await Seconds{1};
    }

    // The input comes back before the key appears, so the player can decide without waiting for
    // it. Without a star the table is shown, but no key.
    Routine CraftResoultWinLose::ShowKey()
    {
        UIController::I->UnLockInput();
        KeyTable->SetActive(true);
        Utils::Fade(KeyTable->GetObject(), 0, 1, 1);
        if (outcome_.starsAmout > 0)
            co_await ShowPrize(FullPrizeKey);
    }

    // Plays a flash over the prize and switches the prize on at its tenth frame, so that it seems
    // to come out of the light. The link is taken by value, because the routine goes on after the
    // caller's expression has ended.
    Routine CraftResoultWinLose::ShowPrize(Link<Object> prize)
    {
        constexpr int AppearsAt = 10;
        prize->GetComponent<Rectangle>()->Refresh();
        const Link<CustomAnimation> flash =
            &GlobalTime::PrizeAnimation(prize->GetTransform().Position().XY(), GetObject(), true,
                                        [prize](int frame)
                                        {
                                            if (frame != AppearsAt)
                                                return;
                                            prize->SetActive(true);
                                            AudioCollection::CraftReward();
                                        });
        // The link turns empty when the animation is gone, and that ends the wait.
        while (flash)
            co_await NextFrame();
    }

    // ---- the decision ----

    void CraftResoultWinLose::OnClickMake()
    {
        auto& craft = *CraftController::I;
        MakeButton->SetWaiting(true);
        UnmakeButton->SetInteractable(false);
        // Set before the report, so that the armour is recognised whether its message comes before
        // or after the answer.
        awaitsArmor_ = true;
        CraftCommon::SaveCraftExpirience(outcome_.exp);
        ServerController::Game->SendSetExperience(outcome_.exp);
        // The name has to be in the recipe before CompleteReciept reports it.
        craft.Custom()->AutorName = ArmorNameField->Content();
        craft.CompleteReciept(EndRecieptTypeE::EndReciept);
    }

    // Called by the controller when the report fails. awaitsArmor_ stays set, so armour that
    // arrives after all is still counted.
    void CraftResoultWinLose::OnMakeFailed()
    {
        MakeButton->SetWaiting(false);
        UnmakeButton->SetInteractable(true);
        FinishPrizeDisctiption->Content = LocalText::Get("BoardNotMade");
    }

    // Called when the server has accepted the recipe. The name was sent with it, so the field is
    // closed for changes.
    void CraftResoultWinLose::OnMade()
    {
        ShowRecivedExpirience();
        FinishPrizeDisctiption->Content = TextResource::CONGRATULATIONSNowyoucanmelt;
        ArmorNameField->SetInteractable(false);
        ShowWayOn(TextResource::Melt);
    }

    void CraftResoultWinLose::ShowRecivedExpirience()
    {
        // Compared with the level noted in Init: 7 then and 8 now opens the level window, 7 and 7
        // the plain one. One of the two is always shown.
        const bool isLevelUp = PlayerModel::I->Character->Level > playerLvl_;
        LvlUpWindow->SetActive(isLevelUp);
        ExpWindow->SetActive(!isLevelUp);
    }

    // The recipe is not completed here. isDeclined_ makes OnClickMelt restart it instead of
    // looking for armour.
    void CraftResoultWinLose::On_ClickUnmake()
    {
        isDeclined_ = true;
        GameEvents::OnCraftArmor(Statistics(-1));
        ArmorNameField->SetActive(false);
        FinishPrizeDisctiption->Content = LocalText::Get("BoardDeclined");
        ShowWayOn(TextResource::Again);
    }

    void CraftResoultWinLose::ShowWayOn(const std::string& caption)
    {
        for (Object* part : {LeftStats.Get(), RightStats.Get(), &KeyTable->GetObject(), &MakeButton->GetObject(),
                             &UnmakeButton->GetObject()})
            part->SetActive(false);
        MeltAgainButton->SetActive(true);
        MeltAgainButton->SetCaption(caption);
        ExitButton->SetActive(true);
    }

    void CraftResoultWinLose::OnClickMelt()
    {
        // The answer may be there before the armour is. Until it is in the inventory a click does
        // nothing and the button stays usable, so the player can press again.
        const auto armor = MadeArmor();
        if (!isDeclined_ && !armor)
            return;
        MeltAgainButton->SetWaiting(true);
        ExitButton->SetInteractable(false);
        if (isDeclined_)
            CraftCommon::RestartCustomReciept(*CraftController::I->Recept);
        else
            CraftCommon::LoadMelt(armor);
    }

    void CraftResoultWinLose::OnClickExit()
    {
        MeltAgainButton->SetInteractable(false);
        ExitButton->SetWaiting(true);
        UIController::I->HideCurrentAndPlayOpenShield(
            [] { UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerCraftCrafting, true); });
    }

    // ---- the armour ----

    // By the id of its board: the message that brought it may have been lost, and it came with the whole inventory.
    Ref<BaseArmor> CraftResoultWinLose::MadeArmor() const
    {
        for (const auto& armor : PlayerModel::I->Inventory->OfType<BaseArmor>())
            if (armor->RecieptId == CraftController::I->Recept->_id)
                return armor;
        // Not yet arrived, or never made; OnClickMelt has to expect this.
        return nullptr;
    }

    void CraftResoultWinLose::SendAnaliticsEvent(const InventoryItemCommand& item)
    {
        // The order matters: awaitsArmor_ is cleared only by an added piece of armour, not by
        // other changes to the equipment. One click on the make button is thus counted once.
        if (item.Command != EItemCommand::Add || !dynamic_cast<BaseArmor*>(item.Item.get()) ||
            !std::exchange(awaitsArmor_, false))
            return;
        auto info = Statistics(1);
        // Counts the elements by their ID: two of one kind and one of another give 2 and 1.
        for (const auto& element : CraftController::I->Elements())
            ++info.dictionary[element->Elem->ID];
        info.ItemId = item.Item->GetName();
        info.PromotionID = item.Item->_id;
        GameEvents::OnCraftArmor(info);
    }

    // Shared by both decisions, with 1 for made and -1 for declined.
    CraftInfo CraftResoultWinLose::Statistics(int result) const
    {
        const auto& craft = *CraftController::I;
        CraftInfo info;
        info.Reciept = craft.Recept;
        info.Result = result;
        // Armour worth 500 from elements worth 320 gives 180; it is negative when the elements
        // cost more.
        info.Saldo = outcome_.priceArmor - outcome_.priceElements;
        info.zatraty = outcome_.priceElements;
        info.exp = outcome_.exp;
        // Stored time plus the time still running. CompleteReciept moves the running part into the
        // stored one, so the sum is right before and after it.
        info.SessionTime = craft.Custom()->SessionTime + Times::Now - craft.SessionTime;
        info.Help = craft.Help;
        return info;
    }
}
