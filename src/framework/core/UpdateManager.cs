using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Something that is no component and still has work in every frame.</summary>
public interface IUpdatable
{
    void _Update();
}

/// <summary>Calls once a frame whoever has registered.</summary>
public sealed class UpdateManager : SceneSingleton<UpdateManager>
{
    private readonly List<IUpdatable> updateList = new();

    public void Add(IUpdatable obj) => updateList.Add(obj);

    public void Remove(IUpdatable obj) => updateList.Remove(obj);

    protected override void OnFrame()
    {
        // Whoever comes during the pass has its first turn in the next one.
        int count = updateList.Count;
        for (int i = 0; i < count && i < updateList.Count; i++)
        {
            try
            {
                updateList.datas[i]._Update();
            }
            catch (Exception error)
            {
                Log.Exception(error, this);
            }
        }
    }
}
