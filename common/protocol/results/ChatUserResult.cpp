/*
 * Builds the rows that stand for players and parties in lists. The constructors that take a player
 * pass through Init, which fills in identity and hero or, for a missing player, placeholder texts;
 * the rating is added after that. Result has no fixed meaning: it can be a rated value, a party's
 * CP or its time, depending on the constructor.
 */
#include "common/protocol/results/ChatUserResult.h"

#include "base/Records.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/player/Player.h"
#include "common/player/progress/League.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Common
{
    RECORDS(ChatUserResult, PartyUserResult, UserListQuery, UserListResult)

    ChatUserResult::ChatUserResult(Common::Player* player)
    {
        // The player is tested here because the current character is read from him before Init can
        // look.
        Init(player, player ? player->GetCurrentCharacter().get() : nullptr);
    }

    ChatUserResult::ChatUserResult(Common::Player* player,
                                   const std::function<RatingParametr(const Player&)>& selectRating)
        : ChatUserResult(player)
    {
        // selectRating takes a reference, so it is called only for a player who exists. Otherwise
        // Rating and Result stay 0.
        if (player)
            SetRating(selectRating(*player));
    }

    // In force: lists by gifts hold the trophies that somebody has, and his place.
    ChatUserResult::ChatUserResult(Common::Player* player, int recive, int send) : ChatUserResult(player)
    {
        // Set even when the player is null, unlike the ratings from selectRating.
        Result = recive;
        Rating = send;
    }

    ChatUserResult::ChatUserResult(const PlaCha& pc, const std::function<RatingParametr(const PlaCha&)>& selectRating)
    {
        // The hero comes from the pair and need not be the player's current one.
        Init(pc.Player, pc.Character.get());
        if (pc.Player)
            SetRating(selectRating(pc));
    }

    ChatUserResult::ChatUserResult(const OperationParty& enemy) : Result(enemy.GetCp()), Online(true)
    {
        // A party without a leader keeps its CP and online mark, but has no name, level or hero.
        if (!enemy.Lider)
            return;
        HeroName = TextLocalExt::Name(enemy.Lider->Id);
        Level = enemy.Lider->Lvl;
        Hero = enemy.Lider->Id;
    }

    void ChatUserResult::Init(Player* player, const Character* character)
    {
        // Id stays empty and Online false in such a row.
        if (!player)
        {
            HeroName = TextResource::Незнакомец;
            Login = TextResource::АккаунтНеНайден;
            return;
        }
        Id = player->_id;
        Online = player->Account.Online;
        Zvanie = player->GetZvanie();
        if (character)
            Init(*character);
        // The nickname is held back only when a hero is given and hides it. With no hero it is
        // shown, and HeroName stays empty.
        if (!character || !character->IsHide)
            Login = player->Account.NickName;
    }

    void ChatUserResult::Init(const Character& c)
    {
        HeroName = c.Name;
        Hero = c.HeroType;
        Level = c.Level;
    }

    void ChatUserResult::SetRating(const RatingParametr& rating)
    {
        Result = rating.Value;
        Rating = rating.Place;
    }

    std::string ChatUserResult::LevelString(const League& league) const
    {
        // With a limit of 40, level 40 reads "40" and level 43 reads "40(43)".
        return Level <= league.MaxLevel() ? std::to_string(Level) : fmt::format("{0}({1})", league.MaxLevel(), Level);
    }

    std::string ChatUserResult::ToString() const
    {
        return fmt::format("Player: {0}/{1} CP: {2}", HeroName, Login, Result);
    }

    PartyUserResult::PartyUserResult(Player* player, const Ref<OperationParty>& party)
    {
        // The party must not be null; its leader may be.
        const auto& lider = party->Lider;
        // Only a leader with a named hero is looked up among the player's characters. For others
        // Init gets no character.
        const bool isHero = player && lider && lider->Hero && !lider->Hero->HeroName.empty();
        Init(player, isHero ? player->GetCharacterByName(lider->Hero->HeroName).get() : nullptr);
        // Must follow Init, which sets Hero from the character and would overwrite the leader's
        // id.
        Hero = lider ? lider->Id : EMob::No;
        if (party->IsInEncounter())
        {
            Result = party->GetCp();
            Party = party;
        }
        else
        {
            // Outside an encounter Party stays null and Result holds the time instead of CP.
            Result = party->Time;
            // Going from point 4 to 5 is Up, from 5 to 4 Down. Equal points count as Down.
            Spec = party->Next <= party->Prev ? ESpecInfo::Down : ESpecInfo::Up;
        }
    }

    std::string UserListResult::ToString() const
    {
        std::string text;
        // The comma goes before each row but the first. With no rows the text is the group's name
        // and a colon.
        for (const auto& player : Players)
            text += (text.empty() ? "" : ", ") + player->ToString();
        return NameOf(Group) + ": " + text;
    }
}
