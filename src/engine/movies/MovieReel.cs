using System;
using System.Threading.Tasks;

namespace Engine;

/// <summary>An opened movie: its pictures and its sound.</summary>
internal sealed class MovieReel
{
    private MovieReel(AviFile movie)
    {
        Movie = movie;
        movie.CheckSize();
        Frames = new FrameQueue(movie);
        Sound = movie.MakeSound();
        Frames.Ask(0, false);
    }

    internal AviFile Movie { get; }

    internal FrameQueue Frames { get; }

    internal AudioClip? Sound { get; }

    /// <summary>Whatever goes wrong is a <see cref="MovieException"/>: somebody waits for the movie.</summary>
    internal static Task<MovieReel> Open(byte[] file) => Task.Run(() =>
    {
        try
        {
            return new MovieReel(AviFile.Read(file));
        }
        catch (Exception error) when (error is not MovieException)
        {
            throw new MovieException($"The movie cannot be opened: {error.Message}", error);
        }
    });
}
