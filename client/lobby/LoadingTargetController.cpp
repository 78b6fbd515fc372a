/*
 * Fills the card of a goal from two sources: picture and title belong to the goal itself, while
 * medal, result picture and, with one exception, the subtitle come from its group.
 */
#include "client/lobby/LoadingTargetController.h"

#include "base/Records.h"
#include "client/toolkit/Captions.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ScreenParts.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(LoadingTargetController)

    namespace
    {
        // A card may leave parts out.
        void Fill(const Link<Image>& image, const Ref<Sprite>& picture)
        {
            // The test lets one Show serve cards of different layouts: a link that is not set is
            // passed over.
            if (image)
                image->Sprite = picture;
        }

        void Fill(const Link<Text>& label, const std::string& text)
        {
            if (label)
                label->Content = text;
        }
    }

    void LoadingTargetController::Show(EMainTarget target, int number, bool isSelected)
    {
        Target = target;
        const auto group = MainTargetExt::GetGroup(target);
        Fill(TargetImage, ImageExt::GetSprite(target));
        Fill(MedalImage, ImageExt::GetSpriteMedal(group));
        Fill(ResultImage, ImageExt::GetSpriteResult(group));
        // The namespace has to be written out, because the member Show hides the free function of
        // that name.
        Client::Show(BorderImage, isSelected);
        Fill(NumberText, std::to_string(number));
        Fill(TitleText, InOneLine(TextLocalExt::GetTextTutor(target)));
        // TBossHunt has a subtitle of its own; the other goals share that of their group.
        Fill(SubtitleText, target == EMainTarget::TBossHunt
                               ? TextResource::КаждыйСпасенныйВыжившийНаОдногоПринесенногоВЖертвуМеньше
                               : TextLocalExt::GetText(group));
    }
}
