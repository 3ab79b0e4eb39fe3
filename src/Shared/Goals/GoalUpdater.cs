using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>Gives players their goals: new ones for every round, and those that never reset only once.</summary>
public sealed class GoalUpdater(PlayerChanges changes)
{
    private readonly List<SKUAmount> m_unclaimed = [];

    private GameSession Session => changes.Session;
    private GoalSettings Settings => Session.GoalSettings;
    private GoalSaveDataContainer Container => Session.GoalSaveData;

    /// <returns>The ids of the goals that the player had already reached before they began.</returns>
    public List<string> Update()
    {
        foreach (var group in Settings.AllCategoryInfo)
        {
            if (GetRoundEnd(group.Type) is not { } end)
                Begin(group, group.Goals.Where(id => Container.GetGoalSaveDataByID(MORVGoalInstance.GetGoalIDFromTID(id)) is null));
            else if (IsOpen(group) || Container.HasResetTime(group.Type))
                UpdateRound(group, end);
        }
        if (m_unclaimed.Count > 0)
            changes.Events.PostEvent(new UnclaimedGoalRewardsData([.. m_unclaimed]));
        m_unclaimed.Clear();
        UpdateGuiding();
        return AutoComplete();
    }

    /// <summary>Ends the current round of a goal type, if there is one, and begins the next.</summary>
    public void BeginRound(GoalType goalType)
    {
        if (Settings.GetCategoryInfo(goalType) is not { } group)
            return;

        foreach (var goal in RegisteredGoals(goalType))
            changes.Apply(new GoalModification_Unregister { GoalID = goal.ID });
        if (goalType == GoalType.Playtime)
            changes.Apply(new GoalModification_Playtime { Playtime = 0 });
        if (IsOpen(group))
            Begin(group, Draw(group));

        if (GetRoundEnd(goalType) is { } end)
            changes.SetGoalTimer(goalType, end);
        if (Container.IsGoalResetSeen(goalType))
            changes.SetGoalResetSeen(goalType, false);
        if (goalType == GoalType.Guiding)
            UpdateGuiding();
    }

    /// <summary>Activates the first guiding goal that isn't collected yet. Milestones are skipped.</summary>
    public void UpdateGuiding()
    {
        var next = RegisteredGoals(GoalType.Guiding).FirstOrDefault(goal => !goal.Collected && goal.Template?.Featured == false)?.ID ?? "";
        if (next != Container.ActiveGuidingGoalID)
            changes.SetActiveGuidingGoal(next);
    }

    /// <summary>Returns the registered goals in their authored order, without subgoals.</summary>
    public List<MORVGoalInstance> RegisteredGoals(GoalType goalType)
    {
        var order = Settings.GetCategoryInfo(goalType)?.Goals ?? [];
        return
        [
            .. Session.GoalSystem.RegisteredGoals.OfType<MORVGoalInstance>()
                .Where(goal => goal.Type == goalType && goal.Template is not null && Session.GoalSystem.FindParentGoal(goal) is null)
                .OrderBy(goal => order.IndexOf(goal.TemplateID)),
        ];
    }

    /// <summary>
    /// Whether goals of this category can begin. Guild goals need a guild, though their rounds continue without one. A player who changes
    /// guilds keeps the day's goals.
    /// </summary>
    private bool IsOpen(CategoryInfo group) => group.Type != GoalType.Guild || Session.Identity.GuildID.Length > 0;

    private void UpdateRound(CategoryInfo group, DateTime end)
    {
        if (!Container.HasResetTime(group.Type) || Session.UtcNow >= Container.GetNextResetTime(group.Type))
        {
            CollectUnclaimed(group.Type);
            BeginRound(group.Type);
        }

        // The round began while the player had no guild, and they have joined one since.
        else if (group.Type == GoalType.Guild && IsOpen(group) && group.HasGoals && RegisteredGoals(group.Type).Count == 0)
            BeginRound(group.Type);

        // The end is too far away because the clock was wrong when it was set.
        else if (Container.GetNextResetTime(group.Type) > end)
            changes.SetGoalTimer(group.Type, end);
    }

    /// <summary>Collects all completed goals on the player's behalf, so that their rewards aren't lost with the round.</summary>
    private void CollectUnclaimed(GoalType goalType)
    {
        // Search again after each one, because it may complete the goal for collecting them all.
        while (RegisteredGoals(goalType).Find(goal => goal.RewardsCollectable && goal.IsAvailable(Session)) is { } goal)
        {
            foreach (var reward in goal.Template!.RewardList)
            {
                if (reward is SKUListGoalReward things)
                    m_unclaimed.AddRange(things.SKUs);
                else
                    reward?.Award(new EventParticipant(Session), changes, AccountingHelpers.COLLECT_GOAL_REWARD);
            }
            Session.GoalSystem.MarkGoalCollected(goal);
        }
    }

    /// <returns>Null if goals of this type never reset.</returns>
    private DateTime? GetRoundEnd(GoalType goalType)
    {
        var day = Session.UtcNow.AddSeconds(-Settings.m_dailyResetTime).Date;
        return goalType switch
        {
            GoalType.Daily or GoalType.Playtime or GoalType.Guild => Settings.GetResetDate(goalType, Session.UtcNow),
            GoalType.Weekly => day.AddDays(7 - ((int)day.DayOfWeek + 6) % 7).AddSeconds(Settings.m_dailyResetTime),
            GoalType.Monthly => day.AddDays(1 - day.Day).AddMonths(1).AddSeconds(Settings.m_dailyResetTime),
            _ => null,
        };
    }

    /// <summary>Chooses the goals of a round. The goal for completing all others is always included.</summary>
    private IEnumerable<int> Draw(CategoryInfo group)
    {
        if (group.NumToSelect < 0)
            return group.Goals;

        var participant = new EventParticipant(Session);
        var templates = group.Goals.Select(Session.Loader.Require<MORVGoalTemplate>).ToLookup(goal => goal.ProgressCounter is GoalProgressCounter);
        var open = templates[false].Where(goal => goal.IsAvailable(participant)).ToList();
        while (open.Count > group.NumToSelect)
            open.RemoveAt(Session.RNG.Next(open.Count));
        return group.Goals.Intersect(open.Concat(templates[true]).Select(goal => goal.TID));
    }

    private void Begin(CategoryInfo group, IEnumerable<int> goalTIDs)
    {
        foreach (var template in goalTIDs.Select(Session.Loader.Require<MORVGoalTemplate>).ToList())
        {
            var goal = new MORVGoalInstance(template, group.Type);
            changes.Apply(new GoalModification_Register
            {
                GoalID = goal.ID,
                SaveData = new GoalSaveDataV2(goal.ID, goal.Type, goal.GetInitialProgress(Session.GoalSystem)),
            });
        }
    }

    private List<string> AutoComplete()
    {
        var goals = Session.GoalSystem;
        var done = new List<string>();
        foreach (var goal in goals.RegisteredGoals.OfType<MORVGoalInstance>().ToList())
        {
            if (goal.ShouldAutoComplete(Session))
            {
                done.Add(goal.ID);
                goals.UpdateGoalProgress(goal, goal.Target - goal.Progress);
            }

            // Progress that reflects the player's state, such as their level, must not fall behind it.
            else if (goal.GetInitialProgress(goals) is var reached && reached > goal.Progress)
            {
                goals.UpdateGoalProgress(goal, reached - goal.Progress);
            }
        }
        return done;
    }
}
