namespace MORV.Client;

/// <summary>The tab for choosing the die that is thrown on boards. The selected die is shown on a table.</summary>
public sealed class BoardDieTabContents : CustomizationOptionPicker
{
    [FromLayout, TemplateIDField] private readonly int m_boardDieEntryTID;

    /// <summary>0 for the usual table.</summary>
    [FromLayout, TemplateIDField] private readonly int m_boardDieOffscreenRendererTID;
    [FromLayout] private readonly DiceRenderPanel? m_renderPanel;

    [PublicAPI] public bool IsSelectedDieSaved => IsSelectedEntrySaved;

    protected override int EntryTID => m_boardDieEntryTID;

    protected override int SlotTID => Session.PlayerCustomizationSettings.m_boardDieSlotTID;

    protected override int OptionInUseTID => Session.BoardDieCustomizationOptionTID;

    protected override void MarkSeen(int optionTID) => PlayerDataManager.Instance.MarkBoardDieSeen(optionTID);

    protected override void ShowSelection() => RefreshRenderPanel();

    private void RefreshRenderPanel()
    {
        if (SelectedOption?.m_type is PlayerCustomizationOptionTypeBoardDie type
            && Session.Loader.LoadAsset<InventoryItemTemplate>(type.m_boardDieTID) is { Appearance: not null } die)
        {
            m_renderPanel?.Initialize(die, m_boardDieOffscreenRendererTID, RenderPanel.NO_OVERRIDE, RenderPanel.NO_OVERRIDE);
        }
    }
}
