namespace MORV.Client;

/// <summary>
/// Lists all options for one slot, the unlocked ones first, and applies the selected one. Each subclass is for one slot, and shows what is
/// selected.
/// </summary>
public abstract class CustomizationOptionPicker : Component
{
    [FromLayout] private readonly SceneObject m_entryAnchor = null!;
    [FromLayout] private readonly CoreButton m_confirmButton = null!, m_confirmLockedButton = null!;
    [FromLayout] private readonly Label m_lockedMessageText = null!;
    [FromLayout] private readonly TooltipArea? m_lockedConfirmButtonTooltip;

    private readonly List<PlayerCustomizationOptionTemplate> m_optionTemplates = [];
    private readonly List<PlayerCustomizationOptionEntryVisual> m_entries = [];

    /// <summary>Null if there is nothing to select.</summary>
    public PlayerCustomizationOptionEntryVisual? SelectedEntry { get; private set; }

    /// <summary>Whether the selected option is already in use.</summary>
    public bool IsSelectedEntrySaved => SelectedEntry is { } entry && entry.OptionTID == OptionInUseTID;

    /// <summary>Whether the selected option is unlocked now. It may have expired since the list was created.</summary>
    public bool IsSelectedEntryUnlocked =>
        SelectedEntry is { } entry && m_optionTemplates.Find(option => option.TID == entry.OptionTID)?.IsUnlocked(Session) == true;

    protected abstract int EntryTID { get; }

    protected abstract int SlotTID { get; }

    protected abstract int OptionInUseTID { get; }

    protected PlayerCustomizationOptionTemplate? SelectedOption => SelectedEntry is { } entry
        ? AssetCacher.Instance.CacheAsset<PlayerCustomizationOptionTemplate>(entry.OptionTID)
        : null;

    public virtual void Refresh()
    {
        RecreateEntries();
        UpdateSelectedEntry();
        UpdateConfirmButton();
        UpdateLockedMessage();
    }

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void SetEntrySelected(EntryVisual? entry) => SetEntrySelected(entry as PlayerCustomizationOptionEntryVisual);

    public void SetEntrySelected(PlayerCustomizationOptionEntryVisual? entry)
    {
        if (entry is null || entry == SelectedEntry)
            return;
        Highlight(entry);
        MarkSeen(entry.OptionTID);
        ShowSelection();
        UpdateConfirmButton();
        UpdateLockedMessage();
    }

    /// <summary>Disables the button until something else is selected, so that nothing is sent twice.</summary>
    public void OnConfirmClicked()
    {
        ToggleConfirmButton(false);
        if (!IsSelectedEntrySaved && IsSelectedEntryUnlocked)
            DoApplyCustomizationOptions(
                new() { [SlotTID] = SelectedEntry!.OptionTID }, tid.NULL, PlayerCustomizationSettings.CombatantPoseType.NotSet);
    }

    public void ToggleConfirmButton(bool isUsable)
    {
        m_confirmButton.Owner.IsActive = isUsable;
        m_confirmLockedButton.Owner.IsActive = !isUsable;
    }

    public void DoApplyCustomizationOptions(
        Dictionary<int, int> slotOptionDict, int overrideCombatantTID, PlayerCustomizationSettings.CombatantPoseType poseType) =>
        PlayerDataManager.Instance.ApplyCustomizationOption(
            slotOptionDict, overrideCombatantTID, poseType, OnApplied,
            new AlwaysReloadNetworkErrorHandler(() => DoApplyCustomizationOptions(slotOptionDict, overrideCombatantTID, poseType)));

    protected abstract void MarkSeen(int optionTID);

    /// <summary>Called when another entry has been selected.</summary>
    protected abstract void ShowSelection();

    /// <summary>Whether the option is listed at all.</summary>
    protected virtual bool IsOffered(PlayerCustomizationOptionTemplate option) => true;

    protected virtual void OnApplied()
    {
    }

    /// <summary>Selects the option in use, or otherwise the first one.</summary>
    protected virtual void UpdateSelectedEntry()
    {
        Highlight(FindEntryInUse());
        ShowSelection();
    }

    protected PlayerCustomizationOptionEntryVisual? FindEntryInUse() =>
        m_entries.Find(entry => entry.OptionTID != tid.NULL && entry.OptionTID == OptionInUseTID) ?? m_entries.FirstOrDefault();

    /// <returns>A message about an option that the player can use; null for none.</returns>
    protected virtual (LocalizationText Text, MadlibBlock? Madlibs)? GetMessageForUnlocked() => null;

    protected override void OnCreated()
    {
        m_confirmButton.Clicked += OnConfirmClicked;
        m_confirmLockedButton.Refused += () => m_lockedConfirmButtonTooltip?.ShowTooltip();
    }

    protected override void OnActivated() => Refresh();

    protected override void OnDeactivated()
    {
        if (GameManager.IsUsable)
            m_optionTemplates.ForEach(option => MarkSeen(option.TID));
        DestroyEntries();
        m_optionTemplates.Clear();
    }

    private void CreateEntries()
    {
        m_optionTemplates.Clear();
        m_optionTemplates.AddRange(CustomizationOptions.ForSlot(SlotTID));
        foreach (var option in m_optionTemplates.Where(IsOffered).OrderByDescending(option => option.IsUnlocked(Session)))
        {
            if (GameObjectPool.GetFromPool<PlayerCustomizationOptionEntryVisual>(EntryTID, m_entryAnchor) is not { } entry)
                continue;
            entry.Initialize(option, SetEntrySelected);
            entry.Owner.IsActive = true;
            m_entries.Add(entry);
        }
    }

    private void DestroyEntries()
    {
        GameObjectPool.ReleaseAllToPool(m_entries);
        SelectedEntry = null;
    }

    private void Highlight(PlayerCustomizationOptionEntryVisual? selected)
    {
        SelectedEntry = selected;
        m_entries.ForEach(entry => entry.SetHighlighted(entry == selected));
    }

    private void UpdateConfirmButton()
    {
        ToggleConfirmButton(!IsSelectedEntrySaved && IsSelectedEntryUnlocked);
        m_lockedConfirmButtonTooltip?.Text = IsSelectedEntryUnlocked
            ? Session.LocSettings.CustomizationOptionAlreadyAppliedText
            : Session.LocSettings.CustomizationOptionLockedText;
    }

    private void UpdateLockedMessage()
    {
        var message = SelectedEntry is { IsUnlocked: true } ? GetMessageForUnlocked() : (SelectedOption?.m_lockedMessage ?? new(), null);
        m_lockedMessageText.Owner.IsActive = message is { Text: var text } && !text.IsNullOrEmpty();
        if (m_lockedMessageText.Owner.IsActive)
            m_lockedMessageText.SetText(message!.Value.Text, message.Value.Madlibs);
    }
}

public static class CustomizationOptions
{
    /// <summary>
    /// Returns the options for a slot: first those of the game, in order, then others that the player has been given. None is listed twice.
    /// </summary>
    public static IEnumerable<PlayerCustomizationOptionTemplate> ForSlot(int slotTID)
    {
        var session = GameManager.Session;
        var settings = GameManager.Session.PlayerCustomizationSettings;
        return settings.Options.Union(session.UserSaveData.AcquiredCustomizationOptions)
            .Select(session.Loader.LoadAsset<PlayerCustomizationOptionTemplate>).OfType<PlayerCustomizationOptionTemplate>()
            .Where(option => settings.GetSlotForType(option.m_type) == slotTID);
    }
}
