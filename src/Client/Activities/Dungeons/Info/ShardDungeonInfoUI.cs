namespace MORV.Client;

/// <summary>Shows what can be won in a hero's dungeon, and when the next hero's dungeon opens.</summary>
public sealed class ShardDungeonInfoUI : DungeonInfoUI
{
    public const string INV_ITEM_UI_MARKER = "ShardDungeonInfo";

    [FromLayout] private readonly Image m_appearanceIcon = null!;
    [FromLayout] private readonly CountdownTimer m_timeToCharacterRefreshText = null!;
    [FromLayout] private readonly DisplayInfoListVisual? m_displayInfoListVisual;

    private DungeonTemplate? m_template;

    public override void Initialize(DungeonTemplate template)
    {
        m_template = template;
        m_appearanceIcon.ApplySprite(template.DisplaySpriteTID);
        RecreateLootEntries();
        ShowNextMidnight();
    }

    public void RecreateLootEntries()
    {
        if (m_template is not null)
            m_displayInfoListVisual?.Initialize(AccountingHelpers.GetDisplayInfos(Session, m_template.RewardPanelInfoTIDs), INV_ITEM_UI_MARKER);
    }

    protected override void OnCreated() => m_timeToCharacterRefreshText.OnCountdownComplete = ShowNextMidnight;

    private void ShowNextMidnight() => m_timeToCharacterRefreshText.SetEndTime(Session.UtcNow.Date.AddDays(1));
}
