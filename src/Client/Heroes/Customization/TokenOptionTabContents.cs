namespace MORV.Client;

/// <summary>A tab for choosing one part of the token. The part is shown together with the others in use.</summary>
public abstract class TokenOptionTabContents : CustomizationOptionPicker
{
    [FromLayout] private readonly CharacterRenderPanel? m_characterRenderPanel;

    [PublicAPI] public bool IsSelectedTokenVisualHolderSaved => IsSelectedEntrySaved;

    public int PersistTokenBaseTID => Session.BoardTokenBaseCustomizationOptionTID;

    public int PersistModelPose => Session.BoardTokenPose;

    public int PersistModelOptionTID => Session.ChosenBoardTokenModelTID;

    public int PersistModelEffectTID => Session.BoardTokenEffectCustomizationOptionTID;

    /// <summary>Also marks the option that is selected at first as seen.</summary>
    protected override void UpdateSelectedEntry()
    {
        base.UpdateSelectedEntry();
        if (SelectedEntry is { } entry)
            MarkSeen(entry.OptionTID);
    }

    protected void ShowToken(int tokenBaseTID, int modelEffectTID) =>
        m_characterRenderPanel?.Initialize(tokenBaseTID, PersistModelPose, PersistModelOptionTID, modelEffectTID);
}

public sealed class TokenBaseTabContents : TokenOptionTabContents
{
    [FromLayout, TemplateIDField] private readonly int m_tokenBaseEntryTID;

    protected override int EntryTID => m_tokenBaseEntryTID;

    protected override int SlotTID => Session.PlayerCustomizationSettings.m_boardTokenBaseSlotTID;

    protected override int OptionInUseTID => PersistTokenBaseTID;

    protected override void MarkSeen(int optionTID) => PlayerDataManager.Instance.MarkTokenBaseSeen(optionTID);

    protected override void ShowSelection() => ShowToken(SelectedEntry?.OptionTID ?? tid.NULL, PersistModelEffectTID);
}

public sealed class TokenEffectTabContents : TokenOptionTabContents
{
    [FromLayout, TemplateIDField] private readonly int m_tokenEffectEntryTID;

    protected override int EntryTID => m_tokenEffectEntryTID;

    protected override int SlotTID => Session.PlayerCustomizationSettings.m_boardTokenEffectSlotTID;

    protected override int OptionInUseTID => PersistModelEffectTID;

    protected override void MarkSeen(int optionTID) => PlayerDataManager.Instance.MarkTokenEffectSeen(optionTID);

    protected override void ShowSelection() => ShowToken(PersistTokenBaseTID, SelectedEntry?.OptionTID ?? tid.NULL);
}
