using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>The base of what loads a character's parts: a model, its motions, events and faces.</summary>
public class CharacterLoader : ObjectLoader
{
    /// <summary>Holds what was loaded.</summary>
    protected AssetLoader loader = null!;

    /// <summary>Inactive: what lies below it is not seen until it is complete.</summary>
    protected Transform hideTransform = null!;

    public CharacterObject? target { get; set; }

    public int modelId { get; set; }

    public int animId { get; set; }

    /// <summary>The faces of each motion, by its name.</summary>
    public Dictionary<string, TextAsset> faceTextDict { get; } = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        loader = SceneObject.Add<AssetLoader>();
        var hide = new SceneObject("Hide", _transform);
        hide.SetActive(false);
        hideTransform = hide.Transform;
    }
}
