using Platform.Guilds;

namespace MORV.Tests;

public sealed class GuildOverviewTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static GuildInfo Guild => MORVGuildManager.Instance.LocalGuildInfo!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_master_renames_the_guild_shuts_its_door_and_writes_on_it()
    {
        GuildManagerTests.Found(m_game);
        m_game.Enter(new HomePhase());
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Rest();
        var amber = m_game.Session.GetBalance("ZL-MORV2-BASIC-1");

        // What a player writes is shown as it is, and never read as a text of the game.
        m_game.Click("GuildUI/m_iconButton", "GuildOverviewUI/m_editGuildNameAnchor");
        Hand.Type("Soup First");
        m_game.Click("GuildRenameUI/m_interactableAnchor");
        Assert.Equal("That name is taken", TextOf("MessageBox/m_titleText"));
        m_game.Press(Key.Back);
        Hand.The<GuildRenameUI>("GuildRenameUI").Initialize();
        Hand.Type("Soup Second");
        m_game.Click("GuildRenameUI/m_interactableAnchor");
        Assert.Equal(("Soup Second", amber - 100), (Guild.Name, m_game.Session.GetBalance("ZL-MORV2-BASIC-1")));
        Assert.Equal("Soup Second", TextOf("GuildOverviewUI/m_guildNameText"));

        m_game.Click("GuildOverviewUI/m_privateToggle", "MessageBox/cancel");
        Assert.Equal(GuildRecruitmentStatus.OPEN, Guild.Recruiting);
        m_game.Click("GuildOverviewUI/m_privateToggle", "MessageBox/confirm");
        Assert.Equal(GuildRecruitmentStatus.INVITE, Guild.Recruiting);

        // A switch that fails goes back.
        m_game.Web.Answer("EditGuild", """{"status":1,"statusMessage":"no"}""");
        m_game.Click("GuildOverviewUI/m_privateToggle", "MessageBox/confirm");
        Assert.True(Hand.The<GuildOverviewUI>("GuildOverviewUI").Owner.GetBelow<Toggle>()!.IsOn);
    }

    [Fact]
    public void A_new_name_whose_answer_gets_lost_is_told_of_and_paid_once()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        m_game.Arrange(call => call.Changes.Give(Roster.GEMS, 500));
        GuildRenameUI.OpenUI();
        m_game.Rest();
        m_game.Web.LoseAnswers("RenameGuild", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        Hand.Type("Soup Second");

        Hand.Click("GuildRenameUI/m_interactableAnchor");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        Assert.Equal("The answer got lost", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm");

        m_game.RunUntil(() => m_game.Session.GetBalance(Roster.GEMS) == 400);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_banner_is_a_button_only_where_it_leads_on()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Click("GuildUI/members");
        Assert.Null(Hand.Look().Control("GuildMembersUI/m_iconButton"));

        m_game.Click("GuildMembersUI/m_back", "GuildUI/m_iconButton", "GuildOverviewUI/m_iconButton", "GuildCustomizationUI/m_back");
    }

    [Fact]
    public void Who_cant_pay_for_a_new_name_reads_that_above_the_question()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Click("GuildUI/m_iconButton", "GuildOverviewUI/m_editGuildNameAnchor", "GuildRenameUI/m_buttonGroup");
        m_game.Click("NotEnoughCurrencyUI/m_openFindUIBtnAnchor", "FindAnyItemUI/m_back", "GuildRenameUI/m_back", "GuildOverviewUI/m_back");
    }

    [Fact]
    public void A_note_that_isnt_allowed_stays_to_be_changed()
    {
        GuildManagerTests.Found(m_game);
        m_game.Enter(new HomePhase());
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Rest();

        m_game.Click("GuildUI/m_editMOTDButton");
        Hand.Type(", says the moderator");
        Hand.Click("GuildEditMOTDUI/m_confirmButton");
        Hand.ClickAgain();
        m_game.Rest();
        Assert.Equal("That can’t hang on the door", TextOf("MessageBox/m_titleText"));
        Assert.Single(Scene.All<MessageBox>(), box => box.IsLive);
        m_game.Press(Key.Back);

        Hand.The<GuildEditMOTDUI>("GuildEditMOTDUI").Initialize();
        Hand.Type(". $NAME$ {0} <b>");
        m_game.Click("GuildEditMOTDUI/m_confirmButton");
        Assert.Equal("Mind the step. $NAME$ {0} <b>", Guild.MotD);
        Assert.Equal(Guild.MotD, TextOf("GuildUI/m_guildMOTDText"));
    }

    [Fact]
    public void The_games_own_note_on_the_door_follows_the_language_until_somebody_writes_another()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Rest();
        AssetFactory.Instance.SetLocalePreference("de-DE");
        Assert.Equal("Gerald lässt grüßen. Sonst sagt Gerald nichts.", TextOf("GuildUI/m_guildMOTDText"));

        // Who has only looked at it has written nothing.
        m_game.Click("GuildUI/m_editMOTDButton", "GuildEditMOTDUI/m_confirmButton");
        AssetFactory.Instance.SetLocalePreference("en-US");
        Assert.Equal("Gerald says hello. Gerald says nothing else.", TextOf("GuildUI/m_guildMOTDText"));
    }
}
