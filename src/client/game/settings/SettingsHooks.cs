using System;

namespace Paperlight;

/// <summary>
/// What the settings ask of managers that stand above them, under the names of their own operations. Each manager sets its hooks
/// when it is created and clears them when it goes; a hook that nobody set is passed over.
/// </summary>
public static class SettingsHooks
{
    /// <summary>The sound manager's: volumes from 0 to 1.</summary>
    public static Action<float>? SetBGMVolume { get; set; }

    /// <inheritdoc cref="SetBGMVolume"/>
    public static Action<float>? SetSEVolume { get; set; }

    /// <inheritdoc cref="SetBGMVolume"/>
    public static Action<float>? SetVoiceVolume { get; set; }

    /// <summary>The interface manager's: pixels.</summary>
    public static Action<int>? SetDragThreshold { get; set; }

    /// <summary>The render manager's: draws the scene into a texture of this width and shows it behind the interface.</summary>
    public static Action<int>? InitializeRender { get; set; }

    /// <summary>The render manager's: draws to the screen again.</summary>
    public static Action? ClearRenderTexture { get; set; }

    /// <summary>The render manager's, while it has one.</summary>
    public static IScreenPostProcess? screenPostProcessPipeline { get; set; }
}
