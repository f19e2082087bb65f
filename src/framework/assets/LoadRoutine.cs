using System;
using System.Collections;
using Engine;

namespace Quarn;

/// <summary>
/// What all loads have in common: they are counted, may fail, and may then be tried again. However one ends, its counts come out even.
/// </summary>
internal abstract partial class LoadRoutine(AssetLoadManager manager, AssetPath path, AssetLoadFlag flags)
{
    protected readonly AssetLoadManager manager = manager;
    protected readonly AssetPath path = path;
    protected AssetLoadFlag flags = flags;
    protected AssetLoadInfo.Info? info;
    protected int uniqID;
    protected AssetLoadManager.ErrorType error;

    /// <summary>It has failed and begins anew.</summary>
    protected bool isRetry;

    private string errorText = "";

    /// <summary>What its owner holds; none for a manifest.</summary>
    protected virtual AssetLoadObject? Handle => null;

    /// <summary>Whether somebody still waits for the result.</summary>
    protected virtual bool IsWanted => true;

    public IEnumerator Run()
    {
        // What fails to load along with something else has been told of.
        bool isOptional = Has(AssetLoadFlag.IgnoreError);
        OnBegun();
        try
        {
            do
            {
                while (manager.errorBlock && !Has(AssetLoadFlag.Preferential))
                    yield return null;
                BeginRun();
                yield return Load();
                if (error != AssetLoadManager.ErrorType.None)
                    DebugLog.LogWarning(null, AssetLoadManager.logTag, "{0} failed: {1} {2}", path, error, errorText);
                OnLoaded();
                if (MustAsk)
                    yield return manager.OnErrorWait(Handle, path, error, errorText, () => isRetry = true);
                else if (isOptional && !isRetry && error == AssetLoadManager.ErrorType.LoadLocalAsset)
                    manager.TellOfIgnoredDamage();
                if (!isRetry)
                    yield return Report();
                EndRun();
            }
            while (isRetry);
        }
        finally
        {
            try
            {
                OnEnded();
            }
            finally
            {
                EndRun();
            }
        }
    }

    protected bool Has(AssetLoadFlag flag) => (flags & flag) != 0;

    protected abstract IEnumerator Load();

    /// <summary>Tells whoever waits for it how it has ended.</summary>
    protected virtual IEnumerator Report()
    {
        yield break;
    }

    /// <summary>Once, however often it is tried.</summary>
    protected virtual void OnBegun()
    {
    }

    protected virtual void OnRunBegun()
    {
    }

    /// <summary>Lets go of what was needed only to load.</summary>
    protected virtual void OnLoaded()
    {
    }

    protected virtual void OnRunEnded()
    {
    }

    protected virtual void OnEnded()
    {
    }

    protected void Fail(AssetLoadManager.ErrorType type, string text = "")
    {
        error = type;
        errorText = text;
    }

    /// <summary>Waits for work beside the frames, which may have to be the only one of its time.</summary>
    protected IEnumerator WaitFor(bool isAsync, Func<Operation> begin)
    {
        bool isAlone = isAsync && AssetLoadManager.enableSingleAsync;
        while (isAlone && manager.isAsync)
            yield return null;
        manager.isAsync |= isAlone;
        try
        {
            yield return begin();
        }
        finally
        {
            manager.isAsync &= !isAlone;
        }
    }

    // What the question itself needs must not wait for its answer.
    private bool MustAsk =>
        error != AssetLoadManager.ErrorType.None && !isRetry && IsWanted && !Has(AssetLoadFlag.IgnoreError)
        && !(manager.errorBlock && Has(AssetLoadFlag.Preferential));

    private void BeginRun()
    {
        Fail(AssetLoadManager.ErrorType.None);
        isRetry = false;
        uniqID = ++manager.uniqID;
        info = manager.loadInfo.GetInfo();
        manager.loadingCount++;
        OnRunBegun();
    }

    private void EndRun()
    {
        if (info is null)
            return;
        try
        {
            OnRunEnded();
        }
        finally
        {
            manager.loadInfo.ReleaseInfo(ref info, isRetry);
            manager.loadingCount--;
        }
    }
}
