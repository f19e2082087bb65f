using System;
using Engine;

namespace Paperlight;

/// <summary>What authors have to say about an object.</summary>
public class CommentComponent : Component
{
    public CommentComponentParam[] list = [];
}

/// <summary>One comment.</summary>
[Authored]
public class CommentComponentParam
{
    // Under these names the fields are stored.
    public const string ID = "id";
    public const string USER = "user";
    public const string COMMENT = "comment";
    public const string DATETIME = "dateTime";
    public const string UPDATETIME = "updateTime";
    public const string COLOR = "color";

    public string id = "";
    public string user = "";
    public string comment = "";
    public string dateTime = "";
    public string updateTime = "";
    public Color color = Color.White;

    /// <summary>Under which a user keeps whether the comment is being edited.</summary>
    public static string GetEditKey(string _id) => $"{Environment.UserName}_{_id}_Edit";

    /// <summary>Under which a user keeps whether the comment is open.</summary>
    public static string GetOpenKey(string _id) => $"{Environment.UserName}_{_id}_Open";
}
