/*
 * Fills the bonus rows of two windows from what the player holds and what is on sale. Both windows
 * end in ShowRows, which takes its list from GetEntries, puts just spent kinds back in their
 * places and hands the result to the pool. Server events call Show for a full redraw, while a
 * frame timer refreshes the times alone. The shop window adds a group filter in the static Group,
 * which must be set before Show reads it, and one blinking row at a time.
 */
#include "client/lobby/shop/BonusesUIController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/bonuses/PlayerBonuses.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/GameTexts.h"
#include "common/util/EnumsExtensions.h"
#include "platform/time/Tween.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(BonusRows, BonusesUIController, FastBonusesUIController)
    RESETS(Player, BonusesUIController::Group)

    namespace
    {
        bool Contains(EBonusGroup filter, EBonusGroup group)
        {
            // The whole of group must lie in filter, not just a part: filter 6 contains group 2,
            // as 6 & 2 is 2, but filter 2 does not contain group 6, as 2 & 6 is 2 and not 6. A
            // group of zero is contained in every filter.
            return (ToNumber(filter) & ToNumber(group)) == ToNumber(group);
        }

        bool IsListedAsHeld(const PlayerBonus& bonus)
        {
            using enum EBonusGroup;
            const auto& type = bonus.Type();
            // These are left out however many the player holds.
            if (type.InShop == EShopShow::No || type.Group == Unlock || type.Group == Rating || type.Group == Star)
                return false;
            // A Super bonus keeps its row at a count of zero; the others need at least one.
            return type.Group == Super || bonus.Count > 0;
        }
    }

    std::vector<PlayerBonus> BonusRows::GetEntries(const PlayerBonuses& held, EBonusGroup group)
    {
        std::vector<PlayerBonus> entries;
        if (group == EBonusGroup::None)
        {
            // With no group, kinds the player has no entry for do not appear, even if they are on
            // sale.
            std::ranges::copy_if(held.Bonuses, std::back_inserter(entries), IsListedAsHeld);
            return entries;
        }
        // This goes over the known types and not over what is held, so a kind on sale gets a row
        // with a count of zero too. The comparison relies on the order of EShopShow: Show and the
        // values above it count as on sale.
        for (const auto& [id, type] : BonusData::Types())
            if (Contains(group, type.Group) && type.InShop >= EShopShow::Show)
                entries.push_back({id, held.Count(id)});
        // IfExist kinds come from the held entries and follow those on sale. No kind is listed by
        // both passes as long as IfExist stays below Show in the enum.
        for (const auto& bonus : held.Bonuses)
            if (const auto& type = bonus.Type(); type.InShop == EShopShow::IfExist && Contains(group, type.Group) &&
                                                 (bonus.Count > 0 || EnumsExtensions::IsSuper(bonus.Id)))
                entries.push_back(bonus);
        return entries;
    }

    void BonusRows::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateBonuses, &BonusRows::Show);
        Listen(ServerController::Game->OnUpdateCollections, &BonusRows::Show);
        // ShowRows puts back every kind it finds in Sources, so without this a kind spent before
        // the window was closed would return as a zero row.
        Bonuses.Sources.clear();
        Show();
    }

    void BonusRows::OnFrame()
    {
        if (second_.Frame())
            UpdateView();
    }

    void BonusRows::UpdateView()
    {
        // Expired ones go first, so that the rows work out their times from the updated list. The
        // list of rows itself is not rebuilt here.
        PlayerModel::I->Player->Bonuses.RemoveOld();
        Bonuses.ForAllActive([](BonusItemController& row) { row.ShowTimeLeft(); });
    }

    void BonusRows::ShowRows(EBonusGroup group)
    {
        // The exchange stores the new group and returns the old one. Places are kept within one
        // group only; otherwise the rows of the former group would be put back into the new one as
        // zeros.
        if (std::exchange(shown_, group) != group)
            Bonuses.Sources.clear();
        // If Sources holds A, B, C and B is spent, entries is A, C; at i = 1 B is missing and goes
        // in at 1 with a count of 0, giving A, B, C again. Going upwards keeps the order when
        // several are gone, and the min puts a row at the end when the list has become shorter
        // than its old place.
        auto entries = GetEntries(PlayerModel::I->Player->Bonuses, group);
        // Who has used the last of a kind finds its row in its place: the next one would come under his finger.
        for (size_t i = 0; i < Bonuses.Sources.size(); ++i)
            if (const auto id = Bonuses.Sources[i].Id; !std::ranges::count(entries, id, &PlayerBonus::Id))
                entries.insert(entries.begin() + static_cast<ptrdiff_t>(std::min(i, entries.size())), {id, 0});
        Bonuses.ShowAll(entries, *BonusPrefab, *BonusRoot,
                        [](const PlayerBonus& bonus, BonusItemController& row)
                        {
                            row.GetObject().Name = NameOf(bonus.Id);
                            row.Init(bonus.Type());
                            row.ShowPlayerBonusInfo(bonus);
                        });
        // Sources is read after ShowAll, so a spent kind that still has its row counts as content.
        Empty->SetActive(Bonuses.Sources.empty());
    }

    std::array<std::pair<Button*, EBonusGroup>, 6> BonusesUIController::Filters() const
    {
        using enum EBonusGroup;
        // OnWake and Show share this table, so the group a button sets is the one it lights up
        // for. Star kinds are left out of the None list and are reached by their own filter.
        return {{{ButtonExists, None},
                 {ButtonBuild, Building},
                 {ButtonUskor, Uskor},
                 {ButtonUsil, Usil},
                 {ButtonFan, Fan},
                 {ButtonFeatures, Star}}};
    }

    void BonusesUIController::OnWake()
    {
        // The group is copied into the handler, because the array is a temporary that is gone
        // after the loop.
        for (const auto& filter : Filters())
            filter.first->OnClick.Add(this, [this, group = filter.second] { DoFiltr(group); });
    }

    void BonusesUIController::DoFiltr(EBonusGroup group)
    {
        Group = group;
        // The blinking image belongs to a row that Show may fill with another bonus, so its colour
        // is restored first.
        StopBlinking();
        Show();
        Scroll->SetVerticalPosition(1);
        AudioCollection::UiClick();
    }

    void BonusesUIController::Show()
    {
        ShowRows(Group);
        // None needs the plain comparison, since Contains would find it in every button's group
        // and light them all. Otherwise a button is lit when its group includes all of Group.
        for (const auto& [button, group] : Filters())
            button->SetSelected(Group == EBonusGroup::None ? group == Group : Contains(group, Group));
        auto& title = *GetComponent<WindowShowHideHelper>()->Title;
        // Show also runs on server updates, so a title that already reads right is not typed
        // again.
        if (const auto name = TextLocalExt::GetText(Group); title.Content != name)
        {
            // Two typings at once would both write to this title.
            Tweens::Kill(title);
            Tweens::Type(title, name, 1);
        }
    }

    void BonusesUIController::Miganie(EBonus bonus)
    {
        // blinking_ remembers a single image, so the former one is restored before it is replaced.
        // If no active row has this bonus, nothing blinks afterwards.
        StopBlinking();
        Bonuses.ForAllActive(
            [&](BonusItemController& row)
            {
                if (row.Prize.GetBonus() != bonus)
                    return;
                blinking_ = row.BackgroundImage;
                Tweens::Tint(*blinking_, Colors::HalfTransparent, 0.5f).SetLoops(-1, ELoop::BackAndForth);
                Scroll->ScrollTo(row.GetObject());
            });
    }

    void BonusesUIController::StopBlinking()
    {
        // The link is emptied as it is read, so a repeated call does nothing.
        if (const auto image = std::exchange(blinking_, nullptr))
        {
            // The tint must end before white is set, or it would write over it; ending it leaves
            // the colour wherever it was.
            Tweens::Kill(*image);
            image->Color = Color::White;
        }
    }

    void FastBonusesUIController::OnWake()
    {
        SceneComponentsExt::AddListener(*OpenShops,
                                        [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopBonus); });
        SceneComponentsExt::AddListener(*CloseButton, [] { UIPlayController::I->CloseCurrentUI(); });
    }
}
