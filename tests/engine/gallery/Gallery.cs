/*
 * Builds a whole screen of controls in code and keeps a log of what they report. The constructor
 * sets up font, camera and canvas, then fills six panels, each by its own method. The larger parts
 * are put together from a few helpers: Add and AddStretched place a rectangle, Show and Write put
 * an image or a text on it, and methods such as AddButton or AddSlider wire a control to those
 * pieces and to Events. An object's name is also its step in a path, so Find and Get reach it with
 * paths like Controls/Start, where the first name is the panel's title.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine.Tests.Gallery;

/// <summary>
/// A screen with every control, to look at and to click through. Places are units from the upper left of the screen,
/// which is as large as the logical one.
/// </summary>
internal sealed partial class Gallery
{
    internal static readonly Color Ink = Color.FromBytes(58, 46, 40);
    internal static readonly Color Pale = Color.FromBytes(140, 122, 108);
    internal static readonly Color Paper = Color.FromBytes(252, 247, 236);
    internal static readonly Color Card = Color.FromBytes(255, 253, 248);
    internal static readonly Color Accent = Color.FromBytes(226, 110, 74);
    internal static readonly Color Shade = Color.FromBytes(233, 222, 203);

    private readonly Sprite box = GallerySprites.Box();
    private readonly Sprite frame = GallerySprites.Frame();
    private readonly Sprite pill = GallerySprites.Pill();
    private readonly Sprite disc = GallerySprites.Disc();
    private readonly Sprite shadow = GallerySprites.Shadow();
    private readonly Sprite check = GallerySprites.Check();
    private readonly Sprite arrow = GallerySprites.Arrow();

    /// <summary>
    /// The order matters: Write reads Font, AddCanvas reads Camera, and AddPanel and Get start from
    /// Root, so all of these are set before the first panel. The panels stand 24 units apart, so
    /// the second column begins at 24 + 540 + 24 = 588.
    /// </summary>
    internal Gallery()
    {
        Font = SampleFont.Load();
        new SceneObject("Events").Add<EventSystem>();
        Camera = new SceneObject("MainCamera").Add<Camera>();
        Camera.Orthographic = true;
        Camera.Background = Paper;
        Canvas = AddCanvas("Controls", 100);
        Root = Canvas.RectTransform;

        AddTexts(AddPanel("Texts", 24f, 24f, 540f, 440f));
        AddControls(AddPanel("Controls", 24f, 488f, 540f, 448f));
        AddInputs(AddPanel("Inputs", 588f, 24f, 528f, 440f));
        AddList(AddPanel("List", 588f, 488f, 528f, 448f));
        AddMasks(AddPanel("Masks", 1140f, 24f, 540f, 440f));
        AddLayers(AddPanel("Layers", 1140f, 488f, 540f, 448f));
    }

    internal Font Font { get; }

    internal Camera Camera { get; }

    internal Canvas Canvas { get; }

    internal RectTransform Root { get; }

    /// <summary>What the controls have reported, oldest first.</summary>
    internal List<string> Events { get; } = new();

    /// <summary>The middle of an object on the screen, given by its path below the canvas.</summary>
    internal Vector2 Find(string path) => MiddleOf(Get<Transform>(path));

    /// <summary>
    /// Takes the centre of the rectangle and not the object's position, which is its pivot and for
    /// most objects here a corner. The result counts y upwards from the bottom of the screen,
    /// unlike the places given to Add. The transform must be a RectTransform, or the cast throws.
    /// </summary>
    internal Vector2 MiddleOf(Transform transform)
    {
        var middle = Camera.WorldToScreen(transform.TransformPoint(new Vector3(((RectTransform)transform).Rect.Center, 0f)));
        return new Vector2(middle.X, middle.Y);
    }

    /// <summary>
    /// Throws the same exception for a wrong path and for a missing component, so a misspelt name
    /// fails here and not later as a null.
    /// </summary>
    internal T Get<T>(string path) where T : class =>
        Root.Find(path) is { } found && found.SceneObject.Get<T>() is { } component
            ? component : throw new ArgumentException($"There is no {typeof(T).Name} at {path}.");

    /// <summary>
    /// Makes a root canvas drawn by the gallery's camera; of two such canvases the one with the
    /// higher order lies in front.
    /// </summary>
    internal Canvas AddCanvas(string name, int order)
    {
        var canvas = new SceneObject(name, null, true).Add<Canvas>();
        canvas.Camera = Camera;
        canvas.PlaneDistance = 10f;
        canvas.SortingOrder = order;
        canvas.SceneObject.Add<GraphicRaycaster>();
        return canvas;
    }

    /// <summary>
    /// Pins the rectangle's upper left corner to that of its parent. Local y rises upwards, so the
    /// given y is negated: a y of 64 puts the top 64 units below the parent's. Callers may move
    /// AnchorMax to the right afterwards, and then the width adds to the parent's.
    /// </summary>
    internal static RectTransform Add(string name, Transform parent, float x, float y, float width, float height)
    {
        var rect = new SceneObject(name, parent, true).RectTransform;
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = new Vector2(0f, 1f);
        rect.AnchoredPosition = new Vector2(x, -y);
        rect.SizeDelta = new Vector2(width, height);
        return rect;
    }

    /// <summary>
    /// Fills the parent except for the given margins. OffsetMax counts from the upper right corner,
    /// so right and top are negated. A negative margin reaches beyond the parent: the shadows use
    /// 10 above and 18 below, which makes them look cast downwards.
    /// </summary>
    internal static RectTransform AddStretched(
        string name, Transform parent, float left = 0f, float right = 0f, float top = 0f, float bottom = 0f)
    {
        var rect = new SceneObject(name, parent, true).RectTransform;
        rect.Stretch();
        rect.OffsetMin = new Vector2(left, bottom);
        rect.OffsetMax = new Vector2(-right, -top);
        return rect;
    }

    internal static Image Show(RectTransform rect, Sprite? sprite, Color color, bool sliced = true)
    {
        var image = rect.SceneObject.Add<Image>();
        image.Sprite = sprite;
        image.Color = color;
        image.Type = sliced ? ImageType.Sliced : ImageType.Simple;
        return image;
    }

    /// <summary>
    /// The text lets pointers through, so that a label doesn't catch the press meant for the
    /// control beneath it. A caller that wants it to be hit switches that on again.
    /// </summary>
    internal Text Write(RectTransform rect, string content, float size, Color color, TextAnchor anchor = TextAnchor.MiddleLeft)
    {
        var text = rect.SceneObject.Add<Text>();
        text.Font = Font;
        text.Content = content;
        text.FontSize = size;
        text.Color = color;
        text.Anchor = anchor;
        text.TakesPointers = false;
        return text;
    }

    /// <summary>
    /// The title becomes the object's name too, and with it the first step of paths for Get.
    /// Shadow, card and title are added from back to front.
    /// </summary>
    internal RectTransform AddPanel(string title, float x, float y, float width, float height)
    {
        var panel = Add(title, Root, x, y, width, height);
        Show(AddStretched("Shadow", panel, -14f, -14f, -10f, -18f), shadow, Ink with { A = 0.16f });
        Show(AddStretched("Card", panel), box, Card);
        Write(Add("Title", panel, 24f, 14f, width - 48f, 32f), title, 20f, Accent).Style = FontStyle.Bold;
        return panel;
    }

    private void AddTexts(RectTransform panel)
    {
        float y = 56f;
        foreach (float size in new[] { 14f, 22f, 36f })
        {
            Write(Add($"English {size}", panel, 24f, y, 492f, size * 1.5f), "A lantern made of paper", size, Ink);
            Write(Add($"Japanese {size}", panel, 24f, y + size * 1.5f, 492f, size * 1.5f), "紙の灯は朝まで光る", size, Ink);
            // Two lines of one and a half times the size, and a gap of 8. From 56 this goes to
            // 106, 180 and 296, which leaves room for the wrapped text in a panel of 440.
            y += size * 3f + 8f;
        }

        var long1 = Write(Add("Wrapped", panel, 24f, y + 4f, 492f, 130f),
            "Long lines <b>break between words</b>, <i>tags</i> may <size=24>grow</size> or <color=#e26e4a>colour</color> a part, 日本語の文は文字の間で変わる、しかし「、」や「。」は前の文字と一つ。", 16f, Ink, TextAnchor.UpperLeft);
        long1.LineSpacing = 1.05f;
    }

    private void AddControls(RectTransform panel)
    {
        AddButton("Start", panel, 24f, 60f, 150f, 48f, Accent, Color.White);
        AddButton("Return", panel, 190f, 60f, 150f, 48f, Shade, Ink);
        AddButton("Locked", panel, 356f, 60f, 150f, 48f, Accent, Color.White).Interactable = false;

        AddToggle("Music", panel, 24f, 130f).IsOn = true;
        AddToggle("Voices", panel, 190f, 130f);
        var group = Add("Choice", panel, 24f, 180f, 480f, 36f).SceneObject.Add<ToggleGroup>();
        foreach (var (name, x) in new[] { ("朝", 0f), ("昼", 166f), ("夜", 332f) })
            AddToggle(name, group.RectTransform, x, 0f).Group = group;
        // Switched on only after all three have joined the group, so that the group knows which
        // one is its choice.
        Get<Toggle>("Controls/Choice/朝").IsOn = true;

        var slider = AddSlider("Volume", panel, 24f, 244f, 400f);
        var value = Write(Add("Volume value", panel, 440f, 236f, 76f, 36f), "60", 20f, Ink, TextAnchor.MiddleRight);
        // Range and rounding come before the value, which is held within the range when it is set.
        slider.MaxValue = 100f;
        slider.WholeNumbers = true;
        slider.Value = 60f;
        // Joined after the value was set, so the label isn't told of the first one and starts with
        // its own 60.
        slider.ValueChanged += changed => value.Content = $"{changed}";

        var gauge = AddSlider("Gauge", panel, 24f, 300f, 482f);
        // A slider used as a mere display: it takes no input, shows no locked look and hides its
        // handle, so only the fill is left.
        gauge.Interactable = false;
        gauge.Transition = ControlTransition.None;
        gauge.HandleRect!.SceneObject.SetActive(false);
        gauge.Value = 0.35f;

        AddDropDown("Sort", panel, 24f, 350f, 240f, "Name", "Level", "Rarity", "日時", "文字");
    }

    private void AddInputs(RectTransform panel)
    {
        AddInput("Name", panel, 24f, 70f, 480f, 48f, "Your name").CharacterLimit = 10;
        AddInput("Password", panel, 24f, 138f, 480f, 48f, "Password").ContentType = InputContentType.Password;
        AddInput("Letter", panel, 24f, 206f, 480f, 200f, "A letter of several lines").MultiLine = true;
    }

    private void AddList(RectTransform panel)
    {
        var view = Add("View", panel, 16f, 56f, 496f, 376f);
        // Shows nothing, but gives pointers something to hit between the stories, for dragging and
        // for the wheel.
        Show(view, null, Color.Clear);
        var port = AddStretched("Viewport", view);
        port.SceneObject.Add<RectMask>();
        var content = Add("Content", port, 0f, 0f, 0f, 0f);
        // Anchored to both upper corners with no width of its own, the content is as wide as the
        // viewport, even when that changes.
        content.AnchorMax = new Vector2(1f, 1f);
        content.SizeDelta = Vector2.Zero;
        var column = content.SceneObject.Add<VerticalLayoutGroup>();
        column.Spacing = 8f;
        column.Padding = new Padding(8f);
        column.ExpandsHeight = false;
        // The height comes from the stories: 30 * 56 and 29 gaps of 8 and twice 8 at the ends make
        // 1928, so the list can scroll by 1928 - 376 = 1552 units.
        content.SceneObject.Add<ContentSizeFitter>().VerticalFit = FitMode.PreferredSize;
        foreach (int i in Enumerable.Range(1, 30))
        {
            var item = AddButton($"Story {i}", content, 0f, 0f, 0f, 0f, Shade, Ink);
            item.SceneObject.Add<LayoutElement>().PreferredHeight = 56f;
        }

        var scroll = view.SceneObject.Add<ScrollView>();
        scroll.Content = content;
        scroll.Viewport = port;
        scroll.Horizontal = false;
        scroll.VerticalBar = AddBar(view);
        scroll.VerticalBarVisibility = ScrollBarVisibility.AutoHideAndExpandViewport;
        scroll.VerticalBarSpacing = 4f;
    }

    /// <summary>
    /// The name serves as object name, label and report alike, so a test can click a path and look
    /// for its last part in Events.
    /// </summary>
    private Button AddButton(string name, Transform parent, float x, float y, float width, float height, Color color, Color ink)
    {
        var rect = Add(name, parent, x, y, width, height);
        Show(rect, box, color);
        var button = rect.SceneObject.Add<Button>();
        Write(AddStretched("Label", rect), name, 20f, ink, TextAnchor.MiddleCenter);
        button.Clicked += () => Events.Add(name);
        return button;
    }

    private Toggle AddToggle(string name, Transform parent, float x, float y)
    {
        var rect = Add(name, parent, x, y, 150f, 36f);
        var field = Add("Box", rect, 0f, 2f, 32f, 32f);
        Show(field, box, Shade);
        var mark = Show(AddStretched("Mark", field), check, Accent, false);
        // The toggle's own rectangle has no image, so box and label must catch the clicks. Its
        // middle is at 75 of 150 units, while the box ends at 32 and the label begins at 44:
        // without this a click on the middle would find nothing.
        Write(AddStretched("Label", rect, 44f), name, 20f, Ink).TakesPointers = true;
        var toggle = rect.SceneObject.Add<Toggle>();
        toggle.TargetGraphic = field.SceneObject.Get<Image>();
        toggle.Mark = mark;
        toggle.ValueChanged += on => Events.Add($"{name} {on}");
        return toggle;
    }

    private Slider AddSlider(string name, Transform parent, float x, float y, float width)
    {
        var rect = Add(name, parent, x, y, width, 24f);
        Show(AddStretched("Track", rect, 0f, 0f, 6f, 6f), pill, Shade);
        var fill = AddStretched("Fill", AddStretched("Fill area", rect, 0f, 0f, 6f, 6f));
        Show(fill, pill, Accent);
        // The area is 12 units shorter at both ends so that the handle stays near the track at its
        // limits. For a width of 400 this leaves 376 units of way, or 3.76 for each of 100 steps.
        var handle = new SceneObject("Handle", AddStretched("Handle area", rect, 12f, 12f), true).RectTransform;
        handle.Stretch();
        // In height this adds 4 to the 24 of the area, which makes 28, the same as the figure for
        // the width, so that the disc can be round.
        handle.SizeDelta = new Vector2(28f, 4f);
        Show(handle, disc, Color.White, false);
        Show(AddStretched("Core", handle, 6f, 6f, 6f, 6f), disc, Accent, false);
        var slider = rect.SceneObject.Add<Slider>();
        slider.TargetGraphic = handle.SceneObject.Get<Image>();
        slider.FillRect = fill;
        slider.HandleRect = handle;
        slider.ValueChanged += value => Events.Add($"{name} {value}");
        return slider;
    }

    private ScrollBar AddBar(Transform parent)
    {
        var rect = new SceneObject("Bar", parent, true).RectTransform;
        // Both anchors lie on the right edge, one at the bottom and one at the top, so the bar is
        // 12 wide and as high as its parent.
        rect.AnchorMin = new Vector2(1f, 0f);
        rect.AnchorMax = rect.Pivot = Vector2.One;
        rect.AnchoredPosition = Vector2.Zero;
        rect.SizeDelta = new Vector2(12f, 0f);
        Show(rect, pill, Shade with { A = 0.5f });
        var handle = AddStretched("Handle", rect);
        Show(handle, pill, Pale);
        var bar = rect.SceneObject.Add<ScrollBar>();
        bar.TargetGraphic = handle.SceneObject.Get<Image>();
        bar.HandleRect = handle;
        // Makes 1 the upper end, in line with the view's normalized position, which is 1 at the
        // top and 0 at the bottom.
        bar.Direction = SlideDirection.BottomToTop;
        return bar;
    }

    private InputField AddInput(string name, Transform parent, float x, float y, float width, float height, string hint)
    {
        var rect = Add(name, parent, x, y, width, height);
        var back = Show(rect, box, Color.White);
        // Lies over the whole field, so it must let presses through to the image behind it.
        Show(AddStretched("Frame", rect), frame, Shade).TakesPointers = false;
        // Only a field higher than 60 starts its text at the top; one of 48 has it in the middle.
        // The hint shares anchor and margins with the text, so typing begins where the hint stood.
        var anchor = height > 60f ? TextAnchor.UpperLeft : TextAnchor.MiddleLeft;
        var placeholder = Write(AddStretched("Placeholder", rect, 14f, 14f, 8f, 8f), hint, 20f, Pale with { A = 0.7f }, anchor);
        var text = Write(AddStretched("Text", rect, 14f, 14f, 8f, 8f), "", 20f, Ink, anchor);
        var field = rect.SceneObject.Add<InputField>();
        field.TargetGraphic = back;
        field.TextComponent = text;
        field.Placeholder = placeholder;
        field.CaretColor = Accent;
        field.SelectionColor = Accent with { A = 0.3f };
        field.EditEnded += typed => Events.Add($"{name} {typed}");
        return field;
    }

    private DropDown AddDropDown(string name, Transform parent, float x, float y, float width, params string[] choices)
    {
        var rect = Add(name, parent, x, y, width, 44f);
        Show(rect, box, Shade);
        // The right margin of 44 keeps long captions off the arrow: at a width of 240 the caption
        // ends at 196 and the arrow begins at 200.
        var caption = Write(AddStretched("Caption", rect, 16f, 44f), "", 20f, Ink);
        Show(Add("Arrow", rect, width - 40f, 8f, 28f, 28f), arrow, Ink, false).TakesPointers = false;

        var template = new SceneObject("Template", rect, true).RectTransform;
        // Hangs below the control: anchored to its lower edge with the pivot at the top middle, 4
        // units down and just as wide.
        template.AnchorMin = Vector2.Zero;
        template.AnchorMax = new Vector2(1f, 0f);
        template.Pivot = new Vector2(0.5f, 1f);
        template.AnchoredPosition = new Vector2(0f, -4f);
        template.SizeDelta = new Vector2(0f, 132f);
        Show(AddStretched("Shadow", template, -14f, -14f, -10f, -18f), shadow, Ink with { A = 0.25f }).TakesPointers = false;
        Show(AddStretched("Card", template), box, Color.White);
        // Margins of 4 leave 124 of the 132 units, enough for three rows of 40; further choices
        // have to be scrolled to.
        var port = AddStretched("Viewport", template, 4f, 4f, 4f, 4f);
        port.SceneObject.Add<RectMask>();
        var content = Add("Content", port, 0f, 0f, 0f, 40f);
        content.AnchorMax = Vector2.One;
        var item = Add("Item", content, 0f, 0f, 0f, 40f);
        item.AnchorMax = Vector2.One;
        var back = Show(AddStretched("Back", item), box, Color.White);
        var mark = Show(Add("Mark", item, 8f, 8f, 24f, 24f), check, Accent, false);
        var label = Write(AddStretched("Label", item, 40f), "", 20f, Ink);
        var toggle = item.SceneObject.Add<Toggle>();
        toggle.TargetGraphic = back;
        toggle.Mark = mark;
        toggle.Colors = new ControlColors { Highlighted = Shade, Pressed = Shade };
        // Tells the control which toggle and which text belong to a row, so that it need not
        // search for them by name.
        var parts = item.SceneObject.Add<DropDownItem>();
        parts.Toggle = toggle;
        parts.Text = label;
        var scroll = template.SceneObject.Add<ScrollView>();
        scroll.Content = content;
        scroll.Viewport = port;
        scroll.Horizontal = false;
        // The template is only a pattern and must not be seen; what opens is a list of its own.
        template.SceneObject.SetActive(false);

        var control = rect.SceneObject.Add<DropDown>();
        control.Caption = caption;
        control.Template = template;
        control.Options = choices.Select(choice => new DropDownOption(choice)).ToList();
        // The caption was made empty, so the first choice has to be written into it once the
        // options are there.
        control.ShowChoice();
        // The index is looked up in the same array the options were made from, so both must keep
        // the same order.
        control.ValueChanged += index => Events.Add($"{name} {choices[index]}");
        return control;
    }
}
