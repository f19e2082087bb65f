using Engine;

namespace Paperlight;

/// <summary>How the deck screen begins.</summary>
[Authored]
public class DeckBuildSettings
{
    public bool defaultStorySkip = true;
}
