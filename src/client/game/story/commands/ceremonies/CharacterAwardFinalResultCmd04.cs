/*
 * Starts the scene with PlayIn once it is prepared and has its category, and ends it through
 * PlayOut in Leave; the flag goes unread.
 */
using Paperlight;

namespace Skit;

/// <summary>"characteraward_result04,in,CATEGORY": the best places side by side.</summary>
public class CharacterAwardFinalResultCmd04() : CharacterAwardFinalResultCmd<CharacterAwardFinalResult04>(4)
{
    protected override void Begin(CharacterAwardFinalResult04 scene, int category, int flag)
    {
        scene.Init();
        scene.Set(category);
        scene.PlayIn();
    }

    protected override void Leave(CharacterAwardFinalResult04 scene) => scene.PlayOut();
}
