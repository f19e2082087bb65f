using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>What is wrong with a template: one line for each fault, with its file, line and field.</summary>
public sealed class TemplateException : Exception
{
    public TemplateException(IReadOnlyList<string> faults)
        : base(string.Join('\n', faults))
    {
        Faults = faults;
    }

    public IReadOnlyList<string> Faults { get; }
}
