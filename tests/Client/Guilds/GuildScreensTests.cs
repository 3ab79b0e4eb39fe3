using Platform.Guilds;
using Platform.Login;
using Platform.Mailbox;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>How a player joins a guild through its screens, and leaves it again.</summary>
public sealed class GuildScreensTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_open_guild_can_be_joined_from_the_list_and_left_again()
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        View(GuildRecruitmentStatus.OPEN);
        Assert.False(TellsContributions());
        m_game.Click("m_joinButton");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GuildUI>());
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<GuildSearchUI>() || UIManager.Instance.IsOpen<HomeUI>());
        Assert.Equal(Manager.LocalGuildInfo!.Name, TextOf("GuildUI/m_guildNameText"));
        m_game.AssertInStep();

        m_game.Click("members");
        Assert.True(TellsContributions());
        m_game.Click("m_leaveButton", "MessageBox/confirm");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<HomeUI>());
        m_game.Rest();
        Assert.Null(Manager.LocalGuildInfo);
        Assert.False(UIManager.Instance.IsOpen<MessageBox>() || UIManager.Instance.IsOpen<GuildMembersUI>());

        static bool TellsContributions() => Scene.All<Label>().Exists(label => label.Owner.Name == "m_guildWeeklyContributionText" && label.IsLive);
    }

    [Theory]
    [InlineData(true)] // waits for the letter that starts the guild's goals
    [InlineData(false)]
    public void A_player_who_has_asked_to_join_a_closed_guild_sees_that_and_is_notified_when_admitted(bool waits)
    {
        var notes = 0;
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        var entry = View(GuildRecruitmentStatus.INVITE);
        var asked = entry.GuildInfo!.GuildID;
        m_game.Click("m_applyButton/m_interactableAnchor");
        m_game.Click("GuildMembersUI/m_back");
        Assert.False(entry.Owner.All<CoreButton>().Exists(button => button.IsLive));

        m_game.Click("GuildSearchUI/m_back");
        UIScreen.OnStateChange += (state, screen) => notes += state == UIState.Opening && screen.Owner.Get<GuildToastUI>() is not null ? 1 : 0;
        m_game.Advance(TimeSpan.FromMinutes(4));
        if (waits)
            m_game.RunUntil(() => m_game.Web.Count("ResetGuildGoals") > 0, atMost: 70);
        m_game.Rest();
        Assert.Equal(0, notes);
        m_game.Click("HomeUI/guild");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GuildUI>());
        Assert.Equal((asked, 1), (Manager.LocalGuildID, notes));
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData("confirm")] // tries again
    [InlineData("cancel")]
    public void A_guild_whose_founding_got_no_answer_exists_and_is_paid_for_once(string answer)
    {
        m_game.EnterAs(null);
        var gold = m_game.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY);
        CreateGuildUI.OpenUI();
        m_game.Rest();
        UiDriver.Click("CreateGuildUI/m_guildNameInputField");
        UiDriver.Type("Left Gloves");
        UiDriver.Find<CreateGuildUI>("CreateGuildUI").Owner.GetBelow<GuildBannerIconEntry>()!.OnClicked();
        ClickAndLose("CreateGuild", "CreateGuildUI/m_createGuildButtons");

        m_game.Click($"MessageBox/{answer}");
        m_game.RunUntil(() => Manager.LocalGuildInfo?.Name == "Left Gloves");
        Assert.Equal(gold - 5000, m_game.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY));
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData("confirm")] // tries again
    [InlineData("cancel")]
    public void A_player_who_has_joined_without_getting_an_answer_is_a_member_with_goals(string answer)
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        View(GuildRecruitmentStatus.OPEN);
        ClickAndLose("RequestMembership", "m_joinButton");

        m_game.Click($"MessageBox/{answer}");
        m_game.RunUntil(() => Manager.LocalGuildInfo is not null);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_guild_does_not_open_over_a_map_that_was_opened_before_the_answer()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        UiDriver.Click("HomeUI/guild");
        UiDriver.Click("HomeUI/m_map");
        m_game.Rest();
        Assert.True(UIManager.Instance.IsOpen<AdventureMapUI>());
        Assert.False(UIManager.Instance.IsOpen<GuildUI>());
    }

    [Fact]
    public void The_tutorial_about_the_guild_map_stays_while_the_game_waits_for_an_answer()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Teach("guilds");
        m_game.Click("HomeUI/guild");
        m_game.RunUntil(IsTaught);
        LoadingOverlay.Push("test");
        m_game.App.Run(0.2f);
        LoadingOverlay.Pop("test");
        m_game.App.Run(0.2f);
        Assert.True(IsTaught());

        static bool IsTaught() => UiDriver.Look().Control("DialogPopup/m_acceptButton") is not null;
    }

    [Theory]
    [InlineData("chest")]
    [InlineData("market")]
    [InlineData("tent")]
    public void A_click_on_something_closed_on_the_guild_map_is_answered(string thing)
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click("HomeUI/guild");
        UiDriver.Click(Ways.Pressable().Control($"grounds/{thing}")!.Value);
        m_game.Rest();
        Assert.Equal("Somebody is asleep in there", TextOf("MessageBox/m_titleText"));
    }

    [Theory]
    [InlineData("join")]
    [InlineData("knock")]
    [InlineData("found")]
    public void A_player_who_has_been_admitted_to_a_guild_meanwhile_is_led_to_it_whatever_they_were_about_to_do(string wish)
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        var asked = View(GuildRecruitmentStatus.INVITE).GuildInfo!;
        m_game.Click("m_applyButton/m_interactableAnchor", "GuildMembersUI/m_back");
        m_game.Advance(TimeSpan.FromMinutes(4));
        var isTold = false;
        UIScreen.OnStateChange += (_, screen) => isTold |= screen.Owner.Get<GuildToastUI>() is not null;
        if (wish == "found")
        {
            m_game.Click("m_createButton");
            UiDriver.Find<TextField>("m_guildNameInputField").Text = "Left Gloves";
            ChooseBanner();
            m_game.Click("m_createGuildButtons/m_interactableAnchor");
        }
        else
        {
            View(wish == "join" ? GuildRecruitmentStatus.OPEN : GuildRecruitmentStatus.INVITE);
            m_game.Click(wish == "join" ? "m_joinButton" : "m_applyButton/m_interactableAnchor");
        }
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GuildUI>());
        Assert.Equal(asked.GuildID, Manager.LocalGuildID);
        Assert.True(isTold);
        Assert.False(UIManager.Instance.IsOpen<GuildSearchUI>() || UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void The_note_about_a_new_guild_does_not_lead_out_of_a_tutorial()
    {
        ShotTests.Named("NoteLockets").Show(m_game);
        GuildToastUI.OpenUI(new());
        m_game.Click("GuildToastUI/toast", "DialogPopup/m_acceptButton");
    }

    [Fact]
    public void A_player_who_was_admitted_while_looking_at_another_guild_cannot_leave_that_one()
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        m_game.Service.Arrange(LoginIDs.CID, call => new GuildRules(call.Transaction, call.UtcNow).Enter(
            call.Transaction.Guilds.All.Find(guild => guild.Row.Recruiting == GuildRecruitmentStatus.INVITE)!, call.PlayerID));
        Manager.GetPlayerGuild();
        m_game.RunUntil(() => Manager.LocalGuildInfo is not null);
        View(GuildRecruitmentStatus.OPEN);
        Assert.Null(UiDriver.Look().Control("GuildMembersUI/m_leaveButton"));
    }

    [Fact]
    public void Screens_that_are_opened_while_no_guild_is_loaded_show_no_unfilled_texts()
    {
        m_game.EnterAs(null);
        GuildChatUI.OpenUI();
        NotEnoughGuildLevelUI.OpenUI(reqLevel: 2);
        ZigguratLeaderboardUI.OpenUI();
        GuildBossFightLeaderboardUI.OpenUI(tid.NULL, data: null);
        m_game.Rest();
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Text.Contains('$'));
    }

    [Fact]
    public void A_player_who_tries_to_join_a_disbanded_guild_is_told_so()
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        var looked = View(GuildRecruitmentStatus.OPEN).GuildInfo!.GuildID;
        m_game.Service.Arrange(LoginIDs.CID, call => new GuildRules(call.Transaction, call.UtcNow).Dissolve(call.Transaction.Guilds.Find(looked)!));
        m_game.Click("m_joinButton");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        Assert.Equal("That guild is gone", TextOf("MessageBox/m_titleText"));
    }

    [Fact]
    public void A_guild_is_founded_with_a_name_and_a_banner()
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild", "m_createButton", "m_createGuildButtons/m_nonInteractableAnchor");
        Assert.Equal("It needs a name.", Missing());
        UiDriver.Find<TextField>("m_guildNameInputField").Text = "Left <b>Gloves</b>";
        Assert.Equal("It needs a banner.", Missing());
        ChooseBanner();
        Assert.Null(Missing());
        m_game.Click("m_createGuildButtons/m_interactableAnchor", "MessageBox/confirm");
        Assert.Null(Manager.LocalGuildInfo);

        UiDriver.Find<TextField>("m_guildNameInputField").Text = "Left Gloves";
        var button = Scene.All<CurrencyButtonObjects>().Single(button => button.IsLive && button.Owner.Name == "m_createGuildButtons");
        button.OnInteractiveButtonClicked();
        UiDriver.Find<TextField>("m_guildNameInputField").Text = "Left Gloves, twice";
        Assert.False(button.Interactable);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GuildUI>());
        Assert.Equal(("Left Gloves", GuildRecruitmentStatus.OPEN), (Manager.LocalGuildInfo!.Name, Manager.LocalGuildInfo.Recruiting));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_failed_search_does_not_claim_that_there_is_no_such_guild()
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild", "m_searchGuildsButton");
        Assert.True(FindsNothing("Nobody is called that"));
        m_game.Web.Answer("searchGuilds", """{ "status": 1 }""");
        Assert.False(FindsNothing("Friends"));
        m_game.Web.Answer("browseGuilds", """{ "status": 1 }""");
        m_game.Click("m_availableGuildsButton");
        m_game.App.Run(1);
        Assert.True(UiDriver.Find<Label>("m_noGuildResults").IsLive);
        Assert.StartsWith("No answer", TextOf("m_noGuildResults"));

        bool FindsNothing(string name)
        {
            Search(name);
            m_game.App.Run(1);
            return UiDriver.Find<Label>("m_noGuildResults").IsLive;
        }
    }

    [Fact]
    public void In_German_guilds_are_found_by_the_beginning_of_their_German_names()
    {
        m_game.EnterAs(null);
        AssetFactory.Instance.SetLocalePreference("de-DE");
        m_game.Click("HomeUI/guild", "m_searchGuildsButton");
        Search("d");
        m_game.RunUntil(() => Found().Count() == 3);
        Assert.Equal(["Das Eselsohr", "Das fehlende Teil", "Die Spätschicht"], Found().Order());

        static IEnumerable<string> Found() =>
            Scene.All<Label>().Where(label => label.IsLive && label.Owner.Name == "m_guildNameText").Select(label => label.Text);
    }

    [Fact]
    public void An_officer_can_admit_a_player_and_demote_a_member()
    {
        new GuildDoorShot().Show(m_game);
        var before = Manager.LocalGuildInfo!.MemberCount;
        m_game.Click("m_approveButtons/m_interactableAnchor");
        m_game.RunUntil(() => Manager.LocalGuildInfo!.MemberCount == before + 1);
        Assert.Equal(2, Scene.All<GuildApplicantEntry>().Count(entry => entry.IsLive));

        m_game.Click("m_memberButton");
        m_game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        var officers = Manager.LocalGuildOfficerCount;
        m_game.Click("m_downmoteButton", "MessageBox/confirm");
        m_game.RunUntil(() => Manager.LocalGuildOfficerCount == officers - 1);
    }

    [Fact]
    public void The_buttons_that_the_master_has_for_an_officer_cover_no_text()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        m_game.Click("HomeUI/guild", "members");
        m_game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        m_game.Rest();
        var officer = Scene.All<GuildMemberEntry>().First(entry => entry is { IsLive: true, IsOfficer: true }).Owner;
        var buttons = officer.All<CoreButton>().FindAll(button => button.IsLive && button.Owner.Name.StartsWith("m_", StringComparison.Ordinal));
        Assert.Equal(3, buttons.Count);
        var texts = officer.All<Label>().Where(label => label.IsLive && label.Owner.GetAbove<CoreButton>() is null).ToList();
        Assert.All(buttons, button => Assert.DoesNotContain(texts, text => Left(text) < Right(button) && Left(button) < Right(text)));

        static float Left(Component it) => it.Owner.ToWorld(new(it.Owner.Box!.Area.X, 0, 0)).X;
        static float Right(Component it) => it.Owner.ToWorld(new(it.Owner.Box!.Area.X + it.Owner.Box.Area.Width, 0, 0)).X;
    }

    [Fact]
    public void The_only_member_cannot_hand_over_the_guild()
    {
        m_game.EnterAs(GuildMemberRole.MASTER);
        m_game.Click("HomeUI/guild", "members");
        m_game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            foreach (var other in guild.Members.Where(member => member.PlayerID != call.PlayerID).ToList())
                new GuildRules(call.Transaction, call.UtcNow).Leave(guild, other);
        });
        m_game.Click("m_downmoteButton", "MessageBox/confirm");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        m_game.Click("MessageBox/confirm");
        Assert.Equal(GuildMemberRole.MASTER, Manager.LocalPlayerInfo?.Role);

        // The guild has no other members, so the question says that it ends.
        m_game.Click("m_leaveButton");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        Assert.Contains(UiDriver.Look(), sight => sight.Text.Contains("the guild ends", StringComparison.Ordinal));
    }

    [Fact]
    public void A_removed_member_is_led_to_the_hub_and_told_why()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click("HomeUI/guild", "members", "GuildMembersUI/m_leaveButton");
        GuildOverviewUI.OpenUI();
        ShowOut();
        Manager.GetPlayerGuild();
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        m_game.Click("MessageBox/confirm");
        Assert.True(UIManager.Instance.IsOpen<HomeUI>());
        Assert.False(
            UIManager.Instance.IsOpen<GuildUI>() || UIManager.Instance.IsOpen<GuildMembersUI>() || UIManager.Instance.IsOpen<GuildOverviewUI>()
            || UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void A_notification_stays_when_a_member_goes_back_to_the_hub()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click("HomeUI/guild");
        GoalToaster.Instance.PopToast(MORVGoalManager.Instance.GetGoalsByType(GoalSettings.GoalType.Daily)[0]);
        UiDriver.Click("GuildUI/m_back");
        m_game.App.Run(1);
        Assert.True(UIManager.Instance.IsOpen<HomeUI>() && UIManager.Instance.IsOpen<GoalToastUI>());
    }

    [Theory]
    [InlineData("HomeUI/guild")]
    [InlineData]
    public void A_removed_member_is_told_so_once_wherever_they_are(params string[] way)
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click(way);
        ShowOut();
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>(), atMost: 70);
        m_game.Rest();

        // Code that notices it later must not tell the player again.
        Assert.Null(Manager.LocalGuildInfo);
        Assert.Equal("You aren’t in the guild any more", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm");
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void An_officer_who_demotes_themselves_can_no_longer_answer_requests_to_join()
    {
        m_game.EnterAs(GuildMemberRole.OFFICER);
        m_game.Click("HomeUI/guild", "members");
        m_game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        Assert.Contains(UiDriver.Look(), sight => sight.Is("m_joinRequestButton"));

        var own = Scene.All<GuildMemberEntry>().Single(entry =>
            entry.IsLive && entry.Owner.GetBelow<PublicPlayerDataPanel>()!.PlayerPublicData?.PlayerHandleID == MORVUserManager.LocalPlayerHandleID);
        UnitTestHelpers.GetVariable<SceneObject>(own, "m_downmoteButton").Get<CoreButton>()!.Click();
        m_game.Rest();
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => Manager.LocalPlayerInfo is { Role: GuildMemberRole.MEMBER });
        m_game.Rest();
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Is("m_joinRequestButton"));
    }

    [Fact]
    public void A_click_on_the_guild_map_never_hits_two_things()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click("HomeUI/guild");
        var camera = Scene.All<GuildLandingMapAppearanceVisual>().Single().Camera!;
        var found = new HashSet<string?>();
        for (var x = 0; x < Device.ScreenSize.X; x += 4)
        {
            for (var y = 0; y < Device.ScreenSize.Y; y += 4)
            {
                List<string?> hits = [];
                camera.PickObjectsAtPoint(new(x, y), hit => hits.Add(hit.Collider.Owner.Name), layerMask: -5, rejectIfPanning: false);
                Assert.True(hits.Count < 2, $"{string.Join(" and ", hits)} at {x}, {y}");
                found.UnionWith(hits);
            }
        }
        Assert.Equal(["chest", "market", "sow", "stair", "tent"], found.Order());
    }

    [Fact]
    public void Guild_gifts_are_opened_one_after_the_other()
    {
        var closed = 0;
        m_game.EnterAs(GuildMemberRole.MEMBER);
        MORVGuildManager.OnGuildGiftUIClosed += () => closed++;
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var sender = call.Transaction.Guilds.Of(call.PlayerID)!.Master!.PlayerID;
            for (var gift = 0; gift < 2; gift++)
                new Mailbox(call.Transaction, call.PlayerID).Send(new Message { Sender = sender, Attachments = [GuildGift.Wrap(GuildGift.MEMBER_REWARDS)] });
        });
        MailboxManager.Instance.Init();
        m_game.RunUntil(() => MailboxManager.Instance.Mail.OfType<GuildGiftMessage>().Count() == 2);

        m_game.Click("HomeUI/guild");
        for (var opened = 1; opened <= 2; opened++)
        {
            m_game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());
            m_game.Click("RewardsUI/m_back");
            Assert.Equal(opened, closed);
        }
        m_game.AssertInStep();
    }

    /// <summary>Removes the player from the guild on the service. The game has to notice that by itself.</summary>
    private void ShowOut() => m_game.Service.Arrange(LoginIDs.CID, call =>
    {
        var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
        new GuildRules(call.Transaction, call.UtcNow).Leave(guild, guild.FindMember(call.PlayerID)!);
    });

    /// <summary>Clicks a button, and loses the responses to its call until the player is told about it.</summary>
    private void ClickAndLose(string call, string button)
    {
        m_game.Web.LoseAnswers(call, 99);
        UiDriver.Click(button);
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>, atMost: 60);
        Assert.Equal("The answer got lost", TextOf("MessageBox/m_titleText"));
        m_game.Web.LoseAnswers(call, 0);
    }

    /// <summary>Types a name on the guild search screen, and confirms it with Enter.</summary>
    private void Search(string name)
    {
        UiDriver.Click("GuildSearchUI/m_inputField");
        UiDriver.Find<TextField>("GuildSearchUI/m_inputField").Text = name;
        m_game.Press(Key.Enter);
    }

    /// <summary>Returns what the button for founding a guild says is missing.</summary>
    private static string? Missing() => UiDriver.Find<TooltipArea>("m_disabledCreateTooltipArea").Text?.Text;

    private static void ChooseBanner() =>
        Scene.All<GuildBannerIconEntry>().First(banner => banner.IsLive && banner.Owner.GetAbove<GuildBannerChoice>() is not null).OnClicked();

    private static string TextOf(string path) => UiDriver.Find<Label>(path).Text;

    private GuildEntry View(GuildRecruitmentStatus status)
    {
        m_game.RunUntil(() => Scene.All<GuildEntry>().Exists(entry => entry.IsLive));
        m_game.Rest();
        var (entry, look) = Scene.All<GuildEntry>().Where(entry => entry.GuildInfo?.Recruiting == status)
            .Select(entry => (entry, Look: entry.Owner.All<CoreButton>().Find(button => button.IsLive))).First(found => found.Look is not null);
        look!.Click();
        m_game.Rest();
        return entry;
    }
}
