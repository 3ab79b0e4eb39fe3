using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>Gives the player their goals: each round its own, and what never begins anew once.</summary>
public sealed class GoalUpdater(PlayerChanges changes)
{
    private readonly List<SKUAmount> m_left = [];

    private GameSession Session => changes.Session;
    private GoalSettings Settings => Session.GoalSettings;
    private GoalSaveDataContainer Container => Session.GoalSaveData;

    /// <returns>The ids of the goals that the player had reached before they began.</returns>
    public List<string> Update()
    {
        foreach (var group in Settings.AllCategoryInfo)
        {
            if (GetRoundEnd(group.Type) is not { } end)
                Begin(group, group.Goals.Where(id => Container.GetGoalSaveDataByID(MORVGoalInstance.GetGoalIDFromTID(id)) is null));
            else if (IsOpen(group) || Container.HasResetTime(group.Type))
                UpdateRound(group, end);
        }
        if (m_left.Count > 0)
            changes.Events.PostEvent(new UnclaimedGoalRewardsData([.. m_left]));
        m_left.Clear();
        UpdateGuiding();
        return AutoComplete();
    }

    /// <summary>Ends the round of these goals, if they have any, and begins the next.</summary>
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

    /// <summary>Moves on to the first guiding goal that isn't collected. Milestones aren't part of the way.</summary>
    public void UpdateGuiding()
    {
        var next = RegisteredGoals(GoalType.Guiding).FirstOrDefault(goal => !goal.Collected && goal.Template?.Featured == false)?.ID ?? "";
        if (next != Container.ActiveGuidingGoalID)
            changes.SetActiveGuidingGoal(next);
    }

    /// <summary>In their authored order, without subgoals.</summary>
    public List<MORVGoalInstance> RegisteredGoals(GoalType goalType)
    {
        var order = Settings.GetCategoryInfo(goalType)?.m_goals ?? [];
        return
        [
            .. Session.GoalSystem.RegisteredGoals.OfType<MORVGoalInstance>()
                .Where(goal => goal.Type == goalType && goal.Template is not null && Session.GoalSystem.FindParentGoal(goal) is null)
                .OrderBy(goal => order.IndexOf(goal.TemplateID)),
        ];
    }

    /// <summary>Without a guild its goals don't begin, though their rounds go on. Who changes guilds goes on with those of the day.</summary>
    private bool IsOpen(CategoryInfo group) => group.Type != GoalType.Guild || Session.Identity.GuildID.Length > 0;

    private void UpdateRound(CategoryInfo group, DateTime end)
    {
        if (!Container.HasResetTime(group.Type) || Session.UtcNow >= Container.GetNextResetTime(group.Type))
        {
            CollectLeft(group.Type);
            BeginRound(group.Type);
        }

        // The player has joined a guild in a round that had begun without one.
        else if (group.Type == GoalType.Guild && IsOpen(group) && group.HasGoals && RegisteredGoals(group.Type).Count == 0)
            BeginRound(group.Type);

        // A clock that was wrong has put the end too far away.
        else if (Container.GetNextResetTime(group.Type) > end)
            changes.SetGoalTimer(group.Type, end);
    }

    /// <summary>Collects in the player's place: what was reached may not go with the round.</summary>
    private void CollectLeft(GoalType goalType)
    {
        // One after the other: each may complete the goal for having collected them all.
        while (RegisteredGoals(goalType).Find(goal => goal.RewardsCollectable && goal.IsAvailable(Session)) is { } goal)
        {
            foreach (var reward in goal.Template!.RewardList)
            {
                if (reward is SKUListGoalReward things)
                    m_left.AddRange(things.m_skus);
                else
                    reward.Award(new EventParticipant(Session), changes, AccountingHelpers.COLLECT_GOAL_REWARD);
            }
            Session.GoalSystem.MarkGoalCollected(goal);
        }
    }

    /// <returns>Null: such goals never begin anew.</returns>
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

    /// <summary>The goal for having done them all is in every round.</summary>
    private IEnumerable<int> Draw(CategoryInfo group)
    {
        if (group.NumToSelect < 0)
            return group.Goals;

        var participant = new EventParticipant(Session);
        var templates = group.Goals.Select(Session.Loader.Require<MORVGoalTemplate>).ToLookup(goal => goal.m_progressCounter is GoalProgressCounter);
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
        var (goals, done) = (Session.GoalSystem, new List<string>());
        foreach (var goal in goals.RegisteredGoals.OfType<MORVGoalInstance>().ToList())
        {
            if (goal.ShouldAutoComplete(Session))
            {
                done.Add(goal.ID);
                goals.UpdateGoalProgress(goal, goal.Target - goal.Progress);
            }

            // What follows the player's own state, such as their level, may not fall behind it.
            else if (goal.GetInitialProgress(goals) is var reached && reached > goal.Progress)
            {
                goals.UpdateGoalProgress(goal, reached - goal.Progress);
            }
        }
        return done;
    }
}
