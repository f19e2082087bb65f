using System;
using Engine;

namespace Quarn;

/// <summary>
/// Plays a text as timed commands, one a line: a command word, then its arguments. It knows "wait" and its seconds; subclasses
/// add their own in <see cref="OnCommandLine"/>.
/// </summary>
public class CsvSequencer : QuarnSceneBase
{
    protected CsvReader reader;
    protected string nowCommand = "";

    /// <summary>Seconds left of a running wait.</summary>
    protected float waitTime;

    /// <summary>Called at the start of every frame while playing.</summary>
    protected Action? onUpdateCommand;

    public bool isPlaying { get; protected set; }

    public virtual void Initialize(string csv_text)
    {
        reader = new CsvReader(csv_text);
        isPlaying = false;
    }

    public virtual void Play() => isPlaying = true;

    public virtual bool IsWait() => waitTime > 0f;

    /// <summary>Lets a subclass pass over lines.</summary>
    public virtual bool IsSkip(string command) => false;

    public virtual bool IsCommand(string command) => nowCommand == command;

    /// <summary>Reads the next argument of the command.</summary>
    public virtual bool Pop(out string v, string def = "") => reader.Pop(out v, def);

    public virtual bool Pop(out int v, int def = 0) => reader.Pop(out v, def);

    public virtual bool Pop(out float v, float def = 0f) => reader.Pop(out v, def);

    protected override void OnFrame()
    {
        if (!isPlaying)
            return;
        onUpdateCommand?.Invoke();
        while (!reader.isAllEnd && !IsWait())
        {
            Pop(out nowCommand);
            if (!IsSkip(nowCommand))
                OnCommandLine();
            reader.NextLine();
        }

        isPlaying = !reader.isAllEnd || IsWait();
    }

    protected override void OnDestroyed() => onUpdateCommand = null;

    /// <summary>Runs the command of the current line. Whether it was known and complete.</summary>
    protected virtual bool OnCommandLine() => IsCommand("wait") && OnWaitCommand();

    protected virtual bool OnWaitCommand()
    {
        onUpdateCommand -= CountDown;
        onUpdateCommand += CountDown;
        return Pop(out waitTime);
    }

    private void CountDown()
    {
        waitTime -= Time.Delta;
        if (waitTime <= 0f)
            onUpdateCommand -= CountDown;
    }
}
