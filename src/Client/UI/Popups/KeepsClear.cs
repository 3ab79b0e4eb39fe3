namespace MORV.Client;

/// <summary>For a note that comes by itself: it lies where nothing is read or pressed, as near to its own place as it can.</summary>
public sealed class KeepsClear : Component
{
    /// <summary>Units between two places that are tried, how much lower than its own place one may be, and the gap to what lies beside it.</summary>
    private const float STEP = 8, LOWEST = 100, GAP = 4;

    private Vector2 m_ownPlace;
    private UIScreen? m_note, m_cleared;

    protected override void OnCreated()
    {
        m_ownPlace = Owner.Box!.AnchoredPosition;
        m_note = Owner.GetAbove<UIScreen>();
    }

    protected override void OnActivated() => m_cleared = null;

    protected override void OnUpdate()
    {
        var screens = UIManager.Instance.OpenUIs;
        var lowest = screens.FirstOrDefault(static screen => screen.CoversTable) ?? screens[^1];
        if (lowest == m_cleared || screens.Any(screen => screen != m_note && screen.State is UIState.Opening or UIState.Closing))
            return;
        m_cleared = lowest;
        Owner.Box!.AnchoredPosition = m_ownPlace;
        Owner.Box.AnchoredPosition += FindRoom([.. screens.TakeWhile(screen => screen != lowest), lowest]);
    }

    /// <returns>The way there from its own place: none if there is no room anywhere near.</returns>
    private Vector2 FindRoom(IEnumerable<UIScreen> screens)
    {
        var sheet = Owner.GetAbove<UICanvas>()!;
        var (sheetMin, sheetMax) = EdgesOf(sheet.CanvasRect, sheet);
        var (min, max) = EdgesOf(Owner.Box!, sheet);
        var taken = screens.Where(screen => screen != m_note).SelectMany(static screen => ThingsOn(screen.Owner))
            .Select(box => EdgesOf(box, sheet))
            // What fills the screen only catches clicks.
            .Where(thing => thing.Max.X - thing.Min.X < (sheetMax.X - sheetMin.X) / 2)
            .ToList();

        var ways =
            from down in Steps(LOWEST)
            from aside in Steps(sheetMax.X - sheetMin.X)
            from way in new Vector2[] { new(aside, -down), new(-aside, -down) }
            where min.X + way.X >= sheetMin.X + GAP && max.X + way.X <= sheetMax.X - GAP
            orderby way.LengthSquared()
            select way;
        return ways.FirstOrDefault(way => !taken.Exists(thing =>
            thing.Min.X - GAP < max.X + way.X && thing.Max.X + GAP > min.X + way.X && thing.Min.Y < max.Y + way.Y && thing.Max.Y > min.Y + way.Y));
    }

    private static IEnumerable<float> Steps(float end) => Enumerable.Range(0, (int)(end / STEP) + 1).Select(static step => step * STEP);

    private static IEnumerable<Box> ThingsOn(SceneObject screen) =>
        screen.All<Label>().Where(static label => label.IsLive && label.Text != "").Select(static label => label.Owner.Box!)
            .Concat(screen.All<Control>().Where(static control => control.IsLive).Select(static control => control.Owner.Box!));

    private static (Vector2 Min, Vector2 Max) EdgesOf(Box box, UICanvas sheet)
    {
        var corners = new Vector3[4];
        box.WorldCorners(corners);
        return (sheet.Owner.ToLocal(corners[0]).AsVector2(), sheet.Owner.ToLocal(corners[2]).AsVector2());
    }
}
