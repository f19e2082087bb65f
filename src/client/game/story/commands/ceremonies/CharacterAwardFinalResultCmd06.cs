/*
 * Runs Init, Set and Play in turn; Set takes no category here, so both numbers go unread.
 */
using Paperlight;

namespace Skit;

/// <summary>"characteraward_result06,in": the winners of all categories.</summary>
public class CharacterAwardFinalResultCmd06() : CharacterAwardFinalResultCmd<CharacterAwardFinalResult06>(6, true)
{
    protected override void Begin(CharacterAwardFinalResult06 scene, int category, int flag)
    {
        scene.Init();
        scene.Set();
        scene.Play();
    }
}
