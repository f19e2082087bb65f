using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>The wind of a scene, for all chains that take it. It blows along this object's forward axis, in gusts.</summary>
public class SwingerWind : SceneSingleton<SwingerWind>
{
    private const float SecondsOfDay = 86400f;

    /// <summary>How strong it is in the course of time, over and over.</summary>
    public Curve curve =
        new(new CurveKey(0f, 0f), new CurveKey(0.2f, 0.5f), new CurveKey(0.4f, 0.2f), new CurveKey(0.7f, 1f), new CurveKey(1f, 0f))
        {
            After = CurveWrap.Swing,
        };

    public float strength = 1f;
    public float timeScale = 0.5f;
    public float time;

    public static Vector3 windForce { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (curve.After == CurveWrap.Clamp)
            curve.After = CurveWrap.Swing;
    }

    protected override void OnFrame()
    {
        if (curve.Key.Length == 0 || SwingerRoot.isAllDisable)
            return;
        time += Time.Delta * timeScale;
        if (time >= SecondsOfDay)
            time = 0f;
        windForce = _transform.Forward * strength * curve.Evaluate(time);
    }

    protected override void OnDisabled() => windForce = Vector3.Zero;
}
