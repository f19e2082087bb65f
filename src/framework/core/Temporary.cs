using System;
using System.Text;

namespace Quarn;

/// <summary>Things to work with inside one call, so that steady frames allocate nothing.</summary>
public static class Temporary
{
    public static StringBuilder GetStringBuilder() => ObjectPool<StringBuilder>.Get();

    /// <summary>Empties the builder and takes it back; the caller's reference becomes null.</summary>
    public static void ReleaseStringBuilder(ref StringBuilder? builder)
    {
        builder?.Clear();
        ObjectPool<StringBuilder>.Release(ref builder);
    }

    /// <summary>Lends an empty list until the result is disposed of.</summary>
    public static Loan<T> Borrow<T>(out System.Collections.Generic.List<T> list)
    {
        list = ObjectPool<System.Collections.Generic.List<T>>.Get();
        return new Loan<T>(list);
    }

    public readonly ref struct Loan<T> : IDisposable
    {
        private readonly System.Collections.Generic.List<T>? list;

        internal Loan(System.Collections.Generic.List<T> list)
        {
            this.list = list;
        }

        public void Dispose()
        {
            var returned = list;
            returned?.Clear();
            ObjectPool<System.Collections.Generic.List<T>>.Release(ref returned);
        }
    }
}
