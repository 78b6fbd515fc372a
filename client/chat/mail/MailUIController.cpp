/*
 * Lists the letters of the chosen category and keeps the counts on the buttons. A new category, a
 * new view or a change of the LetterBox leads to RefreshMailList, which builds the list anew and
 * counts. Reading a letter takes a shorter way: its row calls back to CountLetters, and the list
 * stays.
 */
#include "client/chat/mail/MailUIController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/chat/mail/MailDetailedController.h"

namespace Trelvane::Client
{
    RECORDS(MailUIController)

    void MailUIController::OnEnable()
    {
        Listen(LetterBox::OnChange, &MailUIController::RefreshMailList);
        // Init whitens the buttons and sets their counts to zero, so it must come before
        // SelectCategory, which tints the chosen one and counts.
        for (const auto& button : CategoryButtons)
            button->Init();
        SelectCategory(ShowCategoryAtStart);
    }

    void MailUIController::SelectCategory(EMailCategory cat)
    {
        CurrentCategory = cat;
        for (const auto& button : CategoryButtons)
            button->Select(button->Category == cat);
        RefreshMailList();
    }

    void MailUIController::Choose(ViewType view)
    {
        CurrentView = view;
        RefreshMailList();
    }

    void MailUIController::RefreshMailList()
    {
        LetterBox::List shown;
        for (const auto& letter : LetterBox::All())
            if (letter->Category == CurrentCategory && (CurrentView == ViewType::Full || letter->IsMarked))
                shown.push_back(letter);
        // The box keeps the oldest first. Only this list of references is turned round, not the
        // box.
        std::ranges::reverse(shown);
        letters_.ShowAll(shown, *LetterPrefab, *LettersRoot,
                         [this](const Ref<Letter>& letter, MailDetailedController& row)
                         { row.Show(letter, [this] { CountLetters(); }); });
        Empty->SetActive(shown.empty());
        CountLetters();
    }

    void MailUIController::CountLetters()
    {
        // Counted over the whole box and not over the shown list, so the view of marked letters
        // does not lower the numbers.
        const auto& all = LetterBox::All();
        for (const auto& button : CategoryButtons)
        {
            const auto isHere = [&](const auto& letter) { return letter->Category == button->Category; };
            const auto isNew = [&](const auto& letter) { return isHere(letter) && !letter->IsRead; };
            button->SetCount(static_cast<int>(std::ranges::count_if(all, isHere)),
                             static_cast<int>(std::ranges::count_if(all, isNew)));
        }
    }
}
