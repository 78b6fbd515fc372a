#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct DialogLineOptions;

    // One row of a dialog table: what a person says, or what the player can answer. The lines at the top and
    // those below an answer are replicas; the lines below a replica are its answers.
    struct DialogLine
    {
        static constexpr std::string_view LineDivs = "\n\r"; // between rows
        static constexpr std::string_view CellDivs = "\t;";  // between the cells of a row
        static constexpr char SubDiv = ',';                  // between the items of a cell
        static constexpr char InnerDiv = ' ';                // between the words of an item
        static constexpr char LineDiv = '\n';
        static constexpr char CellDiv = '\t';
        static constexpr const char* CellDivStr = "\t";
        static constexpr char NewLine = '\\'; // between the parts of a text that are shown one after another
        static constexpr int MaxLineLenth = 125;
        static constexpr char SpaceReplace = '_';

        std::vector<Ref<DialogLine>> NextLines; // below it; a line with several numbers hangs in several places
        std::string Quest;                      // the dialog's name
        std::string Number;                     // "1.2" is the second line below "1"
        std::string Person;                     // who speaks: the name of a mob
        std::string Text;
        std::string Image; // options
        std::string Trigger;
        std::string Condition;
        std::string Effect;

        FIELDS(NextLines, Quest, Number, Person, Text, Image, Trigger, Condition, Effect)

        DialogLine() = default;
        DialogLine(std::string dialog, std::string text, std::string param, std::string info, std::string number);

        // A row that does not read becomes a line of the dialog "Error" that tells why.
        static Ref<DialogLine> TryParse(std::string_view s);

        EMob GetPerson() const;
        const std::string& GetDialogName() const { return Trigger; }

        const DialogLineOptions& Options() const; // parsed once
        const DialogLineOptions& ParseOptions() const;
        bool IsPersonal() const;
        const std::vector<Ref<DialogLine>>& GetLinkLines() const;

        // ---- for editors ----

        void AddLine(const Ref<DialogLine>& line);
        void Reorder(const std::string& number, const std::string& quest);
        void Reorder(); // numbers what is below by its place

        std::string ToCsv(std::string_view br) const;
        std::string ToString() const;

    private:
        mutable Ref<const DialogLineOptions> _options;
    };

    // What the options cell of a line says.
    struct DialogLineOptions
    {
        std::vector<DialogEffect> Bonus;    // shown with the line
        std::vector<Ref<DialogLine>> Lines; // of any dialog, as further answers
        EReplikaType Type = EReplikaType::Normal;
        ETask Task = ETask::None;
        std::string Image;
        std::string Log; // the last thing that did not read
    };
}
