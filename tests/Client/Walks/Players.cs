using Platform.Accounting;
using Platform.Guilds;

namespace MORV.Tests;

/// <summary>Sets up experienced players, complete with heroes, bag, guild and letters.</summary>
public static class Players
{
    private const int MUCH = 50_000;

    /// <summary>Sets up a player who has finished the first boards, and belongs to no guild.</summary>
    public static void MakeMiddling(this GameRig game) => game.Arrange(call =>
    {
        CompleteBoards(call, 4);
        call.Changes.Give("ZL-MORV2-HERO-YSK");
        call.Changes.Give(TestSKUs.GOLD, 5_000);
        call.Changes.Give(TestSKUs.AMBER, 200);
        BoardBot.Train(call.Session, 15);
    });

    /// <summary>Sets up a player who has finished the campaign, owns one of everything, and is the master of a guild.</summary>
    public static void MakeFinished(this GameRig game) => game.Arrange(call =>
    {
        var session = call.Session;
        CompleteBoards(call, session.BoardSettings.CampaignBoardTIDs.Count);
        var wealth = session.ItemFactory.CurrencyCreators.Where(creator => creator is not MORVInterimCurrencyCreator)
            .Select(creator => new SKUAmount(creator.ProductID, MUCH));
        var things = session.ItemFactory.AllCreators
            .Where(creator => creator is HeroCreator or MORVInventoryItemCreator or PlayerCustomizationOptionCreator)
            .Select(creator => new SKUAmount(creator.ProductID, 1));
        new GrantContext(call.Changes, Roster.SOURCE, LedgerReason.CSR).Grant([.. wealth, .. things]);
        BoardBot.Train(session, 30);
        Traveller.MakePatron(session);

        var guild = GuildSimulation.BringUpToDate(call.Transaction).All.Find(guild => guild.Row.Name == "Friends of Gerald")!;
        new GuildRules(call.Transaction, call.UtcNow).Enter(guild, call.PlayerID, GuildMemberRole.MASTER);
    });

    private static void CompleteBoards(Call call, int count)
    {
        List<int> boards = [.. call.Session.BoardSettings.CampaignBoardTIDs.Take(count)];
        new BoardLayoutConsoleCalls(call).CSRCompleteCampaignBoardAndPrecedingBoards(new() { BoardTID = boards[^1] });

        // That call leaves the tiles as they are in the first step. After real play they are as in the last.
        foreach (var board in boards.Select(call.Session.Loader.Require<BoardTemplate>))
            BoardSetUp.LayOut(call.Changes, board.TID, storyStepIndex: board.StoryStepCount);
    }
}
