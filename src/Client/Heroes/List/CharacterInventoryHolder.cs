namespace MORV.Client;

/// <summary>A screen with a list of heroes. It is notified of what happens in the list, and can filter it.</summary>
public abstract class CharacterInventoryHolder : Component, IBackHandler
{
    /// <summary>Shown while the filter is applied.</summary>
    [FromLayout] private readonly SceneObject? m_filterActiveRoot;

    /// <summary>The dialog that was last opened for this screen.</summary>
    public virtual HeroFilterUI? HeroFilter { get; set; }

    public abstract CharacterInventoryPanel CharInventoryPanel { get; }

    /// <summary>Whether the dialog offers to show only the recommended heroes.</summary>
    public abstract bool HasRecommendations { get; }

    /// <summary>
    /// The filter dialog, if it is still this screen's. All screens share one dialog, so if another has used it since, its selection
    /// doesn't apply here.
    /// </summary>
    private HeroFilterUI? OwnFilter => HeroFilter is { } dialog && dialog.Serves(this) ? dialog : null;

    /// <summary>Called when another hero is selected. If there is none, the id is <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/>.</summary>
    public virtual void SetFocusChar(string inventoryID) { }

    public abstract void EntryClicked(CharacterEntry entry);

    /// <summary>Called when the player's heroes have changed, and the list has already been updated.</summary>
    public virtual void CacheUpdated() { }

    /// <summary>Called when the sorting menu opens or closes.</summary>
    public virtual void SortingStarted(bool isSorting) { }

    /// <summary>Closes the sorting menu or, if it isn't open, puts down a hero who has been picked up.</summary>
    public bool StepBack()
    {
        if (CharInventoryPanel.IsSortCollapsed)
            return PutDown();
        CharInventoryPanel.SetSortCollapsed(true);
        return true;
    }

    /// <summary>Called when the list is clicked in a place without a hero.</summary>
    [FromLayout]
    public virtual void ScrollRegionClicked() { }

    /// <summary>Also puts down a hero who has been picked up, because the filter may hide them.</summary>
    public virtual void SetFilterTIDs(HeroFilterUI.HeroFilterInfo? filter)
    {
        CharInventoryPanel.SetFilterInDescriptors(filter);
        ShowFilterState();
        PutDown();
    }

    public virtual void CloseHeroFilterUI() => UIManager.CloseUI(HeroFilter);

    public virtual void OnFilterButton()
    {
        if (OwnFilter is { IsLive: true })
        {
            CloseHeroFilterUI();
            return;
        }

        // Another screen has used the dialog since, so both the dialog and the list start without a filter.
        if (HeroFilter is not null && OwnFilter is null)
            SetFilterTIDs(null);
        HeroFilter = HeroFilterUI.OpenUI(this, HasRecommendations, reset: OwnFilter is null);
    }

    /// <summary>Switches the filter off or on. If nothing has been selected yet, opens the dialog.</summary>
    public virtual void ToggleFilterIsEnabled()
    {
        if (OwnFilter is { } filter && (filter.IsLive || filter.HasFilterSelections))
        {
            if (filter.HasFilterSelections)
                filter.OnToggleFilterIsEnabled();
        }
        else
        {
            OnFilterButton();
            SetFilterTIDs(null);
        }
        ShowFilterState();
    }

    /// <summary>On screens where a hero is moved with two clicks, cancels the first one.</summary>
    /// <returns>False if no hero had been picked up.</returns>
    protected virtual bool PutDown() => false;

    protected override void OnDeactivated()
    {
        if (OwnFilter is not null)
            CloseHeroFilterUI();
        HeroFilter = null;
        ShowFilterState();
        CharInventoryPanel.ForgetFilter();
    }

    private void ShowFilterState() => m_filterActiveRoot?.IsActive = OwnFilter is { FilterEnabled: true };
}
