using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>The button that opens the menu, and the menu.</summary>
    private sealed class Menu(SkitTop page)
    {
        private bool menuMode;

        /// <summary>The menu button is to be seen, unless the script does not want it.</summary>
        private bool menuFlag = true;

        internal bool CanOpen => page.go_MenuBtn is { Active: true };

        internal void ShowButton() => Show(page.go_MenuBtn, menuFlag);

        internal void ShowButton(bool b) => Show(page.go_MenuBtn, b);

        /// <summary>The script shows or hides the menu button, where that counts.</summary>
        internal void Control(bool counts, bool show)
        {
            if (!counts)
                return;
            menuFlag = show;
            ShowButton();
        }

        /// <summary>The next script has not said anything of the button yet.</summary>
        internal void Forget() => menuFlag = true;

        internal void Toggle()
        {
            FinishMoving();
            menuMode = !menuMode;
            if (TweenGroup.Find(page.go_MenuBase, menuMode ? "MenuBaseInAnim" : "MenuBaseOutAnim") is { } movement)
                movement.PlayTweens(null);
        }

        internal void Close()
        {
            if (menuMode)
                Toggle();
        }

        internal void FinishMoving()
        {
            Finish(page.go_MenuBase, "MenuBaseOutAnim");
            Finish(page.go_MenuBase, "MenuBaseInAnim");
        }
    }
}
