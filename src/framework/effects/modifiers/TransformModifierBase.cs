using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Changes where its object stands after all others have moved it, and takes that back when it is switched off. Those above have their turn
/// first.
/// </summary>
[ExecutionOrder(UpdateOrder.Modifier)]
public abstract class TransformModifierBase : QuarnSceneBase
{
    private readonly List<TransformModifierBase> childBaseList = new();
    private TransformModifierBase? parentBase;
    private bool isSetupHierarchy;

    /// <summary>Puts the object back to where it was before the first change.</summary>
    public abstract void ResetTransform();

    public abstract void OnUpdate();

    /// <summary>Changes this object and then those below. One below another waits for that.</summary>
    public void CallUpdate(bool call_parent)
    {
        if (!IsActiveAndEnabled)
            return;
        SetupHierarchy();
        if (!call_parent && parentBase != null && parentBase.IsActiveAndEnabled)
            return;
        OnUpdate();
        for (int i = 0; i < childBaseList.Count; i++)
        {
            if (childBaseList.datas[i] is var child && child != null)
                child.CallUpdate(true);
        }
    }

    protected override void OnEnabled() => CallUpdate(false);

    protected override void OnDisabled() => ResetTransform();

    protected override void OnLateFrame() => CallUpdate(false);

    protected override void OnParentChanged() => ResetHierarchy();

    protected override void OnDestroyed() => ResetHierarchy();

    private void SetupHierarchy()
    {
        if (isSetupHierarchy)
            return;
        isSetupHierarchy = true;
        for (var above = Transform.Parent; above != null && parentBase == null; above = above.Parent)
        {
            if (above.Get<TransformModifierBase>() is { Enabled: true } found)
                parentBase = found;
        }

        if (parentBase != null)
            parentBase.childBaseList.Add(this);
    }

    private void ResetHierarchy()
    {
        if (parentBase != null)
            parentBase.childBaseList.Remove(this);
        parentBase = null;
        isSetupHierarchy = false;
        ResetTransform();
    }
}
