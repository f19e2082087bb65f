using Paperlight;

namespace Skit;

/// <summary>"characteraward_result02,in,CATEGORY,1": says that the winner comes next; without the 1, that the others do.</summary>
public class CharacterAwardFinalResultCmd02() : CharacterAwardFinalResultCmd<CharacterAwardFinalResult02>(2)
{
    protected override void Begin(CharacterAwardFinalResult02 scene, int category, int flag)
    {
        scene.Init();
        scene.Set(category, flag != 0);
        scene.Play();
    }
}
