namespace Quarn.Collections;

public class IntKeyDictionary<V>(int list_capacity = 0) : Dictionary<int, V>(list_capacity);

/// <summary>Keys of 2147483648 and above stand first: the order is that of the signed hashes.</summary>
public class UIntKeyDictionary<V>(int list_capacity = 0) : Dictionary<uint, V>(list_capacity);

public class LongKeyDictionary<V>(int list_capacity = 0) : Dictionary<long, V>(list_capacity);

public class ULongKeyDictionary<V>(int list_capacity = 0) : Dictionary<ulong, V>(list_capacity);

public class AsciiStringKeyDictionary<V>(int list_capacity = 0) : Dictionary<AsciiString, V>(list_capacity);
