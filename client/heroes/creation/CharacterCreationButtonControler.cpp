/*
 * Shows one place in the list of heroes and turns a click into what its state allows: selecting
 * the hero, starting a new one or buying the slot. Show fills in a hero and goes through SetState,
 * which decides for every state what is seen and whether the button can be pressed.
 */
#include "client/heroes/creation/CharacterCreationButtonControler.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/ScreenParts.h"
#include "common/player/Player.h"

namespace Trelvane::Client
{
    RECORDS(CharacterCreationButtonControler)

    namespace
    {
        // Read from the player's features on each call, so the price on the label and the one
        // charged in Buy are two separate reads.
        CurrencyAmmout SlotCost()
        {
            return PlayerModel::I->Player->Features.GetFeatureCost(EShopItem::HeroSlots);
        }
    }

    void CharacterCreationButtonControler::Show(const Ref<Character>& hero)
    {
        // The hero has to be stored before SetState, which goes by it to show the picture and
        // texts and to enable the button.
        Hero = hero;
        SetState(ESlotState::Hero);
        HeroImage->Sprite = ImageExt::GetSprite(hero->HeroType);
        HeroImage->Color = Colors::GetColor(hero->State);
        HeroName->Content = hero->Name;
        HLevl->Content = std::to_string(hero->Level);
    }

    void CharacterCreationButtonControler::SetState(ESlotState state)
    {
        State = state;
        ResetState();
        Invite(state == ESlotState::Open);
        // Dropping the old hero lets the lines below go by Hero alone, and keeps a reused place
        // from showing the one it held before.
        if (state != ESlotState::Hero)
            Hero = nullptr;
        Client::Show(HeroImage, Hero != nullptr);
        Client::Show(HeroName, Hero != nullptr);
        Client::Show(HLevl, Hero != nullptr);
        Client::Show(Plus, state == ESlotState::Open);
        Client::Show(Lock, state == ESlotState::Block);
        Client::Show(BuyButton, state == ESlotState::ForSell);
        Cost->Content = std::to_string(SlotCost().Ammount);
        BuyButton->SetWaiting(false);
        Button->SetSelected(Hero && Hero->IsSelected());
        // A hero in the Operation state is still seen but cannot be pressed.
        Button->SetInteractable(state != ESlotState::Block && !(Hero && Hero->State == EHeroState::Operation));
    }

    void CharacterCreationButtonControler::OnClickHeroButton()
    {
        using Screen = CharacterCreationController;
        switch (State)
        {
        case ESlotState::Hero: return ServerController::Game->SendSelectCharacter(Hero->Name);
        case ESlotState::Open: return Screen::I->SwitchCenterView(Screen::CenterViewE::PreCreateHero);
        case ESlotState::ForSell: return Buy();
        default: Log::Error(this, "State=" + NameOf(State));
        }
    }

    // A second tap would buy the next slot, at twice the price.
    void CharacterCreationButtonControler::Buy()
    {
        if (BuyButton->IsWaiting())
            return;
        const auto cost = SlotCost();
        const auto send = [self = Link<CharacterCreationButtonControler>(this)]
        {
            // The purchase is sent even if this place is gone by now; just the wait needs its
            // button.
            ServerController::Game->SendBuyPlayerFeature(EShopItem::HeroSlots, 1, 0, ECurrency::Crystal);
            if (self)
                ReplyWait::Begin(*self->BuyButton, OperationCode::PlayerFeature);
        };
        PlayerModel::I->TryBuy(cost, send);
    }
}
