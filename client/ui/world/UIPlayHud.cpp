#include "client/ui/world/UIPlayController.h"

#include "client/battle/bonuses/RescueCapsuleController.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/LobbyMessages.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/lobby/rewards/WaitingPrizes.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/abilities/UsePanelController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/ArmorHealthController.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/hud/TerraUIConquestController.h"
#include "client/ui/hud/TimersController.h"
#include "client/ui/map/MicroMapController.h"
#include "client/ui/windows/WinnerController.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/terra/Location.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"
#include "platform/files/Preferences.h"
#include "platform/input/Input.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

// The counters and buttons around the world, and the rewards that come to them.

namespace Trelvane::Client
{
    namespace
    {
        using Tutor = TutorialOptoinsExt;

        // A missing entry counts as on, so names and health are shown until the player switches
        // them off.
        constexpr const char* PersonsInfo = "CanvasPlayerInfoOn"; // the preference

        // The map button and the timers wait until the tutorial is over as a whole; the other
        // parts ask a predicate about the step, so they can come one after another. Armor,
        // ArmorButton and MapButton are only enabled or disabled, the rest is switched through
        // SetActive. The caller checks that there is a bar.
        void ShowPlayerBar(PlayerBarController& bar, ETutorialStep step)
        {
            const bool isOver = !Tutor::IsTutorial(step);
            bar.SetActive(Tutor::IsShowPlayerBarAvatar(step));
            bar.Armor->SetEnabled(Tutor::IsEnabledAvatarChatOpener(step));
            bar.ArmorButton->SetEnabled(Tutor::IsEnabledAvatarChatOpener(step));
            bar.MapButton->SetEnabled(isOver);
            bar.Peace->SetActive(Tutor::IsShowPlayerBarPeace(step));
            bar.BattleProgress->SetActive(Tutor::IsShowPlayerBarWarProgress(step));
            bar.BattleAbilities->SetActive(Tutor::IsShowPlayerBarWarAbilities(step));
            bar.CitizensProgressFonImage->SetActive(Tutor::IsShowPlayerBarCitizens(step));
            bar.LifeButton->SetActive(Tutor::IsShowPlayerBarLife(step));
            bar.ShowTimersButton->SetActive(isOver);
            bar.Timers->SetActive(isOver);
            bar.MicroMap->Resources->SetActive(Tutor::IsShowDrons(step));
            bar.MicroMap->DronProgress->SetActive(Tutor::IsShowDrons(step));
            bar.MicroMap->AllyProgress->SetActive(Tutor::IsShowAllies(step));
        }

        // A page that the story opens later tells so when its tab is tapped.
        void Open(Button& tab, bool isOpen)
        {
            tab.SetInteractable(isOpen);
            // The trigger answers besides the button, because the message belongs to the very
            // state in which the button is not interactable. isOpen is copied into the handler, so
            // a tab keeps its old answer until Open is called for it again.
            tab.GetObject().GetOrAddComponent<PointerTrigger>().Click.Set(
                [isOpen](const auto&)
                {
                    if (!isOpen)
                        LobbyMessages::Tell("AfterTutorial");
                });
        }
    }

    // The displays follow the tutorial while it runs, and are set once more when it is over.
    void UIPlayController::TutorialHideInterface()
    {
        // This stands before the tutorial check, so it is brought up to date on each call, also
        // after the tutorial. One spent crystal is enough.
        ShopButtonPremium->SetActive(PlayerModel::I->Player->Currencies.SpentCrystals > 0);
        const bool isTutorial = Tutor::IsTutorial(PlayerModel::TutorialStep());
        // The exchange has to stand on the left: on the right it would be skipped while isTutorial
        // is true, lastTutor_ would not become true, and the closing pass would be lost. With true
        // stored and false coming in, the parts are set once more; on the next call both are false
        // and nothing happens.
        if (std::exchange(lastTutor_, isTutorial) || isTutorial)
            ShowTutorialParts();
    }

    // Arrange runs first, so where it touches the same parts as the lines after it, the tutorial
    // step has the last word. The switches are set outright from the step, not toggled, so a
    // repeated call for the same step gives the same result.
    void UIPlayController::ShowTutorialParts()
    {
        const auto step = PlayerModel::TutorialStep();
        Arrange();
        ShopButton->SetActive(Tutor::IsShowShop(step));
        LootButton->SetActive(Tutor::IsShowLoot(step));
        DeliveryButton->SetActive(Tutor::IsShowDelivery(step));
        MailButton->SetActive(Tutor::IsShowMail(step));
        ProgressTreeButton->SetActive(Tutor::IsShowProgressTree(step));
        BuildingsButton->GetComponent<Button>()->SetEnabled(Tutor::IsEnabledBuildings(step));
        ShopButtonOperations->SetActive(Tutor::IsShowShopOperations(step));
        TurnirButton->SetActive(Tutor::IsShowShopOperations(step));
        // This group, the player bar, the task informer and the use panel may be absent; they are
        // then passed over, and the rest still follows the step.
        if (RightCategoryButtonsContoller::I)
            RightCategoryButtonsContoller::I->FollowStory();
        ShowInnerUIButton->SetActive(Tutor::IsShowMenu(step));
        Open(*ShopButtonDrons, Tutor::IsShowShopDrons(step));
        Open(*ShopButtonAllies, Tutor::IsShowShopAllies(step));
        Open(*ShopButtonElements, Tutor::IsShowShopElements(step));
        Open(*ShopButtonCollections, Tutor::IsShowShopCollections(step));
        Open(*ShopButtonCapsules, Tutor::IsShowShopUpgrades(step));
        Open(*ShopButtonUpgrades, Tutor::IsShowShopUpgrades(step));
        Open(*ShopButtonDefence, Tutor::IsShowShopDefence(step));
        // These tabs open on the same condition as ShopButtonDefence. Tabs of the OuterRestore
        // category are left out and keep the state they have.
        for (const auto* tab : BuildingsSubCategoryes->GetComponentsBelow<RightCategoryButtonContoller>(true))
            if (tab->Category != ESubScreen::OuterRestore) // the same pages, beside the ruins
                Open(*tab->GetComponent<Button>(), Tutor::IsShowShopDefence(step));
        if (PlayerBar)
            ShowPlayerBar(*PlayerBar, step);
        if (const auto& informer = DaylikTaskInformer::I)
        {
            Client::Show(informer->TaskButtonRoot, Tutor::IsShowTaskButton(step));
            Client::Show(informer->PathButtonRoot, Tutor::IsShowPathButton(step));
        }
        if (auto* panel = GetComponentBelow<UsePanelController>(true))
            panel->SetActive(Tutor::IsShowUsePanel(step));
    }

    // ---- counters ----

    void UIPlayController::OnUpdateCurrencies()
    {
        // Without a player model both counters show the text for 0 instead of failing, so this may
        // be called before the model is there.
        const auto amount = [](ECurrency currency)
        { return StringExtensions::ToCostString(PlayerModel::I ? PlayerModel::I->GetMoney(currency) : 0); };
        GoldCount->Content = amount(ECurrency::Gold);
        CrystalsCount->Content = amount(ECurrency::Crystal);
    }

    // The target is shown until it has been passed, not just reached: with a target of 7, day 3
    // reads 3/7, day 7 still reads 7/7, and day 8 reads plain 8, each followed by the short word
    // for days.
    void UIPlayController::ShowDays()
    {
        const auto& player = *PlayerModel::I->Player;
        const int days = player.Rating.Days.Value, target = player.GetLocation().TargetDays;
        DaysText->Content = days > target ? fmt::format("{0} {1}", days, TextResource::д)
                                          : fmt::format("{0}/{1} {2}", days, target, TextResource::д);
    }

    // Only the status Active shows it; any other status hides it.
    void UIPlayController::ShowCrystal()
    {
        Kristal->SetActive(PlayerModel::I->Player->CurrenciesNds.Kristall == EActiveStatus::Active);
    }

    // A whole profile brings every counter anew.
    void UIPlayController::OnUpdateProfile()
    {
        OnLootbox(PlayerModel::I->Player->Lootboxes);
        OnUpdateCurrencies();
        ShowDays();
        ShowCrystal();
    }

    // ---- boxes, prizes and defeat ----

    void UIPlayController::OnLootbox(int count)
    {
        // A box alone is not enough: the step must allow loot too, or a box that comes early in
        // the tutorial would bring the button out before its time.
        LootButton->SetActive(count > 0 && Tutor::IsShowLoot(PlayerModel::TutorialStep()));
        if (count > 0)
            LootAnimation->Play();
    }

    // The count is taken over in any case. A box of type None carries nothing to present, so it
    // changes the button and stops there.
    void UIPlayController::OnLootbox(const LootboxInfo& box)
    {
        OnLootbox(box.Count);
        if (box.Type != EGerb::None)
            Show(box);
    }

    // A big box gets the winner window, after a delay of 2 and then once Attention lets a window
    // through. Both lambdas copy the box, because the caller's reference may be gone by then. Any
    // other box flies up at the pointer at once, and for that its Lootbox must be set.
    void UIPlayController::Show(const LootboxInfo& box)
    {
        if (box.IsBig())
            Dock::SetDelay(this, 2,
                           [box] { Attention::Await(EGuest::Window, [box] { UIObjects::Winner()->Show(box); }); });
        else
            UIImages::I->ShowLoot(*box.Lootbox, Input::PointerPosition(), 500, 400, 0);
    }

    // A closed window is brought out through ShowWindow, which takes the page OuterDefeat with it.
    // An open one is filled and shown again in place.
    void UIPlayController::ShowDefeat(EDefeat defeat)
    {
        if (UIObjects::IsActive<LootboxUIController>()) // two windows would lie in one
            UIObjects::Lootbox()->PutOff();
        // This has to be asked before the window is fetched, or the branch for a new window would
        // not be taken.
        const bool isOpen = UIObjects::IsActive<DefeatUIController>(); // a new one is, too
        const auto window = UIObjects::Defeat();
        if (isOpen) // shown anew it would close first, which is a choice
        {
            if (DefeatUIController::DefeatType == EDefeat::CapsuleDestroyed) // nothing that follows changes that
                return;
            // An open window with another type of defeat is overwritten here when CapsuleDestroyed
            // arrives; the other way round, the return above keeps CapsuleDestroyed on view.
            window->Init(defeat);
            return window->Show();
        }
        window->Init(defeat);
        ShowWindow(ESubScreen::OuterDefeat, window->GetObject(), [window] { window->Show(); });
    }

    // Prizes that come at a bad moment go to WaitingPrizes and nothing on the screen changes. The
    // clearing away of hint, menu and abilities is done only when the window is really going to
    // open.
    void UIPlayController::ShowVictory(const Ref<Lootbox>& prizes)
    {
        // One that he opens from the list is what he wants to see now.
        if (!UIObjects::IsActive<LootBoxesUIController>() && !WaitingPrizes::CanBeShown())
            return WaitingPrizes::Keep(prizes);
        WaitingPrizes::Drop();
        // A hint points at what the window hides, and the menu would lie over it.
        TutorialHelper::PutOff();
        if (CategoryButtonsGroup->IsActive())
            ShowShops(false);
        if (UsePanelController::I)
            UsePanelController::I->ClosePanelBonus(); // nor may the spare abilities
        const auto window = UIObjects::Lootbox();
        window->Init(prizes);
        AnimateShowUI(&window->GetObject(), [window] { window->Show(); });
        PutOffNews();
    }

    void UIPlayController::AnimatePrizeCollect(const std::vector<CollectedPrize>& items)
    {
        // For 5 items the images get 0.1 to 0.5 one after another, and the root is hidden after 2
        // * 0.1 * 5 + 2 = 3. An empty list still shows the root for 2 and plays the sound.
        constexpr float step = 0.1f, lingering = 2;
        VictroryCollectRoot->SetActive(true);
        auto& images = VictroryCollectImages;
        // The images are kept for the next time, and the list only grows: with 3 images and 5
        // items, two clones are added; if 2 items follow, the last three are disabled in the loop.
        // The first image is the model for clones, so it must exist beforehand.
        while (images.size() < items.size())
            images.emplace_back(Clone(images.front(), {.Parent = VictroryCollectRoot}));
        for (size_t i = 0; i < images.size(); ++i)
        {
            auto& image = *images[i];
            image.SetEnabled(i < items.size());
            if (i >= items.size())
                continue;
            // A reused image may still carry the colour and size that its last flight left on it.
            image.Color = Color::White;
            image.GetTransform().SetScale(1);
            image.Sprite = ImageExt::GetSprite(items[i].first);
            SceneComponentsExt::DoFlyToTarget(image, items[i].second,
                                              SceneComponentsExt::ToVector3(UIImages::LeftCorner()),
                                              step * static_cast<float>(i + 1));
        }
        // Also when he goes to another screen meanwhile.
        Dock::SetDelay(this, 2 * step * static_cast<float>(items.size()) + lingering,
                       [this] { HideVictroryCollectRoot(); });
        AudioCollection::PlayUIsound("fire_icon");
    }

    void UIPlayController::HideVictroryCollectRoot()
    {
        VictroryCollectRoot->SetActive(false);
    }

    // Without a conquest display the coin is simply dropped; nothing is kept for later.
    void UIPlayController::OnNewTerraInBattle(TerraDataBehaviour& terra)
    {
        if (TerraConquest)
            TerraConquest->AddCoin(terra.SpawnPoint());
    }

    // ---- buttons ----

    void UIPlayController::OnCapsuleLandButtonClick()
    {
        // A nervous finger would spend a second kit before the first one has come down.
        if (RescueCapsuleController::LandResequeCapsule() && UsePanelController::I)
            UsePanelController::I->LeftLever->GetComponent<Button>()->RestFor(RescueCapsuleController::ShieldSeconds);
    }

    // The new value goes to the preference first and is read back from there, so the flag and the
    // stored value cannot drift apart. If ShowPersonsInfo has run with no entry stored, the flag
    // is on, and the first press stores 0.
    void UIPlayController::OnOffPlayerInfoPanel()
    {
        Preferences::SetInt(PersonsInfo, !CombatLogic2::CanvasPlayerInfoOn);
        ShowPersonsInfo();
    }

    // What hangs over persons: names and health.
    void UIPlayController::ShowPersonsInfo()
    {
        // The flag is set even while there is no canvas; only the switching of the canvas is left
        // out then.
        CombatLogic2::CanvasPlayerInfoOn = !Preferences::Has(PersonsInfo) || Preferences::GetInt(PersonsInfo) != 0;
        if (OuterCanvases::I && OuterCanvases::I->HPCanvas)
            OuterCanvases::I->HPCanvas->SetActive(CombatLogic2::CanvasPlayerInfoOn);
    }

    void UIPlayController::SoundOnOff()
    {
        PlayerOptions::I().Sound = !PlayerOptions::I().Sound;
        PlayerOptions::I().Save();
    }

    // Nothing here switches the fader off again, so it stays active after the tint has ended, also
    // when the end colour is transparent.
    void UIPlayController::FadeScreen(Color end, float time)
    {
        Fader->SetActive(true);
        Tweens::Tint(*Fader, end, time);
    }
}
