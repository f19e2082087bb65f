using System;

namespace Paperlight;

/// <summary>Plays tales again, with all that is told in them. Where a battle was, a storm of paper passes.</summary>
public static class TaleReplay
{
    public const int STORY_BATTLECUTIN_ID = 900000002;

    /// <summary>The outro. The parts before it are the intro and what is told in the battle.</summary>
    private const int LastScene = 5;

    /// <param name="story_id">A story of the table, or the prologue.</param>
    /// <param name="page">Takes no touches before the tale begins.</param>
    /// <param name="on_end">Told once, after the last part. Not told when there is nothing to play.</param>
    /// <returns>Whether there is something to play.</returns>
    public static bool Play(int story_id, Page? page = null, Action? on_end = null) => Play(GetScripts(story_id), story_id, page, on_end);

    /// <summary>Plays the ceremony of a past event, which is no story of the player's.</summary>
    public static void PlayCeremony(int script, Page? page) => Play(new([new SkitTop.PlayData { id = script }]), 0, page, null);

    internal static Lenient.List<SkitTop.PlayData> GetScripts(int story_id)
    {
        var kind = (StoryType)StoryId.CategoryId(story_id);
        if (kind == StoryType.Tutorial)
            return GetPrologue();
        return StoryContainerEx.Find(story_id) switch
        {
            null => new(),
            _ when kind is StoryType.Spot or StoryType.Other => new([new SkitTop.PlayData { id = story_id }]),
            var story => GetParts(story),
        };
    }

    private static bool Play(Lenient.List<SkitTop.PlayData> scripts, int story, Page? page, Action? on_end)
    {
        if (scripts.Count == 0)
            return false;
        (StoryManager.instance.storyId, StoryManager.instance.isMemories) = (story, true);
        // A script that cannot be loaded ends without having begun.
        var begin = page != null ? page.Hold() : null;
        SkitTop.PlayChain(scripts, begin, _ =>
        {
            begin?.Invoke();
            StoryManager.instance.ClearPlayStory();
            StoryManager.instance.isMemories = false;
            if (UIManager.instance.isFadeOut)
                UIManager.instance.FadeIn();
            on_end?.Invoke();
        });
        return true;
    }

    private static Lenient.List<SkitTop.PlayData> GetPrologue()
    {
        var scripts = TutorialManager.GetScripts(TutorialType.Prologue, 1);
        for (int i = scripts.Count - 1; i > 0; i--)
            scripts.Insert(i, Storm);
        return scripts;
    }

    private static Lenient.List<SkitTop.PlayData> GetParts(StoryContainer.Item story)
    {
        bool[] isTold = [story.hasScriptIntro, story.hasScriptWave1, story.hasScriptWave2, story.hasScriptWave3, story.hasScriptOutro];
        var scripts = new Lenient.List<SkitTop.PlayData>();
        for (int scene = 1; scene <= LastScene; scene++)
        {
            if (!isTold[scene - 1])
                continue;
            scripts.Add(new SkitTop.PlayData { id = story.key, scene = scene });
            // What is told before the first wave follows the intro at once.
            bool isFight = scene > 1 || (StoryContainerItemEx.HasBattle(story) && !story.hasScriptWave1);
            if (isFight && Array.IndexOf(isTold, true, scene) >= 0)
                scripts.Add(Storm);
        }

        return scripts;
    }

    private static SkitTop.PlayData Storm => new() { id = STORY_BATTLECUTIN_ID, scene = 0 };
}
