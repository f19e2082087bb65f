namespace Quarn;

/// <summary>Stands in for the owner of events on time lines where something is only looked at.</summary>
public class TimeEventViewer : ProceduralEventViewer;
