/*
 * Plays the balloon's sound when the animator enters its scale-in state, and on the explode state
 * creates the pop effect and hides the balloon. SetUp must run first, since it picks the effect
 * and adds both listeners.
 */
#include "Balloon.h"

#include "PieceTypeSpriteLibrarySwapper.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::Balloon)

namespace Match3
{
// It swells, and it pops.
AT_START(Common::AnimatorStateHandler::Await<Balloon>(0, 1));

void Balloon::SetUp(PieceType color)
{
    // Set before it is used as a listener key below; it matches the 1 awaited at start.
    EXPLODE_STATE = 1;
    if (const auto* pair = PieceTypeGameObjectPair::GetPairFromList(color, _popEffectPrefabs))
        _popEffectPrefab = pair->GameObject;
    if (const Object* image = GetObject().FindChild("Image"))
        if (auto* swapper = image->Get<PieceTypeSpriteLibrarySwapper>())
            swapper->SetLibrary(color);
    _animatorStateHandler->AddListener(SCALE_IN_STATE, this, &Balloon::PlaySound);
    _animatorStateHandler->AddListener(EXPLODE_STATE, this, &Balloon::OnExplode);
}

void Balloon::PlaySound()
{
    const std::string& custom = _customMatchSoundId.GetName();
    SoundManager::SoundManager::TryPlayRestart(custom.empty() ? SoundDictionary::MATCH_BALLOON : custom);
}

void Balloon::OnExplode()
{
    // Placed at the parent, not at the balloon's own offset.
    if (_popEffectPrefab)
        Object::Create(*_popEffectPrefab, GetObject().GetParent()->GetPosition());
    GetObject().SetActive(false);
}
}
