using System;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A paper fortune that somebody in a story hands to the player, who says something about it.</summary>
public class OmikujiResult : Component
{
    private const string LuckyItem = "omikuji_lucky_item";

    public SceneObject? go_CharaSerif;
    public SceneObject? go_Right;
    public SceneObject? go_Touch;
    public TemplateLinker? lnk_Actor;
    public TextEx? txt_NameLabel;
    public TextEx? txt_Serif;
    public TextSpeed? spd_Serif;

    /// <summary>By <see cref="OmikujiResultType"/>.</summary>
    public SceneObject?[] omikujiResultBG = [];

    /// <summary>By <see cref="OmikujiNoticeType"/>.</summary>
    public OmikujiResultData[] omikujiResultData = [];

    public ItemIcon[] icn_ItemIcon = [];

    private readonly OverlaySpeech speech = new();
    private Actor? actor;
    private OmikujiResultType resultType = OmikujiResultType.None;
    private OmikujiNoticeType noticeType = OmikujiNoticeType.None;

    /// <summary>The line has not been read yet.</summary>
    private bool messageBlock;

    /// <summary>The one that is shown; null when there is none.</summary>
    public static OmikujiResult? instanse { get; private set; }

    /// <summary>Somebody comes from an advertisement, and what they brought is shown with the fortune.</summary>
    private static bool IsFromAds => PageManager.isValid && PageManager.instance.mainContext?.hierarchy.last?.name == "Ads";

    /// <param name="id">The figure that hands the paper over.</param>
    /// <param name="face_id">Its face.</param>
    public void SetActor(int id, int face_id)
    {
        actor = actor != null ? actor : TemplateParts.Take<Actor>(lnk_Actor);
        if (actor != null)
            actor.Init(id, face_id, SkitTop.instanse.Alive is { } story ? story.loader : null);
    }

    /// <summary>Shows a fortune with a lucky thing that is drawn anew. One that there is not has neither grade nor ground.</summary>
    public void SetResult(OmikujiResultType type)
    {
        resultType = type;
        noticeType = IsFromAds ? OmikujiNoticeType.AdsNotice : OmikujiNoticeType.Memories;
        if (noticeType == OmikujiNoticeType.AdsNotice)
            TakeRewards();
        if (type is < OmikujiResultType.DaiDaikichi or >= OmikujiResultType.Max)
            SkitScripter.Report($"there is no fortune {(int)type}.");
        ShowOnly(omikujiResultBG, (int)type);
        for (int i = 0; i < omikujiResultData.Length; i++)
        {
            var paper = omikujiResultData[i];
            bool isShown = i == (int)noticeType;
            Show(paper.go_Base, isShown);
            ShowOnly(paper.go_Result, isShown ? (int)type : -1);
            Show(paper.go_Decoration, isShown && type == OmikujiResultType.DaiDaikichi);
            if (isShown && paper.txt_LuckyItem != null)
                paper.txt_LuckyItem.Content = DrawLuckyItem();
        }
    }

    public void ShowResult(bool is_show)
    {
        Show(go_CharaSerif, is_show);
        Show(go_Right, is_show);
        Show(go_Touch, is_show);
        Show(actor, is_show);
    }

    /// <summary>Has the figure say a line.</summary>
    public void OnMessage(int id)
    {
        speech.Say(id, txt_NameLabel, txt_Serif, spd_Serif, actor);
        messageBlock = true;
    }

    /// <summary>Whether the line still waits for the player.</summary>
    public bool OnUpdate() => messageBlock;

    public void OnTouch()
    {
        if (speech.GoOn(spd_Serif))
            messageBlock = false;
    }

    /// <summary>The story is over.</summary>
    public void OnEnd()
    {
        ShowResult(false);
        speech.Stop();
        if (instanse == this)
            instanse = null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        instanse = this;
    }

    protected override void OnDestroyed()
    {
        speech.Stop();
        if (instanse == this)
            instanse = null;
        base.OnDestroyed();
    }

    private static string DrawLuckyItem()
    {
        int number = Random.Shared.Next(int.Max(OutGameSettings.instance.omikujiSetting.luckyItemMax, 1)) + 1;
        return StringContainer.instance.Format(LuckyItem, 0, StringContainer.instance.Get(LuckyItem, number));
    }

    private static void ShowOnly(SceneObject?[] parts, int index)
    {
        for (int i = 0; i < parts.Length; i++)
            Show(parts[i], i == index);
    }

    private void TakeRewards()
    {
        if (!RewardManager.isValid || !RewardManager.instance.hasRewards)
            return;
        var rewards = RewardManager.instance.GetRewards();
        for (int i = 0; i < icn_ItemIcon.Length; i++)
        {
            Show(icn_ItemIcon[i], i < rewards.Count);
            if (i >= rewards.Count)
                continue;
            icn_ItemIcon[i].SetParam(rewards.datas[i], true);
            icn_ItemIcon[i].Load();
        }

        RewardManager.instance.ClearRewards();
    }

    /// <summary>One way to lay the paper out.</summary>
    [Authored]
    public class OmikujiResultData
    {
        public SceneObject? go_Base;
        public TextEx? txt_LuckyItem;

        /// <summary>Only the best fortune has it.</summary>
        public SceneObject? go_Decoration;

        /// <summary>By <see cref="OmikujiResultType"/>.</summary>
        public SceneObject?[] go_Result = [];
    }
}
