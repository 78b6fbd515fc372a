/*
 * Runs a conversation as a walk from line to line. DialogStart and DialogSelectAnswer pick the
 * first line whose condition holds; DialogShowAnswers applies its effects, records it as the last
 * answer and hands it to ShowReplica, which fills Current with the replica and the answers open at
 * that moment. When no line is left, DialogShowAnswers finishes the dialog. Init has to come
 * before a conversation, since QuestProfile is used without a check.
 */
#include "common/quests/dialogs/DialogLogic.h"

#include <algorithm>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "common/player/heroes/Character.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"

// How a conversation runs. Conditions, effects and texts have files of their own.
namespace Trelvane::Common
{
    std::function<bool(const DialogLogic::Condition&)> DialogLogic::ExternalCondition = [](const auto&)
    { return false; };
    std::function<void(DialogLogic&, const DialogLogic::Effect&)> DialogLogic::ExternalEffect =
        &DialogLogic::InnerEffect;

    // One shared line serves all dialogs, so callers must not change it. Nothing hangs below it,
    // which is why choosing it ends the dialog.
    const Ref<DialogLine>& DialogLogic::DefaultNext()
    {
        static const auto next = MakeRef<DialogLine>();
        next->Text = TextResource::Далее; // the language may have changed
        return next;
    }

    void DialogLogic::Init(const PlayerParams& pp, const Ref<Common::Character>& character)
    {
        Params = pp;
        Character = character;
        QuestProfile = character->QuestProfile;
    }

    Ref<QuestPerson> DialogLogic::GetNpc(EMob p)
    {
        return QuestProfile->GetAddQuestPerson(p);
    }

    // ---- lines that can be said now ----

    template <class Lines>
    Ref<DialogLine> DialogLogic::FirstOf(const Lines& lines)
    {
        // The order of the lines decides: where two conditions hold, the earlier line is said, so
        // a special case must stand before the general one.
        for (const auto& line : lines)
            if (IsCondition(line->Condition))
                return line;
        return nullptr;
    }

    // Keeps the order but closes gaps, and DialogSelectAnswer counts in the result: if the second
    // of three answers is closed, number 1 means the third.
    std::vector<Ref<DialogLine>> DialogLogic::GetNextDialogLines(const std::vector<Ref<DialogLine>>& lines)
    {
        std::vector<Ref<DialogLine>> open;
        std::ranges::copy_if(lines, std::back_inserter(open),
                             [&](const auto& line) { return IsCondition(line->Condition); });
        return open;
    }

    std::vector<Ref<DialogLine>> DialogLogic::GetNextDialogLines(const Dialog& dialog)
    {
        return GetNextDialogLines(dialog.StartLines);
    }

    std::vector<Ref<DialogLine>> DialogLogic::GetNextDialogLines(const DialogLine& line)
    {
        return GetNextDialogLines(AllNext(line));
    }

    std::vector<Ref<DialogLine>> DialogLogic::AllNext(const DialogLine& line)
    {
        // A copy, because the linked lines must not end up in the dialog itself. Its own lines
        // come first and so win in FirstOf.
        auto lines = line.NextLines;
        const auto& linked = line.GetLinkLines();
        lines.insert(lines.end(), linked.begin(), linked.end());
        return lines;
    }

    bool DialogLogic::CanStartDialog(const Dialog& dialog)
    {
        return FirstOf(dialog.StartLines) != nullptr;
    }

    // ---- the conversation ----

    void DialogLogic::DialogStart(const Ref<Dialog>& dialog, bool startNew)
    {
        Current = {};
        if (!dialog)
            return CLog::Error("DialogStart: dialog == null");
        if (!Npc && !dialog->StartLines.empty())
            if (const auto speaker = dialog->GetPerson(); speaker != EMob::No)
                Npc = QuestProfile->GetQuestPerson(speaker);

        // Whoever comes back to a line has had its effects.
        if (const auto last = startNew ? nullptr : QuestProfile->GetLastAnswer(*dialog))
            return ShowReplica(last);
        // If no start line is open, this passes null while Current is empty, so the dialog is not
        // marked as finished.
        DialogShowAnswers(FirstOf(dialog->StartLines));
    }

    void DialogLogic::DialogShowAnswers(const Ref<DialogLine>& line)
    {
        if (line)
        {
            // Set before the effects run, because SetNextDialog takes the name of the current
            // dialog from it.
            Current.Replica = line;
            SetEffect(line->Effect); // the answers are chosen with the effects in force
            QuestProfile->SetLastAnswer(line->Quest, line->Number);
            return ShowReplica(line);
        }
        // Replica is still the last line said, and its Quest names the dialog to finish, so it may
        // be reset only afterwards.
        if (Current.Replica && !Current.Replica->Quest.empty())
            QuestProfile->FinishDialog(Current.Replica->Quest);
        else
            CLog::ActualInfo("No current dialog");
        Current.Replica.reset();
        Current.Answers.clear();
    }

    void DialogLogic::ShowReplica(const Ref<DialogLine>& line)
    {
        const auto parts = StringExtensions::SplitList(line->Text, DialogLine::NewLine);
        if (parts.size() > 1)
            ShowParts(*line, parts);
        else
        {
            Current.Replica = line;
            Current.Answers = GetNextDialogLines(*line);
            if (Current.Answers.empty())
                Current.Answers = {DefaultNext()};
        }
        CLOG(Info, Current.ToStringDebug());
    }

    // A long replica becomes a chain of short ones, each with a single answer that leads on. The last one has the
    // answers of the whole.
    void DialogLogic::ShowParts(const DialogLine& line, const std::vector<std::string>& parts)
    {
        // Built from the end, as each part needs its successor. The text "A\B\C" first gives C,
        // which keeps the answers of the whole, then B with an answer leading to C, then A with
        // one leading to B.
        Ref<DialogLine> next;
        for (size_t i = parts.size(); i-- > 0;)
        {
            auto part = MakeRef<DialogLine>(line);
            part->Text = parts[i];
            // Each later part passes through DialogShowAnswers again, where a kept effect would be
            // applied once more. A kept condition could fail after those effects and break the
            // chain.
            part->Condition.clear();
            part->Effect.clear();
            if (i > 0)
                part->Trigger.clear();
            if (next)
                part->NextLines = {MakeRef<DialogLine>("", TextResource::Далее, "", "", line.Number)};
            if (next)
                part->NextLines.front()->NextLines = {next};
            next = std::move(part);
        }
        Current.Answers = next->NextLines;
        Current.Replica = std::move(next);
    }

    void DialogLogic::DialogSelectAnswer(int number)
    {
        // Numbers start at 0. The Ref is copied because Current.Answers is replaced on the way,
        // which would destroy the line still in use.
        if (number >= 0 && number < std::ssize(Current.Answers))
            return DialogSelectAnswer(Ref(Current.Answers[static_cast<size_t>(number)]));
        std::vector<std::string> answers;
        for (const auto& answer : Current.Answers)
            answers.push_back(answer->ToString());
        CLog::Error(fmt::format("No answer {0} in {1}", number, fmt::join(answers, ", ")));
    }

    void DialogLogic::DialogSelectAnswer(const Ref<DialogLine>& line)
    {
        SetEffect(line->Effect);
        // Chosen after the effects of the answer, so they already count in the conditions of the
        // next replica.
        DialogShowAnswers(FirstOf(AllNext(*line)));
    }

    // ---- what the person offers next ----

    void DialogLogic::SetNextDialog(const std::string& title, bool removeCurrent)
    {
        CLOG(Info, fmt::format("SetNextDialog: '{0}' to '{1}'", title, Npc ? Npc->ToString() : ""));
        if (!Npc)
            return CLog::Error("SetNextDialog to no person: " + title);
        // Removed first, so that a dialog naming itself as the next one is not taken away again.
        if (removeCurrent && Current.Replica)
            RemoveNextDialog(Current.Replica->Quest);
        Npc->SetNextDialog(title, false);
    }

    void DialogLogic::RemoveNextDialog(const std::string& title)
    {
        CLOG(Info, fmt::format("RemoveNextDialog: '{0}' from '{1}'", title, Npc ? Npc->ToString() : ""));
        // The title is copied because it may belong to one of the entries that are moved or erased
        // here.
        if (Npc)
            std::erase_if(Npc->NextDialogs, [removed = title](const auto& next) { return next.Title == removed; });
    }

    const NextDialog* DialogLogic::FirstNextActiveDialog(const Ref<QuestPerson>& person)
    {
        // The person stays set after the call, even when nothing is found. The pointer returned
        // leads into NextDialogs and must not be used once that list has changed.
        Npc = person;
        for (const auto& next : person->NextDialogs)
            if (IsCondition(next.Conditions))
                return &next;
        return nullptr;
    }
}
