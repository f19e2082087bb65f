/*
 * Turns the bytes of a packed template into a tree of objects or a data asset. Read checks the
 * mark, loads the tables of texts and assets, and then goes to ReadTree or ReadData. ReadObject
 * builds objects and components and lists them in the order of the bytes; ReadFields then fills
 * the components in that same order through AuthoredClass. All methods share one position in the
 * bytes, so a value that nobody wants must still be read past. A reader serves for one template,
 * since its lists are only added to.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;
using System.Reflection;
using System.Text;

namespace Engine;

/// <summary>Reads one packed template: first the whole tree, then the fields, whose links need it.</summary>
internal sealed class PackedReader
{
    // Deeper than anything that is written by hand, and little enough for whatever walks through it later.
    private const int DeepestValue = 64;
    private const int DeepestObject = 256;

    // Longer lists grow while they are read, since damaged ones may claim any length.
    private const int FirstCapacity = 64;

    private readonly string name;
    private readonly byte[] bytes;
    private readonly Func<AssetLink, EngineObject?> findAsset;
    /// <summary>
    /// In the order of the bytes, each parent before its children; links name an object by its
    /// index here.
    /// </summary>
    private readonly List<SceneObject> objects = new();
    /// <summary>
    /// Those of all objects in the order of the bytes, with null for a class that could not be
    /// made, so that its fields are still read past.
    /// </summary>
    private readonly List<Component?> components = new();
    private string[] texts = [];
    private string[] assets = [];
    /// <summary>
    /// The next unread byte. Reading in another order than the bytes were written in shifts
    /// everything that follows.
    /// </summary>
    private int at;
    /// <summary>
    /// How many lists and records are open around the current value; objects count their own depth
    /// in a parameter.
    /// </summary>
    private int depth;

    internal PackedReader(string name, byte[] bytes, Func<AssetLink, EngineObject?> findAsset)
    {
        this.name = name;
        this.bytes = bytes;
        this.findAsset = findAsset;
    }

    internal EngineObject Read()
    {
        if (bytes.Length < 4 || BitConverter.ToUInt32(bytes) != TemplateWriter.Mark)
            throw new InvalidDataException($"{name} is no template, or one of another version.");
        at = 4;
        // The texts come first because the asset paths, class names and field names after them are
        // indexes into this table.
        texts = new string[ReadCount()];
        for (int i = 0; i < texts.Length; i++)
            texts[i] = ReadLiteral();
        assets = new string[ReadCount()];
        for (int i = 0; i < assets.Length; i++)
            assets[i] = ReadText();

        // An empty class name stands for a tree of objects, any other for a data asset of that
        // class.
        string className = ReadText();
        return className.Length == 0 ? ReadTree() : ReadData(className);
    }

    private SceneObject ReadTree()
    {
        var root = ReadObject(null, 1);
        // Only now does each object that a link may name exist, also one further down the tree
        // than the link itself.
        foreach (var component in components)
            ReadFields(component, component?.GetType());
        return root;
    }

    private DataAsset ReadData(string className)
    {
        var data = TypeRegistry.CreateDataAsset(className);
        data.Name = name;
        ReadFields(data, data.GetType());
        // Comes after the fields, so that the asset begins with its values in place.
        data.Begin();
        return data;
    }

    private SceneObject ReadObject(SceneObject? parent, int depth)
    {
        // The root is at 1, so 256 levels pass and the next one throws.
        if (depth > DeepestObject)
            throw new FormatException("Objects lie too deep in one another.");
        string objectName = ReadText();
        bool isActive = ReadByte() != 0;
        int layer = ReadNumber();
        bool isRect = ReadByte() != 0;
        var made = SceneObject.CreateLoose(objectName, isRect);
        made.Layer = layer;
        made.Prepare(isActive, parent);
        if (parent is not null)
            parent.Transform.Adopt(made.Transform);
        objects.Add(made);
        ReadPlace(made.Transform);

        int count = ReadCount();
        for (int i = 0; i < count; i++)
        {
            var component = CreateComponent(ReadText());
            // Added even when null, since the fields of the missing component still lie in the
            // bytes.
            components.Add(component);
            if (component is null)
                continue;
            if (!isRect && component.GetType().IsDefined(typeof(UsesRectAttribute), true))
                throw new FormatException($"{component.GetType().Name} needs a rectangle.");
            made.Hold(component);
        }

        count = ReadCount();
        for (int i = 0; i < count; i++)
            ReadObject(made, depth + 1);
        return made;
    }

    /// <summary>A class that is gone since the template was packed costs the component, not the whole template.</summary>
    private Component? CreateComponent(string className)
    {
        try
        {
            return TypeRegistry.CreateComponent(className);
        }
        catch (InvalidOperationException error)
        {
            Log.Error($"{name}: {error.Message}");
            return null;
        }
    }

    private void ReadPlace(Transform transform)
    {
        // Position, rotation and scale are there for each transform; four more pairs follow only
        // for a rectangle. Arguments are evaluated from left to right, so their order is that of
        // the bytes.
        var position = ReadVector3();
        transform.LocalRotation = new Quaternion(ReadVector3(), ReadFloat());
        transform.LocalScale = ReadVector3();
        if (transform is RectTransform rect)
            rect.SetPlace(ReadVector2(), ReadVector2(), ReadVector2(), position, ReadVector2());
        else
            transform.LocalPosition = position;
    }

    private void ReadFields(object? owner, Type? type)
    {
        int count = ReadCount();
        var known = type is null ? null : AuthoredClass.Of(type);
        for (int i = 0; i < count; i++)
        {
            string fieldName = ReadText();
            var field = known?.Find(fieldName);
            // The value is read even without a field or an owner, to get to the next name. Only a
            // record gets the held value, as it may leave fields out.
            var value = ReadValue(field?.Type, field is { Kind: AuthoredKind.Record } && owner is not null ? field.Get(owner) : null);
            if (field is null && known is not null)
                Log.Warning($"{name}: {known.Type.Name}.{fieldName} no longer exists.");
            else if (field is not null && owner is not null && (value is not null || !field.Type.IsValueType))
                Set(field, owner, value);
        }
    }

    private void Set(AuthoredField field, object owner, object? value)
    {
        try
        {
            field.Set(owner, value);
        }
        catch (TargetInvocationException error)
        {
            Log.Error($"{name}: {owner.GetType().Name}.{field.Name} could not be set: {error.InnerException}");
        }
    }

    /// <summary>
    /// Reads a value for a field of this type, or past it when there is none. What a record leaves out stays as it is in the one
    /// that the field holds.
    /// </summary>
    private object? ReadValue(Type? type, object? held = null)
    {
        object? value = ReadTagged(type, held);
        // Only a link may lead nowhere: whoever has a text, list or record relies on it.
        if (value is null && type is { IsValueType: false } && AuthoredKinds.Of(type) != AuthoredKind.Reference)
            throw new FormatException($"A {type.Name} is missing.");
        return value;
    }

    private object? ReadTagged(Type? type, object? held)
    {
        var tag = (ValueTag)ReadByte();
        switch (tag)
        {
            case ValueTag.Null: return null;
            case ValueTag.False: return false;
            case ValueTag.True: return true;
            case ValueTag.Integer: return ToType(ReadInteger(), type);
            case ValueTag.Float: return ReadFloat();
            case ValueTag.Double: return BitConverter.Int64BitsToDouble(BitConverter.ToInt64(Take(8)));
            case ValueTag.Text: return ReadText();
            case ValueTag.Floats: return ReadFloats(type);
            case ValueTag.Link: return ReadLink(type);
            case ValueTag.Asset: return ReadAsset(type);
            // Checked before going deeper: 64 nested lists and records pass, the 65th throws.
            case ValueTag.List or ValueTag.Record when depth == DeepestValue:
                throw new FormatException(
                "Values lie too deep in one another.");
            case ValueTag.List or ValueTag.Record:
                depth++;
                object? value = tag == ValueTag.List ? ReadList(type) : ReadRecord(type, held);
                depth--;
                return value;
            default: throw new FormatException($"There is no value of kind {tag}.");
        }
    }

    /// <summary>
    /// Without a type the number stays a long. A nullable type is replaced by what it holds, since
    /// the conversion cannot make a nullable. A number out of range throws, such as 300 for a byte.
    /// </summary>
    private static object ToType(long number, Type? type)
    {
        type = type is null ? typeof(long) : Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum)
            return Enum.ToObject(type, number);
        // The lowest byte comes first: 0x04030201 gives the arguments 1, 2, 3 and 4.
        if (type == typeof(Color32))
            return new Color32((byte)number, (byte)(number >> 8), (byte)(number >> 16), (byte)(number >> 24));
        // Large unsigned numbers arrive as negative ones with the same bits: -1 becomes the
        // largest ulong.
        return type == typeof(ulong) ? unchecked((ulong)number) : ((IConvertible)number).ToType(type, CultureInfo.InvariantCulture);
    }

    private object? ReadFloats(Type? type)
    {
        var numbers = new float[ReadByte()];
        for (int i = 0; i < numbers.Length; i++)
            numbers[i] = ReadFloat();
        // Gives null for a type that is not made of floats alone, and a field of such a structure
        // then keeps its value.
        return type is null ? null : FloatValues.Make(Nullable.GetUnderlyingType(type) ?? type, numbers);
    }

    private EngineObject? ReadLink(Type? type)
    {
        var target = objects[ReadNumber()];
        int component = ReadNumber();
        // Found by its type, since components before it may be missing.
        return component == 0 || type is null ? target : FindComponent(target, type);
    }

    /// <summary>
    /// The first component that fits wins, in the order in which the object holds them.
    /// </summary>
    private static EngineObject? FindComponent(SceneObject target, Type type)
    {
        foreach (var component in target.Components)
        {
            if (component.GetType().IsAssignableTo(type))
                return component;
        }

        return null;
    }

    private EngineObject? ReadAsset(Type? type)
    {
        string path = assets[ReadNumber()];
        if (type is null)
            return null;
        // A component is no asset of its own, so its template is loaded and then searched for the
        // type.
        bool isComponent = type.IsAssignableTo(typeof(Component));
        var found = findAsset(new AssetLink(path, isComponent ? typeof(SceneObject) : type));
        if (isComponent && found is SceneObject template)
            found = FindComponent(template, type);
        if (found is not null && found.GetType().IsAssignableTo(type))
            return found;
        Log.Error($"{name}: the {type.Name} {path} is missing.");
        return null;
    }

    private object? ReadList(Type? type)
    {
        int count = ReadCount();
        var element = type is null ? null : AuthoredKinds.ElementOf(type);
        var values = new List<object?>(Math.Min(count, FirstCapacity));
        for (int i = 0; i < count; i++)
            values.Add(ReadValue(element));
        // Only after the loop, since the elements must be read past even when there is nothing to
        // put them in.
        if (type is null || element is null)
            return null;
        if (type.IsArray)
        {
            var array = Array.CreateInstance(element, count);
            for (int i = 0; i < count; i++)
                array.SetValue(values[i], i);
            return array;
        }

        object list = TypeRegistry.Create(type);
        if (list is IList simple)
        {
            foreach (var value in values)
                simple.Add(value);
            return list;
        }

        // For collections that are no IList, such as a HashSet; ElementOf has already made sure of
        // this Add.
        var add = type.GetMethod("Add", [element])!;
        foreach (var value in values)
            add.Invoke(list, [value]);
        return list;
    }

    private object? ReadRecord(Type? type, object? held)
    {
        string className = ReadText();
        // A class name is written only where the record's class differs from the field's type; an
        // empty one means that type itself.
        var meant = className.Length == 0 || type is null ? type : TypeRegistry.Find(className, type);
        object? record = meant is null ? null : MakeRecord(Nullable.GetUnderlyingType(meant) ?? meant, held);
        ReadFields(record, record?.GetType());
        return record;
    }

    private static object MakeRecord(Type type, object? held)
    {
        if (held?.GetType() != type)
            return TypeRegistry.Create(type);
        // The one that is held may be shared; that of a structure is a copy already.
        if (type.IsValueType)
            return held;
        // A new record takes over the held values first, so fields that the template leaves out
        // keep them and the shared record stays unchanged.
        object record = TypeRegistry.Create(type);
        AuthoredClass.Of(type).Copy(held, record);
        return record;
    }

    private byte ReadByte() => bytes[at++];

    private int ReadNumber() => checked((int)ReadInteger());

    /// <summary>A number of things of at least one byte each, so that damaged bytes cannot ask for endless memory.</summary>
    private int ReadCount()
    {
        int count = ReadNumber();
        // With 100 bytes and the position at 20, a count of 80 passes and 81 throws.
        return count >= 0 && count <= bytes.Length - at ? count : throw new FormatException("A count is too large.");
    }

    /// <summary>
    /// Seven bits a byte, lowest first; a set high bit says that more follow. 0xAC 0x02 gives 44 +
    /// (2 &lt;&lt; 7) = 300.
    /// </summary>
    private long ReadInteger()
    {
        ulong number = 0;
        for (int shift = 0; ; shift += 7)
        {
            byte part = bytes[at++];
            number |= (ulong)(part & 0x7f) << shift;
            if (part < 0x80)
                return (long)number;
            if (shift > 63)
                throw new FormatException("A number is too long.");
        }
    }

    private float ReadFloat() => BitConverter.ToSingle(Take(4));

    private Vector2 ReadVector2() => new(ReadFloat(), ReadFloat());

    private Vector3 ReadVector3() => new(ReadFloat(), ReadFloat(), ReadFloat());

    private string ReadText() => texts[ReadNumber()];

    private string ReadLiteral() => Encoding.UTF8.GetString(Take(ReadCount()));

    /// <summary>
    /// Gives a view into the bytes without copying them; asking for more than is left throws before
    /// the position moves.
    /// </summary>
    private ReadOnlySpan<byte> Take(int count)
    {
        var taken = bytes.AsSpan(at, count);
        at += count;
        return taken;
    }
}
