namespace Paperlight;

/// <summary>What the row of a story says.</summary>
public static class StoryContainerItemEx
{
    public static bool HasBattle(StoryContainer.Item item) => item.enemy_deckid != 0;

    public static bool HasStory(StoryContainer.Item item) =>
        item.hasScriptIntro || item.hasScriptWave1 || item.hasScriptWave2 || item.hasScriptWave3 || item.hasScriptOutro;

    /// <summary>Whether something is told before a wave of the battle, counted from 1, to players who want to hear it.</summary>
    public static bool HasWaveStory(StoryContainer.Item item, int index) => !(StoryManager.isValid && StoryManager.instance.isSkip)
        && index switch
        {
            1 => item.hasScriptWave1,
            2 => item.hasScriptWave2,
            3 => item.hasScriptWave3,
            _ => false,
        };

    public static string AddedMessage(StoryContainer.Item item) => item.main;
}
