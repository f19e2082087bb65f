/*
 * Compares neighbouring children each frame and, only when a pair is out of order, rewrites the
 * sibling indices by descending local Z.
 */
using Engine;

namespace Paperlight;

/// <summary>Draws its children by their depth, the farthest first.</summary>
public class UISorter : Component
{
    /// <summary>
    /// Swapped operands make the order descending: 5, 2, -1.
    /// </summary>
    private static readonly System.Collections.Generic.Comparer<Transform> farthestFirst =
        System.Collections.Generic.Comparer<Transform>.Create(static (a, b) => b.LocalPosition.Z.CompareTo(a.LocalPosition.Z));

    private readonly Lenient.List<Transform> children = new();

    protected override void OnFrame()
    {
        if (IsSorted())
            return;
        children.Clear();
        // Copied first, since setting a SiblingIndex shifts the children being read.
        for (int i = 0; i < Transform.ChildCount; i++)
            children.Add(Transform.GetChild(i));
        children.Sort(farthestFirst);
        for (int i = 0; i < children.Count; i++)
            children.datas[i].SiblingIndex = i;
        children.Clear();
    }

    private bool IsSorted()
    {
        for (int i = 1; i < Transform.ChildCount; i++)
        {
            // Equal depths count as sorted, so ties cause no new sort.
            if (farthestFirst.Compare(Transform.GetChild(i - 1), Transform.GetChild(i)) > 0)
                return false;
        }

        return true;
    }
}
