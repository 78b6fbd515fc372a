#pragma once

#include <functional>

#include "common/social/SocialPerson.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A person in a row of persons, or an empty place onto which one can be dropped.
    struct PersonsInfoController : Component
    {
        using Person = Ref<SocialPerson>;
        using Action = std::function<void()>;

        // The kinds of list.
        static constexpr int BiomList = 1, QueueList = 2, EncounterList = 3;

        static inline bool MoveTo = false;        // the fitting empty places blink
        static inline bool startAnim2 = true;     // the picked row goes on blinking
        static inline int SelectedLevelMenu = -1; // the list from which the person was picked

        Required<Image> Ico;
        Ref<Sprite> IcoNull; // of an empty place
        Required<Text> Name, Count;
        Required<Platform::Button> Button;
        Required<Image> Line, ProgressBricks;

        FIELDS_AFTER(Component, Ico, IcoNull, Name, Count, Button, Line, ProgressBricks)

        Action ButtononClick;
        bool IsHead = false;                // of an encounter list
        bool PersonOfCurrentPlayer = false; //
        bool IsBiom = false;                // an empty place of a biome list
        Person SocPersonForRemove;
        int LevelMenu = 0;
        bool TimeTick = false, startAnimTo = true;

        void Show(const Person& person);
        void Show(const Person& person, int l, Action onClick);
        void ShowToQueue(const Person& person, bool q, double briks, Action onClick);
        static Ref<Sprite> SwitchSprite(const SocialPerson& p);
        static std::string ShownName(const SocialPerson& p);
        void UnMove();
        void SelectMove(const SocialPerson& sp);
        void StartAnimation();
        void StopAnimation();
        void StopAnimationTo();

        void OnStart() override { startAnimTo = true; }
        void OnFrame() override;
        void OnDisable() override;

    private:
        void ShowPerson(const SocialPerson* person);
        Routine Blink();

        RoutineLink picked_, waiting_;
    };
}
