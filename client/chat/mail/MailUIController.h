/*
 * Holds the state of the mail window: the chosen category, the chosen view and the rows that show
 * the result. Category and view are independent, so changing one keeps the other, and either
 * change rebuilds the list.
 */
#pragma once

#include <vector>

#include "client/chat/mail/LetterBox.h"
#include "client/chat/mail/MailButtonController.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Client
{
    struct MailDetailedController;

    // The mail: the letters of a category, the newest first, or only the marked ones of them.
    struct MailUIController : Component
    {
        enum class ViewType
        {
            Full,
            Favorite
        };

        std::vector<Required<MailButtonController>> CategoryButtons;
        // Selected whenever the window is enabled, so a category chosen earlier is not kept.
        EMailCategory ShowCategoryAtStart = EMailCategory::Mail;
        Required<MailDetailedController> LetterPrefab;
        Required<Object> LettersRoot, Empty; // what stands there without letters

        FIELDS_AFTER(Component, CategoryButtons, ShowCategoryAtStart, LetterPrefab, LettersRoot, Empty)
        OPERATIONS(&MailUIController::RefreshMailList, &MailUIController::ShowFavoriteMailsInCategory,
                   &MailUIController::ShowAllMailsInCategory)

        EMailCategory CurrentCategory = EMailCategory::None;
        // Unlike the category, this is not reset in OnEnable.
        ViewType CurrentView = ViewType::Full;

        void SelectCategory(EMailCategory cat);
        void RefreshMailList();
        void ShowFavoriteMailsInCategory() { Choose(ViewType::Favorite); }
        void ShowAllMailsInCategory() { Choose(ViewType::Full); }

        void OnEnable() override;

    private:
        void Choose(ViewType view);
        // Renews the numbers on the buttons without touching the rows, which is enough after a
        // letter has been read.
        void CountLetters();

        PoolInstancer<Ref<Letter>, MailDetailedController> letters_;
    };
}
