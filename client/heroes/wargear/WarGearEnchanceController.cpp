/*
 * Shows what an enchant attempt on one item would bring, sends the attempt to the server and plays
 * back its result. The item, the chosen element, the slider's count and the key flag are the
 * shared state, and ShowEnchat turns them into one forecast that fills the labels, the hint and
 * the button. Refresh reads the item and the elements anew and reaches ShowEnchat through UseKey.
 * Enchance only sends the request; the outcome comes back as an event to OnEnchant, whose
 * animation ends in another Refresh. While animation_ is set, neither a new element nor a new
 * attempt is accepted.
 */
#include "client/heroes/wargear/WarGearEnchanceController.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/wargear/WarGearController.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/EItemType.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/ScrollView.h"
#include "platform/objects/Clone.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(WarGearEnchanceController)

    namespace
    {
        constexpr float ResultSeconds = 8;

        // Opens the shop at once when the play UI is active. From elsewhere it switches to the
        // outer UI first and leaves the rest to a deferred step, unless the switch ended in the
        // lobby.
        void BuyElements()
        {
            if (UIPlayController::I && UIPlayController::I->IsActive())
                return UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopElements);
            UIController::I->SwitchScreen(EScreen::OuterUI, true, ESubScreen::None, true);
            if (UIController::I->ActiveUI() == EScreen::LobbyUI) // there is no land to go to
                return;
            // Right after the switch the play UI may not exist yet, so the shop waits for both its
            // instance and a settled screen.
            Dock::DoWhen(
                UIController::I, [] { return UIPlayController::I && UIController::I->IsSettled(); },
                [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopElements); });
        }
    }

    void WarGearEnchanceController::OnWake()
    {
        // ShowEnchat writes the slider back itself, through SetSilently; a write that raised
        // OnChange would land here again and repeat the sound.
        Slider->OnChange.Add(this,
                             [this](float)
                             {
                                 ShowEnchat();
                                 AudioCollection::UiSlider();
                             });
        KeyButton->OnClick.Add(this, &WarGearEnchanceController::OnKeyClick);
        BackButton->OnClick.Add([] { WarGearController::I->HideEnchatWindow(); });
        BuyElementsButton->OnClick.Add(&BuyElements);
    }

    void WarGearEnchanceController::OnEnable()
    {
        Listen(ServerController::Game->OnEnchantSuccess, &WarGearEnchanceController::OnEnchant);
    }

    void WarGearEnchanceController::OnDisable()
    {
        if (animation_)
            animation_->DestroyObject();
        // With the hold at zero, the next opening shows its hint at once instead of waiting out
        // the time of an old result.
        resultUntil_ = 0;
    }

    // The order counts: Refresh works on SelectedItem and builds the element rows, and only then
    // is there a row to scroll to.
    void WarGearEnchanceController::ShowEnchatWindow(const Ref<BaseEquipment>& item)
    {
        SelectedItem = item;
        SetActive(true);
        Refresh();
        SetFocusToSelectedElement();
    }

    void WarGearEnchanceController::SetFocusToSelectedElement()
    {
        // The layout is rebuilt first, so that the scroll aims at the rows' present positions.
        // Sources and Instances run in parallel, so the index of the chosen element also finds its
        // row. With no match nothing scrolls.
        LayoutGroup::Rebuild(GetObject());
        const auto chosen = std::ranges::find(elements_.Sources, SelectedElement, &BaseElement::_id);
        if (chosen != elements_.Sources.end())
            ElementsRoot->GetComponentAbove<ScrollView>()->ScrollTo(
                elements_.Instances[static_cast<size_t>(chosen - elements_.Sources.begin())]->GetObject());
    }

    void WarGearEnchanceController::Refresh()
    {
        const auto& model = *PlayerModel::I;
        // Brings back the button that OnEnchant hid for the length of the animation.
        BackButton->SetActive(true);
        if (SelectedItem)
        {
            // The item is looked up again by id, among the spare ones first and then among the
            // worn, so that the forecast rests on what the player model holds now.
            const auto spare = model.Inventory->TryGetItem(SelectedItem->_id);
            SelectedItem = spare ? spare : model.Character->Equipment->GetEquipment(SelectedItem->_id);
            // The rarity's number is the index, so ButtonsSprite needs an entry for each rarity
            // that can turn up; at() throws on a missing one.
            EnchatButton->Image->Sprite = EnchatButton->PressedSprite =
                ButtonsSprite.at(ToNumber(SelectedItem->Rarety));
        }
        ShowElements();
        // Passing the flag through UseKey checks it against the keys left: after the last key is
        // spent it drops to false. The call also ends in ShowEnchat, so no separate one is needed.
        UseKey(IsKey);
    }

    void WarGearEnchanceController::ShowElements()
    {
        auto held = PlayerModel::I->Inventory->GetElements();
        // Elements without a type must go before the sort, which reads the price through that
        // type.
        std::erase_if(held,
                      [](const auto& element) { return element->Quantity < 1 || !BaseElementTypes::Type(*element); });
        std::ranges::stable_sort(held, {}, [](const auto& element) { return BaseElementTypes::Type(*element)->Price; });
        // A choice that is still held survives; otherwise the cheapest element, first after the
        // sort, takes its place. With nothing held the old id stays as it is.
        if (!held.empty() && std::ranges::find(held, SelectedElement, &BaseElement::_id) == held.end())
            SelectedElement = held.front()->_id;

        BuyElementsButton->SetActive(held.empty());
        FillItemsElements(held);
    }

    void WarGearEnchanceController::FillItemsElements(const std::vector<Ref<BaseElement>>& held)
    {
        elements_.ShowAll(held, *ElementPrefab, *ElementsRoot,
                          [this](const Ref<BaseElement>& element, TwoTextImageController& row)
                          {
                              row.Show({ImageExt::GetSprite(element.get()), TextLocalExt::LoadInfo(*element).Info.Name,
                                        std::to_string(element->Quantity)});
                              auto& button = *row.GetComponent<Button>();
                              button.SetSelected(element->_id == SelectedElement);
                              // The handler keeps its own copy of the id, because the element
                              // reference is good only during this call.
                              SceneComponentsExt::SetOnClick(button,
                                                             [this, id = element->_id] { OnElementSelect(id); });
                          });
    }

    void WarGearEnchanceController::OnElementSelect(const std::string& elementId)
    {
        // A choice made now would call Refresh, which shows the back button again in the middle of
        // the animation.
        if (animation_)
            return;
        AudioCollection::UiClick();
        SelectedElement = elementId;
        Refresh();
    }

    // A second click puts the key away. Switching it on goes through TryBuy, and the callback
    // checks that the window still exists and is active, since the purchase may end after it was
    // closed.
    void WarGearEnchanceController::OnKeyClick()
    {
        if (IsKey)
            return UseKey(false);
        PlayerModel::I->TryBuy(MainConstants::EnchantKeys, ECurrency::Keys,
                               [self = Link(this)]
                               {
                                   if (self && self->IsActive())
                                       self->UseKey(true);
                               });
    }

    void WarGearEnchanceController::UseKey(bool use)
    {
        // The wish alone is not enough: use = true with 0 keys leaves IsKey false, so callers must
        // read the field and not assume it took.
        IsKey = use && PlayerModel::I->GetMoney(ECurrency::Keys) > 0; // one element at a time then
        KeyImage->SetActive(IsKey);
        KeyButton->SetSelected(IsKey);
        ShowEnchat();
    }

    void WarGearEnchanceController::OnDragMoveSlider(bool up)
    {
        SceneComponentsExt::MoveSlider(*Slider, up ? 1 : -1);
    }

    // Recomputes everything shown for the present item, element, count and key. The button goes
    // off first, so it stays off when there is no item.
    void WarGearEnchanceController::ShowEnchat()
    {
        EnchatButton->SetInteractable(false);
        if (!SelectedItem)
            return;

        // Without any element the forecast is that of none of the cheapest kind.
        auto& model = *PlayerModel::I;
        const auto stack = model.Inventory->TryGetElement(SelectedElement);
        const auto element = stack ? *stack : BaseElementTypes::ElementsTypesList().front()->GetNewElement(0);
        const auto foresee = [&](int count)
        { return SelectedItem->CalcucaleAndGetEnchantInfo(*model.Player, element, count); };
        // The limit is the smaller of what the item can still take and what is held, with a key
        // cutting the latter to 1. If the item takes 12 and 30 are held, most is 12, with a key 1,
        // and with none held 0.
        const int most = std::max(
            std::min(foresee(1).ElemetsCountForMaxEcnhat, IsKey ? std::min(element.Quantity, 1) : element.Quantity), 0);
        // Read before the slider is moved below. The lower bound is 1 as long as anything can be
        // used, and 0 otherwise, since clamp needs a low end no higher than the high one. With
        // most at 12, a slider at 0 gives 1 and one at 20 gives 12; with most at 0 the count is 0.
        const int count = std::clamp(ToIntTruncated(Slider->Value()), std::min(most, 1), most);
        // The handle is parked at the low end before the range changes, so that a shrinking
        // maximum does not catch it outside; the real count is set afterwards.
        Slider->SetSilently(Slider->Least());
        if (Slider->Most() != static_cast<float>(most))
            Slider->SetRange(0, static_cast<float>(most));
        Slider->SetSilently(static_cast<float>(count));

        const auto forecast = foresee(count);
        // Four things must hold together: no animation, at least one element, a forecast that is
        // not IsNoReservBroke, and a ChanceToBroke under 100, so 99 passes and 100 does not.
        EnchatButton->SetInteractable(!animation_ && count > 0 && !forecast.IsNoReservBroke() &&
                                      forecast.ChanceToBroke < 100);
        EnchatElementsCount->Content = fmt::format("{0}/{1}", count, element.Quantity);
        EnchatChanceToBroke->Content = forecast.ChanceToBrokeStr();
        // The first match decides the colour, so a forecast that is both IsFullBroke and IsOtkat
        // takes the one for the former.
        EnchatChanceToBroke->Color = forecast.IsNoReservBroke() ? Verdict::Quiet()
                                     : forecast.IsFullBroke()   ? Verdict::Worse()
                                     : forecast.IsOtkat()       ? Verdict::Risky()
                                                                : Verdict::Plain();
        EnchatPercentBefore->Content = fmt::format("{}%", forecast.CurrentEnchatPercent);
        EnchatPercentAfter->Content = fmt::format("{}%", forecast.NewEnchatPercent);
        ShowMainValue(forecast);
        if (Clock::Seconds() >= resultUntil_)
        {
            // Only a count that is too much starts the search. It steps down until a forecast is
            // accepted or nothing is left: if 10 are set and 8 or more are refused, it tries 9 and
            // 8 and stops at 7. Each step costs a forecast.
            int mostAtOnce = forecast.IsNoReservBroke() ? count - 1 : 0;
            while (mostAtOnce > 0 && foresee(mostAtOnce).IsNoReservBroke())
                --mostAtOnce;
            ShowEnchatInfo(element.Quantity, forecast, mostAtOnce);
        }
    }

    void WarGearEnchanceController::ShowMainValue(const EnchatInfoResult& forecast)
    {
        const auto* weapon = dynamic_cast<const BaseWeapon*>(SelectedItem.get());
        // A shield is a weapon too, so it must be caught first; its armor is worked out from the
        // two percents instead of the forecast's damage.
        if (weapon && weapon->Type()->IsShield())
        {
            StatName->Content = TextLocalExt::Name(EParamType::CommonArmor);
            DamageBefore->Content = fmt::format("{:.1f}", weapon->GetShieldArmor(forecast.CurrentEnchatPercent));
            DamageAfter->Content = fmt::format("{:.1f}", weapon->GetShieldArmor(forecast.NewEnchatPercent));
            return;
        }
        const auto* module = dynamic_cast<const BaseModule*>(SelectedItem.get());
        const bool isArmor = SelectedItem->GetItemType() == EItemType::Armor;
        // The precision goes into the nested braces of the format: 12.34 reads 12.34 for a module,
        // 12 for armor and 12.3 for the rest.
        const int digits = module ? 2 : isArmor ? 0 : 1;
        StatName->Content = module    ? TextLocalExt::Name(module->GetModuleType()->ImpactType)
                            : isArmor ? TextResource::ПРОЧНОСТЬ
                                      : TextResource::УРОН;
        DamageBefore->Content = fmt::format("{:.{}f}", forecast.CurrentDamage, digits);
        DamageAfter->Content = fmt::format("{:.{}f}", forecast.NewDamage, digits);
    }

    void WarGearEnchanceController::ShowInfoText(const std::string& info)
    {
        EnchantInfoFon->SetActive(!info.empty());
        EnchantInfoText->Content = info;
    }

    // The cases run from the most pressing down, and the first that fits ends the call: nothing
    // held, too many at once, no IsOtkat, and last the full account of the risk.
    void WarGearEnchanceController::ShowEnchatInfo(int held, const EnchatInfoResult& forecast, int mostAtOnce)
    {
        using T = TextResource;
        if (held < 1)
            return ShowInfoText(T::НетЭлементовДляУлучшения);
        if (forecast.IsNoReservBroke())
            return ShowInfoText(T::ВероятностьСломатьПредмет +
                                (mostAtOnce > 0 ? "\n" + LocalText::Get("EnchantTooMuch", mostAtOnce) : ""));
        const auto oneAtATime = IsKey ? LocalText::Get("EnchantKeyOne") : "";
        // Without a key this text is empty, and ShowInfoText then hides the panel as well.
        if (!forecast.IsOtkat())
            return ShowInfoText(oneAtATime);

        auto risk = forecast.IsSafeProc() ? T::БезопасныйУровеньПроцентУлучшенияНеБудетСнижен
                                          : T::ВСлучаеНеудачиПроцентУлучшенияБудетСнижен;
        if (forecast.IsFullBroke())
            risk += ",\n" + T::АПредметБудетПовреждён;
        // This line appears with or without a key, and only its colour tells whether the
        // protection is on. What the key spares follows the forecast: damage to the item, or else
        // the loss of percent.
        const auto key = T::ПриИспользованииКлючаОнСломается + "\n" +
                         (forecast.IsFullBroke() ? T::ВместоПоврежденияПредмета : T::ВместоСниженияУлучшения);
        ShowInfoText(risk + "\n" + SceneComponentsExt::InColor(key, IsKey ? Verdict::Risky() : Verdict::Quiet()) +
                     (IsKey ? "\n" + oneAtATime : ""));
    }

    std::string WarGearEnchanceController::GetResultText(const EnchatInfoResult& result, const BaseEquipment& item)
    {
        if (result.Success)
        {
            auto text = SceneComponentsExt::InColor(TextResource::УСПЕШНОЕУЛУЧШЕНИЕ, Verdict::Better());
            if (result.Trigger != ETrigger::None)
                text += "\n+ " + TextLocalExt::LoadInfo(result.Trigger, &item).Name;
            for (const auto set : result.Complects)
                text += "\n+ " + TextLocalExt::GetSymbolAndName(set);
            return text + fmt::format("\n+{0}XP", result.XP);
        }
        auto text = SceneComponentsExt::InColor(TextResource::УЛУЧШЕНИЕНЕУДАЛОСЬ, Verdict::Worse());
        // The difference is negative on a loss: from 40 to 35 the text is given -5. An unchanged
        // percent adds no line.
        if (const int lost = result.NewEnchatPercent - result.CurrentEnchatPercent; lost < 0)
            text += "\n" + LocalText::Get("EnchantLost", lost);
        // The key is asked about first, so a failure with a key never reports damage to the item.
        if (result.UseKey)
            text += "\n" + LocalText::Get("EnchantKeyBroke");
        else if (result.IsFullBroke())
            text += "\n" + LocalText::Get("EnchantDamaged", result.Prok);
        return text;
    }

    // Sends the slider's value, which ShowEnchat has already clamped.
    void WarGearEnchanceController::Enchance()
    {
        ServerController::Game->SendEnchanceEquipment(SelectedItem->_id, ToIntTruncated(Slider->Value()),
                                                      SelectedElement, IsKey);
        ReplyWait::Begin(*EnchatButton, OperationCode::EnchantEquipment,
                         [this](bool isDone)
                         {
                             // A completed request needs nothing here, as its result comes through
                             // OnEnchant. Otherwise the hold is lifted and Refresh brings back the
                             // hint and the button's proper state.
                             if (isDone || !IsActive())
                                 return;
                             resultUntil_ = 0;
                             Refresh();
                         });
    }

    // Takes failed attempts as well as successful ones. The result is copied into the closing
    // step, because the reference does not outlast this call.
    void WarGearEnchanceController::OnEnchant(const EnchatInfoResult& result)
    {
        if (!SelectedItem)
            return;
        EnchatButton->SetInteractable(false);
        BackButton->SetActive(false);
        AudioCollection::PlayUIsound(result.Success ? "melting" : "melting_fail");
        animation_ = Clone(EnchanceAnimation, {.Parent = Forge});
        animation_->Init(SelectedItem->Rarety);
        animation_->Ench(result.Success, *SelectedItem).OnFinished = [this, result]
        {
            // Both fields must be set before Refresh: a leftover animation_ would keep the enchant
            // button off, and without the new time ShowEnchat would replace the result with a
            // hint.
            animation_ = nullptr;
            resultUntil_ = Clock::Seconds() + ResultSeconds;
            ShowInfoText(GetResultText(result, *SelectedItem));
            Refresh();
        };
    }
}
