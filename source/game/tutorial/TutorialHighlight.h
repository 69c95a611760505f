#pragma once

#include "TutorialUIElement.h"

class Image;
class SpriteRenderer;

namespace Common::TutorialKit
{
// A window in the darkness, as large as its target and as much around it as its padding. The live game is seen through
// it; its own picture, in the shape of the target, only catches the finger.
class TutorialHighlight : public TutorialUIElement
{
public:
    float Padding = 0;
    bool BlockInput = false;         // seen, but not touched
    bool IncludeAllChildren = false; // the target's children have windows of their own
    bool CheckIfInView = false;
    std::vector<Ref<TutorialHighlight>> ChildHighlights; // of all depths, in the first window of a family

    Status SetToTarget() override;
    bool IsTargetInView() const;
    void SetParent(Object* defaultParent, Object* gameObjectParent);
    void SetOpacity(float alpha);
    float GetOpacity() const;

    // Child windows.
    void InitialSetUp(Object& target);
    void GetChildrenObjects(std::vector<Object*>& children) const;
    void AddChildHighlight(TutorialHighlight& child) { ChildHighlights.emplace_back(&child); }

    void OnCreated() override;

private:
    Ref<Image> _myImage;

    void InitInternal() override {}
    Vector2 Measure() const; // of the upright target, in the design's pixels
    const Image* FindImage() const;
    const SpriteRenderer* FindRenderer() const;
    void Dress();
};
}
