/*
 * Takes the touches from the graphics of the hints there are now, and gives them back at its end.
 */
#include "client/tutorial/help/HintsAside.h"

#include <utility>

#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/HelpOverlay.h"
#include "platform/interface/Graphic.h"

namespace Trelvane::Client
{
    HintsAside::HintsAside()
    {
        for (const auto& hint : TutorialHelper::Hints())
            for (auto* graphic : hint->GetComponentsBelow<Graphic>())
                if (std::exchange(graphic->TakesTouches, false))
                    graphics_.push_back(graphic);
    }

    HintsAside::~HintsAside()
    {
        for (auto* graphic : graphics_)
            graphic->TakesTouches = true;
    }
}
