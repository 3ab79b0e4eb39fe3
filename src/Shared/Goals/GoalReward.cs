using MORV.Shared;

namespace Platform.Goals;

/// <summary>A reward of a goal.</summary>
public abstract class GoalReward : PolymorphicListEntry
{
    public abstract void Award(EventParticipant participant, PlayerChanges changes, string source);

    public abstract void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos);
}

public sealed class GoalRewardList : PolymorphicListBase<GoalReward>
{
    public void Award(EventParticipant participant, PlayerChanges changes, string source) =>
        ForEach(reward => reward?.Award(participant, changes, source));

    /// <summary>Clears the list and fills it with these rewards.</summary>
    public void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos)
    {
        displayInfos.Clear();
        ForEach(reward => reward?.GetDisplayInfo(participant, displayInfos));
    }
}

public sealed class SKUListGoalReward : GoalReward
{
    [ReorderableListField] private readonly List<SKUAmount> m_skus = [];

    public IReadOnlyList<SKUAmount> SKUs => m_skus;

    public override void Award(EventParticipant participant, PlayerChanges changes, string source) => changes.Grant(m_skus, source);

    public override void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        AccountingHelpers.GetDisplayInfos(participant.Session!, m_skus.SelectMany(sku => HeroCreator.Resolve(sku, participant.Session!)))
            .ForEach(displayInfos.Add);
}

/// <summary>Runs results instead of granting things.</summary>
public sealed class ResultListGoalReward : GoalReward
{
    public ResultList m_results = [];

    public override void Award(EventParticipant participant, PlayerChanges changes, string source) => m_results.RunResults(participant);

    public override void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        m_results.GetDisplayInfo(participant, displayInfos);
}
