/*
 * Prepares the scene with Init, gives it the category and then plays it; the flag passed to Begin
 * goes unread.
 */
using Paperlight;

namespace Skit;

/// <summary>"characteraward_result03,in,CATEGORY": the lower places.</summary>
public class CharacterAwardFinalResultCmd03() : CharacterAwardFinalResultCmd<CharacterAwardFinalResult03>(3, true)
{
    protected override void Begin(CharacterAwardFinalResult03 scene, int category, int flag)
    {
        scene.Init();
        scene.Set(category);
        scene.Play();
    }
}
