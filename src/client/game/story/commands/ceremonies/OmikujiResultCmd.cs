using Engine;
using Paperlight;

namespace Skit;

/// <summary>
/// "omikuji_result,show,GRADE,FIGURE,FACE": hands a paper fortune to the player, the best one with grade 0. What is left out stays as it
/// is; without "show" it is hidden. From then on "omikuji_talk" is known.
/// </summary>
public class OmikujiResultCmd() : Command("omikuji_result")
{
    private const int UsualFace = 10;

    /// <summary>The fortune is there, or cannot be had.</summary>
    private bool is_create;

    public override bool Exec(Reader reader)
    {
        is_create = false;
        string state = reader.current;
        reader.Pop(out int result, -1);
        reader.Pop(out int actor_id);
        reader.Pop(out int actor_face_id, UsualFace);
        if (OmikujiResult.instanse.Alive is { } fortune)
            Fill(fortune);
        else if (SkitTop.instanse.Alive is { } story)
            story.CreatePart<OmikujiResult>("omikuji_result", null, Take);
        else
            is_create = true;
        return true;

        void Take(OmikujiResult? made)
        {
            if (made == null)
            {
                is_create = true;
                return;
            }

            Fill(made);
            if (SkitScripter.current.Alive is { } scripter)
                scripter.AddCommand(new OmikujiTalkCmd());
        }

        void Fill(OmikujiResult paper)
        {
            if (actor_id != 0)
                paper.SetActor(actor_id, actor_face_id);
            if (result != -1)
                paper.SetResult((OmikujiResultType)result);
            paper.ShowResult(state == "show");
            is_create = true;
        }
    }

    public override bool Update() => !is_create;
}
