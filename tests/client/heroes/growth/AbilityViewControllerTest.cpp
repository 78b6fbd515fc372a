/*
 * Measures the names on the helper cards of the ability page for each ability in the collection,
 * in English and in Russian. The page is put together from its two templates under one canvas.
 * Each ability is then shown in turn, one frame is run, and the laid out width of each name is
 * held against its card.
 */
#include "client/heroes/growth/AbilityViewController.h"

#include "client/ClientFixture.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using AbilityViewControllerTest = ClientFixture;

    TEST_F(AbilityViewControllerTest, NoNameOfAHelperLiesUnderTheNextCard)
    {
        const Input input;
        const Interface screen{{1280, 720}};
        TextLocalExt::Init(&FileResource::Load);
        auto& page = Object::Create();
        page.AddComponent<Canvas>();
        for (const std::string half : {"LeftAbilities", "CenterAbilities"})
            Clone(Templates::Find("Prefabs/UIObjects/InnerUI/" + half), {.Parent = &page});
        const auto& helpers = *AbilityViewController::I->SinergyAbiList;
        const float gap = helpers.GetComponent<LayoutGroup>()->Spacing.X;
        for (const auto* language : {"En", "Ru"})
        {
            PlayerOptionsExt::SetLanguage(language);
            for (const auto& [id, ability] : PlayerAbilityCollection::Abilities())
            {
                AbilityViewController::I->ShowAbiInfo(id);
                // The frame runs between filling the cards and measuring them, so that the sizes
                // belong to the ability just shown.
                FrameLoop::Current().RunFrame();
                // A name may be wider than its card by two gaps in all. With a card of 100 and a
                // spacing of 10, a name of 120 passes and one of 121 fails.
                for (const auto* card : helpers.GetComponentsBelow<TwoTextImageController>())
                    EXPECT_LE(card->Name->Layout().Size().X, card->GetComponent<Rectangle>()->Width() + gap * 2)
                        << card->Name->Content;
            }
        }
    }
}
