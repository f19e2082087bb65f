using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Plays one script after the other, and closes the page after the last.</summary>
public partial class SkitTop
{
    /// <summary>Where the button that goes on leads, when the script has such a label.</summary>
    public const string JUMP_LABEL_NEXT = "[Next]";

    public SceneObject? go_Title;
    public TextEx? txt_Title;
    public TextSpeed? txtsp_Title;

    private int scene;

    /// <summary>All has been played, and the page is about to go.</summary>
    private bool isClosed;
    private bool isShowTitle;

    /// <summary>Brings the script that comes next; none once that plays.</summary>
    private Routine? coming;

    /// <summary>Ends the script that plays. The next one follows, or the page closes.</summary>
    public void End() => OnEnd();

    /// <summary>One that cannot be loaded is over at once, and so is an empty list, so that nobody waits for ever.</summary>
    private IEnumerator PlayScript()
    {
        if (playDataList.PopFront() is not { } next)
        {
            OnEnd();
            yield break;
        }

        (scriptId, scene) = (next.id, next.scene);
        isShowTitle = false;
        Show(go_Title, false);
        if (next.commands.Length > 0)
        {
            if (next.talks.Length > 0)
                StoryText.instance.ParseStoryText(next.talks);
            yield return Cover(next.commands);
            _PlayScript(next.commands, "a script");
        }
        else
        {
            scene = ChooseScene(next);
            string name = $"story_script_{GetNumber(scriptId, scene)}";
            yield return scene > 0 ? StoryText.instance.Load(scriptId, scene) : StoryText.instance.Load(scriptId);
            TextAsset? text = null;
            yield return LoadScript(name, found => text = found);
            if (text == null)
            {
                OnEnd();
                yield break;
            }

            yield return Cover(text.Text);
            ShowTitle();
            _PlayScript(text.Text, name);
        }

        while (EffectManager.isValid && EffectManager.instance.isLoading)
            yield return null;
    }

    /// <summary>Most stories leave to their manager which of their parts is played.</summary>
    private static int ChooseScene(PlayData script) =>
        script.id != 0 && script.scene < 0 && StoryId.CategoryId(script.id) is not (6 or 9)
            ? StoryManager.instance.PlayScriptScene : script.scene;

    private static string GetNumber(int id, int scene) => $"{id:D9}{(scene > 0 ? $"_{scene:D2}" : "")}";

    /// <summary>Those of the first script come while the screen still grows dark.</summary>
    private void LoadTexts()
    {
        if (playDataList.Front is not { commands.Length: 0 } first)
            return;
        string number = GetNumber(first.id, ChooseScene(first));
        foreach (string kind in (System.ReadOnlySpan<string>)["story_text", "story_script"])
            SkitScripter.LoadAhead<TextAsset>(loader, new AssetPath(AssetPacking.one, AssetEncrypt.xor, kind, $"{kind}_{number}"));
    }

    /// <summary>Nobody sees how a script sets the scene that it uncovers.</summary>
    private IEnumerator Cover(string script)
    {
        if (fader == null || fader.isCover || !SkitScripter.BeginsCovered(script))
            yield break;
        CoverScreen();
        while (fader.isPlaying)
            yield return null;
    }

    /// <summary>Ends with null for one that there is not.</summary>
    private IEnumerator LoadScript(string name, System.Action<TextAsset?> onLoaded)
    {
        var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "story_script", name);
        if (AssetLoadManager.instance.CheckBundleExist(path.ToString()))
        {
            LoadSupportUtility.LoadCsv(loader, path, onLoaded);
            yield return loader.DoWait();
        }
        else
        {
            Log.Error($"There is no script \"{name}\".");
        }
    }

    /// <summary>Stories of some kinds begin with their title.</summary>
    private void ShowTitle()
    {
        string? sub = StoryContainer.instance.Get(StoryManager.instance.storyId)?.sub;
        isShowTitle = StoryId.CategoryId(scriptId) switch
        {
            6 => sub is not null,
            9 => !string.IsNullOrEmpty(sub),
            _ => false,
        };
        if (!isShowTitle)
            return;
        TemplateParts.Write(txt_Title, sub!);
        if (txtsp_Title != null)
            txtsp_Title.Init();
        Show(go_Title, true);
        if (TweenGroup.Find(SceneObject, "SkitTitleInOut") is { isPlaying: false } movement)
            movement.PlayTweens(null);
    }

    private void _PlayScript(string text, string name)
    {
        layers.Take(Transform, t_BackPage);
        var scripter = Scripter;
        if (scripter == null)
        {
            scripter = SceneObject.Add<SkitScripter>();
            AddWords(scripter);
        }

        scripter.Play(text, name);
    }

    /// <summary>Another script takes the place of this one. Figures, pictures and what was said so far stay.</summary>
    private void OnJumpScript(int script_id)
    {
        if (Scripter.Alive is not { } scripter)
            return;
        (SkipLabel, scriptId) = ("", script_id);
        menu.Forget();
        Bring(Jump());

        IEnumerator Jump()
        {
            string name = $"story_script_{script_id:D9}";
            TextAsset? text = null;
            scripter.Busy();
            try
            {
                yield return LoadScript(name, found => text = found);
                yield return StoryText.instance.Load(script_id);
            }
            finally
            {
                scripter.UnBusy();
            }

            scripter.Stop();
            if (text != null)
                scripter.Play(text.Text, name);
            else
                OnEnd();
        }
    }

    /// <summary>Whatever ends before the script has come ends that one too.</summary>
    private void Bring(IEnumerator script)
    {
        var steps = StartRoutine(script);
        if (!steps.IsDone)
            coming = steps;
    }

    private void OnEnd()
    {
        if (isClosed)
            return;
        if (isDoSkip)
        {
            isDoSkip = false;
            if (fader != null)
                fader.ClearReference();
        }

        coming?.Stop();
        coming = null;
        if (Scripter.Alive is { } scripter)
        {
            scripter.Stop();
            scripter.Resume();
        }

        effects.DeleteEffects();
        movie.End();
        CloseGuide();
        words.Forget();
        menu.FinishMoving();
        menu.Forget();
        SkipLabel = "";
        isSkipView = isMovieSkipView = guide.isChoiceWaitBusy = choiceFlag = false;
        EnableInput(false);
        if (playDataList.Count > 0)
        {
            HideScene();
            Bring(PlayScript());
        }
        else
        {
            Close();
        }
    }

    /// <summary>The next script begins as the first one did. The figures and pictures of this one do not stay.</summary>
    private void HideScene()
    {
        ClearUI(true);
        SwitchUI(false);
        menu.ShowButton(true);
        menu.Close();
        if (go_Container == null)
            return;
        if (img_Stage != null)
            img_Stage.Material = null;
        cast.Dismiss(go_Container.Transform);
        for (int i = 0; i < go_Container.Transform.ChildCount; i++)
            go_Container.Transform.GetChild(i).SceneObject.SetActive(false);
    }

    private void Close()
    {
        isClosed = true;
        SwitchUI(false);
        ReleaseCanvases();
        if (SoundManagerEx.isValid && !(TutorialManager.isValid && TutorialManager.instance.isPlayTutorial))
            SoundManagerEx.instance.ChangeBGM(beforeBgmID, 1f, 1f);
        if (OmikujiResult.instanse.Alive is { } fortune)
            fortune.OnEnd();
        StartRoutine(GoBack());
    }

    /// <summary>A page of the story that still comes or closes goes first.</summary>
    private IEnumerator GoBack()
    {
        while (hierarchyData?.context is { } context && (context.isChanging || (context.topPage is { } top && top != this)))
            yield return null;
        PostEvent("[BACK]", 0);
    }

    /// <summary>The widgets on the page's canvases go with these, before the page itself.</summary>
    private void ReleaseCanvases()
    {
        layers.Release();
        cast.Clear();
    }

    /// <summary>The button that goes on leaves out all up to the next label for it.</summary>
    private void Next()
    {
        if (Scripter.Alive is not { } scripter || !scripter.IsJump(JUMP_LABEL_NEXT))
            return;
        words.StopVoice();
        effects.DeleteEffects();
        effects.ClearEmotion();
        words.TakeTap();
        words.RestUntilRead();
        words.FinishText();
        CloseGuide();
        SwitchUI(false);
        tips.Hide();
        scripter.Jump(JUMP_LABEL_NEXT);
    }
}
