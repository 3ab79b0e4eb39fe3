namespace MORV.Client;

/// <summary>One stronghold on the table: how long it's open today, or when it opens again. It can be opened earlier with a key.</summary>
public sealed class FactionStrongholdsHomeUIEntry : DungeonEntry
{
    public const string INV_ITEM_UI_MARKER = nameof(FactionStrongholdsHomeUIEntry);

    [FromLayout, TemplateIDField(typeof(FactionDescriptorTemplate))] private readonly int m_factionTID;
    [FromLayout] private readonly CountdownTimer m_opensInText = null!, m_timeLeftText = null!;

    /// <summary>A bounty that can be started from this entry, or null.</summary>
    public BountyBoardSaveData.BountySaveData? Bounty { get; set; }

    public void Initialize(GameSession session, Action<DungeonTemplate> onEnterButtonClicked)
    {
        var own = session.DungeonSettings.GetAllDungeonsByType<FactionStrongholdData>(session.Loader)
            .Find(dungeon => dungeon.Type is FactionStrongholdData kind && kind.FactionTID == m_factionTID);
        if (own is not null)
            Initialize(own, onEnterButtonClicked);
    }

    /// <summary>The stronghold is also locked on days when it's closed, unless a bought attempt is left.</summary>
    public override bool IsUnlockedInUI(GameSession session) =>
        base.IsUnlockedInUI(session) && Template!.EntryAllowed(session, session.UtcNow);

    public override void Refresh(bool initializing)
    {
        base.Refresh(initializing);
        UpdateTimeText();
    }

    public void UpdateTimeText()
    {
        if (Template is not { } dungeon)
            return;
        var now = Session.UtcNow;
        if (IsUnlocked)
            m_timeLeftText.SetEndTime(now.Date.AddDays(1));
        else if (dungeon.DayOfTheWeekMatchesSchedule(now.DayOfWeek))
            m_opensInText.SetEndTime(now);
        else
            m_opensInText.SetEndTime(now.AddSeconds(TimeHelpers.SecondsUntilDayStarts(now, dungeon.DaysScheduled)));
    }

    /// <summary>Buys an additional attempt without entering the stronghold.</summary>
    [PublicAPI]
    public void PurchaseDungeonBonusAttempt() => Template?.PurchaseDungeonBonusAttempt(() => Refresh(initializing: true));

    [PublicAPI]
    public void OnStartBtnClicked() => EnterBoard();

    [PublicAPI]
    public void OnContinueBtnClicked() => EnterBoard();

    [PublicAPI]
    public void OnDisabledBtnClicked() => BountyBoardHomeUIEntry.OfferVipForAttempts();

    public override void OnEnterButtonClicked()
    {
        if (Template is { } dungeon && !IsUnlocked && dungeon.CanPurchaseBonusAttempts(Session, Session.UtcNow))
            dungeon.OpenBonusAttemptPurchaseUI(OnBonusAttemptPurchaseSuccess, null);
        else
            base.OnEnterButtonClicked();
    }

    public void EnterBoard()
    {
        if (Bounty is not null)
            BountyBoardHomeUIEntry.EnterBoard(Bounty.ID);
    }

    public void OnBonusAttemptPurchaseSuccess()
    {
        Refresh(initializing: true);
        base.OnEnterButtonClicked();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_opensInText.OnCountdownComplete = m_timeLeftText.OnCountdownComplete = () => Refresh(initializing: false);
    }
}
