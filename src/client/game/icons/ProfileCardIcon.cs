using System;
using System.Numerics;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The card that stands for a player, in the frame of the player's class, with a star for each trial that was passed.</summary>
public class ProfileCardIcon : Component
{
    private const int StageLength = 7;
    private const int TrialBits = 0b0111111;
    private const int SecretBit = 0b1000000;
    private const int SecretSlot = 6;

    public SplitAlphaImage? img_Icon;
    public SplitAlphaImage? img_Frame;

    /// <summary>Stands there in place of a card.</summary>
    public SceneObject? go_None;

    /// <summary>The stars of those who have found no secret trial; the other row has a place for it.</summary>
    public SceneObject? go_Layout6;

    public SceneObject? go_Layout7;
    public StarIcon[] go_Layout6Icons = [];
    public StarIcon[] go_Layout7Icons = [];

    public int cardID { get; set; }

    public ArenaClassClass arenaClass { get; set; }

    /// <summary>The card's picture is in its place.</summary>
    public Action? onLoadCardIcon { get; set; }

    /// <summary>Seven bits for each of two stages, the last of them for the secret trial. Below 0 nothing is told of trials.</summary>
    public int trialFlag { get; private set; }

    private AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Shows this player.</summary>
    public void Initialize()
    {
        if (!UserManager.isValid)
            return;
        var user = UserManager.instance;
        var profile = user.userProfile;
        Initialize(
            profile?.user?.profile_cardid ?? user.userProfileCardId,
            profile?.arena_class_info?.last_class ?? ArenaClassClass.Iron1,
            user.trialCompleteFlag,
            null);
    }

    public void Initialize(int card_id, ArenaClassClass arena_class, int trial_object_complete_flag, Action? on_loadcardicon)
    {
        ShowNone(false);
        (cardID, arenaClass, trialFlag, onLoadCardIcon) = (card_id, arena_class, trial_object_complete_flag, on_loadcardicon);
        LoadCard(card_id);
        if (arena_class != ArenaClassClass.None)
            LoadFrame(arena_class);
        ShowStars();
    }

    public void ShowNone(bool b)
    {
        Show(go_None, b);
        if (b)
            HideStars();
    }

    private void LoadCard(int card)
    {
        Fill(img_Icon, null, null);
        if (card == 0)
            return;
        LoadSupportUtility.LoadSprite(
            loader, LoadSupportUtility.GetCardIconImageAssetPath(CardId.GetImageId(card)), true, (sprite, alpha) =>
            {
                if (this == null || cardID != card)
                    return;
                Fill(img_Icon, sprite, alpha);
                onLoadCardIcon?.Invoke();
            });
    }

    private void LoadFrame(ArenaClassClass arena_class) =>
        LoadSupportUtility.LoadSprite(
            loader, LoadSupportUtility.GetArenaLeagueClassFrameImageAssetPath(arena_class), true, (sprite, alpha) =>
            {
                if (this != null && arenaClass == arena_class)
                    Fill(img_Frame, sprite, alpha);
            });

    private void ShowStars()
    {
        HideStars();
        if (trialFlag < 0)
            return;
        int second = trialFlag >> StageLength;
        int passed = BitOperations.PopCount((uint)(trialFlag & TrialBits)) + BitOperations.PopCount((uint)(second & TrialBits));
        int secret = BitOperations.PopCount((uint)(trialFlag & SecretBit)) + BitOperations.PopCount((uint)(second & SecretBit));
        var icons = secret > 0 ? go_Layout7Icons : go_Layout6Icons;
        Show(secret > 0 ? go_Layout7 : go_Layout6, true);
        for (int i = 0; i < icons.Length; i++)
            icons[i].Show(i == SecretSlot && secret > 0 ? secret : i + SecretSlot < passed ? 2 : i < passed ? 1 : 0);
    }

    private void HideStars()
    {
        Show(go_Layout6, false);
        Show(go_Layout7, false);
    }

    private static void Fill(SplitAlphaImage? image, Sprite? sprite, Texture? alpha)
    {
        if (image == null)
            return;
        image.spriteData = new ImageEx.SpriteData(sprite, alpha);
        image.Enabled = sprite != null;
    }

    /// <summary>The place of one star, which looks different once the second stage is passed too.</summary>
    [Authored]
    public struct StarIcon
    {
        public SceneObject? icon1;
        public SceneObject? icon2;

        internal readonly void Show(int stage)
        {
            TemplateParts.Show(icon1, stage == 1);
            TemplateParts.Show(icon2, stage == 2);
        }
    }
}
