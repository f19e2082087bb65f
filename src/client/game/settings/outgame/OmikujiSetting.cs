/*
 * Holds a maximum of 9 lucky items and an index starting at 0.
 */
using Engine;

namespace Paperlight;

/// <summary>The paper fortunes.</summary>
[Authored]
public class OmikujiSetting
{
    public int luckyItemMax = 9;
    public int showLuckyItemIndex;
}
