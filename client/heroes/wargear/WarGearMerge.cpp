/*
 * Merges the worn item with others like it into a better one. The first click on the button starts
 * ObjedinitjList with the worn item, AllowActionsObjedinitj then puts further items in or takes
 * them out, and a click on the complete list sends it to the server. Effects and report wait for
 * the reply: the chosen items break up on screen, and OnMerged tells what the worn item has
 * gained. ShowObjedinitjButton keeps the button in step with the list and empties it when too few
 * like items are left.
 */
#include "client/heroes/wargear/WarGearController.h"

#include <fmt/format.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    namespace
    {
        // How many items are given up besides the worn one.
        constexpr int Needed = MainConstants::EquipmentObjedinitj;
        constexpr float ReportSeconds = 3.5f;

        // What counts is the Id: an attack that replaced another is new as well, while losing one
        // without a successor is not.
        bool IsNew(const Ref<EquipmentSpecAttack>& old, const Ref<EquipmentSpecAttack>& now)
        {
            return now && (!old || old->Id != now->Id);
        }
    }

    // A locked item is never used up, and one for which there is no room can't be picked.
    std::vector<Ref<BaseEquipment>> WarGearController::GetLikeItems() const
    {
        const auto& inventory = *PlayerModel::I->Inventory;
        auto items = inventory.GetSameItems(EquipedItem.get());
        std::erase_if(items, [overDate = inventory.GetInventoryOverDate()](const auto& item)
                      { return item->IsLocked() || item->Date > overDate; });
        // Stable, so items of equal price stay in the order in which GetSameItems gave them.
        std::ranges::stable_sort(items, {}, [](const auto& item) { return item->Price; }); // the cheapest go first
        return items;
    }

    bool WarGearController::IsCanObjedinitj() const
    {
        // The worn item lies in the list too, hence the one more: if Needed were 3, the list would
        // be complete at 4. One item too many makes this false again.
        return std::ssize(ObjedinitjList) == Needed + 1;
    }

    void WarGearController::AllowActionsObjedinitj(const Ref<BaseEquipment>& item)
    {
        // Works as a toggle. std::erase returns how many entries it took out, and the item is
        // added when that is 0, so when it was not in the list.
        if (IsObjedinitjActive() && std::erase(ObjedinitjList, item) == 0)
            ObjedinitjList.push_back(item);
    }

    void WarGearController::ShowObjedinitjButton()
    {
        // Without a worn item, or with one that is Legend already, nothing is counted: like stays
        // 0 and GetLikeItems isn't asked for an item that isn't there.
        const bool canGrow = EquipedItem && EquipedItem->Rarety < ERarety::Legend;
        const auto like = canGrow ? std::ssize(GetLikeItems()) : 0;
        // Comes before the state is read for the button, so that caption and colour are made from
        // the list as it is after the clearing.
        if (like < Needed)
            ObjedinitjList.clear();

        const bool isActive = IsObjedinitjActive();
        // While a merge runs other items get selected, so the button no longer depends on the worn
        // one being the selected one.
        ObjedinitjButton->SetActive(canGrow && (isActive || SelectedItem == EquipedItem));
        // During a merge the caption counts the chosen items without the worn one, otherwise those
        // that could be chosen. With Needed at 3, the worn item and two others in the list give
        // 2/3.
        ObjedinitjButton->SetCaption(fmt::format("{} {}/{}", TextResource::ОБЪЕДИНИТЬ,
                                                 isActive ? std::ssize(ObjedinitjList) - 1 : like, Needed));
        ObjedinitjButton->SetInteractable(isActive ? IsCanObjedinitj() : like >= Needed);
        ObjedinitjButton->Caption->Color = isActive         ? Colors::TRYellow
                                           : like >= Needed ? Verdict::Plain()
                                                            : Verdict::Quiet();
    }

    void WarGearController::ShowObjedinitjInfo(const std::string& text, Color color)
    {
        // Stops the hiding that an earlier report has still pending, or it would take this text
        // away too soon.
        report_.Stop();
        ObjedinitjInfoFon->SetActive(true);
        ObjedinitjInfoText->Content = text;
        ObjedinitjInfoText->Color = color;
        SceneComponentsExt::DOScaleAnimationSaveScale(ObjedinitjInfoText->GetTransform(), 1, 1.1f, 0.2f);
    }

    void WarGearController::ObjedinitjClick()
    {
        // A click during a merge whose list isn't complete passes both tests and does nothing.
        if (IsCanObjedinitj())
            return Objedinitj();
        if (!IsObjedinitjActive())
            ObjedinitjStart();
    }

    void WarGearController::ObjedinitjStart()
    {
        ObjedinitjList = {EquipedItem};
        // No timer is set here, so unlike the report in OnMerged this prompt doesn't go away after
        // ReportSeconds.
        ShowObjedinitjInfo(TextResource::ВыберитеПредметыДляСлияния, Verdict::Risky());
        ItemList->ScrollToTop();
        FillItems();
        ShowSelection(false);
    }

    // Nothing breaks up before the server has agreed. By then the list may show other items in these places.
    void WarGearController::Objedinitj()
    {
        std::vector<Vector3> places;
        // An item that has no view at the moment adds no place, so fewer animations than items may
        // play.
        for (const auto& item : ObjedinitjList)
            if (const auto* view = ItemList->ViewOf(item.get()))
                places.push_back(view->ItemIcon->GetTransform().Position());
        ServerController::Game->SendObjedinitj(ObjedinitjList);
        // The lambda keeps the item worn at the time of the request, because EquipedItem may be
        // another one when OnMerged compares the two.
        ReplyWait::Begin(*ObjedinitjButton, OperationCode::Objedinitj,
                         [this, old = EquipedItem, places = std::move(places)](bool isDone)
                         {
                             if (!isDone || !IsActive())
                                 return;
                             const auto size =
                                 kind_ == EEquipmentType::Weapon ? UnmakeTypeE::Weapon : UnmakeTypeE::Armor;
                             for (const auto& place : places)
                                 Clone(UnmakeAnimPrefab, {.Parent = &GetObject(), .Position = place})->PlayOne(size);
                             AudioCollection::CraftPrize();
                             OnMerged(*old);
                         });
    }

    void WarGearController::OnMerged(const BaseEquipment& old)
    {
        // EquipedItem is read only after this call and may be empty by then, in which case there
        // is nothing to report.
        ShowWargear();
        if (!EquipedItem)
            return;
        GlobalTime::PrizeAnimation(Worn->FlowRect->GetTransform().Position().XY(), GetObject(),
                                   kind_ == EEquipmentType::Armor, nullptr);
        // The gain is the difference of the two limits: from 40 to 55 the text ends in 55% (+15%).
        const int most = EquipedItem->GetMaxSharpening();
        ShowObjedinitjInfo(fmt::format("{}{} {}% (+{}%)", GetLastRaretyInfo(old, *EquipedItem),
                                       TextResource::ВозможноУсилениеДо, most, most - old.GetMaxSharpening()),
                           Verdict::Better());
        // Has to follow ShowObjedinitjInfo, which stops report_ and would cancel this timer at
        // once.
        report_ = Delay(ReportSeconds, [this] { ObjedinitjInfoFon->SetActive(false); });
    }

    std::string WarGearController::GetLastRaretyInfo(const BaseEquipment& old, const BaseEquipment& merged)
    {
        auto lines = fmt::format("{}: {}\n", TextResource::НоваяРедкость, TextLocalExt::GetText(merged.Rarety));
        const auto add = [&](const std::string& what, const std::string& name)
        { lines += fmt::format("{} {}: {}\n", TextResource::Добавлена, what, name); };
        if (IsNew(old.SpecialAttack, merged.SpecialAttack))
            add(TextResource::Спецатака, TextLocalExt::Name(merged.SpecialAttack->Id));
        // A longer list means a new energy, and the last entry is taken for it. Every line ends in
        // a line break, so what OnMerged appends starts on a line of its own.
        if (merged.Energy.size() > old.Energy.size())
            add(TextResource::Энергия, TextLocalExt::Name(merged.Energy.back()->Energy));
        if (IsNew(old.Ability, merged.Ability))
            add(TextResource::Способность, TextLocalExt::Name(merged.Ability->Id));
        return lines;
    }
}
