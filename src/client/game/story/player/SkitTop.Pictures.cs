/*
 * Plays films and swaps the picture that explains something. OnMoviePlay hands callbacks to
 * MovieManager; they set movie, loadingFlag and isMovieLoop, from which WaitMovie tells whether a
 * film still has to be waited for. A film that is over goes through OnMovieStop, which empties the
 * screen image, and EndMovie, which resets the state. For pictures, OnHelp moves the old one out,
 * Load fetches the new one and moves it in.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Films and pictures that explain something.</summary>
public partial class SkitTop
{
    public RawImageEx? img_Movie;
    public SceneObject? go_TipsImage;

    /// <summary>Offers to leave out a film that may be.</summary>
    [Authored]
    private SceneObject? skipMovie;

    /// <summary>
    /// Set only once a film is prepared, so while a second one loads this is still the first.
    /// </summary>
    private PyxMovie? movie;
    private bool isMovieLoop;

    /// <summary>A film is being prepared.</summary>
    private bool loadingFlag;

    private SplitAlphaRawImage? TipsImage =>
        go_TipsImage != null && go_TipsImage.GetInChildren<SplitAlphaRawImage>(true) is { } image ? image : null;

    private void OnMoviePlay(string name, bool is_loop, PyxMovie.ResolutionType resolution_type, bool is_skip, bool is_bgm_ctrl)
    {
        if (!MovieManager.isValid)
            return;
        if (name.Length == 0)
        {
            OnMovieStop();
            return;
        }

        SkitMovieSkipYesNo.moviePlay = true;
        loadingFlag = true;
        Show(skipMovie, is_skip);
        var manager = MovieManager.instance;
        manager.settings.Clear();
        manager.settings.nameList.Add(name);
        manager.settings.targetImage = img_Movie;
        manager.settings.resolutionType = resolution_type;
        manager.settings.loop = is_loop;
        manager.settings.bgmCtrl = is_bgm_ctrl;
        // Declared apart from the call so that the first callback can name its film. Should that
        // run before Play returns, own is still null.
        PyxMovie? own = null;
        own = manager.Play(
            _ =>
            {
                // The one before it may go on.
                loadingFlag = false;
                OnMovieOver(own);
            },
            prepared =>
            {
                (loadingFlag, isMovieLoop) = (false, is_loop);
                // The film before this one is ended only now, so it stays until its successor is
                // ready.
                if (movie != prepared)
                    manager.PlayEnd(movie);
                movie = prepared;
            },
            OnMovieOver);
    }

    /// <summary>An older film that ends leaves the one alone that plays.</summary>
    private void OnMovieOver(PyxMovie? ended)
    {
        // When A is kept here and the end of B is told, ended differs from movie and A goes on.
        // With no film kept, whichever end is told clears up.
        if (movie != null && ended != movie)
            return;
        loadingFlag = false;
        movie = null;
        OnMovieStop();
    }

    private void OnMovieStop()
    {
        SkitMovieSkipYesNo.moviePlay = false;
        if (img_Movie != null)
        {
            img_Movie.SceneObject.SetActive(false);
            img_Movie.Texture = null;
        }

        EndMovie();
    }

    private void EndMovie()
    {
        // The field is emptied before PlayEnd, so an end reported back during that call would find
        // no film to end a second time.
        var ended = movie;
        movie = null;
        SkitMovieSkipYesNo.moviePlay = loadingFlag = false;
        if (MovieManager.isValid)
            MovieManager.instance.PlayEnd(ended);
    }

    /// <summary>
    /// A looping film holds only until it is prepared, since waiting for its end could last for
    /// ever.
    /// </summary>
    private bool WaitMovie() => loadingFlag || (movie != null && !isMovieLoop && !movie.IsPlayEndOrError());

    private void OnHelp(int image_id)
    {
        if (TipsImage is not { } image)
            return;
        bool isShown = image.Texture != null;
        if (image_id <= 0)
            Move("out", () => Set(image, null, null));
        else if (isShown)
            Move("out", () => Load(image, image_id));
        else
            Load(image, image_id);
    }

    private void Load(SplitAlphaRawImage image, int id) =>
        LoadSupportUtility.LoadTexture(loader, LoadSupportUtility.GetTipsAssetPath(id), true, (picture, alpha) =>
        {
            if (image == null)
                return;
            Set(image, picture, alpha);
            if (picture != null)
                Move("in", null);
        });

    /// <summary>Without a picture there is no card.</summary>
    private static void Set(SplitAlphaRawImage image, Texture? picture, Texture? alpha) =>
        (image.Texture, image.alphaTexture, image.Enabled) = (picture, alpha, picture != null);

    private void Move(string movement, System.Action? then)
    {
        // Without such a movement the follow-up runs at once, so the picture still changes.
        if (TweenGroup.Find(go_TipsImage, movement) is { } group)
            group.PlayTweens(then);
        else
            then?.Invoke();
    }

    private bool OnHelpUpdate() => go_TipsImage != null && (IsMoving("in") || IsMoving("out") || loader.isLoading);

    private bool IsMoving(string movement) => TweenGroup.Find(go_TipsImage, movement) is { isPlaying: true };
}
