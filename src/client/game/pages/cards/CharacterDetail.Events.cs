using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What the player can do here: mark a favourite, turn to the next card, and see the card's great moments again.</summary>
public partial class CharacterDetail
{
    private const int HighestLimitBreak = 6;

    public SceneObject? go_SwipeArrows;
    public ButtonEx? btn_ArrowRight;
    public ButtonEx? btn_ArrowLeft;
    public ButtonEx? btn_Favorite;
    public ImageEx? img_Favorite;

    /// <summary>Not a favourite, and one.</summary>
    public Sprite[] spriteFavoriteBtn = [];

    public void PrevList()
    {
        if (characterList.Count > 0)
            UpdateListIndex(currentListIndex > 0 ? currentListIndex - 1 : characterList.Count - 1);
    }

    public void NextList()
    {
        if (characterList.Count > 0)
            UpdateListIndex(currentListIndex < characterList.Count - 1 ? currentListIndex + 1 : 0);
    }

    /// <summary>Shows the card in that place of the list; nothing happens beyond its ends.</summary>
    public void UpdateListIndex(int index)
    {
        if ((uint)index >= (uint)characterList.Count)
            return;
        currentListIndex = index;
        shownCard.TurnTo(characterList.datas[index], isShowProfile);
        SetupDetail();
        UpdateCautionText();
        UpdateDisplay();
        UpdateArrowButtons();
    }

    /// <summary>They say where the list ends, though one can go round it.</summary>
    public void UpdateArrowButtons()
    {
        Show(go_SwipeArrows, characterList.Count > 1);
        Show(btn_ArrowLeft, currentListIndex > 0);
        Show(btn_ArrowRight, currentListIndex < characterList.Count - 1);
    }

    /// <summary>Tells the server what it does not know yet, then does what the event asks for.</summary>
    public void SvFavoriteRegistration(PageEvent ev)
    {
        string? name = ev.name;
        if (!favorite.HasChanged)
        {
            GoOn(name);
            return;
        }

        Busy();
        favorite.Tell(detail, !isBattleCard, Unbusy, () => GoOn(name));
    }

    public void SetFavorite(bool isFavorite)
    {
        if (img_Favorite != null && spriteFavoriteBtn is [var off, var on])
            img_Favorite.Sprite = isFavorite ? on : off;
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "CautionLatentAbility" or "AwakenSkillDisable":
                return true;
            case "RewardList":
                ev.id = detail.charaId;
                break;
            case "HowTo":
                PageManager.instance.OpenSystemPage("CommonHowTo", null, Utility.Text("detail_how_to", 1));
                return true;
            case "SwitchFav":
                if (shownCard.Owned.exists && favorite.Switch(detail, !isBattleCard))
                    favorite.Fold(() => SetFavorite(detail.is_favorite));
                return true;
            case "SwitchParam":
                SwitchParam();
                return true;
            case "SpSkillChange" when (uint)ev.id < (uint)skillItems.Length:
                skillItems[ev.id].isSkillChange ^= true;
                SetSkillItem(ev.id, skillItems[ev.id].SkillItem, true);
                return true;
            case "Direction":
                PageManager.instance.PlayGetCharacter(detail.cardId, false);
                break;
            case "MaxDirection":
                PageManager.instance.PlayCharacterLimitBreak(detail.cardId, HighestLimitBreak, true);
                break;
            case "ShowImage":
                ev.ints.Clear();
                ev.ints.AddArray(
                    [detail.imgId, IsLimitBreakArt ? 1 : 0,
                        isLimitBreakChange && CardUtility.IsShowSREffect(detail.rarity, detail.baseLimitBreakCount) ? 1 : 0]);
                break;
            case "SkillDetails" or "LatentDetails":
                AddSkillItem(ev);
                break;
            case "Next" or "Prev":
                SvFavoriteRegistration(ev);
                return true;
            case "BLOCKER" or "[CLOSE]" or "[BACK]":
                SvFavoriteRegistration(ev);
                break;
        }

        return base.OnEvent(ev);
    }

    /// <summary>A long press or a tap on a skill shows more about it, and the skill itself before everything else.</summary>
    private static void AddSkillItem(PageEvent ev)
    {
        bool isLatent = ev.name == "LatentDetails";
        if (ev.sender is not { } touched)
            return;
        Component? item = isLatent
            ? touched.GetInParents<CharacterLatentAbilityItem>(true) : touched.GetInParents<CharacterSkillItem>(true);
        if (item != null)
            ev.objects.AddArray([item.SceneObject, item.Transform]);
        if (isLatent)
            ev.ints.Add(1);
    }

    /// <summary>Turns the switch to its next look, then shows the card so.</summary>
    private void SwitchParam()
    {
        if (GetSwitch() is not { isPlaying: false } group)
            return;
        group.PlayTweens(() =>
        {
            if (isShowAwakenSkill)
                paramMode = paramMode == ParamMode.AwakenSkill ? ParamMode.None : paramMode + 1;
            else
                isMaxParam = !isMaxParam;
            Initialize();
        });
    }

    /// <summary>The movement from the present look of the switch to the next.</summary>
    private TweenGroup? GetSwitch() =>
        isShowAwakenSkill
            ? GetSwitchParams3(paramMode) : twn_SwitchParams is [var toNow, var toMax, ..] ? isMaxParam ? toNow : toMax : null;

    private TweenGroup? GetSwitchParams3(ParamMode mode) => twn_SwitchParams3 is not [var awakened, var none, var max, ..]
        ? null : mode switch
        {
            ParamMode.None => none,
            ParamMode.Max => max,
            _ => awakened,
        };

    private void GoOn(string? name)
    {
        if (name == "Next")
            NextList();
        else if (name == "Prev")
            PrevList();
    }
}
