/*
 * Shows the collections of one level as a grid and, for a tapped one, a view to trade it and to
 * melt it. Game().OnUpdateCollections leads to Show, which redraws the level kept in
 * selectedLevel_. Tapping a tab selects a level, and tapping a cell calls the other Select, which
 * swaps the grid for the full view and hands the slider and the shared melt panel what they need.
 * A cell can also offer to give its collection to whatever waits for it among BadController's
 * timers.
 */
#include "client/base/stock/CollectionsUIController.h"

#include "client/base/buildings/PetrolTimer.h"
#include "client/base/stock/BuySellSliderUIController.h"
#include "client/base/stock/CollectionsMeltUIController.h"
#include "client/base/stock/LeftMenuSlotsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/battle/map/BadController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/goods/PlayerCollectionTypes.h"

namespace Trelvane::Client
{
    RECORDS(CollectionItemController, LevelView, CollectionsUIController)

    using namespace Stock;

    namespace
    {
        // Answers the first timer whose Need is this collection. The result is null when there is
        // no BadController or when nothing needs the collection, so callers have to check it.
        Ref<PetrolTimer> TimerThatNeeds(ECollection id)
        {
            if (BadController::I)
                for (const auto& timer : BadController::I->Bads)
                    if (timer->Need == id)
                        return timer;
            return nullptr;
        }

        // Three kinds get a wording of their own to follow the verb in GetNeedsText; the others
        // fall back to their ordinary name.
        std::string WordFor(EBuilding kind)
        {
            switch (kind)
            {
            case EBuilding::DTurret: return TextResource::Туррели;
            case EBuilding::DTurretB: return TextResource::Стены;
            case EBuilding::EcoAmplifier: return TextResource::Генераторы;
            default: return TextLocalExt::Name(kind);
            }
        }

        std::string WordFor(EMob fraction)
        {
            switch (fraction)
            {
            case EMob::FractionLegat: return TextResource::Военных;
            case EMob::FractionRefugee: return TextResource::Беженцев;
            case EMob::FractionContrabandist: return TextResource::Контрабандистов;
            default: return TextLocalExt::Name(fraction);
            }
        }
    }

    // ---- a cell ----

    void CollectionItemController::Init(ECollection id, const std::string& count, Action onClick)
    {
        // Id is set here and not in the sprite overload, so a cell filled with a bare sprite keeps
        // the Id it had. ShowGiveToSimul and the grid's tap handler read it.
        Id = id;
        Init(ImageExt::GetSprite(id), count, std::move(onClick));
    }

    void CollectionItemController::Init(const Ref<Sprite>& sprite, const std::string& count, Action onClick)
    {
        // An empty action leaves the button's present handler in place. The handler passes the
        // cell itself, so one action can serve many cells and read the Id at the time of the tap.
        if (onClick)
            Ui::SetOnClick(*Button, [this, onClick] { onClick(*this); });
        Image->Sprite = sprite;
        CountText->Content = count;
    }

    void CollectionItemController::ShowCount(int count, int added)
    {
        // With 5 held and 2 added the text is "5 +2"; with nothing added it is just "5".
        CountText->Content = added > 0 ? fmt::format("{0} +{1}", count, added) : std::to_string(count);
    }

    // Reads Id, so the cell must have been filled through the ECollection overload of Init first.
    void CollectionItemController::ShowGiveToSimul()
    {
        constexpr float reddening = 0.25F; // with each that is in need

        const auto timer = TimerThatNeeds(Id);
        const int needy = timer ? timer->BadCount() : 0;
        // Without a timer needy is 0 and the button stays hidden. That is why the click handler
        // can use the timer without a null check.
        GiveToSimulButton->SetActive(needy > 0);
        GiveToSimulButton->IsInteractable = Owner().Collections.GetCollectionCount(Id) > 0;
        Ui::SetOnClick(*GiveToSimulButton,
                       [this, timer]
                       {
                           // Turned off before paying, so that a second tap does not pay again.
                           // The next ShowGiveToSimul sets it anew from the count held.
                           GiveToSimulButton->IsInteractable = false;
                           timer->TryPay();
                           GameEvents::OnPetrol(*timer);
                           UIImages::ShowUIFloatUpTakeAnimation(*GiveToSimulButton);
                       });
        // The text goes from green through yellow to red. One in need gives red 0.25 and green 1;
        // four give 1 and 1, which is yellow; six give 1 and 0.5; from eight on green is 0.
        const float red = reddening * static_cast<float>(needy);
        GiveToSimulText->Content = GetNeedsText(timer.get());
        GiveToSimulText->Color = {std::min(red, 1.0F), std::clamp(2 - red, 0.0F, 1.0F), 0, 1};
    }

    // The kind of timer decides the verb, and its Target the noun. A null timer fails both casts
    // and ends at the dash, so null may be passed.
    std::string CollectionItemController::GetNeedsText(const PetrolTimer* timer)
    {
        if (const auto* buildings = dynamic_cast<const PetrolBuildTimer*>(timer))
            return TextResource::Восстановить + "\n" + WordFor(buildings->Target);
        if (const auto* citizens = dynamic_cast<const PetrolSimulAttackTimer*>(timer))
            return TextResource::ОтдатьНаНужды + "\n" + WordFor(citizens->Target);
        return "-";
    }

    // ---- the window ----

    void CollectionsUIController::OnEnable()
    {
        UIObjects::LeftMenuSlots()->Show(*Root);
        // An update redraws only the grid and does not touch which view is open, so a full view
        // stays open while the counts behind it change.
        Listen(Game().OnUpdateCollections, &CollectionsUIController::Show);
        // The window opens on the grid even if it was left in the full view, while the level
        // chosen before is kept.
        SwichView(false);
        Show();
    }

    void CollectionsUIController::SwichView(bool isMelt)
    {
        TitleOf(*this).SetActive(!isMelt);
        MinView->SetActive(!isMelt);
        FullView->SetActive(isMelt);
    }

    void CollectionsUIController::Show()
    {
        Select(selectedLevel_);
    }

    void CollectionsUIController::Select(int level)
    {
        selectedLevel_ = level;
        const auto& held = Owner().Collections;
        // The place of a tab in Levels is its level, counted from 1. Each handler copies tab,
        // since the variable moves on with the loop.
        for (int tab = 1; const auto& view : Levels)
        {
            view->Count->Content =
                fmt::format("{0}/{1}", held.GetCollectionsByLevelCount(tab), held.GetLevelLimit(tab));
            view->Button->SetSelected(tab == level);
            Ui::SetOnClick(*view->Button, [this, tab] { Select(tab); });
            ++tab;
        }
        // Cells are filled in the order of GetTaer, so Collections must hold at least as many
        // cells as the level has types.
        auto cell = Collections.begin();
        for (const auto* type : PlayerCollectionTypes::GetTaer(level))
        {
            const int count = held.GetCollectionCount(type->Id), makeable = held.GetAddingCollectionCount(*type);
            auto& view = **cell++;
            // With 5 held and 2 that could be made the label reads "(2) 5", the bracket coloured;
            // when none can be made it is only "5".
            view.Init(type->Id,
                      makeable > 0 ? fmt::format("<color=#ffd359>({0})</color> {1}", makeable, count)
                                   : std::to_string(count),
                      [this](auto& tapped) { Select(tapped.Id); });
            view.ShowGiveToSimul();
            view.Title->Content = TextLocalExt::Name(type->Id);
        }
    }

    void CollectionsUIController::Select(ECollection id)
    {
        constexpr int soldForAThird = 3;

        const auto& type = PlayerCollectionTypes::Type(id);
        // The sign of the count picks the order: zero or more is melted out of other collections,
        // below zero is sold. A count of -3 goes out as a collection order for -3.
        const auto trade = [id](int count)
        {
            if (count >= 0)
                Game().SendOrderMelt(EMeltType::Collection, ToNumber(id), count, 0);
            else
                Game().SendOrderCollection({id, count});
        };
        // The result is a whole number and the fraction is dropped: a GoldCost of 100 gives 33.
        const int price = type.GoldCost / soldForAThird;
        SwichView(true);
        // The buying price is 0 because more are made by melting, not bought for gold. The counts
        // are passed as functions, so they are worked out when called and not frozen here. The
        // last flag is false for level 1, which has no lower level to be made from.
        UIObjects::Slider()->Show(*TradeRoot, false,
                                  {EOrderType::Collection, static_cast<float>(price), 0, trade,
                                   [id] { return Owner().Collections.GetCollectionCount(id); },
                                   [id] { return Owner().Collections.GetMeltCollectionLimit(id); }, type.Level > 1});
        UIObjects::CollectionsMelt()->Show(MeltRoot.Get(), id);
    }
}
