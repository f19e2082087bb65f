using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Says on a page with several buttons which one Enter and Space press: the first of these that can be tapped. A dialog with a single
/// button needs no word.
/// </summary>
public class MainButtons : Component
{
    public ButtonEx[] buttons = [];
}
