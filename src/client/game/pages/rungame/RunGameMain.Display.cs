using System.Globalization;
using System.Numerics;
using Engine;
using Quarn;
using EventData = Quarn.InputArea.EventData;

namespace Paperlight;

/// <summary>What the player sees of the run's figures, and the keys and swipes that stand for the buttons.</summary>
public partial class RunGameMain
{
    public TextEx txt_ScoreNum = null!;
    public TextEx txt_EnemyKillNum = null!;
    public TextEx txt_SpeedLvNum = null!;
    public TextEx txt_StageNum = null!;
    public SceneObject[] go_LifeNums = [];
    public ButtonEx btn_FeverStart = null!;

    /// <summary>How the fever button looks while it fills, when it is full, and in fever.</summary>
    public SceneObject[] go_FeverButtons = [];

    public ImageEx[] img_FeverGauges = [];
    public RectTransform img_StageGauge = null!;
    public float stageGaugeLength = 440f;
    public ButtonEx btn_SlidingButton = null!;

    /// <summary>On the ground, and in the air.</summary>
    public SceneObject[] go_SlidingButtons = [];

    public TextEx txt_DirectionStageNum = null!;
    public ImageEx img_DirectionScoreReached = null!;
    public TextEx txt_DirectionScoreReached = null!;

    private readonly long[] shown = [-1, -1, -1, -1];
    private bool isSwipedDown;
    private EventReceiver<EventData>? onSwipe;
    private EventReceiver<EventData>? onLift;

    protected override void OnCreated()
    {
        base.OnCreated();
        swipes = Get<InputAreaEx>() is { } area ? area : SceneObject.Add<InputAreaEx>();
        onSwipe = new EventReceiver<EventData> { action = Swipe };
        onLift = new EventReceiver<EventData> { action = _ => isSwipedDown = false };
        swipes.onInputFlick.Attach(onSwipe);
        swipes.onInputEnd.Attach(onLift);
    }

    private static void ShowOne(SceneObject[] objects, int index)
    {
        for (int i = 0; i < objects.Length; i++)
            objects[i].SetActive(i == index);
    }

    private void UpdateDisplay()
    {
        Write(0, txt_ScoreNum, run.score);
        Write(1, txt_EnemyKillNum, run.enemyKillNum);
        Write(2, txt_SpeedLvNum, run.moveSpeedIndex);
        Write(3, txt_StageNum, run.stageShowIndex);
        for (int i = 0; i < go_LifeNums.Length; i++)
            go_LifeNums[i].SetActive(i < run.life);
        float fever = run.feverValue / RunGameSettings.instance.common.feverMax;
        foreach (var gauge in img_FeverGauges)
            gauge.FillAmount = fever;
        ShowOne(go_FeverButtons, run.isFever ? 2 : run.isFeverMax ? 1 : 0);
        float way = run.stageDistance > 0 ? run.roadMoveStage / run.stageDistance : 0f;
        img_StageGauge.SizeDelta = img_StageGauge.SizeDelta with { X = stageGaugeLength * way };
        if (run.characterPlayer is { } player && player != null)
            ShowOne(go_SlidingButtons, player.IsJump() ? 1 : 0);
    }

    /// <summary>Text is only made when there is something new to tell.</summary>
    private void Write(int place, TextEx text, long value)
    {
        if (shown[place] == value)
            return;
        shown[place] = value;
        text.Content = value.ToString(CultureInfo.InvariantCulture);
    }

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
        if (!RunGameMainManager.isValid || !run.IsPlay())
            return;
        if (float.Abs(way.X) > float.Abs(way.Y))
            run.MoveLane(way.X < 0f ? -1 : 1);
        else if (way.Y > 0f)
            run.Jump(false);
        else
            isSwipedDown = true;
    }

    private void DirectionAddScore(Transform? place, int points, int bonus)
    {
        var at = Vector2.Zero;
        if (place != null)
        {
            var seen = RenderManager.instance.mainCamera.WorldToScreen(place.Position).ToVector2() / RenderManager.instance.renderScale;
            at = (seen / Screen.Size - new Vector2(0.5f)) * RectTransform.Size;
        }

        var gain = SceneObjectPool<RunGameEarnedScore>.Get(this, GetPrefab(nameof(RunGameEarnedScore)), Transform);
        if (gain == null)
            return;
        gain.Set(at, points, bonus, run.isFever);
        gain.Play(() => SceneObjectPool<RunGameEarnedScore>.Release(ref gain));
    }

    /// <summary>One of the troupe cheers.</summary>
    private void ShowScoreReached(int step)
    {
        if (RungameScoreReachedContainer.instance.GetItem(step) is not { } row)
            return;
        txt_DirectionScoreReached.Content = step.ToString(CultureInfo.InvariantCulture);
        img_DirectionScoreReached.Enabled = false;
        run.loader.Load<Sprite>(LoadSupportUtility.GetRunGameScoreReachedAssetPath(row.charaid), on_complate: () =>
        {
            img_DirectionScoreReached.Sprite = AssetLoadManager.current!.GetAsset<Sprite>();
            img_DirectionScoreReached.Enabled = true;
            Announce(Direction.ScoreReached);
            var (voices, effect) = row.pattern switch
            {
                3 => (names.scoreReachCVoiceNames, names.directionScoreReachCEffectName),
                2 => (names.scoreReachBVoiceNames, names.directionScoreReachBEffectName),
                _ => (names.scoreReachAVoiceNames, names.directionScoreReachAEffectName),
            };
            SoundManagerEx.instance.PlayVoice2FileName(voices[RunGameUtility.GetRandomVoiceIndex(voices.Length)]);
            EffectManagerEx.instance.PlayOneShot2D(Vector2.Zero, effect, UIManager.instance.backEffectCanvas);
        });
    }
}
