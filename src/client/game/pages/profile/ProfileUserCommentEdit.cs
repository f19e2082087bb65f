using System;

namespace Paperlight;

/// <summary>The player says something to whoever reads the profile.</summary>
public class ProfileUserCommentEdit : ProfileEditBase
{
    protected override string present => ProfileBase.GetComment(UserManager.instance.userComment);

    protected override bool Save(string text, Action again) => OfflineManager.instance.SaveUserComment(text, again);
}
