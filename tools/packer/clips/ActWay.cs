using System.Collections.Generic;

namespace Paperlight.Packer;

/// <summary>What a state leads to, and when.</summary>
/// <param name="IsPatient">Whether the state has to be played to its end first.</param>
internal sealed record ActWay(string To, bool IsPatient, IReadOnlyList<ActCondition> Conditions, float Blend, int Line);
