using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A strip with a message that goes by itself.</summary>
public class CommonMessageBelt : CommonDialog
{
    /// <summary>Carries the movement "OffAnim", which also says how long the message stays.</summary>
    public SceneObject? go_Base;

    private TweenGroup? twn_Base;

    public void SetMessage(string text) => TemplateParts.Write(txt_Message, text);

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        twn_Base = TweenGroup.Find(go_Base, "OffAnim");
        return base.OnInitialize(ev);
    }

    protected override void OnFrame()
    {
        if (twn_Base is not { isPlaying: false })
            return;
        twn_Base = null;
        PostEvent("BLOCKER");
    }
}
