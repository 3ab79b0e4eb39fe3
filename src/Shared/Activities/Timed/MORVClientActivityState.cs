namespace MORV.Shared;

/// <summary>The activities of a session, with their records in the session's container.</summary>
/// <param name="eventDispatcher">See <see cref="ActivityState.EventDispatcher"/>.</param>
public sealed class MORVClientActivityState(GameSession session, EventDispatcher? eventDispatcher = null) : ClientActivityState
{
    public override EventDispatcher? EventDispatcher => eventDispatcher;

    /// <summary>Whether a goblin of the lagoon was defeated and the board hasn't shown it yet.</summary>
    public bool LootLagoonGoblinSpotlightNeeded { get; set; }

    private ActivitySaveDataContainer Container => session.ActivitySaveData;

    /// <summary>Creates the activities from the player's records, except for those that aren't listed or are switched off.</summary>
    public void InitializeState(ActivitySaveDataContainer activityData)
    {
        Clear();
        foreach (var entry in session.ActivitySettings.Activities.Where(entry => entry.Enabled))
            CreateInstance(activityData.GetActivityData(entry.TID));
    }

    public override EventParticipant GetEventParticipant() => new(session);

    public override ActivityTemplate? LoadTemplate(int activityTID) => session.Loader.LoadAsset<ActivityTemplate>(activityTID);

    public void ApplyActivityIntroSeen(ActivityModification_ActivityIntroSeen mod) => Container.SetActivityIntroSeen(mod.ActivityTID, true);

    public void ApplyUpdateLootLagoonDetails(ActivityModification_UpdateLootLagoonDetails mod) =>
        Container.SetLootLagoonDetails(mod.Requirements, mod.Rewards, mod.LastUpdateTime);

    public void ApplyStartLootLagoonSession(ActivityModification_StartLootLagoonSession mod) =>
        Container.StartLootLagoonSession(mod.ActivityTID);

    public void ApplySetLootLagoonLastStartTime(ActivityModification_SetLootLagoonLastStartTime mod) =>
        Container.SetLootLagoonLastStartTime(mod.LastStartTime);

    public void ApplyEndLootLagoonSession(ActivityModification_EndLootLagoonSession mod) => Container.EndLootLagoonSession();

    public void ApplyLootLagoonGoblinDefeated(ActivityModification_LootLagoonGoblinDefeated mod)
    {
        Container.LootLagoonGoblinDefeated(mod.Index);
        LootLagoonGoblinSpotlightNeeded = true;
    }

    public void ApplyUpdateTwilightHallsHeroes(ActivityModification_UpdateTwilightHallsHeroes mod) => Container.SetTwilightHallsHeroes(mod.Heroes);

    public void ApplyStartTwilightHallsSession(ActivityModification_StartTwilightHallsSession mod) =>
        Container.StartTwilightHallsSession(mod.ActivityTID, mod.StartTime, mod.Difficulty);

    public void ApplyTwilightHallsHeroSelected(ActivityModification_TwilightHallsSkillCheckHeroSelected mod) =>
        Container.TwilightHallsHeroSelected(mod.SelectedHeroTID);

    public void ApplyEndTwilightHallsSession(ActivityModification_EndTwilightHallsSession mod) => Container.EndTwilightHallsSession(mod.Success);

    public void ApplyUpdateHighestTwilightHallsDifficulty(ActivityModification_UpdateHighestTwilightHallsDifficulty mod) =>
        Container.UpdateHighestCompletedTwilightHallsDifficulty(mod.DifficultyIndex);

    protected override ActivityInstance? CreateInstanceInternal(ActivityTemplate template, IActivitySaveData saveData) =>
        template is MORVActivityTemplate own && saveData is ActivitySaveDataContainer.ActivitySaveData record
            ? new MORVActivityInstance(own, record)
            : null;

    protected override IActivitySaveData? AddActivityData(int activityTID) => Container.AddActivityData(activityTID);

    protected override bool StartActivityInternal(int activityTID, long endTime)
    {
        Container.StartActivity(activityTID, endTime);
        return true;
    }

    protected override bool EndActivityInternal(int activityTID)
    {
        Container.EndActivity(activityTID);
        return true;
    }

    protected override bool UpdateActivityProgress(int activityTID, int progress)
    {
        Container.SetActivityProgress(activityTID, progress);
        return true;
    }

    protected override void UpdateActivityCompletion(int activityTID, bool completed) => Container.SetActivityCompleted(activityTID, completed);

    protected override void UpdateLastReward(int activityTID, int lastSeenProgress, int lastRewardIndex)
    {
        Container.SetActivityLastSeenProgress(activityTID, lastSeenProgress);
        Container.SetActivityLastRewardIndex(activityTID, lastRewardIndex);
    }

    protected override void SetCSROverrideState(int activityTID, CSRActivityOverrideState overrideState) =>
        Container.SetCSROverrideState(activityTID, overrideState);
}
