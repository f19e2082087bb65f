using System.Numerics;
using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>Underlines words that have an explanation, and lets them be tapped.</summary>
public sealed class Tips : AdditionInfo
{
    private const string ObjectName = "[TipsArea]";
    private const char Dash = '—';
    private const float Below = 4f;

    /// <summary>The areas of the text that is being built which have no words yet.</summary>
    private static readonly List<TipsArea> tipsAreas = new();

    public override int Priority() => int.MaxValue;

    /// <summary>Takes the areas away from the words of the last build.</summary>
    public static void Prepare(TextEx target)
    {
        tipsAreas.Clear();
        for (int i = 0; i < target.Transform.ChildCount; i++)
        {
            if (target.Transform.GetChild(i).Get<TipsArea>() is not { } area)
                continue;
            area.Setup(default, "");
            tipsAreas.Add(area);
        }
    }

    public override void Process(TextEx target, MeshBuilder mesh)
    {
        for (int at = start; TextLines.TryGetNext(target, mesh, ref at, start + count, out var place);)
        {
            SetupClickArea(target, place);
            SetupUnderline(target, mesh, place);
        }
    }

    private void SetupClickArea(TextEx target, Rect place)
    {
        var area = tipsAreas.PopBack();
        if (area == null)
            area = new SceneObject(ObjectName, target.Transform, true).Add<TipsArea>();
        area.Setup(place, info.tipsString!);
    }

    /// <summary>Draws the middle of a dash as long as the words.</summary>
    private void SetupUnderline(TextEx target, MeshBuilder mesh, Rect place)
    {
        var font = target.Font!;
        float scale = target.PixelsPerUnit;
        if (!font.TryGetGlyph(Dash, font.Size * scale, target.Style & FontStyle.Bold, out var dash))
            return;
        var color = target.enableGradient && target.gradientColor != target.Color ? target.gradientColor : info.fontColor ?? target.Color;
        float bottom = System.MathF.Round((place.YMin - Below) * scale);
        float middle = (dash.Uv.X + dash.Uv.Z) * 0.5f;
        VertexHelperEx.AddQuad(
            mesh,
            Rect.FromEdges(place.XMin, (bottom + dash.YMin) / scale, place.XMax, (bottom + dash.YMax) / scale),
            new Vector4(middle, dash.Uv.Y, middle, dash.Uv.W),
            color,
            color);
    }
}
