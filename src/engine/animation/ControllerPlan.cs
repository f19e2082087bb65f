/*
 * Turns the parameters of a controller into indices by name hash and builds a plan for each layer.
 * Transition plans keep these indices, so that conditions read an animator's values without a
 * search by name.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A controller with all names looked up, which its animators share.</summary>
internal sealed class ControllerPlan
{
    internal readonly AnimationParameter[] Parameters;
    internal readonly LayerPlan[] Layers;

    private readonly Dictionary<int, int> parameterIndices = new();

    internal ControllerPlan(AnimationController controller)
    {
        Parameters = controller.Parameters;
        for (int i = 0; i < Parameters.Length; i++)
            parameterIndices[StableHash.Of(Parameters[i].Name)] = i;
        // Comes after the indices are filled, since the layers look up parameters through this
        // half-built object.
        Layers = Array.ConvertAll(controller.Layers, layer => new LayerPlan(layer, this, controller.Name));
    }

    internal int FindParameter(NameHash name) => parameterIndices.GetValueOrDefault(name.Value, -1);
}
