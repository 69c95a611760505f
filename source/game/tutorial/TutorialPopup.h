#pragma once

#include "TutorialUIElement.h"

class Image;
class LayoutGroup;
class Text;

namespace Common::TutorialKit
{
// The words of a stage on a panel beside their target, or anywhere, perhaps with someone who says them.
class TutorialPopup : public TutorialUIElement
{
public:
    Side TargetSide = Side::Above;
    float Spacing = 0;
    float SpacingLateral = 0;
    Vector2 Size;
    bool UsePrefab = false;
    Asset<Template> PopupPrefab; // in place of the panel
    bool SetPrefabText = false;
    CharacterizationData CharacterData;
    TutorialPopupFreeStandData FreeStandData;

    // In this order: its look, the fields above, Init, its text.
    void SetTextures(const Asset<Picture>& panelSprite, const Inset& innerPadding, const std::string& fontKey,
                     float fixedFontSize);
    void Init() override;
    void SetText(const std::string& text);
    void SetName(const std::string& newName);
    Status SetToTarget() override;

    void OnCreated() override;

private:
    Ref<Rectangle> _resizablePopup;
    Ref<Text> _mainText;
    Ref<Rectangle> _characterBubbleTransform;
    Ref<Rectangle> _characterNameplateTransform;
    Ref<Rectangle> _characterTailTransform;
    Ref<Image> _popupPanelImage;
    Ref<LayoutGroup> _horizontalLayout;
    Ref<Text> _characterNameplateText;
    Box _bounds; // on the screen
    Ref<TutorialPopup> _childPopup;

    void InitInternal() override;
    void ShowPart(Rectangle* part, CharacterizationData::CharacterizationType type,
                  const CharacterizationComponent& data, bool keepsPicture);
    Vector2 ChoosePlace() const;

    FIELDS(_resizablePopup, _mainText, _characterBubbleTransform, _characterNameplateTransform, _characterTailTransform)
};
}
