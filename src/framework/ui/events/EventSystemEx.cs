using Engine;

namespace Quarn;

/// <summary>The event system of the user interface.</summary>
public class EventSystemEx : EventSystem
{
    /// <summary>Forgets every finger that is down, without a click.</summary>
    public void ClearInputDatas() => ForgetPointers();
}
