namespace MORV.Client;

/// <summary>Explains how the league works.</summary>
public sealed class PvPInfoUI : Component
{
    [FromLayout] private readonly Label m_body = null!;

    public static void OpenUI() => UIManager.OpenTracked<PvPInfoUI>(MORVUISettings.Instance.PvPInfoUITID);

    protected override void OnActivated() => m_body.SetText(
        "LEAGUE_HOW", MadlibBlock.With("MAX", Session.PvPSettings.m_maxLeaderboardSize).AddArg("AMT", Session.PvPSettings.m_startingRankPoints));

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
