/*
 * Copies the library's categories into a list of controllers, to be found by position or by name,
 * with null for a miss. The list stays empty when Iniatilize runs while the library isn't active.
 */
using System.Collections.Generic;
using Engine;

namespace DWAL;

/// <summary>The categories of the running library.</summary>
public class DwalCategoryList
{
    private readonly List<DwalCategoryController> controllers_ = new();

    public int Count => controllers_.Count;

    /// <summary>Adds every category that the library has now.</summary>
    public void Iniatilize()
    {
        if (!API.dwalIsActive())
        {
            Log.Error("DwalCategoryList.Initialize() Dwal is NOT active!");
            return;
        }

        foreach (var info in API.GetCategoryInfo())
            controllers_.Add(new DwalCategoryController(info));
    }

    /// <summary>
    /// The cast makes a negative index huge, so one comparison covers both ends: -1 becomes
    /// 4294967295.
    /// </summary>
    public DwalCategoryController? Item(int i) => (uint)i < (uint)Count ? controllers_[i] : null;

    public DwalCategoryController? Item(string name) => controllers_.Find(controller => controller.Name == name);
}
