// The button that starts a craft, and the lives that quests need.

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/ReplyWait.h"
#include "common/craft/BaseReciept.h"
#include "common/player/Player.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/ShopItems.h"
#include "common/protocol/OperationCode.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    namespace
    {
        const PlayerCurrencies& Wallet()
        {
            return PlayerModel::I->Player->Currencies;
        }
    }

    void s_UIPreCraft::CraftButtonAnimation(bool can)
    {
        // Acts on a change of state alone, so repeated calls with the same value neither restart
        // the tint nor play the sound again.
        if (std::exchange(isBlinking_, can) == can)
            return;
        // The running tint has to go first, or it would keep colouring the text after the reset
        // below.
        Tweens::Kill(*CraftButtonTxt);
        CraftButtonTxt->Color = Theme::Current().ColorOf("OnMain");
        if (!can)
            return audioButton->Stop();
        audioButton->Play();
        Tweens::Tint(*CraftButtonTxt, Theme::Current().ColorOf("Button"), 1).SetLoops(-1, ELoop::BackAndForth);
    }

    // The order of the cases matters. A chosen armour is melted for the fee whatever the type of
    // the recipe; any other recipe that is no Dummy needs a life; a Dummy costs the fee unless
    // IsInProgress holds, and then it starts for free.
    void s_UIPreCraft::StartCraft()
    {
        if (isStarting_ || !ChooseRecept)
            return;
        if (ChooseArmor)
            return Pay([this] { LoadMelt(); });
        if (ChooseRecept->ReceptType != ReceptTypes::Dummy)
        {
            if (Wallet().IsHasLife())
                return StartCraftStepTwo();
            // Without a life nothing starts: the refresh shows the button that sells one and asks
            // the server for the timer.
            return OnUpdateCraftHealth();
        }
        if (IsInProgress())
            return StartCraftStepTwo();
        RememberChoice(false);
        Pay(
            [this]
            {
                StartCraftStepTwo();
                PreCraftController::I->IsFeePaid = true;
            });
    }

    // The shop may come between, and with it any other choice.
    void s_UIPreCraft::Pay(std::function<void()> start)
    {
        // The recipe is captured as it was at the press. If another one is chosen by the time the
        // purchase goes through, or a start is already under way, no fee is sent and nothing
        // starts.
        const auto onBuy = [this, start, chosen = ChooseRecept]
        {
            if (isStarting_ || chosen != ChooseRecept)
                return;
            ServerController::Game->SendChangeCurrency(-ArmorCraft::Fee, ECurrency::Gold);
            start();
        };
        PlayerModel::I->TryBuy(ArmorCraft::Fee, ECurrency::Gold, Lifetime(this).Guard(onBuy));
    }

    void s_UIPreCraft::StartCraftStepTwo()
    {
        if (ChooseRecept->ReceptType == ReceptTypes::Dummy)
        {
            GameEvents::OnSelectCraftArmor(ChooseRecept->Name);
            for (const auto* names : {&ChooseRecept->ElementsList, &ChooseRecept->Perks})
                for (const auto& name : *names)
                    GameEvents::OnSelectCraftArmor(name);
        }
        // Sets isStarting_ before the craft begins, so a second press ends at the first check of
        // StartCraft.
        BeginLoading();
        CraftCommon::StartCraft(ChooseRecept);
    }

    void s_UIPreCraft::LoadReciept(const Ref<BaseReciept>& rec)
    {
        PreCraftController::I->Recept = rec;
        PreCraftController::I->ResetHeroHealthGlobal();
        BeginLoading();
    }

    void s_UIPreCraft::LoadMelt()
    {
        if (LeftPanelController::I)
            LeftPanelController::I->IsCraftInit = false;
        PreCraftController::I->ResetHeroHealthGlobal();
        BeginLoading();
        CraftCommon::LoadMelt(ChooseArmor);
    }

    void s_UIPreCraft::BeginLoading()
    {
        isStarting_ = true;
        CheckSlot();
        Tweens::Fill(*LoadCraftProgress, 1, 1);
    }

    void s_UIPreCraft::OnClickBuyCraftHealth()
    {
        const auto buy = [this]
        {
            AudioCollection::PlayUIsound("buy_button", 0.5f);
            ServerController::Game->SendShop(EShopItem::Health);
            ReplyWait::Begin(*CraftHealthTimerButton->GetComponent<Button>(), OperationCode::UseShop);
        };
        PlayerModel::I->TryBuy(ShopItems::GetCost(ECurrency::Life, 1), Lifetime(this).Guard(buy));
    }

    void s_UIPreCraft::OnUpdateCraftHealth()
    {
        Health->Content = Wallet().LifeString();
        CraftHealthTimerButton->SetActive(!Wallet().IsHasLife());
        if (!Wallet().IsHasLife())
            ServerController::Game->SendGetCraftTimerHealth();
    }

    void s_UIPreCraft::OnUpdateCraftHealthTimer(double time)
    {
        // Turns the seconds that remain into a moment on the unscaled clock: at 100 with 3725 to
        // go it holds 3825, which is the end of the wait. OnFrame subtracts the clock again.
        startHealthTimer_ = Clock::UnscaledSeconds() + static_cast<float>(time);
    }

    void s_UIPreCraft::OnFrame()
    {
        if (!CraftHealthTimerButton->IsActive())
            return;
        // Held at 0 once the moment has passed. With 3725 seconds left the parts are 3725 / 3600 =
        // 1, 3725 / 60 % 60 = 2 and 3725 % 60 = 5, shown as 01:02:05.
        const int seconds = std::max(0, ToIntTruncated(startHealthTimer_ - Clock::UnscaledSeconds()));
        if (std::exchange(shownSeconds_, seconds) != seconds)
            HealthTimer->Content = fmt::format("{0:02}:{1:02}:{2:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
        // A life may arrive while the button is shown. The refresh then hides the button, and the
        // check at the top ends this work on later frames.
        if (Wallet().IsHasLife())
            OnUpdateCraftHealth();
    }
}
