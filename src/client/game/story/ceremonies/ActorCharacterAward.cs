using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// A figure of the stories among those whom the audience has chosen: with a shadow of its own, and moved to where it looks best there.
/// </summary>
public class ActorCharacterAward : Actor
{
    /// <summary>The body once more, behind it.</summary>
    public MeshImage? img_Shadow;

    /// <summary>How the figure stands among the winners; null where nobody has said.</summary>
    public VoteCharacterContainer.Item? voteInfo { get; private set; }

    public override void SetColor(Color color)
    {
        base.SetColor(color);
        if (img_Shadow != null)
            img_Shadow.Color = color;
    }

    private protected override void ReadOffsets(StoryCharacterContainer.Item figure)
    {
        base.ReadOffsets(figure);
        voteInfo = VoteCharacterContainer.instance.Get(figure.key);
        Utility.TryParseVector(voteInfo?.finalresult_offset ?? "", out meshOffset);
    }

    private protected override void HideBody()
    {
        base.HideBody();
        if (img_Shadow != null)
            img_Shadow.Enabled = false;
    }

    private protected override void ShowBody(Sprite? sprite, Texture? alpha)
    {
        ShowMoved(img_Base, sprite, alpha);
        ShowMoved(img_Shadow, sprite, alpha);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TakeOwnMesh(img_Base as MeshImage);
        TakeOwnMesh(img_Shadow);
    }

    /// <summary>A mesh remembers how it was last drawn, so that no two images can share one.</summary>
    private static void TakeOwnMesh(MeshImage? image)
    {
        if (image != null && image.mesh != null)
            image.mesh = Instantiate(image.mesh);
    }

    private void ShowMoved(SplitAlphaImage? image, Sprite? sprite, Texture? alpha)
    {
        Show(image, sprite, alpha);
        if (image == null)
            return;
        if (image is MeshImage { mesh: { } mesh } && mesh != null)
            mesh.SetOffset(meshOffset);
        image.RectTransform.AnchoredPosition = -meshOffset;
    }
}
