using Engine;
using Quarn.Collections;

namespace Quarn;

public partial class UISystemManager
{
    /// <summary>The buttons that are held, each until its time is over.</summary>
    private sealed class LongDownButtons
    {
        private readonly List<LongDownableButton> longDownButtons = new();

        internal void Add(LongDownableButton button) => longDownButtons.Add(button);

        internal void Remove(LongDownableButton button)
        {
            while (longDownButtons.Remove(button))
            {
            }
        }

        internal void Update(float dt)
        {
            for (int i = longDownButtons.Count - 1; i >= 0; i--)
            {
                if (i >= longDownButtons.Count)
                    continue;
                var button = longDownButtons.datas[i];
                // The frame that brings a press had passed before it.
                if (button.pressFrame == Time.Frame)
                    continue;
                button.longDownTimer -= isLongDownThreshold ? float.Min(dt, button.longDownTime / 2f) : dt;
                if (button.longDownTimer > 0f)
                    continue;
                longDownButtons.RemoveAt(i);
                button.OnLongDown();
            }
        }
    }
}
