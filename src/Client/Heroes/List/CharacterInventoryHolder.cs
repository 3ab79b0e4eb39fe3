namespace MORV.Client;

/// <summary>A screen that holds a list of heroes: it hears what happens there, and can have the list filtered.</summary>
public abstract class CharacterInventoryHolder : Component, IBackHandler
{
    /// <summary>Shown while the list leaves heroes out.</summary>
    private readonly SceneObject? m_filterActiveRoot;

    /// <summary>Takes the filter off and puts it on again. As long as nothing is chosen, it would only be a second way to choose.</summary>
    private readonly SceneObject? m_filterSwitch;

    /// <summary>The dialog that was last opened for this screen.</summary>
    public virtual HeroFilterUI? HeroFilter { get; set; }

    public abstract CharacterInventoryPanel CharInventoryPanel { get; }

    /// <summary>The dialog offers to show only the recommended heroes.</summary>
    public abstract bool HasRecommendations { get; }

    /// <summary>There is one dialog for all screens. Once it has served another, its choices are no longer this screen's.</summary>
    private HeroFilterUI? OwnFilter => HeroFilter is { } dialog && dialog.Serves(this) ? dialog : null;

    /// <summary>Another hero is in focus; for none the id is <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/>.</summary>
    public virtual void SetFocusChar(string inventoryID) { }

    public abstract void EntryClicked(CharacterEntry entry);

    /// <summary>The player's heroes have changed, and the list shows them already.</summary>
    public virtual void CacheUpdated() { }

    /// <summary>The ways to sort are open, or closed again.</summary>
    public virtual void SortingStarted(bool isSorting) { }

    /// <summary>Closes the ways to sort, then puts down whoever is picked up.</summary>
    public bool StepBack()
    {
        if (CharInventoryPanel.IsSortCollapsed)
            return PutDown();
        CharInventoryPanel.SetSortCollapsed(true);
        return true;
    }

    /// <summary>The list was clicked where no hero is.</summary>
    public virtual void ScrollRegionClicked() { }

    /// <summary>Whoever is picked up is put down: the filter may hide them.</summary>
    public virtual void SetFilterTIDs(HeroFilterUI.HeroFilterInfo? filter)
    {
        CharInventoryPanel.SetFilterInDescriptors(filter);
        ShowFilterSwitch();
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

        // Another screen has had the dialog since: it begins anew, and so does the list.
        if (HeroFilter is not null && OwnFilter is null)
            SetFilterTIDs(null);
        HeroFilter = HeroFilterUI.OpenUI(this, HasRecommendations, reset: OwnFilter is null);
    }

    /// <summary>Takes the filter off and puts it on again. Where nothing was chosen yet, it asks.</summary>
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
        ShowFilterSwitch();
    }

    /// <summary>Where a hero is moved by two clicks, forgets the first.</summary>
    /// <returns>False: nobody is picked up.</returns>
    protected virtual bool PutDown() => false;

    protected override void OnDeactivated()
    {
        if (OwnFilter is not null)
            CloseHeroFilterUI();
        HeroFilter = null;
        ShowFilterSwitch();
        CharInventoryPanel.ForgetFilter();
    }

    private void ShowFilterSwitch()
    {
        m_filterSwitch?.IsActive = OwnFilter is { HasFilterSelections: true };
        m_filterActiveRoot?.IsActive = OwnFilter is { FilterEnabled: true };
    }
}
