namespace MORV.Client;

/// <summary>The league's screen, unless the scores are being counted.</summary>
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

/// <summary>How a fight ended that was broken off and given up.</summary>
public sealed class PvPDefeatDestinationInfo(CombatPhaseInitInfo combatInitInfo, IReadOnlyList<DisplayInfo> rewards)
    : HomePhaseDestinationInfo(HomePhase.Destination.PvPDefeatSummary)
{
    public CombatPhaseInitInfo CombatInitInfo => combatInitInfo;
    public IReadOnlyList<DisplayInfo> Rewards => rewards;
}

/// <summary>The summary of a battle that wasn't fought.</summary>
[Opens(HomePhase.Destination.PvPDefeatSummary)]
internal sealed class PvPDefeatSummaryDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        if (info is PvPDefeatDestinationInfo { CombatInitInfo: { PlayerTeam: { } team } initInfo } defeat)
            CombatSummaryUI.OpenUIWithoutCombat(team, defeat.Rewards, null, initInfo.Owner, isWin: false);
    }
}
