#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "client/toolkit/Log.h"
#include "common/util/Util.h"
#include "platform/interface/Button.h"
#include "platform/maths/Quaternion.h"
#include "platform/objects/Object.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Platform
{
    class Material;
    class NavAgent;
    class Slider;
    class Toggle;
}

namespace Trelvane::Client
{
    struct Person;

    // What every part of the client does with objects of the scene, in short.
    struct SceneComponentsExt
    {
        using Action = std::function<void()>;

        static constexpr Color Transparent{1, 1, 1, 0};
        static constexpr Color HalfTransparent{1, 1, 1, 0.5F};
        static constexpr Color ButtonGray{1, 0.3F, 1, 0.3F}; // of allies' buttons that don't react
        static constexpr Color ImageDarkGray{0.15F, 0.15F, 0.15F, 1};
        static constexpr float ShowTime = 0.3F; // of a title
        static constexpr float TitleStartScale = 0.8F;
        static constexpr float NotOnTerra = 20;

        // ---- activity, children and lists ----

        // What is missing is told to the log: the usual guard against what a scene forgot to link.
        template <class T>
        static void SetActive(T* o, bool active)
        {
            if (o)
                o->SetActive(active);
            else
                LogMissing(typeid(T));
        }
        template <class T>
        static void SetActive(const Link<T>& o, bool active)
        {
            SetActive(o.Get(), active);
        }
        template <class T>
        static void SetActive(const std::vector<Link<T>>& all, int activeCount) // so many from the first on
        {
            for (size_t i = 0; i < all.size(); ++i)
                SetActive(all[i], static_cast<int>(i) < activeCount);
        }
        template <class T>
        static void SetActive(const std::vector<Link<T>>& all, bool active)
        {
            for (const auto& o : all)
                SetActive(o, active);
        }
        static void SwichActive(Object& o) { o.SetActive(!o.IsActiveSelf()); }
        static void SwichActive(const Component& o) { SwichActive(o.GetObject()); }
        static void ShowHideChilds(const Object& o, bool show);
        static void ShowParticleSystemsInChilds(const Object* o, bool show); // inactive ones too
        static bool IsNotNullAndActive(const Object* o) { return o && o->IsActive(); }
        static bool IsNotNullAndActive(const Component* o) { return o && o->IsActive(); }
        template <class T>
        static T& GetAddComponent(Object& o)
        {
            return o.GetOrAddComponent<T>();
        }
        static Object* GetChild(const Object& o, std::string_view name) { return o.Child(name); }
        static Object& GetRandomChild(const Object& o);

        // The topmost objects below root that the test accepts; without one, the children.
        static std::vector<Object*> GetTransformsNodes(const Object& root,
                                                       const std::function<bool(const Object&)>& test = nullptr);

        static void DestroyChilds(const Object& o, int startIndex = 0); // the last one first
        static void DestroyChildsImmediate(Object& o) { o.DestroyChildrenNow(); }
        template <class T>
        static void DestroyChilds(const Object& o)
        {
            for (int i = o.ChildCount() - 1; i >= 0; --i)
                if (o.Child(i)->GetComponent<T>())
                    o.Child(i)->Destroy();
        }
        template <class T>
        static void DestroyAndClear(std::vector<Link<T>>& list) // the components or objects themselves
        {
            for (const auto& o : list)
                if (o)
                    o->Destroy();
            list.clear();
        }
        template <class T>
        static void DestroyAndClearGO(std::vector<Link<T>>& list)
        {
            for (const auto& o : list)
                if (o)
                    o->DestroyObject();
            list.clear();
        }
        template <class Pos, class T>
        static void DestroyAndClearGO(std::map<Pos, Link<T>>& map)
        {
            for (const auto& [pos, o] : map)
                if (o)
                    o->DestroyObject();
            map.clear();
        }
        template <class T>
        static int RemoveNulls(std::vector<Link<T>>& list)
        {
            return static_cast<int>(RemoveDead(list));
        }

        // ---- chance; the lists are not empty ----

        template <class List>
        static auto& Random(List& list)
        {
            return Util::Rnd.Pick(list);
        }
        template <class List>
        static auto& Random(List& list, int max) // among the first so many
        {
            return list[static_cast<size_t>(Util::Rand(std::min(static_cast<int>(list.size()), max)))];
        }
        template <class T>
        static T* RandomOrNull(std::vector<T>& list)
        {
            return list.empty() ? nullptr : &Random(list);
        }
        static Quaternion RandomRotation(); // upright
        static Quaternion RandomRotate(Quaternion r, float max);

        // ---- buttons and other controls (SceneControls.cpp) ----

        static void AddListener(Button& button, Action action, Action sound = nullptr); // clicks, unless it has a sound
        static void AddListener(Toggle& toggle, std::function<void(bool)> action);
        static void AddOnClick(Button& button, Action action);
        static void SetOnClick(Button& button, Action action); // in place of all others
        static void SetOnDown(Button& button, Action action, bool removeOldListeners = false);
        static void SetEnabled(Button& button, bool enabled, Color disabled = Color::Gray);
        static void SetEnabledForAllyButton(Button& button, bool enabled) { SetEnabled(button, enabled, ButtonGray); }
        static void SetInteractable(Button& button, bool interactable);
        static void SetTransparent(Image& image, bool isSeen);
        static Button* InitButton(Object& parent, const std::string& text, Action action); // for developers
        static void MoveSlider(Slider& slider, int add);

        // ---- movements (SceneTweens.cpp) ----

        static Sequence DOScaleAnimation(Transform& place, int count, float scale, float seconds);
        static Sequence DOScaleAnimationSaveScale(Transform& place, int count, float scale, float seconds);
        static void ActivateAndAnimate(Button& button, bool interactable, int count, bool oneTime);
        static void ActivateAndAnimateText(Button& button, bool interactable, int count, float scale);
        static Sequence DoBlink(Transform& place, float speed, int loops);
        static Sequence DoBlink(Transform& place, Vector3 startScale, float speed, int loops);
        static Tween DoBlinkMin(Transform& place, float speed, int loops);
        static Sequence AnimateShopItems(const std::vector<Rectangle*>& items, float showTime);
        static void ShowTitleEffect(Graphic& title);
        static void DOFade(const std::vector<Link<Image>>& images, float to, float seconds);
        static void DoFlyToTarget(Image& image, Vector3 from, Vector3 to, float delay);
        static Tween DoChangeNumber(Text& text, int from, int to, float seconds);
        static void TryKill(const Tween& tween, bool complete = false);

        // ---- time ----

        static void SetDelay(Component& host, Action action, float seconds) { host.Delay(seconds, std::move(action)); }
        static void SetDelay(Component& host, Action action, Seconds wait);
        static void ShowTimer(Text& text, int end); // the time left until a global second, for as long as it is seen

        // ---- places (SceneWorld.cpp) ----

        static Vector3 ToVector3(float x) { return {x, x, x}; }
        static Vector3 ToVector3(Vector2 v) { return {v.X, v.Y, 0}; }
        static void SetLocalX(Transform& place, float x);
        static void SetLocalY(Transform& place, float y);
        static void SetPositionAndRotation(Transform& place, const Transform& target);
        static std::string ToStringSaveName(Vector3 v); // whole numbers
        static void RotateExt(Transform& place, Vector3 point);

        // Towards a target on the ground, at most so many degrees a second; the angle by which it turned.
        static float RotateSmooth(Transform& part, const Transform& target, float speed);

        // A mount of two axes, each within its angle; true while it still has to turn.
        static bool RotateSmooth(Transform& horizontal, Transform& vertical, const Transform& target, float speed,
                                 float maxVerticalAngel, float maxGorizontalAngel);

        // The ground below a point, looked for from so far above it; the point, so much higher, where there is none.
        static bool GetPositionOnTerra(Vector3 point, Vector3& result, float height, float distance);
        static bool GetPositionOnTerra(Vector3 point, Vector3& result);
        static Vector3 GetPositionOnTerra(Vector3 point, float height);
        static bool IsInVision(Vector3 from, Vector3 to, float distance, float height); // terrain is in that direction
        static float GetMeshSize(const Object& o);                                      // 1 without a collider
        static float GetMeshSizeXZ(const Object& o);                                    // at least 1
        static void MoveTo(NavAgent& agent, Vector3 target);
        static void MoveTo(Person& person, Vector3 target);
        static void MoveToLazy(NavAgent& agent, Vector3 target); // only when that is a new place
        static void MoveToPriority(NavAgent& agent, Vector3 target);
        static void MoveToPriorityEn(NavAgent& agent, Vector3 target);

        // ---- texts, colours and layout (SceneTexts.cpp) ----

        static uint8_t ToByte(float f);
        static std::string ToRGBHex(Color color);
        static std::string InColor(const std::string& text, Color color);
        static std::string InColorBack(const std::string& text); // yellow
        static std::string InColorW(const std::string& text);    // white
        static std::string InSize(const std::string& text, int size);
        static Vector2 GetTextSize(const std::string& info);
        static float GetTextHeight(const std::string& info, float width, float fontSize);
        static void SetTextSize(Rectangle& area, const std::string& info, float width, float fontSize);
        static void SetTextHeight(Rectangle& area, const std::string& info, float fontSize);
        static float GetPreferredHeight(const Rectangle& area);
        static void ForceRebuildLayout(const Rectangle& area);
        static void DoubleForceRebuildLayout(const Rectangle& area);
        static void SetTintColor(Material& material, Color color);
        static void ShowReplica(Transform& over, const std::string& text);

    private:
        static void LogMissing(const std::type_info& type);
    };
}
