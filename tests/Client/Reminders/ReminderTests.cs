using Platform.PushNotifications;
using Platform.Utility;

namespace MORV.Tests;

public sealed class ReminderTests : IDisposable
{
    private const string THROWS = AccountingHelpers.DICEROLLS_CURRENCY;
    private const int REFILL_SECONDS = 360;

    private readonly GameRig m_game = new();

    private static MORVPushNotificationManager Manager => MORVPushNotificationManager.Instance!;

    private static bool IsReminded => UIManager.Instance.IsOpen<ReminderUI>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_reminder_waits_for_an_absent_player_and_none_appears_once_they_are_back()
    {
        m_game.Arrange(call => call.Changes.Charge([new(THROWS, 20)], "test"));
        m_game.Enter(new HomePhase());
        var full = 50;
        var missing = 50 - m_game.Session.GetBalance(THROWS);
        Assert.Equal((10, full), (missing, ((RegeneratingCurrencyTemplate)m_game.Session.GetCurrencyTemplate(THROWS)!).GetCapacity(m_game.Session)));

        m_game.App.SetFocus(false);
        Pass((missing - 1) * REFILL_SECONDS);
        Assert.False(IsReminded);
        Pass(REFILL_SECONDS + 60);
        Assert.Equal("No room for another throw", TextOf("ReminderUI/m_title"));
        Pass(600);
        Assert.True(IsReminded);

        m_game.App.SetFocus(true);
        m_game.RunUntil(() => !IsReminded);
        Pass(5 * 3600);
        Assert.False(IsReminded);
    }

    [Fact]
    public void New_attempts_in_the_cellars_are_announced_when_Monday_begins()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        m_game.Advance(new DateTime(2030, 1, 5, 23, 0, 0) - m_game.Session.UtcNow); // a Saturday

        m_game.App.SetFocus(false);
        m_game.App.Run(25.1f * 3600, step: 300);

        Assert.Equal("The Cellars were swept", TextOf("ReminderUI/m_title"));
    }

    [Fact]
    public void A_player_who_switches_reminders_off_gets_none_until_they_switch_them_on_again()
    {
        m_game.Enter(new HomePhase());
        Assert.True(Manager.ClientPNStarted);
        m_game.Click("ResourcesUI/player", "OptionsUI/m_notificationsToggle");
        Assert.Equal((false, ""), (Manager.ClientPNStarted, PNClient.Instance.Token));
        m_game.Restart();
        m_game.Enter(new HomePhase());
        Assert.False(Manager.ClientPNStarted);
        m_game.Click("ResourcesUI/player");

        m_game.App.SetFocus(false);
        Pass(5 * 3600);
        Assert.False(IsReminded);
        m_game.App.SetFocus(true);

        // If the system has its own settings for reminders, the player is offered a way to them.
        var settingsOpened = 0;
        OS.SettingsForApp = () => settingsOpened++;
        m_game.Click("OptionsUI/m_notificationsToggle", "MessageBox/confirm");
        Assert.Equal((true, 1), (Manager.ClientPNStarted, settingsOpened));
    }

    [Fact]
    public void Missing_entries_of_the_settings_are_skipped()
    {
        m_game.Enter(new HomePhase());
        Manager.With("m_localNotificationSettings", new TestTemplates().Read<LocalNotificationSettings>("""
            { m_notificationSchedulers: [null, { $type: 'TimeOfDayLocalNotificationScheduler', m_notifications: [null, {
                m_timeOfDay: 32400, m_notification: { m_notifications: [{ m_title: 'REMINDER_MORNING_A_TITLE' }] }
            }] }] }
            """));

        m_game.App.SetFocus(false);
        Pass(24 * 3600);
        Assert.True(IsReminded);
    }

    [Fact]
    public void Messages_take_turns_across_restarts()
    {
        List<string> shown = [];
        for (var turn = 0; turn < 4; turn++)
        {
            shown.Add(Manager.Settings!.PlayGameReminders[0].NotifyPlayGameReminder.Next!.Title.Key);
            if (turn == 1)
                m_game.Restart();
        }
        Assert.Equal(["AWAY_A_TITLE", "AWAY_B_TITLE", "AWAY_C_TITLE", "AWAY_A_TITLE"], shown);
    }

    /// <summary>The numbers must never change, because later versions of the game have to find the reminders of earlier ones.</summary>
    [Theory]
    [InlineData("PlayGameReminder", 447615611)]
    [InlineData("EnergyFull", 1551743762)]
    public void A_reminder_keeps_its_number(string name, int expected) =>
        Assert.Equal(expected, PushNotificationManager.GetNotificationID(PushNotificationManager.MakeNotificationID(name, 0)));

    [Theory]
    [InlineData("a.b.1", "20")]
    [InlineData("a.b", null)]
    [InlineData("a.x", null)]
    [InlineData("a.b.x", null)]
    [InlineData("c.d", "text")] // the search ends at the first plain value
    public void The_arguments_of_a_reminder_are_found_by_their_path(string key, string? expected) =>
        Assert.Equal(expected, new PushNotificationArgs("""{ "a": { "b": [10, 20] }, "c": "text" }""")[key]);

    private void Pass(float seconds) => m_game.App.Run(seconds, step: 20);
}
