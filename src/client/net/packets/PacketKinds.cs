namespace Paperlight;

public enum PacketType
{
    Notice,
    BroadcastCl,
    BroadcastSv,
    BroadcastClAll,
    BroadcastSvAll,
    Request,
    Response,
}

/// <summary>Each handler keeps one queue a line.</summary>
public enum PacketLine
{
    /// <summary>A packet that is not consumed yet does not hold back the others.</summary>
    Immediate,
    Room,
    Battle,
    Talk,
}

public enum PacketAttr
{
    Normal,

    /// <summary>Consumers of its queue are told to hurry until it is consumed.</summary>
    Hurry,

    /// <summary>Goes past the queue of its line.</summary>
    Instant,

    /// <summary>Is handled while it is received.</summary>
    Force,
}

public enum PacketOwnerType
{
    Server,
    Game,
    User,
    Object,
    SizeofPacketOwnerType,
}

public enum RoomSvType
{
    None,
    Action,
    Lobby,
    Arena,
}
