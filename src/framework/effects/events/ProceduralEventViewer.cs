using Engine;

namespace Quarn;

/// <summary>Stands in for the owner of events where something is only looked at.</summary>
public class ProceduralEventViewer : Component, IProceduralEventProcessor
{
    public virtual void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo event_info)
    {
    }
}
