namespace MORV.Client;

/// <summary>The alert that the player can pay for a fight in the league.</summary>
public sealed class AnyPvPAttemptsRemainingAlertHandler : BasicAlertHandler
{
    public override string AlertName => "AnyPvPAttemptsRemaining";

    public override void Initialize()
    {
        Session.OnPvPUpdated += UpdateState;
        Session.OnCurrencyCacheUpdated += UpdateState;
        PvPManager.Instance.OnSeasonUpdated += UpdateState;
        PvPManager.Instance.OnSeasonUpdateInProgress += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public void UpdateState() => SetAlertActive(
        null, !PvPManager.Instance.IsSeasonUpdateInProgress && Session.CanSpendAmount(Session.PvPSettings.EntryCost));
}
