namespace MORV.Client;

/// <summary>
/// Covers all screens and catches the pointer, except over the objects that it highlights: those show through holes. While none of them can
/// be reached or used, the veil gives way, so that no tutorial can lock the player in.
/// </summary>
public sealed class TutorialVeil : Component, IHitFilter
{
    /// <summary>How many seconds the highlighted objects may be covered, as by a closing screen, before the veil gives way.</summary>
    private const float PATIENCE = 0.5f;

    /// <summary>How far a hole extends beyond the control in it.</summary>
    private const float RIM = 6;

    /// <summary>The pattern for a part of the shade, copied as often as needed. If null, nothing is drawn.</summary>
    [FromLayout] private readonly Image? m_shade;

    /// <summary>The pattern for the rim of a hole, copied as often as needed. If null, no rims are drawn.</summary>
    [FromLayout] private readonly Image? m_rim;

    private readonly List<SceneObject> m_lit = [], m_notes = [];
    private readonly List<Rect> m_holes = [];
    private readonly List<Image> m_shades = [], m_rims = [];
    private float m_outOfReach;

    /// <summary>Whether a highlighted object has been visible yet. Until then the veil isn't drawn, as it would darken another screen.</summary>
    private bool m_hasShone;

    private bool GivesWay => m_outOfReach > PATIENCE;

    /// <summary>Highlights an object through a hole in this veil. A veil above this one still covers the object.</summary>
    public void Light(SceneObject it) => m_lit.Add(it);

    /// <summary>Hides a note about the highlighted objects while they are covered, because it would make no sense on another screen.</summary>
    public void HideWithTargets(SceneObject note) => m_notes.Add(note);

    /// <summary>Whether the veil catches the pointer at this point.</summary>
    bool IHitFilter.IsHit(Vector2 screenPoint, Camera camera) =>
        !GivesWay && !m_lit.Exists(it => it.Alive() && it is { IsActiveInScene: true, Box: { } box } && box.Contains(screenPoint));

    protected override void OnActivated()
    {
        m_outOfReach = 0;
        m_hasShone = false;
        Draw();
    }

    /// <summary>Lets Enter click the highlighted object if there is only one, since nothing else can be meant.</summary>
    protected override void OnUpdate()
    {
        if (Input.WentDown(Key.Enter) && !GivesWay && m_lit is [var it] && CanBeUsed(it) && Ui.Focus is null && DialogPopup.Asking is null
            && CoreButton.ClaimKeyPress())
            Ui.ClickAt(PointOf(it));
    }

    protected override void OnLateUpdate()
    {
        m_outOfReach = m_lit.Count == 0 || m_lit.Exists(CanBeUsed) ? 0 : m_outOfReach + Clock.RealDelta;
        var isSeen = m_lit.Exists(IsOnTop);
        m_hasShone |= isSeen || m_lit.Count == 0;
        foreach (var note in m_notes.Where(static note => note.Alive()))
            note.IsActive = isSeen;
        Draw();
    }

    private static bool CanBeUsed(SceneObject it) => IsOnTop(it)
        && (it.All<Control>() is not { Count: > 0 } controls || controls.Exists(static control => control is { IsLive: true, IsInteractable: true }));

    private static bool IsOnTop(SceneObject it)
    {
        if (!it.Alive() || it is not { IsActiveInScene: true, Box: not null } || Canvas.Above(it, root: true) is null)
            return false;
        var hits = new List<UiHit>();
        Ui.HitsAt(PointOf(it), hits);
        var topmost = hits.Select(hit => hit.Object).FirstOrDefault(hit => hit.GetAbove<TutorialVeil>() is null);
        return topmost is not null && (IsWithin(topmost, it) || IsWithin(it, topmost));
    }

    /// <summary>The screen position of the object's centre.</summary>
    private static Vector2 PointOf(SceneObject it) => Canvas.Above(it, root: true)!.Camera.ToScreen(UICanvas.MiddleOf(it.Box!)).AsVector2();

    private static bool IsWithin(SceneObject it, SceneObject outer)
    {
        for (var above = it; above is not null; above = above.Parent)
        {
            if (above == outer)
                return true;
        }
        return false;
    }

    private void Draw()
    {
        if (m_shade is null)
            return;
        m_holes.Clear();
        foreach (var it in m_lit)
        {
            if (it.Alive() && it is { IsActiveInScene: true, Box: { } box })
                m_holes.Add(HoleOf(box));
        }
        var isSeen = m_hasShone && !GivesWay;
        Lay(m_shade, m_shades, isSeen ? ShadeOf(Owner.Box!.Area, m_holes) : []);
        if (m_rim is not null)
            Lay(m_rim, m_rims, isSeen ? m_holes : []);
    }

    /// <summary>Returns the hole around a box. Aligned to whole pixels, as otherwise bright lines would appear in the shade.</summary>
    private Rect HoleOf(Box box)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.WorldCorners(corners);
        var least = new Vector2(float.MaxValue);
        var most = new Vector2(float.MinValue);
        foreach (var corner in corners)
        {
            var here = Owner.ToLocal(corner).AsVector2();
            least = Vector2.Min(least, here);
            most = Vector2.Max(most, here);
        }
        var whole = Owner.Box!.Area;
        var origin = new Vector2(whole.X, whole.Y);
        var pixels = Device.ScreenSize / new Vector2(whole.Width, whole.Height);
        least = origin + Vector2.Round((least - new Vector2(RIM) - origin) * pixels) / pixels;
        most = origin + Vector2.Round((most + new Vector2(RIM) - origin) * pixels) / pixels;
        return new(least.X, least.Y, most.X - least.X, most.Y - least.Y);
    }

    /// <summary>Returns the area around the holes as rectangles: horizontal bands between the edges of the holes, each with gaps.</summary>
    internal static List<Rect> ShadeOf(Rect whole, IReadOnlyList<Rect> holes)
    {
        List<Rect> shade = [];
        var edges = holes.SelectMany(hole => new[] { hole.Y, hole.Y + hole.Height }).Select(y => Math.Clamp(y, whole.Y, whole.Y + whole.Height))
            .Append(whole.Y).Append(whole.Y + whole.Height).Distinct().Order().ToList();
        foreach (var (from, to) in edges.Zip(edges.Skip(1)))
        {
            var left = whole.X;
            foreach (var hole in holes.Where(hole => hole.Y < to && hole.Y + hole.Height > from).OrderBy(hole => hole.X))
            {
                if (hole.X > left)
                    shade.Add(new(left, from, hole.X - left, to - from));
                left = Math.Max(left, hole.X + hole.Width);
            }
            if (left < whole.X + whole.Width)
                shade.Add(new(left, from, whole.X + whole.Width - left, to - from));
        }
        return shade;
    }

    private static void Lay(Image pattern, List<Image> laid, IReadOnlyList<Rect> places)
    {
        while (laid.Count < places.Count)
            laid.Add(pattern.Owner.Copy(pattern.Owner.Parent).Get<Image>()!);
        foreach (var (index, image) in laid.Index())
        {
            image.Owner.IsActive = index < places.Count;
            if (index >= places.Count)
                continue;
            var place = places[index];
            var box = image.Owner.Box!;
            box.SetSize(place.Width, place.Height);
            image.Owner.LocalPosition = new(place.X + place.Width / 2, place.Y + place.Height / 2, 0);
        }
    }
}
