/*
 * Fills a page that explains one skill, found by the id of the page event. OnPretreat first asks
 * for a copy of the touched object, then looks the id up twice: in SkillContainer for name, text,
 * icon and colours, and in SkillRankupParamContainer for the lines about ranks. A lookup that
 * finds nothing leaves its texts untouched. OnEvent turns whatever reaches the page into a step
 * back. CharacterSkillItem also uses GetPatternColor, so a change to the alpha shows there too.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Explains one skill or hidden talent, and what its ranks make stronger. Any touch closes it.</summary>
public class CharacterSkillDetails : Page
{
    private const byte PatternAlpha = 220;

    public TextEx? txt_Title;
    public TextEx? txt_SkillName;

    /// <summary>What it does.</summary>
    public TextEx? txt_SkillDetails1;

    /// <summary>What its ranks add.</summary>
    public TextEx? txt_SkillDetails2;

    public ImageEx? img_Pattern;
    public ImageEx? img_SkillIcon;
    public ImageEx? img_SkillIconBG;
    public Sprite? common_skill_bg_default;
    public Sprite? common_skill_bg_special;
    public Sprite? common_skill_bg_potential;

    private Vector3 skillItemPos;

    /// <summary>What was touched, before everything that is dark now.</summary>
    private SceneObject? skillItem;

    public static Color GetTypePatternColor(SkillType type) => GetPatternColor(type switch
    {
        SkillType.Special => "#F7B3FF",
        SkillType.Potential => "#6DCEFF",
        _ => "#AAFFFD",
    });

    public void SetIconBG(SkillType type, ImageEx? image)
    {
        if (image != null)
            image.Sprite = type switch
            {
                SkillType.Potential => common_skill_bg_potential,
                SkillType.Special => common_skill_bg_special,
                _ => common_skill_bg_default,
            };
    }

    /// <summary>A little of what lies below shines through.</summary>
    internal static Color GetPatternColor(string html) =>
        Color.TryParse(html, out var color) ? color with { A = PatternAlpha / 255f } : Color.White;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // The first object is what to copy, the second the place for it. One of another type
        // becomes null and is passed over by ShowItem.
        if (ev.objects is { Count: > 0 } given)
            ShowItem(given.datas[0] as SceneObject, given.Count > 1 ? given.datas[1] as Transform : null);
        // A skill of type None counts as Potential as soon as the event carries an integer,
        // whatever its value; otherwise it gets the default look.
        if (SkillContainer.instance.Get(ev.id) is { } skill)
            ShowSkill(skill, skill.type == SkillType.None && ev.ints.Count > 0 ? SkillType.Potential : skill.type);
        if (SkillRankupParamContainer.instance.Get(ev.id) is { } ranks)
            Write(txt_SkillDetails2, Describe(ranks));
        return base.OnPretreat(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        // The name has to change before the base handles the event, as the base acts on what it
        // finds there.
        ev.name = "[BACK]";
        return base.OnEvent(ev);
    }

    private void ShowItem(SceneObject? item, Transform? place)
    {
        // Kept in a field because the callback below reads it once the copy exists.
        if (place != null)
            skillItemPos = place.Position;
        if (item == null)
            return;
        InstantiateManager.Request(this, item, () =>
        {
            skillItem = InstantiateManager.current!.instantiatedSceneObject!;
            skillItem.Transform.Position = skillItemPos;
            // Depth is cleared after the world position is set; the other way round, that position
            // would bring its own depth back.
            skillItem.Transform.LocalPosition = skillItem.Transform.LocalPosition with { Z = 0f };
        }, Transform);
    }

    private void ShowSkill(SkillContainer.Item skill, SkillType type)
    {
        Write(txt_Title, Utility.Text("skill_detail_title", type switch { SkillType.Potential => 3, SkillType.Special => 1, _ => 2 }));
        Write(txt_SkillName, skill.name);
        Write(txt_SkillDetails1, skill.description);
        if (img_Pattern != null)
            img_Pattern.Color = GetTypePatternColor(type);
        SetIconBG(type, img_SkillIconBG);
        if (img_SkillIcon == null)
            return;
        // The type that was passed in decides, not skill.type, so a None skill shown as Potential
        // gets its icon from the latent abilities.
        if (type == SkillType.Potential)
            CardManager.instance.SetLatentAbilityIcon(img_SkillIcon, skill.iconid);
        else
            CardManager.instance.SetSkillIcon(img_SkillIcon, skill.iconid);
    }

    /// <summary>
    /// The first parameter is written even at 0, the others only above 0, each on its own line.
    /// With 5, 0, 12, 0, 0, 0 the text has two lines, for 5 and 12.
    /// </summary>
    private static string Describe(SkillRankupParamContainer.Item ranks)
    {
        string text = Utility.Text("skill_rankup_param", (int)ranks.param1);
        foreach (var param in new[] { ranks.param2, ranks.param3, ranks.param4, ranks.param5, ranks.param6 })
        {
            string line = param > 0 ? Utility.Text("skill_rankup_param", (int)param) : "";
            text += line.Length > 0 && text.Length > 0 ? "\n" + line : line;
        }

        return text;
    }
}
