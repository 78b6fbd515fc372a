#pragma once

#include <functional>
#include <tuple>
#include <unordered_map>

#include "common/protocol/EServerCommand.h"
#include "common/protocol/OperationCode.h"
#include "server/Request.h"

namespace Trelvane::Server
{
    using Handler = std::function<Outcome(Request&)>;

    // What the server answers. A handler is a function that names what it needs as parameters; their values are
    // checked before it is called, so that no handler sees a value that is missing, of another kind or no member.
    class RequestTable
    {
    public:
        struct Row
        {
            EAsker Asker = EAsker::Player;
            Handler Answer;
            std::vector<std::pair<EParameterCode, const Type*>> Takes{}; // what the request must carry
            bool KeepsProfiles = false;     // nothing changes, whatever is handed out: nothing is compared or stored
            bool TakesLargePayload = false; // a recipe, all walls: see Request::LongestLarge
        };

        // The keys tell where the handler's parameters stand.
        template <EParameterCode... Keys, class... Values>
        Row& Add(Common::OperationCode code, EAsker asker, Outcome (*handler)(Request&, Values...))
        {
            static_assert(sizeof...(Keys) == sizeof...(Values), "a key for each parameter");
            return rows_[code] = {asker,
                                  [handler](Request& request)
                                  {
                                      std::tuple values(request.Read<std::remove_cvref_t<Values>>(Keys)...);
                                      return std::apply(
                                          [&](auto&... value)
                                          {
                                              return (value && ...)
                                                         ? handler(request, *value...)
                                                         : Invalid("a value is missing, or out of its bounds");
                                          },
                                          values);
                                  },
                                  {{Keys, &TypeOf<std::remove_cvref_t<Values>>()}...}};
        }

        // With a record as the payload.
        template <class T>
        Row& Payload(Common::OperationCode code, EAsker asker, Outcome (*handler)(Request&, T))
        {
            return Add<EParameterCode::BsonData>(code, asker, handler);
        }

        // With a number, member or text that names one thing.
        template <class T>
        Row& Id(Common::OperationCode code, EAsker asker, Outcome (*handler)(Request&, T))
        {
            return Add<EParameterCode::Id>(code, asker, handler);
        }

        // A named command: it travels inside a request of its own, and has no parameters.
        void Command(Common::EServerCommand command, EAsker asker, Handler run)
        {
            commands_[command] = {asker, std::move(run)};
        }

        // What happens by the clock to a player who is in the world: once a second, as a request that he has not made.
        // It should look first (ReadTerra, ReadHolding), and ask for writing only when something is due.
        struct Chore
        {
            std::string Name;
            Handler Run;
        };
        void MapChore(std::string name, Handler run) { mapChores_.push_back({std::move(name), std::move(run)}); }
        const std::vector<Chore>& MapChores() const { return mapChores_; }

        // The same for what all players share: nobody is who asks. At the end of every so many rounds, or each second.
        void RoundChore(std::string name, int rounds, Handler run)
        {
            roundChores_.push_back({{std::move(name), std::move(run)}, rounds});
        }
        void WorldChore(std::string name, Handler run) { worldChores_.push_back({std::move(name), std::move(run)}); }
        struct TimedChore : Chore
        {
            int Rounds = 1;
        };
        const std::vector<TimedChore>& RoundChores() const { return roundChores_; }
        const std::vector<Chore>& WorldChores() const { return worldChores_; }

        // What happens by the clock to what players share, one piece at a time, so that nobody waits for all of them.
        // Take names the next piece that is due and marks it as done, before it is run: one that fails stops no other.
        struct Shared
        {
            std::string Name;
            std::string (*Take)(World&); // empty: nothing is due
            Outcome (*Run)(Request&, const std::string& piece);
        };
        void SharedChore(std::string name, std::string (*take)(World&), Outcome (*run)(Request&, const std::string&))
        {
            sharedChores_.push_back({std::move(name), take, run});
        }
        const std::vector<Shared>& SharedChores() const { return sharedChores_; }

        const Row* Find(Common::EServerCommand command) const
        {
            const auto row = commands_.find(command);
            return row == commands_.end() ? nullptr : &row->second;
        }

        const Row* Find(Common::OperationCode code) const
        {
            const auto row = rows_.find(code);
            return row == rows_.end() ? nullptr : &row->second;
        }

        static const RequestTable& Whole(); // everything that this server answers

    private:
        std::unordered_map<Common::OperationCode, Row> rows_;
        std::unordered_map<Common::EServerCommand, Row> commands_;
        std::vector<Chore> mapChores_, worldChores_;
        std::vector<TimedChore> roundChores_;
        std::vector<Shared> sharedChores_;
    };

    // Each in its own file under requests/ or maps/.
    void AddEnteringRequests(RequestTable& table);
    void AddLeavingRequests(RequestTable& table);
    void AddWarRequests(RequestTable& table);
    void AddOperationRequests(RequestTable& table);
    void AddOperationCommands(RequestTable& table);
    void AddLandRequests(RequestTable& table);
    void AddStoryRequests(RequestTable& table);
    void AddTutorCommands(RequestTable& table);
    void AddRuins(RequestTable& table);
    void AddBuildingRequests(RequestTable& table);
    void AddOrderRequests(RequestTable& table);
    void AddResearchRequests(RequestTable& table);
    void AddCampRequests(RequestTable& table);
    void AddDayRequests(RequestTable& table);
    void AddDialogRequests(RequestTable& table);
    void AddDaylikRequests(RequestTable& table);
    void AddProgressRequests(RequestTable& table);
    void AddQuestDeveloperCommands(RequestTable& table);
    void AddKillRequests(RequestTable& table);
    void AddBorderRequests(RequestTable& table);
    void AddBossRequests(RequestTable& table);
    void AddAccountRequests(RequestTable& table);
    void AddHeroRequests(RequestTable& table);
    void AddEquipmentRequests(RequestTable& table);
    void AddShopRequests(RequestTable& table);
    void AddArtefactRequests(RequestTable& table);
    void AddBoxRequests(RequestTable& table);
    void AddOutcomeRequests(RequestTable& table);
    void AddCommandRequests(RequestTable& table);
    void AddSocialRequests(RequestTable& table);
    void AddSocialMapRequests(RequestTable& table);
    void AddSocialRounds(RequestTable& table);
    void AddChatRequests(RequestTable& table);
    void AddWorkshopRequests(RequestTable& table);
    void AddElementRequests(RequestTable& table);
    void AddAuctionRequests(RequestTable& table);
    void AddRecipeRequests(RequestTable& table);
    void AddForgingRequests(RequestTable& table);
    void AddCraftQuestRequests(RequestTable& table);
    void AddGrowthRequests(RequestTable& table);
    void AddRatingRequests(RequestTable& table);
    void AddRewardRequests(RequestTable& table);
    void AddReferralRequests(RequestTable& table);
    void AddDeveloperRequests(RequestTable& table);
    void AddCraftDeveloperRequests(RequestTable& table);
    void AddLayoutRequests(RequestTable& table);
}
