/*
 * Hands the category to the scene before playing it, and leaves the flag that comes with it
 * unread.
 */
using Paperlight;

namespace Skit;

/// <summary>"characteraward_result05,in,CATEGORY": the winner.</summary>
public class CharacterAwardFinalResultCmd05() : CharacterAwardFinalResultCmd<CharacterAwardFinalResult05>(5, true)
{
    protected override void Begin(CharacterAwardFinalResult05 scene, int category, int flag)
    {
        scene.Set(category);
        scene.Play();
    }
}
