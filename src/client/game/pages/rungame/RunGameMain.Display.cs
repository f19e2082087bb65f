/*
 * Turns the state of the run into what the page shows, and input into calls on the run.
 * UpdateDisplay is called by OnFrame and copies the figures anew each time; effects are the
 * exception, being created when a state begins and kept in fields until it ends. Keys and swipes
 * lead to the same calls as the buttons. A swipe down only sets slideTime, which OnFrame counts
 * down while it keeps her sliding. Gains and reached scores are shown on demand, apart from that
 * cycle.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;
using EventData = Quarn.InputArea.EventData;

namespace Paperlight;

/// <summary>What the player sees of the run's figures, and the keys and swipes that stand for the buttons.</summary>
public partial class RunGameMain
{
    /// <summary>About as long as a jump.</summary>
    private const float SwipeSlideTime = 0.7f;

    /// <summary>How far apart gains rise that follow each other.</summary>
    private const float GainStep = -170f;

    /// <summary>Effects on the fever button while it can be pressed, and while the fever lasts.</summary>
    private readonly EffectCtrl?[] feverButtonEffects = new EffectCtrl?[2];

    public ImageText txt_ScoreNum = null!;
    public ImageText txt_EnemyKillNum = null!;
    public ImageText txt_SpeedLvNum = null!;
    public ImageText txt_StageNum = null!;
    public SceneObject[] go_LifeNums = [];

    /// <summary>The speed has risen.</summary>
    public TweenGroup twn_SpeedLv = null!;

    public ButtonEx btn_FeverStart = null!;

    /// <summary>Where its effects are in fever.</summary>
    public SceneObject[] go_FeverTimeEffects = [];

    public ImageEx img_FeverButton = null!;
    public ImageEx img_FeverButtonGauge = null!;
    public ImageEx img_FeverButtonText = null!;

    /// <summary>How the fever button looks while it fills, when it is full, and in fever.</summary>
    public Sprite[] spr_FeverButtons = [];
    public Sprite[] spr_FeverButtonGauges = [];
    public Sprite[] spr_FeverButtonTexts = [];

    /// <summary>Usually, and in fever.</summary>
    public SceneObject[] go_FeverGauges = [];

    /// <summary>The second one shines when the gauge is full.</summary>
    public ImageEx[] img_FeverGauges = [];

    /// <summary>How far they are filled when there is nothing in them, and when they are full.</summary>
    public float feverGaugeAmoutMin = 0.45f;
    public float feverGaugeAmoutMax = 0.8f;

    public RectTransform img_StageGauge = null!;
    public float stageGaugeLength = 440f;
    public ButtonEx btn_SlidingButton = null!;
    public ImageEx img_SlidingButton = null!;

    /// <summary>On the ground, and in the air.</summary>
    public Sprite[] spr_SlidingButtons = [];

    public ImageText txt_DirectionStageNum = null!;
    public ImageEx img_DirectionScoreReached = null!;
    public ImageText txt_DirectionScoreReached = null!;

    private TweenGroup twnFeverButton = null!;
    private EffectCtrl? feverWaitEffect;
    private EventReceiver<EventData>? onSwipe;

    /// <summary>The next gain rises at her other side: loaves lie so close that it would hide the one before it.</summary>
    private bool isOtherSide;

    /// <summary>How long she still slides after a swipe, which nobody holds.</summary>
    private float slideTime;

    protected override void OnCreated()
    {
        base.OnCreated();
        twnFeverButton = btn_FeverStart.Get<TweenGroup>()!;
        // An input area that the page already has is used; otherwise one is added.
        swipes = Get<InputAreaEx>() is { } area ? area : SceneObject.Add<InputAreaEx>();
        onSwipe = new EventReceiver<EventData> { action = Swipe };
        swipes.onInputFlick.Attach(onSwipe);
    }

    private void UpdateDisplay()
    {
        txt_ScoreNum.SetInt((int)run.score);
        txt_EnemyKillNum.SetInt(run.enemyKillNum);
        txt_SpeedLvNum.SetInt(run.moveSpeedIndex);
        txt_StageNum.SetInt(run.stageShowIndex);
        // The first ones stay lit: with 2 lives and three objects, 0 and 1 are active and 2 is
        // not.
        for (int i = 0; i < go_LifeNums.Length; i++)
            go_LifeNums[i].SetActive(i < run.life);
        // Ready excludes fever, so a gauge that is still full in fever does not look as if it
        // could be pressed.
        UpdateFever(run.isFever, !run.isFever && run.isFeverMax);
        // A stage without a length gives an empty bar instead of a division by zero. Half of the
        // way gives 0.5, which is a width of 220 at the default length of 440.
        float way = run.stageDistance > 0 ? run.roadMoveStage / run.stageDistance : 0f;
        img_StageGauge.SizeDelta = img_StageGauge.SizeDelta with { X = stageGaugeLength * way };
        if (run.characterPlayer.Alive is { } player)
            img_SlidingButton.Sprite = spr_SlidingButtons[player.IsJump() ? 1 : 0];
    }

    private void UpdateFever(bool is_fever, bool is_ready)
    {
        go_FeverGauges[0].SetActive(!is_fever);
        go_FeverGauges[1].SetActive(is_fever);
        // The picture is filled only between the two limits: with the defaults, a gauge that is
        // half full gives 0.45 + 0.5 * 0.35 = 0.625.
        float amount = float.Lerp(feverGaugeAmoutMin, feverGaugeAmoutMax, run.feverValue / RunGameSettings.instance.common.feverMax);
        foreach (var gauge in img_FeverGauges)
            gauge.FillAmount = amount;
        img_FeverGauges[1].SceneObject.SetActive(is_ready);
        img_FeverButtonGauge.FillAmount = amount;
        // Index into the three sprite arrays: 0 while it fills, 1 when it can be pressed, 2 in
        // fever.
        int look = is_ready ? 1 : is_fever ? 2 : 0;
        img_FeverButton.Sprite = spr_FeverButtons[look];
        img_FeverButtonGauge.Sprite = spr_FeverButtonGauges[look];
        img_FeverButtonText.Sprite = spr_FeverButtonTexts[look];
        // This runs again and again while the gauge is full, so an effect is created only when
        // none is kept.
        if (is_ready && feverWaitEffect == null)
            feverWaitEffect = Light(names.feverWaitEffectName, btn_FeverStart.Transform);
        else if (!is_ready)
            PutOut(ref feverWaitEffect);
        // The first slot stands for the whole set: empty means that the fever effects are not lit
        // yet, filled means that they still have to be put out.
        if (is_fever && feverButtonEffects[0] == null)
            StartFeverEffects();
        else if (!is_fever && feverButtonEffects[0] != null)
            EndFeverEffects();
    }

    private void StartFeverEffects()
    {
        for (int i = 0; i < feverButtonEffects.Length; i++)
            feverButtonEffects[i] = Light(names.feverButtonEffectNames[i], go_FeverTimeEffects[i].Transform);
        if (feverButtonEffects[0] == null)
            return;
        twnFeverButton.ResetTweens();
        twnFeverButton.PlayTweens();
    }

    /// <summary>
    /// Can be called when nothing is lit, as Release does: empty slots are passed over, and the
    /// button's tweens go back to their start.
    /// </summary>
    private void EndFeverEffects()
    {
        foreach (ref var effect in feverButtonEffects.AsSpan())
            PutOut(ref effect);
        twnFeverButton.StopTweens();
        twnFeverButton.ResetTweens();
    }

    /// <summary>Lets an effect shine behind everything else there.</summary>
    private static EffectCtrl? Light(string name, Transform place)
    {
        // Created inactive and switched on only after it has moved behind its siblings, so it does
        // not appear in front of them first.
        var effect = EffectManager.instance.Create(name, place, default_deactive: true);
        if (effect == null)
            return null;
        effect.Transform.SetAsFirstSibling();
        effect.SceneObject.SetActive(true);
        return effect;
    }

    /// <summary>
    /// Takes the field by reference and empties it; UpdateFever creates a new effect only when it
    /// finds null there.
    /// </summary>
    private static void PutOut(ref EffectCtrl? effect)
    {
        if (effect != null)
            effect.Delete();
        effect = null;
    }

    /// <summary>
    /// Each press counts once, when the key goes down. Sliding is missing here because it depends
    /// on held keys, which OnFrame reads.
    /// </summary>
    private void TakeKeys()
    {
        if (Input.WentDown(Key.Left) || Input.WentDown(Key.A))
            run.MoveLane(-1);
        if (Input.WentDown(Key.Right) || Input.WentDown(Key.D))
            run.MoveLane(1);
        if (Input.WentDown(Key.Up) || Input.WentDown(Key.W) || Input.WentDown(Key.Space))
            run.Jump(false);
        if (Input.WentDown(Key.F))
            StartFever();
    }

    private void Swipe(EventData swipe)
    {
        var way = swipe.flickVector;
        // A swipe can come before the run plays or after it is gone, so the manager is checked
        // before it is asked anything.
        if (!RunGameMainManager.isValid || !run.IsPlay())
            return;
        // A new swipe ends the slide of the one before it, so a jump or a change of lane is not
        // followed by the rest of that slide.
        slideTime = 0f;
        // The longer axis decides: (-30, 10) moves one lane to the left, (10, 30) jumps and (10,
        // -30) slides. When both are equally long, the vertical one counts.
        if (float.Abs(way.X) > float.Abs(way.Y))
            run.MoveLane(way.X < 0f ? -1 : 1);
        else if (way.Y > 0f)
            run.Jump(false);
        else
            slideTime = SwipeSlideTime;
    }

    private void DirectionAddScore(Transform? place, int points, int bonus)
    {
        // Without a place the gain rises from the middle of the page.
        var at = Vector2.Zero;
        if (place != null)
        {
            var seen = RenderManager.instance.mainCamera.WorldToScreen(place.Position).ToVector2() / RenderManager.instance.renderScale;
            // From a share of the screen to a distance from the page's centre: a point at three
            // quarters of the width becomes 0.25 of the page's width, one in the middle becomes 0.
            at = (seen / Screen.Size - new Vector2(0.5f)) * RectTransform.Size;
        }

        if (isOtherSide)
            at.X += GainStep;
        isOtherSide = !isOtherSide;
        // When the pool has none to give, this gain is not shown; the side has changed all the
        // same.
        var gain = SceneObjectPool<RunGameEarnedScore>.Get(this, GetPrefab(nameof(RunGameEarnedScore)), Transform);
        if (gain == null)
            return;
        gain.Set(at, points, bonus, run.isFever);
        // The callback holds its own variable for each call, so gains that rise at the same time
        // each release themselves.
        gain.Play(() => SceneObjectPool<RunGameEarnedScore>.Release(ref gain));
    }

    /// <summary>One of the troupe cheers.</summary>
    private void ShowScoreReached(int step)
    {
        // A step without a row in the container is passed over in silence.
        if (RungameScoreReachedContainer.instance.GetItem(step) is not { } row)
            return;
        txt_DirectionScoreReached.SetInt(step);
        // Hidden until the new picture is loaded, or the one from the step before could be seen
        // beside the new number.
        img_DirectionScoreReached.Enabled = false;
        // Announcement, voice and effect wait for the picture, so they start together with it.
        run.loader.Load<Sprite>(LoadSupportUtility.GetRunGameScoreReachedAssetPath(row.charaid), on_complate: () =>
        {
            img_DirectionScoreReached.Sprite = AssetLoadManager.current!.GetAsset<Sprite>();
            img_DirectionScoreReached.Enabled = true;
            Announce(Direction.ScoreReached);
            // Voices and effect are chosen as a pair; a pattern other than 2 or 3 gets the first
            // pair.
            var (voices, effect) = row.pattern switch
            {
                3 => (names.scoreReachCVoiceNames, names.directionScoreReachCEffectName),
                2 => (names.scoreReachBVoiceNames, names.directionScoreReachBEffectName),
                _ => (names.scoreReachAVoiceNames, names.directionScoreReachAEffectName),
            };
            SoundManagerEx.instance.PlayVoice2FileName(voices[RunGameUtility.GetRandomVoiceIndex(voices.Length)]);
            RunGameMainManager.PlayScreenEffect(effect);
        });
    }
}
