namespace MORV.Shared;

public sealed partial class GameSession
{
    public LocSettings LocSettings => Settings<LocSettings>(LocSettings.DefaultTID);
}
