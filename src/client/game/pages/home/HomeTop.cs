/*
 * Shows the favourite of the home manager's present slot, turns flicks, taps and page events into
 * a change of favourite, a spoken line or another view, and greets the player. Setup runs from
 * OnPretreat, which readies the manager, through OnInitialize, which takes the navigator and its
 * canvas, to OnPageStart, which starts music and greeting; OnFinalize undoes the subscriptions and
 * gives back what was loaded. The slot itself lives in HomeManager, so a change goes there first
 * and UpdateMyChara then redraws from it. While isChangingNavigator is set, neither another turn
 * nor a touch on a living model is accepted.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Home, where one of the player's favourites waits and has something to say.</summary>
public partial class HomeTop : Page
{
    /// <summary>Among the strings of the event that opens the page: the player has just got a name.</summary>
    public const string FirstTime = "FirstTime";

    /// <summary>The canvas of whoever stands there, between the background and the pages.</summary>
    private const int NavigatorSortId = 1;

    public TemplateLinker lnk_Navigator = null!;

    /// <summary>Takes touches where no living model does.</summary>
    public SceneObject? go_ReactionTapObj;
    public SceneObject? btn_Right;
    public SceneObject? btn_Left;
    public int defaultBGM = 10020001;

    private readonly Bubble bubble;
    private readonly Slides slides;
    private CanvasItem navigatorCanvas;

    /// <summary>The player comes back from a dialog and need not be greeted again.</summary>
    private bool is_return_page_popup;

    /// <summary>Nobody has said hello yet.</summary>
    private bool isFirstTime;

    /// <summary>Another favourite is on the way.</summary>
    private bool isChangingNavigator;

    public HomeTop() => (bubble, slides) = (new(this), new(this));

    public Navigator? navigator { get; private set; }

    private static HomeManager Home => HomeManager.instance;

    /// <summary>Whether somebody or something is still being loaded.</summary>
    private bool IsLoading => navigator is { isLoading: true } || Home.isLoading;

    public void VisibleNavigator(bool is_visible)
    {
        if (navigator != null)
            navigator.SetAlpha(is_visible ? 1f : 0f);
    }

    /// <summary>Shows the favourite of the present slot, and what is behind them.</summary>
    public void UpdateNavigator()
    {
        var info = Home.favoriteInfo;
        // Both are needed: with is_anime 1 but costume_id 0 the favourite counts as a picture, so
        // the tap area is shown and no lines for a living model are loaded.
        bool isAlive = info.is_anime != 0 && info.costume_id > 0;
        if (navigator != null)
        {
            navigator.SceneObject.SetActive(true);
            navigator.SetCharaInfo(info);
            navigator.txtSerif = txtsp_Serif;
        }

        // An id without a costume, as for a favourite shown by a card, leads to the usual
        // background.
        LoadBackground(info.costume_id);
        TemplateParts.Show(go_ReactionTapObj, !isAlive);
        MakeRoom(info, 0);
        if (isAlive)
            Home.charaPortrait2dReactionData.Load(Home.loader, info.costume_id, null);
        // This also stops the waiting routine, so the previous favourite's conversation cannot go
        // on over the new one.
        bubble.Hide();
        bool hasOthers = UserManager.instance.GetFavoriteCount() > 1;
        TemplateParts.Show(btn_Left, hasOthers);
        TemplateParts.Show(btn_Right, hasOthers);
    }

    /// <summary>
    /// Lends whoever stands here to the page that chooses them, which says in the home manager who it is and how they are seen.
    /// </summary>
    /// <param name="parent">Where they stand there.</param>
    /// <param name="cb">Called when they are there, or cannot come.</param>
    public void SetTempNavigator(RectTransform parent, Action? cb)
    {
        if (navigator == null)
        {
            // The callback runs even without a navigator, so a caller that waits for it is not
            // left hanging.
            cb?.Invoke();
            return;
        }

        PutNavigator(parent);
        var (chara, choice) = (Home.tempCharacter, Home.tempCostumeData);
        // A card wins over a costume: cardid 5 with costumeid 12 gives 0, cardid 0 with costumeid
        // 12 gives 12. Hence isAnime counts only for a costume and isEffect only for a card.
        int costume = chara > 0 && choice.cardid <= 0 ? choice.costumeid : 0;
        if (chara <= 0)
        {
            navigator.Hide();
            cb?.Invoke();
        }
        else
        {
            navigator.SceneObject.SetActive(true);
            navigator.SetCharaInfo(chara, choice.cardid, costume, costume > 0 && choice.isAnime, choice.cardid > 0 && choice.isEffect, cb);
        }

        LoadBackground(costume);
    }

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // A flag left set would block every turn to another favourite.
        isChangingNavigator = false;
        // Home is used from the next statement on, so the manager must exist by then.
        if (!HomeManager.isValid)
            SceneObject.Add<HomeManager>();
        Home.Initialize();
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        navigator = TemplateParts.Take<Navigator>(lnk_Navigator);
        if (navigator != null)
        {
            navigator.Initialize();
            navigator.OnFlick = OnFlickNavigator;
        }

        characterThumb = TemplateParts.Take<CostumeThumbnail>(lnk_CharaTmb);
        // OnFinalize takes this off again; otherwise the manager would go on calling a page that
        // has closed.
        Home.onPlayVoice += StopVoice;
        Home.VisibleBackButton(false, true);
        // The canvas has to be there before ShowMyChara, which moves the navigator into it.
        navigatorCanvas = UISystemManager.instance.canvasContainer.Get(
            "navigator", NavigatorSortId, true, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        UpdateMyChara();
        ShowMyChara();
        // The tween groups must be found before ShowUI, because a movement that is still null is
        // skipped and only its end callback runs.
        slides.Find();
        TemplateParts.Show(go_MyCharaBase, false);
        ShowUI(true);
        if (StoryManager.isValid)
            StoryManager.instance.unlockEffectStoryId = 0;
        // Kept until the first greeting, which uses HOME_FIRST if the favourite has such a line
        // and clears the flag either way.
        isFirstTime = ev.strings.IndexOf(FirstTime) >= 0;
        if (ev.strings.IndexOf("ToMyRoom") >= 0)
            PostEvent("Private");
        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.ChangeBGM(defaultBGM);
        Notice();
        GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Home);
        Header.WhenCreated(static bar => (bar.help, bar.subTutorial) = (Header.Help.Home, Header.SubTutorial.Home));
        base.OnPageStart();
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        // A page that is not found counts as no popup, so it gets the full refresh below.
        is_return_page_popup = PageManager.instance.sceneContainer.FindPage(ev.page ?? "", out _) is { popup: true };
        if (is_return_page_popup)
        {
            // Only the sheet is rewritten here, since UpdateMyChara would also set up the
            // navigator again and hide the bubble.
            UpdateMyCharaThumbs();
        }
        else
        {
            // The present slot may have been emptied or given to somebody else meanwhile; -1 has
            // the manager check it again and load the lines of whoever is there now.
            Home.SetCharacterIndex(-1);
            UpdateMyChara();
        }

        // Fetches the navigator back to its own canvas if SetTempNavigator had lent it to another
        // page.
        ShowMyChara();
        if (navigator != null)
        {
            navigator.SetAlpha(1f);
            navigator.ResetPosition();
        }

        ShowTitle();
        return base.OnReturn(ev);
    }

    protected override IEnumerator? OnLeave(PageEvent ev)
    {
        bubble.Hide();
        // Leaving is held up until nothing is loading any more, and only then does the base class
        // take its turn.
        while (navigator is { isLoading: true } || Home.isLoading)
            yield return null;
        yield return base.OnLeave(ev);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        StopVoice();
        // _PlayReaction adds this handler with each line, so it has to come off here whether or
        // not a bubble is still shown.
        if (TutorialManager.isValid)
            TutorialManager.instance.onPlaySubTutorial -= bubble.Hide;
        navigatorCanvas.Release();
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.StopVoice();
        Home.VisibleBackButton(true, false);
        Home.onPlayVoice -= StopVoice;
        // Comes after the other calls to Home, as it drops the cached page and releases the assets
        // held by the manager's loader.
        Home.ReleaseHomeTop();
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        // Cases that return true end the event here; those that break pass it on to the base
        // class, some with a changed name.
        switch (ev.name)
        {
            case "Notice":
                Notice();
                return true;
            case "ReactionImage" or "Navigator":
                PlayReaction();
                return true;
            case "Reaction":
                // The event's id is the number of the touched part, and 0 stands for the first of
                // a pair.
                PlayPortrait2d(0, ev.id);
                return true;
            case "Right":
                ChangeFavorite(true);
                return true;
            case "Left":
                ChangeFavorite(false);
                return true;
            case "ShowUI" or "HideUI":
                ShowUI(ev.name == "ShowUI");
                return true;
            case "ToMyChara" or "ToHome" when !slides.IsPlaying:
                ChangeMyCharaMode(ev.name == "ToMyChara");
                return true;
            // Reached only while a slide is running: the event is swallowed, so a second tap
            // cannot reverse a half-finished change.
            case "ToMyChara" or "ToHome":
                return true;
            case "ToInfo":
                // The page stays busy until the website view calls Unbusy, and a busy page refuses
                // to change the favourite.
                Busy();
                Utility.ShowWebsiteAddQuery(OutGameSettings.instance.news, Unbusy);
                return true;
            case "BACK_KEY":
                GoBack();
                return true;
            case "ToCharacter" or "Private" or "Costume":
                // "Costume" brings its slot in the id, as UpdateMyCharaThumbs set it on the
                // thumbnail; the other two mean the slot on show. The character is looked up from
                // that slot, so this order matters.
                Home.tempFavoriteIndex = ev.name == "Costume" ? ev.id : Home.favoriteIndex;
                Home.tempCharacter = UserManager.instance.GetFavoriteCharaId(Home.tempFavoriteIndex);
                if (ev.name == "Costume")
                    ev.name = "ToCharacter";
                break;
            case "Voice":
                bubble.Hide();
                break;
            case "[BACK]":
                ev.name = "";
                break;
        }

        return base.OnEvent(ev);
    }

    /// <summary>Living models tell of flicks themselves; here are those over pictures.</summary>
    protected override void OnFrame()
    {
        // Flicks count only while this page is the last in its hierarchy, so one made on a page
        // above does not turn the favourite.
        if (navigator is { isAnime: false } && hierarchyData?.context?.hierarchy.last == hierarchyData && FindFlick() is { } way)
            OnFlickNavigator(way);
    }

    private static Vector2? FindFlick(InputArea? area) =>
        area != null ? area.GetEventDataByConditions(InputArea.Conditions.Flick)?.flickVector : null;

    private static void LoadBackground(int costume)
    {
        if (BackGroundManager.isValid)
            BackGroundManager.instance.LoadImage(OutGameSettings.instance.bgFadeTime, Home.GetBackGroundFromCostumeId(costume));
    }

    /// <summary>
    /// The tap area is asked first; the main input area serves when it is missing or has no flick.
    /// </summary>
    private Vector2? FindFlick() =>
        FindFlick(go_ReactionTapObj != null ? go_ReactionTapObj.Get<InputArea>() : null) ?? FindFlick(InputArea.main);

    /// <summary>Greets the player, unless a dialog has just closed.</summary>
    private void Notice()
    {
        if (!is_return_page_popup)
            StartRoutine(DoPlayChangeSerif());
        UserManager.instance.is_logined_first_home = false;
        // The flag holds for one call only, so the next Notice greets again.
        is_return_page_popup = false;
    }

    private void OnFlickNavigator(Vector2 way)
    {
        // Only a mostly sideways flick counts: (-30, 10) turns to the next, (30, 10) to the one
        // before, and (10, -30) does nothing.
        if (way.X != 0f && System.MathF.Abs(way.X) > System.MathF.Abs(way.Y))
            ChangeFavorite(way.X < 0f);
    }

    /// <summary>Turns to the next favourite, or to the one before.</summary>
    private void ChangeFavorite(bool isNext)
    {
        // A missing navigator fails this test just as one that is loading does.
        if (isBusy || isChangingNavigator || navigator is not { isLoading: false } || UserManager.instance.GetFavoriteCount() < 2)
            return;
        // Set at once to shut out further flicks; DoPlayChangeSerif clears it after the greeting.
        isChangingNavigator = true;
        StopVoice();
        if (isNext)
            Home.IncFavoriteIndex();
        else
            Home.DecFavoriteIndex();
        UpdateMyChara();
        StartRoutine(DoPlayChangeSerif());
    }

    /// <summary>Lets whoever has come say hello, once the pictures of whoever was there are gone.</summary>
    private IEnumerator DoPlayChangeSerif()
    {
        // Notice starts this routine without going through ChangeFavorite, so the flag is set here
        // too.
        isChangingNavigator = true;
        while (IsLoading)
            yield return null;
        PageManager.instance.ClearMemoryLight(false, null);
        StopVoice();
        // Says nothing while a bubble is shown or at the time of an appointment; the flag is
        // cleared all the same.
        PlayHomeTrance();
        isChangingNavigator = false;
    }

    /// <summary>
    /// The key brings a hidden interface back and closes the sheet about the favourite; otherwise it asks to leave the game.
    /// </summary>
    private void GoBack()
    {
        // Read before ShowUI hides the button, because the test further down still needs the state
        // at the key press.
        bool isHidden = TemplateParts.IsShown(go_ShowBtn);
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.PlaySE(isHidden || isMyCharaMode ? "se_0100100000030" : "se_0101500000010");
        if (isHidden)
            ShowUI(true);
        else if (isMyCharaMode && !slides.IsPlaying)
            ChangeMyCharaMode(false);
        // ChangeMyCharaMode has already cleared isMyCharaMode, so it is the running slide that
        // keeps the same key press from also asking to quit.
        if (isHidden || isMyCharaMode || slides.IsPlaying)
            return;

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
