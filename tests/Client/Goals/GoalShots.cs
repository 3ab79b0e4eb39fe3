namespace MORV.Tests;

/// <summary>Goals in all states: some can be collected, one has been, and the others are in progress.</summary>
internal class GoalsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Arrange(call =>
        {
            var goals = call.Changes.Session.GoalSystem;
            foreach (var (name, progress, collected) in ((string, int, bool)[])
            [
                ("daily/throws", 15, false), ("daily/fights", 3, false), ("daily/home", 3, true), ("daily/finds", 1, false),
                ("playtime/5-minutes", 300, true), ("playtime/15-minutes", 900, false), ("playtime/30-minutes", 1100, false),
                ("guiding/candle-row", 1, true), ("guiding/company", 3, true), ("guiding/levels", 10, true), ("guiding/part-1", 3, false),
                ("guiding/dressed", 5, false), ("lifetime/warm-hands", 130, false),
            ])
            {
                var goal = goals.FindFirstGoalForID(MORVGoalInstance.GetGoalIDFromTID(TestContent.Id($"goals/{name}")))!;
                goals.UpdateGoalProgress(goal, progress - goal.Progress);
                if (collected)
                    goals.MarkGoalCollected(goal);
            }
            call.Session.GoalSaveData.PlaytimeSecs = 1100;
            new GoalUpdater(call.Changes).UpdateGuiding();
        });
        game.Enter(new HomePhase());
        Open(game);
        game.App.Run(1);
    }

    protected virtual void Open(GameRig game) => GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
}

internal sealed class LifetimeGoalsShot : GoalsShot
{
    protected override void Open(GameRig game) => GoalsUI.OpenUI(GoalSettings.GoalType.Lifetime);
}

internal sealed class PlaytimeShot : GoalsShot
{
    protected override void Open(GameRig game) => PlaytimeGoalsUI.OpenUI(GoalSettings.GoalType.Playtime);
}

internal sealed class GuidingShot : GoalsShot
{
    protected override void Open(GameRig game) => GuidingGoalsUI.OpenUI();
}

internal sealed class GuidingInspectorShot : GoalsShot
{
    protected override void Open(GameRig game)
    {
        GuidingGoalsUI.OpenUI();
        game.Click("GuidingGoalsUI/dressed/m_tap");
    }
}

internal sealed class ToastShot : GoalsShot
{
    protected override void Open(GameRig game) => GoalToaster.Instance.PopToast(MORVGoalManager.Instance.GetGoalsByType(GoalSettings.GoalType.Daily)[0]);
}

internal sealed class BoardToastShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new BoardPlayer(game);
        GoalToaster.Instance.PopToast(MORVGoalManager.Instance.GetGoalsByType(GoalSettings.GoalType.Daily)[0]);
        game.App.Run(1);
    }
}

/// <summary>The screen that shows where to find amber points to the reward for a day's goals.</summary>
internal sealed class FindGoalsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        FindAnyItemUI.OpenUI(game.Session.GetCurrencyTemplate(Roster.GEMS)!);
        game.App.Run(1);
    }
}
