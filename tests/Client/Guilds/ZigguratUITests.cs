using System.Globalization;
using Platform.Guilds;
using Platform.Login;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>The ziggurat of an inhabitants' guild, as its officer sees it.</summary>
public sealed class ZigguratUITests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_officer_opens_the_ziggurat_from_the_guild_map_and_a_fight_leads_back_to_it()
    {
        var player = new Traveller(m_game, boardsDone: 8);
        m_game.Arrange(call =>
        {
            var guild = GuildSimulation.BringUpToDate(call.Transaction).All.Find(guild => guild.Row.Name == "Second Helping")!;
            new GuildRules(call.Transaction, call.UtcNow).Enter(guild, call.PlayerID, GuildMemberRole.OFFICER);
            guild.Data.m_activityPoints = 149;
        });
        m_game.RunUntil(() => GuildManager.Instance.LocalGuildInfo is not null);
        m_game.Enter(new HomePhase(new HomePhaseDestinationInfo(HomePhase.Destination.GuildsLandingMap)));
        m_game.RunUntil(() => GuildManager.Instance.HasLocalPlayerInfo);

        var grounds = Scene.All<GuildLandingMapAppearanceVisual>().Single();
        grounds.OnZigguratClicked();
        m_game.Click("ZigguratHowItWorksUI/m_back", "ZigguratUnlockUI/unlock");
        Assert.StartsWith("1 more", Labels.TextOf("MessageBox/m_messageText"));
        m_game.Click("MessageBox/confirm");
        m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Data.m_activityPoints = 150);

        grounds.OnZigguratClicked();
        m_game.Click("ZigguratUnlockUI/unlock");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<ZigguratUI>());
        m_game.Rest();
        Assert.Equal("0 of 4 stools are ours", Labels.TextOf("ZigguratUI/m_numCompletedText"));
        Assert.Equal(0, MORVGuildManager.Instance.LocalPrivateGuildData!.ActivityPoints);

        m_game.Click("ZigguratUI/m_goButtonObjects", "CharacterSelectionUI/m_fight");
        player.PlayUntil<CombatSummaryUI>();
        m_game.Click("CombatSummaryUI/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<ZigguratUI>());
        m_game.Rest();
        m_game.AssertInStep();
        var own = MORVGuildManager.Instance.ZigguratActivityData!.PlayerActivityData.Single(member => member.PlayerID == MORVUserManager.LocalPlayerHandleID);
        Assert.Equal((1, true), (own.NumTimesAttacked, own.m_encounters.Exists(fight => fight is { m_totalDamageDone: > 0, IsAttacking: false })));
    }

    [Fact]
    public void An_officer_who_has_opened_the_ziggurat_gets_no_tutorial_about_the_way_there()
    {
        m_game.EnterAs(GuildMemberRole.OFFICER);
        m_game.Teach("the-stool-stair");
        m_game.Click("HomeUI/guild");
        m_game.RunUntil(() => GuildManager.Instance.HasLocalPlayerInfo);
        Scene.All<GuildLandingMapAppearanceVisual>().Single().OnZigguratClicked();
        m_game.Click("ZigguratHowItWorksUI/m_back", "ZigguratUnlockUI/unlock");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<ZigguratUI>());
        m_game.Rest();

        m_game.Press(Key.Back);
        m_game.Click("GuildUI/m_back", "HomeUI/guild");
        m_game.App.Run(2);
        Assert.True(MORVTutorialServiceManager.Instance!.IsTutorialCompleteByTID(TestContent.Id("tutorials/the-stool-stair")));
        Assert.Null(UiDriver.Look().Control("DialogPopup/m_acceptButton"));
    }

    [Fact]
    public void A_click_where_the_tutorial_points_still_opens_the_ziggurat_after_the_run_has_ended()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat.Begin(call.UtcNow, seed: 5));
        MORVGuildManager.Instance.ForceZigguratPoll();
        m_game.RunUntil(() => MORVGuildManager.Instance.ZigguratActivityData is { IsActive: true });
        m_game.Teach("the-stool-stair");
        m_game.Click("HomeUI/guild", "DialogPopup/m_acceptButton");
        m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat.End(call.UtcNow));
        m_game.RunUntil(() => MORVGuildManager.Instance.ZigguratActivityData is { IsActive: false }, 20);
        m_game.Click("GuildUI/m_zigguratTutorialButton");
        Assert.True(UIManager.Instance.IsOpen<ZigguratRecapUI>());
    }

    [Theory]
    [InlineData(PlayerDataResponseStatus.LoadPersistDataError, GuildErrorCode.None, true)]
    [InlineData(PlayerDataResponseStatus.GuildError, GuildErrorCode.ServerResponseNull, true)]
    [InlineData(PlayerDataResponseStatus.GuildError, GuildErrorCode.ServerError, false)]
    public void A_run_that_could_not_be_loaded_is_polled_again_with_the_next_tick(PlayerDataResponseStatus status, GuildErrorCode error, bool again)
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        var poll = UnitTestHelpers.GetVariable<ServicePollingItem>(MORVGuildManager.Instance, "m_zigguratPollingItem");

        poll.OnPollBegin();
        poll.HandleResponse(null, new ZigguratActivityResponseMessage { Status = status, GuildError = new(error, 0) });
        poll.OnPollComplete();

        Assert.Equal(again, poll.CanTrigger(tick: 1));
    }

    [Fact]
    public void Clicking_an_enemy_that_is_just_recovering_does_not_say_that_it_is_defeated()
    {
        new ZigguratSpringsShot().Show(m_game);
        UiDriver.Click("ZigguratUI/ZigguratFallen");
        m_game.Rest();
        m_game.Click("EnemyDefeatedUI/m_back");

        m_game.Advance(TimeSpan.FromHours(6));
        UiDriver.Click("ZigguratUI/ZigguratFallen");
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<EnemyDefeatedUI>());
        Assert.DoesNotContain(Scene.All<ZigguratEnemyEntry>(), chair => chair.IsDead);
    }

    [Theory]
    [InlineData(true, "ZigguratUI/ZigguratFallen")]
    [InlineData(false, "ZigguratUI/m_initialInteractableAnchor")]
    public void The_members_who_have_beaten_an_enemy_or_are_fighting_it_are_named_at_once(bool isBeaten, string enemy)
    {
        ZigguratShot place = isBeaten ? new ZigguratSpringsShot() : new ZigguratStoolsShot();
        place.Show(m_game);

        // By now, the members' profiles have been forgotten.
        m_game.Advance(TimeSpan.FromSeconds(PublicPlayerInfoManager.EXPUNDGE_TIME_SECS));
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
        m_game.App.Run(2);

        m_game.Click(enemy);
        m_game.RunUntil(FriendsUITests.AllCardsAreLoaded, atMost: 2);
    }

    [Fact]
    public void A_beaten_enemy_that_a_new_version_of_the_game_has_removed_is_not_counted()
    {
        new ZigguratStoolsShot().Show(m_game);
        Assert.Equal("3 of 4 stools are ours", Labels.TextOf("ZigguratUI/m_numCompletedText"));
        var run = MORVGuildManager.Instance.ZigguratActivityData!;
        run.Stage1Encounters!.First(encounter => encounter.IsComplete).m_encounterTID = 1;
        MORVGuildManager.Instance.UpdateZigguratData(run, skipNullCheck: false);
        Assert.Equal("2 of 3 stools are ours", Labels.TextOf("ZigguratUI/m_numCompletedText"));
    }

    [Fact]
    public void A_defeat_that_achieves_the_goal_says_so()
    {
        Lose(_ => m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat.Complete(1, call.UtcNow)));
        Assert.StartsWith("That was enough", Labels.TextOf("CombatSummaryUI/m_verdict"));
        Assert.DoesNotContain("For next time", UiDriver.Look().Texts("CombatSummaryUI"));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Once_the_target_enemy_has_fallen_the_fight_says_so_and_leaving_shows_the_heroes_standing(int healthLeft, bool stands)
    {
        List<SceneObject> heroes = [];
        Lose(battle =>
        {
            battle.CSRSetCombatantHealth(CombatTeamID.Enemy, 1, healthLeft);
            m_game.App.Run(0.5f);
            Assert.Equal(stands, UiDriver.Look().Texts("CombatHUDUI").Exists(text => text.EndsWith("is won. You can leave now, or fight on.", StringComparison.Ordinal)));
            heroes.AddRange(battle.AllCombatants.Where(fighter => fighter is { OriginalTeam: CombatTeamID.Player, IsAlive: true })
                .Select(hero => ((CombatantAppearanceVisual)hero.Visual!).Owner));
        });
        Assert.Contains(stands ? "Victory" : "Defeat", UiDriver.Look().Texts("CombatSummaryUI"));
        Assert.All(heroes, hero => Assert.Equal(stands, !hero.GetBelow<AnimatorWrapper>()!.GetBool("bDead")));
    }

    [Fact]
    public void The_damage_of_a_lost_attack_is_shown_after_it_and_before_the_next_one()
    {
        Lose(battle =>
        {
            battle.CSRSetCombatantHealth(CombatTeamID.Enemy, 0, 0);
            var chief = battle.GetCombatantAtPosition(CombatTeamID.Enemy, 1)!;
            battle.CSRSetCombatantHealth(CombatTeamID.Enemy, 1, chief.MaxHealth / 50);
        });
        Assert.Contains("Defeat", UiDriver.Look().Texts("CombatSummaryUI"));
        var verdict = Labels.TextOf("CombatSummaryUI/m_verdict");

        m_game.Click("CombatSummaryUI/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<ZigguratUI>());
        m_game.Rest();
        var stool = Scene.All<ZigguratEnemyEntry>().Single(entry => !entry.IsDead).Owner;
        Assert.DoesNotContain(stool.All<Label>(), label => label is { IsLive: true, Owner.Name: "m_healthPercentText" });
        var wholePower = Number(stool.All<Label>().Single(label => label.Owner.Name == "m_teamPowerText").Text);
        m_game.Click("ZigguratUI/m_initialInteractableAnchor", "EncounterInProgressUI/confirm");
        m_game.Rest();
        Assert.Contains(UiDriver.Look().Texts("CharacterSelectionUI"), text => verdict!.EndsWith($" has {text} of health left. Wounds stay.", StringComparison.Ordinal));

        Assert.True(wholePower > Number(Labels.TextOf("CharacterSelectionUI/m_enemyPowerText")), "only the stool counts the beaten enemy");

        // The chief's companions are far stronger than the team, but only the chief counts.
        var chiefName = verdict![..verdict.IndexOf(" has ", StringComparison.Ordinal)];
        Assert.Equal($"Once {chiefName} falls, it is won. This fight should be enough.", Labels.TextOf("CharacterSelectionUI/m_oddsText"));

        static int Number(string? text) => int.Parse(text!, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void Only_others_are_listed_as_fighting_an_enemy_even_after_the_players_own_fight_was_cut_short()
    {
        new ZigguratStoolsShot().Show(m_game);
        var enemy = "";
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var ziggurat = call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat;
            var taken = ziggurat.OpenEncounters.First(encounter => ziggurat.Data.GetFirstAttackingPlayer(encounter.m_encounterGUID) is not null);
            enemy = taken.m_encounterGUID;
            ziggurat.Attack(call.PlayerID, taken, new(), call.UtcNow);
        });
        MORVGuildManager.Instance.ForceZigguratPoll();
        m_game.RunUntil(() => MORVGuildManager.Instance.ZigguratActivityData!.GetAllAttackingPlayers(enemy).Count == 2);
        m_game.Click("ZigguratUI/m_initialInteractableAnchor");
        Assert.Single(UiDriver.Find<EncounterInProgressUI>("EncounterInProgressUI").Owner.All<PublicPlayerDataPanel>());
    }

    [Fact]
    public void A_player_who_comes_too_late_meets_the_next_enemy_with_the_same_team()
    {
        new ZigguratStoolsShot().Show(m_game);
        m_game.Click("ZigguratUI/m_initialInteractableAnchor", "EncounterInProgressUI/confirm");
        var leader = m_game.Session.GetCombatantSaveData(ZigguratHelper.GetTeam(m_game.Session)[0])!.GetTemplate(m_game.Session.Loader)!.name;
        m_game.Click($"CharacterSelectionUI/{leader}", "CharacterSelectionUI/m_stayBehind");
        m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat.Complete(1, call.UtcNow));
        m_game.Click("CharacterSelectionUI/m_fight", "MessageBox/confirm");
        Assert.Equal($"{Guid.Empty}", ZigguratHelper.GetTeam(m_game.Session)[0]);
    }

    [Fact]
    public void Members_who_only_looked_at_the_ziggurat_are_not_counted_as_participants()
    {
        new ZigguratRecapShot().Show(m_game);
        Assert.StartsWith("5 of ", Labels.TextOf("ZigguratRecapUI/m_participantsCountText"));

        // If all others have left, the number of members is never shown as smaller than that of the climbers.
        MORVGuildManager.Instance.LocalGuildInfo!.MemberCount = 1;
        ZigguratRecapUI.OpenUI();
        Assert.StartsWith("5 of 5 ", Labels.TextOf("ZigguratRecapUI/m_participantsCountText"));
    }

    [Fact]
    public void The_game_can_be_reloaded_while_the_ranking_is_open()
    {
        new ZigguratRanksShot().Show(m_game);
        SaveDataManager.Instance.LoadAll();
        m_game.App.Run(3);
        Assert.NotNull(MORVGuildManager.Instance.LocalPublicGuildData);
    }

    [Fact]
    public void From_the_last_run_a_click_leads_to_the_next_one_if_another_officer_has_begun_it()
    {
        new ZigguratRecapShot().Show(m_game);
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            guild.Data.m_activityPoints = 0;
            guild.Ziggurat.Begin(call.UtcNow, seed: 5);
        });
        MORVGuildManager.Instance.ForceZigguratPoll();
        m_game.RunUntil(() => MORVGuildManager.Instance.ZigguratActivityData is { IsActive: true });
        m_game.Click("ZigguratRecapUI/m_again");
        Assert.True(UIManager.Instance.IsOpen<ZigguratUI>());
        Assert.False(UIManager.Instance.IsOpen<ZigguratRecapUI>() || UIManager.Instance.IsOpen<MessageBox>());
    }

    [Theory]
    [InlineData(GuildMemberRole.OFFICER, 150, "primary")]
    [InlineData(GuildMemberRole.OFFICER, 149, "secondary")]
    [InlineData(GuildMemberRole.MEMBER, 150, "secondary")]
    public void The_next_run_is_suggested_only_to_players_who_can_begin_it(GuildMemberRole role, int points, string style)
    {
        m_game.EnterAs(role);
        m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Data.m_activityPoints = points);
        m_game.Click("HomeUI/guild");
        m_game.RunUntil(() => GuildManager.Instance.HasLocalPlayerInfo);

        var again = ZigguratRecapUI.OpenUI()!.Owner.All<CoreButton>().Single(button => button.Owner.Name == "m_again");
        m_game.RunUntil(() => MORVGuildManager.Instance.LocalPrivateGuildData?.ActivityPoints == points);
        Assert.Equal(style, again.Style);
    }

    [Fact]
    public void An_ordinary_member_is_told_who_can_begin_the_next_run()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Data.m_activityPoints = 64);
        m_game.Click("HomeUI/guild");
        m_game.RunUntil(() => GuildManager.Instance.HasLocalPlayerInfo && MORVGuildManager.Instance.LocalPrivateGuildData?.ActivityPoints == 64);
        Scene.All<GuildLandingMapAppearanceVisual>().Single().OnZigguratClicked();
        m_game.Rest();
        Assert.Equal(
            "An officer or the keeper of the keys can open it for 150 chores. Your guild has saved up 64.", Labels.TextOf("MessageBox/m_messageText"));
    }

    [Fact]
    public void Opening_the_ziggurat_without_an_answer_from_the_service_says_so()
    {
        m_game.EnterAs(GuildMemberRole.OFFICER);
        ZigguratUnlockUI.OpenUI(() => { });
        m_game.Click("ZigguratHowItWorksUI/m_back");
        m_game.Web.LoseAnswers("getPlayerGuild", 99);
        UiDriver.Click("ZigguratUnlockUI/unlock");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>, 60);
        Assert.Equal("The answer got lost", Labels.TextOf("MessageBox/m_titleText"));
    }

    [Fact]
    public void The_player_owns_tickets_even_if_their_answer_gets_lost()
    {
        var sku = m_game.Session.ZigguratSettings.RefillEntryTicketSKU;
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Arrange(call =>
        {
            call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat.Begin(call.UtcNow, seed: 5);
            call.Changes.Charge([new(sku, call.Session.GetBalance(sku))], "test");
        });
        m_game.RunUntil(() => GuildManager.Instance.LocalGuildInfo is not null);
        m_game.Web.LoseAnswers("CheckForZigguratEntryTicketRefill", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        ZigguratUI.CheckForEntryTicketRefill();
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => m_game.Session.GetBalance(sku) == 4);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_player_who_is_away_is_reminded_when_somebody_opens_the_ziggurat()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.App.SetFocus(false);
        m_game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat.Begin(call.UtcNow, seed: 5));
        m_game.RunUntil(() => UIManager.Instance.IsOpen<ReminderUI>(), 120);
        Assert.Equal("The Stool Stair", Labels.TextOf("ReminderUI/m_title"));
    }

    [Fact]
    public void Members_are_sorted_by_their_attacks_and_then_by_name()
    {
        List<ZigguratParticipantsUI.ParticipantData> members = [Member("Bo", 3), Member("", 3), Member("Al", 3), Member("Cy", 5), Member("Di", 0)];
        members.Sort(ZigguratParticipantsUI.Sorter);
        Assert.Equal(["Cy", "Al", "Bo", "", "Di"], members.Select(member => member.MemberName));

        static ZigguratParticipantsUI.ParticipantData Member(string name, int climbs) => new(name, climbs) { MemberName = name };
    }

    /// <summary>Loses a fight at the last stool that the guild hasn't taken yet.</summary>
    private void Lose(Action<CombatInstance> before)
    {
        var player = new Traveller(m_game, boardsDone: 8);
        new ZigguratStoolsShot().Show(m_game);
        m_game.Click("ZigguratUI/m_initialInteractableAnchor", "EncounterInProgressUI/confirm", "CharacterSelectionUI/m_fight");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.ActiveCombatant.Waiting: true }, 60);
        var battle = ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!;
        before(battle);
        battle.CSRLoseCombat();
        player.PlayUntil<CombatSummaryUI>();
        m_game.Rest();
    }
}
