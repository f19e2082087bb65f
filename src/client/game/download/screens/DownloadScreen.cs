/*
 * Runs a slideshow of character profiles during a download. Init collects the profiles marked for
 * it, queues their pictures, borrows the shared progress bar and, once loading is done, shows the
 * first one. From then on OnFrame turns the pages by timer or flick, and arrow events do so
 * through OnReceive; all of them end in Turn and SetCharacter. Whoever closes the screen must call
 * ResetBarPos, which returns the bar and lets go of the pictures.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The characters introduce themselves, one after another, while the player waits for a download. The bar moves onto it.</summary>
public class DownloadScreen : Component, PageEvent.IReceiver
{
    private const int Figures = 1_000_000;
    private const int FirstLook = 101;

    /// <summary>Seconds until the next character comes.</summary>
    public float switchTime = 8f;

    public TextEx? txt_CharacterNameText;

    /// <summary>Who lends the voice.</summary>
    public TextEx? txt_CharacterVoiceText;
    public TextProhibition? txt_CharacterDetailText;

    /// <summary>Who stands there.</summary>
    public TemplateLinker? lnk_Actor;

    /// <summary>Where the bar goes.</summary>
    public Transform? t_GaugePos;

    /// <summary>Where flicks are felt.</summary>
    public InputArea? inputArea;

    /// <summary>Bodies and faces by the number of their picture, with what makes them see-through.</summary>
    private readonly Dictionary<int, Sprite?> spriteBaseDic = new();
    /// <summary>
    /// Keyed by the profile's own picture number, even when the face was borrowed from another
    /// look.
    /// </summary>
    private readonly Dictionary<int, Sprite?> spriteDiffDic = new();
    private readonly Dictionary<int, Texture?> alphaBaseDic = new();
    private readonly Dictionary<int, Texture?> alphaDiffDic = new();

    private readonly List<CharaProfileDataContainer.Item> charaList = new();
    /// <summary>
    /// World position of the bar before it was borrowed, filled by TakeBar and used by ResetBarPos.
    /// </summary>
    private Vector3 gaugeDefaultPos;
    private float timer;
    /// <summary>
    /// May stand one step outside the list between Turn and SetCharacter, which wraps it.
    /// </summary>
    private int curIndex;
    private Actor? actor;
    private TweenGroup? inTween;

    public bool isInit { get; private set; }

    private AssetLoader loader => AssetLoader.For(this, ref field);

    public void Next() => Turn(1);

    public void Prev() => Turn(-1);

    /// <summary>From the arrows.</summary>
    public void OnReceive(PageEvent ev)
    {
        if (ev.name == "Next")
            Next();
        else if (ev.name == "Prev")
            Prev();
    }

    /// <summary>Gives the bar back.</summary>
    public void ResetBarPos()
    {
        if (UISystemManager.isValid && DownloadManager.isValid && DownloadManager.instance.downloadBar is { } bar)
        {
            bar.Transform.SetParent(UIManager.instance.downloadBarCanvas.transform);
            bar.Transform.Position = gaugeDefaultPos;
        }

        spriteBaseDic.Clear();
        spriteDiffDic.Clear();
        alphaBaseDic.Clear();
        alphaDiffDic.Clear();
    }

    protected override void OnCreated()
    {
        inTween = Get<TweenGroup>();
        if (DownloadManager.isValid)
            StartRoutine(Init());
    }

    protected override void OnFrame()
    {
        if (!isInit)
            return;
        // Flicks come first, so that a turn by hand clears the timer before it is checked.
        FlickScreen();
        timer += Time.Delta;
        // If the loader is busy, Turn refuses and the timer keeps its value, so the turn is tried
        // again on the next frame.
        if (timer > switchTime)
            Next();
    }

    private IEnumerator Init()
    {
        if (inTween is { } opening)
        {
            opening.StopTweens();
            opening.ResetTweens();
        }

        SetTexts("", "", "");
        foreach (var profile in CharaProfileDataContainer.instance.items)
        {
            if (!profile.showDownload)
                continue;
            charaList.Add(profile);
            LoadPortrait(profile);
        }

        // The bar moves before the wait, so that it already sits on this screen while the pictures
        // load.
        TakeBar();
        if (charaList.Count > 0)
            yield return loader.DoWait();
        FindActor();
        SetCharacter();
        // Set only after the first character is in place; until then OnFrame does nothing, so
        // neither timer nor flick can turn the page.
        isInit = true;
        if (inTween is { } shown)
            shown.PlayTweens();
    }

    /// <summary>It is made after this screen, and is not seen before it has its pictures.</summary>
    private void FindActor()
    {
        if (lnk_Actor is not { isInstantiated: true, instantiatedObject: { } made })
            return;
        actor = made.Get<Actor>();
        made.SetActive(false);
    }

    private void TakeBar()
    {
        if (DownloadManager.instance.downloadBar is not { } bar)
            return;
        // Must be read before the parent changes and the local position is zeroed, or the way back
        // is lost.
        gaugeDefaultPos = bar.Transform.Position;
        bar.Transform.SetParent(t_GaugePos);
        bar.Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>A look without faces of its own wears those of the character's first look.</summary>
    private void LoadPortrait(CharaProfileDataContainer.Item profile)
    {
        int id = profile.imageId;
        var face = LoadSupportUtility.GetBustUpImageAssetPath(id, profile.facial);
        var bundle = default(AsciiString);
        face.ToAssetBundleName(ref bundle);
        // The borrowed number keeps everything above the last six digits: 12,345,678 becomes
        // 12,000,000 + 101 = 12,000,101. The facial value stays the same.
        if (!AssetLoadManager.instance.CheckBundleExist(bundle))
            face = LoadSupportUtility.GetBustUpImageAssetPath(id / Figures * Figures + FirstLook, profile.facial);

        var flags = AssetLoadFlag.ReferenceReserve | AssetLoadFlag.LoadAllAssets;
        Load(LoadSupportUtility.GetBustUpImageAssetPath(id), spriteBaseDic, alphaBaseDic);
        Load(face, spriteDiffDic, alphaDiffDic);

        // Sprite and alpha are stored in one step under the same number, so a number that has a
        // sprite also has an alpha entry, even if that is null.
        void Load(AssetPath picture, Dictionary<int, Sprite?> sprites, Dictionary<int, Texture?> alphas) => LoadSupportUtility.LoadSprite(
            loader, picture, flags, (sprite, alpha) => (sprites[id], alphas[id]) = (sprite, alpha));
    }

    /// <summary>A flick to the side turns to the next one, too.</summary>
    private void FlickScreen()
    {
        if (inputArea == null || inputArea.GetEventDataByConditions(InputArea.Conditions.Flick) is not { } flick)
            return;
        var way = flick.flickVector;
        // Only mostly sideways flicks count: (30, -10) turns by 1, (10, 40) does nothing. As X
        // must be the larger, its sign is never 0 here.
        if (MathF.Abs(way.X) > MathF.Abs(way.Y))
            Turn(MathF.Sign(way.X));
    }

    private void Turn(int step)
    {
        if (loader.isLoading)
            return;
        // Restarted on turns by hand as well, so that each character gets the full time.
        timer = 0f;
        curIndex += step;
        SetCharacter();
    }

    private void SetCharacter()
    {
        if (charaList.Count == 0)
            return;
        // Adding the count first keeps a step back from going negative. With five characters, -1
        // becomes 4 and 5 becomes 0.
        curIndex = (curIndex + charaList.Count) % charaList.Count;
        var profile = charaList[curIndex];
        int id = profile.imageId;
        // Both pictures must be there. The alpha lookups below rely on this check, since they
        // would throw for a number that was never stored.
        if (actor != null && spriteBaseDic.GetValueOrDefault(id) is { } body && spriteDiffDic.GetValueOrDefault(id) is { } face)
        {
            actor.Init(id, body, alphaBaseDic[id], face, alphaDiffDic[id]);
            actor.SceneObject.SetActive(true);
        }

        string name = CharaContainer.instance.Get(profile.key)?.shortName() ?? "";
        SetTexts(name, profile.cv_name, profile.introduction);
    }

    private void SetTexts(string name, string voice, string detail)
    {
        TemplateParts.Write(txt_CharacterNameText, name);
        if (txt_CharacterVoiceText != null)
            txt_CharacterVoiceText.Content = voice;
        if (txt_CharacterDetailText != null)
            txt_CharacterDetailText.text = detail;
    }
}
