using Platform.Guilds;
using Platform.Login;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class GuildOverviewTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static GuildInfo Guild => MORVGuildManager.Instance.LocalGuildInfo!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_master_can_rename_and_close_the_guild_and_change_its_message_of_the_day()
    {
        GuildManagerTests.Found(m_game);
        m_game.Enter(new HomePhase());
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Rest();
        var amber = m_game.Session.GetBalance("ZL-MORV2-BASIC-1");

        // A player's text is shown as it was typed, and never treated as one of the game's text keys.
        m_game.Click("GuildUI/m_iconButton", "GuildOverviewUI/m_editGuildNameAnchor");
        UiDriver.Type("Soup First");
        m_game.Click("GuildRenameUI/m_interactableAnchor");
        Assert.Equal("That name is taken", TextOf("MessageBox/m_titleText"));
        m_game.Press(Key.Back);

        // The field accepts names of any length. The service decides.
        UiDriver.Find<GuildRenameUI>("GuildRenameUI").Initialize();
        UiDriver.Type(new('S', MORVGuildManager.GuildSettings.MaxGuildNameLength + 1));
        m_game.Click("GuildRenameUI/m_interactableAnchor");
        Assert.Equal("That name is too long", TextOf("MessageBox/m_titleText"));
        m_game.Press(Key.Back);
        UiDriver.Find<GuildRenameUI>("GuildRenameUI").Initialize();
        UiDriver.Type("Soup Second");
        m_game.Click("GuildRenameUI/m_interactableAnchor");
        Assert.Equal(("Soup Second", amber - 100), (Guild.Name, m_game.Session.GetBalance("ZL-MORV2-BASIC-1")));
        Assert.Equal("Soup Second", TextOf("GuildOverviewUI/m_guildNameText"));

        m_game.Click("GuildOverviewUI/m_privateToggle", "MessageBox/cancel");
        Assert.Equal(GuildRecruitmentStatus.OPEN, Guild.Recruiting);
        m_game.Click("GuildOverviewUI/m_privateToggle", "MessageBox/confirm");
        Assert.Equal(GuildRecruitmentStatus.INVITE, Guild.Recruiting);

        // The toggle still says that players have to apply, but meanwhile somebody has closed the guild to everybody.
        Guild.Recruiting = GuildRecruitmentStatus.CLOSED;
        m_game.Click("GuildOverviewUI/m_privateToggle", "MessageBox/confirm");
        Assert.Equal(GuildRecruitmentStatus.OPEN, Guild.Recruiting);

        // If the change fails, the toggle switches back.
        m_game.Web.Answer("EditGuild", """{"status":1,"statusMessage":"no"}""");
        m_game.Click("GuildOverviewUI/m_privateToggle", "MessageBox/confirm");
        Assert.False(UiDriver.Find<GuildOverviewUI>("GuildOverviewUI").Owner.GetBelow<Toggle>()!.IsOn);
    }

    [Fact]
    public void A_player_who_puts_off_choosing_a_name_stays_in_the_hub_and_can_try_again()
    {
        var home = m_game.Enter(new HomePhase());
        UnitTestHelpers.SetVariable(LocalPlayerHandle.Current!, "UserName", "");
        foreach (var close in new Action[] { () => m_game.Press(Key.Back), () => HomePhase.GoToDestination(HomePhase.Destination.None) })
        {
            HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
            m_game.RunUntil(UIManager.Instance.IsOpen<PlayerHandleRenameUI>);
            Assert.True(home.WaitingForServiceToGoToDestination);

            m_game.Rest();
            close();
            m_game.Rest();
            Assert.False(home.WaitingForServiceToGoToDestination);
            Assert.NotNull(UiDriver.Look().Control("HomeUI/play"));
        }
    }

    [Fact]
    public void A_new_name_whose_answer_gets_lost_is_paid_for_once_and_the_player_is_told()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        m_game.Arrange(call => call.Changes.Give(Roster.GEMS, 500));
        GuildRenameUI.OpenUI();
        m_game.Rest();
        m_game.Web.LoseAnswers("RenameGuild", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        UiDriver.Type("Soup Second");

        UiDriver.Click("GuildRenameUI/m_interactableAnchor");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        Assert.Equal("The answer got lost", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm");

        m_game.RunUntil(() => m_game.Session.GetBalance(Roster.GEMS) == 400);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_banner_is_a_button_only_where_it_opens_something()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Click("GuildUI/members");
        Assert.Null(UiDriver.Look().Control("GuildMembersUI/m_iconButton"));

        m_game.Click("GuildMembersUI/m_back", "GuildUI/m_iconButton", "GuildOverviewUI/m_iconButton", "GuildCustomizationUI/m_back");
    }

    /// <summary>How far other guilds are is unknown, and an empty bar would be wrong.</summary>
    [Fact]
    public void A_banner_shows_the_progress_to_the_next_level_only_where_it_is_known()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Click("GuildUI/members");
        Assert.False(UiDriver.Find<GuildMembersUI>("GuildMembersUI").Owner.Find("m_progressBar")!.IsActiveInScene);

        m_game.Click("GuildMembersUI/m_back", "GuildUI/m_iconButton", "GuildOverviewUI/m_iconButton");
        Assert.True(MORVGuildManager.Instance.LocalGuildLevelProgress > 0);
        Assert.Equal(MORVGuildManager.Instance.LocalGuildLevelProgress, UiDriver.Find<Image>("GuildCustomizationUI/m_expFillImage").Fill);
    }

    [Fact]
    public void The_guild_gets_the_banner_that_is_selected_unless_it_has_it_already()
    {
        GuildManagerTests.Found(m_game);
        m_game.Enter(new HomePhase());
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Click("GuildUI/m_iconButton", "GuildOverviewUI/m_iconButton");
        var old = Guild.BannerImageUrl;
        Assert.False(UiDriver.Find<CoreButton>("m_setGuildIconButton").IsInteractable);

        var banners = Scene.All<GuildBannerIconEntry>().FindAll(banner => banner.IsLive && banner.Owner.GetAbove<GuildBannerChoice>() is not null);
        banners.Find(banner => banner.URL == old)!.OnClicked();
        m_game.Click("m_setGuildIconButton");
        Assert.Equal(0, m_game.Web.Count("EditGuild"));

        var other = banners.Find(banner => banner.URL != old)!;
        other.OnClicked();
        m_game.Click("m_setGuildIconButton");
        Assert.Equal(other.URL, Guild.BannerImageUrl);
        Assert.Equal(other.URL, UiDriver.Find<GuildBannerIconEntry>("GuildUI/m_bannerIconEntry").URL);
    }

    [Fact]
    public void A_player_who_cannot_pay_for_a_new_name_is_told_so_above_the_question()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Click("GuildUI/m_iconButton", "GuildOverviewUI/m_editGuildNameAnchor", "GuildRenameUI/m_buttonGroup");
        m_game.Click("NotEnoughCurrencyUI/m_openFindUIBtnAnchor", "FindAnyItemUI/m_back", "GuildRenameUI/m_back", "GuildOverviewUI/m_back");
    }

    [Fact]
    public void A_rejected_message_of_the_day_stays_open_for_editing()
    {
        GuildManagerTests.Found(m_game);
        m_game.Enter(new HomePhase());
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Rest();

        m_game.Click("GuildUI/m_editMOTDButton");
        UiDriver.Type(", says the moderator");
        UiDriver.Click("GuildEditMOTDUI/m_confirmButton");
        UiDriver.ClickAgain();
        m_game.Rest();
        Assert.Equal("That can’t hang on the door", TextOf("MessageBox/m_titleText"));
        Assert.Single(Scene.All<MessageBox>(), box => box.IsLive);
        m_game.Press(Key.Back);

        UiDriver.Find<GuildEditMOTDUI>("GuildEditMOTDUI").Initialize();
        UiDriver.Type(". $NAME$ 🦋{0} <b>"); // no field accepts emoji
        m_game.Click("GuildEditMOTDUI/m_confirmButton");
        Assert.Equal("Mind the step. $NAME$ {0} <b>", Guild.MotD);
        Assert.Equal(Guild.MotD, TextOf("GuildUI/m_guildMOTDText"));
    }

    [Fact]
    public void The_default_message_of_the_day_follows_the_language_until_somebody_writes_another()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
        m_game.Rest();
        AssetFactory.Instance.SetLocalePreference("de-DE");
        Assert.Equal("Gerald lässt grüßen. Sonst sagt Gerald nichts.", TextOf("GuildUI/m_guildMOTDText"));

        // A player who confirms the note without a change hasn't written one.
        m_game.Click("GuildUI/m_editMOTDButton", "GuildEditMOTDUI/m_confirmButton");
        AssetFactory.Instance.SetLocalePreference("en-US");
        Assert.Equal("Gerald says hello. Gerald says nothing else.", TextOf("GuildUI/m_guildMOTDText"));
    }
}
