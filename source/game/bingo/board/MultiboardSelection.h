#pragma once

#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Template.h"

namespace Bingo
{
// The icon that stands for one card. It glows while a called number waits there.
class MultiboardOption : public Component
{
public:
    int BoardIndex = 0;

    void ShowSelected(bool selected);

    void Update() override;

private:
    Asset<Picture> _selectedSprite;
    Asset<Picture> _notSelectedSprite;
    Ref<SpriteRenderer> _spriteRenderer;
    Ref<Object> _calledMark;

    FIELDS(_selectedSprite, _notSelectedSprite, _spriteRenderer, _calledMark)
    WATCH(BoardIndex)
};

// The row of these icons: which card is on the table, and a way to another one.
class MultiboardSelection : public Component
{
public:
    static inline Ref<MultiboardSelection> Instance;

    void Initialize(int count);
    void ShowSelected(int index);
    void Show() { GetObject().SetActive(_options.size() > 1); } // one card alone needs no choice
    void Hide() { GetObject().SetActive(false); }
    const std::vector<Ref<MultiboardOption>>& GetOptions() const { return _options; }

    void OnCreated() override { Instance = this; }

private:
    std::vector<Ref<MultiboardOption>> _options;
    float _positionOffset = 0.45f; // from icon to icon
    float _iconScale = 0.8f;
    Asset<Template> _prefab;

    FIELDS(_positionOffset, _iconScale, _prefab)
};
}
