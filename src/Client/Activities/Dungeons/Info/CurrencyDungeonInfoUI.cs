namespace MORV.Client;

/// <summary>Explains a dungeon and shows its rewards.</summary>
public sealed class CurrencyDungeonInfoUI : DungeonInfoUI
{
    public const string INV_ITEM_UI_MARKER = "CurrencyDungeonInfo";

    [FromLayout] private readonly Label m_dungeonTypeText = null!;
    [FromLayout] private readonly Label? m_descriptionText;
    [FromLayout] private readonly Image m_appearanceIcon = null!;
    [FromLayout] private readonly DisplayInfoListVisual? m_displayInfoListVisual;

    public override void Initialize(DungeonTemplate template)
    {
        m_dungeonTypeText.SetText(template.DisplayName);
        m_descriptionText?.SetText(template.DisplayDescription);
        m_appearanceIcon.ApplySprite(template.DisplaySpriteTID);
        m_displayInfoListVisual?.Initialize(AccountingHelpers.GetDisplayInfos(Session, template.RewardPanelInfoTIDs), INV_ITEM_UI_MARKER);
    }
}
