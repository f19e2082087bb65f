using System;
using System.Numerics;
using System.Threading;
using Engine;
using Engine.Tests.Gallery;
using Quarn;
using Monitor = Quarn.Monitor;

namespace Paperlight.Tests.Gallery;

/// <summary>An hour at the theatre: two of the troupe on a stage, a third who tells the tale, a film, and paper snow.</summary>
internal sealed class Show : IDisposable
{
    private readonly Gallery gallery;
    private readonly Camera camera;
    private readonly Transform sun;
    private readonly string[] faces;
    private float time;

    /// <param name="stage">Its number.</param>
    /// <param name="left">Who stands there, by the number of the costume.</param>
    /// <param name="right">The same.</param>
    /// <param name="teller">The same.</param>
    public Show(int stage, int left, int right, int teller)
    {
        gallery = new Gallery("show");
        Render = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!, gallery.Root).Get<RenderManager>()!;
        Render.InitializeRender(Screen.Width);
        Render.screenPostProcessPipeline!.SetBloomDefaultParams();
        Render.EnablePostProcess(true);
        UIManager.instance.SetBackScreenTexture(Render.renderTex, UISystemManager.BackscreenMatchMode.Stretch);
        Movie = gallery.Root.SceneObject.Add<MoviePlayer>();
        Movie.Open(gallery.Load<TextAsset>("xor/one/movie_common/op_short.usm").Bytes);
        Movie.Prepare();
        gallery.StepUntil(() => Movie.State == MovieState.Ready);
        gallery.Get<RawImageEx>("Film/Picture").Texture = Movie.Texture;
        var (first, second) = (LoadFigure(left), LoadFigure(right));
        var portrait = gallery.Load<SceneObject>($"xor/dir/portrait2d/{teller:D9}/{teller:D9}");
        faces = Faces.Read(gallery.Load<TextAsset>);
        var spark = gallery.Load<Texture>("xor/dir/stage_set/square/spark");

        // What moves begins after all that may take a while, so that every show is the same.
        gallery.OpenScene($"xor/one/stage/stage_{stage:D9}");
        sun = SceneObject.Find("Sun")!.Transform;
        camera = PlaceCamera();
        Left = Enter(first, -0.8f);
        Right = Enter(second, 0.8f);
        ShowTeller(portrait);
        AddSnow();
        Dress(spark);
        Movie.Play();
    }

    public RenderManager Render { get; }

    public Animator Left { get; }

    public Animator Right { get; }

    public MoviePlayer Movie { get; }

    public void Dispose() => gallery.Dispose();

    /// <summary>Lets time pass, in which the light swings to and fro. Whoever has played an act waits for the next one.</summary>
    public void Run(float seconds)
    {
        for (int frames = (int)MathF.Round(seconds * 30f); frames > 0; frames--)
        {
            gallery.Host.Step();
            time += 1f / 30f;
            sun.EulerAngles = new Vector3(38f, 26f + 10f * MathF.Sin(time * 1.3f), 0f);
            foreach (var figure in (ReadOnlySpan<Animator>)[Left, Right])
            {
                if (IsIn(figure, "end"))
                    figure.CrossFade("wait", 0.1f);
            }
        }
    }

    /// <summary>The two turn to each other as far as sheets of paper may, without hiding their faces.</summary>
    public void Meet()
    {
        const int Frames = 12;
        for (int i = 1; i <= Frames; i++)
        {
            float angle = 38f * i / Frames;
            Left.Transform.EulerAngles = new Vector3(0f, 180f - angle, 0f);
            Right.Transform.EulerAngles = new Vector3(0f, 180f + angle, 0f);
            Run(1f / 30f);
        }
    }

    public static bool IsIn(Animator figure, NameHash act) => !figure.IsInTransition() && figure.GetState().Is(act);

    /// <summary>What the audience sees now.</summary>
    public Picture Look()
    {
        camera.Draw();

        // Films are read beside the frames, which come much faster here than in a game: time stands still until the film is there.
        for (int i = 0; i < 10; i++)
        {
            Thread.Sleep(10);
            gallery.Host.StepBy(0.0);
        }

        return gallery.Host.ReadScreen();
    }

    public Picture Cut(string path, Picture screen)
    {
        var middle = gallery.MiddleOf(path);
        var size = gallery.Get<RectTransform>(path).Size * (screen.Height / 640f);
        return PictureComparison.Cut(screen, (int)(middle.X - size.X / 2f), (int)(middle.Y - size.Y / 2f), (int)size.X, (int)size.Y);
    }

    private SceneObject LoadFigure(int number) => gallery.Load<SceneObject>($"xor/one/chara_model_base/model_base_{number:D9}");

    /// <summary>It draws only when somebody looks.</summary>
    private Camera PlaceCamera()
    {
        var placed = Render.mainCamera;
        placed.Enabled = false;
        placed.FieldOfView = 22f;
        placed.Transform.Position = new Vector3(0f, 2.5f, -12.7f);
        placed.Transform.EulerAngles = new Vector3(3.7f, 0f, 0f);
        return placed;
    }

    private Animator Enter(SceneObject template, float x)
    {
        var figure = EngineObject.Instantiate(template);
        figure.Transform.Position = new Vector3(x, 0f, -0.9f);
        figure.Transform.EulerAngles = new Vector3(0f, 180f, 0f);
        Faces.Give(figure, faces);
        return figure.Get<Animator>()!;
    }

    private void ShowTeller(SceneObject template)
    {
        var monitor = gallery.Get<Monitor>("Teller/Portrait");
        var item = monitor.GetMonitorItem();
        EngineObject.Instantiate(template, item.rootTransform);
        item.SetLayerChildren();
        monitor.Show(true);
    }

    /// <summary>Scraps of paper that turn in the air between the layers of the stage.</summary>
    private static void AddSnow()
    {
        var snow = new SceneObject("Snow").Add<ParticleSystem>();
        snow.SharedMaterial = new Material(Shader.Find("Floating"));
        snow.Transform.Position = new Vector3(0f, 4.6f, 1.4f);
        snow.Transform.EulerAngles = new Vector3(180f, 0f, 0f);
        (snow.Area, snow.Rate, snow.Spread) = (new Vector3(8f, 0.1f, 6.4f), 16f, 12f);
        (snow.Lifetime, snow.StartSpeed, snow.StartSize) = (new Vector2(7f, 9f), new Vector2(0.45f, 0.75f), new Vector2(0.035f, 0.075f));
        (snow.StartRotationTo, snow.Spin, snow.SpinTo) = (new Vector3(360f), new Vector3(-160f), new Vector3(160f));
        snow.StartColor = new Gradient(
            new GradientKey(0f, Color.FromBytes(247, 244, 238)), new GradientKey(0.7f, Color.FromBytes(235, 237, 242)),
            new GradientKey(1f, Color.FromBytes(242, 167, 160)));
        snow.Simulate(9f);
    }

    /// <summary>Snow falls behind the canvas, sparks rise before it.</summary>
    private void Dress(Texture spark)
    {
        gallery.Get<RawImageEx>("Shade").Material = new Material(Shader.Find("Vignette"));
        var canvas = gallery.Root.SceneObject.GetInParents<Canvas>()!;
        foreach (var (name, order) in new[] { ("Snow", -1), ("Sparks", 1) })
        {
            var particles = gallery.Get<ParticleSystem>(name);
            particles.SceneObject.SetActive(true);
            particles.SceneObject.Layer = canvas.SceneObject.Layer;
            particles.SortingOrder = canvas.SortingOrder + order;
            particles.Simulate(9f);
        }

        gallery.Get<ParticleSystem>("Sparks").Texture = spark;
    }
}
