using Platform.Support;

namespace MORV.Tests;

public sealed class SupportTests : IDisposable
{
    private const string FORM = "SupportFormUI";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_support_request_is_saved_as_a_file_whose_location_is_shown_and_can_be_found_again()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/player", "OptionsUI/detailsTab", "OptionsUI/ask");
        Assert.False(UiDriver.Find<Button>($"{FORM}/m_send").IsInteractable);
        UiDriver.Type("The rain is heard before it is seen, and Gerald answers to nobody at all tonight.");
        UiDriver.Press(Key.Enter);
        UiDriver.Type("The lamp does.");
        m_game.Click($"{FORM}/m_send");

        var file = Assert.Single(Directory.GetFiles(SupportTicket.Folder));
        Assert.Contains(file, TextOf("MessageBox/m_messageText"));
        var lines = File.ReadAllLines(file);
        Assert.Equal("about: MORV2, player", lines[0]);
        Assert.Contains($"SupportId: {Platform.Login.LoginIDs.SupportID}", lines);
        Assert.Equal("The lamp does.", lines[^1]);

        m_game.Click("MessageBox/confirm", "OptionsUI/answers");
        Assert.StartsWith("The rain", TextOf("SupportTicketsUI/m_text"));
        m_game.Click("SupportTicketsUI/m_back");
    }

    [Fact]
    public void The_location_of_a_support_request_is_shown_before_the_game_goes_on()
    {
        var goesOn = false;
        CustomerSupportManagerV2.Instance.OpenSupportTicket(PlayerDataResponseStatus.NoBoard, "rollDice", () => goesOn = true);
        m_game.Rest();
        UiDriver.Type("The board has gone.");
        m_game.Click($"{FORM}/m_send");
        PlayerDataManager.Instance.ForcePlayerDataReload();
        m_game.Rest();
        Assert.False(goesOn);
        m_game.Click("MessageBox/confirm");
        Assert.True(goesOn);
    }

    [Fact]
    public void An_answer_marks_the_badge_until_it_is_read()
    {
        var desk = new LocalSupportDesk();
        CustomerSupport.Instance.Library = desk;
        var alert = new AnyUnseenSupportTicketUpdateAlertHandler();
        alert.Initialize();
        m_game.App.Run(1);
        Assert.False(alert.IsAlertActive(null));

        desk.HasUpdates = true;
        m_game.App.Run(3900, step: 10);
        m_game.RunUntil(() => alert.IsAlertActive(null));
        alert.MarkViewed(null);
        Assert.False(alert.IsAlertActive(null));

        // A late subscriber is notified at once.
        var heard = 0;
        CustomerSupportManagerV2.Instance.OnTicketUpdated += () => heard++;
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Simultaneous_requests_for_answers_are_sent_once()
    {
        var desk = new LocalSupportDesk { HasUpdates = true };
        var heard = new List<bool>();
        CustomerSupport.Instance.Library = desk;
        CustomerSupport.Instance.CheckForUpdates(heard.Add);
        CustomerSupport.Instance.CheckForUpdates(heard.Add);
        m_game.App.Run(0.5f);
        Assert.Equal([true, true], heard);
        Assert.Equal(1, desk.UpdateChecks);
    }
}
