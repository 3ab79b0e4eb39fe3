namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_pvpTournamentsHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsLeaguePlayersUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsLegendsLeaderboardUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsGlobalLeaderboardUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsLeaderboardRewardsUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsScoreBreakdownUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsOpponentSelectionUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsDefenseFormationUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsOtherPlayerDefenseUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsDefenseFormationHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsAttackFormationUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsAttackFormationHowItWorksUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRecordUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRecapUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRuneSetInfoUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRuneSetInfoNoTimerUITID;
    [TemplateIDField(Required = true)] public int m_pvpTournamentsCombatSummaryUITID;

    // The team selection for attack and defence.
    [TemplateIDField(Required = true)] public int m_pvpTournamentsCharacterSelectionUITID;
    [TemplateIDField(Required = true)] public int m_defenseTeamCharacterSelectionUITID;
}
