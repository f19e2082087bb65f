using System;
using System.Collections;
using Quarn;
using static Paperlight.GlobalSettings.Option;

namespace Paperlight;

/// <summary>Works out what is missing and asks the player.</summary>
public partial class DownloadManager
{
    /// <summary>
    /// The whole way: look, ask, fetch, tell the caller, and start the game anew when it has got a new manifest. The caller waits
    /// for this routine.
    /// </summary>
    /// <param name="type">What it is for.</param>
    /// <param name="callback">Told how it has ended.</param>
    /// <param name="callback_exec">Called when it goes on after the question.</param>
    /// <param name="fade_type">Whether the screen is covered.</param>
    public IEnumerator CheckAndLoadData(
        CheckAndLoadType type, OnCheckAndLoadComplete? callback, Action? callback_exec = null, FadeType fade_type = FadeType.Default)
    {
        bool isAccepted = false;
        yield return CheckData(type, answer => isAccepted = answer);
        bool isReset = false;
        if (isAccepted)
        {
            callback_exec?.Invoke();
            yield return LoadData(
                type,
                reset =>
                {
                    isReset = reset;
                    return false;
                },
                fade_type);
        }

        if (callback?.Invoke(isAccepted && !hasSaveFailed, isReset) is { } work)
            yield return work;
        if (isReset)
            ResetAfterLoad();
    }

    /// <summary>Finds out what is missing and asks whether to fetch it.</summary>
    /// <param name="type">What it is for.</param>
    /// <param name="callback">Told whether to go on.</param>
    /// <param name="do_add_files">Adds what else is needed.</param>
    /// <param name="is_voice_confirm">Asks also when only voices are missing, unless the player wants none.</param>
    /// <param name="is_force_next">Takes everything without asking.</param>
    public IEnumerator CheckData(
        CheckAndLoadType type,
        Action<bool> callback,
        DoCheckDataAddFiles? do_add_files = null,
        bool is_voice_confirm = true,
        bool is_force_next = false)
    {
        var plan = plans[(int)type];
        SetBarAutomatic(false);
        yield return FindFiles(plan, do_add_files);
        if (!IsAnythingNeeded(is_voice_confirm))
        {
            if (plan.TellsNothingMissing)
                yield return WaitFor(OpenDownloadAllAlready);
            else if (VoiceDownload == SystemVoiceDownloadType.AlwaysNone)
                isPlayStoryVoice = false;
            SetBarAutomatic(true);
            callback(true);
            yield break;
        }

        bool? answer = is_force_next ? true : null;
        bool hasVoice = true;
        if (answer is null)
            Ask(plan.Question, (yes, voice) => (answer, hasVoice) = (yes, voice));
        while (answer is null)
            yield return null;

        if (answer == true)
        {
            AddChosen(plan, hasVoice);
            if (!HasRoom())
            {
                yield return WaitFor(OpenDownloadCapacityError);
                answer = false;
            }
        }

        if (answer == true)
            SetBarAutomatic(true);
        else
            AssetLoadManager.instance.ReleaseReservingMainManifest();
        callback(answer == true);
    }

    /// <summary>Waits until what a caller opens is closed.</summary>
    private static IEnumerator WaitFor(Action<Action> open)
    {
        bool isClosed = false;
        open(() => isClosed = true);
        while (!isClosed)
            yield return null;
    }

    private IEnumerator FindFiles(Plan plan, DoCheckDataAddFiles? addOthers)
    {
        isPlayStoryVoice = true;
        isDownloadVoice = isDownloadStoryImage = tempIsMainManifestReserve = hasSaveFailed = false;
        if (plan.IsNewest)
            yield return LoadNewestManifest();
        tempFiles.Initialize(tempIsMainManifestReserve);
        tempFilesStoryVoice.Initialize(tempIsMainManifestReserve);
        tempFilesStoryImage.Initialize(tempIsMainManifestReserve);

        tempFiles.AddNeedDownloadInternal();
        if (plan.Files == Wanted.Tutorial)
            yield return AddTutorialData(tempFiles);
        else if (plan.Files == Wanted.All)
            yield return AddNeedDownloadAll();
        if (addOthers?.Invoke() is { } adding)
            yield return adding;
    }

    /// <summary>A manifest that is not the one in use waits in reserve.</summary>
    private IEnumerator LoadNewestManifest()
    {
        var manager = AssetLoadManager.instance;
        bool areCachesGood = Qel.Network.ilogin?.gateinData is { cdn_enable: not 0 };
        tempIsMainManifestReserve = manager.LoadMainManifest(assetbundleVersion, assetbundleVersion, !areCachesGood);
        while (manager.isLoading)
            yield return null;
        tempIsMainManifestReserve &= manager.reserveManifest != null;
    }

    private bool IsAnythingNeeded(bool areVoicesAsked) =>
        tempFiles.count > 0
        || tempFilesStoryImage.count > 0
        || (areVoicesAsked && tempFilesStoryVoice.count > 0 && VoiceDownload != SystemVoiceDownloadType.AlwaysNone);

    private void Ask(Question question, Action<bool, bool> answer)
    {
        long size = tempFiles.totalSize;
        long voices = tempFilesStoryVoice.totalSize;
        if (question == Question.Contents)
            OpenDownloadAdditionContents(size, voices, tempFilesStoryImage.totalSize, answer);
        else if (question == Question.Addition)
            OpenDownloadAddition(size + voices, yes => answer(yes, true));
        else
            OpenDownloadUpdate(size + voices, yes => answer(yes, true));
    }

    private void AddChosen(Plan plan, bool hasVoice)
    {
        if (tempFilesStoryVoice.count > 0)
        {
            if (plan.Question == Question.Contents)
                isPlayStoryVoice = hasVoice;
            if (hasVoice)
                isDownloadVoice = AddAll(tempFilesStoryVoice);
        }

        if (tempFilesStoryImage.count > 0)
            isDownloadStoryImage = AddAll(tempFilesStoryImage);
    }

    private bool AddAll(AssetBundleFiles files)
    {
        for (var each = files.iterator; each.Next();)
            tempFiles.Add(each.file, false, false, false);
        return true;
    }

    private bool HasRoom() =>
        PlatformUtility.GetStorageFreeSize() - tempFiles.totalSize >= GlobalSettings.instance.downloadStorageFreeBuffer;

    private static SystemVoiceDownloadType VoiceDownload => (SystemVoiceDownloadType)GlobalSettings.instance.option.systemVoiceDownload;

    /// <summary>While it is automatic the bar shows itself whenever something is fetched.</summary>
    private void SetBarAutomatic(bool isAutomatic)
    {
        if (downloadBar is { } bar)
            bar.autoVisibleMode = isAutomatic;
    }
}
