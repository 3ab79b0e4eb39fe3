namespace MORV.Tests;

/// <summary>The events start and end by the calendar while a player plays all of them.</summary>
public sealed class CalendarTests : IDisposable
{
    private const int DAYS = 61;

    private readonly GameRig m_game = new();

    private static List<MORVActivityInstance> Open =>
        [.. MORVActivityManager.Instance.ActivityState.Activities.OfType<MORVActivityInstance>().Where(activity => activity.IsActive)];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void For_two_months_each_event_can_be_opened_and_played_and_pays_and_closes_and_no_day_is_without_one()
    {
        _ = new Traveller(m_game, boardsDone: 7);
        var bots = Picked.From<IEventBot>(typeof(IEventBot).Assembly)
            .SelectMany(bot => bot.Events.Select(name => (TID: TestContent.Id($"activities/{name}"), Bot: bot)))
            .ToDictionary(entry => entry.TID, entry => entry.Bot);
        Dictionary<int, DateTime> ends = [];
        for (var day = 0; day < DAYS; day++)
        {
            m_game.Advance(TimeSpan.FromDays(1));
            m_game.RunUntil(() => !MORVActivityManager.Instance.ShouldPollActivities() && MORVActivityManager.Instance.IsReady);
            GoHome();
            var now = m_game.Session.UtcNow;
            foreach (var activity in Open)
            {
                if (!ends.TryGetValue(activity.TID, out var end) || end <= now)
                {
                    ends[activity.TID] = activity.GetEndTime(now);
                    Assert.True(bots.TryGetValue(activity.TID, out var bot), $"Nobody plays {activity.Template!.name}.");
                    bot.Play(m_game, activity.TID);
                    GoHome();
                }
            }

            Assert.DoesNotContain(ends, ended => ended.Value <= now && Open.Exists(activity => activity.TID == ended.Key));
            m_game.Click("HomeUI/events");
            Assert.NotEmpty(Scene.All<ActivityEntry>());
            GoHome();
        }

        Assert.Empty(bots.Keys.Except(ends.Keys));
        m_game.AssertInStep();
    }

    /// <summary>Returns to the hub, where new events introduce themselves one after another.</summary>
    private void GoHome()
    {
        do
        {
            Traveller.ReachTheHub(m_game);
            m_game.App.Run(1);
        } while (UiDriver.Look().Control("HomeUI/play") is null);
    }
}
