/*
 * Brings a run back to its starting state and loads what it needs. GameInitialize clears the last
 * run, sets life and fever, and starts two loads side by side, the runner and the course; the
 * course in turn waits for its blocks and its scenery. Both levels count their callbacks down, and
 * the last one places the runner, sets up the camera and reports completion.
 */
using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What a run begins with.</summary>
public partial class RunGameMainManager
{
    /// <summary>Prepares a run, also after another one, and calls back when everything that it begins with is there.</summary>
    public void GameInitialize(Transform parent, Action on_complete)
    {
        SetAwake(true);
        StartOver();
        charaParent = parent;
        life = RunGameUtility.GetLifeStart();
        // Has to be set for each run, since fever.StartOver does not touch the gathered value.
        feverValue = common.feverStart;
        if (RunGameManager.isValid)
            RunGameManager.instance.SendGetRunGameBestScore(null);
        LoadEffects();
        // Set before either load starts: the first callback brings it to 1 and returns, the second
        // goes on at 0, in whichever order they come.
        int rest = 2;
        _LoadCharacter(MODEL_ID_PLAYER, Complete);
        _LoadCourse(Complete);

        void Complete()
        {
            if (--rest > 0)
                return;
            SetLane(settings.character.defaultSelfPosIndex, true);
            PrepareCamera();
            // Reaches only gimmicks that are already in the course's list, so it has to wait for
            // the load.
            course.SetGimmicksActive(false);
            on_complete();
        }
    }

    private void StartOver()
    {
        (state, isEnd) = (STATE.NONE, false);
        (enemyKillNum, lifeGetNum, moveSpeedIndex) = (0, 0, 1);
        Array.Clear(breadGetNums);
        (moveSpeedRecoveryTime, actionRecoveryTime) = (0f, 0f);
        // Has to come before fever.StartOver, which clears the fever flag.
        if (isFever)
            ChangeMusic(common.bgmID, 0f);
        fever.StartOver();
        way.StartOver();
        laneTween.Stop();
        DeleteEffect();
        if (characterPlayer != null)
            Destroy(characterPlayer.SceneObject);
    }

    private static void LoadEffects()
    {
        if (!EffectManager.isValid)
            return;
        var names = settings.resources;
        string[] wanted =
        [
            names.speedLevelUpEffectName, names.jumpEffectName, names.jump2EffectName, names.slidingEffectName, names.landingEffectName,
            names.feverWaitEffectName, names.feverEffectName, .. names.feverButtonEffectNames, names.feverHitEffectName,
            .. names.feverKillEffectNames, names.hitEffectName, names.damageEffectName, .. names.getFeverupEffectNames,
            names.getHeartEffectName, names.directionFeverEffectName, names.directionScoreReachAEffectName,
            names.directionScoreReachBEffectName, names.directionScoreReachCEffectName,
        ];
        foreach (string name in wanted)
            EffectManager.instance.LoadAhead(name);
    }

    private void _LoadCharacter(int id, Action on_complete) => characterPlayer = StageObjectManager.instance.CreateRunGameCharacter(
        $"RunGameCharacter:{id}", id, id, id, true, charaParent, _ => on_complete());

    /// <summary>Loads the course up to where she can see, and its scenery.</summary>
    private void _LoadCourse(Action on_complete)
    {
        int rest = 2;
        course.Load(Complete);
        StartRoutine(_LoadBGStage(RungameStageContainer.instance.Get(1)?.bgstageid ?? settings.stage.defaultStageSceneID, Complete));

        void Complete()
        {
            if (--rest == 0)
                on_complete();
        }
    }

    private static IEnumerator _LoadBGStage(int id, Action on_complete)
    {
        if (StageGroundManager.isValid)
        {
            StageGroundManager.instance.Reset();
            yield return StageGroundManager.instance.DoLoadStageScene($"stage_{id:D9}");
        }

        // Called without a StageGroundManager too; otherwise the count in _LoadCourse would never
        // reach 0 and the run would not begin.
        on_complete();
    }

    private void PrepareCamera()
    {
        if (RunGameCameraManager.instance is not { } camera)
            return;
        camera.ClearModelSize();
        // Needs the loaded runner, because modelSize is Default while there is no model setting.
        // Without a runner the sizes stay cleared.
        if (characterPlayer != null)
            Array.Fill(camera.modelSizeArray, characterPlayer.modelSize);
        ChangeCamera(CAMERA_TYPE.DEFAULT);
    }
}
