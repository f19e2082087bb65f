using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Quarn;

public sealed partial class AssetLoadManager
{
    /// <summary>Seconds, in real time, before something is tried again.</summary>
    internal const float RetryWait = 0.1f;

    /// <summary>Bundles that are being opened beside the frames.</summary>
    private static readonly List<Operation> createRequestList = new();

    /// <summary>What runs now and may still fail: nobody is asked about a failure before it has ended.</summary>
    internal int errorCount;

    /// <summary>Asked about a bundle that no manifest lists; true when that is nothing to trouble the player with.</summary>
    public event Func<AssetPath, bool>? onNotFoundInManifest;

    /// <summary>
    /// Asked whether a load that has failed is to be tried again. The answer may come later; after a "no" it can still be changed
    /// to a "yes". Without anybody to ask the load just fails.
    /// </summary>
    public event Action<Action<bool>, AssetPath, ErrorType, string>? onError;

    /// <summary>Told of a file that came with the application, but is missing or damaged, when its owner goes on without it.</summary>
    public event Action? onDamageIgnored;

    /// <summary>Whether the player is being asked; new loads wait for the answer.</summary>
    public bool errorBlock { get; private set; }

    /// <summary>Gives bundles that are being opened some time to end, then closes all.</summary>
    public static IEnumerator UnloadAllAssetBundles(float wait_max_second)
    {
        double start = Time.UnscaledNow;
        while (createRequestList.Count > 0 && Time.UnscaledNow - start <= wait_max_second)
        {
            createRequestList.RemoveAll(static opening => opening.IsOver);
            if (createRequestList.Count > 0)
                yield return null;
        }

        createRequestList.Clear();
        Bundle.CloseAll();
    }

    /// <summary>Asks about one failure at a time, and ends with the answer "yes".</summary>
    internal IEnumerator OnErrorWait(AssetLoadObject? load_obj, AssetPath asset_path, ErrorType type, string error_text, Action retry)
    {
        while (errorBlock)
            yield return null;
        if (onError is not { } ask)
            yield break;
        errorBlock = true;
        try
        {
            while (errorCount > 0)
                yield return null;
            bool isRetry = false;
            current = load_obj;
            ask(answer => isRetry = answer, asset_path, type, error_text);
            while (!isRetry)
                yield return null;
            yield return Wait.RealSeconds(RetryWait);
            retry();
        }
        finally
        {
            current = null;
            errorBlock = false;
        }
    }

    /// <summary>Remembers a bundle that is being opened until that is over, also when its load ends before.</summary>
    internal static Operation AddOpening(Operation opening)
    {
        createRequestList.RemoveAll(static other => other.IsOver);
        createRequestList.Add(opening);
        return opening;
    }

    internal void TellOfIgnoredDamage() => onDamageIgnored?.Invoke();

    internal bool IsExpectedToBeMissing(in AssetPath path) => onNotFoundInManifest?.Invoke(path) == true;
}
