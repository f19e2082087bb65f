/*
 * Shows the diary of the lucky wheel and takes it through two taps. Setup fills the texts,
 * pictures, actor and day list from the player's wheel, Show starts the first movement, and
 * OnTouch moves step from Shown to Speaking to Done. Setup has to run before Show, because it
 * looks up the two movements that Show needs. The items of the day list get their data through the
 * static instanse and its rouletteInfo, so both must be set before the list is filled.
 */
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The diary of the lucky wheel: what each day gave or will give, and somebody who says a line about it.</summary>
public class LoginBonusRouletteDialy : Component
{
    private const int Shown = 0;
    private const int Speaking = 1;
    private const int Done = 2;

    public SplitAlphaImage? img_Banner;
    public SplitAlphaImage? img_Roulette;

    /// <summary>All show what was won today.</summary>
    public SplitAlphaImage[] img_Counts = [];

    public TemplateLinker? lnk_Actor;
    public SceneObject? go_CharaSerif;
    public TextEx? txt_NameLabel;
    public TextEx? txt_Serif;
    public TextSpeed? spd_Serif;
    public TextEx? txt_TermText;
    public DynamicList? lst_Icons;

    private readonly OverlaySpeech speech = new();
    private TweenGroup? twn01;
    private TweenGroup? twn02;
    private Actor? actor;
    private int step;

    /// <summary>What will be said.</summary>
    private int msgID;

    /// <summary>The one that is shown; null when there is none.</summary>
    public static LoginBonusRouletteDialy? instanse { get; private set; }

    public NoticeLotteryRouletteInfo? rouletteInfo { get; private set; }

    public bool isSetup { get; private set; }

    private static AssetLoader? Loader => SkitTop.instanse.Alive is { } story ? story.loader : null;

    public void Setup(NoticeLotteryRouletteInfo roulette_info, int banner_id, int actor_id, int actor_face_id, int msg_id)
    {
        isSetup = false;
        step = Shown;
        rouletteInfo = roulette_info;
        msgID = msg_id;
        // Both movements are only looked up here; Show wakes the first and the first tap the
        // second. If either is missing, Show destroys the diary.
        twn01 = StagingTweens.FindAsleep(SceneObject, "01");
        twn02 = StagingTweens.FindAsleep(SceneObject, "02");
        Write(txt_TermText, ScheduleStartEndSimpleEx.GetEventTermString(roulette_info.schedule, true));
        if (img_Banner != null)
            LoadSupportUtility.LoadSprite(Loader, img_Banner, LoadSupportUtility.GetLoginBonusRouletteBannerAssetPath(banner_id));
        int result = NoticeLotteryRouletteInfoEx.GetCurrentResult(roulette_info);
        foreach (var image in img_Counts)
            LoadSupportUtility.LoadSprite(Loader, image, LoadSupportUtility.GetLoginBonusRouletteHitAssetPath(result), true);
        // An actor that an earlier Setup took is kept and only initialised again with the new id
        // and face.
        actor = actor != null ? actor : TemplateParts.Take<Actor>(lnk_Actor);
        if (actor != null)
            actor.Init(actor_id, actor_face_id, Loader);
        TemplateParts.Show(actor, true);
        FillDays(roulette_info);
    }

    /// <summary>Without its movements the diary is gone at once.</summary>
    public void Show()
    {
        if (twn01 == null || twn02 == null)
            Destroy(SceneObject);
        else
            StagingTweens.Wake(twn01);
    }

    /// <summary>The first tap has the character speak, the next one closes the diary.</summary>
    public void OnTouch()
    {
        // A tap is dropped while either movement plays or while GoOn returns false, so step cannot
        // run ahead of what is on the screen.
        if (StagingTweens.IsPlaying(twn01, twn02) || !speech.GoOn(spd_Serif))
            return;
        switch (step)
        {
            case Shown:
                step = Speaking;
                // The line is passed as a callback, so it is said after the second movement and
                // not along with it.
                StagingTweens.Wake(twn02, () => OnMessage(msgID));
                break;
            case Speaking:
                // Done matches no case, so a tap that still arrives after Destroy does nothing.
                step = Done;
                Destroy(SceneObject);
                break;
        }
    }

    public bool IsWait() => step is Shown or Speaking;

    public bool IsWaitSetup() => isSetup;

    public void OnMessage(int msg_id) => speech.Say(msg_id, txt_NameLabel, txt_Serif, spd_Serif, actor);

    protected override void OnCreated()
    {
        base.OnCreated();
        instanse = this;
    }

    protected override void OnDestroyed()
    {
        speech.Stop();
        // A newer diary may have taken instanse already; the end of the older one must not clear
        // it.
        if (instanse == this)
            instanse = null;
        base.OnDestroyed();
    }

    private void FillDays(NoticeLotteryRouletteInfo info)
    {
        int days = info.roulettes_reward?.Length ?? 0;
        if (lst_Icons == null || days == lst_Icons.settings.itemCount)
            return;
        lst_Icons.Initialize(days);
        // play_count counts from 1 and the list from 0: a play_count of 3 focuses index 2, which
        // is day 3.
        lst_Icons.FocusIndex(info.play_count - 1, true);
    }
}
