using System.Numerics;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>The window with what is said. It holds the script until the reader has tapped, or has had the time to read.</summary>
    private sealed class Words(SkitTop page)
    {
        private readonly Voice voice = new();
        private readonly Lenient.List<StoryText.Item> logs = new();

        /// <summary>The words wait for a tap.</summary>
        private bool messageBlock;
        private bool auto;

        /// <summary>When automatic reading goes on, in real time; none while it does not wait.</summary>
        private double? autoWait;

        internal Lenient.List<StoryText.Item> Said => logs;

        internal bool IsAuto => auto;

        internal bool IsWaitingForTap => messageBlock;

        internal bool IsShown => page.go_TextBase is { ActiveInScene: true };

        internal void Say(StoryText.Item row)
        {
            logs.Add(row);
            Write(row.name, row.message);
            voice.Speak(row);
            if (page.spd_Text != null)
                page.spd_Text.Init();
            messageBlock = true;
            Show(page.go_IconBase, false);
        }

        /// <summary>An empty window is not seen.</summary>
        internal void Write(string name, string text)
        {
            Show(page.go_TextBase, name.Length + text.Length > 0);
            TemplateParts.Write(page.txt_Name, name);
            Show(page.go_NameBase, name.Length > 0);
            OnRawMessage(text);
        }

        internal void OnRawMessage(string text) => TemplateParts.Write(page.txt_Text, text);

        /// <summary>Whether the words hold the script.</summary>
        internal bool HoldScript()
        {
            if (page.spd_Text != null && !page.spd_Text.IsEnd())
                return true;
            Show(page.go_IconBase, !auto);
            return auto ? voice.IsHeard || WaitsForReader() : messageBlock;
        }

        /// <summary>False where it was so already.</summary>
        internal bool SetAuto(bool on)
        {
            if (auto == on)
                return false;
            (auto, autoWait) = (on, null);
            Show(page.go_IconBase, !on);
            Show(page.go_IconAuto, on);
            return true;
        }

        internal void WaitForTap()
        {
            Show(page.go_Blocker, true);
            messageBlock = true;
        }

        internal void TakeTap()
        {
            messageBlock = false;
            Show(page.go_Blocker, false);
        }

        /// <summary>Shows all words at once. Whether some were still to come.</summary>
        internal bool FinishText()
        {
            if (page.spd_Text is not { IsActiveAndEnabled: true } || page.spd_Text.IsEnd())
                return false;
            page.spd_Text.ToEnd();
            return true;
        }

        /// <summary>Time to read begins anew.</summary>
        internal void Rest() => autoWait = null;

        internal void RestUntilRead() => autoWait = Time.Realtime + OutGameSettings.instance.story.AutoWaitSecond_other;

        internal void StopVoice() => voice.Stop();

        internal void StopVoiceThatHasBegun()
        {
            if (voice.HasBegun)
                voice.Stop();
        }

        internal void Forget()
        {
            voice.Stop();
            TakeTap();
            autoWait = null;
            logs.Clear();
        }

        internal void Place(string place)
        {
            if (TweenGroup.Find(page.SceneObject, place) is not { } movement)
                return;
            movement.PlayTweens(null);
            movement.FinishImmediate(true);
        }

        /// <summary>The words are at the lower edge, or at the upper one where they cover less of a part.</summary>
        internal void LeaveFree(RectTransform part)
        {
            Place("WordsBelow");
            if (page.go_TextBase == null)
                return;
            var words = page.go_TextBase.RectTransform;
            float covered = Height(words, words.Rect.YMax) - Height(part, part.Rect.YMin);
            if (covered <= 0f)
                return;
            Place("WordsAbove");
            if (Height(part, part.Rect.YMax) - Height(words, words.Rect.YMin) > covered)
                Place("WordsBelow");

            float Height(RectTransform of, float edge) =>
                page.RectTransform.InverseTransformPoint(of.TransformPoint(new Vector3(0f, edge, 0f))).Y;
        }

        /// <summary>Automatic reading leaves time to read, and less of it after a voice.</summary>
        private bool WaitsForReader()
        {
            // Whoever has opened the explanation of a word reads that first.
            if (PageManager.instance.IsOpenSystemContext())
            {
                Rest();
                return true;
            }

            var setting = OutGameSettings.instance.story;
            autoWait ??= Time.Realtime + (voice.WasHeard ? setting.AutoWaitSecond_full : setting.AutoWaitSecond_other);
            if (autoWait > Time.Realtime)
                return true;
            autoWait = null;
            return false;
        }
    }
}
