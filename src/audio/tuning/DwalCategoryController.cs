namespace DWAL;

/// <summary>Changes how all sounds of one category play.</summary>
public class DwalCategoryController
{
    private readonly API.CategoryInfo info_;
    private readonly ulong hcategory_;
    private float volume_ = 1f;

    public DwalCategoryController(API.CategoryInfo info)
    {
        info_ = info;
        API.dwalGetCategoryHandle(out hcategory_, info.Number);
    }

    public string Name => info_.Name;

    public int Number => info_.Number;

    /// <summary>What was last set here; the library does not tell its own.</summary>
    public float Volume
    {
        get => volume_;
        set
        {
            volume_ = value;
            API.dwalCategorySetVolume(hcategory_, value, 0f);
        }
    }

    public void Stop(float fadeTime = 0f) => API.dwalCategoryStop(hcategory_, fadeTime);

    public void Suspend(float fadeTime = 0f) => API.dwalCategorySuspend(hcategory_, fadeTime);

    public void Resume(float fadeTime = 0f) => API.dwalCategoryResume(hcategory_, fadeTime);
}
