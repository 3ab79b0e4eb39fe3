namespace MORV.Client;

/// <summary>The toggles that filter the inventory. All are switched off whenever the panel is opened or closed.</summary>
public abstract class InventoryFilterPanel : Component
{
    [FromLayout] private readonly Toggle m_equippedToggle = null!, m_justNewToggle = null!;

    /// <summary>While this is true, changes aren't applied.</summary>
    public bool HoldFilterChanges { get; set; }

    public bool ShowEquipped => m_equippedToggle.IsOn;

    public bool ShowNewOnly => m_justNewToggle.IsOn;

    private CharacterLibraryUI? Library => Owner.GetAbove<CharacterLibraryUI>();

    /// <summary>Whether the filter lets the item through. Items worn by other heroes are shown only on request, and then with their wearer.</summary>
    public virtual bool ShouldDisplayItem(InventoryItemEntry.EntryInitData? itemData)
    {
        if (itemData?.SaveData is not { } item)
            return false;

        itemData.EnableEquippedHero = ShowEquipped;
        return !(item.IsEquipped && (!ShowEquipped || item.EquippedToCombatant == Library?.Combatant?.InventoryID))
            && (!ShowNewOnly || PlayerDataManager.Instance.IsItemUnseen(item.InventoryID));
    }

    public virtual void ResetFilter(bool applyFilter)
    {
        HoldFilterChanges = true;
        Owner.All<Toggle>(inactiveToo: true).ForEach(toggle => toggle.IsOn = false);
        HoldFilterChanges = false;
        if (applyFilter)
            OnFilterChanged();
    }

    public void Activate(bool show)
    {
        if (show == Owner.IsActive)
            return;
        ResetFilter(applyFilter: true);
        Owner.IsActive = show;
    }

    public virtual void OnFilterChanged()
    {
        if (!HoldFilterChanges)
            Library?.ApplyInventoryFilter();
    }

    [FromLayout]
    public void OnClose() => Library?.CloseInventoryFilterPanels();

    [FromLayout]
    public void OnToggleShowEquipped() => OnExclusiveToggled(m_equippedToggle, m_justNewToggle);

    [FromLayout]
    public void OnToggleShowNewOnly() => OnExclusiveToggled(m_justNewToggle, m_equippedToggle);

    /// <summary>Adds the descriptor to the list, or removes it if it is there already.</summary>
    protected void Flip(List<int> chosen, int descriptorTID)
    {
        if (descriptorTID == tid.NULL)
            return;
        if (!chosen.Remove(descriptorTID))
            chosen.Add(descriptorTID);
        OnFilterChanged();
    }

    private void OnExclusiveToggled(Toggle toggle, Toggle other)
    {
        if (toggle.IsOn)
        {
            var wasHeld = HoldFilterChanges;
            HoldFilterChanges = true;
            other.IsOn = false;
            HoldFilterChanges = wasHeld;
        }
        OnFilterChanged();
    }
}
