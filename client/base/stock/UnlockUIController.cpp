/*
 * Drives a window whose pages are picked by CurrentView: the held bonuses, three lists of things
 * to unlock, and a page about the two bonuses of one price. Show changes the page, forgets the
 * order of the cards and ends in Redraw, which reads the player's data again. Updates of unlocks
 * and art bonuses from the server also lead to Redraw, and there KeepPlaces holds the cards where
 * they were. Clicks on a card send a request or open the info page; they don't change the player's
 * data here.
 */
#include "client/base/stock/UnlockUIController.h"

#include "client/base/stock/CollectionsUIController.h"
#include "client/base/stock/LeftMenuSlotsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/toolkit/LockExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/widgets/TextButtonController.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/progress/LeagueData.h"
#include "common/terra/Location.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(BonusFindController, UnlockItemController, UnlockUIController)

    using namespace Stock;

    namespace
    {
        std::vector<UnlockItem> EntriesOf(EUnlockGroup group)
        {
            const auto& unlocked = Owner().Unlock;
            std::vector<UnlockItem> entries;
            // Allies have a price table of their own. Buildings and targets share the second table
            // and are split by IsBuilding: a building bonus passes for Buildings, and one that
            // isn't a building passes for Targets.
            if (group == EUnlockGroup::Allies)
                for (const auto& [kind, price] : BonusUnlockData::MobCost())
                    entries.push_back({{kind, 1}, price, unlocked.Allies.Contains(kind)});
            else
                for (const auto& [bonus, price] : BonusUnlockData::ProgressCost())
                    if (EnumsExtensions::IsBuilding(bonus) == (group == EUnlockGroup::Buildings) &&
                        bonus != EBonus::TCitizensNeeds) // no deed would count for it
                        entries.push_back({{bonus, 1}, price, std::ranges::count(unlocked.TreeNodes, bonus) > 0});
            // False sorts before true, so what he has comes first, then lower levels, then
            // realised entries within a level. An owned entry of level 9 stands before a missing
            // one of level 2. Ties keep the order of the price table.
            std::ranges::stable_sort(entries, {}, [](const UnlockItem& entry)
                                     { return std::tuple(!entry.Has, entry.Unlock.Lvl, !entry.Unlock.IsRealised); });
            return entries;
        }

        // The likeliest first, each in the colour of its chance.
        std::string PlacesOf(EBonus bonus)
        {
            // Chances are in percent, so 25 becomes a share of 0.25 for the colour.
            constexpr int certain = 100;

            std::vector<std::pair<int, ELocation>> places;
            for (const auto& [id, location] : LocationTypeData::Locations())
            {
                // One location may list the bonus in several prizes, and their chances add up: 10
                // and 15 make 25. Zero means that it isn't found there.
                int chance = 0;
                for (const auto& prize : location->Prises)
                    chance += prize.Id == bonus ? prize.N : 0;
                if (chance > 0 && location->Group == ELocationGroup::Location)
                    places.emplace_back(chance, id);
            }
            // Sorted by chance alone, so equal chances keep the order of the location table. With
            // no place at all the text stays empty.
            std::ranges::stable_sort(places, std::greater(), [](const auto& place) { return place.first; });
            std::string text;
            for (const auto& [chance, id] : places)
                text += (text.empty() ? "" : ", ") +
                        Ui::InColor(TextLocalExt::Name(id), Colors::GetChanceTextColor(Share(chance, certain)));
            return text;
        }
    }

    void BonusFindController::Show(EBonus bonus)
    {
        const auto title = [this](const std::string& text)
        { return Ui::InColor(Ui::InSize(text, TitleFontSize), Colors::TRYellow); };
        // The texts are those of level 1, whatever number of the bonus he holds or needs.
        const auto info = TextLocalExt::LoadInfo(bonus, 1);
        Image->Sprite = ImageExt::GetSprite(bonus);
        Info->Content = fmt::format("{0}\n{1}\n{2}\n{3}\n{4}", title(info.Name), info.Description, info.Back,
                                    title(LocalText::Get("BaseLocations")), PlacesOf(bonus));
    }

    // ---- an entry ----

    namespace
    {
        // The first league whose heroes may have it.
        std::string LeagueFor(int level)
        {
            const auto leagues = LeagueData::All();
            // The comparison is strict, as in UnlockItemController::Show, so that the lock never
            // names a league that is still too low. With top levels 5, 10 and 15, level 5 gives
            // the second league. This relies on the leagues being listed from low to high.
            const auto open = std::ranges::find_if(leagues, [level](const League& l) { return l.MaxLevel() > level; });
            // A level above every league falls back to the last one, so the list must not be
            // empty.
            return fmt::format("{0} {1}", TextResource::Лига, (open == leagues.end() ? leagues.back() : *open).Number);
        }
    }

    void UnlockItemController::Show(const UnlockItem& entry)
    {
        // A card has three looks. Out of his league it is a black shape with a lock that names the
        // league; within it, a missing item is grey with its prices, and an owned one is in full
        // colour without them. The league is asked first, so even an owned item is black when its
        // level is too high.
        const bool isAvailable = entry.Unlock.Lvl < PlayerModel::I->GetLeague().MaxLevel();
        const bool isLocked = isAvailable && !entry.Has;
        MainImage->Sprite = ImageExt::GetSprite(entry.Item);
        MainImage->Color = isAvailable ? Color::White : Color::Black;
        // Called with false as well, because that takes the grey material off again.
        SetGrey(*MainImage, isLocked);
        NameText->SetActive(isAvailable);
        NameText->Content = TextLocalExt::Name(entry.Item);
        LockExt::ShowLock(MainImage->GetObject(), !isAvailable, isAvailable ? "" : LeagueFor(entry.Unlock.Lvl));
        Info->SetActive(isAvailable);
        Info->Init(entry.Item);
        Prices->SetActive(isLocked);
        // The item is copied into the handler: the entry belongs to a list that Redraw drops when
        // it returns, long before a click.
        Ui::SetOnClick(*BuyButton, [item = entry.Item] { Game().SendUnlock(item); });
        if (isLocked)
            ShowBuy(entry.Unlock);
    }

    // Show calls this for locked entries only; on the others Prices is hidden, so what these
    // fields hold doesn't matter.
    void UnlockItemController::ShowBuy(const BonusCostUnlock& price)
    {
        const auto& held = Owner().Unlock;
        BuyButton->IsInteractable = held.CanBuyByBonus(price);
        // Held first, then needed: 3 held of 5 reads "3/5".
        Price1Text->Content = fmt::format("{0}/{1}", held.Count(price.Bonus1), price.Sum1);
        Price2Text->Content = fmt::format("{0}/{1}", held.Count(price.Bonus2), price.Sum2);
        Price1Image->Sprite = ImageExt::GetSprite(price.Bonus1);
        Price2Image->Sprite = ImageExt::GetSprite(price.Bonus2);
        // The price is copied for the same reason as the item above, and is handed to ShowInfo of
        // the window.
        Ui::SetOnClick(*OpenInfoButton, [price] { UIObjects::Unlock()->ShowInfo(price); });
    }

    // ---- the window ----

    void UnlockUIController::OnEnable()
    {
        Listen(Game().OnUpdateUnlocks, &UnlockUIController::Redraw);
        Listen(Game().OnUpdateArtBonuses, &UnlockUIController::Redraw);
        UIObjects::LeftMenuSlots()->Show(*Root);
        // The window opens on the collection each time, whatever page it was left on.
        Show(EUnlockGroup::Collection);
    }

    // Gives both the window's title and the labels of the three group buttons. The default is the
    // title of the info page.
    std::string UnlockUIController::GetText(EUnlockGroup group)
    {
        switch (group)
        {
        case EUnlockGroup::Collection: return TextResource::Коллекции;
        case EUnlockGroup::Allies: return TextResource::Наёмники;
        case EUnlockGroup::Buildings: return TextResource::Здания;
        case EUnlockGroup::Targets: return TextResource::Цели;
        default: return TextResource::МестаОбнаружения;
        }
    }

    void UnlockUIController::Show(EUnlockGroup group)
    {
        // Must run before CurrentView is overwritten. From Allies to Info this keeps Allies, so
        // Back returns to that list; showing the list sets Collection again, and the next Back
        // leads there.
        PrevView = group == EUnlockGroup::Info ? CurrentView : EUnlockGroup::Collection;
        CurrentView = group;
        TitleOf(*this).Content = GetText(group);
        BackButton->SetActive(group != EUnlockGroup::Collection);
        CollectionGroup->SetActive(group == EUnlockGroup::Collection);
        UnlockGroup->SetActive(group != EUnlockGroup::Collection && group != EUnlockGroup::Info);
        InfoRoot->SetActive(group == EUnlockGroup::Info);
        collections_.Sources.clear(); // a page that is opened is sorted anew
        unlocks_.Sources.clear();
        // Comes last, since it picks the page by CurrentView and takes the order from the lists
        // emptied above.
        Redraw();
    }

    // Both halves are filled before the page is shown. Redraw leaves the info page alone, so they
    // stay as they are until the next call.
    void UnlockUIController::ShowInfo(const BonusCostUnlock& price)
    {
        Bonus1->Show(price.Bonus1);
        Bonus2->Show(price.Bonus2);
        Show(EUnlockGroup::Info);
    }

    void UnlockUIController::Redraw()
    {
        if (CurrentView == EUnlockGroup::Collection)
            ShowBonuses();
        else if (CurrentView != EUnlockGroup::Info)
        {
            auto entries = EntriesOf(CurrentView);
            // Compared by item, because Has changes with a purchase. If A, B, C are shown and C is
            // bought, EntriesOf puts C first, and this brings back A, B, C. Entries that weren't
            // shown go to the end. The old order is read here, before the pool is cleared.
            KeepPlaces(entries, unlocks_.Sources, [](const UnlockItem& entry) { return entry.Item.GetHyperHash(); });
            unlocks_.Clear(); // a card that was opened would tell of what it has shown before
            unlocks_.ShowAll(entries, *UnlockPrefab, *UnlockRoot,
                             [](const auto& entry, auto& view) { view.Show(entry); });
        }
    }

    void UnlockUIController::ShowBonuses()
    {
        constexpr size_t row = 6;

        // A copy, since the sorting below must not reorder the player's own list.
        auto held = Owner().Unlock.Bonuses;
        std::ranges::stable_sort(held, std::greater(), &PlayerBonus::Count);
        // The largest counts lead only on a newly opened page. Later a bonus keeps its place even
        // when its count changes.
        KeepPlaces(held, collections_.Sources, &PlayerBonus::Id);
        // Once the active art bonuses reach the maximum, no cell offers to activate another.
        const bool hasRoom = std::ssize(Holding().ArtBonuses->Bonuses) < ArtBonuses::Max;
        collections_.ShowAll(held, *CollectionPrefab, *CollectionRoot,
                             [hasRoom](const PlayerBonus& bonus, CollectionItemController& cell)
                             {
                                 // The filler cells below hide their image, so a real one turns it
                                 // on.
                                 cell.Image->SetActive(true);
                                 cell.Init(ImageExt::GetSprite(bonus.Id), std::to_string(bonus.Count), nullptr);
                                 cell.GiveToSimulText->Content = TextResource::Активировать;
                                 cell.GiveToSimulButton->SetActive(bonus.Count > 0 && hasRoom);
                                 Ui::SetOnClick(*cell.GiveToSimulButton,
                                                [id = bonus.Id, button = cell.GiveToSimulButton.Get()]
                                                {
                                                    Game().SendArtBonusActivate(id);
                                                    ReplyWait::Begin(*button, OperationCode::ArtBonusActivate);
                                                });
                             });
        // Tells of an empty collection by the real bonuses, not by the fillers that follow.
        Nothing->SetActive(held.empty());
        // The number is the next multiple of six above the count, never the count itself: 0 gives
        // 6, 8 gives 12 and 12 gives 18.
        collections_.AddFake(held.size() + row - held.size() % row,
                             [](CollectionItemController& cell)
                             {
                                 cell.Image->SetActive(false);
                                 cell.CountText->Content.clear();
                                 cell.GiveToSimulButton->SetActive(false);
                             });

        for (const auto& [view, group] : {std::pair(UnlockAllyButton, EUnlockGroup::Allies),
                                          {UnlockBuildButton, EUnlockGroup::Buildings},
                                          {UnlockTargetButton, EUnlockGroup::Targets}})
        {
            // Counted from the same entries that the page will list, so "3 / 12" on the button
            // agrees with the cards behind it.
            const auto entries = EntriesOf(group);
            view->Name->Content = GetText(group);
            view->Count->Content =
                fmt::format("{0} / {1}", std::ranges::count_if(entries, &UnlockItem::Has), entries.size());
            Ui::SetOnClick(*view->Button, [this, group] { Show(group); });
        }
    }
}
