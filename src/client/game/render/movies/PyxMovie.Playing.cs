using Engine;

namespace Paperlight;

/// <summary>Two players take turns: one is seen while the other prepares the film that follows.</summary>
public partial class PyxMovie
{
    private PyxMovieMaterial[] movieMaterialList = [];
    private bool isPrepare;

    /// <summary>Seconds that the first picture has taken so far.</summary>
    private float prepTime;

    /// <summary>The player that is seen. One that was only prepared is started through it.</summary>
    public PyxMovieMaterial? currentMovieMaterial { get; private set; }

    private PyxMovieMaterial nextMovieMaterial => movieMaterialList[1];

    /// <summary>Plays its films from the first one, or only gets it ready.</summary>
    public void Play(bool prepare = false)
    {
        if (dataList.Count == 0)
            return;
        isPrepare = prepare;
        status = STATUS.Prep;
        playNo = 0;
        prepTime = 0f;
        currentMovieMaterial = movieMaterialList[0];
        SetMovie(currentMovieMaterial, 0);
        SetNextMovie();
    }

    /// <summary>Has a player prepare one of the films. False for one that there is not.</summary>
    public bool SetMovie(PyxMovieMaterial movie_material, int playno)
    {
        if ((uint)playno >= (uint)dataList.Count)
            return false;
        movie_material.Open(dataList.datas[playno]);
        movie_material.Prepare();
        return true;
    }

    public bool SetNextMovie() => SetMovie(nextMovieMaterial, Following);

    public void PlayEnd()
    {
        if (IsPlayEndOrError())
            return;
        status = STATUS.PlayEnd;
        playNo = 0;
        foreach (var player in movieMaterialList)
            player.Stop();
        UpdateDraw(false);
        cbPlayEnd?.Invoke(this);
    }

    public void PlayEndError()
    {
        if (IsPlayEndOrError())
            return;
        status = STATUS.Error;
        UpdateDraw(false);
        cbError?.Invoke(this);
    }

    /// <summary>Asked in every frame in which the film that is seen is over, until the next one has a picture.</summary>
    public void PlayNext()
    {
        int next = Following;
        if (next >= dataList.Count)
        {
            PlayEnd();
            return;
        }

        if (status != STATUS.WaitSwitch)
        {
            status = STATUS.WaitSwitch;
            nextMovieMaterial.Play();
        }

        if (nextMovieMaterial.State == MovieState.Failed)
        {
            PlayEndError();
            return;
        }

        if (nextMovieMaterial is not { State: MovieState.Playing, HasFrame: true })
            return;
        playNo = next;
        movieMaterialList = [nextMovieMaterial, movieMaterialList[0]];
        currentMovieMaterial = movieMaterialList[0];
        SetNextMovie();
        CreateRenderer();
        UpdateDraw(true);
        status = STATUS.Playing;
        cbSwitch?.Invoke(this);
    }

    protected override void OnFrame()
    {
        if (currentMovieMaterial is not { } player || IsPlayEndOrError())
            return;
        if (status == STATUS.Ready && player is { State: MovieState.Playing, HasFrame: true })
        {
            UpdateDraw(true);
            status = STATUS.Playing;
        }
        else if (status == STATUS.Prep)
        {
            WaitForFirstPicture(player);
        }

        switch (player.State)
        {
            case MovieState.Stopped when !IsPlayEndOrError():
                status = STATUS.Stop;
                break;
            case MovieState.Failed:
                PlayEndError();
                break;
            case MovieState.Ended:
                PlayNext();
                break;
        }
    }

    private int Following => isLoop && playNo + 1 >= dataList.Count ? 0 : playNo + 1;

    private void WaitForFirstPicture(PyxMovieMaterial player)
    {
        if (player.State == MovieState.Ready)
        {
            status = STATUS.Ready;
            CreateRenderer();
            cbPrepare?.Invoke(this);

            // Whoever heard of it may have ended the film.
            if (!isPrepare && status == STATUS.Ready)
                player.Play();
        }
        else if (player.State == MovieState.Preparing)
        {
            prepTime += Time.Delta;
            if (prepTime < GlobalSettings.instance.moviePrepWaitTime)
                return;
            isMoviePlayImpossible = true;
            PlayEndError();
        }
    }
}
