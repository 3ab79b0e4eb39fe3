namespace MORV.Client;

/// <summary>The front or the back line of one side: its figures and free places, and a bracket under them.</summary>
public sealed class TeamLine : Component
{
    [TemplateIDField] private readonly int m_figureTID;
    [TemplateIDField] private readonly int m_freePlaceTID;
    private readonly LocalizationText? m_title;
    private readonly EntryListElement m_places = null!;
    private readonly Label m_caption = null!;

    public List<CharacterEntry> Figures => m_places.GetEntryList<CharacterEntry>();

    public List<FreePlaceEntry> FreePlaces => m_places.GetEntryList<FreePlaceEntry>();

    /// <summary>A line that gets nobody takes no room.</summary>
    public void Clear() => Owner.IsActive = false;

    public CharacterEntry AddFigure(CharacterEntry.EntryInitData data, Action<CharacterEntry>? clicked, Action? held = null)
    {
        var ownLayout = (data.Template?.Appearance as CombatantAppearance)?.m_overrideCharacterSelectEntry ?? tid.NULL;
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

/// <summary>A place in the player's team where nobody stands.</summary>
public sealed class FreePlaceEntry : Component
{
    private readonly CharacterEntryDropTarget m_target = null!;
    private readonly Label m_caption = null!;

    private Action<int>? m_clicked;

    public float NameSize { set => m_caption.MostSize = value; }

    public void Initialize(int position, Action<int> clicked)
    {
        Owner.Name = $"place-{position}";
        (m_target.Index, m_clicked) = (position, clicked);
    }

    /// <summary>Somebody has been picked who could stand here.</summary>
    public void SetShaking(bool value) => m_target.Shake(value);

    private void OnClicked() => m_clicked?.Invoke(m_target.Index);
}
