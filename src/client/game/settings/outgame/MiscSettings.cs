using Engine;
using Quarn.Collections;

namespace Paperlight;

/// <summary>What belongs to no other group.</summary>
[Authored]
public class MiscSettings
{
    public List<AliasName> AliasNames = new();

    /// <summary>Another name under which a character is found.</summary>
    [Authored]
    public class AliasName
    {
        public string alias = "";
        public string name = "";
    }
}
