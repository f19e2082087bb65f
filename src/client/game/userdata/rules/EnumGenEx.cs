/*
 * Moves elements between their base and Ex forms by one fixed distance, which needs both ranges to
 * list their colours in the same order.
 */
namespace Paperlight;

/// <summary>Rules over the wire's enumerations.</summary>
public static partial class EnumGenEx
{
    private const int ExtraStep = ElementType.RedEx - ElementType.Red;

    public static bool IsEx(ElementType element) => element is >= ElementType.RedEx and <= ElementType.PurpleEx;

    public static ElementType ToBaseElement(ElementType element) => IsEx(element) ? element - ExtraStep : element;

    /// <summary>
    /// Elements outside Red to Purple, Ex ones included, come back unchanged.
    /// </summary>
    public static ElementType ToExElement(ElementType element) =>
        element is >= ElementType.Red and <= ElementType.Purple ? element + ExtraStep : element;
}
