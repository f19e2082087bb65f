/*
 * Shows a category's logo and background with one of two closing texts in the colour of the
 * category. OnCreated finds the one movement, Init resets it, Set fills the scene and Play starts
 * it. IsPlaying asks that movement directly, so no flag has to be kept.
 */
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Says what comes next: those who came close, or the winner.</summary>
public class CharacterAwardFinalResult02 : CharacterAwardStaging
{
    public SplitAlphaImage? img_Logo;
    public SplitAlphaImage? img_BG;
    public TextEx? txt_Text;

    /// <summary>By category.</summary>
    public Color[] clr_Texts = [];

    private TweenGroup? twnAnim;
    private EventVoteCategoryCeremonyInfo? ceremonyInfo;

    /// <summary>A template may bring one.</summary>
    [field: Authored("loader")]
    public AssetLoader loader => AssetLoader.For(this, ref field);

    public override bool IsPlaying => StagingTweens.IsPlaying(twnAnim);

    public override void Init() => StagingTweens.Reset(twnAnim);

    public void Set(int category, bool is_no1)
    {
        ceremonyInfo = FindCategory(category);
        // Without a record the two pictures stay as they were, but text and colour below are still
        // set.
        if (ceremonyInfo is not null)
        {
            LoadBanner(img_Logo, ceremonyInfo.event_topid);
            if (img_BG != null)
                LoadSupportUtility.LoadSprite(
                    loader, img_BG, LoadSupportUtility.GetCharacterAwardBG2AssetPath(ceremonyInfo.event_topid), true);
        }

        if (txt_Text == null)
            return;
        txt_Text.Content = StringContainer.instance.Get("characteraward_finalresult", is_no1 ? 1 : 2);
        // The cast turns a negative category into a huge number, so one test covers both ends;
        // outside the array the colour stays.
        if ((uint)category < (uint)clr_Texts.Length)
            txt_Text.Color = clr_Texts[category];
    }

    public void Play() => StagingTweens.Play(twnAnim);

    protected override void OnCreated()
    {
        base.OnCreated();
        twnAnim = StagingTweens.Find(SceneObject, "In_Anim");
    }
}
