// The heroes for hire, the recipe's elements and perks, and the good hero's health.

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/board/ArmorPartElement.h"
#include "client/craft/board/ElementShadow.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/precraft/PreCraftQuestReward.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/panel/CraftQuestBuyHero.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/craft/BaseReciept.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    using namespace QuestScene;

    namespace
    {
        // Health and armour are divided by this to get the filled part of a bar: 4 points fill
        // half of it.
        constexpr float PointsOfABar = 8;

        // Time until ArmorTimer, held at zero once that moment has passed, so callers need only
        // compare it with zero.
        int RestLeft()
        {
            return std::max(0, PlayerModel::I->Player->Craft->ArmorTimer - Times::Now);
        }

        // Those that come with a level cost nothing, and rest afterwards.
        bool IsTimed(const BaseCraftHero& hero)
        {
            return hero.RequiredLevel > 0;
        }

        // A timed hero shows the remaining rest in place of the price while RestLeft is above
        // zero. Heroes without a required level keep their price throughout. HeaderEn also needs
        // the current armour to be used up.
        void ShowPrice(CraftQuestBuyHero& slot)
        {
            const auto& hero = *slot.Hero;
            const bool isResting = IsTimed(hero) && RestLeft() > 0;
            slot.Label->Content = isResting ? Times::ToTimeStringHS(RestLeft()) : fmt::format("{}", hero.CrystalPrice);
            slot.PriceSign->SetActive(!isResting);
            slot.HeaderEn->SetActive(State().FreeArmor() < 1 && !isResting);
        }
    }

    // Makes one slot for each hero among the craft items. Only unlocked slots enter heroList,
    // which is what OnFrame and UpdateHealthStats redraw.
    void CraftRightPanelController::FillHeroes()
    {
        for (const auto& item : CraftData::Items())
        {
            // The items are of mixed kinds; the cast leaves null for those that are no heroes.
            const auto hero = std::dynamic_pointer_cast<BaseCraftHero>(item);
            if (!hero)
                continue;
            // Taken before the slot is added, so the first hero gets 0 and the next 1. Skipped
            // items don't count, locked heroes do. Hire stores this number as ArmorType, so the
            // order of the slots matters.
            const int id = HeroList->ChildCount();
            auto& slot = Make<CraftQuestBuyHero>("Quests/BuyHeroPref", *HeroList);
            slot.GetObject().Name = hero->Name;
            slot.Hero = hero;
            slot.Lives->Content = std::to_string(hero->Health);
            // With the lock enabled, a hero of level 5 is closed to a character of level 4 and
            // open from level 5 on.
            const bool isLocked =
                MainConstants::IsLockEnabled && PlayerModel::I->Character->Level < hero->RequiredLevel;
            slot.HeroIcon->Sprite = DataLoader::LoadData<Sprite>(Heroes + hero->Name + (isLocked ? "_shadow" : ""));
            slot.Button->SetInteractable(!isLocked);
            slot.Button->OnClick.Add(this, [=, this] { BuyHero(hero, id); });
            // A locked slot shows its level instead of a price. Keeping it out of heroList stops
            // ShowPrice from writing over that text.
            if (isLocked)
                slot.Label->Content = fmt::format("{0}\u00a0{1}", TextResource::LVL, hero->RequiredLevel);
            else
                heroList.push_back(&slot);
        }
    }

    bool CraftRightPanelController::IsLockHero() const
    {
        return RestLeft() > 0;
    }

    // Hiring goes in three steps: the crystals through TryBuy, the request to the server through
    // send, and Hire once the reply is good. The state of the craft changes only in the last.
    void CraftRightPanelController::BuyHero(const Ref<BaseCraftHero>& hero, int id)
    {
        // The conditions are tested again here, because the game may have moved on between the
        // click and this call. The exchange stands last so that isHiring_ is raised only when the
        // request really goes out.
        const auto send = [=, this]
        {
            if (IsFinished() || State().FreeArmor() > 0 || std::exchange(isHiring_, true))
                return;
            ServerController::Game->SendCraftBuyHero(*hero);
            ReplyWait::Begin(*this, OperationCode::CraftBuyHero,
                             [=, this](bool isDone)
                             {
                                 // Lowered on a refusal too, otherwise no further hero could be
                                 // requested.
                                 isHiring_ = false;
                                 if (isDone)
                                     Hire(hero, id);
                             });
        };
        // Rest holds back only the timed heroes, while armour that is still left holds back all of
        // them.
        if ((IsTimed(*hero) && IsLockHero()) || State().FreeArmor() > 0)
            return;
        Hear("buy_button", 0.5f);
        PlayerModel::I->TryBuy(ToIntTruncated(hero->CrystalPrice), ECurrency::Crystal, Lifetime(this).Guard(send));
    }

    // The new values go into the state first, since the health display, the panel and CheckAction
    // that follow work from it.
    void CraftRightPanelController::Hire(const Ref<BaseCraftHero>& hero, int id)
    {
        auto& state = State();
        state.CraftHero = hero;
        state.GoodHeroArmor = hero->Health;
        // Nothing reserved under the previous armour is carried over to the new one.
        state.GoodHeroReservedLives = 0;
        state.ArmorType = id;
        StopChooseHero();
        BuyHeroDelay(0);
        // The quest controller may be absent, so the evil hero is hurried only where there is one.
        if (CraftQuestController::I)
            CraftQuestController::I->SpeedUpEvil();
        SwitchPanelState(LeftPanelState::FullOpenCoverdown);
        Field().CheckAction();
    }

    // Rewinding comes first: a killed tween can no longer be taken back to its start, and its
    // target would stay wherever the motion had left it.
    void CraftRightPanelController::StopChooseHero()
    {
        ChooseHeroTween.Rewind();
        ChooseHeroTween.Kill();
    }

    // Plays the dressing and redraws the bars after the given time. Hire passes 0, having stored
    // the new armour already.
    void CraftRightPanelController::BuyHeroDelay(float seconds)
    {
        Delay(seconds,
              [this]
              {
                  GoodHero().PlayAnimation(EGoodAnimState::Wear);
                  Hear("Craft/InCraft/assistant_armor_buy");
                  UpdateHealthStats();
              });
    }

    // The slots are redrawn only when the remaining rest differs from the one last shown. The step
    // to zero is such a change too, and it brings the prices back.
    void CraftRightPanelController::OnFrame()
    {
        if (const int rest = RestLeft(); std::exchange(shownWait_, rest) != rest)
            for (const auto& slot : heroList)
                ShowPrice(*slot);
    }

    // The pictures stay while their counts change: one of them may be in the player's hand.
    void CraftRightPanelController::FillElements()
    {
        const auto& ids = Field().Recept->ElementsList;
        // The slots are fixed in number. Those beyond the end of the recipe's list get an empty id
        // and are hidden.
        for (int index = 0; index < maxElementInfoCount; ++index)
        {
            auto& info = *ElementListTransform->Child(index);
            auto& tray = *CentreElementListTransform->Child(index);
            const auto id = index < std::ssize(ids) ? ids[static_cast<size_t>(index)] : "";
            const int stock = id.empty() ? 0 : Field().Stock(id);
            // A custom board lists its elements even at a stock of zero; other boards hide those
            // that have run out.
            const bool isListed = !id.empty() && (stock > 0 || Field().Custom());
            info.SetActive(isListed);
            // The tray in the centre needs one thing more than the info slot: a recipe that lets
            // elements be added.
            tray.SetActive(isListed && CraftCommon::CanAdd(*Field().Recept));
            if (!isListed)
                continue;
            // Only an empty slot is furnished, so later calls change nothing but the numbers and
            // visibility.
            if (info.ChildCount() == 0)
            {
                auto& shown = *Clone(Templates::Find<ElementShadow>(ElementShadow::Template), {.Parent = &info});
                shown.GetObject().Name = "Info" + id;
                shown.Show(id);
                // The id is captured by value, as the local one is gone by the time the button is
                // pressed.
                shown.SetButton([this, id] { OpenElementInformation(id); });
                Clone(Templates::Find(ElementsAdding::Template), {.Parent = &tray})->Name = "Stock" + id;
            }
            auto& quantity = *info.GetComponentBelow<ElementShadow>(true)->Quantity;
            quantity.SetActive(true);
            // A custom board shows the bare number, other boards the form that StockText gives it.
            quantity.Content = Field().Custom() ? std::to_string(stock) : ElementShadow::StockText(stock);
            if (auto* adding = tray.GetComponentBelow<ElementsAdding>(true))
                adding->Show(id, stock);
        }
    }

    // Neither argument is used: the stock of all slots is read again.
    void CraftRightPanelController::ElementAddedToReceipt(const std::string&, int)
    {
        FillElements();
    }

    void CraftRightPanelController::RefreshElementsCount()
    {
        FillElements();
    }

    // Shares PerkName and PerkInfo with OpenPerkInformation, so whichever was opened last is on
    // view. An unknown id leaves the previous text standing.
    void CraftRightPanelController::OpenElementInformation(const std::string& id)
    {
        const auto* type = BaseElementTypes::Type(id);
        if (!type)
            return;
        const auto info = TextLocalExt::LoadInfo(*type);
        // Perks have no durability, anomality or weight, so OpenPerkInformation hides this block
        // and it must be shown again here.
        ElementStats->SetActive(true);
        PerkName->Content = info.Info.Name;
        PerkInfo->Content = info.Armor.Description;
        ElementDurability->Content = fmt::format("{}", type->Durability);
        ElementAnomality->Content = fmt::format("{}", type->Anomality);
        ElementWeight->Content = fmt::format("{}", type->Weight);
    }

    // The list is emptied first, so the method can be called again without doubling the perks.
    void CraftRightPanelController::FillPerks()
    {
        PerkList->DestroyChildrenNow();
        for (const auto& name : Field().Recept->Perks)
        {
            auto& perk = PreCraftQuestReward::Create(*PerkList);
            perk.GetObject().Name = "Perk" + name;
            perk.SetImages(DataLoader::GetItemImage(name, EItemType::Perk), Sprites::Get(&Sprites::PerkBack), "");
            perk.SetButton([this, name] { OpenPerkInformation(name); }, nullptr);
        }
    }

    void CraftRightPanelController::OpenPerkInformation(const std::string& name)
    {
        const auto info = TextLocalExt::LoadPerk(name);
        ElementStats->SetActive(false);
        PerkName->Content = info.Name;
        PerkInfo->Content = info.Description;
    }

    // Parts are offered on a custom board only. They are appended without emptying the slider, so
    // a second call would list them twice.
    void CraftRightPanelController::FillArmorParts()
    {
        if (!Field().Custom())
            return;
        for (const auto& part : PlayerModel::I->Player->Craft->ArmorParts)
            if (part->PartType != EPartArmor::None)
                Clone(Templates::Find<ArmorPartObject>(ArmorPartObject::Template), {.Parent = partsContentSlider})
                    ->elementArmor = *part;
        // Counted after the loop, so the notice also appears when the player owns only parts of
        // type None.
        NoArmorParts->SetActive(partsContentSlider->ChildCount() == 0);
    }

    // Brings whatever depends on health and armour up to date: bars, label, prices, action panel
    // and fire. Call it after the state has changed, as Hire does through BuyHeroDelay.
    void CraftRightPanelController::UpdateHealthStats()
    {
        const int free = State().FreeArmor();
        constexpr float Rim = 0.01f; // of each part of the bar
        const float points = static_cast<float>(State().GoodHeroHealth);
        // The rim is added to the green part and taken from the yellow. With health 4 and armour
        // 2, green ends at 0.51 and yellow at 0.74; with no armour, yellow ends at 0.49, short of
        // the green.
        const float health = points / PointsOfABar + Rim;
        const float withArmor = (points + static_cast<float>(free)) / PointsOfABar - Rim;
        // The large bars glide to the new values, while the small ones below jump to them.
        Tweens::Fill(*GreenLine, health, 1);
        Tweens::Fill(*YellowLine, withArmor, 1);
        SmallGreenLine->FillAmount = health;
        SmallYellowLine->FillAmount = withArmor;
        HealthLabel->SetActive(!IsHaveBonuses());
        HealthLabel->Content = std::to_string(free);
        // The prices belong here because HeaderEn in each slot depends on the armour left.
        for (const auto& slot : heroList)
            ShowPrice(*slot);
        // An open action panel is put away through its own click handler once the armour is spent.
        // The test of IsActionPanelShow keeps the handler from being called while the panel is
        // closed.
        if (free < 1 && IsActionPanelShow)
            OnClickShowActionPanel();
        ActionFire->NewAnimationForAtlass(free < 1 ? "UI/Animations/Fires/Red/max" : "UI/Animations/Fires/blue/max",
                                          {.IsLoop = true});
        CheckBonuses();
    }
}
