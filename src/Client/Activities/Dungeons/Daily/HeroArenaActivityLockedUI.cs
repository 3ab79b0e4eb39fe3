namespace MORV.Client;

/// <summary>Announces a hero's dungeon in the arena: what can be won, and when it opens. The screen closes itself at that time.</summary>
public sealed class HeroArenaActivityLockedUI : Component
{
    public const string INV_ITEM_UI_MARKER = "HeroArenaActivityLocked";

    [FromLayout] private readonly Image m_appearanceIcon = null!;
    [FromLayout] private readonly Label m_activityNameText = null!, m_descriptionText = null!, m_lootText = null!;
    [FromLayout] private readonly CountdownTimer m_activityCountdownText = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_lootAnchor = null!;

    public static HeroArenaActivityLockedUI? OpenUI(DungeonTemplate template)
    {
        var screen = UIManager.OpenTracked<HeroArenaActivityLockedUI>(MORVUISettings.Instance.HeroArenaActivityLockedUITID);
        screen?.Initialize(template);
        return screen;
    }

    public void Initialize(DungeonTemplate template)
    {
        m_activityNameText.SetText(template.DisplayName);
        m_descriptionText.SetText(template.DisplayDescription);
        m_appearanceIcon.ApplySprite(template.DisplaySpriteTID);
        var loot = AccountingHelpers.GetDisplayInfos(Session, template.RewardPanelInfoTIDs.Take(1));
        m_lootText.SetMadlibArgs("TEXT", (loot.FirstOrDefault() as MORVDisplayInfo)?.Name ?? new());
        m_lootAnchor.Initialize(loot, INV_ITEM_UI_MARKER);
        m_activityCountdownText.SetEndTime(TimeHelpers.DateTimeForUnixSeconds(template.m_scheduleStartTime));
    }

    [FromLayout]
    public void CloseUI() => UIManager.CloseUI(this);

    protected override void OnCreated() => m_activityCountdownText.OnCountdownComplete = CloseUI;
}
