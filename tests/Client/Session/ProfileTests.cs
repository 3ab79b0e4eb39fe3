namespace MORV.Tests;

public sealed class ProfileTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static PublicPlayerInfoManager Profiles => PublicPlayerInfoManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_players_own_profile_follows_their_looks_at_once_and_a_look_that_is_gone_gives_way_to_the_default()
    {
        var session = m_game.Session;
        var own = Profiles.GetPublicPlayerData(session.Standing.PlayerHandleID)!;
        var provider = own.GetPlayerInfoProvider()!;
        var hero = session.GetCombatantSaveData(session.BoardTeam[1])!;

        session.UserSaveData.SetCustomizationOption(session.PlayerCustomizationSettings.m_avatarSlotTID, hero.CombatantTID);

        Assert.NotEmpty(provider.GetPlayerName()!);
        Assert.Equal(session.Loader.Require<CombatantTemplate>(hero.CombatantTID).GetAvatarSpriteTID(),
            provider.GetPlayerIconSpriteTID(Profiles.GetPublicPlayerData(own.PlayerHandleID)!));
        Assert.Equal(provider.GetPlayerTitle(own)!.Text, provider.GetPlayerTitle(new() { PlayerTitleTID = 1 })!.Text);
    }

    [Fact]
    public void A_stranger_is_asked_for_until_no_screen_wants_them_any_more()
    {
        string stranger = $"{Guid.NewGuid()}";
        int answers = 0;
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
    [InlineData("GENERATED_TEAM:1:482322648", "Standing")]
    [InlineData("GENERATED_TEAM:2:482322648", null)]
    [InlineData("GENERATED_TEAM:x:482322648", null)]
    [InlineData("GENERATED_TEAM:1:1", null)]
    [InlineData("GENERATED_TEAM:1", null)]
    [InlineData("SOMEBODY:1:482322648", null)]
    public void A_generated_team_carries_its_name_and_its_leader_in_its_id(string id, string? name)
    {
        m_game.Session.UseSettings(new PvPSettings { m_opponentNames = ["CURRENCY_CHORES_NAME", "CURRENCY_STANDING_NAME"] });

        Assert.Equal(name, Profiles.GetPublicPlayerData(id)!.GetPlayerInfoProvider()?.GetPlayerName());
    }
}
