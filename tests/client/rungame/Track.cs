/*
 * Builds a run that tests can drive by hand. The internal constructor loads settings, tables and
 * server constants and creates the manager; the public one chains to it, waits for initialization,
 * lays a road and starts play. A test then places a gimmick with Put, acts with Do and reads the
 * outcome through the properties. The manager, the settings and PlayerData.Store are reached
 * through statics, so two tracks alive at once would share them.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Paperlight.Tests.MasterData;
using proto;
using Quarn;

namespace Paperlight.Tests.RunGame;

/// <summary>A run with the game's own course, models and settings on a road without scenery, ready to start.</summary>
internal sealed class Track : IDisposable
{
    private readonly TableSet tables = new();

    public Track()
        : this(new TestHost())
    {
        // Initialization finishes through a callback, so the host is stepped until the flag is
        // set; the road and the start of play have to wait for that.
        Run.GameInitialize(Assets.Root.Transform, () => IsReady = true);
        Assets.StepUntil(() => IsReady);
        AddRoad();
        Clear();
        Run.Play();
        Assets.Host.Step();
    }

    /// <summary>Everything but the run itself.</summary>
    internal Track(TestHost host)
    {
        Assets = new PackedAssets(host);
        Assets.Root.KeepAcrossScenes();
        EngineObject.Instantiate(Assets.Load<SceneObject>("xor/one/settings/run_game_settings"), Assets.Root.Transform);
        foreach (string file in Directory.GetFiles(Repository.Find("content/xor/one/container"), "rungame*.csv"))
            tables.Add(new TableImporter().Import(Path.GetFileName(file), File.ReadAllText(file))!);
        PlayerData.Store = new DiffResultDataManagerGen();
        PlayerData.Store.SetMemberByName("_server_const", new ServerConstInfo
        {
            run_game_life_point_start = 3,
            run_game_life_point_max = 5,
            run_game_score_rate_fever = 2,
            run_game_score_bread_get = 100,
            run_game_score_bread_ex_get = 1000,
            run_game_score_life_get = 500,
            run_game_score_life_get_by_life_max = 1000,
            run_game_score_enemy_kill = 300,
            run_game_score_stage_clear = 2000,
        });
        Assets.Root.Add<StageObjectManager>();
        RunGameMainManager.Create();
        Run.Transform.SetParent(Assets.Root.Transform);
    }

    public PackedAssets Assets { get; }

    public bool IsReady { get; private set; }

    public RunGameMainManager Run => RunGameMainManager.instance;

    public RunGameCharacterObject Suzu => Run.characterPlayer!;

    public RunGameSettings Settings => RunGameSettings.instance;

    public void Dispose()
    {
        Assets.Dispose();
        tables.Dispose();
        PlayerData.Store!.Dispose();
        PlayerData.Store = null;
    }

    /// <summary>Puts one thing on her lane, so many metres ahead, and nothing else.</summary>
    public RunGameCharacterObject Put(int gimmick, float ahead)
    {
        var put = Run._LoadGimmick(gimmick, Run.stageIndex)!;
        // Zero-length steps let loading go on without game time passing. This loops until the
        // gimmick reports that it has loaded.
        while (put.isLoading)
            Assets.Host.StepBy(0.0);
        // Cleared only after loading, so that nothing which appeared during those steps stays; the
        // new gimmick survives because it joins the list further down.
        Clear();
        // Ahead is towards negative Z. Subtracting the Z that the run already gives it cancels
        // that part: with ahead 10 and a place at -4, the offset is -6 and the sum -10.
        put.offsetPos = new Vector3(Suzu._position.X, 0f, -ahead - Run.GetPlace(put).Z);
        put._position = put.lastPos = Run.GetPlace(put);
        Run.gimmickObjects.Add(put);
        return put;
    }

    /// <summary>Does what a player chooses, as the page would, and lets it be for some frames.</summary>
    public void Do(Scout.Choice choice, int frames)
    {
        // A lane change is asked for once, before any step, whereas sliding is renewed on every
        // frame and any other choice releases it.
        if (choice is Scout.Choice.Left or Scout.Choice.Right)
            Run.MoveLane(choice == Scout.Choice.Left ? -1 : 1);
        for (int i = 0; i < frames; i++)
        {
            if (choice == Scout.Choice.Down)
                Run.Sliding();
            else
                Run.SlidingUp();
            // Only on the first frame, or a long wait would ask for a new jump each time.
            if (choice == Scout.Choice.Jump && i == 0)
                Run.Jump(false);
            Assets.Host.Step();
        }
    }

    /// <summary>Takes everything off the road.</summary>
    public void Clear()
    {
        foreach (var thing in Run.gimmickObjects)
            EngineObject.DestroyNow(thing.SceneObject);
        // Emptied after the loop, because changing a list while foreach walks it throws.
        Run.gimmickObjects.Clear();
    }

    private static void AddRoad()
    {
        var pieces = Enumerable.Range(0, 2).Select(i => new SceneObject($"Piece{i}").Transform).ToArray();
        for (int i = 0; i < pieces.Length; i++)
            pieces[i].LocalPosition = new Vector3(0f, 0f, -20f * i);
        new SceneObject("Road").Add(new RunGameStage { roadBlocks = pieces });
    }
}
