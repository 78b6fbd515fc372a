/*
 * Drifts a pair of clouds across the social map, and shows on a cloud of the planet's map what the
 * next league needs. OnStart puts the pair at a random point of their way and BeginPass draws the
 * heights; OnFrame moves them on and starts a new pass beyond xEnd. MapPlace takes each map point
 * from there to the screen. The league cloud reads the player's data once, in OnStart, and either
 * hides itself or sets its text and marks.
 */
#include "client/socialmap/map/MapClouds.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/map/MapPlace.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/texts/TextResource.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapCloudController, MapCloudController)

    void SocialMapCloudController::Put(Object& cloud, Vector3 place)
    {
        cloud.GetOrAddComponent<MapPlace>().Put(place);
    }

    void SocialMapCloudController::OnStart()
    {
        posX = Lerp(xStart, xEnd, Chance::Source().NextDouble());
        BeginPass();
    }

    // OnFrame needs both heights, so this runs before the first frame. Draws of 100 and 50 give
    // height -400, delZ 0 and delY -250.
    void SocialMapCloudController::BeginPass()
    {
        auto& chance = Chance::Source();
        const auto height = static_cast<float>(chance.Next(400) - 500);
        delZ = height + 400;
        delY = height + 100 + static_cast<float>(chance.Next(200));
    }

    void SocialMapCloudController::OnFrame()
    {
        posX += 1;
        // A shallow parabola: it sinks until posX is about -1832 and climbs from there, reaching
        // 93.3 at posX 1000.
        const float rise = 0.0733F * posX + 0.00002F * posX * posX;
        posY = delY + rise - 375.45F;
        posZ = delZ + rise + 12.548F;
        const auto above = static_cast<float>(offset);
        Put(*cloudPrefab, {posX, posY, posZ});
        Put(*clone, {posX, posY + above, posZ + above});
        if (posX <= xEnd)
            return;
        posX = xStart;
        BeginPass();
    }

    void MapCloudController::OnStart()
    {
        // In the lobby no map is loaded: the hero's own league counts.
        const auto& hero = PlayerModel::I->Character;
        // The row of the next league. With 10 rows, League 7 shows row 8 and League 8 hides the
        // cloud; no hero hides it too, so hero is set below.
        const auto league = hero ? static_cast<size_t>(hero->League + 1) : LeagueData::All().size();
        if (league + 1 >= LeagueData::All().size())
            return SetActive(false); // there is none above: nobody reaches the last row
        const auto& next = LeagueData::All()[league];
        NextLeagueText->Content =
            fmt::format("{0} {1}:\n", TextResource::Лига, next.Number) +
            fmt::format("{0} {1} {2}\n", TextResource::требуется, next.NeededLevel, TextResource::Level) +
            fmt::format("{0} {1} {2}", TextResource::и, next.NeededCitizensCount, TextResource::выживших);
        const auto raise = [this](const Link<Transform>& mark, int has, int needed)
        {
            // 3 of 12 with a Height of 200 lifts the mark to 50. A need of 0 counts as 1, against
            // division by zero.
            const float part = std::min(1.0F, static_cast<float>(has) / static_cast<float>(std::max(needed, 1)));
            if (mark)
                mark->SetLocalPosition({mark->LocalPosition().X, part * Height, 0});
        };
        raise(LevelMark, hero->Level, next.NeededLevel);
        raise(CitizensMark, PlayerModel::I->Player->Results.TotalCitizensCount, next.NeededCitizensCount);
    }
}
