#include "client/tutorial/help/HintsAside.h"

#include <utility>

#include "client/quests/NotificationPersonController.h"
#include "client/tutorial/TutorialHelper.h"
#include "platform/interface/Graphic.h"

namespace Trelvane::Client
{
    HintsAside::HintsAside()
    {
        for (const auto& overlay : TutorialHelper::OpenedHelps)
            if (overlay && !overlay->GetComponent<NotificationPersonController>())
                for (auto* graphic : overlay->GetComponentsBelow<Graphic>())
                    if (std::exchange(graphic->TakesTouches, false))
                        graphics_.push_back(graphic);
    }

    HintsAside::~HintsAside()
    {
        for (auto* graphic : graphics_)
            graphic->TakesTouches = true;
    }
}
