namespace Quarn;

/// <summary>Something that can be kept waiting. Each <see cref="Busy"/> is answered by one <see cref="Unbusy"/>.</summary>
public interface IWork
{
    void Busy();

    void Unbusy();
}
