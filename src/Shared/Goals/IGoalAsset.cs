using MORV.Shared;

namespace Platform.Goals;

/// <summary>What a goal requires, and its rewards.</summary>
public interface IGoalAsset
{
    LocalizationText? Title { get; }
    LocalizationText? Description { get; }
    int IconTID { get; }

    /// <summary>Empty if the goal has no achievement.</summary>
    string PlatformAchievementID { get; }

    int Target { get; }

    /// <summary>A goal without a counter can't be registered.</summary>
    ProgressCounter? ProgressCounter { get; }

    bool HasReward { get; }

    IEnumerable<IGoalAsset> GetSubgoals(AssetLoader loader) => [];

    void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos);

    /// <summary>Only called by the service.</summary>
    void AwardRewards(EventParticipant participant, PlayerChanges changes, string source);
}

/// <summary>The saved record of one goal.</summary>
[Tagged]
public interface IGoalSaveData
{
    string ID { get; }
    int Progress { get; set; }
    bool Collected { get; set; }

    [PublicAPI]
    IGoalSaveData Clone();

    void CSRClearProgress()
    {
        Progress = 0;
        Collected = false;
    }
}
