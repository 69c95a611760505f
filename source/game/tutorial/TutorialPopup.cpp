/*
 * Dresses, sets up and places the panel that carries a tutorial's words. Init goes one of three
 * ways: a prefab takes the panel's place as a child popup, a free panel is anchored by its own
 * data, and a panel beside a target is left to the base class. SetToTarget shows all three but
 * moves only the last, to the place that ChoosePlace works out, clamped to limits taken from
 * _bounds.
 */
#include "TutorialPopup.h"

#include "TutorialManager.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Image.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "game/common/ui/text/FontDescriptions.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialPopup)

namespace Common::TutorialKit
{
void TutorialPopup::OnCreated()
{
    TutorialUIElement::OnCreated();
    // SetTextures uses these two without a check when it is given a picture, so they have to be
    // found before that.
    _popupPanelImage = _resizablePopup->Get<Image>();
    _horizontalLayout = _resizablePopup->Get<LayoutGroup>();
    if (_characterNameplateTransform)
        _characterNameplateText = _characterNameplateTransform->GetInChildren<Text>(true);
}

void TutorialPopup::SetTextures(const Asset<Picture>& panelSprite, const Inset& innerPadding,
                                const std::string& fontKey, float fixedFontSize)
{
    // Without a picture the panel keeps both its look and its padding, since the padding depends
    // on the picture's border.
    if (panelSprite)
    {
        _popupPanelImage->Sprite = panelSprite;
        const auto& [left, top, right, bottom] = panelSprite->Border;
        // The inner padding counts from the inside of the border: a padding of 10 and a border of
        // 24 make 34.
        _horizontalLayout->Left = static_cast<float>(innerPadding.Left) + left;
        _horizontalLayout->Right = static_cast<float>(innerPadding.Right) + right;
        _horizontalLayout->Top = static_cast<float>(innerPadding.Top) + top;
        _horizontalLayout->Bottom = static_cast<float>(innerPadding.Bottom) + bottom;
        _horizontalLayout->Invalidate();
    }
    // A size of -1 or less leaves the text with its own size; 0 already counts as a fixed one.
    if (fixedFontSize > -1)
    {
        _mainText->FontSize = fixedFontSize;
        _mainText->MinimumSize = 0;
    }
    // The nameplate may have no text, and a text without a QuorvText beside it keeps its font.
    for (const Ref<Text>& text : {_mainText, _characterNameplateText})
        if (auto* styled = text ? text->Get<QuorvText>() : nullptr)
            styled->SetFont(fontKey);
}

void TutorialPopup::Init()
{
    if (UsePrefab)
    {
        _resizablePopup->GetObject().SetActive(false);
        if (_characterBubbleTransform)
            _characterBubbleTransform->GetObject().SetActive(false);
        // The child is kept so that SetText can pass the words on; without a prefab it stays
        // empty, and SetText checks for that.
        if (PopupPrefab)
            _childPopup = Object::Create(*PopupPrefab, &GetObject()).Get<TutorialPopup>();
        return InitInternal();
    }
    _resizablePopup->SetSize(Size);
    if (TargetSide != Side::Free)
        return TutorialUIElement::Init();
    // A free panel has no target and skips the base Init, so it makes these two calls itself.
    ChooseCamera();
    InitInternal();
}

void TutorialPopup::InitInternal()
{
    const Vector2 screen = Screen::GetSize();
    // The constraints are shares of the screen, the least in X and the most in Y. On a screen 1000
    // wide, 0.1 and 0.9 give 100 and 900, so the box starts at 100 and is 800 wide.
    const Vector2 x = GetManager().PopupConstraintsX() * screen.X;
    const Vector2 y = GetManager().PopupConstraintsY() * screen.Y;
    _bounds = {{x.X, y.X}, {x.Y - x.X, y.Y - y.X}};
    if (TargetSide == Side::Free)
    {
        _resizablePopup->SetAnchors(FreeStandData.AnchorMin, FreeStandData.AnchorMax);
        _resizablePopup->SetPivot(FreeStandData.Pivot);
        _resizablePopup->SetAnchoredPosition(FreeStandData.Position);
    }
    using Type = CharacterizationData::CharacterizationType;
    ShowPart(_characterBubbleTransform, Type::Bubble, CharacterData.BubbleComponent, false);
    ShowPart(_characterNameplateTransform, Type::Nameplate, CharacterData.NameplateComponent, true);
    ShowPart(_characterTailTransform, Type::Tail, CharacterData.TailComponent, false);
    if (_characterNameplateText && CharacterData.Has(Type::Nameplate))
        _characterNameplateText->SetContent(CharacterData.NameplateComponent.TextData);
}

void TutorialPopup::ShowPart(Rectangle* part, CharacterizationData::CharacterizationType type,
                             const CharacterizationComponent& data, bool keepsPicture)
{
    if (!part)
        return;
    // This comes before the return below, so that a part the data does not ask for is switched
    // off.
    part->GetObject().SetActive(CharacterData.Has(type));
    if (!CharacterData.Has(type))
        return;
    // The nameplate alone keeps the picture it has when the data brings none; the bubble and the
    // tail take even an empty one.
    if (Image* image = part->Get<Image>(); image && (data.Image || !keepsPicture))
        image->Sprite = data.Image;
    part->SetAnchors(data.AnchorMin, data.AnchorMax);
    part->SetPivot(data.Pivot);
    part->SetSize(data.Size);
    part->SetAnchoredPosition(data.LocalPosition);
    part->GetObject().SetLocalScale(data.LocalScale);
}

void TutorialPopup::SetText(const std::string& text)
{
    _mainText->SetContent(text);
    // Unless SetPrefabText is on, the prefab keeps the words it was made with.
    if (UsePrefab && SetPrefabText && _childPopup)
        _childPopup->SetText(text);
}

void TutorialPopup::SetName(const std::string& newName)
{
    for (Object* child : GetObject().GetChildren())
        if (child->IsActiveSelf())
            child->Name = newName;
}

TutorialUIElement::Status TutorialPopup::SetToTarget()
{
    const bool isPlaced = UsePrefab || TargetSide == Side::Free;
    // This returns before Show, so a popup whose target is missing is not brought up.
    if (!isPlaced && !_target)
        return Status::NO_TARGET;
    Show();
    if (isPlaced)
        return Status::SUCCESS;

    const Vector2 half = ConvertPixelToPravixUnit(_resizablePopup->GetSize() / 2);
    const Vector2 low = ConvertScreenToWorldPoint(_bounds.Min + half);
    const Vector2 high = ConvertScreenToWorldPoint(_bounds.Max() - half);
    const auto clamp = [](float value, float least, float most) // the least wins where there is no room
    { return value < least ? least : std::min(value, most); };
    const Vector2 place = ChoosePlace();
    _resizablePopup->GetObject().SetPosition({clamp(place.X, low.X, high.X), clamp(place.Y, low.Y, high.Y)});
    return Status::SUCCESS;
}

// Above and below it stands in the middle of the screen, where most room is.
Vector2 TutorialPopup::ChoosePlace() const
{
    // The distance from the target's edge to the panel's center: the spacing and half the panel.
    // If these come to 0.5 and 1, a panel above a target whose top is at 2 has its center at 3.5.
    const Vector2 away = ConvertPixelToPravixUnit(Vector2{Spacing, Spacing} + _resizablePopup->GetSize() / 2);
    const float aside = ConvertPixelToPravixUnit(SpacingLateral);
    const float middle = GetTargetPoint().Y;
    const Box target = GetTargetBox();
    switch (TargetSide)
    {
    case Side::Above: return {aside, target.Max().Y + away.Y};
    case Side::Right: return {target.Max().X + away.X, middle + aside};
    case Side::Below: return {aside, target.Min.Y - away.Y};
    case Side::Left: return {target.Min.X - away.X, middle + aside};
    default: return {0, middle};
    }
}
}
