using Platform.Guilds;
using Platform.Login;
using Platform.Mailbox;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>A player's way into a guild, through its screens, and out again.</summary>
public sealed class GuildScreensTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_open_guild_is_joined_from_the_list_and_left_again()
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
    [InlineData(true)] // for the letter that says so
    [InlineData(false)]
    public void Who_has_knocked_at_a_closed_guild_sees_that_and_gets_a_note_when_it_opens(bool waits)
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
            m_game.RunUntil(() => notes > 0, atMost: 70);
        m_game.Click("HomeUI/guild");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GuildUI>());
        Assert.Equal((asked, 1), (Manager.LocalGuildID, notes));
    }

    [Theory]
    [InlineData("confirm")] // tries again
    [InlineData("cancel")]
    public void A_guild_whose_founding_got_no_answer_is_there_and_paid_for_once(string answer)
    {
        m_game.EnterAs(null);
        var gold = m_game.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY);
        CreateGuildUI.OpenUI();
        m_game.Rest();
        Hand.Click("CreateGuildUI/m_guildNameInputField");
        Hand.Type("Left Gloves");
        Hand.The<CreateGuildUI>("CreateGuildUI").Owner.GetBelow<GuildBannerIconEntry>()!.OnClicked();
        ClickAndLose("CreateGuild", "CreateGuildUI/m_createGuildButtons");

        m_game.Click($"MessageBox/{answer}");
        m_game.RunUntil(() => Manager.LocalGuildInfo?.Name == "Left Gloves");
        Assert.Equal(gold - 5000, m_game.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY));
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData("confirm")] // tries again
    [InlineData("cancel")]
    public void Who_has_joined_without_an_answer_is_a_member_with_chores(string answer)
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        View(GuildRecruitmentStatus.OPEN);
        ClickAndLose("RequestMembership", "m_joinButton");

        m_game.Click($"MessageBox/{answer}");
        m_game.RunUntil(() => Manager.LocalGuildInfo is not null);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(null)]
    [InlineData(GuildMemberRole.MEMBER)]
    public void The_page_comes_up_with_the_click_and_not_with_an_answer_so_that_the_next_press_is_for_it(GuildMemberRole? role)
    {
        m_game.EnterAs(role);
        Hand.Click("HomeUI/guild");
        Assert.True(role is null ? UIManager.Instance.IsOpen<GuildSearchUI>() : UIManager.Instance.IsOpen<GuildUI>());
    }

    [Fact]
    public void The_lesson_about_the_grounds_stays_while_the_game_waits_for_an_answer()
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

        static bool IsTaught() => Hand.Look().Control("DialogPopup/m_acceptButton") is not null;
    }

    [Fact]
    public void Chest_and_stall_lead_to_what_the_page_has_for_them()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click("HomeUI/guild");
        Click("chest");
        Assert.True(UIManager.Instance.IsOpen<DescriptorInspectorUI>());

        m_game.Press(Key.Back);
        Click("market");
        Assert.True(UIManager.Instance.IsOpen<ShopUI>());

        void Click(string thing)
        {
            Hand.Click(Ways.Pressable().Control($"grounds/{thing}")!.Value);
            m_game.Rest();
        }
    }

    [Theory]
    [InlineData("join")]
    [InlineData("knock")]
    [InlineData("found")]
    public void Whom_a_guild_has_let_in_meanwhile_comes_to_it_whatever_they_were_about_to_do(string wish)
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
            Hand.The<TextField>("m_guildNameInputField").Text = "Left Gloves";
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
    public void The_note_of_a_new_guild_leads_nobody_out_of_a_lesson()
    {
        ShotTests.Named("NoteLockets").Show(m_game);
        GuildToastUI.OpenUI(new());
        m_game.Click("GuildToastUI/toast", "DialogPopup/m_acceptButton");
    }

    [Fact]
    public void Who_was_let_in_while_looking_around_cant_leave_another_guild()
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild");
        m_game.Service.Arrange(LoginIDs.CID, call => new GuildRules(call.Transaction, call.UtcNow).Enter(
            call.Transaction.Guilds.All.Find(guild => guild.Row.Recruiting == GuildRecruitmentStatus.INVITE)!, call.PlayerID));
        Manager.GetPlayerGuild();
        m_game.RunUntil(() => Manager.LocalGuildInfo is not null);
        View(GuildRecruitmentStatus.OPEN);
        Assert.Null(Hand.Look().Control("GuildMembersUI/m_leaveButton"));
    }

    [Fact]
    public void Who_would_join_a_guild_that_has_ended_is_told_so()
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
        Hand.The<TextField>("m_guildNameInputField").Text = "Left <b>Gloves</b>";
        Assert.Equal("It needs a banner.", Missing());
        ChooseBanner();
        Assert.Null(Missing());
        m_game.Click("m_createGuildButtons/m_interactableAnchor", "MessageBox/confirm");
        Assert.Null(Manager.LocalGuildInfo);

        Hand.The<TextField>("m_guildNameInputField").Text = "Left Gloves";
        var button = Scene.All<CurrencyButtonObjects>().Single(button => button.IsLive && button.Owner.Name == "m_createGuildButtons");
        button.OnInteractiveButtonClicked();
        Hand.The<TextField>("m_guildNameInputField").Text = "Left Gloves, twice";
        Assert.False(button.Interactable);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<GuildUI>());
        Assert.Equal(("Left Gloves", GuildRecruitmentStatus.OPEN), (Manager.LocalGuildInfo!.Name, Manager.LocalGuildInfo.Recruiting));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_search_that_fails_doesnt_say_that_there_is_no_such_guild()
    {
        m_game.EnterAs(null);
        m_game.Click("HomeUI/guild", "m_searchGuildsButton");
        Assert.True(FindsNothing("Nobody is called that"));
        m_game.Web.Answer("searchGuilds", """{ "status": 1 }""");
        Assert.False(FindsNothing("Friends"));
        m_game.Web.Answer("browseGuilds", """{ "status": 1 }""");
        m_game.Click("m_availableGuildsButton");
        m_game.App.Run(1);
        Assert.False(Hand.The<Label>("m_noGuildResults").IsLive);

        bool FindsNothing(string name)
        {
            Hand.The<TextField>("m_inputField").Text = name;
            m_game.Click("GuildSearchUI/search");
            m_game.App.Run(1);
            return Hand.The<Label>("m_noGuildResults").IsLive;
        }
    }

    [Fact]
    public void In_German_all_guilds_are_found_whose_German_names_begin_like_that()
    {
        m_game.EnterAs(null);
        AssetFactory.Instance.SetLocalePreference("de-DE");
        m_game.Click("HomeUI/guild", "m_searchGuildsButton");
        Hand.The<TextField>("m_inputField").Text = "d";
        m_game.Click("GuildSearchUI/search");
        m_game.RunUntil(() => Found().Count() == 3);
        Assert.Equal(["Das Eselsohr", "Das fehlende Teil", "Die Spätschicht"], Found().Order());

        static IEnumerable<string> Found() =>
            Scene.All<Label>().Where(label => label.IsLive && label.Owner.Name == "m_guildNameText").Select(label => label.Text);
    }

    [Fact]
    public void An_officer_lets_somebody_in_and_lowers_another()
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
    public void The_list_of_members_shows_the_stools_of_a_guild_that_has_just_risen()
    {
        m_game.EnterAs(GuildMemberRole.OFFICER);
        m_game.Click("HomeUI/guild", "members");
        var before = Labels.TextOf("GuildMembersUI/m_guildMemberCountText");
        var level = Manager.LocalPublicGuildData!.m_guildLevel;
        Manager.CSRSetGuildLevel(Manager.LocalGuildID!, level + 2);
        m_game.Rest();
        var risen = Labels.TextOf("GuildMembersUI/m_guildMemberCountText");
        Assert.NotEqual(before, risen);

        // At its door, too, where the list of members isn't asked for.
        m_game.Click("m_joinRequestButton");
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            new GuildRules(call.Transaction, call.UtcNow).Leave(guild, guild.Members.Find(member => member.Role == GuildMemberRole.MEMBER)!);
        });
        Manager.GetPlayerGuild();
        m_game.Rest();
        Assert.NotEqual(risen, Labels.TextOf("GuildMembersUI/m_guildMemberCountText"));
    }

    [Fact]
    public void A_badge_tells_that_somebody_is_at_the_door_until_all_are_answered()
    {
        new GuildDoorShot().Show(m_game);
        for (var waiting = 3; waiting > 0; waiting--)
        {
            Assert.True(AlertDispatcher.IsAlertActive("GuildRequest"));
            Hand.Click(Hand.Look().First(sight => sight.Is("m_rejectButtonAnchor")));
            m_game.Rest();
        }
        Assert.False(AlertDispatcher.IsAlertActive("GuildRequest"));
    }

    [Fact]
    public void Who_is_alone_cant_give_the_keys_away()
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
        Assert.DoesNotContain(Hand.Look(), sight => sight.Is("m_downmoteButton"));

        // Nor do they stay with somebody else.
        Manager.GetPlayerGuild();
        m_game.Rest();
        m_game.Click("m_leaveButton");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        Assert.Contains(Hand.Look(), sight => sight.Text.Contains("the guild ends", StringComparison.Ordinal));
    }

    [Fact]
    public void Who_is_shown_out_stands_in_the_hub_and_is_told()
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

    [Theory]
    [InlineData("HomeUI/guild")]
    [InlineData]
    public void Who_is_shown_out_reads_so_once_wherever_they_are(params string[] way)
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click(way);
        ShowOut();
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>(), atMost: 70);
        m_game.Rest();

        // Whatever hears of it later would say so again.
        Assert.Null(Manager.LocalGuildInfo);
        Assert.Equal("You aren’t in the guild any more", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm");
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void An_officer_who_lowers_themselves_answers_the_door_no_more()
    {
        m_game.EnterAs(GuildMemberRole.OFFICER);
        m_game.Click("HomeUI/guild", "members");
        m_game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        Assert.Contains(Hand.Look(), sight => sight.Is("m_joinRequestButton"));

        var own = Scene.All<GuildMemberEntry>().Single(entry =>
            entry.IsLive && entry.Owner.GetBelow<PublicPlayerDataPanel>()!.PlayerPublicData?.PlayerHandleID == MORVUserManager.LocalPlayerHandleID);
        UnitTestHelpers.GetVariable<SceneObject>(own, "m_downmoteButton").Get<CoreButton>()!.Click();
        m_game.Rest();
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => Manager.LocalPlayerInfo is { Role: GuildMemberRole.MEMBER });
        m_game.Rest();
        Assert.DoesNotContain(Hand.Look(), sight => sight.Is("m_joinRequestButton"));
    }

    [Fact]
    public void A_click_on_the_grounds_is_meant_for_one_thing_only()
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
    public void Gifts_to_the_guild_are_opened_one_after_the_other()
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

    /// <summary>The game has to find it out by itself.</summary>
    private void ShowOut() => m_game.Service.Arrange(LoginIDs.CID, call =>
    {
        var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
        new GuildRules(call.Transaction, call.UtcNow).Leave(guild, guild.FindMember(call.PlayerID)!);
    });

    /// <summary>No answer to the call comes through until the player is told so.</summary>
    private void ClickAndLose(string call, string button)
    {
        m_game.Web.LoseAnswers(call, 99);
        Hand.Click(button);
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>, atMost: 60);
        Assert.Equal("The answer got lost", TextOf("MessageBox/m_titleText"));
        m_game.Web.LoseAnswers(call, 0);
    }

    /// <summary>What the founder's button says that it needs.</summary>
    private static string? Missing() => Hand.The<TooltipArea>("m_disabledCreateTooltipArea").Text?.Text;

    private static void ChooseBanner() =>
        Scene.All<GuildBannerIconEntry>().First(banner => banner.IsLive && banner.Owner.GetAbove<GuildBannerChoice>() is not null).OnClicked();

    private static string TextOf(string path) => Hand.The<Label>(path).Text;

    private GuildEntry View(GuildRecruitmentStatus status)
    {
        m_game.RunUntil(() => Scene.All<GuildEntry>().Exists(entry => entry.IsLive));
        m_game.Rest();
        var (entry, look) = Scene.All<GuildEntry>().Where(entry => entry.GuildInfo?.Recruiting == status)
            .Select(entry => (entry, entry.Owner.All<CoreButton>().Find(button => button.IsLive))).First(found => found.Item2 is not null);
        look!.Click();
        m_game.Rest();
        return entry;
    }
}
