/*
 * Runs a window of five pages. A page button calls Show, which records the page in Order, lays out
 * the panel and asks the server for what the page needs; the answers come back as the events that
 * OnEnable listens to. Order decides whether a user list or a titan is drawn, so it must be set
 * before the requests go out. The last titan is kept in _titan, so that news of the player's own
 * part can be merged into it.
 */
#include "client/socialmap/titan/TitanRatingController.h"

#include <cmath>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/UIController.h"
#include "common/player/TimeToDate.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/TitanPart.h"
#include "common/social/requests/TitanCommand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(TitanRatingController)

    void TitanRatingController::OnWake()
    {
        // The handler keeps its own copy of the page, as the array from Pages is gone once the
        // loop ends.
        for (const auto& [button, page] : Pages())
            SceneComponentsExt::SetOnClick(*button, [this, page] { Show(page); });
        SceneComponentsExt::SetOnClick(*CloseButton, [this] { SetActive(false); });
    }

    // The one table of buttons and pages: OnWake binds the clicks from it and Show marks the open
    // page. The 5 in the type must grow with it.
    std::array<std::pair<Button*, ERatingOrder>, 5> TitanRatingController::Pages() const
    {
        return {{{&*ShowSosedyButton, ERatingOrder::TitanSosedy},
                 {&*ShowBrigadyButton, ERatingOrder::TitanBrigady},
                 {&*ShowBuildButton, ERatingOrder::TitanBuild},
                 {&*EditButton, ERatingOrder::Social},
                 {&*InfoButton, ERatingOrder::None}}};
    }

    // Nothing of the map can be chosen behind the window.
    void TitanRatingController::OnEnable()
    {
        auto& game = *ServerController::Game;
        Listen(game.OnUserListEvent, &TitanRatingController::ShowUserList);
        Listen(game.OnSocialBrigads, &TitanRatingController::ShowBrigads);
        Listen(game.OnTitan, &TitanRatingController::ShowTitan);
        Listen(game.OnSocial, &TitanRatingController::ShowOwnPart);
        Listen(game.OnSocialMap,
               [this](const Ref<SocialMapInfo>&)
               {
                   if (Order == ERatingOrder::TitanSosedy || Order == ERatingOrder::TitanBrigady)
                       AskForUsers();
               });
        if (const auto map = SocialMapUIController::I)
            map->Cover(true);
        UIController::I->SetStatusFastAndSend(ESubScreen::SocialMapTitan);
    }

    // Lifts the cover that OnEnable laid on the map. The two calls have to stay paired, or the map
    // stays covered.
    void TitanRatingController::OnDisable()
    {
        if (const auto map = SocialMapUIController::I)
            map->Cover(false);
        if (UIController::I && UIController::I->ActiveUI() == EScreen::OuterUI) // else the map goes with its land
            UIController::I->SetStatusFast(ESubScreen::SocialMap);
    }

    std::string TitanRatingController::TitleOf(ERatingOrder order) const
    {
        switch (order)
        {
        case ERatingOrder::None: return TextResource::Информация;
        case ERatingOrder::Social: return TextResource::НастройкиБригады;
        case ERatingOrder::TitanBuild: return TextResource::СтройкаЕгеря;
        default: return TextLocalExt::GetText(order);
        }
    }

    void TitanRatingController::Show(ERatingOrder order)
    {
        constexpr float wide = 1800, narrow = 760, seconds = 0.7F;
        SetActive(true);
        Order = order;
        const bool isBuild = order == ERatingOrder::TitanBuild;
        const bool isList = order == ERatingOrder::TitanSosedy || order == ERatingOrder::TitanBrigady;
        InfoList->GetObject().Parent()->SetActive(order == ERatingOrder::None); // with its bar
        if (order == ERatingOrder::None)
            InfoList->Show({EHelp::SocRating, EHelp::SocReward, EHelp::SocTitles, EHelp::SocTitan, EHelp::SocMonsters});
        UserRoot->Parent()->SetActive(isList);
        Titan->SetActive(isBuild);
        BrigadaEdit->SetActive(order == ERatingOrder::Social);
        // Stays hidden until ShowTitan finds that the player may end the building.
        StartBuildButton->SetActive(false);
        TitanProgress->FillAmount = 0; // until the server has answered
        for (const auto& [button, page] : Pages())
            button->SetSelected(page == order);
        SetSize(isBuild || order == ERatingOrder::None ? wide : narrow, seconds);
        const int left = isList ? TimeToDate::RatingWeek.GetTimeToRatingFinish() : 0; // none on the day that ends it
        SetTitle(TitleOf(order), left > 0 ? Times::ToTimeStringDHM(left) : "");
        // Titan and builders are two requests; TitanController waits for both, whichever is
        // answered first.
        if (isBuild)
            ServerController::Game->SendSocialTitan(ETitanCommand::Get, 0);
        if (isBuild || isList)
            AskForUsers();
    }

    void TitanRatingController::AskForUsers() const
    {
        constexpr int rows = 15;
        UserListQuery query;
        query.Count = rows;
        // ShowUserList compares the Group of an answer with the open page, so the page goes out as
        // the group too.
        query.Group = query.Order = Order;
        ServerController::Game->SendGetUserList(query);
    }

    // Animates the panel to the wanted width, cut to the canvas less 40. On a canvas of 1280 by
    // 720 the room is 1240, so 1800 becomes 1240 and 760 stays; on one of 720 by 1280 both become
    // 680. Without a canvas the wanted width is used as it is.
    void TitanRatingController::SetSize(float x, float time)
    {
        constexpr float margins = 40;
        const auto* canvas = ThisRect->Canvas();
        const float room = canvas ? canvas->Width() - margins : x;
        const bool isUpright = canvas && canvas->Width() < canvas->Height(); // every page needs all of it there
        // A quick change of page would otherwise leave two tweens pulling at the same width.
        widening_.Kill();
        widening_ = Tweens::Resize(*ThisRect, EAxis::X, isUpright ? room : std::min(x, room), time);
        if (Order != ERatingOrder::TitanBuild)
            return;
        // Rows and lines are out of sight while the width changes, and return after the same time.
        Titan->ShowUsers(false);
        Delay(time, [this] { Titan->ShowUsers(true); });
    }

    void TitanRatingController::SetTitle(const std::string& title, const std::string& timer)
    {
        constexpr float seconds = 1;
        Tweens::Type(*TitleText, title, seconds);
        TimerText->Content = timer;
    }

    void TitanRatingController::ShowUserList(const UserListResult& users)
    {
        if (users.Group != Order) // another list that was asked for meanwhile
            return;
        if (Order == ERatingOrder::TitanBuild)
            return Titan->Show(users);
        // Both pools fill UserRoot, so the other kind of rows has to go first.
        Brigads.Hide();
        Users.ShowAll(users.Players, *UserPrefab, *UserRoot,
                      [place = 1](const Ref<ChatUserResult>& user, SocialRatingUserItemController& row) mutable
                      { row.Show(user, place++); });
        TitanProgress->FillAmount = 0;
    }

    void TitanRatingController::ShowBrigads(const std::vector<SocialMapBrigada>& brigads)
    {
        Users.Hide();
        Brigads.ShowAll(brigads, *BrigadsPrefab, *UserRoot,
                        [place = 1](const SocialMapBrigada& brigada, SocialMapBrigadaItemController& row) mutable
                        { row.Show(brigada, place++); });
        TitanProgress->FillAmount = 0;
    }

    // Stores the titan and hands it on whatever page is open; only the titan page goes on to
    // progress and button.
    void TitanRatingController::ShowTitan(const Common::Titan& titan)
    {
        constexpr float enough = 0.5F;
        _titan = titan;
        const bool isShown = Order == ERatingOrder::TitanBuild && titan.Id != ETitan::None;
        Titan->SetActive(isShown);
        StartBuildButton->SetActive(false);
        Titan->Show(titan);
        if (!isShown)
            return;
        // Titan got the new data just above, which this test needs. The list that comes back goes
        // to Titan->Show and not through here, so asking can't loop.
        if (Titan->HasNewBuilder())
            AskForUsers();
        const float progress = titan.GetProgress();
        TitanProgress->FillAmount = progress;
        const auto& holding = PlayerModel::I->TerraPlayer;
        // Only the leader may end the building, and only past half: 0.5 is not enough, 0.51 is.
        const bool canFinish =
            progress > enough && holding && holding->Social && holding->Social->Role == EBrigadMember::Lider;
        const auto readiness = TextResource::Готовность + " " + std::to_string(ToIntTruncated(progress * 100)) + "%";
        if (!canFinish)
        {
            TimerText->Content = readiness;
            return;
        }
        StartBuildButton->SetActive(true);
        StartBuildButton->IsInteractable = true;
        StartBuildText->Content = TextResource::ЗавершитьСтроительствоЕгеря + "\n(" + readiness + ")";
        SceneComponentsExt::SetOnClick(*StartBuildButton,
                                       [this]
                                       {
                                           // One tap sends one request; the next ShowTitan that
                                           // allows it enables the button again.
                                           StartBuildButton->IsInteractable = false;
                                           ServerController::Game->SendSocialTitan(ETitanCommand::StopBuild, 1);
                                       });
    }

    void TitanRatingController::ShowOwnPart()
    {
        const auto& holding = PlayerModel::I->TerraPlayer;
        const auto own = holding && holding->Social ? holding->Social->TitanPart : nullptr;
        // Need is what tells the parts apart, and without a stored titan there is nothing to merge
        // into.
        if (!own || !own->Need || !_titan)
            return;
        // Stored parts are matched by the SubType of their Need, which is read without a test, so
        // each must have one.
        for (auto& part : _titan->Parts)
            if (part->Need->SubType == own->Need->SubType)
                part = own;
        // ShowTitan assigns its argument to _titan, here the very same object, so copying a Titan
        // onto itself must leave it whole.
        ShowTitan(*_titan);
    }
}
