namespace MORV.Client;

/// <summary>The parts of an entry that its screen leaves out.</summary>
[Flags]
public enum CharacterEntryUIElementsFlags
{
    None = 0,
    HideLevel = 1,
    HideShard = 2,
    HideAlerts = 4,
    HideHealth = 8,
    HideElement = 16,
}

/// <summary>One hero or enemy on a screen. Its layout decides how: as a card, or as a figure on its foot.</summary>
public sealed partial class CharacterEntry : EntryVisual
{
    /// <summary>Which of the fighter's pictures it shows: they lie below its portrait.</summary>
    private readonly string m_pictureName = "card";

    private readonly Image m_picture = null!;
    private readonly Label m_name = null!;
    private readonly Image m_element = null!;
    private readonly SceneObject m_levelAnchor = null!;
    private readonly List<Image> m_rarityMarks = [];
    private readonly List<SceneObject> m_highlightAnchors = [];
    private readonly SceneObject m_healthAnchor = null!;
    private readonly Image m_healthFill = null!;
    private readonly SceneObject? m_starRankVisual;
    private readonly SceneObject? m_lockedRoot;
    private readonly Label? m_shardProgress;
    private readonly SceneObject? m_deadAnchor;
    private readonly SceneObject? m_recommendedIconAnchor;
    private readonly AlertItem? m_alertItem;

    private Action<CharacterEntry>? m_onEntryClickedEvent;

    /// <summary>The groups of its badge.</summary>
    public enum AlertGroupID { Unlocked, Locked }

    public EntryInitData? InitData { get; private set; }

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    public void Initialize(EntryInitData initData, Action<CharacterEntry>? clickedEvent)
    {
        (InitData, m_onEntryClickedEvent) = (initData, clickedEvent);
        Owner.Name = initData.Combatant.Template!.name;
        SetHighlighted(false);
        Refresh();
    }

    public override void SetHighlighted(bool value) => m_highlightAnchors.ForEach(anchor => anchor.IsActive = value);

    public void Refresh()
    {
        if (InitData is not { Combatant.Template: { } template } data)
            return;

        bool Shows(CharacterEntryUIElementsFlags part) => !data.ElementHideFlags.HasFlag(part);
        bool locked = data.Locked && data.ShowLockedState;

        ShowLooks(template, data.Combatant.ProgressState);
        m_element.Owner.IsActive &= Shows(CharacterEntryUIElementsFlags.HideElement);
        m_levelAnchor.IsActive = !locked && Shows(CharacterEntryUIElementsFlags.HideLevel);
        m_starRankVisual?.IsActive = !locked && Shows(CharacterEntryUIElementsFlags.HideShard);
        m_recommendedIconAnchor?.IsActive = data.IsRecommended;
        m_alertItem?.Enabled = Shows(CharacterEntryUIElementsFlags.HideAlerts);
        m_alertItem?.SetGroupActive((int)AlertGroupID.Unlocked, !data.Locked);
        m_alertItem?.SetGroupActive((int)AlertGroupID.Locked, data.Locked);
        m_alertItem?.SetOptionalData(data.SaveData.InventoryID);
        m_lockedRoot?.IsActive = locked;
        if (locked)
            ShowShards(template);

        bool showsHealth = Shows(CharacterEntryUIElementsFlags.HideHealth);
        float health = data.SaveData.m_remainingHealthPerc;
        m_deadAnchor?.IsActive = showsHealth && health == 0;
        m_healthAnchor.IsActive = showsHealth && health != 0;
        m_healthFill.Fill = health == CombatantSaveData.FULL_HEALTH ? 1 : health;
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        (InitData, m_onEntryClickedEvent) = (null, null);
    }

    protected override void DefaultClickAction() => m_onEntryClickedEvent?.Invoke(this);

    private void ShowLooks(CombatantTemplate template, ProgressionSaveData? progress)
    {
        m_picture.ApplySprite(template.PictureTID(m_pictureName));
        m_name.SetText(template.GetAvatarDisplayName());

        string? KeyOf(int descriptorTID) => Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID)?.name;
        string? element = template.Element()?.name;
        m_element.Owner.IsActive = element is not null;
        m_element.Style = $"element {element}";

        var rarity = Theme.Color($"rarity.{KeyOf(Session.GameSettings.GetRarityDescriptor(template.DescriptorTIDs)) ?? "common"}");
        m_rarityMarks.ForEach(mark => mark.Color = rarity);
        foreach (var visual in Owner.All<ProgressionVisual>(inactiveToo: true))
            visual.Initialize(progress, template.m_progressionMappingTID);
    }

    /// <summary>How far a locked hero is from standing up.</summary>
    private void ShowShards(CombatantTemplate template)
    {
        string shards = template.m_associatedCurrency;
        var costs = template.GetUnlockCost(Session.Loader)?.ResolveCosts(shards);
        int needed = costs?.FirstOrDefault(cost => cost.ID == shards)?.Amount ?? 0;
        m_shardProgress.SetText(
            "TEAM_CLIPPINGS", MadlibBlock.With("CUR", Session.GetCurrencySaveData(shards)?.Balance ?? 0).AddArg("MAX", needed));
    }
}
