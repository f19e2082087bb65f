using System;
using Engine;

namespace Quarn;

public sealed partial class InstantiateManager
{
    /// <summary>One copy to be made, and then the copy.</summary>
    public sealed class RequestData : PoolableObject<RequestData>
    {
        public EngineObject? master;
        public EngineObject? originalObject;
        public EngineObject? instantiatedObject;

        /// <summary>The copy, when it is a scene object.</summary>
        public SceneObject? instantiatedSceneObject;
        public int instantiatedLayer = -1;
        public Transform? instantiatedParent;
        public Action? onComplete;
        public float weight = -1f;

        public override void OnPool()
        {
            master = null;
            originalObject = null;
            instantiatedObject = null;
            instantiatedSceneObject = null;
            instantiatedLayer = -1;
            instantiatedParent = null;
            onComplete = null;
            weight = -1f;
        }

        /// <summary>Without a template any will do.</summary>
        internal bool IsFor(EngineObject? owner, EngineObject? original) =>
            ReferenceEquals(master, owner) && (original == null || ReferenceEquals(originalObject, original));

        /// <summary>False when the owner, the template or the place of the copy is gone.</summary>
        internal bool Perform()
        {
            bool hasPlace = instantiatedParent != null || (object?)instantiatedParent is null;
            if (master == null || originalObject == null || !hasPlace)
                return false;
            instantiatedObject = InstantiateUtility.Instantiate(originalObject, instantiatedParent);
            instantiatedSceneObject = instantiatedObject as SceneObject;
            if (instantiatedSceneObject != null && instantiatedLayer != -1)
                instantiatedSceneObject.SetLayerDeep(instantiatedLayer);
            return true;
        }
    }
}
