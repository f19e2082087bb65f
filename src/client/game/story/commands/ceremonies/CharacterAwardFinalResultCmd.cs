using System;
using Engine;
using Paperlight;

namespace Skit;

/// <summary>
/// "WORD,in,CATEGORY" shows a scene of the award and waits while it plays, "WORD,out" has it leave, "WORD,end" takes it away. Until then it
/// stays, for another "in".
/// </summary>
/// <param name="number">The scene's.</param>
/// <param name="loadsAhead">Whether its effects are loaded before it plays.</param>
public abstract class CharacterAwardFinalResultCmd<T>(int number, bool loadsAhead = false) : Command($"characteraward_result{number:D2}")
    where T : CharacterAwardStaging
{
    /// <summary>From "in" to "end".</summary>
    private bool isShow;

    /// <summary>Goes with the page that plays the script.</summary>
    private T? component;

    public override bool Exec(Reader reader)
    {
        string mode = reader.current;
        reader.Pop(out int category);
        reader.Pop(out int flag);
        switch (mode)
        {
            case "in":
                Show(() => Begin(component!, category, flag));
                break;
            case "out" when isShow && component != null:
                Leave(component);
                break;
            case "end":
                isShow = false;
                if (component != null)
                    Engine.EngineObject.Destroy(component.SceneObject);
                component = null;
                break;
        }

        return true;
    }

    public override bool Update() => isShow && (component == null || component.IsPlaying);

    protected abstract void Begin(T scene, int category, int flag);

    protected virtual void Leave(T scene)
    {
    }

    private void Show(Action begin)
    {
        isShow = true;
        if (component != null)
        {
            begin();
            return;
        }

        if (SkitTop.instanse.Alive is not { } story)
        {
            isShow = false;
            return;
        }

        story.CreatePart<T>($"characterawardfinalresult{number:D2}", loadsAhead ? LoadAhead : null, made =>
        {
            if (made != null && !isShow)
            {
                Engine.EngineObject.Destroy(made.SceneObject);
                return;
            }

            component = made;
            isShow = made != null;
            if (made != null)
                begin();
        });
    }

    private static void LoadAhead(T scene)
    {
        scene.Init();
        scene.LoadAhead();
    }
}
