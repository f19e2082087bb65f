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

    internal static Task<MovieReel> Open(byte[] file) => Task.Run(() => new MovieReel(AviFile.Read(file)));
}
