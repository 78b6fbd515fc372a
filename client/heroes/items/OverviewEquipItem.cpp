/*
 * Fills the card of one item in two layers. The overload for a worn item resets the card and
 * writes name, price and feature icons; the overload for an ArmorItem runs it first and then adds
 * what differs for a candidate: whether it can be clicked and what it does to the hero's power.
 * ShowLabel has to come after either of them, since both switch the label off.
 */
#include "client/heroes/items/OverviewEquipItem.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/ui/ScreenParts.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(OverviewEquipItem)

    void OverviewEquipItem::Show(const Ref<BaseEquipment>& item)
    {
        ShowImage(item);
        SetSelected(false);
        Label->StopBlinking();
        Label->SetActive(false);
        Button->SetInteractable(true);
        ItemIcon->Color = Color::White;
        ItemName->Content = TextLocalExt::LoadInfoX(*item).Name;
        // A sharpening of 5 adds +5% in colour after the name; at zero or less the name stands
        // alone.
        if (item->Sharpening > 0)
            ItemName->Content += fmt::format(" <color=Live>+{}%</color>", item->Sharpening);
        Gold->Content = StringExtensions::ToCostString(item->Price);
        Complect->Content = item->GetFeaturesIcosString(BaseEquipment::EIcoGroup::Complects, " ");
        Client::Show(markOnCraft, IsCrafted(item.get()));
        // A card used again must not keep the power of the item before.
        if (Cp)
            Cp->Content.clear();
    }

    void OverviewEquipItem::Show(const ArmorItem& item)
    {
        Show(item.Item);
        const bool isOver = Item->Date > OverDate;
        Button->SetInteractable(!isOver);
        ItemIcon->Color = isOver ? Color::Gray : Color::White;
        if (!Cp)
            return;

        // The power is tried out by wearing, which a module can't be: it tells what it adds.
        const auto* module = dynamic_cast<const BaseModule*>(Item.get());
        if (!isOver && !module)
            return ShowGain(PlayerModel::GetBattlePotentialDelta(Item));
        // Here module is null only when isOver holds, and then it isn't read: the return above
        // took the other case.
        Cp->Content = isOver ? TextResource::ОсвободитеМестоВИнвентаре : module->GetValueText(2);
        Cp->Color = isOver ? Verdict::Worse() : Verdict::Plain();
    }

    void OverviewEquipItem::ShowGain(int change)
    {
        Cp->Content = StringExtensions::ToStringPlusMinus(change) + " " + TextResource::CP;
        Cp->Color = Verdict::Plain(); // it counts neither durability nor damage: the comparison judges
    }

    void OverviewEquipItem::ShowLabel(const std::string& text, Color color, bool isClickable)
    {
        Label->SetActive(true);
        Label->Text->Content = text;
        Label->Text->Color = color;
        Label->Button->SetEnabled(isClickable);
        Label->Button->Image->SetEnabled(isClickable);
        Label->StartBlinking();
    }
}
