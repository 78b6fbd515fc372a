/*
 * Fills one camp of the social map from the player entry handed to it. Show stores the entry and
 * puts up the short form; ShowDetals reads the same stored entry, adds the details and fills the
 * menus handed in; UnShow takes the camp back to the short form. So Show must have run with a real
 * player before ShowDetals. The camp that belongs to the viewer takes its own way in several
 * places: its name is yellow, it has no gift sign, and it fills the goods panels instead of the
 * trophies.
 */
#include "client/socialmap/map/SocialMapPlayerController.h"

#include "base/Records.h"
#include "client/chat/EventInformerController.h"
#include "client/core/Statics.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/GivenNames.h"
#include "client/socialmap/map/MapPlace.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/MenuExchangeController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/MenuResourceController.h"
#include "client/socialmap/menus/MenuTrofeyController.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/SocialPacks.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapPlayerController)
    RESETS(Player, SocialMapPlayerController::PosCamX)

    bool SocialMapPlayerController::IsOwn() const
    {
        // An empty place is nobody's: a null entry gives false before its Id is read.
        return SocMapPl && SocMapPl->Id == PlayerModel::Id();
    }

    void SocialMapPlayerController::Show(const MapEntry& player)
    {
        SetActive(player != nullptr);
        // Stored even when null, so that a camp whose player has left doesn't go on answering for
        // him in IsOwn and UnShow.
        SocMapPl = player;
        if (!player)
            return;
        PlayerName->Content = NameOfPlayer(player->Id, player->Name);
        // Being the viewer's own camp comes before being online: the own name stays yellow
        // whatever OnLine says.
        PlayerName->Color = IsOwn() ? Colors::TRYellow : player->OnLine ? Colors::XpGreen : Color::White;
        if (IsOwn())
        {
            PosCamX = MapPlace::Of(*this).X;
            UnShowChatMessagesPlayers();
            Prize->SetActive(false);
            IsPrize = false;
        }
        else
            ShowGift();

        ShowTarget();
        Cp->Content = std::to_string(player->Cp);
        CountCP->Content = std::to_string(player->Cp / 1000);
        // Days of 0 and of 1 both show 1, and 2 shows 2, so a newcomer never reads as zero days.
        TextTime->Content = std::to_string(player->Days == 0 ? 1 : player->Days);
        IcoQuestion->SetActive(!player->ListExchanges.empty());
        // Back to the short form. This also hides the details of a camp that is in focus at the
        // moment, which is why SocialMapUIController::OnSocialMapPlayer calls ShowDetals after
        // Show.
        Gold->SetActive(false);
        TargetRoot->SetActive(false);
        BigCPRoot->SetActive(false);
        CPRoot->SetActive(true);
        ImageArms->Sprite = ImageExt::GetSprite(player->Zvanie);
    }

    void SocialMapPlayerController::ShowGift()
    {
        ShowChatMessagesPlayers();
        const auto& own = SocialMapUIController::PlayerCurrent;
        // Gifts are looked up in the viewer's own entry, by their sender. While that entry isn't
        // there yet, no gift is shown. CheckSelect asks this flag before it tries to take a gift.
        IsPrize =
            own && std::ranges::any_of(own->Gifts, [&](const auto& gift) { return gift->UserFrom == SocMapPl->Id; });
        Prize->SetActive(IsPrize);
    }

    void SocialMapPlayerController::ShowTarget()
    {
        const auto& terra = PlayerModel::I->Terra;
        // Without a terra the picture and the bar keep what they showed before.
        if (!terra)
            return;
        const auto& location = terra->GetLocation();
        ImageIco->Sprite = ImageExt::GetSpriteResult(location.GetTargetGroup());
        // A location without a target would divide by zero, so its bar stays empty. The casts keep
        // the fraction: 5 of 20 gives 0.25, where whole numbers would give 0.
        Target->FillAmount = location.TargetCount == 0 ? 0
                                                       : static_cast<float>(SocMapPl->TargetProgress) /
                                                             static_cast<float>(location.TargetCount);
    }

    // Runs again for the same camp whenever its data or the viewer's goods change, so each step
    // sets its part anew instead of adding to it. Needs a stored player.
    void SocialMapPlayerController::ShowDetals(MenuTrofeyController& trofeys, MenuResourceController& left,
                                               MenuResourceController& right, MenuExchangeController& exchange,
                                               MenuPersonsController& persons, int count)
    {
        // Kept for UpdateSelectTayer, which has to refill the same two panels when another tier is
        // picked.
        MenuResLeft = &left;
        MenuResRight = &right;
        exchange.Show(*this);
        persons.Show(*SocMapPl);
        trofeys.SetActive(!IsOwn());
        if (auto* gold = Gold->GetComponentBelow<Text>(true))
            gold->Content = std::to_string(SocMapPl->Gold);
        Gold->SetActive(true);
        if (IsOwn())
            ShowResourceExchange(left, right);
        else
            trofeys.Show(*this, count);

        // The pool takes a vector of pairs. The picture is chosen by the building, the first of
        // each pair.
        const std::vector<Builds> builds(SocMapPl->Builds.begin(), SocMapPl->Builds.end());
        Bildings.ShowAll(builds, *UIImages::I->ImagePrefab, *UsersRoot,
                         [](const Builds& build, Image& image)
                         {
                             image.TakesTouches = false;
                             image.Sprite = ImageExt::GetSprite(build.first, 0);
                         });
        IcoQuestion->SetActive(false);
        UnShowChatMessagesPlayers();
        TargetRoot->SetActive(true);
        BigCPRoot->SetActive(true);
        CPRoot->SetActive(false);
    }

    // What he has on the left, what there is on the right; besides collections the bonuses that call something down.
    void SocialMapPlayerController::ShowResourceExchange(MenuResourceController& left, MenuResourceController& right)
    {
        const auto& player = *PlayerModel::I->Player;
        // Tier 0, where a view starts, means that none was picked on the left: that panel is then
        // left as it is, while the right one is filled in any case.
        if (SelectLeftTayer != 0)
        {
            std::vector<Ref<AnyItem>> held;
            for (const auto& collection : player.Collections.Collections)
                if (collection.Type().Level == SelectLeftTayer && collection.Count > 0)
                    held.push_back(MakeRef<AnyItem>(collection.Id, collection.Count));
            // These bonuses have no part in the choice of a tier: they are listed at each tier
            // above 0, as long as he has some.
            for (const auto& bonus : player.Bonuses.Bonuses)
                if (bonus.Type().Group == EBonusGroup::Super && bonus.Count > 0)
                    held.push_back(MakeRef<AnyItem>(bonus.Id, bonus.Count));
            left.Show(held, true, false);
        }
        std::vector<Ref<AnyItem>> all;
        // The right side offers kinds of goods, not a stock: each type of the tier comes once with
        // a count of 1, whether the player owns it or not.
        for (const auto& type : PlayerCollectionTypes::Collections())
            if (type.Level == SelectRightTayer)
                all.push_back(MakeRef<AnyItem>(type.Id, 1));
        for (const auto& [id, type] : BonusData::Types())
            if (type.Group == EBonusGroup::Super)
                all.push_back(MakeRef<AnyItem>(id, 1));
        right.Show(all, false, false);
    }

    void SocialMapPlayerController::UpdateSelectTayer(int left, int right)
    {
        SelectLeftTayer = left;
        SelectRightTayer = right;
        // Before the first ShowDetals there are no panels to refill. The tiers are kept all the
        // same, and the next ShowDetals uses them.
        if (MenuResLeft && MenuResRight)
            ShowResourceExchange(*MenuResLeft, *MenuResRight);
    }

    // Undoes what ShowDetals switched on. The panels come first, so that they are also put right
    // in a camp whose player has gone meanwhile.
    void SocialMapPlayerController::UnShow()
    {
        Bildings.Clear();
        Gold->SetActive(false);
        TargetRoot->SetActive(false);
        BigCPRoot->SetActive(false);
        CPRoot->SetActive(true);
        Header->SetActive(true);
        if (!SocMapPl) // he has left
            return;
        IcoQuestion->SetActive(!SocMapPl->ListExchanges.empty());
        IsOwn() ? UnShowChatMessagesPlayers() : ShowChatMessagesPlayers();
    }
}
