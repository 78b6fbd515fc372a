/*
 * Maps a kind of rating to the function that reads its value, and a kind of message to the key of
 * its readers. GetOrder only picks a function; the caller runs it on each PlaCha. GetReciver reads
 * the key from the player at once.
 */
#include "common/util/ProfileLookups.h"

#include "common/player/Player.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EZvanie.h"
#include "common/protocol/people/EMessageType.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/terra/Location.h"
#include "common/util/CLog.h"

namespace Trelvane::Common::EnumsExtensions
{
    namespace
    {
        // The field is a template argument, so each instance is a plain function without state and
        // fits the RatingOrder pointer.
        template <RatingParametr PlayerRating::* Parametr>
        RatingParametr OfPlayer(const PlaCha& pair)
        {
            return pair.Player->Rating.*Parametr;
        }

        // Place carries the Brigad value here, not a place in a rating.
        RatingParametr Rank(const PlaCha& pair)
        {
            return {.Value = ToNumber(pair.GetZvanie()), .Place = pair.Player->Rating.Brigad.Value};
        }

        RatingParametr Trophies(const PlaCha& pair)
        {
            return {.Value = pair.Player->Currencies.GetMoney(ECurrency::Trofey)};
        }

        RatingParametr CombatPotential(const PlaCha& pair)
        {
            // The pair may come without a character, which then counts as a default
            // RatingParametr.
            return pair.Character ? pair.Character->Rating.CpLocation : RatingParametr();
        }
    }

    RatingOrder GetOrder(ERatingOrder order)
    {
        switch (order)
        {
        case ERatingOrder::Main: return &OfPlayer<&PlayerRating::Main>;
        case ERatingOrder::Save: return &OfPlayer<&PlayerRating::Save>;
        case ERatingOrder::Explore: return &OfPlayer<&PlayerRating::Explore>;
        case ERatingOrder::Time:
        case ERatingOrder::TimeAlly:
        case ERatingOrder::TimeEnemy:
        case ERatingOrder::Day: return &OfPlayer<&PlayerRating::Days>;
        case ERatingOrder::Zvanie:
        case ERatingOrder::TitanSosedy:
        case ERatingOrder::TitanBuild: return &Rank;
        case ERatingOrder::Social: return &Trophies;
        // Any kind not listed above, a newly added one included, is ordered by combat potential.
        default: return &CombatPotential;
        }
    }

    std::string GetReciver(EMessageType type, const Player& player)
    {
        switch (type)
        {
        case EMessageType::World: return "W";
        // The parent of the player's location, so the sublocations under one parent share a key.
        case EMessageType::Location: return NameOf(player.GetLocation().Parent);
        case EMessageType::SubLocation: return NameOf(player.Location);
        case EMessageType::Sosedy:
        case EMessageType::Korpus: return player.SocialMap;
        case EMessageType::Brigada: return player.Brigada;
        case EMessageType::Private:
        // These kinds get no key of their own here: the call is logged and the player's own id is
        // returned.
        case EMessageType::System: CLog::Error("GetReciver for " + NameOf(type)); return player._id;
        default: CLog::Error("Not implemented reciver: " + NameOf(type)); return player._id;
        }
    }
}
