using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Underlines words that have an explanation, and lets them be tapped.</summary>
public sealed class Tips : AdditionInfo
{
    private const string ObjectName = "[TipsArea]";
    private const char Dash = '—';

    /// <summary>Room between the words and the line, in shares of their size.</summary>
    private const float Gap = 0.12f;

    /// <summary>The areas of the text that is being built which have no words yet.</summary>
    private static readonly Lenient.List<TipsArea> tipsAreas = new();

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
            SetupUnderline(target, mesh, place, target.Generator.Lines[TextEx.GetLineIndex(target.Generator.Lines, at - 1)].Baseline);
        }
    }

    private void SetupClickArea(TextEx target, Rect place)
    {
        var area = tipsAreas.PopBack();
        if (area == null)
            area = new SceneObject(ObjectName, target.Transform, true).Add<TipsArea>();
        area.Setup(place, info.tipsString!);
    }

    /// <summary>Draws the middle of a dash as long as the words, at one height for words with and without tails.</summary>
    private void SetupUnderline(TextEx target, MeshBuilder mesh, Rect place, float baseline)
    {
        var font = target.Font!;
        float scale = target.PixelsPerUnit;
        if (!font.TryGetGlyph(Dash, font.Size * scale, target.Style & FontStyle.Bold, out var dash))
            return;
        var color = target.enableGradient && target.gradientColor != target.Color ? target.gradientColor : info.fontColor ?? target.Color;
        float top = System.MathF.Round(baseline - (info.fontSize ?? target.FontSize) * Gap * scale);
        float middle = (dash.Uv.X + dash.Uv.Z) * 0.5f;
        VertexHelperEx.AddQuad(
            mesh,
            Rect.FromEdges(place.XMin, (top - dash.YMax + dash.YMin) / scale, place.XMax, top / scale),
            new Vector4(middle, dash.Uv.Y, middle, dash.Uv.W),
            color,
            color);
    }
}
