/*
 * Fades whatever the callback colours, by running a tween over the opacity. Exec sets the start
 * and Update moves the tween on, reporting busy until it ends.
 */
using System;
using Engine;
using Quarn;

namespace Skit;

/// <summary>"WHO.fade,in|out,SECONDS": has something appear or vanish.</summary>
public class AlphaCmd : Command
{
    private readonly Tween tween = new(Tween.ValueType.Float);
    private readonly Action<Color> cb;

    /// <param name="name">Who it is about.</param>
    /// <param name="cb">Takes white, in each opacity on the way.</param>
    public AlphaCmd(string name, Action<Color> cb)
        : base($"{name}.fade")
    {
        this.cb = cb;
        tween.onUpdate = () => Show(tween.value.x);
    }

    public override bool Exec(Reader reader)
    {
        string direction = reader.current;
        if (direction is not ("in" or "out"))
            return false;
        reader.Pop(out float seconds, 1f);
        float target = direction == "in" ? 1f : 0f;
        if (seconds <= 0f)
        {
            // A fade still under way would otherwise overwrite the target at the next Update.
            tween.Stop();
            Show(target);
        }
        else
        {
            // Shows the starting opacity at once: "in" begins at 0 and "out" at 1, whatever was
            // visible before.
            Show(1f - target);
            tween.Play(new Float4(1f - target), new Float4(target), seconds);
        }

        return true;
    }

    public override bool Update()
    {
        tween.Update();
        return tween.isPlaying;
    }

    private void Show(float alpha) => cb(new Color(1f, 1f, 1f, alpha));
}
