using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// The queue through which templates are copied, a few each frame. Without a live manager every request is done at once.
/// </summary>
public sealed partial class InstantiateManager : SceneSingleton<InstantiateManager>
{
    /// <summary>What the requests of one frame may weigh together, with room for rounding.</summary>
    private const float FrameBudget = 1.000001f;

    private readonly List<RequestData> requestList = new();

    /// <summary>The weight of a request that names none.</summary>
    public static float defaultWeight { get; set; } = 0.5f;

    public static float weightCoef { get; set; } = 1f;

    /// <summary>The request whose callback is running: there the callback finds the copy.</summary>
    public static RequestData? current { get; private set; }

    /// <summary>Switched off: what is made here sleeps until its owner moves it elsewhere.</summary>
    public Transform inavtiveRoot { get; private set; } = null!;

    /// <summary>Whether anything waits in the queue.</summary>
    public bool isRequesting => requestList.Count > 0;

    /// <param name="master">The owner. When it, the template or the parent is gone by then, nothing is made and nobody called.</param>
    /// <param name="original">The template, or anything else that can be copied.</param>
    /// <param name="on_complete">Finds the copy in <see cref="current"/>.</param>
    /// <param name="parent">Without one the copy is made, asleep, under <see cref="inavtiveRoot"/>.</param>
    /// <param name="layer">For the copy and all below it; -1 leaves the layers of the template.</param>
    /// <param name="weight">The share of a frame that it takes; below 0 stands for <see cref="defaultWeight"/>.</param>
    /// <param name="is_immediate">Makes the copy inside this call.</param>
    public static void Request(
        EngineObject? master,
        EngineObject? original,
        Action? on_complete = null,
        Transform? parent = null,
        int layer = -1,
        float weight = -1f,
        bool is_immediate = false)
    {
        var request = RequestData.Get();
        request.master = master;
        request.originalObject = original;
        request.onComplete = on_complete;
        request.instantiatedParent = (object?)parent is null && isValid ? instance.inavtiveRoot : parent;
        request.instantiatedLayer = layer;
        request.weight = weight;
        if (!is_immediate && isValid && instance.IsActiveAndEnabled)
            instance.requestList.Add(request);
        else
            DoInstantiate(ref request!);
    }

    /// <summary>Makes the copy and gives the request back to its pool.</summary>
    public static void DoInstantiate(ref RequestData? request)
    {
        var running = current;
        try
        {
            if (request!.Perform() && request.onComplete is { } onComplete)
            {
                current = request;
                onComplete();
            }
        }
        finally
        {
            current = running;
            RequestData.Release(ref request);
        }
    }

    /// <summary>Drops what an owner has in the queue, of one template or of all. Gives the number.</summary>
    public int Cancel(EngineObject? master, EngineObject? original = null)
    {
        int cancelled = 0;
        for (int i = 0; master != null && i < requestList.Count; i++)
        {
            if (!requestList.datas[i].IsFor(master, original))
                continue;
            var request = requestList.PopAt(i--);
            RequestData.Release(ref request);
            cancelled++;
        }

        return cancelled;
    }

    /// <summary>Whether an owner still has a copy of this template to come.</summary>
    internal static bool IsRequested(EngineObject? master, EngineObject? original)
    {
        for (int i = 0; isValid && i < instance.requestList.Count; i++)
        {
            if (instance.requestList.datas[i].IsFor(master, original))
                return true;
        }

        return false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        var root = new SceneObject("InactiveRoot", Transform);
        root.SetActive(false);
        inavtiveRoot = root.Transform;
    }

    protected override void OnFrame()
    {
        float spent = 0f;
        while (requestList.Front is { } next)
        {
            // The first of a frame is always done, or one that is too heavy would hold up the queue for ever.
            bool isFirst = spent == 0f;
            spent += (next.weight < 0f ? defaultWeight : next.weight) * weightCoef;
            if (spent > FrameBudget && !isFirst)
                return;
            requestList.RemoveAt(0);
            DoInstantiate(ref next!);
        }
    }
}
