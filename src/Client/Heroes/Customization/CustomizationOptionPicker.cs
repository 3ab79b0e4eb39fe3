namespace MORV.Client;

/// <summary>
/// Lists all looks for one slot, the player's own first, and puts on the one that is chosen. A class for a slot names the slot
/// and shows the choice.
/// </summary>
public abstract class CustomizationOptionPicker : Component
{
    private readonly SceneObject m_entryAnchor = null!;
    private readonly CoreButton m_confirmButton = null!, m_confirmLockedButton = null!;
    private readonly Label m_lockedMessageText = null!;
    private readonly TooltipArea? m_lockedConfirmButtonTooltip;

    private readonly List<PlayerCustomizationOptionTemplate> m_optionTemplates = [];
    private readonly List<PlayerCustomizationOptionEntryVisual> m_entries = [];

    /// <summary>Null: there is nothing to choose.</summary>
    public PlayerCustomizationOptionEntryVisual? SelectedEntry { get; private set; }

    /// <summary>The player wears it.</summary>
    public bool IsSelectedEntrySaved => SelectedEntry is { } entry && entry.OptionTID == OptionInUseTID;

    /// <summary>As of now: it may have run out since the list was made.</summary>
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

    /// <summary>The button stays off until something else is chosen, so that nothing is sent twice.</summary>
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

    /// <summary>Another entry has been chosen.</summary>
    protected abstract void ShowSelection();

    /// <summary>False: it isn't even offered.</summary>
    protected virtual bool IsOffered(PlayerCustomizationOptionTemplate option) => true;

    protected virtual void OnApplied()
    {
    }

    /// <summary>The one in use, else the first.</summary>
    protected virtual void UpdateSelectedEntry()
    {
        Highlight(FindEntryInUse());
        ShowSelection();
    }

    protected PlayerCustomizationOptionEntryVisual? FindEntryInUse() =>
        m_entries.Find(entry => entry.OptionTID != tid.NULL && entry.OptionTID == OptionInUseTID) ?? m_entries.FirstOrDefault();

    /// <returns>What there is to say about a look that the player may wear; null for nothing.</returns>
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
            ? Session.LocSettings.m_customizationOptionAlreadyAppliedText
            : Session.LocSettings.m_customizationOptionLockedText;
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
    /// <summary>The game's own in their order, then what the player has been given besides; each once.</summary>
    public static IEnumerable<PlayerCustomizationOptionTemplate> ForSlot(int slotTID)
    {
        var (session, settings) = (GameManager.Session, GameManager.Session.PlayerCustomizationSettings);
        return settings.Options.Union(session.UserSaveData.AcquiredCustomizationOptions)
            .Select(session.Loader.LoadAsset<PlayerCustomizationOptionTemplate>).OfType<PlayerCustomizationOptionTemplate>()
            .Where(option => settings.GetSlotForType(option.m_type) == slotTID);
    }
}
