// What players do on the social map.

#include "common/equipment/BaseArmor.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/goods/Workshop.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/Trofeer.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/social/Gifts.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialPacks.h"
#include "common/social/SocialTests.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/actions/SocialMoves.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/actions/SocialTrade.h"
#include "common/social/actions/SocialWork.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapSample.h"
#include "common/social/requests/BiomResearchCommand.h"
#include "common/social/requests/ResourceExchangeCommand.h"
#include "common/social/requests/RewardCommand.h"
#include "common/social/requests/SocialGiftCommand.h"
#include "common/social/requests/SocialMapBuildingExchangeCommand.h"
#include "common/social/requests/SocialMapCommand.h"
#include "common/social/requests/SocialMapRequest.h"
#include "common/social/requests/SocialMapTaskCommand.h"
#include "common/social/requests/TitanCommand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/StringExtensions.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/maps/Deeds.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Told.h"
#include "server/social/SocialPlace.h"
#include "server/social/SocialTests.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Shared by the handlers that need a place on a map, so that they all answer alike when
        // FindSocialPlace or ActOnSocialMap finds none.
        const Outcome NoPlace = Failed("the player is on no social map");

        // All goods that anything here may cost or bring.
        void SendGoods(Request& request, Profile& player)
        {
            // Whole lists go out, not differences, so a caller need not know what an action
            // touched. It must be called after the change, since it reads the goods as they are
            // now.
            const auto& goods = player.Player.Read();
            request.Tell(player.Id(), EventCode::Currency, goods.Currencies);
            request.Tell(player.Id(), EventCode::Collections, goods.Collections);
            request.Tell(player.Id(), EventCode::Bonuses, goods.Bonuses);
            // Allies belong to the land, so they are read only for a player who has one.
            if (player.Map->Exists())
                request.Tell(player.Id(), EventCode::Allies, player.Map->ReadHolding().Allies);
        }

        // A deed on the map: when it is refused, nothing has changed.
        template <class Action>
        Outcome Act(Request& request, Action action)
        {
            // The common path of the deeds here: it finds the asker's actor, runs the action on
            // it, then recounts, sends his goods and shows the map. The action gets its command by
            // capture and answers with a Refusal, which is empty when the deed is done. Whatever
            // else a handler wants to send or give comes after Act has returned Done.
            auto who = ActOnSocialMap(request, request.Me());
            if (!who)
                return NoPlace;
            // Nothing here undoes a half-done action, so an action has to make its checks before
            // its first change. The refusal's text becomes the answer, and neither goods nor map
            // are sent.
            if (const Refusal refusal = action(*who))
                return Failed(refusal->Text);
            // Counted before the map is shown, so that the map goes out with the new numbers of
            // the brigades.
            SocialRound::CountBrigades(who->Map);
            SendGoods(request, request.Me()); // the map is drawn with what he has then
            ShowSocialMap(request, who->Map);
            return Done;
        }

        // Opens the map for the asker: his own entry is brought up to date, the others only get
        // their online mark, and from then on he counts as a watcher of this map.
        Outcome ShowMap(Request& request, const SocialMapRequest&)
        {
            const auto place = FindSocialPlace(request, request.Me());
            if (!place)
                return NoPlace;
            // Taken for editing although he only looks, because his entry and the online marks are
            // written into the stored map.
            auto& map = place->Stored->Edit();
            RefreshEntry(request, request.Me(), *place->Me);
            for (const auto& player : map.GetAllPlayers()) // the rest of their entries comes with the rounds
                if (!SocialMapSample::IsNeighbour(player->Id))
                    player->OnLine = request.In().Online.contains(player->Id);
            // PlaySocialRound asks for this mark: a watcher gets the whole map after a round,
            // while a player who does not watch is sent only his own entry.
            request.In().SocialMaps.Watch(request.Me().Id(), map._id);
            request.Send(EventCode::SocialMap, map);
            return Done;
        }

        // The client has moved its person already: also a refusal shows him the map as it is.
        Outcome MovePerson(Request& request, const SocialMapCommand& command)
        {
            // This does not go through Act, because a refused move is no failed request here and a
            // move changes no goods that would have to be sent.
            auto who = ActOnSocialMap(request, request.Me());
            if (!who)
                return NoPlace;
            // It comes before the move, so that the map sent in either branch already holds what
            // was taken in.
            TakeTestProgress(request.Me(), who->Me); // he is shown his tests again
            // A refused move concerns only the one who asked, so the unchanged map goes to him
            // alone. A move that took place is shown through ShowSocialMap.
            if (SocialMoves::Move(*who, command))
                request.Send(EventCode::SocialMap, who->Map);
            else
            {
                ShowSocialMap(request, who->Map);
                SendSocialTests(request, request.Me());
            }
            // Done in both cases: the map that was sent is the answer, and it puts a wrongly moved
            // person back.
            return Done;
        }

        Outcome Explore(Request& request, const BiomResearchCommand& command)
        {
            return Act(request, [&](SocialActor& who) { return SocialWork::Research(who, command); });
        }

        // Work tells a monster's end from other deeds by comparing with this text, so DeedOf must
        // return this constant for it and for nothing else.
        constexpr std::string_view MonsterDestroyed = "монстр уничтожен";

        // What the group hears of it; nothing of small things.
        std::string_view DeedOf(Request& request, const SocialMapBuildingExchangeCommand& command)
        {
            using C = ESocialMapsBuildingCommand;
            // A range over the enum: it holds only as long as the commands that weaken a monster
            // stand side by side there. Another command put between these two would be announced
            // as a destroyed monster.
            if (command.Command >= C::MonsterStrengthDownByPlayer && command.Command <= C::MonsterStrengthDownByTitan)
                return MonsterDestroyed;
            // The building is looked up only for a clearing command that names one. Work asks
            // before the action runs, because the building must still be found as it was before it
            // was cleared.
            const auto place = FindSocialPlace(request, request.Me());
            const auto target = place && command.BiomData && command.Command == C::ClearMineOrLair
                                    ? place->Stored->Peek()->GetMineOrLair(command.BiomData->_id)
                                    : nullptr;
            // An empty text means that there is nothing to tell; Work tests for it before it tells
            // anything.
            if (!target)
                return {};
            // GetMineOrLair finds one of two kinds, so what is no lair is told as a mine.
            return target->TypeBuilding == ESocMapBuilding::Lair ? "логово очищено" : "шахта очищена";
        }

        // Who of the brigade is there hears it at once.
        void TellBrigade(Request& request, const SocialMapPlayers& brigade, std::string_view words)
        {
            // Made-up neighbours stand in the same list as the players, but there is nobody behind
            // them who could be told.
            for (const auto& member : brigade.Players)
                if (!SocialMapSample::IsNeighbour(member->Id))
                    TellOther(request, member->Id, words);
        }

        // A monster was seen. He who warns sees on the map that it has been passed on.
        void Warn(Request& request)
        {
            // Work calls this only after its action was done, so the asker is known to have a
            // place on a map, and the place below is used without a test.
            TellDeed(request, "замечен монстр");
            // The group is copied, so that striking the asker from the list leaves the group on
            // the map as it is.
            auto others = *FindSocialPlace(request, request.Me())->Group;
            std::erase_if(others.Players, [&](const auto& member) { return member->Id == request.Me().Id(); });
            TellBrigade(request, others, "замечен монстр на карте соседей");
        }

        // The level of the spaceport that the command is aimed at, and 0 for everything else: no
        // place, no building named, none found, or a building of another kind. Work compares the
        // level before and after: from 2 to 3 is news, while any other building gives 0 both times
        // and stays silent.
        int LevelOf(Request& request, const SocialMapBuildingExchangeCommand& command)
        {
            const auto place = FindSocialPlace(request, request.Me());
            const auto building =
                place && command.BiomData ? place->Stored->Peek()->GetBuilding(command.BiomData->_id) : nullptr;
            return building && building->building->TypeBuilding == ESocMapBuilding::Spaceport ? building->LevelBuilding
                                                                                              : 0;
        }

        // What is needed of the state before the deed is read first, then Act runs it, then the
        // news, the returned goods and the winnings follow. A refused deed skips all of these and
        // gives back its refusal.
        Outcome Work(Request& request, const SocialMapBuildingExchangeCommand& command)
        {
            // Read before the action, as is the deed below: afterwards the level may have risen
            // and the mine or lair may be cleared.
            const int level = LevelOf(request, command);
            // The action fills this through the reference: Won is for the asker, while Returned
            // names a player for each gain.
            SocialWork::Yield yield;
            const auto& social = request.ReadHolding().Social;
            // Without social data he counts as a plain member, the role with no claim to lead.
            const auto role = social ? social->Role : EBrigadMember::Member;
            const auto deed = DeedOf(request, command);
            const auto done =
                Act(request, [&](SocialActor& who) { return SocialWork::Work(who, command, role, yield); });
            const auto& won = yield.Won;
            const bool isMonster = deed == MonsterDestroyed;
            // For a monster the winnings decide: a blow that brings nothing has not killed it, so
            // nothing is announced. A cleared mine or lair is told also when it brought nothing.
            if (done.IsDone() && !deed.empty() && (!isMonster || !won.empty())) // else it lives
                TellDeed(request, deed);
            if (done.IsDone() && command.Command == ESocialMapsBuildingCommand::TellAboutMonster)
                Warn(request);
            if (done.IsDone() && LevelOf(request, command) > level)
                TellDeed(request, "космопорт стал выше");
            // These gains may belong to players other than the asker, so they go by their player
            // ids to each one's own profile and not through Receive.
            if (done.IsDone())
                HandOut(request, yield.Returned);
            // With nothing won, Act's own answer stands, be it done or refused.
            if (!done.IsDone() || won.empty())
                return done;
            if (!isMonster) // that one bursts before his eyes
                request.Send(EventCode::Lootget, Lootget{.Items = won});
            // The winnings enter his goods only here, after Act has sent them, so the answer comes
            // from Receive and not from Act.
            return Receive(request, won, ECurrencySource::War);
        }

        Outcome DoTask(Request& request, const SocialMapTaskCommand& command)
        {
            return Act(request, [&](SocialActor& who) { return SocialWork::DoTask(who, command); });
        }

        Outcome AddReward(Request& request, const RewardCommand& command)
        {
            return Act(request, [&](SocialActor& who) { return SocialTrade::AddReward(who, command); });
        }

        // A made-up neighbour trades without a profile: what he is paid is gone.
        Outcome TakeOfNeighbour(Request& request, const ResourceExchangeCommand& command)
        {
            // Trade lets only two commands come here, Exchange and ExchangeGold, so what is not
            // for gold is paid in goods.
            const bool isForGold = command.Command == ESocialExchangeCommand::ExchangeGold;
            return Act(request,
                       [&](SocialActor& who) -> Refusal
                       {
                           // Looked up inside the action, because the neighbour has no profile by
                           // which he could be found beforehand; he exists only as an entry on
                           // this map.
                           const auto owner = who.Map.GetSocmapPlayer(command.UserId);
                           if (!owner)
                               return Failure{"there is no such player on this map"};
                           // SocialTrade::Take wants a seller with goods of his own. This empty
                           // player is made for one trade and thrown away after it, together with
                           // the payment he received.
                           PlayerParams stall{MakeRef<Player>(), MakeRef<TerraPlayer>()};
                           // The neighbour's offers stand in his map entry. The stall is given
                           // them, so that Take finds the offer there as it would with a real
                           // player.
                           stall.Player->ListExchanges = owner->ListExchanges;
                           SocialActor seller{who.Map, who.Group, *owner, std::move(stall)};
                           return SocialTrade::Take(who, seller, *command.Exchange, isForGold);
                       });
        }

        // What one of them gains by it, he has bought of the other.
        bool TryTake(Profile& taker, Profile& owner, const SocialExchange& offer, bool isForGold)
        {
            // Bonuses have a cost, but nobody sells them for gold here.
            const auto worth = [](const AnyItem& goods)
            { return std::max(SocialTrade::GoldPrice(goods), goods.GetCost()); };
            // From is what the owner gives and To what he wants for it. Both are measured by the
            // greater of gold price and cost, so that goods without a gold price still count.
            const int given = worth(*offer.From), wanted = worth(*offer.To);
            // For gold the whole worth of the wanted goods is paid, in an exchange only what they
            // are worth beyond the given ones. With 30 given and 50 wanted, paid is 50 for gold
            // and 20 in goods. With 50 given and 30 wanted, it is 30 for gold and 0 in goods, and
            // the second call below gets 20.
            const int paid = isForGold ? wanted : std::max(0, wanted - given);
            // The second purchase is tried only when the first has succeeded.
            return TryBuyFrom(taker, owner, paid) && TryBuyFrom(owner, taker, std::max(0, given - wanted));
        }

        // Takes an offer of another player on the same map. Two profiles change, so both sides get
        // an actor, and the owner is told separately because Act sends goods only to the asker.
        Outcome TakeOfPlayer(Request& request, const ResourceExchangeCommand& command)
        {
            if (SocialMapSample::IsNeighbour(command.UserId))
                return TakeOfNeighbour(request, command);
            const auto owner = request.Other(command.UserId);
            // The asker himself is ruled out as seller: otherwise both sides of the trade would
            // work on the same goods. An unknown player leaves the seller empty as well, and the
            // next line refuses both before it touches the owner.
            auto seller = owner && owner->Id() != request.Me().Id() ? ActOnSocialMap(request, *owner) : std::nullopt;
            // That the owner lives on some map is not enough; the two profiles must name the same
            // one.
            if (!seller || owner->Player.Read().SocialMap != request.ReadPlayer().SocialMap)
                return Invalid("there is no such player on this map");
            const bool isForGold = command.Command == ESocialExchangeCommand::ExchangeGold;
            auto done = Act(request, [&](SocialActor& who)
                            { return SocialTrade::Take(who, *seller, *command.Exchange, isForGold); });
            if (done.IsDone() && !TryTake(request.Me(), *owner, *command.Exchange, isForGold))
                return Denied("this player has sold enough to newcomers today");
            if (done.IsDone())
            {
                // The owner has paid and received too, but did not ask, so his client learns of it
                // only from here.
                SendGoods(request, *owner);
                TellOther(request, owner->Id(), "ваш обмен состоялся");
            }
            return done;
        }

        // Sorts the trades: dealing with another person goes to TakeOfPlayer, while offers of
        // one's own and the map's buildings change only the asker's side and fit into one Act.
        Outcome Trade(Request& request, const ResourceExchangeCommand& command)
        {
            using C = ESocialExchangeCommand;
            // Tested once for all trades: the functions below use the offer without asking whether
            // there is one. The biom is a number from the client and must be a member of its enum,
            // also for commands that do not use it.
            if (!command.Exchange || !IsMember(command.Biom))
                return Invalid("it says not what to exchange");
            const auto& offer = *command.Exchange;
            if (command.Command == C::Exchange || command.Command == C::ExchangeGold)
                return TakeOfPlayer(request, command);
            return Act(request,
                       [&](SocialActor& who) -> Refusal
                       {
                           switch (command.Command)
                           {
                           case C::Create: return SocialTrade::Offer(who, offer);
                           case C::Cancel: return SocialTrade::Withdraw(who, offer);
                           case C::ExchangeSpaceport: return SocialTrade::TakeOfSpaceport(who, command.Biom, offer);
                           case C::ExchangeTower: return SocialTrade::TakeOfTower(who, command.Biom, offer);
                           // The command is a number from the client as well, so an unknown one is
                           // answered with a refusal.
                           default: return Failure{"nobody trades so"};
                           }
                       });
        }

        // ---- gifts: they wait on the map until they are accepted ----

        Outcome SendGift(Request& request, const SocialGiftCommand& command)
        {
            // It limits how many gifts may lie in one entry, counted over all givers; the daily
            // allowance is a second limit beside it.
            constexpr size_t mostWaiting = 20;
            const auto other = request.Other(command.UserId);
            // The receiver gets an actor of his own, because the gift is laid into his map entry
            // and not into his goods.
            const auto receiver = other ? ActOnSocialMap(request, *other) : std::nullopt;
            if (!receiver || other->Player.Read().SocialMap != request.ReadPlayer().SocialMap)
                return Failed("nobody lives there who could take it");
            if (const auto refusal = Gifts::Check(request.Me().Params(), other->Params(), command.GiftId))
                return Failed(refusal->Text);
            // The order matters: with 20 gifts waiting the left side already refuses, and Take is
            // not called, so a full entry uses up nothing of the receiver's day. Take answers 0
            // when the day's gifts are used up.
            if (receiver->Me.Gifts.size() >= mostWaiting || other->Ledger->Gifts.Take(1, Ledger::GiftsOfADay) == 0)
                return Failed("that player has had enough gifts for today");
            const auto done = Act(request,
                                  [&](SocialActor& who) -> Refusal
                                  {
                                      // A copy of the pack from the list: the giver's id is
                                      // written into it below, and the list's own pack serves all
                                      // players.
                                      auto gift = MakeRef<SocialPacks>(*PacksList::Get(command.GiftId));
                                      // Asked before the payment, so that a player without an
                                      // action loses no trophies. The action itself is spent only
                                      // after he has paid.
                                      if (!who.HasAction())
                                          return Failure{"the player has no action left"};
                                      if (!who.TryPay({ECurrency::Trofey, gift->Price}))
                                          return Failure{"the player has not enough for this"};
                                      who.SpendAction();
                                      // AcceptGift finds the gift again by this id together with
                                      // the name of the pack.
                                      gift->UserFrom = who.Me.Id;
                                      receiver->Me.Gifts.push_back(std::move(gift));
                                      return std::nullopt;
                                  });
            if (!done.IsDone())
                return done;
            auto& me = request.Me();
            // Both friend lists note the gift, the giver's with true and the receiver's with
            // false, and each side is sent its own note.
            request.Send(EventCode::Trofeer, *Gifts::Note(*me.Friends, other->Id(), command.GiftId, true));
            request.Tell(other->Id(), EventCode::Trofeer,
                         *Gifts::Note(*other->Friends, me.Id(), command.GiftId, false));
            TellOther(request, other->Id(), "подарок ждёт вас у этого лагеря на карте соседей");
            CountGift(request);
            request.Player().AddMoney(ECurrency::Power, 1, ECurrencySource::Universal); // as the referral page promises
            // Act sent the currencies before this power was added, so they have to go out once
            // more.
            SendCurrencies(request);
            return Done;
        }

        // To a made-up neighbour: it is gone, as what he is paid in a trade. The power that thanks for a friend stays
        // out.
        Outcome SendNeighbour(Request& request, const SocialGiftCommand& command)
        {
            // May be null for an unknown id. The action tests it before it reads the price, so
            // that the refusal comes the same way as the others.
            const auto gift = PacksList::Get(command.GiftId);
            const auto done = Act(request,
                                  [&](SocialActor& who) -> Refusal
                                  {
                                      if (!gift || !who.Map.GetSocmapPlayer(command.UserId))
                                          return Failure{"this is no gift, or nobody lives there"};
                                      if (!who.HasAction())
                                          return Failure{"the player has no action left"};
                                      if (!who.TryPay({ECurrency::Trofey, gift->Price}))
                                          return Failure{"the player has not enough for this"};
                                      // Action and trophies are spent as for a real player, but
                                      // nothing is laid into the neighbour's entry.
                                      who.SpendAction();
                                      return std::nullopt;
                                  });
            if (!done.IsDone())
                return done;
            CountGift(request);
            return Done;
        }

        Outcome AcceptGift(Request& request, const SocialGiftCommand& command)
        {
            // Filled inside the action and read after it, so that the gift is handed over only
            // when Act has taken it off the map.
            std::vector<AnyItem> goods;
            const auto done =
                Act(request,
                    [&](SocialActor& who) -> Refusal
                    {
                        auto& gifts = who.Me.Gifts;
                        // A gift is known by its giver and its pack. If the same player sent the
                        // same pack twice, the first one is taken, and the other waits for another
                        // request.
                        const auto gift = std::ranges::find_if(
                            gifts, [&](const auto& waiting)
                            { return waiting->UserFrom == command.UserId && waiting->PacksName == command.GiftId; });
                        if (gift == gifts.end())
                            return Failure{"there is no such gift"};
                        // Copied before the erase, which removes the entry that holds the item and
                        // makes the iterator invalid.
                        goods = {*(*gift)->Name};
                        gifts.erase(gift);
                        return std::nullopt;
                    });
            if (!done.IsDone())
                return done;
            request.Send(EventCode::Lootget, Lootget{.Items = goods});
            // The goods come in after the gift has left the list, so one gift cannot be accepted
            // twice.
            return Receive(request, goods, ECurrencySource::Universal);
        }

        Outcome Gift(Request& request, const SocialGiftCommand& command)
        {
            // Every command but CreateGift is taken as accepting. That needs a waiting gift that
            // fits, otherwise it is refused.
            if (command.Command != ESocialMapGiftCommand::CreateGift)
                return AcceptGift(request, command);
            return SocialMapSample::IsNeighbour(command.UserId) ? SendNeighbour(request, command)
                                                                : SendGift(request, command);
        }

        // ---- the brigade ----

        Outcome ShowBrigade(Request& request)
        {
            const auto place = FindSocialPlace(request, request.Me());
            if (!place)
                return NoPlace;
            // Only the brigade's own data is sent, neither its members nor the map.
            request.Send(EventCode::Brigada, place->Group->Brigada);
            return Done;
        }

        // The brigade comes by value, because its name is cleaned before it is tested and stored.
        Outcome EditBrigade(Request& request, SocialMapBrigada edited)
        {
            constexpr size_t longestName = 40; // letters, as many as its field takes
            const auto place = FindSocialPlace(request, request.Me());
            // The role is read only once a place is found: the test on the left keeps a player
            // without a map from getting that far.
            if (!place || request.ReadHolding().Social->Role != EBrigadMember::Lider)
                return Denied("only the leader of a brigade may do this");
            // Cleaned first, so that the comparison and the length below are made with the name
            // that is stored.
            edited.Name = Request::CleanName(edited.Name);
            const auto& now = place->Group->Brigada; // its name and emblem may be such as it could not choose any more
            // An emblem that stays the same passes. A new one must be a real member other than
            // None, and a third of its number, rounded down, may not exceed the average stars:
            // number 7 gives 2 and needs at least 2 stars, number 5 gives 1.
            const bool isOpen = edited.Ico == now.Ico || (IsMember(edited.Ico) && edited.Ico != ESocialMapIco::None &&
                                                          ToNumber(edited.Ico) / 3 <= now.AvgStars);
            const bool isShort = edited.Name == now.Name || StringExtensions::Length(edited.Name) <= longestName;
            if (!isOpen || !IsMember(edited.Loot) || !isShort)
                return Invalid("the brigade cannot look so");
            // Opened for editing only after all tests, so a refused edit leaves the stored map
            // untouched.
            auto& map = place->Stored->Edit();
            place->Group->Brigada.SetData(edited);
            TellMembers(request, *place->Group);
            ShowSocialMap(request, map);
            return Done;
        }

        // ---- the titan ----

        Outcome SelectPart(SocialPlace& place, int index)
        {
            // Gives a free part to a player who builds none yet. BuildTitan has made sure that
            // there is a titan.
            auto& parts = place.Group->Titan->Parts;
            // The range is tested before the cast, as a negative index would become a huge one. An
            // empty player id marks a part as free.
            if (index < 0 || index >= std::ssize(parts) || !parts[static_cast<size_t>(index)]->PlayerId.empty())
                return Failed("this part is taken");
            // One part for each player: GetPart looks a part up by its builder, which needs at
            // most one.
            if (place.Group->Titan->GetPart(place.Me->Id))
                return Failed("the player builds another part");
            auto& part = *parts[static_cast<size_t>(index)];
            part.PlayerId = place.Me->Id;
            // An earlier builder may have left the part in the middle of a load. FreeStuckParts
            // does the same for parts that are already stored so.
            BeginAtWholeLoad(part);
            return Done;
        }

        // The commander asks for one load, and for the pieces of the part that the player had then.
        void CountTitanQuest(Request& request, const TitanPart& part, int sent)
        {
            const auto quest = request.Holding().Dayliks->GetDaylik(ETask::Titan);
            // A load below the part's greatest one counts nothing, and neither does one sent while
            // the quest is not running. A full load books the task's whole count at once.
            if (quest && quest->State == EDaylikState::Started && sent >= part.GetMaxSend())
                Quests::Count(request, quest, quest->FirstTask().Count);
        }

        // A cargo ship brings one load. It flies off with it, and would be back after its next flight. Who builds no
        // part sends drones for the others', also from a land without neighbours: the commander asks for it everywhere.
        Outcome SendResources(Request& request, const Ref<TitanPart>& part)
        {
            const auto ships = request.Buildings()
                                   .GetPlayerBuildings(request.Me().Id())
                                   ->GetAllBuildingsOfType(EBuilding::TransportShip);
            // The first ship that has landed takes the load, so each request uses one ship. Those
            // still flying are passed over.
            const auto ship = std::ranges::find_if(ships, [](const auto& sent) { return HasLanded(*sent); });
            if (ship == ships.end())
                return Failed("no ship has landed");
            // Who builds no part is measured by the first one, which tells how large his load of
            // drones is.
            const auto load = (part ? *part : TitanPart::First()).GetCanSend(request.ReadParams());
            // A load of nothing is refused before a ship is sent off or anything is paid.
            if (load.Count < 1)
                return TooDear;
            if (part)
            {
                // The builder pays with pieces of the collection that his part asks for, so the
                // count is booked as negative, and the part's progress grows by the same amount.
                request.Player().Collections.AddCollection(load.GetCollection(), -load.Count, true);
                part->Progress += load.Count;
                part->NextSend = Times::After(ShipFlight);
            }
            else if (!request.Player().TryBuy(ECurrency::Drons, load.Count))
                return TooDear;
            (*ship)->State = EBuildingState::Normal;
            (*ship)->T = Times::Now;
            (*ship)->Melt = 0;
            // The quest measures the load against the same part that set its size above.
            CountTitanQuest(request, part ? *part : TitanPart::First(), load.Count);
            CountDeed(request, EDeed::TitanPart, 0, load.Count);
            // One of the two payments was made, in pieces or in drones; both lists are sent, so
            // the client is right in either case.
            request.Send(EventCode::Collections, request.ReadPlayer().Collections);
            SendCurrencies(request);
            return Done;
        }

        // The group gets the titan as strong as it is now, and begins the next one.
        Outcome FinishTitan(Request& request, const SocialPlace& place)
        {
            constexpr float least = 0.5F;
            auto& group = *place.Group;
            // More than half must be built: a progress of exactly 0.5 is still refused.
            if (request.ReadHolding().Social->Role != EBrigadMember::Lider || group.Titan->GetProgress() <= least)
                return Denied("the titan is not ready, or another player leads");
            // The strength is taken from the old titan before the new one replaces it.
            group.Brigada.AddTitan(group.Titan->GetCP());
            // A copy, because the new titan knows nothing of the leader and the old one is given
            // up on the next line.
            const auto lider = group.Titan->LiderId;
            group.Titan = MakeRef<Titan>(ETitan::Scaut);
            group.Titan->LiderId = lider;
            return Done;
        }

        // Directs the commands for the titan. Getting only reads and is answered at once; the
        // others change the group and end in the same messages to its members.
        Outcome BuildTitan(Request& request, const TitanCommand& command)
        {
            auto place = FindSocialPlace(request, request.Me());
            // Without a map or a titan only sending is possible. The empty part makes
            // SendResources take drones instead of pieces.
            if (!place || !place->Group->Titan)
                return command.Command == ETitanCommand::SendResources ? SendResources(request, nullptr) : NoPlace;
            // Answered before the map is opened for editing, since nothing changes here.
            if (command.Command == ETitanCommand::Get)
            {
                request.Send(EventCode::Titan, *place->Group->Titan);
                request.Send(EventCode::Socialism, *request.ReadHolding().Social);
                return Done;
            }
            auto& map = place->Stored->Edit();
            // Not yet shown to him, it takes nothing: see RefreshSocialism.
            const auto part =
                request.ReadHolding().Social->IsTitanBuild() ? place->Group->Titan->GetPart(place->Me->Id) : nullptr;
            // Only one of them runs. A refusal comes back before any news is told, and an unknown
            // command ends as invalid.
            const auto done = command.Command == ETitanCommand::SelectPart      ? SelectPart(*place, command.Index)
                              : command.Command == ETitanCommand::SendResources ? SendResources(request, part)
                              : command.Command == ETitanCommand::StopBuild     ? FinishTitan(request, *place)
                                                                                : Invalid("there is no such command");
            if (!done.IsDone())
                return done;
            TellMembers(request, *place->Group); // who may still take a part
            ShowTitan(request, *place->Group);
            // FinishTitan has already put the next titan in place, so the group is told here that
            // the last one is finished.
            if (command.Command == ETitanCommand::StopBuild)
            {
                constexpr std::string_view news = "Егерь достроен";
                TellDeed(request, news);
                TellBrigade(request, *place->Group, news);
            }
            TellMembers(request, *place->Group); // what each one builds: the titan's news alone tells it too early
            ShowSocialMap(request, map);
            return Done;
        }

        // ---- equipment for the army, in the test of a tower ----

        Outcome Donate(Request& request, const std::string& id)
        {
            auto& inventory = *request.Me().Inventory;
            // The piece is held here as well, so its rarity can still be read after it has left
            // the inventory.
            const auto piece = inventory.TryGetItem(id);
            const auto& social = request.ReadHolding().Social;
            // The tests go from the outside in, each making the next one possible. Without a
            // running test that asks for items nothing is taken from him.
            if (!piece || !social || !social->SocTests || !social->SocTests->IsHasItemsTask())
                return Failed("the player has no such piece, or no test for it");
            // The modules go back into the inventory before the armor is removed; otherwise they
            // would be lost with it.
            if (const auto armor = std::dynamic_pointer_cast<BaseArmor>(piece))
                Workshop::TakeOutModules(*armor, inventory);
            inventory.Remove(*piece);
            SendInventory(request);
            // Each piece counts one and its rarity on top: a rarity numbered 0 brings 1, one
            // numbered 3 brings 4.
            CountSocialTest(request, ESocMapBuildingType::Biom, 1 + ToNumber(piece->Rarety));
            return Done;
        }
    }

    // Binds the operation codes to the handlers above. Payload serves those that take a command
    // object, Id the one that takes a bare id, and Command the one that takes nothing but the
    // request. Each entry asks for a player who is on the map.
    void AddSocialMapRequests(RequestTable& table)
    {
        using Code = OperationCode;
        table.Payload(Code::SocialMap, EAsker::OnMap, &ShowMap);
        table.Payload(Code::SocialMapExchange, EAsker::OnMap, &MovePerson);
        table.Payload(Code::BiomResearch, EAsker::OnMap, &Explore);
        table.Payload(Code::SocialMapBuildingExchange, EAsker::OnMap, &Work);
        table.Payload(Code::ResourceExchange, EAsker::OnMap, &Trade);
        table.Payload(Code::SocialTask, EAsker::OnMap, &DoTask);
        table.Payload(Code::RewardExchange, EAsker::OnMap, &AddReward);
        table.Payload(Code::SocialGift, EAsker::OnMap, &Gift);
        table.Payload(Code::BrigadaEdit, EAsker::OnMap, &EditBrigade);
        table.Payload(Code::TitanCommand, EAsker::OnMap, &BuildTitan);
        table.Id(Code::EquipmentToSocial, EAsker::OnMap, &Donate);
        table.Command(EServerCommand::GetBrigada, EAsker::OnMap, &ShowBrigade);
    }
}
