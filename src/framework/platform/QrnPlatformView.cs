using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Something that the platform shows over the game. It is made by a plug-in, or by whatever stands in for that; without either
/// nothing shows, and all else goes on. It is placed on a design area that is fitted into the screen.
/// </summary>
public abstract class QrnPlatformView : QuarnSceneBase
{
    private static readonly List<QrnPlatformView> sViewList = new();

    /// <summary>The size of the design area; 0 stands for that of the screen.</summary>
    public int manualWidth;
    public int manualHeight;

    /// <summary>Views with a higher depth lie in front.</summary>
    public int depth;

    private INativeObject? pluginObject;
    private bool isInit;

    public bool visibility { get; private set; } = true;

    /// <summary>The class of the plug-in.</summary>
    protected abstract string PluginClass { get; }

    protected bool HasPlugin => pluginObject is not null;

    public void SetVisibility(bool v)
    {
        visibility = v;
        Call("SetVisibility", v);
    }

    public void SetDepth(int _depth)
    {
        if (depth == _depth)
            return;
        depth = _depth;
        UpdateDepth();
    }

    /// <summary>On the design area, whose y grows upward.</summary>
    public void SetPosition(float x, float y)
    {
        Transform.LocalPosition = new Vector3(x, y, Transform.LocalPosition.Z);
        var (scale, offset) = FitDesignArea();
        SetScreenPosition((int)(x * scale + offset.X), (int)(offset.Y - y * scale));
    }

    /// <summary>From the upper left corner of the screen, y growing downward.</summary>
    public void SetScreenPosition(float x, float y) => Call("SetPosition", (int)x, (int)y);

    /// <summary>On the design area.</summary>
    public void SetSize(float w, float h)
    {
        Transform.LocalScale = new Vector3(w, h, Transform.LocalScale.Z);
        var (scale, _) = FitDesignArea();
        SetScreenSize(scale * w, scale * h);
    }

    public void SetScreenSize(float w, float h) => Call("SetSize", (int)w, (int)h);

    /// <summary>Fills the screen but for its margins.</summary>
    public void SetMargins(int left, int top, int right, int bottom)
    {
        SetScreenPosition(left, top);
        SetScreenSize(Screen.Width - (left + right), Screen.Height - (top + bottom));
    }

    public void MoveToFront() => Call("MoveToFront");

    /// <summary>Makes the view, once. False when that has been done.</summary>
    protected bool InitPlugin()
    {
        if (isInit)
            return false;
        isInit = true;
        pluginObject = NativeStandIns.Create(PluginClass);
        return true;
    }

    /// <summary>Shows a view that has been made in its place.</summary>
    protected void InitCommonParam(int manual_width, int manual_height, bool is_show)
    {
        manualWidth = manual_width == 0 ? Screen.Width : manual_width;
        manualHeight = manual_height == 0 ? Screen.Height : manual_height;
        sViewList.Add(this);
        var (size, position) = (Transform.LocalScale, Transform.LocalPosition);
        SetSize(size.X, size.Y);
        SetPosition(position.X, position.Y);
        SetVisibility(is_show);
        UpdateDepth();
    }

    protected object? Call(string method, params object?[] arguments) => pluginObject?.Call(method, arguments);

    protected override void OnDestroyed()
    {
        sViewList.Remove(this);
        Call("Destroy");
        pluginObject?.Dispose();
        pluginObject = null;
        base.OnDestroyed();
    }

    private static void UpdateDepth()
    {
        if (sViewList.Count < 2)
            return;
        sViewList.Sort(static (a, b) => a.depth.CompareTo(b.depth));
        foreach (var view in sViewList)
            view.MoveToFront();
    }

    private (float Scale, Vector2 Offset) FitDesignArea()
    {
        float scale = float.Min((float)Screen.Width / manualWidth, (float)Screen.Height / manualHeight);
        return (scale, new Vector2(Screen.Width - scale * manualWidth, Screen.Height - scale * manualHeight) / 2f);
    }
}
