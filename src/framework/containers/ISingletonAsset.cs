namespace Quarn;

/// <summary>An asset that all can reach through its class while the asset cache holds it.</summary>
public interface ISingletonAsset
{
    void _SetInstance();

    /// <summary>Leaves a successor in place.</summary>
    void _ClearInstance();
}
