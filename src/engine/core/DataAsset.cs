namespace Engine;

/// <summary>An asset that is nothing but authored fields: settings, lists, events.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>All authored fields are set.</summary>
    protected internal virtual void OnLoaded()
    {
    }

    /// <summary>The asset has been destroyed or its bundle closed.</summary>
    protected internal virtual void OnDropped()
    {
    }

    internal override EngineObject CopyAsset()
    {
        var copy = (DataAsset)TypeRegistry.Create(GetType());
        copy.Name = Name;
        AuthoredClass.Of(GetType()).Copy(this, copy);
        copy.Begin();
        return copy;
    }

    /// <summary>Calls <see cref="OnLoaded"/>; an exception is logged and goes no further.</summary>
    internal void Begin()
    {
        try
        {
            OnLoaded();
        }
        catch (System.Exception error)
        {
            Log.Exception(error);
        }
    }

    protected override void OnReleased() => OnDropped();
}
