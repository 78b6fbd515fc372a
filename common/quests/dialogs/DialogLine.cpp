/*
 * Reads, writes and renumbers a single line of a dialog. TryParse and ToCsv share one table of
 * cells, so both keep the same order of columns. The Image cell holds a small list of options as
 * text; it is parsed when first asked for and the result is kept in _options, from which
 * IsPersonal and GetLinkLines answer. Numbers follow the place in the tree: AddLine and Reorder
 * derive them from the upper line and carry them down.
 */
#include "common/quests/dialogs/DialogLine.h"

#include <array>
#include <stdexcept>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/dialogs/DialogParamParser.h"
#include "common/social/map/ESocMapBuilding.h"
#include "common/terra/holding/EOrderType.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(DialogLine, DialogEffect)

    std::string DialogEffect::ToString() const
    {
        return fmt::format("{0} {1}", NameOf(Effect), StringExtensions::ToStringPlusMinus(Count));
    }

    // ---- rows ----

    DialogLine::DialogLine(std::string dialog, std::string text, std::string param, std::string info,
                           std::string number)
        : Quest(std::move(dialog)),
          Number(std::move(number)),
          Text(std::move(text)),
          Image(std::move(param)),
          Trigger(std::move(info))
    {
    }

    namespace
    {
        // The cells in the order in which they stand in a row. The last one may be missing.
        constexpr std::array Cells{&DialogLine::Quest,     &DialogLine::Number, &DialogLine::Person,
                                   &DialogLine::Text,      &DialogLine::Image,  &DialogLine::Trigger,
                                   &DialogLine::Condition, &DialogLine::Effect};
    }

    // Never returns null. A row that is too short gives a line named "Error", with the number of
    // cells found in Person and the raw input in Text, so that it can be seen and corrected. Only
    // the first row of the input is read.
    Ref<DialogLine> DialogLine::TryParse(std::string_view s)
    {
        auto line = MakeRef<DialogLine>();
        const auto rows = StringExtensions::SplitTable(s);
        const size_t count = rows.empty() ? 0 : rows.front().size();
        // Seven cells are enough, and Effect then stays empty; six are an error.
        if (count < Cells.size() - 1)
        {
            line->Quest = "Error";
            line->Person = fmt::format("{0} cells instead of {1}", count, Cells.size());
            line->Text = s;
            return line;
        }
        // Cells beyond the eighth are ignored.
        for (size_t i = 0; i < std::min(count, Cells.size()); ++i)
            (*line).*Cells[i] = rows.front()[i];
        // Only the name of the dialog is trimmed. For "  Elder " first is 2 and the last letter
        // stands at 6, so 5 characters are taken. A name of blanks alone needs the check, because
        // substr would throw at npos.
        const auto first = line->Quest.find_first_not_of(' ');
        line->Quest =
            first == std::string::npos ? "" : line->Quest.substr(first, line->Quest.find_last_not_of(' ') - first + 1);
        return line;
    }

    std::string DialogLine::ToCsv(std::string_view br) const
    {
        std::string row;
        for (const auto cell : Cells)
        {
            // The separator goes before every cell except the first, so an empty Effect still
            // leaves its column at the end of the row.
            if (cell != Cells.front())
                row += br;
            row += this->*cell;
        }
        return row;
    }

    std::string DialogLine::ToString() const
    {
        return Quest + "|" + Number + "|" + Person + ": " + Text;
    }

    EMob DialogLine::GetPerson() const
    {
        return MathExtensions::TryParseToEnum<EMob>(Person);
    }

    // ---- options ----

    namespace
    {
        using Option = DialogParamParser<EDialogParams>;

        // Word 1 names the member of E and word 2 the amount.
        template <class E>
        DialogEffect Reward(EResult kind, const Option& item)
        {
            return {kind, static_cast<int>(item.GetSubCondition<E>(1)), item.TryGetInt(2)};
        }

        // Adds one option to those already read. Bonuses and linked lines pile up, while Image,
        // Type, Task and Log keep what the last option set, so the order within the cell matters.
        void Read(const Option& item, const DialogLine& line, DialogLineOptions& options)
        {
            const auto picture = [&] { return item.Has(1) ? item.Effect[1] : std::string(); };
            switch (item.Type)
            {
            case EDialogParams::No: options.Log = "Параметр не распознан: " + item.Effect.front(); break;
            case EDialogParams::NoPerson: options.Type = EReplikaType::NoPerson; break;
            case EDialogParams::Image: options.Image = picture(); break;
            case EDialogParams::Link:
            {
                const auto& dialog = item.Has(2) ? item.Effect[2] : line.Quest;
                const auto number = picture();
                // The link is looked up while parsing and then kept, so the DialogList has to be
                // filled before the options are first asked for. A miss is only noted in Log and
                // stays until the options are parsed again.
                if (const auto linked = DialogList::I.GetLine(dialog, number))
                    options.Lines.push_back(linked);
                else
                    options.Log = "Фраза для ссылки '" + dialog + ":" + number + "' не найдена";
                break;
            }
            case EDialogParams::Event:
                // Set even without a word 1, so an Event that names no picture clears one given
                // earlier in the cell.
                options.Image = picture();
                options.Type = EReplikaType::Event;
                break;
            case EDialogParams::NoReplica:
                options.Image = picture();
                options.Type = EReplikaType::NoReplica;
                break;
            case EDialogParams::NotOpen: options.Type = EReplikaType::NotOpen; break;
            case EDialogParams::Task: options.Task = item.GetSubCondition<ETask>(1); break;
            case EDialogParams::Bonus: options.Bonus.push_back(Reward<EBonus>(EResult::Bonus, item)); break;
            case EDialogParams::Currency: options.Bonus.push_back(Reward<ECurrency>(EResult::Currency, item)); break;
            case EDialogParams::Ally: options.Bonus.push_back(Reward<EMob>(EResult::Mob, item)); break;
            case EDialogParams::Collection:
                options.Bonus.push_back(Reward<ECollection>(EResult::Collection, item));
                break;
            case EDialogParams::PlayerProgress:
                options.Bonus.push_back(Reward<EMainTargetGroup>(EResult::MainTargetGroup, item));
                break;
            case EDialogParams::SocialTask:
                options.Bonus.push_back(Reward<ESocMapBuildingType>(EResult::SocialTask, item));
                break;
            case EDialogParams::Order:
                // An order is shown as the slot that it takes, as in ExternalEffectTest.
                options.Bonus.push_back({EResult::Slot,
                                         ToNumber(EnumsExtensions::GetSlotType(item.GetSubCondition<EOrderType>(1))),
                                         item.TryGetInt(2)});
                break;
            case EDialogParams::TerraElementByGold:
                // No terra is known here, so the element is fixed and Count carries the gold
                // itself. The number of pieces is worked out only when the effect runs, from the
                // element of the location.
                options.Bonus.push_back({EResult::Element, ToNumber(ETrigger::Adamantium), item.GetInt(1)});
                break;
            default: options.Log = "Неизвестный параметр: " + NameOf(item.Type);
            }
        }
    }

    const DialogLineOptions& DialogLine::Options() const
    {
        // Once parsed, the options do not follow later changes of Image; ParseOptions has to be
        // called to read the cell again.
        return _options ? *_options : ParseOptions();
    }

    // Fills a new object and puts it in place of the old one, so references from an earlier
    // Options or GetLinkLines should not be held across this call.
    const DialogLineOptions& DialogLine::ParseOptions() const
    {
        auto options = MakeRef<DialogLineOptions>();
        for (const auto& item : Option::ParseLine(Image))
            Read(item, *this, *options);
        // One message at most, that of the last option that failed.
        if (!options->Log.empty())
            CLog::ActualInfo("ParseOptions: " + options->Log);
        _options = std::move(options);
        return *_options;
    }

    bool DialogLine::IsPersonal() const
    {
        return Options().Type == EReplikaType::Normal;
    }

    const std::vector<Ref<DialogLine>>& DialogLine::GetLinkLines() const
    {
        return Options().Lines;
    }

    // ---- editing ----

    void DialogLine::AddLine(const Ref<DialogLine>& line)
    {
        // Pushed first, so that the size is the new number: the third line below "2.1" becomes
        // "2.1.3".
        NextLines.push_back(line);
        line->Reorder(fmt::format("{0}.{1}", Number, NextLines.size()), Quest);
    }

    // Overwrites the number, so a line that stood under several keeps only the one set last.
    void DialogLine::Reorder(const std::string& number, const std::string& quest)
    {
        Number = number;
        Quest = quest;
        Reorder();
    }

    // Renumbers what hangs below and leaves the line's own number alone; it suits a change in the
    // order of NextLines. Each child does the same in turn until a line has none, which requires a
    // tree without cycles.
    void DialogLine::Reorder()
    {
        for (size_t i = 0; i < NextLines.size(); ++i)
            NextLines[i]->Reorder(fmt::format("{0}.{1}", Number, i + 1), Quest);
    }
}
