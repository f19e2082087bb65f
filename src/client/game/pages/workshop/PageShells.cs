namespace Paperlight;

/// <summary>Cards and what players have, to be looked at. What is on it is up to its template, as with the other pages here.</summary>
public class CharaViewer : Page;

/// <summary>Sounds, to be listened to.</summary>
public class CriTest : Page;

/// <summary>What a run is made of.</summary>
public class RunGameViewer : Page;
