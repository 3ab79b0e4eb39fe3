using System.Globalization;

namespace Engine;

/// <summary>
/// Acts like a player, for tests and scripts, by means of the same input events. If called between two frames, it runs the frames that it
/// needs; if called inside a frame, the events take effect in the next one.
/// </summary>
[PublicAPI("for tests")]
public static class UiDriver
{
    private const float FrameTime = 1 / 60f;

    /// <summary>Opens a copy of a layout on its own canvas, above all others.</summary>
    public static T Open<T>(string layout) where T : class
    {
        var source = Content.Load<SceneObject>(layout)
            ?? throw new UiDriverException($"the layout \"{layout}\" is missing or has mistakes; see the log");
        var canvas = new SceneObject("Canvas", withBox: true).Add<Canvas>();
        canvas.Order = App.Current.Ui.Canvases.Max(other => other.Order) + 1;
        return source.Copy(canvas.Owner).GetBelow<T>(inactiveToo: true) ?? throw new UiDriverException($"\"{layout}\" has no {typeof(T).Name}");
    }

    /// <param name="path">Object names from the outside in. Names in between can be left out, as in "RewardsUI/m_ok".</param>
    public static void Click(string path) => Click(Reach(path));

    /// <summary>Clicks a control that <see cref="Look"/> has found. This works even if several controls have the same name.</summary>
    public static void Click(VisibleElement control) => Click(control.Middle);

    /// <summary>Moves the mouse onto an object, and leaves it there.</summary>
    public static void Hover(string path) => Feed(new(Key.None, false, Reach(path)));

    /// <param name="by">In pixels, up is positive.</param>
    public static void Drag(string path, Vector2 by, float seconds = 0.2f)
    {
        var point = Reach(path);
        var steps = Math.Max(1, (int)MathF.Round(seconds / FrameTime));
        Feed(new(Key.Mouse0, true, point));
        for (var i = 1; i <= steps; i++) Feed(new(Key.None, false, point + by * i / steps));
        Feed(new(Key.Mouse0, false, point + by));
    }

    /// <summary>Types into the focused text field.</summary>
    public static void Type(string text)
    {
        if (Ui.Focus == null && IsBetweenFrames) throw new UiDriverException($"no text field has the focus, so \"{text}\" can't be typed");
        Feed(new(Key.None, false, default, text));
    }

    public static void Press(Key key)
    {
        Feed(new(key, true, Input.MousePosition));
        Feed(new(key, false, Input.MousePosition));
    }

    /// <summary>Returns the component at this path, or the <see cref="SceneObject"/> itself, even if the object is inactive.</summary>
    public static T Find<T>(string path) where T : class
    {
        var it = ObjectPath.Find(path);
        return it as T ?? it.Get<T>() ?? throw new UiDriverException($"\"{path}\" has no {typeof(T).Name}, but {string.Join(", ", it.Components.Select(one => one.GetType().Name))}");
    }

    /// <summary>Returns all visible texts, and all controls that a click would reach.</summary>
    public static List<VisibleElement> Look()
    {
        Ui.LayoutNow();
        var controls = Scene.All<Control>().Where(it => it is { IsLive: true, IsInteractable: true } && Middle(it.Owner) is { } point && Reaches(point, it.Owner))
            .Select(it => new VisibleElement(
                ObjectPath.Of(it.Owner), Middle(it.Owner)!.Value, it.Owner.GetBelow<Label>()?.Text ?? "", IsControl: true));
        var texts = Scene.All<Label>().Where(it => it is { IsLive: true, Text: not "" } && Middle(it.Owner) is not null)
            .Select(it => new VisibleElement(ObjectPath.Of(it.Owner), Middle(it.Owner)!.Value, it.Text, IsControl: false));
        return [.. controls, .. texts];
    }

    /// <summary>Returns the same as <see cref="Look"/>, and anything else that can be clicked, such as objects in the 3D world.</summary>
    public static List<VisibleElement> LookAround()
    {
        var seen = Look();
        seen.AddRange(Scene.All<IPointerClick>().OfType<Component>()
            .Where(it => it is { IsLive: true, Owner: var owner } && owner.Get<Control>() == null && Middle(owner) is { } point && Reaches(point, owner))
            .Select(it => new VisibleElement(
                ObjectPath.Of(it.Owner), Middle(it.Owner)!.Value, it.Owner.GetBelow<Label>()?.Text ?? "", IsControl: true)));
        if (Camera.Main is not { } camera) return seen;
        seen.AddRange(Scene.All<Collider>().Select(it => (it.Owner, Point: camera.ToScreen(it.Owner.ToWorld(it.Center)).AsVector2()))
            .Where(it => IsInWindow(it.Point) && Hit(it.Point) == null && Raycast.Nearest(camera.RayThrough(it.Point), out var hit) && hit.Collider.Owner == it.Owner)
            .Select(it => new VisibleElement(ObjectPath.Of(it.Owner), it.Point, "", IsControl: true)));
        return seen;
    }

    /// <summary>Saves the window as a PNG. Does nothing in headless apps.</summary>
    public static void SaveScreenshot(string file) => App.Current.Desktop.Pictures.SaveScreenshot(file);

    /// <summary>
    /// Runs one line of a script: "click HomeUI/play", "drag HomeUI/list 0 200", "type Ysk", "press Back", "wait 2", "shot home.png", "# a
    /// comment".
    /// </summary>
    public static void Do(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        switch (words)
        {
            case [] or [['#', ..], ..]: break; // a comment
            case ["click", var path]: Click(path); break;
            case ["hover", var path]: Hover(path); break;
            case ["drag", var path, var x, var y]: Drag(path, new(Number(x), Number(y))); break;
            case ["type", _, ..]: Type(line.Trim()[5..]); break;
            case ["press", var key] when Enum.TryParse<Key>(key, out var which): Press(which); break;
            case ["wait", var seconds]: App.Current.Run(Number(seconds)); break;
            case ["shot", var file]: SaveScreenshot(file); break;
            default: throw new UiDriverException($"no such step: \"{line}\"");
        }

        float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new UiDriverException($"\"{text}\" isn't a number: \"{line}\"");
    }

    /// <summary>Clicks again where the pointer is, as the second half of a double click.</summary>
    public static void ClickAgain()
    {
        Feed(new(Key.Mouse0, true, Input.MousePosition));
        Feed(new(Key.Mouse0, false, Input.MousePosition));
    }

    private static void Click(Vector2 point)
    {
        // Unlike a player, a test or script can press controls that have only just appeared.
        Feed(new(Key.Mouse0, true, point), madeAfter: double.PositiveInfinity);
        Feed(new(Key.Mouse0, false, point));
    }

    /// <summary>Returns the middle of an object. Throws if a click there wouldn't reach the object.</summary>
    private static Vector2 Reach(string path)
    {
        var it = ObjectPath.Find(path);
        for (var above = it; above != null; above = above.Parent)
            if (!above.IsActive) throw new UiDriverException($"\"{path}\" can't be reached: {above.Path} is switched off");

        Ui.LayoutNow();
        var point = Middle(it) ?? throw new UiDriverException($"\"{path}\" isn't on a canvas");
        if (Reaches(point, it)) return point;
        throw new UiDriverException($"\"{path}\" can't be reached: {(Hit(point) is { } hit ? $"{hit.Path} covers it" : $"nothing is visible at {point}")}");
    }

    private static Vector2? Middle(SceneObject it)
    {
        if (it.Box is not { Area: var area } || Canvas.Above(it, root: true) is not { } canvas) return null;
        var middle = canvas.Camera.ToScreen(it.ToWorld(new(area.X + area.Width / 2, area.Y + area.Height / 2, 0)));
        return new(middle.X, middle.Y);
    }

    /// <summary>
    /// Whether a click at this point reaches the object. A text may lie on something that handles its clicks, but a control has to be hit
    /// itself; it may be scrolled out of sight.
    /// </summary>
    private static bool Reaches(Vector2 point, SceneObject it) =>
        Hit(point) is { } hit && (IsWithin(hit, it) || it.Get<Control>() == null && IsWithin(it, hit));

    private static SceneObject? Hit(Vector2 point) => IsInWindow(point) ? HitTest.Topmost(point) : null;

    private static bool IsInWindow(Vector2 point) => new Rect(0, 0, Device.ScreenSize.X, Device.ScreenSize.Y).Contains(point);

    private static bool IsWithin(SceneObject it, SceneObject outer)
    {
        for (var above = it; above != null; above = above.Parent)
            if (above == outer) return true;
        return false;
    }

    /// <summary>Whether no frame is running, so that the only code at work is the test or script itself.</summary>
    public static bool IsBetweenFrames => App.Current.Step == FrameStep.Between;

    private static void Feed(InputEvent e, double? madeAfter = null)
    {
        App.Current.Input.Feed(e, madeAfter);
        if (IsBetweenFrames) App.Current.Frame(FrameTime);
    }
}

/// <summary>Something on the screen, as <see cref="UiDriver.Look"/> finds it.</summary>
public readonly record struct VisibleElement(string Path, Vector2 Middle, string Text, bool IsControl)
{
    /// <param name="path">Object names from the outside in; some can be left out. The last is its own or, for a control, its parent's.</param>
    public bool Is(string path)
    {
        var wanted = path.Split('/');
        var own = Path.Split('/');
        var endsRight = own[^1] == wanted[^1] || IsControl && own is [.., var parent, _] && parent == wanted[^1];
        return endsRight && own.Aggregate(0, (found, name) => found < wanted.Length && name == wanted[found] ? found + 1 : found) == wanted.Length;
    }
}

/// <summary>Thrown when <see cref="UiDriver"/> can't do what it was told. The message says what is in the way.</summary>
public sealed class UiDriverException(string message) : Exception(message);
