/*
 * Lets panels describe their content anew in each frame, while the objects behind it last. A frame
 * is Begin, then calls of Box, Label, Button and Slider, then End. Each call takes the next
 * control of its Row, which makes one if none is left, and places it; End hides the rest and
 * starts the count again. Input comes through events of the engine and waits on its control until
 * the matching call of a later frame takes it. As only the order tells controls apart, a control
 * that has moved or changed its text drops what was waiting.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace DWAL;

/// <summary>
/// Ordinary controls for those who say in every frame what there is to see. The first button of a frame is the first one of the frame
/// before, and so on. Places are from the upper left.
/// </summary>
public sealed class PanelControls
{
    private const int Layer = 31;
    private const float CameraDepth = 1000f;
    private const float FontSize = 13f;

    /// <summary>From the top: sliders are put a little lower than the labels beside them.</summary>
    private const float TrackMiddle = 12f;

    private static readonly Color back = new(0.1f, 0.1f, 0.14f, 0.7f);
    private static readonly Color face = new(0.32f, 0.36f, 0.46f);
    private static readonly Color accent = new(0.95f, 0.62f, 0.3f);

    private readonly SceneObject root;
    private readonly RectTransform area;
    private readonly Row boxes;
    private readonly Row labels;
    private readonly Row buttons;
    private readonly Row sliders;
    /// <summary>
    /// Begin clears it and Box sets it, so a box has to be asked for before the labels that lie on
    /// it.
    /// </summary>
    private bool hasBox;

    internal PanelControls(Transform parent)
    {
        root = new SceneObject("Panel", parent) { Layer = Layer };
        var camera = new SceneObject("Camera", root.Transform).Add<Camera>();
        camera.Orthographic = true;
        // Clears only the depth, so that the picture already drawn stays visible behind the
        // panels.
        camera.Clear = CameraClear.Depth;
        camera.Depth = CameraDepth;
        // Sets the one bit of the panel's layer, so this camera draws nothing from other layers.
        camera.LayerMask = 1 << Layer;
        var canvas = new SceneObject("Canvas", root.Transform, true).Add<Canvas>();
        canvas.Camera = camera;
        canvas.PlaneDistance = 10f;
        canvas.SceneObject.Add<GraphicRaycaster>();
        area = Add("Area", canvas.Transform);
        boxes = new(() => AddControl("Box", back, TextAnchor.UpperCenter));
        labels = new(() => AddControl("Label", back, TextAnchor.MiddleLeft));
        // Rows get a way to make controls, not the controls: nothing is built until a panel asks
        // for it.
        buttons = new(AddButton);
        sliders = new(AddSlider);
    }

    public void Box(float x, float y, Vector2 size, string title)
    {
        boxes.Next().Place(x, y, size.X, size.Y, title);
        hasBox = true;
    }

    /// <summary>Has a ground of its own where there is no box, so that it can be read on any picture.</summary>
    public void Label(float x, float y, float width, float height, string text)
    {
        var label = labels.Next();
        label.Place(x, y, width, height, text);
        label.Ground.Color = hasBox ? Color.Clear : back;
    }

    /// <summary>True once after each press.</summary>
    public bool Button(float x, float y, float width, float height, string text)
    {
        var button = buttons.Next();
        button.Place(x, y, width, height, text);
        return button.TakeInput();
    }

    /// <summary>True when the player has changed the value.</summary>
    public bool Slider(float x, float y, float width, float height, ref float value, float min = 0f, float max = 1f)
    {
        var control = sliders.Next();
        control.Place(x, y, width, height, "");
        var slider = control.Slider!;
        // The player's input goes before the caller's value. Without input it is the other way
        // round: the slider follows the value, which may have changed elsewhere.
        if (control.TakeInput())
        {
            value = slider.Value;
            return true;
        }

        if (slider.MinValue != min)
            slider.MinValue = min;
        if (slider.MaxValue != max)
            slider.MaxValue = max;
        slider.SetSilently(value);
        // A new limit can move the slider's value and so raise ValueChanged, which counts as
        // input. It is thrown away here, or the next frame would take it for a move by the player.
        control.TakeInput();
        return false;
    }

    internal void Begin(in Matrix4x4 place)
    {
        hasBox = false;
        // The matrix is for row vectors, so its offset is in the fourth row. Y changes its sign
        // because places count downwards and the canvas upwards. On a screen of 1920 x 1200, a
        // panel laid out for 1280 x 720 has the scale 1.5 and the offset (0, 60), which gives the
        // position (0, -60).
        area.AnchoredPosition = new Vector2(place.M41, -place.M42);
        area.LocalScale = new Vector3(place.M11, place.M22, 1f);
    }

    internal void End()
    {
        boxes.End();
        labels.End();
        buttons.End();
        sliders.End();
    }

    /// <summary>
    /// The camera and the canvas are below the root, so they go on and off with it.
    /// </summary>
    internal void Show(bool value) => root.SetActive(value);

    internal void Destroy() => EngineObject.Destroy(root);

    private static RectTransform Add(string name, Transform parent)
    {
        var rect = new SceneObject(name, parent, true).RectTransform;
        // UnitY is (0, 1), the upper left corner. With pivot and anchors there, a position (x, -y)
        // is the distance from that corner, and a size grows to the right and down.
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = Vector2.UnitY;
        return rect;
    }

    private static RectTransform AddStretched(string name, Transform parent, Vector2 margin, Color color)
    {
        var rect = new SceneObject(name, parent, true).RectTransform;
        rect.Stretch();
        // For a stretched rectangle this is the difference to the parent's size. A margin of 6 on
        // both sides takes 12 away, and one of -5, as for the handle, adds 10.
        rect.SizeDelta = -2f * margin;
        rect.SceneObject.Add<Image>().Color = color;
        return rect;
    }

    private Control AddControl(string name, Color color, TextAnchor anchor)
    {
        var rect = Add(name, area);
        var image = rect.SceneObject.Add<Image>();
        image.Color = color;
        // Boxes and labels let the pointer through, so that they don't take presses from what lies
        // behind them.
        image.TakesPointers = false;
        return new Control(rect, image, AddText(rect, anchor));
    }

    private static Text AddText(RectTransform parent, TextAnchor anchor)
    {
        var rect = new SceneObject("Text", parent, true).RectTransform;
        rect.Stretch(2f);
        var text = rect.SceneObject.Add<Text>();
        text.FontSize = FontSize;
        text.Anchor = anchor;
        text.Wrap = false;
        // Names of assets and presets are shown as they are, even if they contain something that
        // looks like markup.
        text.RichText = false;
        text.TakesPointers = false;
        return text;
    }

    private Control AddButton()
    {
        var control = AddControl("Button", face, TextAnchor.MiddleCenter);
        // AddControl has turned this off, but without it the button would get no presses.
        control.Ground.TakesPointers = true;
        control.Rect.SceneObject.Add<Button>().Clicked += control.NoteInput;
        return control;
    }

    private Control AddSlider()
    {
        var rect = Add("Slider", area);
        // Takes the pointer on the whole height, which the thin track would not.
        var ground = rect.SceneObject.Add<Image>();
        ground.Color = Color.Clear;
        var track = AddStretched("Track", rect, new Vector2(6f, 0f), back);
        // Moves the lower anchors to the upper edge, so that the track keeps its thickness
        // whatever the slider's height. The offsets are measured from the anchors and therefore
        // come after: they put the track 9 to 15 below the top and 6 from either side.
        track.AnchorMin = Vector2.UnitY;
        track.OffsetMin = new Vector2(6f, -TrackMiddle - 3f);
        track.OffsetMax = new Vector2(-6f, -TrackMiddle + 3f);
        var fill = AddStretched("Fill", track, Vector2.Zero, accent);
        var handle = AddStretched("Handle", track, new Vector2(-5f, -5f), Color.White);
        var slider = rect.SceneObject.Add<Slider>();
        slider.TargetGraphic = handle.SceneObject.Get<Image>();
        slider.FillRect = fill;
        slider.HandleRect = handle;
        var control = new Control(rect, ground, null) { Slider = slider };
        // The value in the event isn't needed, as the input is only noted and the slider is read
        // when it is taken. Several moves between two frames so count as one, with the last value.
        slider.ValueChanged += _ => control.NoteInput();
        return control;
    }

    /// <summary>One control, and whether the player has used it since it was asked last.</summary>
    private sealed class Control(RectTransform rect, Image ground, Text? text)
    {
        private Vector4 place;
        private bool wasUsed;

        public RectTransform Rect => rect;

        public Image Ground => ground;

        public Slider? Slider { get; init; }

        public void NoteInput() => wasUsed = true;

        public bool TakeInput()
        {
            bool result = wasUsed;
            wasUsed = false;
            return result;
        }

        /// <summary>What was meant for another control in this one's place is forgotten.</summary>
        public void Place(float x, float y, float width, float height, string content)
        {
            var wanted = new Vector4(x, y, width, height);
            // Place runs before the input is taken, so it may only forget input when something
            // differs. Forgetting it each time would lose every press.
            if (place != wanted)
            {
                place = wanted;
                rect.AnchoredPosition = new Vector2(x, -y);
                rect.SizeDelta = new Vector2(width, height);
                wasUsed = false;
            }

            // A slider has no text and ends here. A button whose text differs in each frame would
            // lose its presses, so changing values belong in labels.
            if (text == null || text.Content == content)
                return;
            text.Content = content;
            wasUsed = false;
        }
    }

    /// <summary>The controls of one kind, in the order in which they are asked for. Those that are not asked for are hidden.</summary>
    private sealed class Row(Func<Control> make)
    {
        private readonly List<Control> made = new();
        private int used;

        public Control Next()
        {
            // Grows only when a frame asks for more than any before it; otherwise controls are
            // used again.
            if (used == made.Count)
                made.Add(make());
            var next = made[used++];
            next.Rect.SceneObject.SetActive(true);
            return next;
        }

        public void End()
        {
            // With five made and three used, the ones at 3 and 4 are hidden. They stay in the
            // list, and Next shows them again.
            for (int i = used; i < made.Count; i++)
                made[i].Rect.SceneObject.SetActive(false);
            used = 0;
        }
    }
}
