using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The first page of the game.</summary>
public partial class TitleTop : Page
{
    public TextEx? txt_AppVer;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        if (DownloadManager.isValid)
            DownloadManager.instance.OnTitle();
        if (txt_AppVer != null)
            txt_AppVer.Content = Device.AppVersion;
        return base.OnInitialize(ev);
    }
}
