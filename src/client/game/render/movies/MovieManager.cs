using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Plays every film of the game. A caller fills <see cref="settings"/> and calls <see cref="Play"/>; each film is an object of its own
/// below this one, which goes when the film is over. While one asks for it the music rests and the screen stays on.
/// </summary>
public partial class MovieManager : SceneSingleton<MovieManager>
{
    private const int NoMusic = -1;
    private const int NoneSaved = -2;
    private const float MusicFadeTime = 1f;

    private readonly Lenient.List<PyxMovie> movieList = new();
    private bool isInitialized;

    /// <summary>The music that returns after the film.</summary>
    private int beforeBgmID = NoneSaved;

    /// <summary>What the settings were told last.</summary>
    private bool lastIgnoreSleep;

    /// <summary>Describes the next film. <see cref="Play"/> takes what it needs from it, so it can be changed right after.</summary>
    public PyxMovie.PlaySettings settings { get; private set; } = null!;

    /// <summary>Where a film lies: its name says what it belongs to.</summary>
    public static AssetPath GetMovieAssetPath(string movie_name)
    {
        string folder = movie_name.StartsWith("gacha", StringComparison.Ordinal) ? "movie_gacha"
            : movie_name.StartsWith("story", StringComparison.Ordinal) ? "movie_story"
            : "movie_common";
        return new AssetPath($"xor/one/{folder}/{movie_name}.usm");
    }

    /// <summary>The engine's player is always ready.</summary>
    public IEnumerator DoInitialize()
    {
        settings = new PyxMovie.PlaySettings();
        isInitialized = true;
        yield break;
    }

    /// <summary>Plays what the settings describe. Without a name the error callback comes at once, with no film.</summary>
    public PyxMovie? Play(
        Action<PyxMovie?>? cb_error = null,
        Action<PyxMovie>? cb_prepare = null,
        Action<PyxMovie>? cb_playend = null,
        Action<PyxMovie>? cb_switch = null)
    {
        if (!isInitialized || !settings.IsValid())
        {
            cb_error?.Invoke(null);
            return null;
        }

        var movie = CreateMovie(settings.nameList.datas[0], cb_error, cb_prepare, cb_playend, cb_switch);
        StartRoutine(movie.SetPlaySettings(settings));
        return movie;
    }

    public PyxMovie CreateMovie(
        string name, Action<PyxMovie?>? cb_error, Action<PyxMovie>? cb_prepare, Action<PyxMovie>? cb_playend, Action<PyxMovie>? cb_switch)
    {
        var movie = new SceneObject(name, Transform).Add<PyxMovie>();
        (movie.cbError, movie.cbPrepare, movie.cbPlayEnd, movie.cbSwitch) = (cb_error, cb_prepare, cb_playend, cb_switch);
        movieList.Add(movie);
        return movie;
    }

    public void PlayEnd(PyxMovie? movie)
    {
        if (movie != null)
            movie.PlayEnd();
    }

    public void PlayEnd(string name) => PlayEnd(GetMovie(name));

    public PyxMovie? GetMovie(string name) => Find(movie => movie.Name == name);

    public bool IsPlaying() => Find(static movie => movie.IsPlaying()) != null;

    public bool IsNotPlayEnd() => Find(static movie => !movie.IsPlayEndOrError()) != null;

    /// <summary>Whether a film wants the music to rest, also while it pauses.</summary>
    public bool IsBGMControlPlay() => Find(static movie => movie.isBGMControl && (movie.IsPlaying() || movie.IsPause())) != null;

    /// <summary>Whether a film wants the screen to stay on, also while it pauses.</summary>
    public bool IsIgnoreSleepPlay() => Find(static movie => movie.isIgnoreSleep && (movie.IsPlaying() || movie.IsPause())) != null;

    /// <summary>The smallest one that no film has.</summary>
    public int GetUnUsedMovieID()
    {
        int id = 0;
        while (Find(movie => movie.id == id) != null)
            id++;
        return id;
    }

    /// <summary>Ends all films without a word.</summary>
    public void Clear()
    {
        settings?.Clear();
        foreach (var movie in movieList)
        {
            if (movie != null)
                Destroy(movie.SceneObject);
        }

        movieList.Clear();
    }

    protected override void OnFrame()
    {
        if (!isInitialized)
            return;
        RemoveEnded();
        ControlMusic();
        bool ignoresSleep = IsIgnoreSleepPlay();
        if (ignoresSleep == lastIgnoreSleep)
            return;
        GlobalSettings.instance.SetSleepTimeout(ignoresSleep, GlobalSettings.SleepMask.movie);
        lastIgnoreSleep = ignoresSleep;
    }

    protected override void OnDestroyed()
    {
        Clear();
        base.OnDestroyed();
    }

    private void RemoveEnded()
    {
        for (int i = 0; i < movieList.Count;)
        {
            var movie = movieList.datas[i];
            if (movie != null && !movie.IsPlayEndOrError())
            {
                i++;
                continue;
            }

            movieList.RemoveAt(i);
            if (movie != null)
                Destroy(movie.SceneObject);
        }
    }

    /// <summary>The music stops once for however many films, and returns after the last of them.</summary>
    private void ControlMusic()
    {
        bool rests = IsBGMControlPlay();
        if (rests == (beforeBgmID != NoneSaved) || !SoundManagerEx.isValid)
            return;
        var sound = SoundManagerEx.instance;
        int next = rests ? NoMusic : beforeBgmID;
        beforeBgmID = rests ? sound.GetBGMID() : NoneSaved;
        sound.ChangeBGM(next, 1f, MusicFadeTime);
    }

    private PyxMovie? Find(Predicate<PyxMovie> isWanted)
    {
        foreach (var movie in movieList)
        {
            if (movie != null && isWanted(movie))
                return movie;
        }

        return null;
    }
}
