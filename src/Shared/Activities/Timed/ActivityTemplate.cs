namespace MORV.Shared;

/// <summary>Something that the service runs for a player for a limited time. It can have levels with rewards, grouped into tiers.</summary>
/// <remarks>The client has a matching class for what it shows and opens.</remarks>
public abstract class ActivityTemplate : TemplateObject
{
    [ReorderableListField] public List<ActivityTier> m_tiers = [];

    [TemplateIDField(typeof(RequirementListTemplate))] public int m_showOnHudRequirements;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_startRequirements;

    /// <summary>The message for a click while the start requirements aren't met.</summary>
    private readonly LocalizationText m_lockedMessage = new();

    [TemplateIDField] public int m_infoUITID;

    /// <summary>The list shows only one activity of each group. 0 for no group.</summary>
    public int m_groupID;

    public IReadOnlyList<ActivityTier> Tiers => m_tiers;
    public LocalizationText LockedMessage => m_lockedMessage;
    public int GroupID => m_groupID == 0 ? TID : m_groupID;

    /// <summary>All levels, each with its tier and the progress that completes it.</summary>
    private IEnumerable<(ActivityLevel Level, int Tier, int Total)> Steps
    {
        get
        {
            var total = 0;
            for (var tier = 0; tier < m_tiers.Count; tier++)
            {
                foreach (var level in m_tiers[tier].Levels)
                    yield return (level, tier, total += level.ProgressDelta);
            }
        }
    }

    /// <summary>Returns the start of the period that this time belongs to, or the epoch if there is none.</summary>
    public abstract DateTime GetStartTime(DateTime currentTime);

    public abstract DateTime GetEndTime(DateTime currentTime);

    public abstract DateTime GetNextStartTime(DateTime currentTime);

    /// <summary>Whether a time is in the current period. A time in the future doesn't count, because it comes from a wrong clock.</summary>
    public bool IsOfThisPeriod(DateTime time, DateTime now) => time >= GetStartTime(now) && !ClockBounds.IsAhead(time, now);

    /// <summary>Returns when the activity may first be announced.</summary>
    public abstract DateTime GetRevealTime();

    public abstract bool TestRequirement(int requirementListTID, EventParticipant participant);

    public virtual void OnActivityStarted(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual void OnProgressUpdated(ActivityState state, ActivityInstance instance)
    {
    }

    /// <summary>Called when the activity ends, in the game too. Open sessions are ended by <see cref="MORVActivityTemplate.CloseSession"/>.</summary>
    public virtual void OnActivityEnded(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual bool TestShowOnHudRequirements(EventParticipant participant) => TestRequirement(m_showOnHudRequirements, participant);

    public bool TestStartRequirements(EventParticipant participant) => TestRequirement(m_startRequirements, participant);

    public virtual bool CanParticipate(ActivityState state, ActivityInstance instance, DateTime currentTime) => true;

    /// <summary>Whether it makes sense to announce the activity to this player before it starts.</summary>
    public virtual bool CouldParticipateIfActive(ActivityState state, ActivityInstance instance) => true;

    /// <summary>Returns the rewards that were earned but not yet claimed, by level.</summary>
    public virtual IEnumerable<(int Level, IReadOnlyList<SKUAmount> Rewards)> GetUnclaimedRewards(GameSession session, ActivityInstance instance) =>
        Steps.Select((step, index) => (index, step.Level.Rewards)).Take(GetLevelIndexForProgress(instance.Progress) + 1)
            .Skip(instance.LastRewardIndex + 1);

    /// <summary>
    /// Called in the game when the activity becomes active. Registering for events has no effect without an
    /// <see cref="ActivityState.EventDispatcher"/>.
    /// </summary>
    public virtual void RegisterEvents(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual void UnregisterEvents(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual bool ShouldRegisterForEvents(ActivityState state, ActivityInstance instance) => instance.IsActive;

    public int GetLevelCount() => m_tiers.Sum(tier => tier.Levels.Count);

    /// <summary>Returns the last level that is complete, or -1 if none is. Levels are numbered across all tiers.</summary>
    public int GetLevelIndexForProgress(int progress) => Steps.TakeWhile(step => progress >= step.Total).Count() - 1;

    /// <summary>Returns 0 if all levels are complete.</summary>
    public float GetPercentTowardsNextLevel(int progress) => Steps.FirstOrDefault(step => progress < step.Total) is { Level: { } next, Total: var total }
        ? (progress - total + next.ProgressDelta) / (float)next.ProgressDelta
        : 0;

    /// <inheritdoc cref="GetPercentTowardsNextLevel"/>
    public int GetNextRewardProgressRequirement(int progress) => Steps.FirstOrDefault(step => progress < step.Total).Total;

    /// <summary>Returns the progress that completes a level, or 0 if there is no such level.</summary>
    public int GetProgressForLevel(int levelIndex) => Steps.ElementAtOrDefault(levelIndex).Total;

    public ActivityLevel? GetLevel(int index) => Steps.ElementAtOrDefault(index).Level;

    /// <summary>Returns -1 if there is no such level.</summary>
    [PublicAPI]
    public int GetTierIndex(int levelIndex) => Steps.ElementAtOrDefault(levelIndex) is { Level: not null, Tier: var tier } ? tier : -1;

    /// <summary>Returns the progress at which a tier begins, or 0 if there is no such tier.</summary>
    public int GetProgressForTier(int tierIndex) =>
        tierIndex >= 0 && tierIndex < m_tiers.Count ? Steps.LastOrDefault(step => step.Tier < tierIndex).Total : 0;

    public sealed class ActivityTier : AutoPropertyBase
    {
        [ReorderableListField] public List<ActivityLevel> m_levels = [];

        public IReadOnlyList<ActivityLevel> Levels => m_levels;
    }

    public sealed class ActivityLevel : AutoPropertyBase, IValidatable
    {
        /// <summary>The progress needed after the level before.</summary>
        public int m_progressDelta;

        [ReorderableListField] public List<SKUAmount> m_rewards = [];
        private readonly FeaturingType m_featureType;
        private readonly LocalizationText? m_descText;

        /// <summary>How screens highlight the level.</summary>
        public enum FeaturingType { None, TypeA, TypeB, TypeC, TypeD, TypeE, TypeF }

        public int ProgressDelta => m_progressDelta;
        public IReadOnlyList<SKUAmount> Rewards => m_rewards;
        public FeaturingType FeatureType => m_featureType;
        public LocalizationText? DescText => m_descText;

        public void Check(ContentReport report)
        {
            if (m_progressDelta < 1)
                report.Error(this, nameof(m_progressDelta), "must be at least 1, otherwise the level is completed together with the previous one");
        }
    }
}
