#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct SocialMapBiomData;
}

namespace Trelvane::Client
{
    // A neighbour biome in the menu: where a person may be sent, or what can be explored.
    struct BiomsInfoController : Component
    {
        using Known = std::vector<Ref<SocialMapBiomData>>;

        static inline bool Move = false; // a person is being moved out of a biome

        Required<Image> Ico, IcoNone, IcoSelect, IcoPerson, IcoCircle, Plus;
        Required<Text> Count, Name, TextTarget;
        Required<Platform::Button> Button, ButtonResearch;
        Required<Image> Target; // fills with the exploration
        Required<Object> RootProgress, RootImageWay;
        Required<Image> IcoItem;

        FIELDS_AFTER(Component, Ico, IcoNone, IcoSelect, IcoPerson, IcoCircle, Plus, Count, Name, TextTarget, Button,
                     ButtonResearch, Target, RootProgress, RootImageWay, IcoItem)

        int link = 0; // its difficulty
        Ref<SocialMapBiomData> BiomData;
        Ref<AnyItem> item;    // what exploring it takes
        std::string NameBiom; // of the member
        bool TimeTick = false, startAnim = true;
        bool Selected = false; // a person is on his way there
        bool IsNear = true;    // to a biome that is explored: it can be explored, too

        void Show(int c, const std::string& val, const Ref<Sprite>& image, const std::string& id,
                  const std::string& name, const Known& bd, bool vis, std::function<void()> onClick);
        void UpdateData(const Known& biomData, int count);
        void MovePerson(const Ref<Sprite>& person, int count);
        void UnMove();
        void Bloked();
        void UnBlocked();
        void Research();
        void StopAnimation();
        Routine AnimationMove();

        void OnFrame() override;
        void OnDisable() override;

    private:
        bool HasItem() const;

        RoutineLink blink_;
    };

    // Marks a biome in which something is explored.
    struct BiomInfoResearchController : Component
    {
        Link<BiomsInfoController> biomInfo;
        Link<Image> Ico;

        FIELDS_AFTER(Component, biomInfo, Ico)
    };
}
