/*
 * Opens the battle that the page looks into, changes its stage, and takes everything down again.
 * Prepare runs while the page is opening: it readies effects and lists, waits for OpenBattle to
 * create the managers, and then loads the first stage, opponent and card. If OpenBattle sets
 * hasFailed, those loads are left out. Release is the counterpart of Prepare, and isOpen lets it
 * work once for each opening.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The battle behind the page: its stage and its camera.</summary>
public partial class MotionViewer
{
    /// <summary>That of the battle, so that it goes with it.</summary>
    private const int TimeScaleId = 1;

    /// <summary>
    /// Parent of what StageObjectManager makes; created in Prepare and destroyed in Release.
    /// </summary>
    private Transform? viewerTransform;

    /// <summary>There is something to give back.</summary>
    private bool isOpen;

    /// <summary>A stage by its number; 0 for none.</summary>
    public void _LoadStage(int mapId) => StartRoutine(DoLoadStage(mapId));

    public IEnumerator DoLoadStage(int mapId)
    {
        Busy();
        StageGroundManager.instance.Reset();
        if (mapId > 0)
        {
            // The number is filled up to nine digits: 12 gives "stage_000000012".
            yield return StageGroundManager.instance.DoLoadStageScene($"stage_{mapId:D9}");
            TemplateParts.Show(go_CharaLight, false);
            if (InGameQualitySettings.isValid)
                InGameQualitySettings.instance.ApplyPostProcess(-1);
        }
        else
        {
            yield return Scenes.LoadOverFrames("Empty");
            TemplateParts.Show(go_CharaLight, false);
            // LoadStage ignores the stage that is already selected, so without this the same entry
            // could not be picked again.
            selectStageIndex = -1;
        }

        Unbusy();
    }

    public void ResetCamera()
    {
        ResetCameraModelSize();
        if (InGameCameraManager.instance.Alive is { } camera)
            camera.PlayDefault();
    }

    private IEnumerator Prepare(PageEvent ev)
    {
        // Set before anything is created, so that Release also clears up when the page closes
        // halfway through.
        isOpen = true;
        earlyTap.Watch();
        LoadEffects();
        cutins.Create();
        CardInventoryManager.instance.inventoryType = CardInventoryManager.InventoryType.MotionViewer;
        CardInventoryManager.instance.LoadFilterSortInfo();
        if (header.Alive is { } top)
            top.subTutorial = Header.SubTutorial.MotionViewer;
        // The callbacks have to be in place before a list is initialized, because the items ask
        // their viewer for what they show.
        lst_Character.OnCreateItemCallback = Introduce;
        lst_Motion.OnCreateItemCallback = Introduce;
        lst_Enemy.OnCreateItemCallback = Introduce;
        lst_Stage.OnCreateItemCallback = Introduce;
        if (InGameQualitySettings.isValid)
        {
            InGameQualitySettings.instance.ApplySetting(-1);
            InGameQualitySettings.instance.ApplyPostProcess(-1);
        }

        viewerTransform = new SceneObject(nameof(MotionViewer), Main.go_Resident != null ? Main.go_Resident.Transform : null).Transform;
        StageObjectManager.Create(viewerTransform);
        yield return OpenBattle();
        UpdateCharacterList();
        if (BackGroundManager.isValid)
            BackGroundManager.instance.Disable();
        lst_Enemy.Initialize(offers.enemyIds.Length);
        lst_Stage.Initialize(offers.stageIds.Length);
        // The lists are filled even after a failure, but nothing is loaded into the battle;
        // OnPageStart then tells the player.
        if (!hasFailed)
        {
            LoadStage(0);
            LoadEnemy(0);
            _LoadCard(FirstCard);
        }

        ShowSettingTab(false);
        go_Blocker.SetActive(false);
        ChangeSpeed(false);
        ChangeViewMode(ViewMode.Character);
        yield return base.OnPretreat(ev);
    }

    /// <summary>All of it is needed for what follows, and all of it comes or fails.</summary>
    private IEnumerator OpenBattle()
    {
        if (InGameManager.isValid)
            InGameManager.Destroy();
        // The old battle may take some frames to go, and the new one is created only after that.
        while (InGameManager.isValid)
            yield return null;
        InGameManager.Create(false, false);
        InGameManager.instance.director = this;
        InGameLinkResources.Create(loader);
        // Also ends when the loader has stopped without a result, so a failed load does not keep
        // the page waiting. The wait for the camera below works alike.
        while (!InGameLinkResources.isValid && loader.isLoading)
            yield return null;
        InGameCameraManager.Create(loader, InGameManager.instance.Transform);
        while (!StageCameraManager.isValid && InGameCameraManager.isLoading)
            yield return null;
        hasFailed = !InGameLinkResources.isValid || !StageCameraManager.isValid;
    }

    /// <summary>
    /// Runs for items of all four lists; those that do not implement IMotionViewerItem are left
    /// alone.
    /// </summary>
    private void Introduce(DynamicListItemBase item, int index, int x, int y)
    {
        if (item is IMotionViewerItem part)
            part.viewer = this;
    }

    /// <summary>
    /// Covers both sets of cut-in colours and the effects of the battle, so that they need not be
    /// loaded first when a motion calls for them.
    /// </summary>
    private static void LoadEffects()
    {
        var battle = battleSettings;
        foreach (string name in (string[])[
            battle.specialCutinRedEffectName, battle.specialCutinBlueEffectName, battle.specialCutinGreenEffectName,
            battle.specialCutinYellowEffectName, battle.specialCutinPurpleEffectName,
            battle.enhancedSpecialCutinRedEffectName, battle.enhancedSpecialCutinBlueEffectName, battle.enhancedSpecialCutinGreenEffectName,
            battle.enhancedSpecialCutinYellowEffectName, battle.enhancedSpecialCutinPurpleEffectName,
            battle.attackUpEffectName, battle.attackDownEffectName, battle.healEffectName, battle.specialBackGroundEffect, ComingEffect])
            EffectManager.instance.LoadAhead(name);
    }

    /// <summary>Ends what is going on first: only those who act know what they have changed.</summary>
    private void Release()
    {
        if (!isOpen)
            return;
        isOpen = false;
        earlyTap.Unwatch();
        if (InGameManager.isValid)
            InGameManager.instance.director = null;
        // Has to come while the characters and the battle still exist; both are taken down below.
        cast.ForEach(static character =>
        {
            character.EndAction();
            character.DeleteEffects();
        });
        if (InGameQualitySettings.isValid)
            InGameQualitySettings.instance.ResetSetting();
        // Time scale and fixed step apply beyond this page, so high speed must not outlast it.
        ChangeSpeed(false);
        InGameManager.Destroy();
        if (StageGroundManager.isValid)
            StageGroundManager.instance.Reset();
        DeleteCharacter();
        StageObjectManager.Destroy();
        InGameLinkResources.Destroy();
        if (viewerTransform != null)
            Destroy(viewerTransform.SceneObject);
        cutins.Release();
        // With the old values, LoadStage(0) and LoadEnemy(0) could take the first entries for
        // already selected when the page opens again.
        selectStageIndex = selectEnemyIndex = -1;
        selectCardItem = null;
    }
}
