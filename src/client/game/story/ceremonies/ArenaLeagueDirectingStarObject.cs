/*
 * Moves a single star in or out for the star shows of ArenaLeagueDirectingClass. OnCreated finds
 * the three movements on go_Base and hides the parts; PlayUpAnime or PlayDownAnime then shows the
 * parts for its direction through Switch and starts the movements.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A star that is won or lost.</summary>
public class ArenaLeagueDirectingStarObject : Component
{
    /// <summary>Has the movements.</summary>
    public SceneObject? go_Base;

    public SceneObject? go_01Up;
    public SceneObject? go_01StarBStart;
    public SceneObject? go_02Down;
    public Transform? t_EffectAnchor;

    private TweenGroup? twn_StarIn;
    private TweenGroup? twn_01Up;
    private TweenGroup? twn_02Down;

    public bool isPlaying => StagingTweens.IsPlaying(twn_StarIn, twn_01Up, twn_02Down);

    public void PlayUpAnime()
    {
        // Only a star that is won has an effect; PlayDownAnime plays none.
        StagingEffects.Play(t_EffectAnchor, OutGameSettings.instance.arenaLeagueSetting.classStarEffect);
        Switch(true);
        StagingTweens.Play(twn_StarIn);
        StagingTweens.Play(twn_01Up);
    }

    public void PlayDownAnime()
    {
        Switch(false);
        StagingTweens.Play(twn_02Down);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        twn_StarIn = StagingTweens.FindReset(go_Base, "StarIn");
        twn_01Up = StagingTweens.FindReset(go_Base, "01Up");
        twn_02Down = StagingTweens.FindReset(go_Base, "02Down");
        // Nothing is seen until a direction has been chosen.
        Show(go_01Up, false);
        Show(go_01StarBStart, false);
        Show(go_02Down, false);
    }

    /// <summary>
    /// The parts for up and down exclude each other, so a star can change direction without showing
    /// both.
    /// </summary>
    private void Switch(bool isUp)
    {
        Show(go_01Up, isUp);
        Show(go_01StarBStart, isUp);
        Show(go_02Down, !isUp);
    }
}
