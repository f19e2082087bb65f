using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Asks whether to leave out a film, and closes with it when that is over.</summary>
public class SkitMovieSkipYesNo : CommonMessage
{
    private bool isPost;

    /// <summary>The film of a story plays.</summary>
    public static bool moviePlay { get; set; }

    protected override void OnFrame()
    {
        if (isPost || moviePlay)
            return;
        isPost = true;
        PostEvent("[NO]");
    }
}
