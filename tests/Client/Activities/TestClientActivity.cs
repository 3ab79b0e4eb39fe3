namespace MORV.Tests;

/// <summary>An activity that the client manages by itself. The test decides when it ends.</summary>
internal class TestClientActivity : ClientActivityTemplate
{
    public DateTime End { get; init; } = ActivityHelpers.EPOCH_START;

    public DateTime NextStart { get; init; } = ActivityHelpers.EPOCH_START;

    public int Clicks { get; private set; }

    public override DateTime GetStartTime(DateTime currentTime) => ActivityHelpers.EPOCH_START;

    public override DateTime GetEndTime(DateTime currentTime) => End;

    public override DateTime GetSummaryEndTime(DateTime currentTime) => End;

    public override DateTime GetNextStartTime(DateTime currentTime) => NextStart;

    public override DateTime GetRevealTime() => ActivityHelpers.EPOCH_START;

    public override bool IsLocked() => false;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => false;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => false;

    public override void HandleHUDIconClicked() => Clicks++;

    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        completeHandler?.Invoke();
}
