using MORV.Shared;

namespace Platform.Goals;

/// <summary>What a goal asks for, and what it pays.</summary>
public interface IGoalAsset
{
    LocalizationText? Title { get; }
    LocalizationText? Description { get; }
    int IconTID { get; }

    /// <summary>Empty: no achievement goes with it.</summary>
    string PlatformAchievementID { get; }

    int Target { get; }

    /// <summary>Without one the goal can't be registered.</summary>
    ProgressCounter? ProgressCounter { get; }

    bool HasReward { get; }

    IEnumerable<IGoalAsset> GetSubgoals(AssetLoader loader) => [];

    void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos);

    /// <summary>Only the service awards.</summary>
    void AwardRewards(EventParticipant participant, PlayerChanges changes, string source);
}

/// <summary>The saved record of one goal.</summary>
[Tagged]
public interface IGoalSaveData
{
    string ID { get; }
    int Progress { get; set; }
    bool Collected { get; set; }

    IGoalSaveData Clone();

    void CSRClearProgress() => (Progress, Collected) = (0, false);
}
