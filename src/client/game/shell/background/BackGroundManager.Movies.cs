using System;
using System.Collections;
using System.Numerics;
using Quarn;

namespace Paperlight;

/// <summary>Films as backgrounds.</summary>
public partial class BackGroundManager
{
    /// <summary>How far to the left a shifted film lies, as a share of the layer.</summary>
    private const float LeftShift = -0.25f;

    private PyxMovie? movie;
    private string movieName = "";

    public bool IsSameMovie(string name) => name.Length > 0 && name == movieName;

    /// <summary>
    /// Shows a film. One that is shown already goes on, unless its mask changes. The callback hears when it can be seen, or that it cannot.
    /// </summary>
    public void SetMovie(
        float fade_time,
        string name,
        bool loop,
        bool isMask = false,
        float volume = 1f,
        bool isLeftShift = false,
        Action? callback = null,
        FadeType fade_type = FadeType.Normal)
    {
        if (name == movieName && (name.Length == 0 || cmp_BGMask.Enabled == isMask))
            callback?.Invoke();
        else
            ChangeScreen(fade_time, DoSetMovie(name, loop, isMask, volume, isLeftShift, callback), fade_type);
    }

    private IEnumerator DoSetMovie(string name, bool loop, bool isMask, float volume, bool isLeftShift, Action? callback)
    {
        ResetDefault();
        cmp_BGMask.Enabled = isMask;
        if (name.Length > 0 && MovieManager.isValid)
        {
            bool isSettled = false;
            var settings = MovieManager.instance.settings;
            settings.Clear();
            settings.nameList.Add(name);
            settings.targetImage = img_BGMovie;
            (settings.loop, settings.vol) = (loop, volume);
            settings.bgmCtrl = settings.ignoreSleep = false;
            settings.mayBeMissing = true;
            movieName = name;
            movie = MovieManager.instance.Play(Fail, Show, Forget);

            // It may have failed inside the call, when nobody knew it yet.
            if (movie == null || movie.IsPlayEndOrError())
                Fail(movie);
            while (!isSettled)
                yield return null;

            void Show(PyxMovie ready)
            {
                float x = isLeftShift ? rt_BackScreen.Rect.Width * LeftShift / x_scale : 0f;
                img_BGMovie.Transform.LocalPosition = new Vector3(x, 0f, 0f);
                isSettled = true;
            }

            void Fail(PyxMovie? failed)
            {
                Forget(failed);
                isSettled = true;
            }
        }

        callback?.Invoke();
    }

    /// <summary>The film is over. One that has taken its place since stays.</summary>
    private void Forget(PyxMovie? ended)
    {
        if (ended != movie)
            return;
        movie = null;
        movieName = "";
    }

    private void EndMovie()
    {
        var ending = movie;
        movie = null;
        movieName = "";
        if (MovieManager.isValid)
            MovieManager.instance.PlayEnd(ending);
    }
}
