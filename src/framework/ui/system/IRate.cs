namespace Quarn;

/// <summary>An effect that can be there in part, from 0 to 1.</summary>
public interface IRate
{
    void SetRate(float rate);

    float GetRate();

    /// <summary>Begins anew after something that it works on was replaced.</summary>
    void Refresh();
}
