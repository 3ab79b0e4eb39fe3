namespace MORV.Client;

/// <summary>Beside a countdown: the end of the leagues' season, whenever that is.</summary>
public sealed class SeasonTimer : Component
{
    protected override void OnActivated()
    {
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonUpdated), Refresh);
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonUpdateInProgress), Refresh);
        Refresh();
    }

    private void Refresh()
    {
        var timer = Owner.Get<CountdownTimer>()!;
        timer.SetEndTime(PvPManager.Instance.NextSeasonResetTime);
        Owner.IsActive = PvPManager.IsPvPAvailable();
    }
}
