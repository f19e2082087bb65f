using System;
using Engine;

namespace Skit;

/// <summary>"modal,NAME": shows a copy of an object of the page below, with an arrow.</summary>
public class ModalCmd() : GuideCmd<ModalCmd, SceneObject>("modal")
{
    /// <summary>Told in every frame whether the copy is still open.</summary>
    public static Action<bool>? onSetChoice { get; set; }

    public override bool Update()
    {
        bool isOpen = base.Update();
        onSetChoice?.Invoke(isOpen);
        return isOpen;
    }

    protected override SceneObject? Find(Reader reader) => PageElements.FindObject(reader.current);
}
