/*
 * Gives the prepared scene its category before PlayIn starts it, and answers Leave with PlayOut on
 * the scene; the flag is not used.
 */
using Paperlight;

namespace Skit;

/// <summary>"characteraward_result07,in,CATEGORY": all who were voted for.</summary>
public class CharacterAwardFinalResultCmd07() : CharacterAwardFinalResultCmd<CharacterAwardFinalResult07>(7)
{
    protected override void Begin(CharacterAwardFinalResult07 scene, int category, int flag)
    {
        scene.Init();
        scene.Set(category);
        scene.PlayIn();
    }

    protected override void Leave(CharacterAwardFinalResult07 scene) => scene.PlayOut();
}
