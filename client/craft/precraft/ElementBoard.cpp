/*
 * Fills a card from the entity it holds and answers taps on it. InstantinateBoard looks at the
 * real type of Element and writes the labels for an element or a perk. A tap goes to the craft
 * screen if there is one, and otherwise a recipe goes straight to the craft. Locking and the
 * progress bar are set from outside, each by a call of its own.
 */
#include "client/craft/precraft/ElementBoard.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/precraft/PreCraftRatingOverview.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/ui/ScreenParts.h"
#include "common/craft/BaseReciept.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/Serialization.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ElementBoard, PreCraftRatingOverview)

    namespace
    {
        constexpr float Usual = 10, UsualAnomaly = 25; // what is above stands out

        void ShowValue(Text& label, float value, float usual)
        {
            label.Content = fmt::format("{}", value);
            // A value equal to the usual one keeps the template's colour: with 10 as usual, 10
            // stays plain and 10.5 is coloured.
            if (value > usual)
                label.Color = Theme::Current().ColorOf("Worse");
        }

        void ShowElement(ElementBoard& card, const BaseElementType& type)
        {
            const auto info = TextLocalExt::LoadInfo(type).Info;
            card.Label1->Content = info.Description;
            card.Label6->Content = info.Name;
            ShowValue(*card.Label2, type.Durability, Usual);
            ShowValue(*card.Label3, type.Anomality, UsualAnomaly);
            ShowValue(*card.Label4, type.Weight, Usual);
            ShowValue(*card.LabelRed, static_cast<float>(type.Red), Usual);
            ShowValue(*card.LabelYellow, static_cast<float>(type.Yellow), Usual);
            ShowValue(*card.LabelBlue, static_cast<float>(type.Blue), Usual);
            // The amount comes from the player's inventory, not from the type, so the inventory
            // must be loaded before an element's card is filled.
            card.Label5->Content = std::to_string(PlayerModel::I->Inventory->GetElementForce(type._id)->Quantity);
            card.ElementColor->Sprite = DataLoader::LoadData<Sprite>("Elements/ColorsMenu/" + NameOf(type.ColorType));
            card.ElementType->Sprite = DataLoader::LoadData<Sprite>("Elements/TypesMenu/" + NameOf(type.Type));
        }
    }

    void ElementBoard::InstantinateBoard()
    {
        // Element must be set before this call. For a kind other than these two the labels stay as
        // they are.
        if (const auto* type = dynamic_cast<const BaseElementType*>(Element.get()))
            ShowElement(*this, *type);
        else if (dynamic_cast<const BasePerk*>(Element.get()))
            Label1->Content = TextLocalExt::LoadPerk(Element->Name).Name;
    }

    void ElementBoard::Selected()
    {
        // With a screen, the choice goes to its left panel, and CheckSlot comes after so that it
        // sees the new choice. Without one, a deep copy of the recipe is crafted, so the craft
        // can't change the recipe that the card shares.
        if (const auto& screen = s_UIPreCraft::I)
        {
            screen->InitializateLeftElementBoard(Element, false);
            screen->CheckSlot();
        }
        else if (const auto recipe = std::dynamic_pointer_cast<const BaseReciept>(Element))
            PreCraftController::I->GoCraft(Serialization::DeepClone(std::const_pointer_cast<BaseReciept>(recipe)),
                                           false);
    }

    void ElementBoard::LockButton()
    {
        Show(Lock, true);
        // IsLock alone doesn't stop a tap; the button itself has to be switched off.
        selectButton->SetInteractable(false);
        IsLock = true;
    }

    void ElementBoard::SetProgressBar(float current, float max)
    {
        ProgressBack->SetActive(true);
        // The bar stops at full while the text keeps the real numbers: 15 of 10 fills it to 1 and
        // reads 15/10. A max of zero has no meaningful share.
        Tweens::Fill(*ProgressFront, std::min(current / max, 1.0f), 1);
        ProgressText->Content = fmt::format("{}/{}", current, max);
    }

    void ElementBoard::ThemeChange(int view)
    {
        // The number isn't checked here; the screen ignores one that is no member of ViewType.
        s_UIPreCraft::I->ThemeChange(static_cast<ViewType>(view));
    }
}
