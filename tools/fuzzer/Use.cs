/*
 * Holds what the readers in Readers.All run: each method parses its bytes and then goes on to use
 * the result, since much damage shows only there. Errors are left to Reader.FindFault, which tells
 * a refusal from a fault; the few caught here are ones the game copes with itself. The static
 * objects serve all inputs of a process, so whatever an input leaves in them or in the engine is
 * there for the next.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Text.Json;
using DWAL;
using Engine;
using proto;
using Qel;
using Quarn;

namespace Paperlight.Fuzzer;

/// <summary>Reads inputs and does with them what the game would do next.</summary>
internal static class Use
{
    /// <summary>
    /// Takes the place of every texture that a template links to.
    /// </summary>
    private static readonly Texture picture = new(4, 4);
    private static readonly Connection connection = new();
    private static readonly DiffResultDataManagerGen store = new();
    private static readonly TextGenerator layout = new();
    private static readonly Font font = new(Samples.File("sample.otf").Single().Bytes);
    private static readonly HttpAESCrypt wireCipher = new("key");

    internal static ActionsvMsgPackGen Messages { get; } = new();

    /// <summary>
    /// True for a known kind that has no Read of its own; an unknown type gives false.
    /// </summary>
    internal static bool IsTemplate(string type) => AssetKind.Find(type) is { Read: null };

    /// <summary>
    /// An unregistered type gives false, so this relies on the assemblies that Readers registers.
    /// </summary>
    internal static bool IsTable(string type) => TypeRegistry.Find<DataAsset>(type) is { } found && found.IsAssignableTo(typeof(ITable));

    internal static bool IsMix(Input input) => input.Bytes.AsSpan().IndexOf("\"buses\""u8) >= 0;

    internal static void Archive(byte[] bytes)
    {
        using var archive = new Archive(new MemoryStream(bytes));
        // Reading each asset carries the test beyond the index to the contents.
        foreach (var asset in archive.Index.Assets)
            archive.Read(asset.File);
    }

    /// <summary>
    /// A recipe is only a description until Make is called, so it is made here as well.
    /// </summary>
    internal static void Template(byte[] bytes)
    {
        var asset = LoadTemplate(bytes);
        if (asset is AssetRecipe recipe)
            recipe.Make();
    }

    /// <summary>
    /// Shows what a template holds for a frame. Faults of single components are theirs, and the log's; the game has to go on.
    /// </summary>
    internal static void Scene(byte[] bytes)
    {
        if (LoadTemplate(bytes) is not SceneObject template)
            return;
        var shown = EngineObject.Instantiate(template);
        // Needs the EngineHost that Worker.Run creates before it makes the samples.
        EngineHost.Current!.Step(1.0 / 30.0);
        // Both the copy and its template go, or they would pile up in the engine and take part in
        // the step of the next input.
        EngineObject.DestroyNow(shown);
        EngineObject.DestroyNow(template);
    }

    internal static void Acts(byte[] bytes)
    {
        if (LoadTemplate(bytes) is not AnimationController controller)
            return;
        var figure = new SceneObject("figure");
        var animator = figure.Add<Animator>();
        animator.Controller = controller;
        // Three steps of 0.4 move the animator on by 1.2 in all, each starting from where the last
        // one ended.
        for (int i = 0; i < 3; i++)
            animator.Advance(0.4f);
        EngineObject.DestroyNow(figure);
    }

    internal static void Mesh(byte[] bytes)
    {
        var mesh = MeshFile.Read(bytes);
        mesh.BuildIndices();
        // Bending needs one weight for each vertex; other meshes are done after their indices. The
        // matrices are all zero, as only the way there matters and not the shape that results.
        if (mesh.Weights.Count == mesh.Vertices.Count)
            new Skin(mesh).Bend(new Matrix4x4[mesh.BindPlaces.Count]);
    }

    internal static void Font(byte[] bytes)
    {
        var font = new Font(bytes);
        // The text has Latin letters, a Chinese character, a line break and a bold tag, so that
        // several parts of the font are asked for.
        layout.Populate("Tower, 星\n<b>AV</b>", new TextSettings { Font = font, Extents = new Vector2(300f, 200f) });
        EngineObject.DestroyNow(font);
    }

    internal static void Clip(byte[] bytes)
    {
        // The times are shares of the clip: with a length of 2 they are 0.05 and 0.1. A length of
        // 0 doesn't throw here but passes infinity on.
        var clip = Packed<AnimationClip>(bytes);
        // As far as one frame of the game gets.
        clip.MotionBetween(0.1 / clip.Length, 0.2 / clip.Length);
        clip.FrameAt(0.2 / clip.Length);
    }

    internal static void Movie(byte[] bytes)
    {
        var movie = AviFile.Read(bytes);
        // Comes before the Picture, so that a size it refuses never leads to an allocation.
        movie.CheckSize();
        movie.MakeSound();
        var picture = new Picture(movie.Width, movie.Height);
        try
        {
            // The try is around the whole loop, so the first damaged frame ends it. Uncaught, the
            // error would count as a fault, as this reader is expected to refuse with
            // MovieException.
            for (int frame = 0; frame < int.Min(movie.FrameCount, 3); frame++)
                picture.Load(movie.GetFrame(frame));
        }
        catch (InvalidDataException)
        {
            // One frame is damaged: the player says so when it gets there.
        }
    }

    internal static void Bank(byte[] bytes)
    {
        foreach (var material in BankImage.Read(bytes).Materials)
        {
            if (material.Format != MaterialFormat.Opus)
                continue;
            var packets = new OpusPackets(material);
            // Room for one second of all channels. The loop moves on by a second of frames, so its
            // last call may begin less than a second before the end.
            short[] second = new short[Mixer.Rate * material.Channels];
            for (int first = 0; first < material.Frames; first += Mixer.Rate)
                packets.Unpack(first, second);
            // Jumps back to where a loop would start again, after the packets were read in order.
            packets.Unpack(material.LoopStart, second);
        }
    }

    internal static void Manifest(byte[] bytes)
    {
        var data = Packed<AssetBundleManifestInfo>(bytes).data;
        // Looks up a fixed name, whether or not the manifest has it.
        data.Get("xor/one/container/item");
        int count = 0;
        for (var file = data.begin; file.isValid; file = file.next)
        {
            // Stops a chain of records that runs in a circle: with a count of 2, the third record
            // throws. This is not an InvalidDataException, so it is reported as a fault.
            if (++count > data.count)
                throw new InvalidOperationException("There are more records than the manifest says.");
            file.GetFileName(out _);
            file.GetAssetBundleName(out var name);
            data.Get(name);
            for (int i = 0; i < file.dependencyCount; i++)
                file.GetDependency(i).GetFileName(out _);
        }
    }

    /// <summary>
    /// Takes the whole input because Kind names the type of table to create.
    /// </summary>
    internal static void Table(Input input) => ((IPackedAsset)TypeRegistry.CreateDataAsset(input.Kind)).Unpack(input.Bytes);

    internal static void Save(byte[] bytes)
    {
        try
        {
            // Bad encryption comes out as FormatException, which the reader expects; text that
            // decrypts but isn't valid JSON is caught below.
            Json.Read<GetOfflineUserInfoReceiveData>(AES2.DecryptRJ256(Encoding.UTF8.GetString(bytes)));
        }
        catch (JsonException)
        {
            // Both errors make the game take the save before this one.
        }
    }

    /// <summary>The ciphers of stored words and of the wire. Each tells in its own way that it was not meant.</summary>
    internal static void Cipher(byte[] bytes)
    {
        // AES is reached only when the wire cipher returns without an error.
        wireCipher.DecryptBytesToString(bytes);
        AES.DecryptRJ256(bytes);
    }

    internal static void Reply(byte[] bytes)
    {
        // The store outlives the input, so cards from an earlier reply are taken out first.
        store.user_battle_card.Clear();
        Watch(() => SocialsvProtoGen.RecvCall<GetOfflineUserInfoReceiveData>(
            200, Encoding.UTF8.GetString(bytes), static player => FavoriteCards.Read(player.user_profile_info?.name), null, default, true));
    }

    internal static void Packet(byte[] bytes)
    {
        // Starts taken at 1 only to enter the loop. If the first call takes 20 of 30 bytes, the
        // next gets the remaining 10; a call that takes nothing ends it.
        for (int at = 0, taken = 1; taken > 0 && at < bytes.Length; at += taken)
            taken = connection.UnpackStream(bytes[at..], bytes.Length - at);
    }

    internal static void PageMessage(byte[] bytes)
    {
        string message = Encoding.UTF8.GetString(bytes);
        // Set before Receive, so that a request is answered at once and on the spot. The answer
        // carries what follows the first colon, or the whole message if there is none, between an
        // empty first and last line.
        SocialsvProtoGen.onSendCall = (_, _, answer) =>
        {
            answer(200, $"\n{Json.Write(new WebRequestReceiveData { str = message[(message.IndexOf(':') + 1)..] })}\n");
            return 1;
        };
        Watch(() => WebPageHooks.Receive(Utility.BundledPages, message, static _ => { }));
        SocialsvProtoGen.onSendCall = null;
    }

    /// <summary>Errors that go no further than the log have left something half done.</summary>
    private static void Watch(Action receive)
    {
        string? fault = null;
        // Keeps the first message that contains a stack trace; plain complaints are ignored.
        void Note(LogLevel level, string message) => fault ??= message.Contains("\n   at ", StringComparison.Ordinal) ? message : null;
        Log.Written += Note;
        receive();
        Log.Written -= Note;
        // FindFault returns this text as the fault. Three lines, the error and where it arose, are
        // enough for Worker and Shrinker to recognise the same fault again.
        if (fault is not null)
            throw new LoggedException(string.Join(" <", fault.Split('\n')[..3]));
    }

    internal static void Markup(byte[] bytes) =>
        layout.Populate(Encoding.UTF8.GetString(bytes), new TextSettings { Font = font, Extents = new Vector2(300f, 200f) });

    internal static void Script(byte[] bytes)
    {
        var reader = new CsvReader(Encoding.UTF8.GetString(bytes));
        // The reader already stands on the first line, so that is read before NextLine is asked.
        // Each line is taken as text, number, whole number, over and over, until a Pop gives
        // false.
        do
        {
            while (reader.Pop(out string _, "") && reader.Pop(out float _, 0f) && reader.Pop(out int _, 0))
            {
            }
        }
        while (reader.NextLine());
    }

    internal static T Packed<T>(byte[] bytes) where T : DataAsset, IPackedAsset
    {
        // Created by its bare type name, so T must be in an assembly that Readers has registered.
        var asset = (T)TypeRegistry.CreateDataAsset(typeof(T).Name);
        asset.Unpack(bytes);
        return asset;
    }

    /// <summary>
    /// Links to anything but a texture resolve to null, so what loads a template has to do without
    /// them.
    /// </summary>
    private static EngineObject LoadTemplate(byte[] bytes) =>
        TemplateLoader.Load("damaged", bytes, static link => link.Type == typeof(Texture) ? picture : null);

    /// <summary>A connection that is open to whatever comes.</summary>
    private sealed class Connection : MsgPackProtocolClient<ActionsvMsgPackGen>
    {
        /// <summary>
        /// The text is thrown away; only an error on the way to it counts.
        /// </summary>
        protected override void OnReceiveMsgPack(IMsgPackHeader header, IMsgPackData data, Type data_type) => data.ToString();
    }
}
