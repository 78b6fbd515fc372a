/*
 * Writes news as a coloured name, a separator and a deed, and takes it apart again to show it in
 * the reader's language. EndOfName does the recognising for InLanguage and Teller. It relies on
 * Named having replaced each "<" in the name, so that the first closing tag is the one right after
 * it.
 */
#include "common/protocol/people/News.h"

#include "common/quests/dialogs/EReplica.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Common::News
{
    namespace
    {
        constexpr std::string_view Begin = "<color=#ffd359>", End = "</color>", Between = ": ";

        // Where the name ends; npos in a text that begins with none.
        size_t EndOfName(const std::string& text)
        {
            // Both End and Between must follow the name, so a text that merely begins in this
            // colour isn't taken for news.
            const auto end = text.find(End);
            return text.starts_with(Begin) && end != text.npos &&
                           text.compare(end + End.size(), Between.size(), Between) == 0
                       ? end
                       : text.npos;
        }
    }

    std::string Plain(const std::string& text)
    {
        // "<b>" becomes "‹b>": without its opening sign it is no tag, so the rest can stay.
        std::string plain;
        for (const char sign : text)
            if (sign == '<')
                plain += "‹";
            else
                plain += sign;
        return plain;
    }

    std::string Named(const std::string& player)
    {
        return std::string(Begin).append(Plain(player)).append(End);
    }

    std::string Text(const std::string& player, std::string_view deed)
    {
        return Named(player).append(Between).append(deed);
    }

    std::string InLanguage(const std::string& text)
    {
        const auto end = EndOfName(text);
        if (end == text.npos)
            return text;
        // For the name "Ann" the closing tag is at 18, so the deed starts at 18 + 8 + 2 = 28.
        const auto start = end + End.size() + Between.size();
        const auto deed = std::string_view(text).substr(start);
        // The news holds just the name of a replica, which becomes words only here; other deeds
        // are looked up as texts.
        const auto saying = ParseEnum<EChatReplica>(deed);
        return Text(Common::InLanguage(Teller(text)),
                    saying ? TextLocalExt::GetRandomReplica(*saying) : Common::InLanguage(deed));
    }

    std::string Teller(const std::string& text)
    {
        const auto end = EndOfName(text);
        return end == text.npos ? "" : text.substr(Begin.size(), end - Begin.size());
    }
}
