namespace MORV.Client;

/// <summary>Explains how the league works.</summary>
public sealed class PvPInfoUI : Component
{
    [FromLayout] private readonly Label m_body = null!;

    public static void OpenUI() => UIManager.OpenTracked<PvPInfoUI>(MORVUISettings.Instance.PvPInfoUITID);

    protected override void OnActivated() => m_body.SetText(
        "LEAGUE_HOW", MadlibBlock.With("MAX", Session.PvPSettings.MaxLeaderboardSize).AddArg("AMT", Session.PvPSettings.StartingRankPoints));

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
