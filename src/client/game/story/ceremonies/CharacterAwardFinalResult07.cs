namespace Paperlight;

/// <summary>All who were voted for in a category, in a shower of paper.</summary>
public class CharacterAwardFinalResult07 : CharacterAwardLineUp
{
    public const string NODE_FX_NAME = "ef_ui_01900_001_000_00";

    public override void LoadAhead() => StagingEffects.LoadAhead(NODE_FX_NAME);

    public override void PlayIn()
    {
        foreach (var slot in characters)
        {
            if (slot.go_Slot is not { Active: false })
                StagingEffects.PlayInFront(slot.rt_EFAnchor, NODE_FX_NAME);
        }

        base.PlayIn();
    }
}
