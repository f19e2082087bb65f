/*
 * Writes the state that characters can change for everybody, such as clipping, speed, music,
 * shadows, picture effects and stage light, as lines of text that tests compare before and after
 * an act. Numbers are rounded, so tiny remainders of a fade do not count as a difference.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Paperlight.Tests.Pages.Viewer;

/// <summary>What characters may change for all, as one text.</summary>
internal static class SharedState
{
    public static string Describe()
    {
        var render = RenderManager.instance;
        var lines = new List<string>
        {
            $"clip {render.mainCamera.Near:F2} {render.mainCamera.Far:F0}",
            $"speed {Time.Scale:F2} {Time.FixedDelta:F3}",
            $"music {SoundManagerEx.instance.bgmVolume:F2}",
            $"shadows {DirectionalLight.ShadowsEnabled}",
        };
        // These lines are left out when there is no valid picture pipeline, so its loss also
        // changes the text.
        if (render.screenPostProcessPipeline.Alive is { } picture && picture.isValid)
        {
            foreach (var fx in Enum.GetValues<ScreenPostProcessPipeline.Fx>())
                lines.Add($"{fx} {picture.IsFxEnabled(fx)}");
            if (picture.bloom is { } bloom)
                lines.Add($"glow {bloom.settings.threshold:F2} {bloom.settings.intensity:F2}");
        }

        if (StageGroundManager.instance.sceneSettings.Alive is { } stage)
        {
            lines.Add($"stage {stage.nowColor} {stage.nowCharaAmbient}");
            lines.Add($"light {stage.charaLightComponent.Color} {stage.charaLightIntensity:F2} {stage.charaLight.angles}");
            lines.Add($"air {Scenes.Current.Atmosphere}");
            // Inactive children are collected as well; only the number of enabled renderers is
            // told, not which ones.
            var renderers = new List<Renderer>();
            stage.SceneObject.GetAllInChildren(renderers, true);
            lines.Add($"seen {renderers.FindAll(static renderer => renderer.Enabled).Count}");
        }

        return string.Join("\n", lines);
    }
}
