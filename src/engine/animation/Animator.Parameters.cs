/*
 * Keeps an animator's parameters of every kind as floats in one array, in the order of the plan's
 * parameters. Reads and writes go through Prepare first, which may reset the values, then find the
 * index by hash. Advance hands the layers this same array, and a transition they take switches its
 * triggers off there.
 */
using System;

namespace Engine;

public sealed partial class Animator
{
    private ControllerPlan? plan;
    private float[] parameters = [];

    public float GetFloat(NameHash parameter) => IndexOf(parameter) is >= 0 and var index ? parameters[index] : 0f;

    /// <summary>
    /// Cuts toward zero: 2.9 gives 2.
    /// </summary>
    public int GetInt(NameHash parameter) => (int)GetFloat(parameter);

    public bool GetBool(NameHash parameter) => GetFloat(parameter) != 0f;

    /// <summary>Without such a parameter nothing happens.</summary>
    public void SetFloat(NameHash parameter, float value)
    {
        if (IndexOf(parameter) is >= 0 and var index)
            parameters[index] = value;
    }

    /// <summary>
    /// Beyond 16777216 a float skips whole numbers: 16777217 comes back as 16777216.
    /// </summary>
    public void SetInt(NameHash parameter, int value) => SetFloat(parameter, value);

    public void SetBool(NameHash parameter, bool value) => SetFloat(parameter, value ? 1f : 0f);

    /// <summary>Stays on until a transition has used it or it is reset.</summary>
    public void SetTrigger(NameHash parameter) => SetFloat(parameter, 1f);

    public void ResetTrigger(NameHash parameter) => SetFloat(parameter, 0f);

    /// <summary>
    /// Prepare may replace the array, so it must run before the array is indexed.
    /// </summary>
    private int IndexOf(NameHash parameter) => Prepare() ? plan!.FindParameter(parameter) : -1;

    private void ResetParameters()
    {
        // Prepare calls this again once it has a plan.
        if (plan is null)
            return;
        if (parameters.Length != plan.Parameters.Length)
            parameters = new float[plan.Parameters.Length];
        for (int i = 0; i < parameters.Length; i++)
            parameters[i] = plan.Parameters[i].Value;
    }
}
