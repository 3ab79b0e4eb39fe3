namespace MORV.Client;

/// <summary>Alerts the player to new notices on the bounty board.</summary>
public sealed class BountyBoardRefreshAlertHandler : BasicAlertHandler
{
    public override string AlertName => "BountyBoardRefresh";

    public override void Initialize()
    {
        PlayerDataManager.OnUnseenBountyBoardChanged += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    private void UpdateState() => SetAlertActive(null, PlayerDataManager.Instance.IsBountyBoardUnseen());
}
