/*
 * Shows what a slot holds and handles taps on it. DeleteSlotButton decides between opening a list,
 * emptying at once and asking gold for it. Every removal ends in DeleteSlot, which changes the
 * screen's recipe and then has the slots checked again. PutSlot changes just the view and the held
 * entity, so the recipe must be kept in step by the caller.
 */
#include "client/craft/precraft/ResourseSlot.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "common/craft/BaseReciept.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/interface/Icons.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ResourseSlot)

    void ResourseSlot::SetType(SlotType type)
    {
        CurType = type;
        Frame->Color = Theme::Current().ColorOf(type == SlotType::Element ? "Theirs" : "Line");
    }

    void ResourseSlot::PutSlot(Ref<const IEntity> element, const Ref<Sprite>& picture, const std::string& caption)
    {
        ElementOn = std::move(element);
        Slot->Sprite = picture;
        Slot->SetActive(picture != nullptr);
        Caption->Content = caption;
        Plus->SetActive(!ElementOn);
        IsSelect = false;
        // Needs ElementOn and CurType as they will be, so the entity is stored above and SetType
        // belongs before PutSlot.
        krest->SetActive(RemovalPrice() > 0);
        price->SetActive(false);
    }

    void ResourseSlot::DestroySlot()
    {
        PutSlot(nullptr, nullptr);
    }

    // Zero means that emptying is free: the slot holds nothing, the board isn't begun, or the slot
    // is the recipe's. On a begun board an element costs 1000 and a perk 300.
    int ResourseSlot::RemovalPrice() const
    {
        if (!ElementOn || !s_UIPreCraft::I->IsInProgress())
            return 0;
        return CurType == SlotType::Element ? ElementRemoval : CurType == SlotType::Perk ? PerkRemoval : 0;
    }

    void ResourseSlot::DeleteSlotButton()
    {
        const auto& screen = *s_UIPreCraft::I;
        const bool isOfQuest = screen.ChooseRecept && screen.ChooseRecept->ReceptType == ReceptTypes::Quest;
        // A quest sets its own elements and perks. In the quest view no slot reacts; in other
        // views a quest leaves just the recipe's slot open to taps.
        if (screen.Theme == ViewType::QuestRecepts || (isOfQuest && CurType != SlotType::Reciept))
            return;
        if (!ElementOn)
            return OpenList();
        const int gold = RemovalPrice();
        if (gold == 0)
            return DeleteSlot();
        // The exchange marks the price as shown and returns the old state, so the first tap falls
        // through to the price below and the second one comes in here.
        if (std::exchange(IsSelect, true))
        {
            // The removal may run after the slot is gone, so the lifetime is asked before any
            // member is touched.
            const auto remove = [this, life = Lifetime(this)]
            {
                if (life.IsOver() || !ElementOn) // he had to buy the gold first, and has emptied the slot meanwhile
                    return false;
                DeleteSlot();
                return true;
            };
            PlayerModel::I->TryBuySend(gold, ECurrency::Gold, remove);
            return;
        }
        krest->SetActive(false);
        price->Content = fmt::format("{0}{1}", Icons::Coins, gold);
        price->SetActive(true);
        GetComponent<Button>()->RestFor(); // nobody has read it before the second of two quick taps
    }

    void ResourseSlot::OpenList() const
    {
        if (CurType == SlotType::Reciept && s_UIPreCraft::I->Theme == ViewType::MeltingRecept)
            return; // the armours are in view
        // An element's slot takes the last branch, as does a SlotType not named here.
        const auto page = CurType == SlotType::Reciept ? ESubScreen::InnerCraftCrafting
                          : CurType == SlotType::Perk  ? ESubScreen::InnerCraftRules
                                                       : ESubScreen::InnerCraftElements;
        LeftPanelController::I->SetView(EScreen::CraftPreloaderUI, page, true);
    }

    void ResourseSlot::DeleteSlot()
    {
        auto& screen = *s_UIPreCraft::I;
        if (!ElementOn)
            return;
        if (CurType == SlotType::Element || CurType == SlotType::Perk)
        {
            auto& recipe = *screen.ChooseRecept;
            // The name is read from ElementOn, so this must come before DestroySlot, which lets it
            // go.
            std::erase(CurType == SlotType::Element ? recipe.ElementsList : recipe.Perks, ElementOn->Name);
            DestroySlot();
            screen.RememberChoice(true);
            screen.CalculateGoals();
        }
        else
        {
            // Without its recipe the board has no meaning, so the whole left panel goes and not
            // just this slot.
            screen.ClearLeftPanel();
            screen.ClearGoals();
        }
        screen.CheckSlot();
    }

    void ResourseSlot::RotatePlus(bool isTurning)
    {
        constexpr float QuarterTurn = -90, Seconds = 1.5f;
        // The old turn is stopped before the angle is reset, or it would go on turning the plus. A
        // plus looks the same after 90 degrees, so each round of 1.5 seconds can start again from
        // zero without a visible jump.
        turning_.Kill();
        Plus->GetTransform().SetLocalAngles({});
        if (isTurning)
            turning_ = Tweens::RotateLocal(Plus->GetTransform(), {0, 0, QuarterTurn}, Seconds).SetLoops(-1);
    }
}
