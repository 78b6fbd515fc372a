/*
 * Draws one market item and sends the requests of its buttons. Show stores the item in Prize,
 * fills in the texts and picks the button that fits the player's state; Buy and Reopen later act
 * on that stored Prize. Neither of them changes the count or swaps the buttons: that happens when
 * Show is called again with newer data.
 */
#include "client/lobby/shop/MarketItemController.h"

#include <string>
#include <vector>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/shop/EMarketWeapon.h"
#include "common/player/shop/MarketWeaponData.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/GameTexts.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(MarketItemController)

    namespace
    {
        // Show counts this bonus and Reopen spends it, so both must name the same one.
        constexpr auto Reopener = EBonus::D2RecruitmentAccelerator;
    }

    void MarketItemController::OnWake()
    {
        // InfoFonButton is both the thing shown and the button that hides it again.
        SceneComponentsExt::AddListener(*InfoButton, [this] { InfoFonButton->SetActive(true); });
        SceneComponentsExt::AddListener(*InfoFonButton, [this] { InfoFonButton->SetActive(false); });
        SceneComponentsExt::AddListener(*BuyButton, [this] { Buy(); });
        SceneComponentsExt::AddListener(*BonusButton, [this] { Reopen(); }, [] { AudioCollection::Take(); });
    }

    void MarketItemController::Show(const MarketItem& item)
    {
        Prize = item;
        // An item without a weapon still gets its price, count and buttons.
        if (item.Item)
            ShowWeapon(*item.Item);
        const auto cost = item.GetMarketCost();
        PriceText->Content = std::to_string(cost.Ammount);
        PriceImage->Sprite = ImageExt::GetSprite(cost.Currency);
        DopCountText->Content = fmt::format("{} {}", LocalText::Get("ОсталосьВсего"), item.Count);

        const auto& player = *PlayerModel::I->Player;
        // BuildingsData may be absent, and then the item counts as not used.
        const bool isUsed = player.BuildingsData && player.BuildingsData->IsMarketUsed(item.Index);
        const int reopeners = player.Bonuses.Count(Reopener);
        // At most one of the two buttons is active, and at a Count of 0 neither is. For a used
        // item with a Count of 3 and no reopeners, BonusButton is visible but cannot be pressed,
        // and its text is 0.
        BuyButton->SetActive(!isUsed && item.Count > 0);
        BonusButton->SetActive(isUsed && item.Count > 0);
        BonusButton->SetInteractable(reopeners > 0);
        BonusText->Content = std::to_string(reopeners);
    }

    void MarketItemController::ShowWeapon(const BaseWeapon& weapon)
    {
        ItemName->Content = weapon.GetName();
        ItemImage->Sprite = ImageExt::GetSprite(weapon);
        std::string about = TextLocalExt::LoadInfo(weapon).Description, symbols;
        std::vector<std::string> extras;
        // kind is null for a weapon of no market kind or one whose kind is not found. The
        // description then stands alone, without features and sharpening.
        if (const auto* kind = weapon.Market == EMarketWeapon::None ? nullptr : MarketWeaponData::Type(weapon.Market))
        {
            for (const auto& extra : kind->Dops)
            {
                // Each extra adds one line here and one symbol below, so the text and the icons
                // keep the same order.
                extras.push_back(StringExtensions::ToStringPlusMinus(ToIntHalfAway(extra.Value)) + " " +
                                 TextLocalExt::Name(extra.Param));
                symbols += Common::Font::GetSymbol(extra.Param);
            }
            about += fmt::format("\n\n{}\n{}: {}%", weapon.GetFeaturesIcosString(BaseEquipment::EIcoGroup::All, " "),
                                 LocalText::Get("Заточка"), weapon.Sharpening);
        }
        // This is set even when there are no extras, so that nothing remains from an item shown
        // here earlier.
        DopText->Content = fmt::format("{}", fmt::join(extras, "\n"));
        DopIcoText->Content = symbols;
        InfoText->Content = about;
    }

    void MarketItemController::Buy()
    {
        // The action holds its own copies of the offer and the button link instead of this, so a
        // row that has since been refilled or removed does not change what is bought.
        PlayerModel::I->TryBuy(Prize.GetMarketCost(),
                               [offer = Prize, button = BuyButton]
                               {
                                   ServerController::Game->SendMarketBuy(offer);
                                   // The button may be gone by now; the request does not depend on
                                   // it.
                                   if (button)
                                       ReplyWait::Begin(*button, OperationCode::MarketBuy);
                               });
    }

    void MarketItemController::Reopen()
    {
        // The count is not checked here, because Show makes BonusButton pressable only with at
        // least one reopener. Prize.Index is the same index that IsMarketUsed is asked about.
        ServerController::Game->SendUseBonus(Reopener, Prize.Index);
        UIImages::ShowUIFloatUpTakeAnimation(*BonusButton);
        ReplyWait::Begin(*BonusButton, OperationCode::UseBonus);
    }
}
