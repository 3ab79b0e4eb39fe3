namespace MORV.Client;

/// <summary>For a note that comes by itself: it lies where nothing is read or pressed, as near to its own place as it can.</summary>
public sealed class AvoidsOverlap : Component
{
    /// <summary>Units between two places that are tried, and the gap to what lies beside it.</summary>
    private const float STEP = 8, GAP = 4;

    /// <summary>How much higher and lower than its own place it may lie.</summary>
    private readonly float m_highest, m_lowest = 160;

    /// <summary>Where it was put. Null: it has only just been made.</summary>
    private Vector2? m_ownPlace;

    /// <summary>The first is null for a note that is no screen.</summary>
    private UIScreen? m_note, m_cleared;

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

    /// <returns>The way there from its own place: none if there is no room anywhere near.</returns>
    private Vector2 FindRoom(IEnumerable<UIScreen> screens)
    {
        var sheet = Canvas.Above(Owner)!.Owner;
        var (sheetMin, sheetMax) = EdgesOf(sheet.Box!.Area, sheet, sheet);
        var (min, max) = EdgesOf(Owner.Box!.Area, Owner, sheet);
        // Words that rise from a gain are soon gone.
        var others = screens.Where(screen => screen != m_note && screen.Owner.Get<FloatTextUI>() is null).Select(screen => screen.Owner).ToList();
        var texts = Seen(others.SelectMany(TextsOn));
        // What fills the screen only catches clicks.
        var controls = Seen(others.SelectMany(ControlsOn)).FindAll(control => control.Max.X - control.Min.X < (sheetMax.X - sheetMin.X) / 2);

        var ways = (
            from aside in Steps(sheetMin.X + GAP - min.X, sheetMax.X - GAP - max.X)
            from up in Steps(Math.Max(-m_lowest, sheetMin.Y + GAP - min.Y), Math.Min(m_highest, sheetMax.Y - max.Y))
            let way = new Vector2(aside, up)
            orderby way.LengthSquared()
            where IsClear(way, texts)
            select way).ToList();
        // Where the page is full, a note over the edge of a button is better than one over words.
        return ways.Where(way => IsClear(way, controls)).Concat(ways).FirstOrDefault();

        List<(Vector2 Min, Vector2 Max)> Seen(IEnumerable<(Rect Area, SceneObject Owner)> things) =>
            [.. things.Select(thing => SeenOf(thing.Area, thing.Owner, sheet)).Where(static thing => thing.Max.Y > thing.Min.Y)];

        bool IsClear(Vector2 way, List<(Vector2 Min, Vector2 Max)> things) => !things.Exists(thing =>
            thing.Min.X - GAP < max.X + way.X && thing.Max.X + GAP > min.X + way.X
            && thing.Min.Y - GAP < max.Y + way.Y && thing.Max.Y + GAP > min.Y + way.Y);
    }

    /// <summary>Counted from 0, which is one of them if it lies between the two.</summary>
    private static IEnumerable<float> Steps(float from, float to)
    {
        for (var step = MathF.Ceiling(from / STEP); step * STEP <= to; step++)
            yield return step * STEP;
    }

    private static IEnumerable<(Rect Area, SceneObject Owner)> TextsOn(SceneObject screen) =>
        screen.All<Label>().Where(static label => label.IsLive && label.Text != "").Select(static label => (LettersOf(label), label.Owner));

    private static IEnumerable<(Rect Area, SceneObject Owner)> ControlsOn(SceneObject screen) =>
        screen.All<Control>().Where(static control => control.IsLive && control is not ScrollView) // of a list only its rows
            .Select(static control => (control.Owner.Box!.Area, control.Owner));

    /// <summary>A text's box may be much larger.</summary>
    private static Rect LettersOf(Label label)
    {
        var letters = label.Layout.Characters.Where(static letter => letter.IsVisible).Select(static letter => letter.Area).ToList();
        if (letters is [])
            return default;
        var (left, bottom) = (letters.Min(static area => area.X), letters.Min(static area => area.Y));
        return new(left, bottom, letters.Max(static area => area.X + area.Width) - left, letters.Max(static area => area.Y + area.Height) - bottom);
    }

    /// <summary>Without what is scrolled out of its list.</summary>
    private static (Vector2 Min, Vector2 Max) SeenOf(Rect area, SceneObject owner, SceneObject sheet)
    {
        var (min, max) = EdgesOf(area, owner, sheet);
        if (owner.GetAbove<Mask>()?.Owner is not { } list)
            return (min, max);
        var (listMin, listMax) = EdgesOf(list.Box!.Area, list, sheet);
        return (Vector2.Max(min, listMin), Vector2.Min(max, listMax));
    }

    private static (Vector2 Min, Vector2 Max) EdgesOf(Rect area, SceneObject owner, SceneObject sheet)
    {
        var min = sheet.ToLocal(owner.ToWorld(new(area.X, area.Y, 0)));
        var max = sheet.ToLocal(owner.ToWorld(new(area.X + area.Width, area.Y + area.Height, 0)));
        return (min.AsVector2(), max.AsVector2());
    }
}
