namespace Paperlight;

/// <summary>What the quality settings change of the effects on the finished picture.</summary>
public interface IScreenPostProcess
{
    bool HasFxaa { get; }

    bool HasBloom { get; }

    void EnableFxaa(bool enable);

    /// <summary>From 0, the fastest, to 4, the best.</summary>
    void SetFxaaPreset(int preset);

    void SetFxaaDefaultParams();

    void SetBloomRadius(float radius);

    /// <summary>Takes the changes into use.</summary>
    void Rebuild();
}
