namespace Engine;

/// <summary>Stands beside a graphic and changes its mesh each time it has been built.</summary>
public abstract class MeshModifier : Component
{
    private Graphic? graphic;

    public Graphic? Graphic => graphic != null ? graphic : graphic = Get<Graphic>();

    /// <summary>Called only while the component is active and enabled.</summary>
    public abstract void ModifyMesh(MeshBuilder mesh);

    protected internal override void OnEnabled() => MarkGraphic();

    protected internal override void OnDisabled() => MarkGraphic();

    private void MarkGraphic()
    {
        if (Graphic is { } changed)
            changed.SetVerticesDirty();
    }
}
