/*
 * Draws the pictures of a script once, then composes them anew for each frame and hands the JPEG
 * frames, with the tune if there is one, to AviWriter. Render first fills the shared list of
 * images through Draw and Shrink; only then do the parallel calls of Film read it. Lay places one
 * picture in a frame and asks At for its values at that time. The images live until Dispose, so
 * Render belongs before it and is meant to be called once.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>Films a script, 12 frames a second, as cut paper is filmed.</summary>
internal sealed class MovieRenderer(MovieScript script, string file, ImportContext context) : IDisposable
{
    private const int Rate = 12;
    private const int Quality = 88;

    private readonly List<(MoviePicture Source, SKImage Image)> pictures = new();

    public void Dispose()
    {
        foreach (var (_, image) in pictures)
            image.Dispose();
    }

    /// <summary>The whole film, or null when something in it cannot be drawn.</summary>
    internal byte[]? Render()
    {
        foreach (var picture in script.Pictures)
        {
            // A picture that fails is left out and the loop goes on, so one run reports the errors
            // of all of them.
            using var drawn = Draw(picture);
            if (drawn is not null)
                pictures.Add((picture, Shrink(drawn, picture.Height)));
        }

        if (context.Errors.Any)
            return null;
        // A started frame counts as a whole one: 2.55 seconds are 30.6 frames and become 31.
        byte[][] frames = new byte[(int)MathF.Ceiling(script.Seconds * Rate)][];
        // A frame depends on its time alone and fills its own slot, so the order in which they
        // finish does not matter.
        Parallel.For(0, frames.Length, i => frames[i] = Film(i / (float)Rate));
        // The length comes from the frames and not from the script, so that sound and picture end
        // together.
        var sound = script.Tune is { } tune
            ? MusicBox.Play(tune, frames.Length / (float)Rate, message => context.Refuse(0, message)) : null;
        return AviWriter.Write(script.Size[0], script.Size[1], Rate, frames, sound);
    }

    private byte[] Film(float time)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(script.Size[0], script.Size[1], SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColor.Parse(script.Background));
        // Moves count from the middle of the film.
        canvas.Translate(script.Size[0] / 2f, script.Size[1] / 2f);
        foreach (var (source, image) in pictures)
            Lay(canvas, source, image, time);
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Jpeg, Quality);
        return encoded.ToArray();
    }

    private static void Lay(SKCanvas canvas, MoviePicture source, SKImage image, float time)
    {
        float alpha = At(source, time, static move => move.Alpha, 1);
        if (alpha <= 0)
            return;
        // Dividing by the image's real height makes scale 1 mean the picture's Height in pixels,
        // whatever size Shrink left.
        float scale = At(source, time, static move => move.Scale, 1) * source.Height / image.Height;
        canvas.Save();
        // Canvas calls act on the drawing in reverse order: the pivot goes to the origin, then the
        // picture is folded along its own width, turned, and moved. Y is negated because the
        // canvas counts downwards.
        canvas.Translate(At(source, time, static move => move.X, 0), -At(source, time, static move => move.Y, 0));
        canvas.RotateDegrees(At(source, time, static move => move.Turn, 0));
        canvas.Scale(scale * At(source, time, static move => move.Fold, 1), scale);
        // Alpha above 1 is capped, as 255 times 1.2 would not fit into a byte.
        using var paint = new SKPaint
        {
            Color = SKColors.White.WithAlpha((byte)(255 * Math.Min(alpha, 1))), BlendMode = source.Glows
            ? SKBlendMode.Plus : SKBlendMode.SrcOver
        };
        canvas.DrawImage(image, -source.Pivot[0] * image.Width, -source.Pivot[1] * image.Height, new SKSamplingOptions(SKFilterMode.Linear),
            paint);
        canvas.Restore();
    }

    /// <summary>Once for all frames, to little more than the size in the film.</summary>
    private static SKImage Shrink(SKBitmap drawn, float height)
    {
        // Never enlarges. A drawing 2000 pixels high for a height of 540 shrinks to 675, which
        // leaves some room for scales above 1.
        float scale = MathF.Min(1, height * 1.25f / drawn.Height);
        var size = new SKImageInfo(
            Math.Max(1, (int)(drawn.Width * scale)), Math.Max(1, (int)(drawn.Height * scale)), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var small = drawn.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return SKImage.FromBitmap(small);
    }

    /// <summary>
    /// Follows one property through the moves, passing over those that leave it out. Before its
    /// first value that value holds, after its last the last one, and without any the default.
    /// Moves must be in order of time, since the search ends at the first later one. With X 0 at
    /// second 1 and 100 at second 3, second 1.5 is a quarter of the way, eased to 0.156, so X is
    /// about 15.6.
    /// </summary>
    private static float At(MoviePicture source, float time, Func<MovieMove, float?> part, float missing)
    {
        (float At, float Value)? before = null;
        foreach (var move in source.Moves)
        {
            if (part(move) is not { } value)
                continue;
            if (move.At > time)
                return before is { } last ? last.Value + (value - last.Value) * Ease((time - last.At) / (move.At - last.At)) : value;
            before = (move.At, value);
        }

        return before?.Value ?? missing;
    }

    /// <summary>
    /// Runs from 0 to 1 and is level at both ends, so pictures start and stop softly.
    /// </summary>
    private static float Ease(float share) => share * share * (3 - 2 * share);

    private SKBitmap? Draw(MoviePicture picture)
    {
        if (picture.Picture is { } path)
        {
            string drawing = Path.Combine(context.Content.Folder, path);
            if (!File.Exists(drawing))
            {
                context.Refuse(0, $"there is no picture \"{path}\"");
                return null;
            }

            context.DependsOn(drawing);
            return PictureImporter.Read(drawing, context, out _);
        }

        // MovieScript has made sure that a puppet is named when there is no picture. In
        // "fox@wave,,smile" the costume is empty and the crop missing, and Word gives null for
        // both.
        string[] words = picture.Puppet!.Split('@', ',');
        string? Word(int index) => words.ElementAtOrDefault(index) is { Length: > 0 } word ? word : null;
        var figure = new Figure(words[0], Word(1), Word(2), Word(3), Word(4));
        if (context.Content.Puppets.Find(figure, file, 0, context.Errors) is not { } puppet)
            return null;
        context.DependsOn(context.Content.Puppets.PathOf(figure.Puppet));
        var area = puppet.CropOf(figure.Crop).Rect;
        // Drawn at one and a half times the height in the film, so that Shrink has detail to
        // reduce from.
        float scale = picture.Height * 1.5f / area.Height;
        return PuppetRenderer.Render(puppet, figure, (int)(area.Width * scale), (int)(area.Height * scale));
    }
}
