using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Shows a picture from the web, and nothing as long as it is not there.</summary>
public class WebImage : RawImageEx
{
    public string url = "";

    private Routine? downloading;

    /// <summary>Fetches the picture of this address, or that of the last one again.</summary>
    public void LoadFromURL(string _url)
    {
        if (_url.Length > 0)
            url = _url;
        downloading?.Stop();
        Enabled = false;
        // The download goes on while the image's own object is switched off.
        downloading = AssetLoadManager.instance.StartRoutine(WebPicture.Load(url, Show));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        downloading?.Stop();
    }

    private void Show(Texture? picture)
    {
        Texture = picture;
        Enabled = picture != null;
    }
}
