namespace MORV.Client;

/// <summary>Opens the league's screen, unless the season's scores are being counted.</summary>
[Opens(HomePhase.Destination.PvP)]
internal sealed class PvPDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        if (PvPManager.Instance.IsSeasonUpdateInProgress)
            UIManager.Instance.GetUI<HomeUI>()?.ShowPvPSeasonUpdateInProgress();
        else if (PvPManager.IsPvPAvailable())
            PvPUI.OpenUI();
    }
}

/// <summary>The result of an interrupted fight that the player has given up.</summary>
public sealed class PvPDefeatDestinationInfo(CombatPhaseInitInfo combatInitInfo, IReadOnlyList<DisplayInfo> rewards)
    : HomePhaseDestinationInfo(HomePhase.Destination.PvPDefeatSummary)
{
    public CombatPhaseInitInfo CombatInitInfo => combatInitInfo;
    public IReadOnlyList<DisplayInfo> Rewards => rewards;
}

/// <summary>Shows the summary of an interrupted fight that the player has given up.</summary>
[Opens(HomePhase.Destination.PvPDefeatSummary)]
internal sealed class PvPDefeatSummaryDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        if (info is PvPDefeatDestinationInfo { CombatInitInfo: { PlayerTeam: { } team } initInfo } defeat)
            CombatSummaryUI.OpenUIWithoutCombat(team, defeat.Rewards, null, initInfo.Owner, isWin: false);
    }
}
