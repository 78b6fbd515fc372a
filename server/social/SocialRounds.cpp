// The rounds of the social maps, by the clock.

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/map/SocialMapSample.h"
#include "server/RequestTable.h"
#include "server/SoundProfile.h"
#include "server/social/SocialPlace.h"
#include "server/social/SocialTests.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // A map whose round fails is off the list already: it tries again with the next one.
        std::string TakeDue(World& world)
        {
            auto id = world.SocialMaps.Due();
            if (!id.empty())
                world.SocialMaps.SetPlayed(id);
            return id;
        }

        std::string TakeUnseen(World& world)
        {
            return world.SocialMaps.TakeUnseen();
        }

        Outcome ShowLatest(Request& request, const std::string& id)
        {
            if (const auto stored = request.In().SocialMaps.Get(id))
                ShowSocialMap(request, *stored->Peek());
            return Done;
        }

        // An earlier server's maps may hold parts that changed hands in the middle of a load.
        void FreeStuckParts(Request& request, const SocialMapPlayers& group)
        {
            bool isStuck = false;
            for (const auto& player : group.Players)
                if (const auto part = group.Titan && !SocialMapSample::IsNeighbour(player->Id)
                                          ? group.Titan->GetPart(player->Id)
                                          : nullptr)
                    isStuck |= BeginAtWholeLoad(*part);
            if (!isStuck)
                return;
            ShowTitan(request, group);
            TellMembers(request, group);
        }
    }

    Outcome PlaySocialRound(Request& request, const std::string& id)
    {
        const auto stored = request.In().SocialMaps.Get(id);
        if (!stored)
            return Done;
        LetGoneLeave(request, id);
        auto& map = stored->Edit();
        MoveGifts(map);
        for (const auto& group : map.Players)
            FreeStuckParts(request, *group);
        for (const auto& player : map.GetAllPlayers())
            if (const auto profile =
                    SocialMapSample::IsNeighbour(player->Id) ? nullptr : FindSound(request, player->Id))
                RefreshEntry(request, *profile, *player);
        TakeTestProgress(request, map);
        for (const auto& gain : SocialRound::Play(map, SocialRound::NumberOf(Times::Now)))
            if (const auto winner = FindSound(request, gain.PlayerId);
                winner && gain.Item.Type == EVictoryPrizeType::Collection)
            {
                winner->Player->Collections.AddCollection(gain.Item.GetCollection(), gain.Item.Count, true);
                request.Tell(winner->Id(), EventCode::Collections, winner->Player.Read().Collections);
            }
            else if (winner)
            {
                winner->Player->Bonuses.Add(gain.Item.GetBonus(), gain.Item.Count);
                request.Tell(winner->Id(), EventCode::Bonuses, winner->Player.Read().Bonuses);
            }
        for (const auto& player : map.GetAllPlayers())
            if (const auto profile =
                    SocialMapSample::IsNeighbour(player->Id) ? nullptr : FindSound(request, player->Id))
                SendSocialTests(request, *profile);
        ShowSocialMap(request, map);
        return Done;
    }

    void AddSocialRounds(RequestTable& table)
    {
        table.SharedChore("the round of a social map", &TakeDue, &PlaySocialRound);
        table.SharedChore("showing a social map", &TakeUnseen, &ShowLatest);
    }
}
