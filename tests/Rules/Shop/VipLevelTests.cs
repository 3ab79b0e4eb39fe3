namespace MORV.Tests;

public sealed class VipLevelTests
{
    private const int STORE = 5;
    private static readonly VipProgressionCost[] sm_levels =
    [
        new(),
        new() { m_xpRequired = 10, m_bountyBoardExtraAttempts = 2, m_storeRefreshes = [new() { m_storeTID = STORE, m_refreshCount = 1 }] },
        new() { m_xpRequired = 20, m_bountyBoardExtraAttempts = 2, m_autoWinEnabled = true },
        new() { m_xpRequired = 30, m_bountyBoardExtraAttempts = 5, m_autoWinEnabled = true, m_autoSkipDungeonAds = true },
        null!, // an empty row is skipped
    ];

    [Theory]
    [InlineData(0, 1, 1, 0, false)]
    [InlineData(1, 3, -1, 1, false)] // the second level brings as many bounties as the first
    [InlineData(3, -1, -1, 0, true)]
    [InlineData(9, -1, -1, 0, false)] // a level that is no longer in the table
    public void The_next_level_that_brings_more_is_found(int level, int bounties, int refresh, int refreshes, bool autoWin)
    {
        var session = PlayerAt(level);

        Assert.Equal(
            (bounties, refresh, refreshes, autoWin),
            (VipProgressionCostTemplate.GetNextLevelWithAdditionalBountyBoardAttempts(session),
                VipProgressionCostTemplate.GetNextLevelWithStoreRefresh(session, STORE),
                VipProgressionCostTemplate.GetStoreRefreshes(session, STORE),
                VipProgressionCostTemplate.GetAutoWinEnabled(session)));
        Assert.Equal(2, VipProgressionCostTemplate.GetLevelAutoWinEnabled(session));
        Assert.Equal(3, VipProgressionCostTemplate.GetLevelAutoWinEnables(session));
        Assert.Equal(-1, VipProgressionCostTemplate.GetLevelTowerAutoWinEnabled(session));
    }

    [Fact]
    public void Levels_with_more_attempts_for_a_dungeon_are_searched_with_its_own_count()
    {
        var dungeon = new DungeonTemplate { m_type = new Hall() };
        Assert.Equal(3, VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(PlayerAt(1), dungeon));
        Assert.Equal(-1, VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(PlayerAt(3), dungeon));
        Assert.Equal(-1, VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(PlayerAt(0), new DungeonTemplate()));
    }

    private static GameSession PlayerAt(int level)
    {
        var templates = new TestTemplates(TestContent.Library);
        templates.Add(new VipProgressionCostTemplate { m_progressionCosts = [.. sm_levels] }, tid.Of("progression/tables/patron-levels"));
        var player = TestPlayer.New(templates);
        player.Session.UserSaveData.VipProgression.SetLevel(level);
        return player.Session;
    }

    /// <summary>A dungeon with an extra try from an event, in addition to those from the player's patron level.</summary>
    private sealed class Hall : DungeonTypeData
    {
        public override string Name => "Hall";

        public override int GetUnlockRequirementsTID(GameSession session) => tid.NULL;

        public override LocalizationText GetThisDungeonLockedText(LocSettings texts) => new();

        public override LocalizationText GetDungeonTypeLockedText(LocSettings texts) => new();

        public override DungeonEncounterOwner CreateEncounterOwner(GameSession session, DungeonTemplate template, int difficultyIndex) =>
            new BossBattleEncounterOwner(template.TID, difficultyIndex);

        public override int GetAddedDailyAttempts(GameSession session, DungeonTemplate template, VipProgressionCost? preview = null) =>
            1 + (preview ?? session.VipPerks!).BountyBoardExtraAttempts;
    }
}
