namespace MORV.Client;

/// <summary>A reward that flies to its counter, shown as a picture or as a small entry.</summary>
public class SKUTravelEffect : TravelEffect, IHitFilter
{
    public const string UI_MARKER = "SKUTravelEffect";

    [FromLayout] private readonly SceneObject m_entryAnchor = null!;
    [FromLayout] private readonly Image m_icon = null!;

    /// <summary>The entry for rewards that don't have one of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_entryTID;

    private EntryVisual? m_entry;

    public void Initialize(MORVDisplayInfo? displayInfo, bool createEntry)
    {
        if (displayInfo is null)
            return;

        if (createEntry)
            RecreateEntry(displayInfo);
        else
            SetIcon(displayInfo.SpriteTID);
        m_icon.Owner.IsActive = !createEntry;
    }

    public void SetIcon(int spriteTID)
    {
        m_icon.ApplySprite(spriteTID);
        m_icon.Owner.IsActive = true;
    }

    /// <summary>Prepares the entries for a number of effects of this kind.</summary>
    public void PrefillEntries(MORVDisplayInfo displayInfo, int count) => PrefillHelper.CacheAndPrefill(EntryTIDOf(displayInfo), count);

    public void CreateEntry(MORVDisplayInfo? displayInfo)
    {
        if (displayInfo is null)
            return;

        m_entry = GameObjectPool.GetFromPool<EntryVisual>(EntryTIDOf(displayInfo), m_entryAnchor);
        if (m_entry is null)
            return;

        displayInfo.BalanceDisplay = BalanceDisplayType.Off;
        m_entry.ObjectTransform.FullReset(resetAnchor: true);
        m_entry.Initialize(displayInfo, UI_MARKER, static _ => { });
        m_entry.Owner.IsActive = true;
    }

    public void DestroyEntry()
    {
        GameObjectPool.ReleaseToPool(m_entry);
        m_entry = null;
    }

    public void RecreateEntry(MORVDisplayInfo? displayInfo)
    {
        DestroyEntry();
        CreateEntry(displayInfo);
    }

    /// <summary>Clicks pass through the effect.</summary>
    public bool IsHit(Vector2 screenPoint, Camera camera) => false;

    protected override void OnDeactivated()
    {
        DestroyEntry();
        base.OnDeactivated();
    }

    private int EntryTIDOf(MORVDisplayInfo displayInfo) => displayInfo.GetScaledEntryTID() is not tid.NULL and var own ? own : m_entryTID;
}
