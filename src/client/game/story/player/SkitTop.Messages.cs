using Engine;
using Quarn;
using Quarn.Collections;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What is said: the words, the voice, and who is in the light.</summary>
public partial class SkitTop
{
    /// <summary>Voices from here on belong to a character, others to a story.</summary>
    private const long FirstCharaVoice = 1_000_000_000;

    /// <summary>The kind of voice after which automatic reading waits until it has ended.</summary>
    private const long TalkVoice = 1;

    public TextEx? txt_Text;
    public TextEx? txt_Name;
    public SceneObject? go_NameBase;
    public ImageEx? img_NameBase;
    public SceneObject? go_Front;
    public SceneObject? go_TextBase;
    public SceneObject? go_IconBase;
    public TextSpeed? spd_Text;

    private readonly List<StoryText.Item> logs = new();

    /// <summary>The words wait for a tap.</summary>
    private bool messageBlock;
    private long voicePlayType;
    private SoundHandler? voiceHandler;

    /// <summary>Counts what was said: a voice that comes after the next words is not heard.</summary>
    private int spoken;

    /// <summary>Has others' words appear in the list of what was said.</summary>
    public void AddLogs(StoryText.Item row) => logs.Add(row);

    /// <summary>Has a line heard. With two voices, the callback gets both.</summary>
    public static void OnStoryTextPlayVoice(StoryText.Item row, System.Action<SoundHandler>? cb)
    {
        if (!SoundManagerEx.isValid)
            return;
        var sound = SoundManagerEx.instance;
        if (row.talkid != -1)
            sound.PlayVoiceStory((int)row.voice, row.talkid, 1, cb);
        if (row.voice >= FirstCharaVoice)
            sound.PlayVoiceChara(row.voice, 0, cb);
        else if (row.voice != 0)
            sound.PlayVoiceStory(scriptId, row.key, (int)row.voice, cb);
    }

    /// <summary>Shares of a second for each letter.</summary>
    public void ChangeSpeed(float speed)
    {
        if (spd_Text != null)
            spd_Text.speed = speed;
    }

    /// <summary>Has the plate with the name show to whom the speaker belongs.</summary>
    public void SetFaction(int faction)
    {
        if (img_NameBase == null || Scripter is not { } scripter || scripter == null)
            return;
        string sprite = $"adv_label_name_{(faction is 1 or 2 ? faction : 0):D2}";
        LoadSupportUtility.LoadSpriteFromAtlas(scripter.loader, img_NameBase, "adventure_03", sprite);
    }

    private void OnMessage(int id, List<string>? names)
    {
        if (StoryText.instance.Get(id) is not { } row)
        {
            SkitScripter.Report($"there is no line {id}.");
            return;
        }

        logs.Add(row);
        if (!WaitChoice())
            PlaceWords("WordsBelow");
        Write(row.name, row.message);
        foreach (var actor in actors)
        {
            bool speaks = names is null ? actor.info is { } figure && figure.name == row.name : names.IndexOf(actor.Name) >= 0;
            actor.Focus(speaks);
            if (!speaks)
                continue;
            if (row.effect.Length > 0)
                ShowEmotion(row, actor);
            if (row.facial >= 0)
                actor.Facial(row.facial);
        }

        Speak(row);
        if (spd_Text != null)
            spd_Text.Init();
        messageBlock = true;
        Show(go_IconBase, false);
    }

    private void OnRawMessage(string text)
    {
        if (txt_Text == null)
            return;
        if (txt_Text.Get<TextProhibition>() is { } lines)
            lines.text = text;
        else
            txt_Text.Content = text;
    }

    private void SwitchUI(bool on)
    {
        Show(go_Front, on);
        Show(go_Title, on && isShowTitle);
    }

    private void ClearUI(bool flag) => Write("", "");

    /// <summary>An empty window is not seen.</summary>
    private void Write(string name, string text)
    {
        Show(go_TextBase, name.Length + text.Length > 0);
        TemplateParts.Write(txt_Name, name);
        Show(go_NameBase, name.Length > 0);
        OnRawMessage(text);
    }

    /// <summary>Whether the words hold the script.</summary>
    private bool OnMessageUpdate()
    {
        if (go_TextBase is not { ActiveInScene: true })
            return false;
        if (spd_Text != null && !spd_Text.IsEnd())
            return true;
        Show(go_IconBase, !auto);
        if (auto ? WaitsForVoice() || WaitsForReader() : messageBlock)
            return true;
        ClearEmotion();
        return false;
    }

    private bool WaitsForVoice() => voicePlayType == TalkVoice && voiceHandler is { } voice && voice.IsPlaying();

    /// <summary>Automatic reading leaves time to read, and less of it after a voice.</summary>
    private bool WaitsForReader()
    {
        var setting = OutGameSettings.instance.story;
        bool wasHeard = voicePlayType == TalkVoice && voiceHandler is not null;
        autoWait ??= Time.Realtime + (wasHeard ? setting.AutoWaitSecond_full : setting.AutoWaitSecond_other);
        if (autoWait > Time.Realtime)
            return true;
        autoWait = null;
        return false;
    }

    private void Speak(StoryText.Item row)
    {
        StopVoice();
        int own = spoken;
        voicePlayType = row.talkid != -1 ? TalkVoice : row.voice;
        OnStoryTextPlayVoice(row, voice =>
        {
            if (own != spoken)
            {
                voice.Stop();
                return;
            }

            voiceHandler?.Stop();
            voiceHandler = voice;
        });
    }

    private void StopVoice()
    {
        spoken++;
        voiceHandler?.Stop();
        voiceHandler = null;
    }

    /// <summary>Shows all words at once. Whether some were still to come.</summary>
    private bool FinishText()
    {
        if (spd_Text is not { IsActiveAndEnabled: true } || spd_Text.IsEnd())
            return false;
        spd_Text.ToEnd();
        return true;
    }

    private void TakeTap()
    {
        messageBlock = false;
        Show(go_Blocker, false);
    }
}
