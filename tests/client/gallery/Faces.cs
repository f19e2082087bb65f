using System;
using Engine;

namespace Paperlight.Tests.Gallery;

/// <summary>The faces that the troupe makes in its acts.</summary>
internal static class Faces
{
    private static readonly string[] motions = ["idle", "walk", "turn", "wave", "bow", "joy"];

    /// <summary>Reads the texts, which lie beside the clips.</summary>
    internal static string[] Read(Func<string, TextAsset> load) =>
        Array.ConvertAll(motions, motion => load($"xor/one/troupe/{motion}").Text);

    internal static void Give(SceneObject figure, string[] texts)
    {
        var face = figure.Add<FaceAnimation>();
        for (int i = 0; i < motions.Length; i++)
            face.AddFaceFrameInfo(motions[i], texts[i]);
    }
}
