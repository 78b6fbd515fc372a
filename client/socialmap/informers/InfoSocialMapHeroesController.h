/*
 * Declares a list of heroes under test and its row. The list passes each test to a row through
 * Show, and the row then counts its time down by itself.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct SocMapTest;
    struct SocialTests;
}

namespace Trelvane::Client
{
    // A hero who is tested in a building of the social map, on the world's screen.
    struct InfoSocialMapHeroImageController : Component
    {
        Required<Image> HeroImage, TypeImage;
        Required<Text> RoundsText, CountText, PlaceText;

        FIELDS_AFTER(Component, HeroImage, TypeImage, RoundsText, CountText, PlaceText)

        void Show(const Ref<SocMapTest>& test);
        // Needs a test: Show sets it first, and OnFrame checks for it.
        void ShowTime();

        void OnFrame() override;

    private:
        // Null until the first Show.
        Ref<SocMapTest> test_;
        FrameSkiper second_{1};
    };

    // Keeps the rows in step with the player's social tests; null tests hide them all.
    struct InfoSocialMapHeroesController : Component
    {
        PoolInstancer<Ref<SocMapTest>, InfoSocialMapHeroImageController> Pool;
        Required<InfoSocialMapHeroImageController> Prefab;
        Required<Object> Root;

        FIELDS_AFTER(Component, Prefab, Root)

        void OnSocialTests(const Ref<SocialTests>& tests);

        void OnEnable() override;
    };
}
