namespace Paperlight;

/// <summary>
/// Directs a fight. Those who fight tell how far they are, and ask about each other; see <see cref="InGameManager.director"/>.
/// </summary>
public interface IBattleDirector
{
    /// <summary>The other character of the same card, or null.</summary>
    InGameCharacterObject? GetCombiCharacter(InGameCharacterObject? chara);

    /// <summary>What an act had to show has been shown; now others answer it.</summary>
    void EndDirection(InGameCharacterObject owner);

    /// <summary>A blow lands before the last one of its act.</summary>
    void ReactionTarget(InGameCharacterObject owner);

    /// <summary>Shows or hides those who would be in the way of an act, as seen from its owner.</summary>
    void SetActionModelVisible(ProceduralEventFormat.SetModelVisible_Type type, bool visible, InGameCharacterObject? owner);
}
