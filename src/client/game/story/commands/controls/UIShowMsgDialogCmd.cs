using Paperlight;

namespace Skit;

/// <summary>"show_msgdialog,TEXT": a message that the player closes before the story goes on.</summary>
public class UIShowMsgDialogCmd() : Command("show_msgdialog")
{
    public override bool Exec(Reader reader)
    {
        if (PageManager.isValid)
            PageManager.instance.OpenSystemMessage(reader.current, null);
        return true;
    }

    public override bool Update() => PageManager.isValid && PageManager.instance.IsOpenSystemContext();
}
