using System;
using Quarn;

namespace Paperlight;

/// <summary>
/// Where the files of one kind of characters lie. Motions of somebody who fights, for example, are
/// "off/one/chara_anim_battle/motion_battle_001000101".
/// </summary>
/// <param name="Kind">In the names of their motions and events.</param>
/// <param name="ModelKind">In the names of their models.</param>
public sealed record CharacterFolder(string Kind, string ModelKind)
{
    private static readonly string[] motionParts = ["motion", "camera", "face"];

    /// <summary>How the motions of all follow one another.</summary>
    public string Controller => $"off/one/chara_anim_{Kind}/anim_ctrl";

    /// <summary>What happens in the motions of all.</summary>
    public string SharedEvents => $"off/one/chara_anim_{Kind}/anim_event";

    public string GetModel(int id) => $"xor/one/chara_model_{ModelKind}/model_{ModelKind}_{id:D9}";

    /// <param name="part">"motion", or what goes with motions: "camera" or "face".</param>
    public string GetMotions(string part, int id) => $"off/one/chara_anim_{Kind}/{part}_{Kind}_{id:D9}";

    public string GetEvents(int id) => $"off/one/chara_event_{Kind}/anim_event_{id:D9}";

    /// <summary>Chooses what all have in common.</summary>
    public void AddShared(AssetBundleFiles files)
    {
        Add(files, Controller);
        Add(files, SharedEvents);
    }

    /// <summary>Chooses what one character needs. There are no motions or events with the number 0.</summary>
    /// <param name="specials">Its special skills. Those without a name are passed over.</param>
    public void AddCharacter(
        AssetBundleFiles files, int modelId, int animId, int eventId, int spEventId = 0, params ReadOnlySpan<string> specials)
    {
        Add(files, GetModel(modelId));
        foreach (string part in animId > 0 ? motionParts : [])
        {
            Add(files, GetMotions(part, animId));
            AddSpecials(files, GetMotions(part, animId), specials);
        }

        if (eventId > 0)
            Add(files, GetEvents(eventId));
        if (spEventId > 0)
            AddSpecials(files, GetEvents(spEventId), specials);
    }

    private static void AddSpecials(AssetBundleFiles files, string name, ReadOnlySpan<string> specials)
    {
        foreach (string special in specials)
        {
            if (special.Length > 0)
                Add(files, $"{name}_{special}");
        }
    }

    private static void Add(AssetBundleFiles files, string bundle) => files.Add(bundle, true, true, true);
}
