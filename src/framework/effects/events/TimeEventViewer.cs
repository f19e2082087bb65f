namespace Quarn;

/// <summary>The same for events on time lines.</summary>
public class TimeEventViewer : ProceduralEventViewer;
