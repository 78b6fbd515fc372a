#include "client/toolkit/looks/Colors.h"

#include <algorithm>

#include "client/core/player/PlayerModel.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/EHeroState.h"
#include "common/protocol/EFraction.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/EFriend.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/TerraBoss.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr size_t LongestSystemName = 9; // players' ids are longer

        // The reference leads into the model while there is one, so use it within a call and don't
        // keep it. The empty list is static because a local one would be gone on return.
        const FriendList& Friends()
        {
            static const FriendList nobody;
            return PlayerModel::I ? PlayerModel::I->Friends : nobody;
        }

        bool IsNeighbour(std::string_view userId)
        {
            // The end belongs to the same list as the search only because both calls of Friends
            // give the same one; the model must not change between them.
            return std::ranges::find(Friends().Sosedy, userId) != Friends().Sosedy.end();
        }
    }

    Color Colors::GetChanceColor(float chance)
    {
        // The limits belong to the better colour: 0.05 is red, 0.1 already yellow, 0.2 yellow and
        // 0.3 already green.
        if (chance < 0.1F)
            return Color::Red;
        return chance < 0.3F ? Color::Yellow : Color::Green;
    }

    Color Colors::GetChanceTextColor(float chance)
    {
        constexpr float lighter = 0.3F; // letters in pure red are hard to read

        // Goes three tenths of the way to white, so a red of (1, 0, 0) becomes (1, 0.3, 0.3).
        return Color::Lerp(GetChanceColor(chance), Color::White, lighter);
    }

    Color Colors::GetColor(EFraction f)
    {
        // Any fraction but the player's counts as an enemy here, a neutral one too.
        return f == EFraction::Player ? Color::Green : EnemyHealth;
    }

    Color Colors::GetColor(EHeroState c)
    {
        switch (c)
        {
        case EHeroState::Free: return Color::White;
        case EHeroState::Selected: return Color::Red;
        case EHeroState::Operation: return Color::Gray;
        default: return Color::Black;
        }
    }

    Color Colors::GetColor(EFriendState c)
    {
        switch (c)
        {
        // NeedApprove looks like a friend here, while the overload for chat messages takes Friend
        // alone.
        case EFriendState::NeedApprove:
        case EFriendState::Friend: return FriendColor;
        case EFriendState::WaitApprove: return {0.8F, 0.8F, 0.8F, 1};
        default: return {0.03F, 0.27F, 0.56F, 1};
        }
    }

    Color Colors::GetColor(std::string_view userId)
    {
        // The first match wins: a referral who is also a neighbour stays yellow, and the state of
        // friendship counts only for those who are neither.
        if (FriendListExt::HasReferall(Friends().Referrals, userId))
            return TRYellow;
        return IsNeighbour(userId) ? SosedColor : GetColor(FriendListExt::GetFriendState(Friends().Friends, userId));
    }

    Color Colors::GetColor(const ChatMessage& message)
    {
        const auto& sender = message.OwnerId;
        // A sender of 1 to 9 characters is the system, one of 10 goes on to the lists. An empty id
        // is kept out of this, or a message without a sender would look like the system's.
        if (!sender.empty() && sender.size() <= LongestSystemName)
            return SystemColor;
        // Neighbours come before friends, as in the overload by id, but referrals get no colour of
        // their own in the chat.
        if (IsNeighbour(sender))
            return SosedColor;
        const bool isFriend = FriendListExt::GetFriendState(Friends().Friends, sender) == EFriendState::Friend;
        return isFriend ? FriendColor : Color::White;
    }

    Color Colors::GetColor(const ChatUserResult& cur)
    {
        const auto* model = PlayerModel::I.Get();
        // Until the player is loaded nobody can be recognised as him, so everyone is coloured by
        // id. This also guards the reads of the player below.
        if (!model || !model->Player || cur.Id != model->Player->_id)
            return GetColor(std::string_view(cur.Id));
        // The same player under the name of another hero, or with no hero chosen yet, gets a
        // paler, partly transparent green; the full dark one is left to the current hero.
        if (!model->Character || cur.HeroName != model->Character->Name)
            return {0.3F, 0.8F, 0.6F, 0.7F};
        return {0, 0.5F, 0, 1};
    }

    Color Colors::GetColor(const TerraBoss& b)
    {
        return GetColor(b.Id);
    }

    Color Colors::GetColor(EMob id)
    {
        // A boss added to the enumeration stays white, like an ordinary mob, until it gets a case
        // here.
        switch (id)
        {
        case EMob::BossCyborg: return {0, 0.9F, 1, 1};
        case EMob::BossBaron: return {0, 1, 0.1F, 1};
        case EMob::BossIroncon: return {0.8F, 0.5F, 1, 1};
        case EMob::BossPirat: return {1, 1, 0, 1};
        case EMob::BossHedgehopper: return {0.7F, 1, 0, 1};
        case EMob::BossKingBarb:
        case EMob::BossKingBarbDog: return {0.5F, 1, 0, 1};
        case EMob::BossRageEater: return {1, 0.2F, 0, 1};
        case EMob::BossTemplar: return {1, 0.7F, 0, 1};
        case EMob::BossCleanConductor: return {0.7F, 0.5F, 0.5F, 1};
        case EMob::DemonBoss: return Color::Magenta;
        default: return Color::White;
        }
    }

    Color Colors::GetColor(EEnergy e)
    {
        switch (e)
        {
        case EEnergy::Fire: return Color::Red;
        case EEnergy::Ice: return Color::Blue;
        case EEnergy::Electro: return Color::Yellow;
        // White at a tenth of its opacity, so an energy without a case hardly tints what it is
        // laid on.
        default: return NearTransparent;
        }
    }

    Color Colors::GetColor(ELocationGroup e)
    {
        using enum ELocationGroup;
        switch (e)
        {
        case Base:
        case League:
        case Boss: return Color::Black;
        case Map: return Color::Blue;
        case Chapter: return Color::Yellow;
        case SpecSoft:
        case SpecChaos: return Color::Cyan;
        case PlayersBase:
        case BossesBase: return {0, 0, 0.7F, 1};
        default: return Color::Red;
        }
    }

    Color Colors::GetColor(ERarety e)
    {
        switch (e)
        {
        case ERarety::Rare: return RareColor;
        case ERarety::Epic: return EpicColor;
        case ERarety::Legend: return LegendColor;
        default: return Color::White;
        }
    }

    Color Colors::GetColorArt(ERarety e)
    {
        // The default is a dark blue as transparent as the others, not the opaque white of
        // GetColor: this one lies behind the art.
        switch (e)
        {
        case ERarety::Rare: return RareColorArt;
        case ERarety::Epic: return EpicColorArt;
        case ERarety::Legend: return LegendColorArt;
        default: return RegularColorArt;
        }
    }

    Color Colors::GetClassColor(EHeroClass c)
    {
        using enum EHeroClass;
        switch (c)
        {
        case None: return Color::Black;
        case Warlok:
        case Warlord:
        case Master: return Color::Red;
        case Shadow:
        case Warrior:
        case Titan: return Color::Yellow;
        case Leader:
        case Immortal:
        case Catcher: return Color::Green;
        case Guard:
        case Hero:
        case Hunter: return Color::Blue;
        case Mag:
        case Stalker: return Color::FromBytes(173, 100, 244);
        case Construct:
        case Cyborg: return Color::FromBytes(255, 64, 65);
        case Gravitor:
        case Mentalist: return Color::FromBytes(255, 237, 135);
        case Leviafan:
        case Mutant: return Color::FromBytes(124, 207, 255);
        case Kaster:
        case Haker: return Color::FromBytes(149, 255, 137);
        case Jin:
        case Paladin: return Color::FromBytes(252, 186, 115);
        case Lord: return Color::FromBytes(187, 138, 174);
        case Resident: return Color::FromBytes(237, 155, 155);
        case Legat: return Color::FromBytes(7, 186, 203);
        case Flash: return Color::FromBytes(189, 29, 255);
        case Prophet: return Color::FromBytes(61, 201, 120);
        case Attendant: return Color::FromBytes(255, 120, 67);
        // A class that the enumeration knows but no case names is purple; a number outside it is
        // white. None never comes this far, as it is black above.
        default: return IsMember(c) ? Purple : Color::White;
        }
    }
}
