namespace MORV.Shared;

public sealed partial class PlayerSetUp
{
    [Step]
    private void RunActivities() => new ActivityUpdater(Changes).Update();
}
