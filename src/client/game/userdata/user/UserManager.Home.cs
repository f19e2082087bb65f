using System;
using Engine;
using proto;
using Quarn;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>What the home page shows: two calls, one after the other, and the pictures of the banners.</summary>
public partial class UserManager
{
    /// <summary>Pictures by address, kept as long as the program runs.</summary>
    public static Lenient.Dictionary<string, Texture> bannerTextureDic { get; } = new();

    public BannerInfo[]? banners { get; private set; }

    /// <summary>Gives both answers, or the first alone when the second is refused.</summary>
    public void GetHome(Action<GetHome2ReceiveData, GetHome2_2ReceiveData?>? cb, bool is_logined_first_home)
    {
        var request = new GetHome2SendData { is_logined_first = [(sbyte)(is_logined_first_home ? 1 : 0)] };
        SocialsvProtoGen.Send(request, home =>
        {
            if (home.arena_class_info is [var arenaClass, ..])
                arenaClassProfileInfo = arenaClass;
            banners = home.banners;
            LoadBanners();
            GetHome2(rest => cb?.Invoke(home, rest), (_, _) => cb?.Invoke(home, null), 1);
        });
    }

    public void GetHome2(Action<GetHome2_2ReceiveData>? cb, WarningCallback? cb_warning, int send_count)
    {
        SocialsvProtoGen.Send(new GetHome2_2SendData(), data =>
        {
            getHomeData2 = data;
            if (StoryManager.isValid)
                StoryManager.instance.CreateUnlockStoryAnnounceList();
            cb?.Invoke(data);
        }, (code, text) => ContentLockWarning(code, text, send_count, () => GetHome2(cb, cb_warning, send_count + 1), cb_warning));
    }

    /// <summary>While the player's guild is locked by another call, asks again a few times before starting anew.</summary>
    public void ContentLockWarning(long c, string s, int send_count, Action? cb_resend, WarningCallback? cb_warning)
    {
        if (c != (long)SvErr.GuildNotLockWarn)
            cb_warning?.Invoke(c, s);
        else if (send_count < OutGameSettings.instance.guildSettings.contenLockWarnResendCount)
            cb_resend?.Invoke();
        else
            GameScreens.Current.Message("SystemMessage", Utility.Text("guild_lock_warn", 1), GameScreens.Current.OpenSystemReset);
    }

    /// <summary>A picture that could not be loaded is tried again with the next home page.</summary>
    private void LoadBanners()
    {
        if (UISystemManager.instance is not UIManager ui)
            return;
        foreach (var banner in banners ?? [])
        {
            var url = banner.image_url;
            if (string.IsNullOrEmpty(url) || bannerTextureDic.ContainsKey(url))
                continue;
            ui.LoadTextureFromURL(url, texture =>
            {
                if (texture != null)
                    bannerTextureDic.Add(url, texture, true);
            });
        }
    }
}
