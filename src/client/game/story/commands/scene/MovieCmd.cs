using System;
using Paperlight;

namespace Skit;

/// <summary>"movie,play,NAME,LOOP,SIZE,SKIPPABLE,MUSIC" shows a film, "movie,stop" ends it.</summary>
public class MovieCmd() : Command("movie")
{
    /// <summary>With its name, whether it loops, its size, whether it can be skipped, and whether the music gives way to it.</summary>
    public static Action<string, bool, PyxMovie.ResolutionType, bool, bool>? OnMoviePlay { get; set; }

    public static Action? OnMovieStop { get; set; }

    /// <summary>True while the film holds the script.</summary>
    public static Func<bool>? WaitMovie { get; set; }

    public override bool Exec(Reader reader)
    {
        switch (reader.current)
        {
            case "play":
                string film = reader.current;
                reader.Pop(out int loop);
                reader.Pop(out int size, (int)PyxMovie.ResolutionType.FullScreen);
                reader.Pop(out int skippable, 1);
                reader.Pop(out int music, 1);
                OnMoviePlay?.Invoke(film, loop != 0, (PyxMovie.ResolutionType)size, skippable != 0, music != 0);
                break;
            case "stop":
                OnMovieStop?.Invoke();
                break;
        }

        return true;
    }

    public override bool Update() => WaitMovie?.Invoke() ?? false;
}
