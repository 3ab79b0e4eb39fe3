namespace MORV.Tests;

public sealed class GoalUITests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_finished_goal_is_toasted_clicked_and_collected_and_its_reward_flies()
    {
        m_game.Enter(new HomePhase());
        var throws = m_game.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
        var goal = Goal("daily/throws");

        MORVGoalManager.Instance.CSRSetGoalProgress(goal.ID, goal.Target);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GoalToastUI>());
        m_game.Click("GoalToastUI/toast", "GoalsUI/throws/m_collectButton");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());
        m_game.Rest();
        m_game.Click("RewardsUI/m_back");

        Assert.True(goal.Collected);
        Assert.Equal(throws + 5, m_game.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY));
        Assert.False(MORVGoalManager.Instance.GoalState!.FindFirstGoalForID(goal.ID)!.RewardsCollectable);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_step_of_the_way_tells_more_and_leads_there()
    {
        m_game.Enter(new HomePhase());
        GuidingGoalsUI.OpenUI();

        m_game.Click("GuidingGoalsUI/candle-row/tap", "GuidingGoalsInspectorUI/m_go");

        m_game.RunUntil(() => UIManager.Instance.IsOpen<AdventureMapUI>());
        Assert.False(UIManager.Instance.IsOpen<GuidingGoalsUI>());
    }

    private MORVGoalInstance Goal(string name) =>
        (MORVGoalInstance)m_game.Session.GoalSystem.FindFirstGoalForID(MORVGoalInstance.GetGoalIDFromTID(TestContent.Id($"goals/{name}")))!;
}
