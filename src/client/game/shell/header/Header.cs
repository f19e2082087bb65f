using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The bar over the screens of the main context: where the player is, the way back, help, their rank. The context tells it of each
/// change of pages; pages set what they want besides.
/// </summary>
public partial class Header : Page
{
    public HorizontalLayoutGroup? lg_Element;

    /// <summary>The player's rank, then stamina and two currencies, which this edition does not show.</summary>
    public SceneObject?[] go_Elements = [];

    /// <summary>One for each <see cref="Mode"/>.</summary>
    public ModeSetting[] ModeSettings = [];

    public SceneObject? go_BackButton;
    public SceneObject? go_Message;
    public Text? txt_Message;

    /// <summary>Whether the back button shows, or is about to.</summary>
    private bool isBackButtonVisible = true;

    public enum Mode
    {
        Default,
        RunGame,
        MotionViewer,
    }

    /// <summary>Run once by the next header that is created.</summary>
    public static Action<Header>? onCreate { get; set; }

    /// <summary>Null while there is none.</summary>
    public static Header? Instance => header;

    public static bool isValid => Instance != null;

    /// <summary>What the present page wants. It counts with the next change.</summary>
    public bool existBackBtn { get; set; }

    public Mode mode { get; private set; }

    public bool isVisible => hierarchyData is { canvasItem.isOpen: true };

    /// <summary>Tells the header, or the next one to come.</summary>
    public static void WhenCreated(Action<Header> tell)
    {
        if (Instance is { } present)
            tell(present);
        else
            onCreate += tell;
    }

    /// <summary>A change of pages begins. What will be different goes out.</summary>
    public void BeforeUpdate(string? title, bool exist_help, bool exist_sub_tutorial, Mode mode, string? message)
    {
        UpdateTitle(title, false);
        existHelp = exist_help;
        existSubTutorial = exist_sub_tutorial;
        SetMode(mode);
        UpdateMessage(message);
        if (!IsChangeTitleInfo())
            return;
        if (!isOutTitleInfo && twn_Out != null)
            twn_Out.PlayTweens(null);
        isOutTitleInfo = true;
    }

    /// <summary>The change has come to the new page. What went out comes back as it is now.</summary>
    public void AfterUpdate()
    {
        ChangeBackButton(existBackBtn, false);
        if (isOutTitleInfo)
            BringInTitleInfo();
    }

    /// <summary>Without a change of pages.</summary>
    public void UpdateImmediate(string? title, bool exist_help, bool exist_sub_tutorial)
    {
        UpdateTitle(title, true);
        existHelp = exist_help;
        existSubTutorial = exist_sub_tutorial;
        ChangeBackButton(existBackBtn, false);
        if (IsChangeTitleInfo())
            BringInTitleInfo();
    }

    public void ShowHeader(bool is_show, bool is_anime)
    {
        if (hierarchyData is not { canvasItem: var canvas })
            return;
        if (!is_anime)
            canvas.SetOpenCloseInstant(is_show);
        else if (is_show && !isVisible)
            canvas.OpenUI();
        else if (!is_show && isVisible)
            canvas.CloseUI();
    }

    /// <summary>Counts with the next change of pages.</summary>
    public void ShowBackButton(bool is_show, bool instant = false) => existBackBtn = is_show;

    /// <summary>The back key does what the button does.</summary>
    public bool IsValidBackButton() => isBackButtonVisible && isVisible;

    protected override void OnCreated()
    {
        twn_In = TweenGroup.Find(SceneObject, "in");
        twn_Out = TweenGroup.Find(SceneObject, "out");
        isOutTitleInfo = true;
        Finish(twn_Out);
        ChangeBackButton(false, true);
        base.OnCreated();
        var waiting = onCreate;
        onCreate = null;
        waiting?.Invoke(this);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        onUserData ??= EventReceiver.Create(UpdateInfo);
        if (UserManager.isValid)
            UserManager.instance.onUserData.Attach(onUserData);
        UpdateInfo();
        return base.OnInitialize(ev);
    }

    protected override void OnDestroyed()
    {
        if (UserManager.isValid)
            UserManager.instance.onUserData.Detach(onUserData);
        IEventReceiver.Release(ref onUserData);
        base.OnDestroyed();
    }

    protected override void OnFrame() => WatchBattery();

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "[BACK]":
                PageManager.instance.OnBack();
                return true;
            case "ToOption":
                PageManager.instance.mainContext?.Change("Option");
                break;
            case "Help":
                OpenHelp();
                return false;
            case "SubTutorial":
                OpenSubTutorial();
                return false;
        }

        return base.OnEvent(ev);
    }

    /// <summary>The short cut to the player's room goes by way of the home page, which may have to be opened first.</summary>
    protected override void OnQuery(PageEvent ev)
    {
        if (ev.name == "MyRoom" && PageManager.instance.mainContext?.FindPage("HomeTop") == null)
        {
            ev.name = "ToHome";
            ev.SetChangeControlFlag(PageEvent.ChangeControlType.KeepFadeOut, true);
            ev.strings.Add("ToMyRoom");
        }

        base.OnQuery(ev);
    }

    private static void Finish(TweenGroup? group)
    {
        if (group == null)
            return;
        group.PlayTweens(null);
        group.FinishImmediate(false);
    }

    private void SetMode(Mode mode)
    {
        this.mode = mode;
        if ((uint)mode >= (uint)ModeSettings.Length)
            return;
        var setting = ModeSettings[(int)mode];
        if (lg_Element != null)
            lg_Element.ChildAnchor = setting.childAlignment;
        for (int i = 0; i < go_Elements.Length; i++)
        {
            if (go_Elements[i] is { } element)
                element.SetActive(i == 0 && setting.is_PlayerLv);
        }
    }

    private void UpdateMessage(string? message)
    {
        if (go_Message == null)
            return;
        go_Message.SetActive(!string.IsNullOrEmpty(message));
        TemplateParts.Write(txt_Message, message ?? "");
    }

    private void ChangeBackButton(bool is_show, bool instant)
    {
        if (is_show == isBackButtonVisible)
            return;
        isBackButtonVisible = is_show;
        if (TweenGroup.Find(go_BackButton, is_show ? "in" : "out") is not { } group)
            return;
        if (instant)
            Finish(group);
        else
            group.PlayTweens(null);
    }

    /// <summary>How the row of elements looks.</summary>
    [Authored]
    public class ModeSetting
    {
        public TextAnchor childAlignment;
        public bool is_PlayerLv;

        // This edition shows none of these.
        public bool is_Stamina;
        public bool is_MC;
        public bool is_Pondri;
    }
}
