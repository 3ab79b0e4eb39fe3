namespace MORV.Shared;

/// <summary>The player's place in the calendars of daily rewards.</summary>
public sealed partial class GameSession
{
    public DailyRewardSaveDataContainer DailyRewardData => Container<DailyRewardSaveDataContainer>();

    public void UpdateDailyRewardData(DailyRewardSaveDataContainer? data)
    {
        if (data is not null)
            AddSaveData(data);
    }
}
