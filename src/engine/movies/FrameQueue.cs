using System;
using System.Threading;

namespace Engine;

/// <summary>
/// Decodes the next frames of a movie on other threads, several at once. Frames are counted on when the movie starts over, so that its
/// beginning is there when its end is shown.
/// </summary>
internal sealed class FrameQueue
{
    private const int Ahead = 6;

    private readonly AviFile movie;
    private readonly Slot[] slots = new Slot[Ahead];

    internal FrameQueue(AviFile movie)
    {
        this.movie = movie;
        for (int i = 0; i < slots.Length; i++)
            slots[i] = new Slot(movie);
    }

    /// <summary>Begins to decode a frame and those after it, as far as there is room.</summary>
    internal void Ask(long frame, bool loops)
    {
        for (long next = frame; next < frame + Ahead && (loops || next < movie.FrameCount); next++)
            slots[next % Ahead].Ask(next);
    }

    /// <summary>The pixels of a frame, or null while there are none. Throws a <see cref="MovieException"/> when it is damaged.</summary>
    internal byte[]? Find(long frame) => slots[frame % Ahead].Find(frame);

    private sealed class Slot(AviFile movie) : IThreadPoolWorkItem
    {
        private readonly Picture picture = new(movie.Width, movie.Height);
        private long frame = -1;
        private string? fault;
        private volatile bool isBusy;

        void IThreadPoolWorkItem.Execute()
        {
            fault = null;
            try
            {
                picture.Load(movie.GetFrame((int)(frame % movie.FrameCount)));
            }
            catch (Exception error)
            {
                // On this thread it would end the game.
                fault = error.Message;
            }

            isBusy = false;
        }

        internal void Ask(long wanted)
        {
            if (isBusy || frame == wanted)
                return;
            frame = wanted;
            isBusy = true;
            ThreadPool.UnsafeQueueUserWorkItem(this, false);
        }

        internal byte[]? Find(long wanted)
        {
            if (isBusy || frame != wanted)
                return null;
            return fault is null
                ? picture.Pixels : throw new MovieException($"Frame {wanted % movie.FrameCount + 1} of the movie is damaged: {fault}");
        }
    }
}
