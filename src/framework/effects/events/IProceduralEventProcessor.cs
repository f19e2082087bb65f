namespace Quarn;

/// <summary>Carries out timed events.</summary>
public interface IProceduralEventProcessor
{
    void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo event_info);
}
