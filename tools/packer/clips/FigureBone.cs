using System.Numerics;

namespace Paperlight.Packer;

/// <summary>A bone of one figure.</summary>
/// <param name="Place">At rest. The figure looks forward, so that its right is the left of whoever sees its face.</param>
internal sealed record FigureBone(string Name, string? Parent, Vector3 Place);
