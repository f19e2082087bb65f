using System;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Plays a movie into a texture and a material, with its sound. What is prepared starts at once, so two players can follow one another
/// without a gap: one plays while the other prepares.
/// </summary>
public class MoviePlayer : Component
{
    private const double FarOff = 0.2;

    private byte[] file = [];
    private Task<MovieReel>? opening;
    private MovieReel? reel;
    private AudioSource? source;
    private Material? material;
    private double position;
    private long shown = -1;
    private bool startsWhenReady;
    private float volume = 1f;
    private float speed = 1f;

    public MovieState State { get; private set; }

    /// <summary>Why it has failed.</summary>
    public string? Error { get; private set; }

    /// <summary>Shows the picture of the moment on any mesh.</summary>
    public Material Material =>
        material != null ? material : material = new Material(Shader.Find("Canvas")) { Name = "Movie", MainTexture = Texture };

    /// <summary>The picture of the moment; null before the first one.</summary>
    public Texture? Texture { get; private set; }

    /// <summary>Whether the material has a picture of this movie to show.</summary>
    public bool HasFrame => shown >= 0;

    /// <summary>In pixels; 0 until it is ready.</summary>
    public int Width => reel is null ? 0 : reel.Movie.Width;

    public int Height => reel is null ? 0 : reel.Movie.Height;

    /// <summary>In seconds; 0 until it is ready.</summary>
    public float Length => reel is null ? 0f : (float)reel.Movie.Length;

    /// <summary>The place in the movie, in seconds.</summary>
    public float Position => reel is null ? 0f : (float)(State == MovieState.Ended ? reel.Movie.Length : position % reel.Movie.Length);

    public bool IsPaused { get; private set; }

    /// <summary>Whether it starts over at its end, without a gap.</summary>
    [Authored]
    public bool Loop { get; set; }

    /// <summary>From 0 to 1.</summary>
    [Authored]
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (source != null)
                source.Volume = value;
        }
    }

    /// <summary>1 is as it was filmed. The sound follows.</summary>
    [Authored]
    public float Speed
    {
        get => speed;
        set
        {
            speed = MathF.Max(value, 0.01f);
            if (source != null)
                source.Pitch = speed;
        }
    }

    /// <summary>Takes a movie file in place of the last one, which is stopped.</summary>
    public void Open(byte[] movie)
    {
        Stop();
        file = movie;
    }

    /// <summary>Reads the file and its first pictures beside the frames of the game.</summary>
    public void Prepare()
    {
        Stop();
        State = MovieState.Preparing;
        opening = MovieReel.Open(file);
    }

    /// <summary>Starts from the beginning: at once when it is ready, else as soon as it is.</summary>
    public void Play()
    {
        if (State is not (MovieState.Preparing or MovieState.Ready))
            Prepare();
        if (State == MovieState.Ready)
            Begin();
        else
            startsWhenReady = true;
    }

    public void Pause()
    {
        IsPaused = true;
        if (source != null)
            source.Pause();
    }

    public void Resume()
    {
        IsPaused = false;
        if (source != null)
            source.Resume();
    }

    /// <summary>Lets go of the movie and its picture.</summary>
    public void Stop()
    {
        if (source != null)
            source.Clip = null;
        State = MovieState.Stopped;
        Error = null;
        IsPaused = false;
        startsWhenReady = false;
        opening = null;
        reel = null;
        position = 0.0;
        shown = -1;
    }

    protected internal override void OnFrame()
    {
        try
        {
            if (State == MovieState.Preparing)
                FinishPreparing();
            else if (State == MovieState.Playing && !IsPaused)
                Advance();
        }
        catch (MovieException error)
        {
            Fail(error.Message);
        }
    }

    protected internal override void OnDisabled() => Stop();

    protected internal override void OnDestroyed()
    {
        if (Texture != null)
            Destroy(Texture);
        if (material != null)
            Destroy(material);
    }

    private void FinishPreparing()
    {
        if (opening is not { IsCompleted: true })
            return;
        reel ??= opening.GetAwaiter().GetResult();
        Show(0);
        if (!HasFrame)
            return;
        State = MovieState.Ready;
        if (startsWhenReady)
            Begin();
    }

    private void Begin()
    {
        State = MovieState.Playing;
        if (reel!.Sound is not { } sound)
            return;
        if (source == null)
            source = SceneObject.Add<AudioSource>();
        (source.Clip, source.Loop, source.Volume, source.Pitch) = (sound, Loop, volume, speed);
        source.Play();
        if (IsPaused)
            source.Pause();
    }

    private void Advance()
    {
        var movie = reel!.Movie;
        position += Time.UnscaledDelta * speed;
        FollowSound(movie.Length);
        if (position >= movie.Length && !Loop)
        {
            Show(movie.FrameCount - 1);
            State = MovieState.Ended;
            return;
        }

        long frame = (long)(position * movie.FrameRate);
        Show(frame);
        reel.Frames.Ask(frame + (shown == frame ? 1 : 0), Loop);
    }

    /// <summary>The ear notices a jump and the eye does not, so the pictures give way: gently, unless the game has hung.</summary>
    private void FollowSound(double length)
    {
        if (source == null || !source.IsPlaying)
            return;
        source.Loop = Loop;
        double ahead = Math.IEEERemainder(source.Position - position, length);
        position = Math.Max(0.0, position + (Math.Abs(ahead) > FarOff ? ahead : ahead * 0.1));
    }

    /// <summary>Shows a frame or, while it is not decoded yet, the last one before it that is.</summary>
    private void Show(long frame)
    {
        for (long next = frame; next > shown && next > frame - 3; next--)
        {
            if (reel!.Frames.Find(next) is not { } pixels)
                continue;
            if (Texture == null || Texture.Width != Width || Texture.Height != Height)
                Replace(new Texture(Width, Height) { Name = "Movie" });
            Texture!.SetPixels(pixels);
            shown = next;
            return;
        }
    }

    private void Replace(Texture next)
    {
        if (Texture != null)
            Destroy(Texture);
        Texture = next;
        Material.MainTexture = next;
    }

    private void Fail(string message)
    {
        Stop();
        Log.Warning($"{SceneObject.Path}: {message}");
        (State, Error) = (MovieState.Failed, message);
    }
}
