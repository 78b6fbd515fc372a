#pragma once

#include "client/craft/quests/tips/CraftOperation.h"
#include "common/craft/EStat.h"
#include "common/craft/Element.h"
#include "common/craft/Position.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Text.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    ENUM(QuestFinishType, int, WelcomeMessage, CreateElement, MoveElement, ThreeLine, Shreder, ThreeLineCube,
         OnCreateElement, OnRead)
    ENUM(CheckType, int, Cell, Element) // the bound cell must be empty; must hold one
    ENUM(LifeTrigger, int, LifeUntilCompleted, LifeTime)
    ENUM(EScenarioType, int, Move, PunchScale, Appear, Resize, Blinking)

    // One step of a tip's little play.
    struct MoveScenario
    {
        EScenarioType ScenarioType = EScenarioType::Move;
        Link<Image> ActionObject;
        float Deley = 0;
        float Speed = 1;   // seconds
        bool Flip = false; // the next step begins together with it
        std::string DText; // the key of a new caption, if it has one
        Link<Object> MoveTo;
        float Fade = 1;
        float Size = 1;
        int BlinkingNumber = 1;

        Vector3 StartPosition;
        float StartFade = 1;
        float StartSize = 1;

        FIELDS(ScenarioType, ActionObject, Deley, Speed, Flip, DText, MoveTo, Fade, Size, BlinkingNumber)
    };

    // What must be true of the board before a tip is shown.
    struct FinishIssue
    {
        bool IsPosition = true;
        uint8_t X = 0, Y = 0;
        GridStatusTypes Status = GridStatusTypes::Occupied;
        bool IsState = false;
        EElementState State = EElementState::NeutralSleep;
        bool IsStat = false;
        EStat Stat = EStat::ThreeLine;
        int StatAmout = 0;

        FIELDS(IsPosition, X, Y, Status, IsState, State, IsStat, Stat, StatAmout)
    };

    // A tip that plays one move: once in the middle of the screen, then again and again at the panel until the player
    // has made it. Inside a cloud it is only the play.
    struct CraftQuestTyps : Component, IPressHandler
    {
        QuestFinishType QuestType = QuestFinishType::WelcomeMessage;
        CheckType QuestCheckType = CheckType::Cell;
        Position BindCell;
        int Stage = 0;              // the only one on which it is shown; 0 is any
        int StagePointerAppear = 0; // the same for its pointer
        bool IsWorkOnIssues = false;
        std::vector<FinishIssue> FinishIssueList;
        std::vector<CraftOperation> OperationList;
        LifeTrigger QuestLifeTimeTrigger = LifeTrigger::LifeUntilCompleted;
        float LifeTime = 0;
        bool NoMark = false, NoPointer = false, ShowOnlyTextWhenOpen = false;
        std::vector<MoveScenario> MoveScenarioList;
        Link<Text> MiniText;
        Link<Object> LeftPart, RightPart; // the play, the text

        Link<Object> CellMark, GreenPointer; // given by the panel
        Event<> OnStartPlay;
        bool IsCloudOwner = false, IsOpen = false, IsSeen = false;
        int Index = -1; // of the step that is played

        FIELDS_AFTER(Component, QuestType, QuestCheckType, BindCell, Stage, StagePointerAppear, IsWorkOnIssues,
                     FinishIssueList, OperationList, QuestLifeTimeTrigger, LifeTime, NoMark, NoPointer,
                     ShowOnlyTextWhenOpen, MoveScenarioList, MiniText, LeftPart, RightPart)

        void Init(bool cloudOwner);
        void OpenQuest(bool state);
        void StartAnimnation();
        void PlayAnimation();    // from the next step on
        void RestartAnimation(); // stops it and puts everything back
        void FinishQuest();      // if its cell is as it asks
        void FinishQuestByTrigger();
        void DestroyTyp(float time);
        void Check(); // at every new stage

        void OnPointerClick(const PointerEvent& event) override;
        void OnLateFrame() override;

    private:
        bool IsOnlyRead() const;
        Tween Play(const MoveScenario& step);

        std::vector<Tween> tweenList_;
        bool isFinished_ = false;
    };
}
