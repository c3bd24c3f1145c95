// What covers the screen while a level loads.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace templates {

inline constexpr const char* LoadingCurtainAddress = "LoadingCurtain";

void LoadingCurtain(engine::SceneObject& object);

/// What went wrong: over the retry button of a curtain.
engine::SceneObject& CurtainWarning(engine::Rectangle& parent, const char* name, const char* title,
                                    const char* text);

}  // namespace templates
