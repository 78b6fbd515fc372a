/*
 * Builds one component from text and checks that a Required link left empty gives an error with
 * file, line and field, while an empty plain Link passes.
 */
#include <gmock/gmock.h>

#include "base/Records.h"
#include "platform/scenes/TemplateBuilder.h"

namespace Trelvane::Platform
{
    struct Turnstile : Component
    {
        Required<Object> Arm;
        Link<Object> Lamp;

        FIELDS_AFTER(Component, Arm, Lamp)
    };
    RECORDS(Turnstile)

    TEST(RequiredLinkTest, ATemplateThatLeavesOneEmptyIsNamedWithTheField)
    {
        const auto errors = [](const char* text)
        {
            TemplateBuilder builder("Gate.object");
            builder.Build(TemplateText::Parse(text, "Gate.object"));
            return builder.Errors();
        };
        EXPECT_THAT(errors("Gate\n    + Turnstile  Arm = Bar\n    Bar\n"), testing::IsEmpty());
        EXPECT_THAT(errors("Gate\n    + Turnstile  Lamp = Bar\n    Bar\n"),
                    testing::ElementsAre("Gate.object:2: Turnstile.Arm: a required link is not filled"));
    }
}
