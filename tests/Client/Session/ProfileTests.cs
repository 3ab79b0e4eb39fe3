using Platform.Login;

namespace MORV.Tests;

public sealed class ProfileTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static PublicPlayerInfoManager Profiles => PublicPlayerInfoManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_profile_of_the_player_follows_customization_at_once_and_a_removed_option_is_replaced_by_the_default()
    {
        var session = m_game.Session;
        var own = Profiles.GetPublicPlayerData(session.Identity.PlayerHandleID)!;
        var provider = own.PlayerInfoProvider!;
        var hero = session.GetCombatantSaveData(session.BoardTeam[1])!;

        session.UserSaveData.SetCustomizationOption(session.PlayerCustomizationSettings.m_avatarSlotTID, hero.CombatantTID);

        Assert.NotEmpty(provider.GetPlayerName()!);
        Sprite? icon = null;
        Profiles.GetPublicPlayerData(own.PlayerHandleID)!.LoadPlayerIcon(sprite => icon = sprite);
        Assert.Same(DisplayDataUtils.GetIcon(session.Loader.Require<CombatantTemplate>(hero.CombatantTID).GetAvatarSpriteTID()), icon);
        Assert.Equal(provider.GetPlayerTitle(own)!.Text, provider.GetPlayerTitle(new() { PlayerTitleTID = 1 })!.Text);
    }

    [Fact]
    public void The_profile_of_a_stranger_is_requested_until_no_screen_needs_it_any_more()
    {
        var stranger = $"{Guid.NewGuid()}";
        var answers = 0;
        Profiles.OnPlayerPublicDataUpdate += () => answers++;

        Assert.Null(Profiles.GetPublicPlayerData(stranger));
        m_game.RunUntil(() => answers == 2, atMost: 30);
        Assert.Equal(stranger, Profiles.GetPublicPlayerData(stranger)?.PlayerHandleID);

        m_game.Advance(TimeSpan.FromSeconds(PublicPlayerInfoManager.EXPUNDGE_TIME_SECS));
        m_game.App.Run(35);
        Assert.Equal(3, answers);
        Assert.Null(Profiles.GetPublicPlayerData(stranger));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1 + ServiceManager.MAX_REQUEST_RETRIES)] // no retry gets an answer
    public void The_card_of_another_player_waits_for_the_profile_and_then_opens_the_inspector(int lostAnswers)
    {
        var other = m_game.Service.NewPlayer();
        m_game.Service.Arrange(other, call => call.Changes.Give(AccountingHelpers.PLAYER_XP_SKU, 2000));
        m_game.Advance(TimeSpan.FromHours(1.9));
        m_game.App.Run(3);
        var card = NewCard();
        card.Initialize(other.PlayerID);
        m_game.Web.LoseAnswers("ProcessPollRequests", lostAnswers);
        m_game.Click("PlayerRow/inspect");
        Assert.Empty(Scene.All<PlayerInspectorUI>());

        m_game.RunUntil(() => !card.IsLoadingPublicData, atMost: 25);
        m_game.Click("PlayerRow/inspect");

        var expected = MORVPublicPlayerData.Of(other.Session);
        Assert.True(expected is { PlayerLevel: > 0, CombatantLibraryPower: > 0 });
        Assert.Equal(
            ["Keeper 2", $"{expected.PlayerLevelDisplay}", $"{expected.CombatantLibraryPower:N0}"],
            new[] { "m_playerNameText", "m_playerLevelText", "m_libraryPowerText" }.Select(name => Labels.TextOf($"PlayerInspectorUI/{name}")));
        Assert.Matches("2 ?h.* ago", Labels.TextOf("PlayerInspectorUI/m_lastSeenLabel"));
        Assert.NotNull(UiDriver.Find<Image>("PlayerInspectorUI/m_squarePlayerAvatarImage").Sprite);
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Is("PlayerInspectorUI/m_guildNameText"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-2)] // a wrong clock was corrected
    public void A_profile_that_is_still_in_use_is_fetched_again_and_a_reload_drops_it(int periods)
    {
        var other = m_game.Service.NewPlayer();
        m_game.RunUntil(() => Profiles.GetPublicPlayerData(other.PlayerID) is not null, atMost: 15);
        m_game.Service.Arrange(other, call => call.Changes.Give(AccountingHelpers.PLAYER_XP_SKU, 2000));

        m_game.Advance(TimeSpan.FromSeconds(periods * PublicPlayerInfoManager.REQUERY_TIME_SECS));
        m_game.RunUntil(() => Profiles.GetPublicPlayerData(other.PlayerID)!.PlayerLevel > 0, atMost: 15);

        Assert.Equal("Keeper 2", Profiles.GetPublicPlayerData(other.PlayerID)!.GetPlayerName());
        Assert.NotNull(Social.Client!.TryGetUser(other.PlayerID));
        m_game.Arrange(_ => { });
        Assert.Null(Profiles.GetPublicPlayerData(other.PlayerID));
    }

    [Fact]
    public void A_generated_opponent_keeps_the_level_of_the_strongest_hero_in_their_team_for_the_next_fight_card()
    {
        const string id = "GENERATED_TEAM:0:482322648";
        m_game.Session.UseSettings(new PvPSettings().With("m_opponentNames", [new LocalizationText("CURRENCY_CHORES_NAME")]));
        m_game.Session.GetCombatantSaveData(m_game.Session.BoardTeam[1])!.Progress.m_level = 16;

        NewCard().Initialize(id, new LocalPlayerTeam(m_game.Session, [.. m_game.Session.BoardTeam]));

        Assert.Equal(17, Profiles.GetPublicPlayerData(id)!.PlayerLevelDisplay);
    }

    [Theory]
    [InlineData("GENERATED_TEAM:1:482322648", "Standing")]
    [InlineData("GENERATED_TEAM:2:482322648", null)]
    [InlineData("GENERATED_TEAM:x:482322648", null)]
    [InlineData("GENERATED_TEAM:1:1", null)]
    [InlineData("GENERATED_TEAM:1", null)]
    [InlineData("SOMEBODY:1:482322648", null)]
    public void A_generated_team_carries_its_name_and_its_leader_in_its_id(string id, string? name)
    {
        m_game.Session.UseSettings(new PvPSettings().With("m_opponentNames",
            [new LocalizationText("CURRENCY_CHORES_NAME"), new LocalizationText("CURRENCY_STANDING_NAME")]));

        Assert.Equal(name, Profiles.GetPublicPlayerData(id)!.GetPlayerName());
    }

    private static PublicPlayerDataPanel NewCard()
    {
        var row = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Session/PlayerRow"), UICanvas.GetUICanvas("Screens")!.Owner)!;
        return row.Get<PublicPlayerDataPanel>()!;
    }
}
