using System;
using Quarn;

namespace Paperlight;

/// <summary>
/// What a download asks of the managers of features, under the names of their own operations. Several may answer; nobody has to.
/// </summary>
public static class DownloadHooks
{
    /// <summary>The deck manager's: the battle card, or the assist card, in a slot of the selected deck; 0 for none.</summary>
    public static Func<bool, int, int>? GetSelectedDeckCardID { get; set; }

    /// <summary>Add what a card looks and sounds like to the choice.</summary>
    public static Action<AssetBundleFiles, BattleCardContainer.Item>? CheckAddFilesBattleCard { get; set; }

    /// <inheritdoc cref="CheckAddFilesBattleCard"/>
    public static Action<AssetBundleFiles, AssistCardContainer.Item>? CheckAddFilesAssistCard { get; set; }
}
