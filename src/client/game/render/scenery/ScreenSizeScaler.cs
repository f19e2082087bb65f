using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Enlarges an object so far that it covers the screen, whatever its shape, as it covers the usual one.</summary>
public class ScreenSizeScaler : Component
{
    protected override void OnCreated()
    {
        float usual = UIUtility.screenSize.X / UIUtility.screenSize.Y;
        float aspect = (float)Screen.Width / Screen.Height;
        float factor = float.Max(aspect / usual, usual / aspect);
        Transform.LocalScale *= new Vector3(factor, factor, 1f);
    }
}
