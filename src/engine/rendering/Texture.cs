using System;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Silk.NET.OpenGL;

namespace Engine;

public enum TextureFilter
{
    Linear,
    Point,
}

public enum TextureWrap
{
    Clamp,
    Repeat,
    Mirror,
}

/// <summary>
/// A picture that shaders read. Its rows start at the bottom and its colours are multiplied by their alpha.
/// The driver gets it when it is first drawn.
/// </summary>
public class Texture : EngineObject
{
    private readonly Texture? original;

    /// <summary>Where its pixels can be read again, as long as nobody changes them.</summary>
    private ReadOnlyMemory<byte> file;

    private Task<LoosePixels>? reading;

    /// <summary>What was read from the file and the driver has not got yet.</summary>
    private LoosePixels? decoded;
    private byte[]? pixels;
    private GpuObject? stored;
    private TextureFilter filter;
    private TextureWrap wrap;
    private bool hasNewSampling = true;
    private bool isMissed;
    private bool? isOpaque;
    private int edition;

    /// <summary>A texture that is clear until pixels are set.</summary>
    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba8)
    {
        Width = width;
        Height = height;
        Format = format;
    }

    public Texture(Picture picture)
        : this(picture.Width, picture.Height)
    {
        pixels = picture.Pixels;
    }

    /// <summary>Another name for a texture, whose pixels it shares.</summary>
    internal Texture(Texture original)
        : this(original.Width, original.Height, original.Format)
    {
        this.original = original;
    }

    /// <summary>Takes a PNG, JPEG or WebP file, which is read when the texture is first drawn or <see cref="Decode"/> is called.</summary>
    public Texture(ReadOnlyMemory<byte> file)
    {
        (Width, Height) = Picture.ReadSize(file.Span);
        this.file = file;
    }

    /// <summary>One white pixel.</summary>
    public static Texture White => PlainTextures.White;

    public int Width { get; }

    public int Height { get; }

    public Vector2 Size => new(Width, Height);

    public TextureFormat Format { get; } = TextureFormat.Rgba8;

    /// <summary>
    /// Whether smaller copies are kept, which smooth pictures that are drawn much smaller than they are. Set it before the first use.
    /// </summary>
    public bool MipMaps { get; set; }

    /// <summary>Whether its file hides all that lies behind it. Known once that was read.</summary>
    public bool IsOpaque => original is { } shared ? shared.IsOpaque : isOpaque ?? false;

    /// <summary>Whether the pixels stay in memory after the driver has got them, so that they survive a new window.</summary>
    public bool KeepsPixels { get; set; }

    /// <summary>The pixels that are still in memory, rows from the bottom up.</summary>
    internal ReadOnlySpan<byte> KeptPixels => pixels;

    /// <summary>When it was last read or drawn, as <see cref="PixelBudget"/> counts.</summary>
    internal int LastUse { get; private set; }

    /// <summary>Grows with every change of its pixels.</summary>
    internal virtual int Edition => original is { } shared ? shared.Edition : edition;

    /// <summary>The bytes that <see cref="DropPixels"/> would free now.</summary>
    internal long SparedSize => file.IsEmpty || !HasPixels ? 0 : (long)Width * Height * (MipMaps ? 16 : 12) / 3;

    private bool HasPixels => decoded is not null || stored is { IsValid: true };

    public TextureFilter Filter
    {
        get => filter;
        set
        {
            if (filter == value)
                return;
            filter = value;
            MarkSamplingStale();
        }
    }

    public TextureWrap Wrap
    {
        get => wrap;
        set
        {
            wrap = value;
            MarkSamplingStale();
        }
    }

    /// <summary>
    /// Reads the file now, so that the first use does not have to. May run on any thread that is the only one to know the texture.
    /// </summary>
    public void Decode()
    {
        if (file.IsEmpty || HasPixels)
            return;
        var begun = reading;
        reading = null;
        decoded = begun is null ? Picture.DecodeLoose(file.Span) : begun.GetAwaiter().GetResult();
        isOpaque ??= !MemoryMarshal.Cast<byte, uint>(decoded.Bytes).ContainsAnyInRange(0u, 0xfeffffffu);
        LastUse = PixelBudget.Now;
        PixelBudget.Count(this);
    }

    public override bool Restore()
    {
        if (original is { } shared)
            return shared.Restore();
        if (!Gpu.IsOpen || file.IsEmpty || HasPixels)
            return true;
        var source = file;
        reading ??= Task.Run(() => Picture.DecodeLoose(source.Span));
        if (!reading.IsCompleted)
            return false;
        if (reading.IsCompletedSuccessfully)
            Decode();
        return true;
    }

    /// <summary>Replaces a part of the pixels: rows from the bottom up, 4 bytes each or 1 for <see cref="TextureFormat.Alpha8"/>.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> part)
    {
        int size = Format.BytesPerPixel();
        if (x < 0 || y < 0 || x + width > Width || y + height > Height || part.Length != width * height * size)
            throw new ArgumentOutOfRangeException(nameof(part), $"{width} x {height} pixels at {x}, {y} do not fit into {this}.");
        Drawing.MarkStale();
        edition++;
        TakePixels();
        isOpaque = false;
        if (stored is not { IsValid: true } || KeepsPixels)
            Keep(x, y, width, height, part);
        if (stored is { IsValid: true } target)
            Send(target.Name, x, y, width, height, part);
    }

    public void SetPixels(ReadOnlySpan<byte> all) => SetPixels(0, 0, Width, Height, all);

    /// <summary>The driver's name for the texture, made when needed. One that was destroyed is clear.</summary>
    internal uint ToDriver()
    {
        if (IsGone)
        {
            if (!isMissed)
                Log.Warning($"{this} is still shown, though it was destroyed.");
            isMissed = true;
            return PlainTextures.Clear.ToDriver();
        }

        if (original is { } shared)
            return shared.ToDriver();
        LastUse = PixelBudget.Now;
        if (stored is not { IsValid: true })
            stored = Store();
        if (hasNewSampling)
            SetSampling(stored.Name);
        return stored.Name;
    }

    /// <summary>Lets go of pixels that can be read again, until the next use.</summary>
    internal void DropPixels()
    {
        if (file.IsEmpty)
            return;
        DropDecoded();
        stored?.Free();
        stored = null;
    }

    internal override EngineObject CopyAsset()
    {
        if (original is { } shared)
            return shared.CopyAsset();
        return new Texture(Width, Height, Format)
        {
            Name = Name,
            Filter = Filter,
            Wrap = Wrap,
            MipMaps = MipMaps,
            file = file,
            isOpaque = isOpaque,
            pixels = (byte[]?)pixels?.Clone(),
        };
    }

    protected override void OnReleased()
    {
        stored?.Free();
        stored = null;
        pixels = null;
        file = default;
        reading = null;
        DropDecoded();
    }

    private protected virtual unsafe GpuObject Store()
    {
        try
        {
            Decode();
        }
        catch (Exception error) when (error is System.IO.InvalidDataException or ArgumentException)
        {
            Log.Error($"{Name}: {error.Message}");
            file = default;
        }

        if (KeepsPixels)
            TakePixels();
        var made = Allocate(decoded is null ? pixels : decoded.Bytes);
        DropDecoded();
        if (!KeepsPixels)
            pixels = null;
        return made;
    }

    /// <param name="content">Without any, the texture is clear.</param>
    private protected unsafe GpuObject Allocate(ReadOnlySpan<byte> content)
    {
        var gl = Gpu.Gl;
        var made = new GpuObject(GpuKind.Texture, gl.GenTexture());
        Gpu.EditTexture(made.Name);
        var (internalFormat, given, type) = Format.ToDriver();
        if (content.IsEmpty && Format is TextureFormat.Rgba8 or TextureFormat.Alpha8)
            content = new byte[Width * Height * Format.BytesPerPixel()];
        fixed (byte* data = content)
            gl.TexImage2D(TextureTarget.Texture2D, 0, internalFormat, (uint)Width, (uint)Height, 0, given, type, data);
        if (Format == TextureFormat.Alpha8)
        {
            foreach (var channel in (ReadOnlySpan<TextureParameterName>)[TextureParameterName.TextureSwizzleG,
                TextureParameterName.TextureSwizzleB, TextureParameterName.TextureSwizzleA])
                gl.TexParameter(TextureTarget.Texture2D, channel, (int)GLEnum.Red);
        }

        if (MipMaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        hasNewSampling = true;
        return made;
    }

    /// <summary>
    /// Has the pixels of the file where they can be changed, unless the driver has them. The file no longer tells of them.
    /// </summary>
    private void TakePixels()
    {
        Decode();
        if (decoded is not null)
            pixels = decoded.Bytes.ToArray();
        DropDecoded();
        file = default;
    }

    private void DropDecoded()
    {
        decoded?.Dispose();
        decoded = null;
    }

    private void MarkSamplingStale()
    {
        hasNewSampling = true;
        Drawing.MarkStale();
    }

    private void Keep(int x, int y, int width, int height, ReadOnlySpan<byte> part)
    {
        int size = Format.BytesPerPixel();
        pixels ??= new byte[Width * Height * size];
        for (int row = 0; row < height; row++)
            part.Slice(row * width * size, width * size).CopyTo(pixels.AsSpan(((y + row) * Width + x) * size));
    }

    private unsafe void Send(uint name, int x, int y, int width, int height, ReadOnlySpan<byte> part)
    {
        var (_, given, type) = Format.ToDriver();
        Gpu.EditTexture(name);
        fixed (byte* data = part)
            Gpu.Gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height, given, type, data);
        if (MipMaps)
            Gpu.Gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    private void SetSampling(uint name)
    {
        hasNewSampling = false;
        Gpu.EditTexture(name);
        bool smooth = filter == TextureFilter.Linear;
        var magnified = smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest;
        var reduced = MipMaps ? TextureMinFilter.LinearMipmapNearest : smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest;
        var edge = wrap switch
        {
            TextureWrap.Repeat => TextureWrapMode.Repeat,
            TextureWrap.Mirror => TextureWrapMode.MirroredRepeat,
            _ => TextureWrapMode.ClampToEdge,
        };
        var gl = Gpu.Gl;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)magnified);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)reduced);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)edge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)edge);
    }
}
