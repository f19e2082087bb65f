/*
 * Starts animated controls on demand, so that each can be watched on its own. OnReceive picks the
 * target from the event's name and id, and passes on whatever it cannot serve. The controls are
 * optional, so a page may fill in only some of them.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Plays whatever moves by itself. Its buttons lie below it and send "Paint", "Move" or "Roll".</summary>
public class SampleMoves : PageEventRelay
{
    private const int Choices = 12;
    private const int Bond = 290;
    private const int Score = 128450;

    public SpriteSetter[] paints = [];
    public UITweenAnimDirector? director;
    public TemplateLinker? lnk_Gain;
    public Counter? counter;
    public Drumroll? drum;
    public CardFullImage? card;

    /// <summary>Gets more choices than its list can show.</summary>
    public DropdownEx? choices;

    public override void OnReceive(PageEvent ev)
    {
        switch (ev.name)
        {
            // As an unsigned number a negative id becomes huge, so one comparison rejects both
            // ends; a rejected id goes to the base class.
            case "Paint" when (uint)ev.id < (uint)paints.Length:
                paints[ev.id].Play();
                break;
            case "Move" when director != null:
                director.PlayDirection((UITweenAnimDirector.DirectionType)ev.id);
                break;
            case "Roll":
                Roll();
                break;
            default:
                base.OnReceive(ev);
                break;
        }
    }

    protected override void OnCreated()
    {
        if (choices == null)
            return;
        for (int i = 1; i <= Choices; i++)
            choices.Options.Add(new DropDownOption($"Choice {i}"));
        // The choice is set once the options exist. If the list began empty, value 9 is "Choice
        // 10", as values count from 0.
        choices.Value = Choices - 3;
        choices.ShowChoice();
    }

    /// <summary>
    /// Feeds the same sample numbers at every press and skips each control that is not set.
    /// </summary>
    private void Roll()
    {
        if (TemplateParts.Take<CharacterResultThumbnail>(lnk_Gain) is { } gain)
        {
            gain.SetChara(1);
            gain.SetCp(0, Bond);
            gain.CpGaugeAnime(null, null, 0f);
        }

        if (counter != null)
        {
            counter.Init();
            counter.Set(0, Score);
            counter.Play();
        }

        if (drum != null)
        {
            drum.Set(Score);
            // Goes back to the beginning before playing, so a second press runs the whole roll
            // again.
            drum.SetCurrentTime(0f);
            drum.Play();
        }

        if (card == null)
            return;
        card.ShowCard(BattleCardContainer.instance.items[0].imageid, true, true);
    }
}
