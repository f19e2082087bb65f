namespace Quarn;

/// <summary>Fits itself anew when notches and bars of the device hide another part of the screen.</summary>
public interface ISafeAreaHandler
{
    void OnSafeAreaChanged();
}
