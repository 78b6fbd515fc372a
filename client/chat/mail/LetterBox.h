#pragma once

#include <string>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "client/chat/mail/EMailCategory.h"
#include "client/core/Statics.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    struct InfoMessage;
}

namespace Trelvane::Client
{
    struct Letter : IEntity // its name is the title
    {
        EMailCategory Category = EMailCategory::Mail;
        std::string Text;
        int Time = 0; // global second
        bool IsRead = false;
        bool IsMarked = false;

        FIELDS_AFTER(IEntity, Category, Text, Time, IsRead, IsMarked)
    };

    // The player's letters, kept in his folder. Nobody writes them: they hold what the game tells in passing, so that
    // he can read it again.
    struct LetterBox
    {
        using List = std::vector<Ref<Letter>>;

        static constexpr size_t Most = 200; // then the oldest go, but for the marked ones

        static void Follow();     // begins to collect
        static const List& All(); // the oldest first
        static void Keep(const InfoMessage& message);
        static void Add(EMailCategory category, const std::string& title, const std::string& text);
        static void Save();

        [[clang::no_destroy]] static inline Event<> OnChange;

    private:
        static inline List letters_;
        static inline std::string folder_; // of the player whose letters these are
        static inline const Statics resets_{Statics::EScope::Player, letters_, folder_};
    };
}
