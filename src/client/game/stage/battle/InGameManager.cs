using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// What belongs to a battle on the stage as a whole: its modes, who is busy, its glow and backdrop. No battle is fought here; whoever
/// shows motions for battles opens one, and characters, cameras and cut-ins ask it.
/// </summary>
public partial class InGameManager : SceneSingleton<InGameManager>, IPerformance
{
    /// <summary>Under which the battle asks for its speed.</summary>
    private const int timeScaleId = 1;

    /// <summary>How many show something of a kind; the first counts all.</summary>
    private readonly int[] directionCounter = new int[(int)DirectionType.Max];

    private readonly StageBloom bloom = new();

    /// <summary>Nothing happens while there is one.</summary>
    public static void Create(bool isStandalone, bool isReplay)
    {
        if (isValid)
            return;
        var battle = new SceneObject(nameof(InGameManager), Main.isValid ? Main.instance.Transform : null).Add<InGameManager>();
        (battle.isStandalone, battle.isReplay) = (isStandalone, isReplay);
        battle.Initialize();
    }

    public static void Destroy()
    {
        if (!isValid)
            return;
        instance.OnFinalize();
        Destroy(instance.SceneObject);
        if (PageManager.isValid)
            PageManager.instance.chatContext?.PostEvent("[BACK_ALL]");
    }

    public void Initialize()
    {
        if (GlobalSettings.isValid)
            GlobalSettings.instance.SetSleepTimeout(true, GlobalSettings.SleepMask.inGame);
        if (CardInventoryManager.isValid)
            CardInventoryManager.instance.Clear();
        if (InGameQualitySettings.isValid && GlobalSettings.isValid)
        {
            var quality = InGameQualitySettings.instance.setting;
            (enableOutline, enableZShift) = (quality.defaultEnableOutline, quality.defaultEnableZShift);
        }

        bool isOnlyShown = PageManager.isValid && PageManager.instance.mainContext?.FindPage("MotionViewer").Alive is { } page;
        gameSpeedType = inheritSpeedMode && !isOnlyShown ? (InGameSpeedType)Preferences.GetInt("speedMode") : InGameSpeedType.Default;
    }

    /// <summary>Gives back what the battle has changed for all.</summary>
    public void OnFinalize()
    {
        if (GlobalSettings.isValid)
            GlobalSettings.instance.SetSleepTimeout(false, GlobalSettings.SleepMask.inGame);
        if (RenderManager.isValid && RenderManager.instance.invertTween.Alive is { } invert)
            invert.Reset();
    }

    public void SetBloomParam(float time, float threshold, float intensity, float fxDynamicRangeScale) =>
        bloom.Set(time, threshold, intensity, fxDynamicRangeScale);

    public void ResetBloomParam(float time) => bloom.Reset(time);

    public void ResetSpeed() => TimeScale.Restore(timeScaleId);

    /// <summary>Whether anyone shows this; <see cref="DirectionType.None"/> asks for anything.</summary>
    public bool IsBusyDirection(DirectionType type) => directionCounter[(int)type] > 0;

    public void BusyDirection(DirectionType type) => Count(type, 1);

    public void UnbusyDirection(DirectionType type) => Count(type, -1);

    public void BusyDirectionTimer(float time) => StartRoutine(DoBusyDirectionTimer(time));

    protected override void OnFrame() => bloom.Update();

    protected override void OnDestroyed()
    {
        ResetSpeed();
        OnFinalize();
        base.OnDestroyed();
    }

    private void Count(DirectionType type, int change)
    {
        directionCounter[0] += change;
        if (type != DirectionType.None)
            directionCounter[(int)type] += change;
    }

    private IEnumerator DoBusyDirectionTimer(float time)
    {
        Count(DirectionType.None, 1);
        yield return Wait.Seconds(time);
        Count(DirectionType.None, -1);
    }
}
