// The named commands that need no map.

#include <map>

#include "common/player/Lootbox.h"
#include "common/player/Player.h"
#include "common/player/PlayerInventory.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/Serialization.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        struct Command
        {
            EAsker Asker;
            Outcome (*Run)(Request&);
        };

        Outcome SendBonuses(Request& request)
        {
            request.Send(EventCode::Bonuses, request.Player().Bonuses);
            return Done;
        }

        Outcome SendMoneyBoxes(Request& request)
        {
            request.Send(EventCode::CurrencyNds, request.Player().CurrenciesNds);
            return Done;
        }

        Outcome GiveSampleBox(Request& request)
        {
            return GiveBox(request, Serialization::DeepClone(Lootbox::GetOpros()));
        }

        Outcome ClearInventory(Request& request)
        {
            request.Me().Inventory->Clear();
            SendInventory(request);
            return Done;
        }

        const std::map<EServerCommand, Command> commands = {
            {EServerCommand::GetMarket, {EAsker::Player, &SendMarket}},
            {EServerCommand::GetPremiumShop, {EAsker::Player, &SendDayOffer}},
            {EServerCommand::Bonuses, {EAsker::Player, &SendBonuses}},
            {EServerCommand::GetNds, {EAsker::Player, &SendMoneyBoxes}},
            {EServerCommand::WeaponSwitch, {EAsker::Hero, &SwitchWeapons}},
            {EServerCommand::EjectModules, {EAsker::Hero, &EjectModules}},
            {EServerCommand::AddBigPrize, {EAsker::Developer, &GiveSampleBox}},
            {EServerCommand::ClearInventory, {EAsker::Developer, &ClearInventory}},
        };

        Outcome Run(Request& request, EServerCommand id)
        {
            const auto command = commands.find(id);
            if (command == commands.end())
                return Invalid("no answer to " + NameOf(id) + " yet");
            const auto check = request.CheckAsker(command->second.Asker);
            return check.Code == EErrorCode::Ok ? command->second.Run(request) : check;
        }
    }

    void AddCommandRequests(RequestTable& table)
    {
        table.Add<EParameterCode::BonusType>(OperationCode::AddBonus, EAsker::Player, &Run);
        table.Add<EParameterCode::ServerCommand>(OperationCode::ExecuteServerCommand, EAsker::Player, &Run);
    }
}
