namespace MORV.Shared;

/// <summary>Something that the service runs for a player for a while. It may pay in steps, grouped in tiers.</summary>
/// <remarks>What it shows and opens is its half on the screen.</remarks>
public abstract class ActivityTemplate : TemplateObject
{
    [ReorderableListField] public List<ActivityTier> m_tiers = [];

    [TemplateIDField(typeof(RequirementListTemplate))] public int m_showOnHudRequirements;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_startRequirements;

    /// <summary>What a click says while the start requirements fail.</summary>
    public LocalizationText m_lockedMessage = new();

    [TemplateIDField] public int m_infoUITID;

    /// <summary>Of the activities of one group the list shows one. 0: it stands for itself.</summary>
    public int m_groupID;

    public IReadOnlyList<ActivityTier> Tiers => m_tiers;
    public LocalizationText LockedMessage => m_lockedMessage;
    public int GroupID => m_groupID == 0 ? TID : m_groupID;

    /// <summary>All levels, with the tier that holds each and the progress that completes it.</summary>
    private IEnumerable<(ActivityLevel Level, int Tier, int Total)> Steps
    {
        get
        {
            var total = 0;
            for (var tier = 0; tier < m_tiers.Count; tier++)
            {
                foreach (var level in m_tiers[tier].m_levels)
                    yield return (level, tier, total += level.m_progressDelta);
            }
        }
    }

    /// <summary>Of the period that concerns this time; the epoch for none.</summary>
    public abstract DateTime GetStartTime(DateTime currentTime);

    public abstract DateTime GetEndTime(DateTime currentTime);

    public abstract DateTime GetNextStartTime(DateTime currentTime);

    /// <summary>What has happened then belongs to the period that runs now. A time that lies ahead is from a clock that was wrong.</summary>
    public bool IsOfThisPeriod(DateTime time, DateTime now) => time >= GetStartTime(now) && !ClockBounds.IsAhead(time, now);

    /// <summary>From then on it may be shown as coming.</summary>
    public abstract DateTime GetRevealTime();

    public abstract bool TestRequirement(int requirementListTID, EventParticipant participant);

    public virtual void OnActivityStarted(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual void OnProgressUpdated(ActivityState state, ActivityInstance instance)
    {
    }

    /// <summary>In the game too. What the player has begun there is ended by <see cref="MORVActivityTemplate.CloseSession"/>.</summary>
    public virtual void OnActivityEnded(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual bool TestShowOnHudRequirements(EventParticipant participant) => TestRequirement(m_showOnHudRequirements, participant);

    public bool TestStartRequirements(EventParticipant participant) => TestRequirement(m_startRequirements, participant);

    public virtual bool CanParticipate(ActivityState state, ActivityInstance instance, DateTime currentTime) => true;

    /// <summary>Whether there is any sense in showing it to this player before it starts.</summary>
    public virtual bool CouldParticipateIfActive(ActivityState state, ActivityInstance instance) => true;

    /// <summary>What was reached and not yet paid, level by level.</summary>
    public virtual IEnumerable<(int Level, IReadOnlyList<SKUAmount> Rewards)> GetUnclaimedRewards(GameSession session, ActivityInstance instance) =>
        Steps.Select((step, index) => (index, step.Level.Rewards)).Take(GetLevelIndexForProgress(instance.Progress) + 1)
            .Skip(instance.LastRewardIndex + 1);

    /// <summary>It becomes active: the moment for <see cref="ActivityState.RegisterEvent"/>.</summary>
    public virtual void RegisterEvents(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual void UnregisterEvents(ActivityState state, ActivityInstance instance)
    {
    }

    public virtual bool ShouldRegisterForEvents(ActivityState state, ActivityInstance instance) => instance.IsActive;

    public int GetLevelCount() => m_tiers.Sum(tier => tier.m_levels.Count);

    /// <summary>The last level that is complete; -1: not even the first. Levels count on from one tier to the next.</summary>
    public int GetLevelIndexForProgress(int progress) => Steps.TakeWhile(step => progress >= step.Total).Count() - 1;

    /// <summary>0 when all are complete.</summary>
    public float GetPercentTowardsNextLevel(int progress) => Steps.FirstOrDefault(step => progress < step.Total) is { Level: { } next, Total: var total }
        ? (progress - total + next.m_progressDelta) / (float)next.m_progressDelta
        : 0;

    /// <inheritdoc cref="GetPercentTowardsNextLevel"/>
    public int GetNextRewardProgressRequirement(int progress) => Steps.FirstOrDefault(step => progress < step.Total).Total;

    /// <summary>What completes a level; 0: there is none.</summary>
    public int GetProgressForLevel(int levelIndex) => Steps.ElementAtOrDefault(levelIndex).Total;

    public ActivityLevel? GetLevel(int index) => Steps.ElementAtOrDefault(index).Level;

    /// <summary>-1: there is no such level.</summary>
    public int GetTierIndex(int levelIndex) => Steps.ElementAtOrDefault(levelIndex) is { Level: not null, Tier: var tier } ? tier : -1;

    /// <summary>Where the tier begins; 0: there is none.</summary>
    public int GetProgressForTier(int tierIndex) =>
        tierIndex >= 0 && tierIndex < m_tiers.Count ? Steps.LastOrDefault(step => step.Tier < tierIndex).Total : 0;

    public sealed class ActivityTier : AutoPropertyBase
    {
        [ReorderableListField] public List<ActivityLevel> m_levels = [];

        public IReadOnlyList<ActivityLevel> Levels => m_levels;
    }

    public sealed class ActivityLevel : AutoPropertyBase, IValidatable
    {
        /// <summary>From the end of the level before.</summary>
        public int m_progressDelta;

        [ReorderableListField] public List<SKUAmount> m_rewards = [];
        public FeaturingType m_featureType;
        public LocalizationText? m_descText;

        /// <summary>How a screen makes it stand out.</summary>
        public enum FeaturingType { None, TypeA, TypeB, TypeC, TypeD, TypeE, TypeF }

        public int ProgressDelta => m_progressDelta;
        public IReadOnlyList<SKUAmount> Rewards => m_rewards;
        public FeaturingType FeatureType => m_featureType;
        public LocalizationText? DescText => m_descText;

        public void Check(ContentReport report)
        {
            if (m_progressDelta < 1)
                report.Error(this, nameof(m_progressDelta), "must be at least 1, or the level is complete with the one before");
        }
    }
}
