/*
 * Lists the heroes under test on the social map, with a countdown in each row. The list is filled
 * when the controller is enabled and again on each event with new tests. Each row keeps its test,
 * and OnFrame rewrites only the remaining time from it.
 */
#include "client/socialmap/informers/InfoSocialMapHeroesController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Times.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialTests.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(InfoSocialMapHeroImageController, InfoSocialMapHeroesController)

    void InfoSocialMapHeroesController::OnEnable()
    {
        Listen(ServerController::Game->OnSocialTests, &InfoSocialMapHeroesController::OnSocialTests);
        const auto& holding = PlayerModel::I->TerraPlayer;
        // Fills the list at once from the model instead of waiting for the next event. If the
        // holding or its social part is missing, null is passed and the rows are hidden.
        OnSocialTests(holding && holding->Social ? holding->Social->SocTests : nullptr);
    }

    void InfoSocialMapHeroesController::OnSocialTests(const Ref<SocialTests>& tests)
    {
        if (!tests)
            return Pool.Hide();
        Pool.ShowAll(tests->ListSocialTest, *Prefab, *Root,
                     [](const auto& test, InfoSocialMapHeroImageController& row) { row.Show(test); });
    }

    void InfoSocialMapHeroImageController::Show(const Ref<SocMapTest>& test)
    {
        test_ = test;
        HeroImage->Sprite = ImageExt::GetSprite(test->Person);
        TypeImage->Sprite = ImageExt::GetSpriteTask(test->Type);
        CountText->Content = std::to_string(test->Progress);
        // A place of 0 or less leaves the text empty.
        PlaceText->Content = test->Place > 0 ? fmt::format("{}: {}", TextResource::Место, test->Place) : "";
        ShowTime();
    }

    void InfoSocialMapHeroImageController::OnFrame()
    {
        if (test_ && second_.Frame())
            ShowTime();
    }

    // Until the end of its last round.
    void InfoSocialMapHeroImageController::ShowTime()
    {
        // The round now running ends at NextRound, so it is taken off: with Time 1 the test ends
        // then, with Time 3 two rounds of RoundSeconds later.
        RoundsText->Content = Times::ToTimeStringHMS(Times::GlobalSecondsFromNow(
            SocialMapUIController::NextRound() + (test_->Time - 1) * SocialMapInfo::RoundSeconds));
    }
}
