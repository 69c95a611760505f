#pragma once

#include "NarrativeData.h"

#include "engine/world/Component.h"

class Animator;

namespace Common::NarrativeKit
{
// A part of a story's screen, which its runner leads through each stage.
class NarrativeComponent : public Component
{
public:
    virtual void Show();
    virtual void Hide() { GetObject().SetActive(false); }
    virtual void SetUp(int stageIndex, const Action<>& onShowAction) = 0;
    virtual void Begin() = 0;
    virtual void TriggerNext() = 0;
    virtual void End() = 0;

    bool IsActive() const { return GetObject().IsActiveSelf(); }

protected:
    Action<> _onShowAction;
};

// One that may move, and holds up the story until its animation calls DoneAnimating.
class NarrativeAnimatedComponent : public NarrativeComponent
{
public:
    void Show() override;
    void Hide() override;
    void End() override {}
    virtual int GetPriorityOrder(bool getBeginOrder) const = 0;

    void Animate(const std::string& triggerName);
    bool IsAnimating() const { return IsActive() && _isAnimating; }
    void DoneAnimating() { _isAnimating = false; }
    void ResetDoneAnimating();

    void OnCreated() override;

private:
    Ref<Animator> _animator;
    bool _isAnimating = false;

    OPERATIONS(DoneAnimating, ResetDoneAnimating)
};
}
