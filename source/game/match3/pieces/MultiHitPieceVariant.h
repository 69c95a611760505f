#pragma once

#include "PieceVariant.h"
#include "engine/drawing/Picture.h"

class Animator;
class SpriteRenderer;

namespace Match3
{
// A piece that needs several hits, and shows each. Beside a match it is hit once, however many tiles touch it.
class MultiHitPieceVariant : public PieceVariant
{
public:
    void OnSelected() override { HitsRemaining = _numHits; }
    bool OnMatched(int numHits, Referable* source, const SharedMatch& match) override;

    void OnCreated() override;

protected:
    static constexpr const char* RUN_TRIGGER = "RUN";
    static constexpr const char* HIT_TRIGGER = "HIT";

    int _numHits = 2;
    std::vector<Asset<Picture>> _visualsList;     // whole, after one hit, ...
    std::vector<Asset<Template>> _matchParticles; // of the first hit, the second, ...; some may have none
    Ref<SpriteRenderer> _rend;
    Ref<Animator> _animator;
    bool _changeSpriteThroughAnimation = false;
    int _particleHitCounter = 0; // hits taken, whatever they were worth
    const char* _hitTrigger = RUN_TRIGGER;
    std::string _hitSoundKey;
    std::string _matchSoundKey;

    virtual void IncrementSprite(); // shows the stage that it has reached
    virtual void OnHitTaken();      // and more are needed
    virtual bool OnLastHit();       // does the piece go?
    void Show(int visual);          // one that there isn't changes nothing
    void ShowEffect(const Asset<Template>& effect) const;

    FIELDS_OF(PieceVariant, _numHits, _visualsList, _matchParticles, _changeSpriteThroughAnimation)
};
}
