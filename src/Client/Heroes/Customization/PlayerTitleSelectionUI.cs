namespace MORV.Client;

/// <summary>The screen for choosing the title below the player's name.</summary>
public sealed class PlayerTitleSelectionUI : CustomizationOptionPicker
{
    [FromLayout] private readonly Label m_headerTitleText = null!;
    [FromLayout, TemplateIDField] private readonly int m_playerTitleEntryTID;

    [PublicAPI] public bool IsSelectedTitleSaved => IsSelectedEntrySaved;

    protected override int EntryTID => m_playerTitleEntryTID;

    protected override int SlotTID => Session.PlayerCustomizationSettings.m_playerTitleSlotTID;

    protected override int OptionInUseTID => Session.PlayerTitleCustomizationOptionTID;

    /// <returns>Null if it couldn't be opened.</returns>
    public static PlayerTitleSelectionUI? OpenUI() =>
        UIManager.OpenTracked<PlayerTitleSelectionUI>(MORVUISettings.Instance.PlayerTitleSelectionUITID);

    [PublicAPI]
    public void Initialize() => Refresh();

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseUI() => CloseUI();

    protected override void MarkSeen(int optionTID) => PlayerDataManager.Instance.MarkPlayerTitleSeen(optionTID);

    protected override void ShowSelection()
    {
        if (SelectedOption?.Appearance is { } look)
            m_headerTitleText.SetMadlibArgs("PLAYERTITLE", look.Name);
    }

    protected override void OnApplied() => CloseUI();
}
