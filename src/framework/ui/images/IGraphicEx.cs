namespace Quarn;

/// <summary>A graphic that a soft mask can clip.</summary>
public interface IGraphicEx
{
    /// <summary>Whether masks of other shapes may cut it while it is not clipped softly.</summary>
    bool isEnableBaseGetModifiedMaterial { get; }

    /// <summary>The mask that last clipped it.</summary>
    RectMask2DSoft? rectMask2DSoft { get; set; }

    void SetClipping(bool b);

    bool GetClipping();

    void SetMaterialDirty();
}
