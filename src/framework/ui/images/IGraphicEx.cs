namespace Quarn;

/// <summary>A graphic that a soft mask can clip.</summary>
public interface IGraphicEx
{
    /// <summary>Whether the graphic masks of its engine-given kind may change its material.</summary>
    bool isEnableBaseGetModifiedMaterial { get; }

    /// <summary>The mask that last clipped it.</summary>
    RectMask2DSoft? rectMask2DSoft { get; set; }

    void SetClipping(bool b);

    bool GetClipping();

    void SetMaterialDirty();
}
