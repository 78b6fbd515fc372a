/*
 * Runs the defeat window from the fall to the return. Init() fills in the texts, earnings and ways
 * back with the clock at rest; Show() then sets the clock going, and OnFrame() counts it down. A
 * click or the end of the time leads to Ask(), which sends the request and locks the choice until
 * Respawn() brings the server's answer or the wait fails. The static Fall ties these steps
 * together and outlives the window, so a new instance finds the state that the last one left.
 * Init() has to come before Show().
 */
#include "client/lobby/rewards/DefeatUIController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/shop/PremiumShopController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/Walkthroughs.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UseAbilityController.h"
#include "client/ui/widgets/InfoController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/player/rewards/BattleResult.h"
#include "common/protocol/ERespawn.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/protocol/results/RespawnResult.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(RespawnButton, DefeatUIController)
    RESETS(Map, DefeatUIController::Fall, DefeatUIController::DefeatType)

    namespace
    {
        // The coins start at this frame of CoinsEffect, while it is still playing, and not at its
        // end.
        constexpr int CoinsCueFrame = 14;

        std::string CauseOfFall()
        {
            // LastHarm gives an empty name when there is nobody to blame; Advice() tests the same
            // value.
            const auto& by = LastHarm::OfFall();
            return by.empty() ? LocalText::Get("DefeatByNobody") : LocalText::Get("DefeatBy", by);
        }

        // Else he has just taken one.
        bool HasMedkitReady()
        {
            // Without a panel or a capsule button there is no cooldown to ask about, so a medkit
            // in stock then counts as ready.
            const auto* button = ActionsPanelController::I ? ActionsPanelController::I->CapsuleButton() : nullptr;
            return !PlayerLinks::IsPodval() && PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) > 0 &&
                   (!button || button->Ability.CanSpell());
        }

        // The nearest at hand first.
        const char* Advice()
        {
            // The first case that fits wins. With a medkit ready, AutoRun on and Autoheal off the
            // advice is to turn on Autoheal; with both on, or AutoRun off, it is the medkit
            // itself. Level and weapon have their turn only when no medkit could have been used.
            if (LastHarm::OfFall().empty())
                return "DefeatAdviceHome";
            const auto& options = PlayerOptions::I();
            if (HasMedkitReady()) // who lets his hero fight by himself may leave this to him as well
                return options.AutoRun && !options.Autoheal ? "DefeatAdviceAutoheal" : "DefeatAdviceMedkit";
            return PlayerModel::I->Character->IsNeedLevelup() ? "DefeatAdviceLevel"
                   : Walkthroughs::HasBetterWeapon()          ? "DefeatAdviceWeapon"
                                                              : "DefeatAdviceAllies";
        }

        void GoToLobby()
        {
            // Does nothing unless OuterUI is the active screen, so callers needn't check where the
            // player is.
            if (UIController::I && UIController::I->ActiveUI() == EScreen::OuterUI)
                UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0.1f);
        }
    }

    void RespawnButton::SetHelp(const std::string& help) const
    {
        Help->Text->Content = help;
        Help->Show(false);
    }

    void DefeatUIController::OnWake()
    {
        BattleResultWindow::OnWake();
        CoinsEffect->OnFrameShown.Add(this,
                                      [this](int frame)
                                      {
                                          if (frame == CoinsCueFrame)
                                              OnCoinsEffectTotalFinished();
                                      });
        // Once the centre coin has finished, the coins slide aside and the timer fades in where it
        // was hidden until now. With the default times the timer is fully visible after one
        // second, halfway through the slide of two. Init() undoes both for the next fall.
        CenterCoinAnim->OnTotalFinished.Add(this,
                                            [this]
                                            {
                                                Tweens::MoveLocal(CoinsRoot->GetTransform(), EAxis::X, -320,
                                                                  CoinMoveTime);
                                                TimerRoot->SetActive(true);
                                                Utils::Fade(*TimerRoot, 0, 1, CoinAlphaTime);
                                            });
    }

    // What he has bought or received meanwhile opens ways that were closed.
    void DefeatUIController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateCurrency, &DefeatUIController::ShowChoices);
    }

    // Prepares the window for a new fall. Fall becomes Stopped, which already counts as choosing,
    // so the buttons work before Show() starts the clock.
    void DefeatUIController::Init(EDefeat defeat)
    {
        DefeatType = defeat;
        Fall = EFall::Stopped;
        timeout_ = Countdown;
        ResetHead();
        TimerRoot->SetActive(false);
        // A slide left over from the last defeat has to end first, or it would go on moving the
        // coins away from the place set here.
        Tweens::Kill(CoinsRoot->GetTransform());
        SceneComponentsExt::SetLocalX(CoinsRoot->GetTransform(), 20);
        Title->Content = LocalText::Get(defeat == EDefeat::CapsuleDestroyed ? "DefeatCapsule" : "DefeatHero");
        Until->Content = LocalText::Get(defeat == EDefeat::CapsuleDestroyed ? "DefeatUntilLobby" : "DefeatUntilLife");
        Cause->Content = defeat == EDefeat::CapsuleDestroyed ? LocalText::Get("DefeatLandStays")
                                                             : CauseOfFall() + "\n" + LocalText::Get(Advice());
        // Outside a battle there is no SpawnSystem, and a default BattleResult stands in for the
        // earnings.
        const auto earned = SpawnSystem::I ? *SpawnSystem::I->BattleResults : BattleResult();
        BlueCoinValue->Content = std::to_string(earned.BlackCoins);
        XPCoinValue->Content = std::to_string(earned.GetGoldWithoutLoot());
        GoldCoinValue->Content = std::to_string(earned.GoldCoins);
        RespawnLife.SetHelp(LocalText::Get("DefeatLifeHelp"));
        RespawnSkill.SetHelp(LocalText::Get("DefeatEssenceHelp"));
        RespawnCrystall.SetHelp(LocalText::Get("DefeatCrystalHelp"));
        RespawnLike.SetHelp(LocalText::Get("DefeatGiftHelp"));
        // Comes last because it reads the DefeatType and Fall set above.
        ShowChoices();
    }

    // Works out all four offers afresh from the player's goods and from Fall. It has to run after
    // each change of either, as the buttons don't follow by themselves.
    void DefeatUIController::ShowChoices()
    {
        const auto& player = *PlayerModel::I->Player;
        const int lives = player.Currencies.GetLifes(), gifts = player.Currencies.GetMoney(ECurrency::LifeSocial);
        // Kept for OnFrame(), which compares it with the present state to notice a life that has
        // come with time.
        hasLife_ = lives > 0;
        int essences = 0;
        // Essences of all kinds are one currency here: two of one and three of another are shown
        // as "1/5".
        for (const auto& bonus : player.Bonuses.GetAllGroup(EBonusGroup::Fial))
            essences += bonus.Count;
        const auto offer = [](const RespawnButton& way, bool canPay, std::string price)
        {
            // Being able to pay is not enough. The buttons are locked while an answer is awaited,
            // and after the capsule's destruction none of these four ways is open.
            way.Button->SetInteractable(canPay && IsChoosing() && DefeatType != EDefeat::CapsuleDestroyed);
            way.Text->Content = std::move(price);
        };
        offer(RespawnLife, lives > 0, "1");
        offer(RespawnSkill, essences > 0, fmt::format("1/{0}", essences));
        offer(RespawnCrystall, player.Currencies.Crystals >= CrystalPrice, std::to_string(CrystalPrice));
        // Gifts also depend on the tutorial step, so the button can be locked although the text
        // shows a number above zero.
        offer(RespawnLike, gifts > 0 && TutorialOptoinsExt::IsShowRespawnLike(PlayerModel::TutorialStep()),
              fmt::format("1/{0}", gifts));
    }

    void DefeatUIController::Show()
    {
        // Only a clock at rest is started. A window shown again while an answer is awaited stays
        // in Asked and can't send a second request.
        if (Fall == EFall::Stopped)
            Fall = EFall::Counting;
        LeftBlink->Play();
        AudioCollection::UiDefeat();
        TutorialHelper::PutOff();
        if (UIObjects::IsActive<NotificationPersonController>())
            UIObjects::NotificationPerson()->PutOff();
    }

    void DefeatUIController::OnBlinkFinihed()
    {
        // The base class has its turn first, then this window brings in its two figures at its own
        // places.
        BattleResultWindow::OnBlinkFinihed();
        BringIn(*LeftMan, -155);
        BringIn(*RightMan, 131);
    }

    // Closes the window in the lobby, refreshes the offers when a life has come, and drives the
    // clock. The time is tested before it is reduced, so zero is on display for a frame before
    // DefaultRespawn() acts on it.
    void DefeatUIController::OnFrame()
    {
        if (UIController::I->ActiveUI() == EScreen::LobbyUI)
            return DestroyObject();
        if (IsChoosing() && PlayerModel::I->Player->Currencies.IsHasLife() != hasLife_)
            ShowChoices(); // time brings lives without a word from the server
        if (Fall == EFall::Counting && timeout_ <= 0)
            DefaultRespawn(true);
        // Fall is tested again because DefaultRespawn() may just have changed it; only a running
        // clock loses time, and never below zero.
        if (Fall == EFall::Counting)
            timeout_ = std::max(timeout_ - Clock::FrameSeconds(), 0.0f);
        // Rounds to the nearest second, with halves to the even one: 34.6 shows 35, 34.5 shows 34,
        // and from 0.5 on the display reads 00:00.
        const int seconds = ToIntHalfEven(timeout_);
        // Text and sound change once a second and not once a frame. The initial -1 matches no
        // number of seconds, so the first frame always writes the text; a clock at rest makes no
        // sound.
        if (std::exchange(prevTimeout_, seconds) == seconds)
            return;
        TimerText->Content = fmt::format("00:{0:02}", seconds);
        AudioCollection::PlayUIsound("timer");
    }

    void DefeatUIController::OnDisable()
    {
        // Counting turns to Stopped, so the next Show() goes on with the seconds that are left.
        // Asked stays as it is, because the answer may still come while the window is hidden.
        if (Fall == EFall::Counting)
            Fall = EFall::Stopped;
        if (DefeatType == EDefeat::CapsuleDestroyed)
            GoToLobby();
    }

    // ---- the choice ----

    void DefeatUIController::Ask(ERespawn id)
    {
        // Stops a second click, or a purchase that completes late, from sending another request
        // after one is under way or the hero is back.
        if (!IsChoosing())
            return;
        // Has to precede ShowChoices(), which locks the buttons because IsChoosing() is now false.
        Fall = EFall::Asked;
        ShowChoices();
        ServerController::Game->SendRespawn(id);
        // Without an answer he chooses anew, and so does time, which may have asked without a connection.
        ReplyWait::Begin(*this, OperationCode::Respawn,
                         [this](bool isDone)
                         {
                             // If Respawn() has already moved Fall on, a failure reported late
                             // must not open the choice again.
                             if (isDone || Fall != EFall::Asked)
                                 return;
                             timeout_ = Countdown;
                             // The full 35 seconds start again, but a hidden window waits in
                             // Stopped until Show() sets the clock going.
                             Fall = IsActive() ? EFall::Counting : EFall::Stopped;
                             ShowChoices();
                         });
    }

    void DefeatUIController::OnRespawnButtonClick(ERespawn id)
    {
        // The default way has to pass the check for a life first; the others apart from crystals
        // go straight to the server.
        if (id == ERespawn::Default)
            return DefaultRespawn(true);
        if (id != ERespawn::Crystal)
            return Ask(id);
        // Crystals are asked for only from the callback of TryBuy(). The window may be gone by
        // then, hence the link that is tested before use.
        PlayerModel::I->TryBuy(CrystalPrice, ECurrency::Crystal,
                               [self = Link(this)]
                               {
                                   if (self)
                                       self->Ask(ERespawn::Crystal);
                               });
    }

    // Takes the default way back, by click or by the end of the time. A life in stock is used at
    // once; without one the shop opens if buy is true, else the lobby follows.
    void DefeatUIController::DefaultRespawn(bool buy)
    {
        if (Fall == EFall::Asked)
            return;
        // Stops the clock before the shop opens; in Counting with no time left, OnFrame() would
        // come back here in each frame. Stopped still counts as choosing, so Ask() lets the
        // request through.
        Fall = EFall::Stopped;
        // After the capsule's destruction the request goes out even without a life.
        if (PlayerModel::I->Player->Currencies.IsHasLife() || DefeatType == EDefeat::CapsuleDestroyed)
            return Ask(ERespawn::Default);
        if (!buy)
            return GoToLobby();
        PremiumShopController::I().Show(ECurrency::Life, 1,
                                        [self = Link(this)]
                                        {
                                            if (self)
                                                self->Ask(ERespawn::Default);
                                        });
    }

    // ---- the answer ----

    void DefeatUIController::Respawn(ERespawnPos respawnType)
    {
        // Carries out the server's decision. The base and the battle lead back into the world;
        // anything else goes to the lobby, and only a value other than None is logged as unknown.
        if (respawnType == ERespawnPos::AtBase)
            return RespawnAtBase();
        if (respawnType == ERespawnPos::InBattle)
        {
            UIController::I->EnableGame3d();
            PlayerLinks::PlayerOriginal->Respawn(true);
            return AfterRespawn();
        }
        Fall = EFall::Stopped;
        if (respawnType != ERespawnPos::None)
            Log::Error(fmt::format("respawnType {0} is not known", ToNumber(respawnType)));
        GoToLobby();
    }

    void DefeatUIController::RespawnAtBase()
    {
        // Set at once and not after the delay, so that IsRespawned() holds already and a late
        // reply failure leaves the state alone.
        Fall = EFall::None;
        UIController::I->EnableGame3d(); // he can't get up in a world that is switched off
        PlayerLinks::PlayerOriginal->RespawnAtBase();
        // The window is closed a moment after the hero has been sent to the base; the delay is
        // tied to this object.
        Dock::SetDelay(this, 0.01f, [this] { AfterRespawn(); });
    }

    void DefeatUIController::AfterRespawn()
    {
        // RespawnAtBase() has set this already, but the way through the battle has not. It
        // precedes the closing so that OnDisable() finds no clock to stop.
        Fall = EFall::None;
        UIPlayController::I->CloseCurrentUI();
        if (!CameraSystem::I->IsNearMode())
            CameraSystem::I->Zoom(-12, 1);
    }
}
