namespace MORV.Client;

/// <summary>The player's last fights in tournaments: whom they have attacked, and who has attacked them.</summary>
public sealed class PvPTournamentRecordUI : TournamentScreen
{
    [FromLayout] private readonly CullToRect m_entryCullToRect = null!;
    [FromLayout, TemplateIDField] private readonly int m_recordEntryTID;
    [FromLayout] private readonly SceneObject m_emptyAnchor = null!;

    public static PvPTournamentRecordUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<PvPTournamentRecordUI>(MORVUISettings.Instance.PvPTournamentRecordUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        // Whether there are any fights is only known when the answer arrives.
        m_emptyAnchor.IsActive = false;
        LoadCombatRecords();
    }

    public void LoadCombatRecords() => PlayerDataManager.Instance.GetTournamentCombatRecords(
        RecreateEntries, new OnCancelOnlyReloadNetworkErrorHandler(LoadCombatRecords), onNone: () => RecreateEntries([]));

    public void RecreateEntries(IReadOnlyList<TournamentCombatRecord?> records)
    {
        m_entryCullToRect.Clear();
        foreach (var record in records.OfType<TournamentCombatRecord>())
        {
            m_entryCullToRect.AddCullNode(new PvPTournamentRecordEntryCullNodeData(m_recordEntryTID, record));
            PublicPlayerInfoManager.Instance.GetPublicPlayerData(record.OpponentID);
        }
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
        m_emptyAnchor.IsActive = records.Count == 0;
    }

    protected override void OnDeactivated() => m_entryCullToRect.Clear();
}

/// <summary>One fight: the opponent, who attacked, and what it won or cost the player.</summary>
public sealed class PvPTournamentRecordEntry : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel m_playerDataPanel = null!;
    [FromLayout] private readonly Label m_scoreText = null!, m_teamTrophiesText = null!, m_teamPowerText = null!;
    [FromLayout] private readonly SceneObject m_victoryResult = null!, m_defeatResult = null!, m_isAttack = null!, m_isDefense = null!;

    private TournamentCombatRecord? m_recordInfo;

    public PvPTournamentLeagueInfo? LeagueInfo { get; set; }
    public string PlayerID { get; set; } = "";
    public long Score { get; set; }
    public int Position { get; set; }
    [PublicAPI] public CombatTeam? CombatTeam => m_playerDataPanel.CombatTeam;

    public void Initialize(TournamentCombatRecord record)
    {
        m_recordInfo = record;
        m_playerDataPanel.Initialize(record.OpponentID);
        m_teamTrophiesText.SetMadlibArgs("AMT", record.OpponentTrophyCount);
        m_teamPowerText.SetMadlibArgs("AMT", record.OpponentTeamPower);
        m_scoreText.SetMadlibArgs("AMT", record.TrophyCountChange);
        m_scoreText.Color = Theme.Color(record.IsVictory ? "heal" : "health");
        m_victoryResult.IsActive = record.IsVictory;
        m_defeatResult.IsActive = !record.IsVictory;
        m_isAttack.IsActive = !record.IsDefense;
        m_isDefense.IsActive = record.IsDefense;
    }

    [FromLayout]
    public void OnRecapButtonClicked()
    {
        if (m_recordInfo is not null)
            PvPTournamentRecapUI.OpenUI(m_recordInfo);
    }

    protected override void OnDeactivated() => m_recordInfo = null;
}

/// <summary>One fight in the list, whether its row can be seen or not.</summary>
public sealed class PvPTournamentRecordEntryCullNodeData(int rowTID, TournamentCombatRecord recordInfo)
    : PoolCullNodeData<PvPTournamentRecordEntry>(rowTID)
{
    public TournamentCombatRecord RecordInfo => recordInfo;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(RecordInfo);
    }
}
