#pragma once

#include "game/match3/board/Match.h"
#include "game/match3/pieces/PieceVariant.h"

namespace BlockBlast
{
// A mark on the piece, shown while its group would become this.
struct MatchTypeGameObjectPair
{
    Match3::MatchType MatchType = Match3::MatchType::NONE;
    Ref<Object> Engraving;
    FIELDS(MatchType, Engraving)
};

// A colour piece that tells beforehand what a tap on its group makes.
class EngravedPieceVariant : public Match3::PieceVariant
{
public:
    void ShowBurstEngraving(Match3::MatchType matchType);

    void OnStarted() override;

private:
    std::vector<MatchTypeGameObjectPair> _engravings;
    Ref<Object> _currEngraving;

    Object* FindEngraving(Match3::MatchType matchType) const;

    FIELDS_OF(PieceVariant, _engravings)
};
}
