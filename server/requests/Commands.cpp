// The named commands: how they are run, and those without a subject of their own.

#include "common/player/Player.h"
#include "common/protocol/EServerCommand.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"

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

        // Two commands share this answer, GetNds and TryEndGoldDay. The gold day is dealt with
        // before the send, so the reply carries whatever state that step leaves behind.
        Outcome SendMoneyBoxes(Request& request)
        {
            Career::TryEndGoldDay(request.Player());
            request.Send(EventCode::CurrencyNds, request.Player().CurrenciesNds);
            return Done;
        }

        Outcome DropSpentBonuses(Request& request)
        {
            request.Player().Bonuses.RemoveOld();
            return SendBonuses(request);
        }

        Outcome RunIfAllowed(Request& request, const Command& command)
        {
            // Both operations that lead here are registered for EAsker::Player alone, so a command
            // that needs a hero or a map has to have that checked at this point, before its
            // function touches either.
            if (const auto check = request.CheckAsker(command.Asker); !check.IsDone())
                return check;
            if (command.Asker == EAsker::OnMap)
                request.By().IsInWorld = true; // as with any request
            return command.Run(request);
        }

        // Looks the id up among the registered commands first and among the developers' commands
        // second. An id found in both is therefore run as the registered one, without the
        // developer check.
        Outcome Run(Request& request, EServerCommand id)
        {
            if (const auto* command = RequestTable::Whole().Find(id))
                return RunIfAllowed(request, {command->Asker, command->Answer});
            const auto command = DeveloperCommands().find(id);
            if (command == DeveloperCommands().end())
                return request.NoAnswer("the command " + NameOf(id));
            // Entries in the developers' table name only the state that they need, such as Hero or
            // OnMap. The right to use them is asked here, and RunIfAllowed then checks the entry's
            // own asker as well, so both must pass.
            const auto check = request.CheckAsker(EAsker::Developer);
            return check.IsDone() ? RunIfAllowed(request, command->second) : check;
        }
    }

    void AddCommandRequests(RequestTable& table)
    {
        table.Command(EServerCommand::GetMarket, EAsker::Player, &SendMarket);
        table.Command(EServerCommand::GetPremiumShop, EAsker::Player, &SendDayOffer);
        table.Command(EServerCommand::Bonuses, EAsker::Player, &SendBonuses);
        table.Command(EServerCommand::StopActiveBonus, EAsker::Player, &DropSpentBonuses);
        table.Command(EServerCommand::GetNds, EAsker::Player, &SendMoneyBoxes);
        table.Command(EServerCommand::TryEndGoldDay, EAsker::Player, &SendMoneyBoxes);
        table.Command(EServerCommand::GetReceptsPreview, EAsker::Player, &SendRecipePreviews);
        table.Command(EServerCommand::WeaponSwitch, EAsker::Hero, &SwitchWeapons);
        table.Command(EServerCommand::EjectModules, EAsker::Hero, &EjectModules);
        table.Command(EServerCommand::BuyArmorSkin, EAsker::Hero, &BuySkin);
        // AddBonus and ExecuteServerCommand differ only in the parameter that holds the command
        // id; both end in Run.
        table.Add<EParameterCode::BonusType>(OperationCode::AddBonus, EAsker::Player, &Run);
        table.Add<EParameterCode::ServerCommand>(OperationCode::ExecuteServerCommand, EAsker::Player, &Run);
    }
}
