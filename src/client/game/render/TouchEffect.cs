using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Answers every touch with a small effect.</summary>
public partial class TouchEffect : Component
{
    /// <summary>The effect. <see cref="PageManager.ClearEffect"/> has it loaded anew, and so has the next touch.</summary>
    public const string name = "ef_10000000";

    /// <summary>How many pixels of the screen's layout one unit of the effect takes.</summary>
    private const float Scale = 64.020485f;

    /// <summary>Touches stay without an answer.</summary>
    [NotAuthored]
    public bool isStop;

    public static TouchEffect? Instance { get; private set; }

    public void PopEffect(Vector2 pos)
    {
        if (!EffectManager.isValid)
            return;
        var effects = EffectManagerEx.instance;
        effects.LoadAhead(name);
        if (!effects.IsLoaded(name))
            return;
        if (effects.PlayOneShot2D(pos, name, UIManager.instance.frontEffectCanvas) is { } effect)
            effect.Transform.LocalScale = new Vector3(Scale);
    }

    protected override void OnCreated()
    {
        Instance = this;
        isStop = false;
    }

    /// <summary>So that the first touch is answered too.</summary>
    protected override void OnStarted()
    {
        if (EffectManager.isValid)
            EffectManager.instance.LoadAhead(name);
    }

    protected override void OnFrame()
    {
        if (isStop)
            return;
        foreach (var touch in Input.Pointers)
        {
            if (touch.Phase == PointerPhase.Pressed)
                PopEffect(touch.Position);
        }
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }
}
