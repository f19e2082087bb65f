using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What is said: the words, the voice, and who is in the light.</summary>
public partial class SkitTop
{
    /// <summary>Voices from here on belong to a character, others to a story.</summary>
    private const long FirstCharaVoice = 1_000_000_000;

    public TextEx? txt_Text;
    public TextEx? txt_Name;
    public SceneObject? go_NameBase;
    public ImageEx? img_NameBase;
    public SceneObject? go_Front;
    public SceneObject? go_TextBase;
    public SceneObject? go_IconBase;
    public TextSpeed? spd_Text;

    /// <summary>Has others' words appear in the list of what was said.</summary>
    public void AddLogs(StoryText.Item row) => words.Said.Add(row);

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
        if (img_NameBase == null || Scripter.Alive is not { } scripter)
            return;
        string sprite = $"adv_label_name_{(faction is 1 or 2 ? faction : 0):D2}";
        LoadSupportUtility.LoadSpriteFromAtlas(scripter.loader, img_NameBase, "adventure_03", sprite);
    }

    private void OnMessage(int id, Lenient.List<string>? names)
    {
        if (StoryText.instance.Get(id) is not { } row)
        {
            SkitScripter.Report($"there is no line {id}.");
            return;
        }

        if (!guide.IsShown)
            words.Place("WordsBelow");
        foreach (var actor in cast.Speak(row, names))
        {
            if (row.effect.Length > 0)
                effects.ShowEmotion(row.effect, actor, layers.Get(EmotionLayer));
        }

        words.Say(row);
    }

    private void SwitchUI(bool on)
    {
        Show(go_Front, on);
        Show(go_Title, on && isShowTitle);
    }

    private void ClearUI(bool flag) => words.Write("", "");

    /// <summary>Whether the words hold the script.</summary>
    private bool OnMessageUpdate()
    {
        if (!words.IsShown)
            return false;
        if (words.HoldScript())
            return true;
        effects.ClearEmotion();
        return false;
    }
}
