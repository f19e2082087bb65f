using System;
using System.Globalization;
using Engine;
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>
/// "stage,X": what lies behind the figures. X is a background ("bg_..."), the number of a stage, the path of a picture, a colour
/// ("#..."), "hide", "show", or "mat" with the name of a material.
/// </summary>
public class StageCmd() : Command("stage")
{
    private const string Own = "stage";

    public static Func<RawImageEx?>? GetStage { get; set; }

    public override bool Exec(Reader reader)
    {
        if (SkitScripter.current is not { } scripter || GetStage?.Invoke().Alive is not { } stage)
            return true;
        string what = reader.current;
        if (what.StartsWith('#'))
            Tint(stage, what);
        else if (what is "hide" or "show")
            stage.SceneObject.SetActive(what == "show");
        else if (what == "mat")
            stage.Material = OutGameSettings.instance.materials.GetBGEffectMaterial(reader.current);
        else
            ShowPicture(scripter, stage, what);
        scripter.AddCommand(new ShakeCmd(Own, stage.Transform));
        return true;
    }

    public override void LoadAhead(Reader reader, SkitScripter scripter)
    {
        if (FindPicture(reader.current) is { } path)
            scripter.LoadAhead<Texture>(path);
    }

    private static void Tint(RawImageEx stage, string text)
    {
        if (Color.TryParse(text, out var color))
            stage.Color = color;
        else
            SkitScripter.Report($"\"{text}\" is no colour.");
    }

    private static void ShowPicture(SkitScripter scripter, RawImageEx stage, string what)
    {
        if (FindPicture(stage, what) is not { } path)
        {
            stage.Color = default;
            return;
        }

        scripter.LoadPicture(path, texture =>
        {
            if (stage == null || texture == null)
                return;
            stage.Color = Color.White;
            stage.Texture = texture;
            scripter.AddCommand(new AlphaCmd(Own, color => stage.Color = color));
        });
    }

    /// <summary>Null for what is not the name of a picture.</summary>
    private static AssetPath? FindPicture(string what)
    {
        if (what.IndexOf('/') > 0)
            return new AssetPath(what);
        return what.StartsWith("bg_", StringComparison.Ordinal)
            ? new AssetPath(AssetPacking.one, AssetEncrypt.xor, "background", what) : null;
    }

    /// <summary>Null for a stage that there is not. Those that there are begin in the dark.</summary>
    private static AssetPath? FindPicture(RawImageEx stage, string what)
    {
        if (FindPicture(what) is { } named)
            return named;
        if (!int.TryParse(what, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int key))
            SkitScripter.Report($"\"{what}\" is no background.");
        if (StageContainer.instance.Get(key) is not { } row)
            return null;
        stage.Color = Color.Black;
        return LoadSupportUtility.GetBackGroundAssetPath(row.assetId);
    }
}
