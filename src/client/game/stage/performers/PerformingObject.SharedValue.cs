using System;
using System.Collections.Generic;
using Engine;

namespace Paperlight;

public abstract partial class PerformingObject
{
    /// <summary>
    /// A value of the main camera that several characters may change at once. It comes back when the last of them gives it back.
    /// </summary>
    private sealed class SharedValue(Func<Camera, float> read, Action<Camera, float> write)
    {
        private readonly HashSet<PerformingObject> owners = [];
        private float before;

        public void Set(PerformingObject owner, float value)
        {
            if (!RenderManager.isValid)
                return;
            var camera = RenderManager.instance.mainCamera;
            if (owners.Count == 0)
                before = read(camera);
            owners.Add(owner);
            write(camera, value);
        }

        public void Reset(PerformingObject owner)
        {
            if (owners.Remove(owner) && owners.Count == 0 && RenderManager.isValid)
                write(RenderManager.instance.mainCamera, before);
        }
    }
}
