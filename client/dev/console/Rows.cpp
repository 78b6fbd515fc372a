#include "client/dev/console/Rows.h"

#include "client/dev/console/DeveloperUIController.h"
#include "common/protocol/EServerCommand.h"

namespace Trelvane::Client::Console
{
    Row Plain(std::string label, Color mark, Action click)
    {
        return {std::move(label), mark, std::move(click)};
    }

    Row Command(std::string label, EServerCommand command)
    {
        return Plain(std::move(label), Blue, [command] { DeveloperUIController::Cmd(command); });
    }

    Row Command(std::string label, std::function<std::string()> value, EServerCommand command)
    {
        auto row = Command(std::move(label), command);
        row.Value = std::move(value);
        return row;
    }

    Row Live(std::string label, std::function<std::string()> value, Color mark, Action click)
    {
        return {std::move(label), mark, std::move(click), std::move(value)};
    }

    Row Switch(std::string label, Color mark, std::function<bool()> isOn, Action click)
    {
        return Live(
            std::move(label), [isOn = std::move(isOn)] { return isOn() ? "(on)" : "(off)"; }, mark, std::move(click));
    }

    Row Switch(std::string label, Color mark, bool& flag)
    {
        return Switch(std::move(label), mark, [&flag] { return flag; }, [&flag] { flag = !flag; });
    }

    Row Group(std::string label, Color mark, std::function<Rows()> fill)
    {
        label += " =>";
        return {label, mark, nullptr, nullptr, label, std::move(fill)};
    }

    Row Column(std::string label, Color mark, std::string column, std::function<Rows()> fill)
    {
        return {std::move(label), mark, nullptr, nullptr, std::move(column), std::move(fill)};
    }

    Rows operator+(Rows rows, Rows more)
    {
        std::ranges::move(more, std::back_inserter(rows));
        return rows;
    }
}
