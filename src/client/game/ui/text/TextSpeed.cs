using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Shows the text beside it letter by letter, in real time; readings come with their characters. Start it with <see cref="Init"/>
/// and set the text.
/// </summary>
public class TextSpeed : MeshModifier
{
    private static readonly List<CanvasVertex> kept = new();

    /// <summary>Seconds for each letter, though never more than one a frame; at 0 the whole text is there at once.</summary>
    public float speed = 0.02f;

    private double current;
    private int num;
    private bool isEnd;

    public TextEx text => (TextEx)Graphic!;

    public void Init()
    {
        num = 0;
        current = Time.UnscaledNow;
        isEnd = false;
    }

    public bool IsEnd() => isEnd || speed == 0f;

    /// <summary>Shows the rest at once.</summary>
    public void ToEnd()
    {
        isEnd = true;
        text.SetVerticesDirty();
    }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (IsEnd())
            return;
        if (num >= text.quadCount)
        {
            isEnd = true;
            return;
        }

        for (int pass = 0; pass < text.passCount; pass++)
            Keep(mesh, pass * text.quadCount, num);
        foreach (var addition in RichTextEx.GetAdditions(text))
        {
            if (addition is Ruby { glyphCount: > 0 } ruby)
                Keep(mesh, ruby.firstQuad, CountShown(ruby) * (ruby.quadCount / ruby.glyphCount));
        }

        mesh.Clear();
        for (int i = 0; i < kept.Count; i += 4)
            mesh.AddQuad(kept[i], kept[i + 1], kept[i + 2], kept[i + 3]);
        kept.Clear();
    }

    protected override void OnFrame()
    {
        if (!isEnd && speed == 0f)
            ToEnd();
        if (isEnd || Time.UnscaledNow <= current + speed)
            return;
        num++;
        current += speed;
        text.SetVerticesDirty();
    }

    private static void Keep(MeshBuilder mesh, int firstQuad, int count) => kept.AddRange(mesh.Vertices.Slice(firstQuad * 4, count * 4));

    /// <summary>As much of a reading as of the characters under it.</summary>
    private int CountShown(Ruby ruby)
    {
        var (first, number) = text.GetQuads(ruby.start, ruby.count);
        return number == 0 ? 0 : int.Clamp(num - first, 0, number) * ruby.glyphCount / number;
    }
}
