using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>The film that a story shows.</summary>
    private sealed class Movie(SkitTop page)
    {
        private PyxMovie? movie;
        private bool isMovieLoop;

        /// <summary>A film is being prepared.</summary>
        private bool loadingFlag;

        internal void OnMoviePlay(string name, bool is_loop, PyxMovie.ResolutionType resolution_type, bool is_skip, bool is_bgm_ctrl)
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
            Show(page.skipMovie, is_skip);
            var manager = MovieManager.instance;
            manager.settings.Clear();
            manager.settings.nameList.Add(name);
            manager.settings.targetImage = page.img_Movie;
            manager.settings.resolutionType = resolution_type;
            manager.settings.loop = is_loop;
            manager.settings.bgmCtrl = is_bgm_ctrl;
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
                    (var before, movie) = (movie, prepared);
                    if (before != prepared)
                        manager.PlayEnd(before);
                },
                OnMovieOver);
        }

        internal void OnMovieStop()
        {
            SkitMovieSkipYesNo.moviePlay = false;
            if (page.img_Movie != null)
            {
                page.img_Movie.SceneObject.SetActive(false);
                page.img_Movie.Texture = null;
            }

            End();
        }

        internal void End()
        {
            var ended = movie;
            movie = null;
            SkitMovieSkipYesNo.moviePlay = loadingFlag = false;
            if (MovieManager.isValid)
                MovieManager.instance.PlayEnd(ended);
        }

        internal bool WaitMovie() => loadingFlag || (movie != null && !isMovieLoop && !movie.IsPlayEndOrError());

        /// <summary>An older film that ends leaves the one alone that plays.</summary>
        private void OnMovieOver(PyxMovie? ended)
        {
            if (movie != null && ended != movie)
                return;
            loadingFlag = false;
            movie = null;
            OnMovieStop();
        }
    }
}
