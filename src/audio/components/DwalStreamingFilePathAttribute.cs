using System;

namespace DWAL;

/// <summary>Tells authoring tools that a text is the path of a bank.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DwalStreamingFilePathAttribute : Attribute;
