using System;
using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Plays sounds through the controller, from pools of players. The music is in <c>SoundManager.Music.cs</c>.</summary>
public partial class SoundManager : SoundManagerBase
{
    private const int TypeCount = 5;

    /// <summary>Seconds in which a clip does not start a second time.</summary>
    private const float latestTime = 0.1f;

    /// <summary>All that play or fade out, the oldest first.</summary>
    protected readonly List<SoundPlayer> playSound = new();

    private readonly List<SoundObject> soundObjectPool = new();
    private readonly List<SoundPlayer> soundPlayerPool = new();
    private readonly List<LatestSound> latestList = new();
    private readonly IntKeyDictionary<SoundPlayer> singleIdList = new();
    private readonly float[] typeVolume = new float[TypeCount];
    private readonly uint[] disableFlags = new uint[TypeCount];
    private readonly SoundPlayer.OnPlayEnd _EndSound;

    private float _masterVolume = 1f;

    public SoundManager()
    {
        _EndSound = EndSound;
        Array.Fill(typeVolume, 1f);
    }

    public override float masterVolume
    {
        get => _masterVolume;
        set
        {
            if (_masterVolume == value)
                return;
            _masterVolume = value;
            UpdateMusicVolume();
            UpdateVolume();
        }
    }

    public override SoundPlayer? Play(
        Type type, Transform? master, object? clip, float volume = 1f, bool loop = false, int single_id = -1, int priority = 0)
    {
        if (Log.Level == LogLevel.Debug)
            Log.Debug($"{type}: master={(master != null ? master.Name : "null")}");
        if (clip is null || IsTypeDisable(type) || isExistLatest(clip) || StopBySingleID(single_id, priority) < 0)
            return null;
        var player = type switch
        {
            Type.SE3D or Type.Voice3D => Play3D(type, master, clip, volume, loop, single_id, priority),
            Type.SE2D or Type.Voice2D or Type.ME => Play2D(type, clip, volume, loop, single_id, priority),
            _ => null,
        };
        if (player is null)
            return null;
        AddLatestList(player, clip);
        if (single_id != -1)
            singleIdList[single_id] = player;
        return player;
    }

    public override void OneShot(Vector3 position, object? clip, float volume = 1f)
    {
        if (clip is null || isExistLatest(clip) || Play3D(Type.SE3D, null, clip, volume, false, -1) is not { } player)
            return;
        player.SetPosition(position);
        AddLatestList(player, clip);
    }

    public override void OneShot(Transform? master, object? clip, float volume = 1f) => Play(Type.SE3D, master, clip, volume);

    public override void OneShot(object? clip, float volume = 1f) => Play(Type.SE2D, null, clip, volume);

    public override SoundObject? Play3D(
        Type type, Transform? master, object clip, float volume, bool loop, int single_id, int priority = 0)
    {
        if (controller is null)
            return null;
        var player = soundObjectPool.PopBack() ?? SoundObject.Create();
        if (!player.Initialize(type, master, clip, volume, loop, single_id, priority, _EndSound))
            return null;
        playSound.Add(player);
        return player;
    }

    public override SoundPlayer? Play2D(Type type, object clip, float volume, bool loop, int single_id, int priority = 0)
    {
        if (controller is null)
            return null;
        var player = soundPlayerPool.PopFront() ?? CreatePlayer(controller);
        if (!player.Initialize(type, clip, volume, loop, single_id, priority, _EndSound))
            return null;
        playSound.Add(player);
        return player;
    }

    public override float GetVolume(Type type) => typeVolume[(int)type];

    public override void SetVolume(Type type, float volume)
    {
        if (typeVolume[(int)type] == volume)
            return;
        typeVolume[(int)type] = volume;
        UpdateVolume();
    }

    public override void SetTypeDisable(Type type, bool is_disable, int id = 0)
    {
        uint reason = 1u << id;
        if (is_disable)
            disableFlags[(int)type] |= reason;
        else
            disableFlags[(int)type] &= ~reason;
    }

    public override void SetAllTypeDisable(bool is_disable, int id = 0)
    {
        for (int i = 0; i < TypeCount; i++)
            SetTypeDisable((Type)i, is_disable, id);
    }

    public override bool IsTypeDisable(Type type) => (uint)type < TypeCount && disableFlags[(int)type] != 0;

    public override bool isPlayingBySingleID(int single_id) => single_id != -1 && singleIdList.ContainsKey(single_id);

    public override int GetPriorityBySingleID(int single_id) =>
        single_id != -1 && singleIdList[single_id] is { } holder ? holder.priority : -1;

    public override int StopBySingleID(int single_id, int priority = int.MaxValue)
    {
        if (single_id == -1 || singleIdList[single_id] is not { } holder)
            return 0;
        if (holder.priority > priority)
            return -1;
        holder.Stop(true);
        singleIdList.Remove(single_id);
        return 1;
    }

    /// <summary>Notes that a clip has just been started.</summary>
    public virtual void AddLatestList(SoundPlayer? player, object clip)
    {
        var latest = LatestSound.Get();
        latest.sound = player;
        latest.clip = clip;
        latest.time = Time.UnscaledNow + latestTime;
        latestList.Add(latest);
    }

    public virtual bool isExistLatest(object clip) => latestList.Any(static (latest, clip) => ReferenceEquals(latest.clip, clip), clip);

    public virtual void RemoveLatestList(SoundPlayer player)
    {
        for (int i = 0; i < latestList.Count; i++)
        {
            if (!ReferenceEquals(latestList.datas[i].sound, player))
                continue;
            ForgetLatest(i);
            return;
        }
    }

    public virtual void UpdateLatestList()
    {
        while (latestList.Front is { } oldest && oldest.time <= Time.UnscaledNow)
            ForgetLatest(0);
    }

    /// <summary>Takes back the player of a sound that has ended.</summary>
    public virtual void EndSound(SoundPlayer player)
    {
        RemoveLatestList(player);
        if (player.singleId != -1)
            singleIdList.Remove(player.singleId);
        player.ResetSingleId();
        playSound.Remove(player);
        controller?.Cleanup(player);
        if (player is SoundObject positioned)
            soundObjectPool.Add(positioned);
        else
            soundPlayerPool.Add(player);
    }

    public virtual void UpdateVolume()
    {
        foreach (var player in playSound)
            player.UpdateVolume();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        controller ??= new EngineAudioController();
        bgm = controller.CreateSource2D(SceneObject);
    }

    protected override void OnLateFrame()
    {
        for (int i = 0; i < playSound.Count;)
        {
            var player = playSound.datas[i];
            player.OnUpdate();
            // One that has ended is no longer in the list.
            if (i < playSound.Count && ReferenceEquals(playSound.datas[i], player))
                i++;
        }

        UpdateLatestList();
    }

    private SoundPlayer CreatePlayer(ISoundController controller)
    {
        var player = controller.CreateSoundPlayer();
        player.source = controller.CreateSource2D(SceneObject);
        return player;
    }

    private void ForgetLatest(int index)
    {
        var latest = latestList.PopAt(index);
        LatestSound.Release(ref latest);
    }

    /// <summary>A clip that has just been started.</summary>
    public class LatestSound : PoolableObject<LatestSound>
    {
        public SoundPlayer? sound;
        public object? clip;

        /// <summary>When it may start again.</summary>
        public double time;

        public override void OnPool()
        {
            sound = null;
            clip = null;
            time = 0f;
        }
    }
}
