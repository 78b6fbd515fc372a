/*
 * Collects notifications, achievements and completed dayliks as letters, and stores them for the
 * current player. The handlers that Follow hooks up all end in Add, which appends, trims, saves
 * and then fires OnChange. Letters are shared by reference: whoever changes a flag on one calls
 * Save himself, and that fires no event.
 */
#include "client/chat/mail/LetterBox.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/FolderSave.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/LocalText.h"
#include "common/player/Times.h"
#include "common/player/progress/PlayerAchivements.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/Saver.h"

namespace Trelvane::Client
{
    struct StoredLetters
    {
        LetterBox::List List;

        FIELDS(List)
    };

    RECORDS(Letter, StoredLetters)
    RESETS(Run, LetterBox::OnChange)

    namespace
    {
        constexpr const char* File = "Letters";

        void OnDaylik(const DaylikAction& change)
        {
            if (!change.Daylik || change.Action != EDaylikAction::Complete)
                return;
            const bool isQuest = change.Daylik->IsMainOrTask();
            LetterBox::Add(isQuest ? EMailCategory::Quest : EMailCategory::Tasks, TextLocalExt::GetName(*change.Daylik),
                           LocalText::Get(isQuest ? "MailQuestDone" : "MailTaskDone"));
        }

        void OnAchivement(const PlayerAchivement& deed)
        {
            const auto& info = TextLocalExt::LoadInfo(deed.Id);
            LetterBox::Add(EMailCategory::Achivments, info.Name,
                           LocalText::Get("MailAchivementReached", deed.GetLevel()) + "\n" + info.Description);
        }
    }

    void LetterBox::Follow()
    {
        GameEvents::OnNotification.Add(&LetterBox::Keep);
        GameEvents::OnAchivement.Add(&OnAchivement);
        ServerController::Game->OnUpdateDaylik.Add(&OnDaylik);
    }

    const LetterBox::List& LetterBox::All()
    {
        // The folder tells whose letters are loaded; when it differs from the current one, they
        // are read again. If nothing can be loaded, the list is empty. Callers get the shared list
        // itself, so an Add while they walk through it would invalidate their iterators.
        if (folder_ != FolderSave::BasePath())
        {
            folder_ = FolderSave::BasePath();
            letters_ = Saver::I->Load<StoredLetters>(File).value_or(StoredLetters{}).List;
        }
        return letters_;
    }

    void LetterBox::Keep(const InfoMessage& message)
    {
        auto from = News::Teller(message.Message);
        if (from.empty())
            from = message.From == EMob::No ? LocalText::Get("MailFromGame") : TextLocalExt::Name(message.From);
        Add(EMailCategory::Mail, from, message.Message);
    }

    void LetterBox::Add(EMailCategory category, const std::string& title, const std::string& text)
    {
        // Called for its effect: the stored letters must be loaded before the new one is appended,
        // or Save would write a list without them.
        All();
        auto letter = MakeRef<Letter>();
        letter->Name = title;
        letter->Category = category;
        letter->Text = text;
        letter->Time = Times::Now;
        letters_.push_back(std::move(letter));
        // The 201st letter pushes out the first unmarked one from the front. The new letter is
        // unmarked too, so if the 200 before it are all marked, it goes itself.
        if (letters_.size() > Most)
            if (const auto oldest = std::ranges::find(letters_, false, [](const auto& kept) { return kept->IsMarked; });
                oldest != letters_.end())
                letters_.erase(oldest);
        Save();
        OnChange();
    }

    void LetterBox::Save()
    {
        Saver::I->Save(File, StoredLetters{letters_});
    }
}
