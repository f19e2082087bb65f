using System;
using System.Globalization;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>What the player is asked, and led to on the pages below the story.</summary>
    private sealed class Guide(SkitTop page)
    {
        /// <summary>A choice of the script itself is open, not one of the page's buttons.</summary>
        internal bool isChoiceWaitBusy;

        /// <summary>The stage would be seen, were it not for the page below it.</summary>
        private bool hasHiddenStage;

        internal bool IsShown => page.c_Choice is { IsActiveAndEnabled: true };

        internal void OnModal(SceneObject part) => Open(choice => choice.Init(part));

        internal void OnModalMask(SceneObject part) => Open(choice => choice.InitMask(part));

        internal void OnModalCharaTmb(CharacterThumbnail part) => Open(choice => choice.InitMask(part.RectTransform, part.btn_Body));

        internal void OnModalCharaTmb(CharacterCPThumbnail part) => Open(choice => choice.InitMask(part.RectTransform, part.tmb.btn_Body));

        internal void OnModalToggle(ToggleEx part) => Open(choice => choice.Init(part));

        internal void OnSetChoice(bool on) => isChoiceWaitBusy = on;

        /// <summary>What is pointed at lies on the page below, which has to be seen.</summary>
        internal void Open(Action<Choice> show, bool hidesStage = true)
        {
            if (page.c_Choice == null)
                return;
            if (hidesStage && page.img_Stage is { SceneObject.Active: true })
            {
                hasHiddenStage = true;
                Show(page.img_Stage, false);
            }

            Show(page.c_Choice, true);
            show(page.c_Choice);
        }

        /// <summary>What was pointed at is seen again where it belongs. False when nothing was.</summary>
        internal bool Close()
        {
            if (page.c_Choice == null || !page.c_Choice.SceneObject.Active)
                return false;
            page.c_Choice.OnSelect();
            Show(page.c_Choice, false);
            return true;
        }

        /// <summary>A script may have hidden it, too.</summary>
        internal void ShowStage()
        {
            if (hasHiddenStage)
                Show(page.img_Stage, true);
            hasHiddenStage = false;
        }

        /// <summary>Passes on to the page below what the player did. The name of the event is "modal:CONTEXT;PAGE;EVENT;ID".</summary>
        internal static void PassOn(string name)
        {
            if (name[GuideEvent.Length..].Split(';') is not [var context, var page, var wanted, var number, ..]
                || !int.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id))
                return;
            var manager = PageManager.instance;
            foreach (var place in (ReadOnlySpan<PageContextBase?>)[manager.mainContext, manager.headerContext, manager.globalContext,
                manager.systemContext])
            {
                if (place?.name == context && place.FindPage(page).Alive is { } target)
                    target.PostEvent(wanted, id);
            }
        }
    }
}
