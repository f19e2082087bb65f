namespace Paperlight;

/// <summary>Links that open the game. A desktop has none.</summary>
public static class UniversalLinksUtility
{
    public static string? GetLocalUniversalLink() => null;

    public static void ClearLocalUniversalLink()
    {
    }
}
