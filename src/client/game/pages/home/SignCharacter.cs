using System;
using Engine;
using Quarn;
using static Paperlight.HomeManager;

namespace Paperlight;

/// <summary>A figure of the stories that has something to say on a page: with a name plate, its words, and a shadow.</summary>
public class SignCharacter : Component
{
    public TemplateLinker? lnk_Actor;
    public ImageEx? img_Shadow;

    /// <summary>The plate with name and words.</summary>
    public SceneObject? go_Serif;
    public TextEx? txt_Name;
    public TextEx? txt_Serif;
    public TextSpeed? txtsp_Serif;

    private Actor? actor;
    private CharaAliasContainer.Item? aliasItem;
    private CharaContainer.Item? charaItem;

    /// <summary>The two who are a pair; none for one alone.</summary>
    private CharaCombinationContainer.Item? combiItem;
    private SoundHandler? voiceHandler;

    /// <summary>Counts wishes: what comes for an earlier one is not shown.</summary>
    private int generation;

    /// <summary>All that the character says.</summary>
    public CharaReactionData reactionData { get; } = new();

    public CharaReactionData.Reaction? reaction { get; private set; }

    public CharaReactionData.ReactionType reactionType { get; private set; }

    private AssetLoader? loader => AssetLoadManager.isValid ? AssetLoader.For(this, ref field) : null;

    /// <param name="story_chara_id">The figure.</param>
    /// <param name="reaction_type">On which occasion it speaks.</param>
    /// <param name="cb_complete">Called when it speaks, or cannot be shown.</param>
    /// <param name="reaction_idx">Which of its lines; below 0 any.</param>
    /// <param name="is_voice">Whether it is heard.</param>
    public void Initialize(
        int story_chara_id, CharaReactionData.ReactionType reaction_type, Action? cb_complete, int reaction_idx = -1, bool is_voice = true)
    {
        if (actor == null)
            actor = TemplateParts.Take<Actor>(lnk_Actor);
        Clear();
        int id = LoadSupportUtility.GetCharaIdFromStoryCharaID(story_chara_id);
        charaItem = CharaContainer.instance.Get(id);
        if (actor == null || charaItem is null)
        {
            Miss(cb_complete);
            return;
        }

        combiItem = CharaCombinationContainer.instance.Get(id);
        aliasItem = combiItem is null ? CharaAliasContainer.instance.Get(id, CharaAliasType.StoryCharacter, story_chara_id) : null;
        int wish = generation;
        reactionData.Load(loader, id, _ =>
        {
            if (wish != generation || this == null)
                return;
            reactionType = reaction_type;
            reaction = Choose(reaction_idx);
            if (reaction is null)
            {
                Miss(cb_complete);
                return;
            }

            Show(true);
            actor.Init(story_chara_id, reaction.face_id, loader, () =>
            {
                if (wish != generation || this == null)
                    return;
                PlaySerif(is_voice);
                cb_complete?.Invoke();
            });
            if (img_Shadow != null)
                LoadSupportUtility.LoadSprite(loader, img_Shadow, LoadSupportUtility.GetBustUpImageAssetPath(story_chara_id), true);
        });
    }

    /// <summary>Lets the figure speak on another occasion.</summary>
    /// <param name="reaction_type">The occasion.</param>
    /// <param name="reaction_idx">Which of its lines; below 0 any.</param>
    /// <param name="is_voice">Whether it is heard.</param>
    /// <param name="is_force">Also if the occasion is the same.</param>
    public void SetReaction(
        CharaReactionData.ReactionType reaction_type, int reaction_idx = -1, bool is_voice = true, bool is_force = false)
    {
        if (actor == null || (reaction_type == reactionType && !is_force))
            return;
        reactionType = reaction_type;
        reaction = Choose(reaction_idx);
        if (reaction is null)
            return;
        actor.Facial(reaction.face_id, loader);
        PlaySerif(is_voice);
    }

    public void Show(bool is_show)
    {
        SceneObject.SetActive(is_show);
        TemplateParts.Show(go_Serif, is_show);
    }

    public bool IsValid() => actor != null && reaction is not null;

    public void PlaySerif(bool is_voice)
    {
        if (reaction is null)
            return;
        TemplateParts.Write(txt_Name, FindName(reaction));
        TemplateParts.Write(txt_Serif, reaction.text);
        if (txtsp_Serif != null)
            txtsp_Serif.Init();
        if (is_voice)
            PlayVoice();
    }

    /// <summary>Not while the game explains something; what it explains next ends the voice.</summary>
    public void PlayVoice()
    {
        StopVoice();
        var tutorial = TutorialManager.instance;
        if (reaction is not { voice_id: > 0 and var id } || tutorial is { isPlayTutorial: true } or { isPlaySubTutorial: true })
            return;
        SoundManagerEx.instance.PlayVoiceChara(id, 0, handler =>
        {
            if (this != null && reaction?.voice_id == id)
                voiceHandler = handler;
            else
                handler.Stop();
        });
        if (tutorial == null)
            return;
        tutorial.onPlaySubTutorial -= StopVoice;
        tutorial.onPlaySubTutorial += StopVoice;
    }

    public void StopVoice()
    {
        voiceHandler?.Stop();
        voiceHandler = null;
    }

    public void Clear()
    {
        generation++;
        (aliasItem, charaItem, combiItem, reaction) = (null, null, null, null);
        reactionData.Clear();
        TemplateParts.Write(txt_Name, "");
        TemplateParts.Write(txt_Serif, "");
        StopVoice();
        if (TutorialManager.isValid)
            TutorialManager.instance.onPlaySubTutorial -= StopVoice;
    }

    protected override void OnDestroyed() => Clear();

    private CharaReactionData.Reaction? Choose(int index)
    {
        var found = reactionData.GetReactions((int)reactionType, -1);
        return found is null || index >= found.Length ? null : found[index < 0 ? Utility.Random(found.Length) : index];
    }

    private string FindName(CharaReactionData.Reaction line)
    {
        if (combiItem is { } pair && line.speker_idx >= 0)
            return CharaContainer.instance.Get(line.speker_idx > 0 ? pair.charaid2 : pair.charaid1)?.shortName() ?? "";
        return aliasItem?.shortName() ?? charaItem?.shortName() ?? "";
    }

    private void Miss(Action? complete)
    {
        Show(false);
        complete?.Invoke();
    }
}
