using System;
using Engine;

namespace Quarn;

/// <summary>Lists of timed events, and the objects that they name.</summary>
public partial class ProceduralEventData : DataAsset
{
    /// <summary>The time of an event that fires when its list starts.</summary>
    public const float firstFrameTime = float.MinValue;

    /// <summary>The time of an event that fires when its list ends.</summary>
    public const float lastFrameTime = float.MaxValue;

    public ObjectData[] objectDatas = [];

    /// <summary>How events store a parameter of this type.</summary>
    public static SaveType GetSaveType(Type type)
    {
        if (type == typeof(int) || type == typeof(bool) || type.IsEnum)
            return SaveType.intType;
        if (type == typeof(float))
            return SaveType.floatType;
        if (type == typeof(string))
            return SaveType.stringType;
        return type.IsAssignableTo(typeof(EngineObject)) ? SaveType.objectType : SaveType.none;
    }

    /// <summary>Makes the lists ready for processors. It may run again.</summary>
    public virtual void Initialize()
    {
    }

    public virtual void InitializeProceduralInfos(ProceduralInfo[]? infos)
    {
        foreach (var info in infos ?? [])
        {
            info.Initialize();
            foreach (var each in info.eventInfos)
                each.Initialize();
        }
    }

    /// <summary>The object of that name, or null.</summary>
    public EngineObject? GetObject(string? name)
    {
        foreach (var data in objectDatas ?? [])
        {
            if (data.name == name)
                return data.obj;
        }

        return null;
    }

    public enum SaveType
    {
        none = -1,
        intType,
        floatType,
        stringType,
        objectType,
    }

    [Authored]
    public struct ObjectData
    {
        public string name;
        public EngineObject? obj;
    }

    /// <summary>A named list of events in the order of their times.</summary>
    [Authored]
    public class ProceduralInfo
    {
        public string name = "";
        public EventInfo[] eventInfos = [];

        public virtual void Initialize()
        {
        }
    }
}
