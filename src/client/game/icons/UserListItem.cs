using System;
using System.Globalization;
using Quarn;

namespace Paperlight;

/// <summary>A player in a list. Whoever fills the list says who it is each time the item is told to update.</summary>
public class UserListItem : DynamicListItemBase
{
    public ButtonEx? btn_Base;
    public TextEx? txt_PlayerNameText;
    public TextEx? txt_PlayerLvNum;
    public TextEx? txt_PlayerTotalPowerNum;
    public TemplateLinker? lnk_NickName;

    /// <summary>The player's cards, for pages that show them.</summary>
    public TemplateLinker? lnk_Deck;

    private LongDownableButton? btn_long;

    /// <summary>Called with the item and its entry.</summary>
    public Action<UserListItem, int>? onUpdateItem { get; set; }

    /// <summary>The player is gone, and so are the numbers.</summary>
    public bool isDeleteUser { get; private set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (btn_Base != null)
            btn_Base.clickEventID = index;
        if (btn_long != null)
            btn_long.longDownEventID = index;
        onUpdateItem?.Invoke(this, index);
        base.UpdateItem(index, x_index, y_index);
    }

    /// <summary>To be said before the numbers.</summary>
    public void SetDeleteUser(bool b) => isDeleteUser = b;

    public void SetUserInfo(int user_id, string name, int level)
    {
        TemplateParts.Write(txt_PlayerNameText, TextParser.AsTyped(name));
        Set(txt_PlayerLvNum, level, OutGameSettings.instance.accountSetting.deleteUserRank);
        SetUserId(user_id);
    }

    /// <summary>Lets a tap lead to the player's profile. The page knows by the entry whose it is.</summary>
    public void SetUserId(int user_id)
    {
        if (btn_Base != null)
            btn_Base.clickEventName = "ToProfile";
    }

    public void SetDeckPower(int power) =>
        Set(txt_PlayerTotalPowerNum, power, OutGameSettings.instance.accountSetting.deleteUserTotalPower);

    public void SetNickName(int user_title_id, int user_title_param)
    {
        if (TemplateParts.Take<UserTitleIcon>(lnk_NickName) is { } icon)
            icon.ShowTitle(user_title_id, user_title_param);
    }

    protected override void OnCreated()
    {
        btn_long = btn_Base as LongDownableButton;
        base.OnCreated();
    }

    private void Set(TextEx? text, int number, string gone) =>
        TemplateParts.Write(text, isDeleteUser ? gone : number.ToString(CultureInfo.InvariantCulture));
}
