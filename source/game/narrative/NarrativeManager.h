#pragma once

#include "NarrativeData.h"

#include "engine/world/Component.h"

class Camera;

namespace Common::NarrativeKit
{
class NarrativeRunner;

// Knows the game's stories and tells one when it is asked to.
class NarrativeManager : public Component
{
public:
    static constexpr const char* LOG_CODE = "<color=#FD6CFD>[Narrative Manager] </color>";

    static inline Ref<NarrativeManager> Instance;

    Ref<NarrativeRunner> ActiveNarrative;

    bool IsRunning() const { return static_cast<bool>(ActiveNarrative); } // gone with its scene, it has ended

    // Whatever the case of its name; false when there is none.
    bool Load(const std::string& name, const Action<>& enterEvent = {}, const Action<>& exitEvent = {});
    void Skip();                                                              // to its end, of which all are told
    void ForceEndNarrative();                                                 // and nobody hears of it
    std::string GetSoundName(NarrativeSoundData::SoundTypes soundType) const; // or ""
    const NarrativeScriptableObject* NarrativeMeta() const { return _narrativeMeta.Get(); }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    Asset<NarrativeScriptableObject> _narrativeMeta;

    void OnExit() { ActiveNarrative = nullptr; }

    FIELDS(_narrativeMeta)
};
}
