/*
 * Switches the head, body and rank areas of the badge, each of which is a group of alternatives.
 * Every switch goes through ToggleActive, which calls the group's own DeactivateAll and then shows
 * the chosen part. Texts and pictures are filled in after the switch, and only if the part exists.
 * GuildTitleIcon decides which alternative each group shows.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The three parts of the badge. Each shows one thing at a time.</summary>
public partial class GuildTitleIcon
{
    [Authored]
    public class PartsBase
    {
        /// <summary>
        /// A group overrides this to hide each of its parts; one left out would stay visible beside
        /// the next choice.
        /// </summary>
        public virtual void DeactivateAll()
        {
        }

        /// <summary>Shows this alone. Without it all stays as it is.</summary>
        public void ToggleActive(SceneObject? part)
        {
            // Tested before anything is hidden, so a template without this part keeps showing the
            // former one instead of going blank.
            if (part == null)
                return;
            DeactivateAll();
            Show(part, true);
        }

        /// <summary>
        /// Tells whether the part exists, which is what lets callers use it without a null test of
        /// their own afterwards.
        /// </summary>
        private protected bool Toggle(Component? part)
        {
            if (part == null)
                return false;
            ToggleActive(part.SceneObject);
            return true;
        }
    }

    [Authored]
    public class PartsHead : PartsBase
    {
        public SplitAlphaImage? img_Icon;
        public SplitAlphaImage? img_GuildIcon;
        public ImageText? txt_NumberTitleText;

        public override void DeactivateAll()
        {
            Show(img_Icon, false);
            Show(img_GuildIcon, false);
            Show(txt_NumberTitleText, false);
        }

        public void ToggleActiveIcon() => Toggle(img_Icon);

        public void ToggleActiveGuildIcon() => Toggle(img_GuildIcon);

        public void ToggleActiveNumberTitleText(string text)
        {
            if (Toggle(txt_NumberTitleText))
                txt_NumberTitleText!.text = text;
        }
    }

    [Authored]
    public class PartsBody : PartsBase
    {
        /// <summary>The words, in as much room as the other parts leave them.</summary>
        public TextEx? txt_Label8;

        public TextEx? txt_Label10;
        public TextEx? txt_Label12;
        public MultiShift? cmp_Label8;
        public MultiShift? cmp_Label10;
        public MultiShift? cmp_Label12;
        public SceneObject? go_TournamentImage;

        public override void DeactivateAll()
        {
            Show(txt_Label8, false);
            Show(txt_Label10, false);
            Show(txt_Label12, false);
            Show(go_TournamentImage, false);
        }

        /// <summary>
        /// The label should be one of this group's three, since DeactivateAll hides no others and a
        /// foreign one would stay on.
        /// </summary>
        public void ToggleActiveLabel(TextEx? label, string text)
        {
            if (Toggle(label))
                label!.Content = text;
        }

        public void ToggleActiveLabel8(string text) => ToggleActiveLabel(txt_Label8, text);

        public void ToggleActiveLabel10(string text) => ToggleActiveLabel(txt_Label10, text);

        public void ToggleActiveLabel12(string text) => ToggleActiveLabel(txt_Label12, text);

        public void ToggleActiveTournamentImage() => ToggleActive(go_TournamentImage);

        /// <summary>
        /// Colours the outlines of all three labels, hidden ones too, so the colour does not depend
        /// on which label is shown or on whether it is chosen before or after this call.
        /// </summary>
        public void SetTextOutLine(Color color)
        {
            foreach (var outline in (System.ReadOnlySpan<MultiShift?>)[cmp_Label8, cmp_Label10, cmp_Label12])
            {
                if (outline != null)
                    outline.baseColor = color;
            }
        }
    }

    [Authored]
    public class PartsRank : PartsBase
    {
        /// <summary>The word beside the place.</summary>
        public SceneObject? go_PositionText;

        public ImageText? txt_RankText;
        public SplitAlphaImage? img_RankIcon;
        /// <summary>
        /// Being a struct, it exists from the start with its three fields null; while any of them
        /// is null, ToggleActiveTopRank does nothing.
        /// </summary>
        public TopRank topRank;

        public override void DeactivateAll()
        {
            Show(go_PositionText, false);
            Show(txt_RankText, false);
            Show(img_RankIcon, false);
            if (img_RankIcon != null)
                LoadSupportUtility.KeepPicture(img_RankIcon);
            Show(topRank.go_Top, false);
            Show(topRank.go_TopIcon, false);
            Show(topRank.txt_TopRank, false);
        }

        public void ToggleActiveRankIcon(AssetLoader loader, int rank)
        {
            // The word is tested first because Toggle already hides the rest of the group; in the
            // other order a missing word would leave a half-changed badge.
            if (go_PositionText == null || !Toggle(img_RankIcon))
                return;
            // Has to follow Toggle, whose DeactivateAll hides the word as well.
            Show(go_PositionText, true);
            LoadRankIconSprite(loader, rank);
        }

        public void ToggleActiveRankText(string text)
        {
            if (go_PositionText == null || !Toggle(txt_RankText))
                return;
            Show(go_PositionText, true);
            txt_RankText!.text = text;
        }

        public void ToggleActiveTopRank(string text)
        {
            // All three parts are needed, and are checked before the first change, so an
            // incomplete template keeps its former look.
            if (topRank.go_Top == null || topRank.go_TopIcon == null || topRank.txt_TopRank == null)
                return;
            ToggleActive(topRank.go_Top);
            // DeactivateAll hid these two one by one, so showing go_Top alone would not bring them
            // back.
            Show(topRank.go_TopIcon, true);
            Show(topRank.txt_TopRank, true);
            topRank.txt_TopRank.text = text;
        }

        /// <summary>
        /// Neither shows the image nor checks the rank. GuildTitleIcon asks for an icon only from 1
        /// up to the highest place that its settings give a picture.
        /// </summary>
        public void LoadRankIconSprite(AssetLoader loader, int rank)
        {
            if (img_RankIcon != null)
                LoadSupportUtility.LoadSprite(loader, img_RankIcon, LoadSupportUtility.GetUserTitleRankAssetPath(rank), true);
        }

        /// <summary>For a place that has no picture.</summary>
        [Authored]
        public struct TopRank
        {
            public SceneObject? go_Top;
            public SceneObject? go_TopIcon;
            public ImageText? txt_TopRank;
        }
    }
}
