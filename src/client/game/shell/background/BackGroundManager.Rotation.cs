using System;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Backgrounds that take turns while the player stays on a page.</summary>
public partial class BackGroundManager
{
    /// <summary>The one that is shown.</summary>
    public int bgIndex { get; private set; }

    /// <summary>When the last turn was taken, in real time.</summary>
    public double bgLastTime { get; set; }

    /// <summary>Seconds between two turns.</summary>
    public float bgInterval { get; set; }

    public Lenient.List<BGInfo> bgInfoList { get; set; } = new();

    public void ResetBGInfo()
    {
        bgInfoList.Clear();
        bgIndex = 0;
    }

    /// <param name="index">An index outside of the list changes nothing.</param>
    /// <param name="isUpdate">Whether it follows another one, which is worth a flash.</param>
    public void ChangeBackGround(int index, bool isUpdate)
    {
        if ((uint)index >= (uint)bgInfoList.Count)
            return;
        bgIndex = index;
        var info = bgInfoList.datas[index];
        var background = info.bgid == 0 ? default : GetPath(info.bgtype, info.bgid);
        var cutin = info.cardid > 0 ? LoadSupportUtility.GetCardCutinImageAssetPath(info.cardid) : default;
        nextDefaultTexture = info.default_bgtex;
        LoadCardCutinImage(FadeTime, cutin, background, info.is_mask, isUpdate ? FadeType.LeftFlash : FadeType.Normal);
    }

    /// <summary>To be called once a frame where backgrounds take turns. They wait while the player is busy with something else.</summary>
    public void UpdateBackGround(Action? on_change)
    {
        if (bgInfoList.Count == 0 || !PageManager.isValid || !PageManager.instance.isQuitTotal)
            return;
        double now = Time.Realtime;
        if (now - bgLastTime < bgInterval)
            return;
        bgLastTime = now;
        if (bgInfoList.Count == 1 && bgIndex == 0)
            return;
        ChangeBackGround((bgIndex + 1) % bgInfoList.Count, true);
        on_change?.Invoke();
    }

    private static AssetPath GetPath(EventPageBackgroundType type, int id) => type switch
    {
        EventPageBackgroundType.Event => LoadSupportUtility.GetEventBackGroundAssetPath(id),
        EventPageBackgroundType.GachaOmnivo => LoadSupportUtility.GetOmnivoGachaBGAssetPath(id),
        EventPageBackgroundType.LoginBonusShop => LoadSupportUtility.GetLoginBonusCampaignBGAssetPath(id),
        EventPageBackgroundType.GachaOmnivoChallenge => LoadSupportUtility.GetOmnivoChallengeBGAssetPath(id),
        _ => LoadSupportUtility.GetBackGroundAssetPath(id),
    };

    /// <summary>One of the backgrounds that take turns.</summary>
    public struct BGInfo
    {
        public bool is_mask;
        public EventPageBackgroundType bgtype;

        /// <summary>0 for none.</summary>
        public int bgid;

        /// <summary>The card cut into it; 0 for none.</summary>
        public int cardid;

        /// <summary>Seen where the picture is not.</summary>
        public Texture? default_bgtex;
    }
}
