namespace MORV.Client;

/// <summary>The leaderboard of the player's league: who is promoted, who is relegated, and the season's rewards.</summary>
public sealed class PvPLeaderboardUI : Component
{
    [FromLayout] private readonly Label m_groupNameText = null!;
    [FromLayout] private readonly Image m_groupIcon = null!;
    [FromLayout] private readonly CountdownTimer m_seasonTimer = null!;
    [FromLayout] private readonly CullToRect m_entryCullToRect = null!;
    [FromLayout] private readonly DisplayInfoListVisual? m_repeatingRewardsVisual;

    // Lines between the rows, which mark promotion and relegation.
    [FromLayout] private readonly SceneObject m_leagueUpIndicator = null!, m_leagueDownIndicator = null!;

    [FromLayout, TemplateIDField] private readonly int m_normalEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_localPlayerEntryTID;

    public int NormalEntryTID => m_normalEntryTID;
    public int LocalPlayerEntryTID => m_localPlayerEntryTID;

    private static PvPSettings Settings => Session.PvPSettings;

    public static PvPLeaderboardUI? OpenUI(GetPvPLeaderboardResponseMessage data)
    {
        var screen = UIManager.OpenTracked<PvPLeaderboardUI>(MORVUISettings.Instance.PvPLeaderboardUITID);
        screen?.Initialize(data);
        return screen;
    }

    public void Initialize(GetPvPLeaderboardResponseMessage data)
    {
        if (Session.Loader.LoadAsset<PvPLeagueTemplate>(data.Leaderboard?.LeagueTID ?? tid.NULL) is not { } league)
            return;

        m_groupNameText.SetText(league.DisplayName);
        m_groupIcon.ApplySprite(league.SpriteTID);
        m_seasonTimer.SetEndTime(PvPManager.Instance.NextSeasonResetTime);
        m_repeatingRewardsVisual?.Initialize(league.RepeatingRewards, null);
        RecreateEntries(data);

        var index = Settings.LeagueTIDs.IndexOf(league.TID);
        PlaceLine(m_leagueUpIndicator, index + 1 < Settings.LeagueCount, league.MemberPromotionAmount);
        PlaceLine(m_leagueDownIndicator, index > 0, Settings.MaxLeaderboardSize - league.MemberDemotionAmount);

        // The list is still scrolled to where it was when the screen was closed.
        m_entryCullToRect.Owner.GetAbove<ScrollView>()!.Position = Vector2.UnitY;
    }

    public void RecreateEntries(GetPvPLeaderboardResponseMessage data)
    {
        ClearEntries();
        CreateEntries(data);
    }

    public void CreateEntries(GetPvPLeaderboardResponseMessage data)
    {
        foreach (var (index, entry) in (data.Leaderboard?.Entries ?? []).Index())
        {
            if (SelectEntryPool(entry) is null)
                continue;
            m_entryCullToRect.AddCullNode(new LeaderboardItemCullNodeData(SelectEntryTID(entry), data, entry, index));
            PublicPlayerInfoManager.Instance.GetPublicPlayerData(entry.PlayerID);
        }

        // All players are requested at once, so that they are known when their row is scrolled into view.
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    /// <returns>0 if the entry has no player.</returns>
    public int SelectEntryTID(Leaderboard.Entry? entry) =>
        string.IsNullOrEmpty(entry?.PlayerID) ? tid.NULL
        : entry.PlayerID == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryTID
        : m_normalEntryTID;

    /// <returns>Null if there is no row for the entry.</returns>
    public GameObjectPool? SelectEntryPool(Leaderboard.Entry? entry) =>
        SelectEntryTID(entry) is not tid.NULL and var rowTID ? GameObjectPool.GetOrCreatePool(rowTID) : null;

    public void ClearEntries() => m_entryCullToRect.Clear();

    [FromLayout]
    public void OnInfoButtonClicked() => PvPLeaguesUI.OpenUI();

    protected override void OnActivated()
    {
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonUpdated), OnSeasonUpdated);
        Listen(Session, nameof(Session.OnPvPEnabledStateChanged), OnPvPEnabledStateChanged);
    }

    protected override void OnDeactivated() => ClearEntries();

    /// <summary>Places a line before the row with that index, or at the end if there are fewer rows.</summary>
    private void PlaceLine(SceneObject line, bool isShown, int place)
    {
        line.IsActive = isShown;
        line.SiblingIndex = int.MaxValue;
        if (m_entryCullToRect.GetCullNode<LeaderboardItemCullNodeData>(place)?.CullNodeRect?.Owner is { } row)
            line.SiblingIndex = row.SiblingIndex;
    }

    private void OnSeasonUpdated() => PvPManager.Instance.GetLeaderboard(data =>
    {
        if (IsLive)
            Initialize(data);
    });

    private void OnPvPEnabledStateChanged(bool isEnabled)
    {
        if (!isEnabled)
            OnCloseClicked();
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

/// <summary>A row of a leaderboard.</summary>
public sealed class LeaderboardItemCullNodeData(int rowTID, GetPvPLeaderboardResponseMessage response, Leaderboard.Entry data, int index)
    : PoolCullNodeData<LeaderboardEntry>(rowTID)
{
    public GetPvPLeaderboardResponseMessage Response => response;
    public Leaderboard.Entry Data => data;
    public int Index => index;

    public override bool Contains(object thing) => thing == data;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(data, response, index);
    }
}
