/*
 * Edits the player's name: ProfileEditBase starts from present, and its change event calls Save.
 */
using System;

namespace Paperlight;

/// <summary>The player takes another name.</summary>
public class ProfileUserNameEdit : ProfileEditBase
{
    protected override string present => UserManager.instance.username;

    protected override bool Save(string text, Action again) => OfflineManager.instance.SaveUserName(text, again);
}
