/*
 * Shows one engraving of a piece at a time: the normal one at the start, then the one for the
 * burst its group would make. _currEngraving remembers which is lit.
 */
#include "EngravedPieceVariant.h"

#include <algorithm>

REGISTER_COMPONENT(BlockBlast::EngravedPieceVariant)

namespace BlockBlast
{
using Match3::MatchType;

void EngravedPieceVariant::OnStarted()
{
    for (const MatchTypeGameObjectPair& pair : _engravings)
        pair.Engraving->SetActive(false);
    _currEngraving = FindEngraving(MatchType::NORMAL);
    if (_currEngraving)
        _currEngraving->SetActive(true);
}

void EngravedPieceVariant::ShowBurstEngraving(MatchType matchType)
{
    // A helicopter match shows the normal engraving, like a match that makes no burst.
    const bool forms = Match3::Match::IsBurstMatchType(matchType) && matchType != MatchType::HELICOPTER;
    Object* engraving = FindEngraving(forms ? matchType : MatchType::NORMAL);
    if (_currEngraving == engraving)
        return;
    if (_currEngraving)
        _currEngraving->SetActive(false);
    _currEngraving = engraving;
    if (engraving)
        engraving->SetActive(true);
}

Object* EngravedPieceVariant::FindEngraving(MatchType matchType) const
{
    const auto found = std::ranges::find(_engravings, matchType, &MatchTypeGameObjectPair::MatchType);
    // Of two entries for one type the first wins; a type without an entry gives null, and nothing
    // is shown.
    return found == _engravings.end() ? nullptr : found->Engraving.Get();
}
}
