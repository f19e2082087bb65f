using Quarn.Collections;

namespace Quarn;

/// <summary>The names of the pages that led to the present one, the oldest first.</summary>
public class PageHistory
{
    private readonly List<string> list = new(8);

    public int count => list.Count;

    public string? last => list.Back;

    public string Get(int index) => (uint)index < (uint)list.Count ? list.datas[index] : "";

    public List<string> GetList() => list;

    /// <summary>A page that is there already becomes the newest: what came after it is forgotten.</summary>
    public void Push(string name)
    {
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (list.datas[i] != name)
                continue;
            list.RemoveRange(i + 1);
            return;
        }

        list.Add(name);
    }

    public string? Pop() => list.PopBack();

    public void Clear() => list.Clear();

    /// <summary>Forgets the newest <paramref name="n"/> pages.</summary>
    public void ApplyBack(int n)
    {
        for (; n > 0; n--)
            list.PopBack();
    }
}
