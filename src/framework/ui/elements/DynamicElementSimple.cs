using System;
using Engine;

namespace Quarn;

/// <summary>An element that holds what it consists of, for a <see cref="DynamicElements.IElementRefresh"/> that fills it.</summary>
public class DynamicElementSimple : DynamicElementBase
{
    public EngineObject[] objects = [];

    public override void Refresh(DynamicElements elements, uint element_index, DynamicElements.Element element) =>
        throw new NotSupportedException(
            $"{Name} is filled by the view's {nameof(DynamicElements.elementRefreshListener)}, and there is none.");
}
