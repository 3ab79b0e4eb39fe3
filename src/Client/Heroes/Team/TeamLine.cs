namespace MORV.Client;

/// <summary>The front or back line of one team: its figures, its free places, and a bracket below them.</summary>
public sealed class TeamLine : Component
{
    [FromLayout, TemplateIDField] private readonly int m_figureTID;
    [FromLayout, TemplateIDField] private readonly int m_freePlaceTID;
    [FromLayout] private readonly LocalizationText? m_title;
    [FromLayout] private readonly EntryListElement m_places = null!;
    [FromLayout] private readonly Label m_caption = null!;

    public List<CharacterEntry> Figures => m_places.GetEntryList<CharacterEntry>();

    public List<FreePlaceEntry> FreePlaces => m_places.GetEntryList<FreePlaceEntry>();

    /// <summary>Returns the layout that a fighter has in place of the usual figure; 0 for none.</summary>
    public static int OwnLayoutOf(CombatantTemplate? fighter) =>
        (fighter?.Appearance as CombatantAppearance)?.m_overrideCharacterSelectEntry ?? tid.NULL;

    /// <summary>Hides the line, so that it takes no room if nobody is added to it.</summary>
    public void Clear() => Owner.IsActive = false;

    public CharacterEntry AddFigure(CharacterEntry.EntryInitData data, Action<CharacterEntry>? clicked, Action? held = null)
    {
        var ownLayout = OwnLayoutOf(data.Template);
        var figure = Add<CharacterEntry>(ownLayout != tid.NULL ? ownLayout : m_figureTID);
        figure.Initialize(data, clicked, held);
        return figure;
    }

    public void AddFreePlace(int position, Action<int> clicked) =>
        Add<FreePlaceEntry>(m_freePlaceTID).Initialize(position, clicked);

    protected override void OnActivated() => m_caption.SetText(m_title);

    private T Add<T>(int layoutTID) where T : Component
    {
        Owner.IsActive = true;
        return m_places.AddEntry<T>(layoutTID)!;
    }
}

/// <summary>A free place in the player's team.</summary>
public sealed class FreePlaceEntry : Component
{
    [FromLayout] private readonly CharacterEntryDropTarget m_target = null!;

    private Action<int>? m_clicked;

    public void Initialize(int position, Action<int> clicked)
    {
        Owner.Name = $"place-{position}";
        m_target.Index = position;
        m_clicked = clicked;
    }

    /// <summary>Shakes while a hero is picked who could be put here.</summary>
    public void SetShaking(bool value) => m_target.Shake(value);

    [FromLayout]
    private void OnClicked() => m_clicked?.Invoke(m_target.Index);
}
