/*
 * Lists the lines handed over with the page event and plays their voices. OnInitialize keeps the
 * lines and writes the title, then Fill sets up the list and waits for loading to end before it
 * scrolls. A "Voice" query carries a row's key to PlayVoice, and closing the page stops the sound.
 * A voice arrives through a callback, possibly late, so StopVoice raises a counter that tells an
 * outdated request from the current one.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>All that was said in the script that plays. Voices can be heard again.</summary>
public class LogBase : Page
{
    private const int None = -1;

    public DynamicList? lst_Items;
    public SceneObject? go_ChapterText;
    public TextEx? txt_ChapterText;
    public SafeAreaAnchors? cmp_safeArea;

    private Lenient.List<StoryText.Item>? storyItems;
    private SoundHandler? voiceHandler;

    /// <summary>Whose voice is heard.</summary>
    private int currentVoiceId = None;

    /// <summary>Counts voices: one that comes after another was asked for is not heard.</summary>
    private int asked;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        if (cmp_safeArea != null)
            cmp_safeArea.Apply();
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        // Null when the argument is missing or of another type; the list then has no rows and no
        // key is found.
        storyItems = ev.GetObject(0) as Lenient.List<StoryText.Item>;
        ShowTitle();
        return Fill(ev);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        StopVoice();
        return base.OnFinalize(ev);
    }

    protected override void OnQuery(PageEvent ev)
    {
        if (ev.name == "Voice")
            PlayVoice(ev.id);
        base.OnQuery(ev);
    }

    private IEnumerator Fill(PageEvent ev)
    {
        if (lst_Items is { } list)
        {
            list.OnCreateItemCallback = (item, _, _, _) => ((LogItem)item).items = storyItems;
            list.Initialize(storyItems?.Count ?? 0);
            while (AssetLoadManager.instance.isLoading)
                yield return null;
            list.FocusIndex(storyItems?.Count ?? 0, true);
        }

        if (base.OnInitialize(ev) is { } steps)
            yield return steps;
    }

    private void ShowTitle()
    {
        int story = StoryManager.instance.storyId;
        bool isTutorial = TutorialManager.isValid && TutorialManager.instance.isUnderWay;
        TemplateParts.Write(
            txt_ChapterText, isTutorial ? StringContainer.instance.Get("skit_log_title", 1) : StoryUtility.GetSummaryTitle(story));
        TemplateParts.Show(go_ChapterText, !StoryUtility.IsTrial(story));
    }

    /// <summary>A second tap on a voice that is heard changes nothing.</summary>
    private void PlayVoice(int key)
    {
        // Once nothing plays, the id is forgotten, so the same line can be heard again. That is
        // also so while its voice is still on the way: another tap then asks anew.
        if (voiceHandler?.IsPlaying() != true)
            currentVoiceId = None;
        if (key == currentVoiceId || FindRow(key) is not { } row)
            return;
        StopVoice();
        currentVoiceId = key;
        // Has to be read after StopVoice has counted up. With asked at 4, a tap makes both 5;
        // another tap before the voice arrives makes asked 6, so the first voice finds 5 against 6
        // and is stopped.
        int own = asked;
        SkitTop.OnStoryTextPlayVoice(row, voice =>
        {
            voiceHandler?.Stop();
            if (own == asked)
                voiceHandler = voice;
            else
                voice.Stop();
        });
    }

    private StoryText.Item? FindRow(int key)
    {
        foreach (var row in storyItems ?? [])
        {
            if (row.key == key)
                return row;
        }

        return null;
    }

    private void StopVoice()
    {
        asked++;
        voiceHandler?.Stop();
        voiceHandler = null;
    }
}
