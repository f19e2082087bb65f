/*
 * Builds a scene from template text and gives it behaviour with four small components. Open
 * registers the component types, compiles Stage, in which each Use is filled in from Paper, loads
 * the result with its sprites and returns an instance. From then on the engine calls the
 * components as frames pass or the pointer drags. Their public fields are set by the attributes of
 * the same names in the template, so a field and its attribute must be renamed together.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Tests.Gallery;

/// <summary>
/// A small stage made from a template: clouds that drift, a lantern to drag, a leaf that falls off and a star that comes back.
/// </summary>
internal static class Theatre
{
    /// <summary>
    /// The attributes of a Use fill the braces in Paper, and the elements inside it, such as Drift,
    /// are added to the object it makes. Names and numbers here are relied on by the test that
    /// plays this stage.
    /// </summary>
    private const string Stage = """
        <Object name="Theatre">
          <Camera name="Camera" orthographic="true" background="#141c30" />
          <EventSystem name="Events" />
          <Canvas name="Canvas" camera="Camera" plane-distance="10">
            <GraphicRaycaster />
            <Image name="Ground" anchor="bottom-wide" size="0,200" color="#2a9d8f" />
            <Use template="paper" name="Moon" sprite="disc" anchor="top-right" at="-120,-90" size="180,180" color="#ebedf2" />
            <Use template="paper" name="Near" sprite="box" type="Sliced" at="-500,260" size="320,70" color="#6a4c93"><Drift way="240,0" /></Use>
            <Use template="paper" name="Far" sprite="box" type="Sliced" at="200,160" size="240,50" color="#f2a7a0"><Drift way="-120,30" /></Use>
            <Use template="paper" name="Leaf" sprite="box" type="Sliced" at="-300,-60" size="90,50" color="#e8604c"><Drift way="0,-60" turn="90" /><Fleeting seconds="1" /></Use>
            <Use template="paper" name="Star" sprite="disc" at="420,40" size="70,70" color="#e9b44c" />
            <Returning star="Canvas/Star" seconds="1" />
            <Use template="paper" name="Lantern" sprite="disc" at="0,-200" size="140,140" color="#e9b44c"><Dragged /></Use>
          </Canvas>
        </Object>
        """;

    /// <summary>
    /// A value after a colon is the default: Moon gives no type and gets Simple. The shadow comes
    /// first, so the sheet is drawn over it, and it takes no pointers, which leaves them to the
    /// sheet.
    /// </summary>
    private const string Paper = """
        <Object name="Paper">
          <Image name="Shadow" at="0,-6" anchor="stretch" sprite="{sprite}" type="{type:Simple}" color="#00000059" takes-pointers="false" />
          <Image name="Sheet" sprite="{sprite}" type="{type:Simple}" color="{color}" />
        </Object>
        """;

    internal static SceneObject Open()
    {
        // The types have to be known before the compiler meets their elements in the stage.
        TypeRegistry.Add<Drift>();
        TypeRegistry.Add<Fleeting>();
        TypeRegistry.Add<Returning>();
        TypeRegistry.Add<Dragged>();
        var sprites = new Dictionary<string, Sprite> { ["box"] = GallerySprites.Box(), ["disc"] = GallerySprites.Disc() };
        // The first function finds templates by name and returns null for names it doesn't know.
        // The second accepts only links to sprites in the dictionary, so the lookup while loading
        // finds each accepted link.
        var compiler = new TemplateCompiler(
            static name => name == "paper" ? TemplateSource.Parse("paper.xml", Paper) : null,
            (path, type) => type == typeof(Sprite) && sprites.ContainsKey(path));
        var packed = compiler.Compile(TemplateSource.Parse("theatre.xml", Stage));
        return EngineObject.Instantiate((SceneObject)TemplateLoader.Load("theatre", packed.Bytes, link => sprites[link.Path]));
    }

    public class Drift : Component
    {
        public Vector2 way;
        public float turn;

        protected internal override void OnFrame()
        {
            // The way is a distance for each second, whatever the frame rate: "240,0" moves a
            // cloud 240 to the right in one second. The turn is scaled alike.
            RectTransform.AnchoredPosition += way * Time.Delta;
            Transform.Rotate(new Vector3(0f, 0f, turn * Time.Delta));
        }
    }

    public class Fleeting : Component
    {
        public float seconds;

        /// <summary>
        /// The time runs from the creation of the object, which is removed whole and not just
        /// hidden.
        /// </summary>
        protected internal override void OnCreated() => EngineObject.Destroy(SceneObject, seconds);
    }

    public class Returning : Component
    {
        public SceneObject? star;
        public float seconds;

        /// <summary>
        /// The component sits on the canvas and not on the star, so hiding the star leaves the
        /// object that runs the routine active.
        /// </summary>
        protected internal override void OnStarted() => StartRoutine(GoAndComeBack());

        private System.Collections.IEnumerator GoAndComeBack()
        {
            // The wait comes before the switch: with one second, the star goes after the first and
            // is back after the second. Without a star the routine ends at once.
            while (star != null)
            {
                yield return Wait.Seconds(seconds);
                star.SetActive(!star.Active);
            }
        }
    }

    public class Dragged : Component, IDrag
    {
        public void OnDrag(PointerEvent pointer) => RectTransform.AnchoredPosition += pointer.Delta;
    }
}
