/*
 * Declares the component that keeps what floats over the 3D world and starts the short effects of
 * the screen. Prefabs are its fields, live widgets sit in registries or lists, and callers find it
 * through the static I. Things in the world get their widgets through pairs of Show and Remove
 * methods. Changes in the player's goods enter through the OnUpdate overloads, which pick a look
 * and pass it on to the Fly family. What needs no instance is static.
 */
#pragma once

#include <functional>
#include <map>
#include <optional>

#include "common/terra/positions/MapPos.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    // Declared with their underlying type, these enums can be passed by value without their
    // headers. The type must match the real definition, and code that names an enumerator has to
    // include that definition.
    enum class EAchiverPersons : int;
    enum class EBonus : int;
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class ETrigger : int;
    struct AnyItem;
    struct Building;
    struct Daylik;
    struct Lootbox;
    struct PlayerAlly;
    struct TerraMusor;
}

namespace Trelvane::Client
{
    enum class EBuildingAction : int;

    // Names alone are enough for the links, pointers and references below; a source that uses the
    // members of one of these must include its header.
    struct BuildingFrontController;
    struct DaylikTaskList;
    struct FloatButtonController;
    struct FloatImageController;
    struct FloatProgressController;
    struct FloatSelectionController;
    struct FloatTimerController;
    struct FlyerController;
    struct InfoFonButtonController;
    struct InfoImagesControllerGold;
    struct InfoImagesControllerUniversal;
    struct InfoMessageController;
    struct PetrolTimer;
    struct QuestPersonProfile;
    struct SimpleAnimator;
    struct StaticFloatImageController;
    struct TerraDataBehaviour;
    struct TerraTriggerController;

    // What floats over the 3D world: one widget of each kind for a thing there, and the short effects of the screen.
    // It is there while the world's screen is.
    struct UIImages : Component
    {
        using Action = std::function<void()>;
        using Picture = Ref<Sprite>;
        // A map holds one entry for a key, so a target has at most one widget of each kind, while
        // widgets of different kinds may share a target.
        template <class Widget>
        using Registry = std::map<Link<Transform>, Link<Widget>>; // by what they float over
        using EnergyLinks =
            std::vector<std::pair<Ref<Building>, std::vector<Ref<Building>>>>; // sources, and whom they feed
        using Burst = std::vector<std::pair<std::string, int>>;                // animations, and how many of each

        // ShowFloatImage uses OverHeadQuest, which lies half a unit above OverHead: 1.5 against 1.
        static constexpr Vector3 ButtonsOver3d{0, 1.5f, 0}, OverHead{0, 1, 0}, OverHeadQuest{0, 1.5f, 0};
        // The seconds given to the jobs in UIImages.cpp must stay below this: the remainder runs
        // from 0 to 29, so a job set to 30 would never come up.
        static constexpr int RareUpdateCountMax = 30; // seconds in the round of rare jobs
        // Ends in a slash because names are appended as they are: "Drons" becomes
        // "UI/Animations/Items/Drons".
        static constexpr const char* Path = "UI/Animations/Items/";

        // Empty until the first OnWake, so static code tests it before use.
        static inline Link<UIImages> I;

        // Where the game's pictures are found from now on.
        Ref<SpriteAtlas> BuildingAtlas, MainAtlas, SocialAtlas;

        Required<Image> ImagePrefab;
        Required<Text> TextPrefab, SubtextPrefab;
        Required<InfoMessageController> InfoMessagePrefab;
        Required<FloatImageController> FloatImagePrefab;
        Required<FloatSelectionController> SelectionPrefab;
        Required<FloatTimerController> TimerPrefab;
        Required<StaticFloatImageController> StaticImagePrefab;
        Required<InfoImagesControllerGold> GoldPrefab;
        Required<FlyerController> FlyerPrefab;
        Required<Object> TrailPrefab;
        Required<InfoFonButtonController> InfoFonButton;
        Required<Image> ProgressBoss, HandPrefab;
        Link<Object> HealthViewerPrefab;

        FIELDS_AFTER(Component, BuildingAtlas, MainAtlas, SocialAtlas, ImagePrefab, TextPrefab, SubtextPrefab,
                     InfoMessagePrefab, FloatImagePrefab, SelectionPrefab, TimerPrefab, StaticImagePrefab, GoldPrefab,
                     FlyerPrefab, TrailPrefab, InfoFonButton, ProgressBoss, HandPrefab, HealthViewerPrefab)

        std::vector<Link<InfoImagesControllerUniversal>> Infos;
        Registry<Image> Images;
        Registry<InfoMessageController> Replikas;
        // Of all the registries only this one and FloatImages are filtered by RareUpdate, which
        // switches off what isn't on the player's land.
        Registry<DaylikTaskList> TaskLists;
        Registry<FloatImageController> FloatImages;
        Registry<FloatButtonController> FloatButtons;
        Registry<FloatSelectionController> FloatSelections;
        Registry<FloatProgressController> FloatProgresses;
        // These icons belong to a spot and not to a target, so they are told apart by their
        // position.
        std::vector<Link<StaticFloatImageController>> StaticImages;
        // A badge and its trigger's IsGoldOn have to change together; go through PreInitFloatImage
        // and RemoveFloatImageGold and not through the list.
        std::vector<Link<InfoImagesControllerGold>> GoldImages;
        // RemoveFloatImage takes a person out together with the mark, and RareUpdate drops those
        // who are gone.
        std::vector<Link<Transform>> ShowPathTargets; // persons who have something to say

        // Starts silent; OnWake lifts it when GameEvents::IsPlayer is set. The OnUpdate overloads
        // obey it, while a direct call to Fly or to a burst doesn't ask.
        bool noCurrencies = true;                    // gains and losses show nothing
        // The sprite overload of Fly clears it when it launches, so whoever wants several flights
        // from one place must set it before each, as FlyChunks does.
        std::optional<Vector2> CurrencyFromPosition; // pixel at which the next flight starts; else at the pointer
        double NextReplikaTime = 0;                  // global second until which plain chatter waits
        // Only its remainder by RareUpdateCountMax matters; it picks the job of the moment.
        int RareUpdateCount = 0;

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

        // ---- widgets over things (UIImages.cpp) ----

        static void CloseAll(bool statics); // bubbles, choices and progress bars stay
        static void OpenAll();

        // A toggle more than a plain show: a call for a building that has its panel may fold, open
        // or close it.
        void ShowFloatInfo(BuildingFrontController& bfc, bool showAll, bool sounded);
        InfoImagesControllerUniversal* GetFloatImage(const BuildingFrontController& bfc) const;
        void RemoveFloatImage(const BuildingFrontController& bfc);
        // The panel is destroyed by this, so the caller mustn't use the reference afterwards.
        void Remove(InfoImagesControllerUniversal& imgs);

        Image* ShowFloatImage(const Transform& target, const Picture& sprite, const std::string& sound, Action onClick,
                              bool nativeSize);
        // The image belongs to the registry and may go with its target, so ask again and don't
        // keep the pointer.
        Image* GetImage(const Transform& target) const;
        void RemoveFloatImage(const Transform& target);

        void ShowBad(const Transform& target, const PetrolTimer& bad);
        void RemoveBad(const Transform& target);
        // Gives back the target's button if it has one, and a new one is still without content;
        // ShowFloatButton fills it.
        FloatButtonController* CreateFloatButton(const Transform& target);
        void ShowFloatButton(const Transform& target, const Picture& sprite, const std::string& text, Action onClick);
        void RemoveFloatButton(const Transform& target);
        FloatSelectionController* CreateFloatSelection(const Transform& target);
        void RemoveFloatSelection(const Transform& target);
        void ShowProgress(const Transform& target, float time); // not while the target has a bar
        void RemoveProgress(const Transform& target);
        // There is no matching Remove, since the timer isn't kept anywhere here.
        void ShowFloatTime(const Transform& target, float time);

        void ShowStaticImages(Vector3 pos, const Picture& sprite);
        void ShowTerraRewards();
        void ShowTerraRewards(TerraDataBehaviour& terra);
        void HideTerraRewards();

        // Reserves the badge without filling it: the caller still owes it an Init, which
        // ShowFloatImageGold does by itself.
        InfoImagesControllerGold* PreInitFloatImage(TerraTriggerController& target);
        // The place is handed to the badge as it is, null included.
        InfoImagesControllerGold* ShowFloatImageGold(TerraTriggerController& target, const Transform* pos = nullptr);
        // Pass click only when the player took the harvest, since it may start the animation and
        // sound of a take.
        void RemoveFloatImageGold(TerraTriggerController& target, bool click);

        // ---- talk and quests (UIImagesTalk.cpp) ----

        static float ReadingTime(const std::string& text); // in seconds

        // A speech bubble; 0 seconds: as long as it takes to read.
        void ShowReplika(const Transform& target, const std::string& info, Color color, float seconds);
        void ShowReplikaInVisibleCentre(const Transform& target, const std::string& info, Color color, float seconds);
        void RemoveReplika(const Transform& target);
        bool IsSaid(const std::string& info) const; // by the hero, at this moment
        void ShowRandomReplikas();
        void ShowBossMessage();
        void ShowQuestImages();
        void ShowQuestImages(QuestPersonProfile& person);
        void ShowQuestImagesDelay(float delay);
        void ShowTaskInformer(const Transform& target, const Ref<Daylik>& daylik);
        void RemoveTaskInformer(const Transform& target);

        // ---- gains that fly to their counters (UIImagesFlights.cpp); all places are pixels ----

        static Vector2 LeftCorner();
        static Vector2 RightCorner();
        static Vector2 ScreenCentr();
        static Quaternion GetRotation();

        void NoCurrenciesFor(float seconds);
        // The event handlers in OnEnable choose among these overloads by type. All of them stay
        // quiet while noCurrencies is set, and a negative add is a loss.
        void OnUpdate(ECurrency currency, int add);
        void OnUpdate(const Ref<PlayerAlly>& ally, int add);
        void OnUpdate(EAchiverPersons persons, int add);
        void OnUpdate(EBonus bonus, int add);
        void OnUpdate(ETrigger element, int add);
        void OnUpdate(ECollection collection, int add);
        void OnUpdate(ECollection collection, int add, Vector2 from);
        void ShowCurrencyFly(ECurrency currency, int add);
        void FlyMany(const Picture& sprite, int add);
        void Fly(const Picture& sprite, int count, Vector2 from, Vector2 to); // a loss sinks instead
        void Fly(const Picture& sprite, int count, Vector2 to);
        void Fly(const AnyItem& item);
        void Fly(const TerraMusor& musor);
        // The rotation is in degrees here and is converted before it reaches the flyer.
        void Fly(const std::string& path, Vector2 position, Vector2 to, float rotation, float power, float uskorenie);
        void ShowLootAnimashka(const std::string& path, int count, Vector2 to);
        void ShowLootAnimashka(Vector2 centr, float power, float uskorenie, const std::string& path, int count,
                               Vector2 to);
        // Takes several kinds at once and spreads them around one common circle; they all fly to
        // RightCorner.
        void ShowLootAnimashka(Vector2 centr, float power, float uskorenie, const Burst& loot);
        void ShowLoot(const Lootbox& box, Vector2 centr, float power, float uskorenie, int count);
        // A positive y rises and a negative one sinks. The caller may still adjust the flyer, as
        // the overload with a colour and a size does.
        FlyerController* FlyVertical(const Picture& sprite, int count, Vector2 from, float y);
        void FlyVertical(const Picture& sprite, int count, Vector2 from, float y, Color color, float size);
        void FlyVertical(const std::string& text, Vector2 from, float y);
        // The image is destroyed after three seconds, so the pointer is good for finishing touches
        // only.
        Image* ShowFlyImage(const Picture& sprite, Vector2 position, Vector2 to);

        // Animations that play once. They need no world: the lobby and the craft show them too.
        static SimpleAnimator* ShowUIFloatUpAnimation(Vector2 position, const std::string& path);
        static SimpleAnimator* ShowUIFloatUpTakeAnimation(Vector2 position, Vector3 scale);
        static SimpleAnimator* ShowUIFloatUpTakeAnimation(const Component& over); // a button or any other widget
        static SimpleAnimator* ShowUIFloatUpTakeAnimationForTree(Vector2 position, Vector3 scale);
        static SimpleAnimator* ShowUIAnimationGexaedr(Vector2 position);
        static SimpleAnimator* ShowUIFloatUpAnimationBlack(Vector2 position);
        static Vector2 PixelOf(const Component& widget);

        // ---- lines and paths (UIImagesTrails.cpp) ----

        void OnChangeBuilding(const Ref<Building>& building, EBuildingAction action);
        void ShowTrails();
        void ShowLines(const EnergyLinks& links);
        void ShowTrails(const EnergyLinks& links);

        // One dotted, wavy piece of a path on a map. The wave changes its side at a turn wider than `angel`.
        static Object* DrawPathPoint(const Transform& from, const Transform& to, const Transform* prev, Object& root,
                                     const Object& point, int step, float waveFactor, float angel, int waveCount,
                                     float xDelta, float yDelta);

    private:
        InfoImagesControllerGold* FindBadge(const TerraTriggerController& target) const;
        void UpdateInfos();
        void ForgetDead();
        void RareUpdate();
        void ShowBuildingInfos();
        // Takes the picture by value on purpose: the coroutine lives on after FlyMany has
        // returned, and a reference could outlive what it refers to.
        Routine FlyChunks(Picture sprite, int add);

        std::vector<Link<Object>> trails_;
        // The beat of RareUpdate, and with it the unit in which the round of jobs is counted.
        FrameSkiper second_{1};
        // The land for which ShowOnly last ran; RareUpdate compares the player's present land with
        // it.
        MapPos prevPos_;
    };
}
