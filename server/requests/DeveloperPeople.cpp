// What only developers may ask about other players: messages, friends and the social map. People whom nobody plays are
// made up as for a new map.

#include "base/Guid.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMember.h"
#include "common/operations/PlayersCount.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/ChatInfo.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/actions/SocialWork.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapSample.h"
#include "server/RequestTable.h"
#include "server/operations/Operations.h"
#include "server/requests/Answers.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // ---- messages and friends ----

        ChatMessage Sample(Request& request, EMessageType type)
        {
            // Builds the sample for both SendSample and TellEverybody. Owner and receiver are the
            // player who asks, whoever the message is then sent to.
            ChatMessage message;
            // The id has to be made first, since the text below quotes its first four characters.
            // They help to tell two samples of the same type apart.
            message.NewId();
            message.OwnerId = message.Reciver = request.Me().Id();
            message.Name = "Trelvane";
            message.Type = type;
            message.Time = Times::Now;
            message.Text = fmt::format("{} {}", NameOf(type), message._id.substr(0, 4));
            message.IsDelivered = true;
            return message;
        }

        Command SendSample(EMessageType type)
        {
            // The lambda takes the type by value, because the command is kept in a static table
            // and runs after SendSample has returned.
            return {EAsker::Player, [type](Request& request)
                    {
                        request.Send(EventCode::ChatMessage, Sample(request, type));
                        return Done;
                    }};
        }

        Outcome TellEverybody(Request& request)
        {
            // The predicate refuses nobody. One message is built for all who get it, so its owner
            // and receiver stay the asker for the others too.
            request.TellAll(EventCode::ChatMessage, Sample(request, EMessageType::System),
                            [](const std::string&) { return true; });
            return Done;
        }

        Outcome AskForFriends(Request& request)
        {
            constexpr int some = 5;
            // The candidates are the first five rows of the rating by CP. An asker who is among
            // them is passed over and not replaced, so then at most four are added.
            for (const auto& row : request.In().Profiles.List(ERatingOrder::CP, {}, 0, some))
                if (row.Id != request.Me().Id())
                    ChangeFriend(request,
                                 {row.Id, EFriendCommand::Add, ERatingOrder::Friends}); // who is one already stays it
            return Done;
        }

        // ---- the social map ----

        using Change = std::function<void(SocialMapInfo&, SocialMapPlayers&)>;

        // Wraps a change of the social map into a command, so that the change need not find the
        // map or send it. The order matters: the brigades are counted from the map as changed, and
        // only then is it shown. A change cannot report failure; one that finds nothing to do
        // still ends in Done, and the map is sent all the same.
        Command OnSocialMap(Change change)
        {
            return {EAsker::OnMap, [change = std::move(change)](Request& request) -> Outcome
                    {
                        const auto place = FindSocialPlace(request, request.Me());
                        if (!place)
                            return Failed("the player is on no social map");
                        auto& map = place->Stored->Edit();
                        // The change gets what GetSocPlayers gives for the asking player beside
                        // the map. FinishAPart works on that alone, while ShowMonsters,
                        // RemoveMonsters and BeginTests need only the map.
                        change(map, *map.GetSocPlayers(request.ReadPlayer()));
                        SocialRound::CountBrigades(map);
                        ShowSocialMap(request, map);
                        return Done;
                    }};
        }

        void ShowMonsters(SocialMapInfo& map, SocialMapPlayers&)
        {
            for (const auto& monster : map.Monsters)
                monster->Visible = true;
        }

        void RemoveMonsters(SocialMapInfo& map, SocialMapPlayers&)
        {
            // The loop ends only because each call takes a monster out of the list. The id is
            // copied into a string of its own, since a reference into the monster could dangle
            // once the monster is gone.
            while (!map.Monsters.empty())
                SocialWork::RemoveMonster(map, std::string(map.Monsters.back()->_id));
        }

        // The neighbours' persons queue for the building of their biome: a test begins with the next round.
        void BeginTests(SocialMapInfo& map, SocialMapPlayers&)
        {
            map.ForAllPlayers(
                [&map](SocialMapPlayer& player)
                {
                    // Only a person who is in a biome but has no position inside it yet is queued.
                    // His position must also hold a building and his player must pass IsNeighbour,
                    // so the persons of other players are left alone.
                    for (const auto& person : player.Persons)
                        if (person->PositionInBiom.empty() && person->IsInBiom())
                            if (const auto tower = map.GetBuilding(person->Position);
                                tower && SocialMapSample::IsNeighbour(player.Id))
                                person->Queue = tower->building->_id;
                });
        }

        void FinishAPart(SocialMapInfo&, SocialMapPlayers& group)
        {
            // One request completes one part: the first unfinished one gets as much progress as it
            // needs, and the return leaves the later ones alone. With parts at 10 of 10, 3 of 8
            // and 0 of 5, the second goes to 8 and the third waits for the next request. If no
            // part is unfinished, nothing changes.
            for (const auto& part : group.Titan->Parts)
                if (!part->IsCompleted())
                {
                    part->Progress = part->Need->Count;
                    return;
                }
        }

        Outcome PassTenDays(Request& request)
        {
            constexpr int days = 10; // a day of the game is a round

            const auto place = FindSocialPlace(request, request.Me());
            if (!place)
                return Failed("the player is on no social map");
            // The place is looked up once, but each pass asks the stored map for its id anew
            // instead of carrying one id through the ten rounds.
            for (int day = 0; day < days; ++day)
                PlaySocialRound(request, place->Stored->Peek()->_id);
            return Done;
        }

        Outcome PassARound(Request& request)
        {
            // Without a social map the round is skipped, not refused, so the chores below still
            // run.
            if (const auto place = FindSocialPlace(request, request.Me()))
                PlaySocialRound(request, place->Stored->Peek()->_id);
            // The chores run in the order of the table. The first that is not done ends the
            // request with its own outcome, and those after it are not run.
            for (const auto& chore : RequestTable::Whole().RoundChores())
                if (const auto outcome = chore.Run(request); !outcome.IsDone())
                    return outcome;
            return Done;
        }

        // ---- operations ----

        Outcome PassADay(Request& request)
        {
            constexpr int day = 86'400;
            auto& schedule = *request.In().Operations;
            // The clock is not touched. Each start is put 86,400 seconds back instead, so that
            // measured from now the schedule is a day further on. All operations move by the same
            // amount, which keeps the gaps between them. UpdateOperations has to come after the
            // loop to see the new starts, and the sending after both.
            for (const auto& operation : schedule.Operations)
                operation->Start -= day;
            schedule.UpdateOperations();
            SendOperations(request);
            return Done;
        }

        Outcome OpenEncounters(Request& request)
        {
            // The two numbers are how many are online now and the CP of the asker's hero. Because
            // the hero is read, this command demands EAsker::Hero, while closing the encounters is
            // content with EAsker::Player.
            request.In().Operations->OpenEncounters(
                {static_cast<int>(request.In().Online.size()), request.ReadHero().CP});
            SendOperations(request);
            return Done;
        }

        Outcome CloseEncounters(Request& request)
        {
            // Only encounters in the state Open are hidden. Those in another state keep it, so a
            // second request in a row changes nothing more.
            for (const auto& operation : request.In().Operations->Operations)
                for (const auto& encounter : operation->Encounters)
                    if (encounter->State == EOperationEncounterState::Open)
                        encounter->State = EOperationEncounterState::Hide;
            SendOperations(request);
            return Done;
        }

        // MakeExtra writes this and RemoveExtras searches for it. After a change of the text,
        // parties made under the old one would no longer be found.
        constexpr const char* Extras = "extra-"; // begins the ids of players whom nobody plays

        Ref<OperationParty> MakeExtra(EOperation operation)
        {
            constexpr int units = 5;

            auto party = MakeRef<OperationParty>();
            // The new guid keeps the ids apart. Parties are held by player id, so one operation
            // can take several extras only if each has an id of its own.
            party->PlayerId = Extras + NewGuid();
            party->Operation = operation;
            party->Lider = MakeRef<OperationPartyMember>(OperationParty::LiderLoyalistCoef, EMob::Loyalist);
            for (const auto kind : {EMob::AllyTramp, EMob::AllyBrigand})
                party->AddMembers(kind, units, 0);
            // Both counts are taken from the finished list, so this has to stay below the loop
            // that adds the members.
            party->StartCount = party->StartAllies = static_cast<int>(party->Members.size());
            party->Bonuses = OperationParty::GetRandomOperationBonus();
            return party;
        }

        Outcome AddExtras(Request& request)
        {
            constexpr int parties = 10;

            bool isAnyOpen = false;
            // IsOpen is asked again before each party, so an operation that closes in the meantime
            // gets no more. Two operations that stay open get ten parties each, twenty together; a
            // closed one gets none.
            for (const auto& operation : request.In().Operations->Operations)
                for (int i = 0; operation->IsOpen() && i < parties; ++i)
                {
                    operation->StartOperation(MakeExtra(operation->Id), -1);
                    isAnyOpen = true;
                }
            SendOperations(request);
            return isAnyOpen ? Done : Failed("no operation is open");
        }

        Outcome RemoveExtras(Request& request)
        {
            for (const auto& operation : request.In().Operations->Operations)
            {
                // The ids are gathered first and the parties removed afterwards, because taking
                // entries out of Parties while a loop walks through it could invalidate the loop's
                // iterator.
                std::vector<std::string> gone;
                for (const auto& [player, party] : operation->Parties)
                    if (player.starts_with(Extras))
                        gone.push_back(player);
                for (const auto& player : gone)
                    operation->RemoveParty(player);
            }
            SendOperations(request);
            return Done;
        }

        Outcome CountMessages(Request& request)
        {
            ChatInfo info;
            // The database does the counting, so the loop sees one row for each chat: column 0 is
            // the chat, column 1 its count. Rows of 7 and 3 make All 10. Without any messages the
            // loop is not entered, and the ChatInfo goes out as it was made.
            auto rows =
                request.In().Database.Select("SELECT chat, COUNT(*) FROM messages GROUP BY chat ORDER BY 2 DESC");
            while (rows.Next())
            {
                const int count = static_cast<int>(rows.Number(1));
                info.All += count;
                info.OverAll[rows.Text(0)] = count;
            }
            request.Send(EventCode::ChatInfo, info);
            return Done;
        }
    }

    // The table is built at the first call and shared from then on, so the reference stays good
    // until the program ends. An entry is either a handler with the asker it demands, or comes
    // from SendSample or OnSocialMap, which set the asker themselves. A new change of the social
    // map belongs under OnSocialMap, or its brigades are not counted and the map is not shown.
    const Commands& PeopleDeveloperCommands()
    {
        using C = EServerCommand;
        // clang-format off
        static const Commands commands = {
            {C::SendSingleMessageDebug,  SendSample(EMessageType::World)},
            {C::SendSystemMessage,       SendSample(EMessageType::System)},
            {C::SendDebugMessageAll,     {EAsker::Player, &TellEverybody}},
            {C::ChatInfo,                {EAsker::Player, &CountMessages}},
            {C::Day,                     {EAsker::Player, &PassADay}},
            {C::OpenEncounters,          {EAsker::Hero,   &OpenEncounters}},
            {C::CloseEncounters,         {EAsker::Player, &CloseEncounters}},
            {C::AddPlayers,              {EAsker::Player, &AddExtras}},
            {C::RemovePlayers,           {EAsker::Player, &RemoveExtras}},
            {C::SendTestAddFreands,      {EAsker::Player, &AskForFriends}},

            {C::Raund,                   {EAsker::OnMap,  &PassARound}},
            {C::SocialDays10,            {EAsker::OnMap,  &PassTenDays}},
            {C::AddPlayersToSocial,      OnSocialMap(&SocialMapSample::AddNeighbour)},
            {C::SocialMineOrLair,        OnSocialMap([](auto& map, auto&) { SocialMapSample::AddMinesAndLairs(map, 1); })},
            {C::SocialMapAddMonster,     OnSocialMap([](auto& map, auto&) { SocialMapSample::AddMonsters(map, 1); })},
            {C::SocialMapVisibleMonster, OnSocialMap(&ShowMonsters)},
            {C::SocialMapDeleteMonster,  OnSocialMap(&RemoveMonsters)},
            {C::FakeSocTestStart,        OnSocialMap(&BeginTests)},
            {C::TitanProrgess,           OnSocialMap(&FinishAPart)},
        };
        // clang-format on
        return commands;
    }
}
