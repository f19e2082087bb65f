using System.Collections;
using Engine;
using proto;
using Qel;
using Quarn;

namespace Paperlight;

/// <summary>
/// Where every start of the game passes through: first what a player should know, then the title, and from there all that lies before
/// the first page of the game.
/// </summary>
public partial class TitleTop : Page
{
    private const string NoNumber = "-";

    /// <summary>The title itself; hidden while the notice before it is shown.</summary>
    public SceneObject? go_Back;

    /// <summary>The notice before the title. Its movements decide how long it stays.</summary>
    public SceneObject? go_Attention;
    public Text? txt_AppVer;
    public Text? txt_UserID;

    /// <summary>Says what that number is; seen by those who have one.</summary>
    public SceneObject? go_UserID;
    public ButtonEx? btn_InheritButton;
    public SceneObject? go_img_Logo;

    /// <summary>Shown on films.</summary>
    public SceneObject? go_img_Logo_02;
    public SceneObject? go_Co_Logo_KBRT;

    /// <summary>In place of <see cref="go_Co_Logo_KBRT"/> on dark pictures.</summary>
    public SceneObject? go_Co_Logo_KBRT_NEGA;
    public Text? txt_Copyright;

    private Auth? auth;

    /// <summary>The answer to the last login; null when the game starts without a server.</summary>
    private Connect2ReceiveData? connectData;
    private STEP step = STEP.TITLE_WAIT;
    private TweenGroup[]? attention_anims;

    public enum STEP
    {
        ATTENTION = 0,
        ATTENTION_WAIT = 1,
        TITLE = 2,
        TITLE_WAIT = 3,
    }

    /// <summary>Why the player is asked: dialogs bring it back as the number of their answer.</summary>
    public enum AGREEMENT
    {
        NONE = 0,

        /// <summary>The game is to start.</summary>
        LOGIN = 1,

        /// <summary>The menu is to open.</summary>
        CHECK = 2,
    }

    private static OfflineManager Offline => OfflineManager.instance;

    private static OutGameSettings Settings => OutGameSettings.instance;

    /// <summary>Ends the notice, if it is still shown.</summary>
    public void Skip()
    {
        if (step < STEP.TITLE)
        {
            foreach (var group in attention_anims ?? [])
            {
                if (group.isPlaying)
                    group.FinishImmediate(true);
            }

            step = STEP.TITLE;
        }

        UpdateStep();
    }

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        if (Offline.isAvailableServer)
        {
            Offline.SetFinishNetwork(false);
            auth ??= new Auth(OnAuthError);
            Busy();
            auth.Gatein(_ => Unbusy());
        }
        else
        {
            Offline.SetFinishNetwork(true);
            Network.instance.HandshakeLoginsvOffline();
        }

        GameManager.instance.activeStopFlag = GameManager.ActiveStopFlag.None;
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        var settings = GlobalSettings.instance;
        settings.InitSleepTimeout();
        settings.SetSleepTimeout(settings.sleepTimeOutNeverSleep, GlobalSettings.SleepMask.all);
        if (DownloadManager.isValid)
            DownloadManager.instance.OnTitle();
        if (Main.connectData is { } kept)
            Resume(kept);
        else
            step = STEP.ATTENTION;
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Skip":
                Skip();
                break;
            case "DebugMode":
                PageManager.instance.OpenSystemMessage(Utility.Text("system", 8));
                break;
            case "EGame":
                Busy();
                Utility.ShowWebsite(Settings.kestra_egame, _Unbusy);
                break;
            case "BACK_KEY":
                AskToQuit();
                break;
            case "TitleMenu":
                OpenMenu();
                return true;
            case "TransferOffline":
                TransferOffline();
                break;
        }

        return base.OnEvent(ev);
    }

    protected override void OnQuery(PageEvent ev)
    {
        if (ev.name == "Start")
            Begin();
        base.OnQuery(ev);
    }

    protected override void OnFrame() => UpdateStep();

    protected override void OnDestroyed()
    {
        auth?.Dispose();
        auth = null;
        base.OnDestroyed();
    }

    /// <summary>The page comes back after a download has had the game start anew: the player has seen the title already.</summary>
    private void Resume(Connect2ReceiveData kept)
    {
        step = STEP.TITLE_WAIT;
        if (hierarchyData?.context is { } context)
            context.needFadeIn = false;
        connectData = kept;
        Main.connectData = null;
        Next(true);
    }

    private void UpdateStep()
    {
        switch (step)
        {
            case STEP.ATTENTION:
                ShowAttention();
                break;
            case STEP.TITLE:
                ShowTitle();
                break;
        }
    }

    private void ShowAttention()
    {
        TemplateParts.Show(go_img_Logo, false);
        TemplateParts.Show(go_img_Logo_02, false);
        TemplateParts.Show(go_Back, false);
        TemplateParts.Show(go_Attention, true);
        if (go_Attention == null)
        {
            Skip();
            return;
        }

        // A notice that does not move stays until it is tapped.
        attention_anims ??= FindAttentionAnims();
        step = STEP.ATTENTION_WAIT;
        foreach (var group in attention_anims)
        {
            group.ResetTweens();
            group.PlayTweens(EndAttention);
        }
    }

    private TweenGroup[] FindAttentionAnims()
    {
        using var loan = Temporary.Borrow<TweenGroup>(out var groups);
        go_Attention!.GetAllInChildren(groups, true);
        return [.. groups];
    }

    private void EndAttention()
    {
        if (step == STEP.ATTENTION_WAIT && !System.Array.Exists(attention_anims!, static group => group.isPlaying))
            step = STEP.TITLE;
    }

    private void ShowTitle()
    {
        step = STEP.TITLE_WAIT;
        TemplateParts.Show(go_Back, true);
        TemplateParts.Show(go_img_Logo, true);
        TemplateParts.Show(go_Attention, false);
        if (SoundManagerEx.isValid && SoundSettings.isValid)
            SoundManagerEx.instance.PlayVoiceCharaProfile(SoundSettings.instance.charaVoiceId.systemTitleCall);
        TemplateParts.Write(txt_AppVer, Device.AppVersion);
        string number = Offline.isOfflineUser ? NoNumber : Preferences.GetText(UserManager.USER_ID_KEY, NoNumber);
        TemplateParts.Write(txt_UserID, number);
        TemplateParts.Show(go_UserID, number != NoNumber);
        SetTitleTopBackground();
    }

    private void AskToQuit()
    {
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.PlaySE("se_0101500000010");
        PageManager.instance.OpenSystemYesNo(
            GetString("QUIT_GAME_MSG"),
            static yes =>
            {
                if (yes)
                    Utility.QuitApplication();
            },
            GetString("QUIT_GAME_TITLE"));
    }
}
