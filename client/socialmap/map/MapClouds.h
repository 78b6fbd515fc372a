#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Two clouds that drift over the social map for ever, each time a little higher or lower.
    struct SocialMapCloudController : Component
    {
        Required<Object> cloudPrefab, clone;
        int offset = 400; // of the second one, up and back
        float xStart = -4053, xEnd = 3964;

        FIELDS_AFTER(Component, cloudPrefab, clone, offset, xStart, xEnd)

        float posX = 0, posY = 0, posZ = 0;
        float delY = 0, delZ = 0;

        void OnStart() override;
        void OnFrame() override;

    private:
        void BeginPass();
        static void Put(Object& cloud, Vector3 place);
    };

    // A cloud of the planet's map that says what the next league asks. Its marks rise with what the player has of that;
    // both at the top, and he may change.
    struct MapCloudController : Component
    {
        Required<Text> NextLeagueText;
        Link<Image> CloudImage;
        Link<Transform> LevelMark, CitizensMark;
        float Height = 0; // over which they rise

        FIELDS_AFTER(Component, NextLeagueText, CloudImage, LevelMark, CitizensMark, Height)

        void OnStart() override;
    };
}
