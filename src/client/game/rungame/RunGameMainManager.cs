using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>One run, from its start until its figures are taken. The page on which it is played creates it and destroys it.</summary>
public partial class RunGameMainManager : SceneSingleton<RunGameMainManager>, IPerformance
{
    public const int LANE_NUM = 3;

    /// <summary>The runner: her model, her motions and her events.</summary>
    public const int MODEL_ID_PLAYER = 1000101;

    /// <summary>Under which the run asks for its speed.</summary>
    private const int timeScaleId = 1;

    private const int SpeedLevelMax = 99;
    private const int StageShownMax = 99;

    private readonly Way way = new();
    private readonly Fever fever = new();
    private readonly Course course;
    private Transform charaParent = null!;
    private int _life;
    private int _moveSpeedIndex = 1;

    public RunGameMainManager() => course = new(this);

    public enum STATE
    {
        NONE = 0,
        PLAY = 1,
        PAUSE = 2,
        GAMEOVER = 3,
        GAMESTART = 4,
    }

    public enum CAMERA_TYPE
    {
        NONE = 0,
        DEFAULT = 1,
        END = 2,
        ENTRY = 3,
    }

    public STATE state { get; private set; }

    /// <summary>The run is over for good.</summary>
    public bool isEnd { get; private set; }

    public AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Null until it was asked for.</summary>
    public RunGameCharacterObject? characterPlayer { get; private set; }

    /// <summary>Null until its scenery is there.</summary>
    public RunGameStage? stage => way.road;

    /// <summary>Decides which blocks come.</summary>
    public Random random
    {
        get => course.random;
        set => course.random = value;
    }

    /// <summary>The blocks of the stage that was drawn last.</summary>
    public int[] blockIDs => course.blockIDs;

    /// <summary>One of each kind, which keeps what is loaded for it.</summary>
    public Lenient.List<RunGameCharacterObject> gimmickOrgObjects => course.gimmickOrgObjects;

    /// <summary>What stands on the course now.</summary>
    public Lenient.List<RunGameCharacterObject> gimmickObjects => course.gimmickObjects;

    public int life
    {
        get => _life;
        set => _life = int.Clamp(value, 0, int.Max(RunGameUtility.GetLifeMax(), 0));
    }

    public bool isLive => life > 0;

    public int moveSpeedIndex
    {
        get => _moveSpeedIndex;
        set => _moveSpeedIndex = int.Clamp(value, 0, SpeedLevelMax);
    }

    private static RunGameSettings settings => RunGameSettings.instance;

    private static RunGameSettings.Common common => RunGameSettings.instance.common;

    /// <summary>Nothing happens while there is one.</summary>
    public static void Create()
    {
        if (!isValid)
            new SceneObject(nameof(RunGameMainManager), Main.isValid ? Main.instance.Transform : null).Add<RunGameMainManager>();
    }

    /// <summary>Ends the run and clears the stage.</summary>
    public static void Destroy()
    {
        if (!isValid)
            return;
        Destroy(instance.SceneObject);
        if (!StageGroundManager.isValid)
            return;
        StageGroundManager.instance.Reset();
        Scenes.LoadOverFrames("Empty");
    }

    public void SetStage(RunGameStage road) => way.road = road;

    /// <summary>Draws the blocks of a stage: those where one recovers lie at its end.</summary>
    public void _LotteryStageBlocks(RungameStageContainer.Item item) => course._LotteryStageBlocks(item);

    /// <summary>Null for what is unknown or has no model.</summary>
    public RunGameCharacterObject? _LoadGimmick(int id, int stage_index) => course._LoadGimmick(id, stage_index);

    /// <summary>Where something on the course is now.</summary>
    public Vector3 GetPlace(RunGameCharacterObject gimmick) => gimmick.offsetPos + Vector3.UnitZ * way.GetDistance(gimmick.stageIndex);

    public bool IsNone() => state == STATE.NONE;

    public bool IsPlay() => state == STATE.PLAY;

    public bool IsPause() => state == STATE.PAUSE;

    public bool IsGameOver() => state == STATE.GAMEOVER;

    public bool IsGameStart() => state == STATE.GAMESTART;

    /// <summary>She sets out, and nothing is in her way yet.</summary>
    public void GameStart(Action? on_complete)
    {
        state = STATE.GAMESTART;
        PlayRunMotion();
        course.SetGimmicksActive(false);
        on_complete?.Invoke();
    }

    public void GameStartEnd()
    {
        course.SetGimmicksActive(true);
        Play();
    }

    public void Play()
    {
        state = STATE.PLAY;
        TimeScale.Change(timeScaleId, 1f);
    }

    /// <summary>Only while she runs.</summary>
    public void Pause()
    {
        if (!IsPlay())
            return;
        state = STATE.PAUSE;
        TimeScale.Change(timeScaleId, 0f);
    }

    public void GameOver(Action? on_complete)
    {
        state = STATE.GAMEOVER;
        TimeScale.Change(timeScaleId, 1f);
        DeleteEffect();
        fever.DeleteFeverEffect();
        _ChangeMotion(characterPlayer, RunGameCharacterObject.RunGameMotionName.Down);
        on_complete?.Invoke();
    }

    /// <summary>The player has had enough.</summary>
    public void Retire(Action? on_complete) => GameOver(on_complete);

    public void GameEnd()
    {
        isEnd = true;
        SetAwake(false);
        PostEvent("GameEnd");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        laneIndex = settings.character.defaultSelfPosIndex;
        if (quality is { } chosen)
            (enableOutline, enableZShift) = (chosen.defaultEnableOutline, chosen.defaultEnableZShift);
        ChangeMusic(common.bgmID, 1f);
    }

    /// <summary>Gives back what the run has changed for all, however it came to its end.</summary>
    protected override void OnDestroyed()
    {
        TimeScale.Restore(timeScaleId);
        SetAwake(false);
        if (TouchEffect.Instance is { } touches)
            touches.isStop = false;
        if (RenderManager.isValid && RenderManager.instance.invertTween.Alive is { } invert)
            invert.Reset();
        base.OnDestroyed();
    }

    protected override void OnFrame()
    {
        switch (state)
        {
            case STATE.PLAY:
                UpdatePlay();
                break;
            case STATE.GAMEOVER:
                if (characterPlayer != null)
                {
                    characterPlayer.Gravity();
                    characterPlayer.Move();
                }

                course.RemoveGimmicks();
                break;
            case STATE.GAMESTART when stage != null:
                stage.preRoadMove += moveSpeed * Time.Delta;
                stage.UpdateRoad();
                break;
        }
    }

    private static void SetAwake(bool is_awake)
    {
        if (GlobalSettings.isValid)
            GlobalSettings.instance.SetSleepTimeout(is_awake, GlobalSettings.SleepMask.runGame);
    }

    private static void ChangeMusic(int id, float fadeout_time)
    {
        if (SoundManagerBase.instance is SoundManagerEx sound)
            sound.ChangeBGM(id, 1f, fadeout_time);
    }

    private static void PlaySound(string name)
    {
        if (SoundManagerBase.instance is SoundManagerEx sound)
            sound.PlaySE(name);
    }

    private static void PlayVoice(string[] names)
    {
        if (SoundManagerBase.instance is SoundManagerEx sound)
            sound.PlayVoice2FileName(names[RunGameUtility.GetRandomVoiceIndex(names.Length)]);
    }

    private static void PostEvent(string name, int id = 0)
    {
        if (PageManager.isValid)
            PageManager.instance.mainContext?.PostEvent(name, id);
    }

    private void UpdatePlay()
    {
        bool wasFever = isFever;
        way.BeginFrame();
        bloom.Update();
        Move();
        Hit();
        course.RemoveGimmicks();
        if (!isLive)
            return;
        if (wasFever)
            UpdateFever();
        if (way.IsStageNew)
            ChangeStage();
        var (first, last) = way.GetNewBlocks(blockIDs.Length);
        course.LoadNextStage(first, last);
    }
}
