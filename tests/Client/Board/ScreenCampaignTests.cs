namespace MORV.Tests;

/// <summary>Plays whole boards through their screens, with a party that wins every fight. The game is quit on every screen.</summary>
public sealed class ScreenCampaignTests : IDisposable
{
    /// <summary>The first five boards contain every kind of thing. <c>MORV_WHOLE_CAMPAIGN=1 ./test client ScreenCampaign</c> plays all.</summary>
    private static readonly int sm_boards = Environment.GetEnvironmentVariable("MORV_WHOLE_CAMPAIGN") is null ? 5 : int.MaxValue;

    private readonly GameRig m_game = new();

    public ScreenCampaignTests() => m_game.Arrange(call =>
    {
        call.Changes.Give(Roster.GOLD, 1_000_000);
        call.Changes.Give(Roster.GEMS, 20_000);
        call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, 5000);
        call.Changes.Give("ZL-MORV2-CARD-SMALL-STEP", 5);
        foreach (var hero in call.Session.Combatants)
            hero.Progress.CopyFrom(new(xp: 0, level: 99, itemRank: 8, heroRank: 8));
    });

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_campaign_is_played_from_the_title_on_and_meets_every_kind_of_tile_card_and_quest()
    {
        var bot = new ScreenBot(m_game);

        foreach (var boardTID in m_game.Session.BoardSettings.CampaignBoardTIDs.Take(sm_boards))
            bot.Play(boardTID);

        Assert.Empty(bot.Missed(
            "home", "path", "coins", "find", "meeting", "page", "foe", "gate", "marked", "wager", "stall", "trial", "signpost", "ferry",
            "slide", "kiln", nameof(TreasureCardTemplate), nameof(AdventureCardTemplate), nameof(JournalCardTemplate),
            nameof(EncounterCardTemplate), nameof(CasinoCardTemplate), nameof(MerchantCardTemplate), nameof(SkillCheckCardTemplate),
            nameof(BoardStoryQuest), nameof(BoardSideQuest), "Pass", "Land", "Resolve", "Teleport", "CardInventoryUI/m_useButton",
            nameof(DialogueCardTemplate), "DialogueScene/m_skipButton"));
    }

    [Fact]
    public void A_section_of_the_tower_is_climbed_floor_by_floor_and_a_bounty_is_hunted()
    {
        var bot = new ScreenBot(m_game);

        for (var floor = TowerRun.Begin(m_game); floor != tid.NULL; floor = m_game.Session.CurrentTowerBoardTID)
            bot.Play(floor);
        m_game.RunUntil(() => m_game.Session.BoardSaveData.BountyBoardData.Bounties.Count > 0, 20);
        var bounty = m_game.Session.BoardSaveData.BountyBoardData.Bounties[0];
        PlayerDataManager.Instance.EnterBountyBoard(bounty.ID, new FailingErrorHandler(), null);
        m_game.Settle();
        bot.Play(bounty.BoardTID);

        Assert.Empty(bot.Missed("camp", "wake", "stall"));
    }
}
