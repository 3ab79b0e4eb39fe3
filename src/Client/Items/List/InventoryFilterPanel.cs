namespace MORV.Client;

/// <summary>Switches that thin the inventory out. They hold while they can be seen.</summary>
public abstract class InventoryFilterPanel : Component
{
    private readonly int m_toggleTID;
    private readonly EntryListElement m_commonToggles = null!, m_kindToggles = null!;

    private FilterToggle? m_spareOnly, m_newOnly;

    public event Action? Changed;

    public bool ShouldDisplayItem(ItemSaveData item) => !IsLive || (!(m_spareOnly!.IsOn && item.IsEquipped)
        && (!m_newOnly!.IsOn || PlayerDataManager.Instance.IsItemUnseen(item.InventoryID)) && Passes(item));

    public void Open()
    {
        Owner.IsActive = true;
        (m_spareOnly, m_newOnly) = (AddToggle(m_commonToggles, "BAG_SPARE_ONLY"), AddToggle(m_commonToggles, "BAG_NEW_ONLY"));
        ResetFilter();
    }

    /// <summary>Adds the switches of its own kind, all off.</summary>
    protected abstract void ResetFilter();

    protected abstract bool Passes(ItemSaveData item);

    protected FilterToggle AddToggle(LocalizationText? caption) => AddToggle(m_kindToggles, caption);

    protected void OnFilterChanged() => Changed?.Invoke();

    private FilterToggle AddToggle(EntryListElement list, LocalizationText? caption)
    {
        var toggle = list.AddEntry<FilterToggle>(m_toggleTID)!;
        toggle.Initialize(caption, OnFilterChanged);
        return toggle;
    }
}

/// <summary>One switch of a filter, with its name.</summary>
public sealed class FilterToggle : Component
{
    private readonly Label m_caption = null!;
    private readonly Toggle m_toggle = null!;

    private Action? m_onChanged;

    public bool IsOn => m_toggle.IsOn;

    public void Initialize(LocalizationText? caption, Action onChanged)
    {
        m_onChanged = onChanged;
        m_caption.SetText(caption);
        m_toggle.SetSilently(false);
    }

    private void OnToggled(bool _) => m_onChanged?.Invoke();
}
