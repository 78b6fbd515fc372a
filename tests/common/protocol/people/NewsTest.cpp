/*
 * Checks that a stored news text is shown in the current language: the known neighbour gets his
 * English name, the unknown "Ann" keeps hers, and the Russian words of the deed are gone.
 */
#include "common/protocol/people/News.h"

#include <gtest/gtest.h>

#include "common/texts/TextTables.h"

namespace Trelvane::Common
{
    TEST(NewsTest, AMadeUpNeighbourHasHisNameInThePlayersLanguage)
    {
        constexpr auto* deed = "ваш обмен состоялся";
        TextLocalExt::SetCurrentLanguage(TextLocalExt::En);
        for (const auto& [name, shown] : {std::pair{"Аларик", "Alaric"}, {"Ann", "Ann"}})
        {
            const auto news = News::InLanguage(News::Text(name, deed));
            EXPECT_EQ(News::Teller(news), shown);
            EXPECT_EQ(news.find(deed), news.npos);
        }
        // The language is shared by the whole process, so it is put back for later tests.
        TextLocalExt::SetCurrentLanguage(TextLocalExt::Ru);
    }
}
