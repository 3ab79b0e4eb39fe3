namespace MORV.Client;

/// <summary>Moves a note that appears by itself to the nearest place where it covers neither text nor controls.</summary>
public sealed class AvoidsOverlap : Component
{
    /// <summary>The distance between two places that are tried, and the gap to neighbouring objects, in units.</summary>
    private const float STEP = 8, GAP = 4;

    /// <summary>How far above its own place the note may be moved.</summary>
    [FromLayout] private readonly float m_highest;

    /// <summary>How far below its own place the note may be moved.</summary>
    [FromLayout] private readonly float m_lowest = 160;

    /// <summary>The note's own place. Null until it is first needed.</summary>
    private Vector2? m_ownPlace;

    /// <summary>The screen that the note belongs to, or null if it isn't part of one.</summary>
    private UIScreen? m_note;

    /// <summary>The screen for which the note was last moved.</summary>
    private UIScreen? m_cleared;

    protected override void OnCreated() => m_note = Owner.GetAbove<UIScreen>();

    protected override void OnActivated() => m_cleared = null;

    protected override void OnUpdate()
    {
        var screens = UIManager.Instance.OpenUIs;
        var lowest = screens.FirstOrDefault(static screen => screen.CoversTable) ?? screens.LastOrDefault();
        if (lowest == m_cleared || screens.Any(screen => screen != m_note && screen.State is UIState.Opening or UIState.Closing))
            return;
        Ui.LayoutNow();
        m_cleared = lowest;
        m_ownPlace ??= Owner.Box!.AnchoredPosition;
        Owner.Box!.AnchoredPosition = m_ownPlace.Value;
        Owner.Box.AnchoredPosition += FindRoom([.. screens.TakeWhile(screen => screen != lowest), lowest!]);
    }

    /// <returns>The offset from the note's own place, or zero if there is no room nearby.</returns>
    private Vector2 FindRoom(IEnumerable<UIScreen> screens)
    {
        var canvas = Canvas.Above(Owner)!.Owner;
        var (canvasMin, canvasMax) = EdgesOf(canvas.Box!.Area, canvas, canvas);
        var (min, max) = EdgesOf(Owner.Box!.Area, Owner, canvas);
        // Float texts are ignored, as they disappear soon.
        var others = screens.Where(screen => screen != m_note && screen.Owner.Get<FloatTextUI>() is null).Select(screen => screen.Owner).ToList();
        var texts = Seen(others.SelectMany(TextsOn));
        // Controls as large as the screen only catch clicks.
        var controls = Seen(others.SelectMany(ControlsOn)).FindAll(control => control.Max.X - control.Min.X < (canvasMax.X - canvasMin.X) / 2);

        var ways = (
            from aside in Steps(canvasMin.X + GAP - min.X, canvasMax.X - GAP - max.X)
            from up in Steps(Math.Max(-m_lowest, canvasMin.Y + GAP - min.Y), Math.Min(m_highest, canvasMax.Y - max.Y))
            let way = new Vector2(aside, up)
            orderby way.LengthSquared()
            where IsClear(way, texts)
            select way).ToList();
        // If there is no free place, the note may cover controls, but not text.
        return ways.Where(way => IsClear(way, controls)).Concat(ways).FirstOrDefault();

        List<(Vector2 Min, Vector2 Max)> Seen(IEnumerable<(Rect Area, SceneObject Owner)> things) =>
            [.. things.Select(thing => SeenOf(thing.Area, thing.Owner, canvas)).Where(static thing => thing.Max.Y > thing.Min.Y)];

        bool IsClear(Vector2 way, List<(Vector2 Min, Vector2 Max)> things) => !things.Exists(thing =>
            thing.Min.X - GAP < max.X + way.X && thing.Max.X + GAP > min.X + way.X
            && thing.Min.Y - GAP < max.Y + way.Y && thing.Max.Y + GAP > min.Y + way.Y);
    }

    /// <summary>Returns the multiples of the step between two values, including 0 if it lies between them.</summary>
    private static IEnumerable<float> Steps(float from, float to)
    {
        for (var step = MathF.Ceiling(from / STEP); step * STEP <= to; step++)
            yield return step * STEP;
    }

    private static IEnumerable<(Rect Area, SceneObject Owner)> TextsOn(SceneObject screen) =>
        screen.All<Label>().Where(static label => label.IsLive && label.Text != "").Select(static label => (LettersOf(label), label.Owner));

    private static IEnumerable<(Rect Area, SceneObject Owner)> ControlsOn(SceneObject screen) =>
        screen.All<Control>().Where(static control => control.IsLive && control is not ScrollView) // only the rows of a list count
            .Select(static control => (control.Owner.Box!.Area, control.Owner));

    /// <summary>Returns the area of the visible letters, as a label's box may be much larger.</summary>
    private static Rect LettersOf(Label label)
    {
        var letters = label.Layout.Characters.Where(static letter => letter.IsVisible).Select(static letter => letter.Area).ToList();
        if (letters is [])
            return default;
        var left = letters.Min(static area => area.X);
        var bottom = letters.Min(static area => area.Y);
        return new(left, bottom, letters.Max(static area => area.X + area.Width) - left, letters.Max(static area => area.Y + area.Height) - bottom);
    }

    /// <summary>Returns the visible part of an area, without what is scrolled out of its list.</summary>
    private static (Vector2 Min, Vector2 Max) SeenOf(Rect area, SceneObject owner, SceneObject canvas)
    {
        var (min, max) = EdgesOf(area, owner, canvas);
        if (owner.GetAbove<Mask>()?.Owner is not { } list)
            return (min, max);
        var (listMin, listMax) = EdgesOf(list.Box!.Area, list, canvas);
        return (Vector2.Max(min, listMin), Vector2.Min(max, listMax));
    }

    private static (Vector2 Min, Vector2 Max) EdgesOf(Rect area, SceneObject owner, SceneObject canvas)
    {
        var min = canvas.ToLocal(owner.ToWorld(new(area.X, area.Y, 0)));
        var max = canvas.ToLocal(owner.ToWorld(new(area.X + area.Width, area.Y + area.Height, 0)));
        return (min.AsVector2(), max.AsVector2());
    }
}
