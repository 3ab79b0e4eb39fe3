namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsLeaguePlayersUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsLegendsLeaderboardUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsGlobalLeaderboardUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsLeaderboardRewardsUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsScoreBreakdownUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsOpponentSelectionUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsDefenseFormationUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsOtherPlayerDefenseUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsDefenseFormationHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsAttackFormationUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsAttackFormationHowItWorksUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRecordUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRecapUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRuneSetInfoUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRuneSetInfoNoTimerUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsCombatSummaryUITID;

    // The team selection for attack and defence.
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentsCharacterSelectionUITID;
    [TemplateIDField(Required = true)] private readonly int m_defenseTeamCharacterSelectionUITID;

    public int PvPTournamentsHowItWorksUITID => m_pvpTournamentsHowItWorksUITID;
    public int PvPTournamentsLeaguePlayersUITID => m_pvpTournamentsLeaguePlayersUITID;
    public int PvPTournamentsLegendsLeaderboardUITID => m_pvpTournamentsLegendsLeaderboardUITID;
    public int PvPTournamentsGlobalLeaderboardUITID => m_pvpTournamentsGlobalLeaderboardUITID;
    public int PvPTournamentsLeaderboardRewardsUITID => m_pvpTournamentsLeaderboardRewardsUITID;
    public int PvPTournamentsScoreBreakdownUITID => m_pvpTournamentsScoreBreakdownUITID;
    public int PvPTournamentsOpponentSelectionUITID => m_pvpTournamentsOpponentSelectionUITID;
    public int PvPTournamentsDefenseFormationUITID => m_pvpTournamentsDefenseFormationUITID;
    public int PvPTournamentsOtherPlayerDefenseUITID => m_pvpTournamentsOtherPlayerDefenseUITID;
    public int PvPTournamentsDefenseFormationHowItWorksUITID => m_pvpTournamentsDefenseFormationHowItWorksUITID;
    public int PvPTournamentsAttackFormationUITID => m_pvpTournamentsAttackFormationUITID;
    public int PvPTournamentsAttackFormationHowItWorksUITID => m_pvpTournamentsAttackFormationHowItWorksUITID;
    public int PvPTournamentRecordUITID => m_pvpTournamentRecordUITID;
    public int PvPTournamentRecapUITID => m_pvpTournamentRecapUITID;
    public int PvPTournamentRuneSetInfoUITID => m_pvpTournamentRuneSetInfoUITID;
    public int PvPTournamentRuneSetInfoNoTimerUITID => m_pvpTournamentRuneSetInfoNoTimerUITID;
    public int PvPTournamentsCombatSummaryUITID => m_pvpTournamentsCombatSummaryUITID;
    public int PvPTournamentsCharacterSelectionUITID => m_pvpTournamentsCharacterSelectionUITID;
    public int DefenseTeamCharacterSelectionUITID => m_defenseTeamCharacterSelectionUITID;
}
