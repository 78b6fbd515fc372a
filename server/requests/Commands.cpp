// The named commands that need no map.

#include "common/player/Player.h"
#include "common/protocol/EServerCommand.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        Outcome SendBonuses(Request& request)
        {
            request.Send(EventCode::Bonuses, request.Player().Bonuses);
            return Done;
        }

        Outcome SendMoneyBoxes(Request& request)
        {
            request.Player().CurrenciesNds.TryEndGoldDay();
            request.Send(EventCode::CurrencyNds, request.Player().CurrenciesNds);
            return Done;
        }

        Outcome DropSpentBonuses(Request& request)
        {
            request.Player().Bonuses.RemoveOld();
            return SendBonuses(request);
        }

        const Commands commands = {
            {EServerCommand::GetMarket, {EAsker::Player, &SendMarket}},
            {EServerCommand::GetPremiumShop, {EAsker::Player, &SendDayOffer}},
            {EServerCommand::Bonuses, {EAsker::Player, &SendBonuses}},
            {EServerCommand::StopActiveBonus, {EAsker::Player, &DropSpentBonuses}},
            {EServerCommand::GetNds, {EAsker::Player, &SendMoneyBoxes}},
            {EServerCommand::TryEndGoldDay, {EAsker::Player, &SendMoneyBoxes}},
            {EServerCommand::GetReceptsPreview, {EAsker::Player, &SendRecipePreviews}},
            {EServerCommand::WeaponSwitch, {EAsker::Hero, &SwitchWeapons}},
            {EServerCommand::EjectModules, {EAsker::Hero, &EjectModules}},
            {EServerCommand::BuyArmorSkin, {EAsker::Hero, &BuySkin}},
        };

        Outcome RunIfAllowed(Request& request, const Command& command)
        {
            const auto check = request.CheckAsker(command.Asker);
            return check.Code == EErrorCode::Ok ? command.Run(request) : check;
        }

        Outcome Run(Request& request, EServerCommand id)
        {
            if (const auto command = commands.find(id); command != commands.end())
                return RunIfAllowed(request, command->second);
            const auto command = DeveloperCommands().find(id);
            if (command == DeveloperCommands().end())
                return request.NoAnswer("the command " + NameOf(id));
            const auto check = request.CheckAsker(EAsker::Developer);
            return check.Code == EErrorCode::Ok ? RunIfAllowed(request, command->second) : check;
        }
    }

    void AddCommandRequests(RequestTable& table)
    {
        table.Add<EParameterCode::BonusType>(OperationCode::AddBonus, EAsker::Player, &Run);
        table.Add<EParameterCode::ServerCommand>(OperationCode::ExecuteServerCommand, EAsker::Player, &Run);
    }
}
