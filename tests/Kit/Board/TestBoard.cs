namespace MORV.Tests;

/// <summary>A small board of the game's own tiles, for a new player.</summary>
public sealed class TestBoard
{
    private readonly List<TilePlacementData> m_places = [];
    private readonly List<int> m_tileTIDs = [];
    private readonly BoardStoryQuestList m_quests = [];

    public TestBoard()
    {
        var step = new BoardStoryStep().With("m_tiles", m_tileTIDs).With("m_questList", m_quests);
        Template = Templates.Add(new BoardTemplate().With("m_boardStorySteps", new BoardStoryStepList { step }).With("m_tiles", m_places)
            .With("m_stash", new StashInfo()));
        Session = TestPlayer.New(Templates).Session;
    }

    public TestTemplates Templates { get; } = new(TestContent.Library);
    public BoardTemplate Template { get; }
    public GameSession Session { get; }

    /// <summary>Returns one of the game's boards in a certain story step, counted from 0.</summary>
    public static BoardGameInstance Real(string slug, int step = 0, int tile = 0) =>
        LayOut(TestPlayer.New().Session, TestContent.Id($"boards/{slug}"), step, tile);

    /// <summary>A straight road from west to east.</summary>
    /// <param name="tiles">Names of files in <c>content/tiles</c>; "ferry:3" goes to tile 3; "-" leaves a gap.</param>
    public TestBoard Row(string tiles)
    {
        foreach (var (x, name) in tiles.Split(' ').Index())
        {
            m_places.Add(
                new() { m_tileCoord = new(x, 0), m_connectionPolicies = [name == "-" ? 0 : TestContent.Id("tiles/roads/east-west")] });
            m_tileTIDs.Add(name.Split(':') switch
            {
                ["-"] => 0,
                ["ferry", var to] => Templates.Add(new TileTemplate().With("m_descriptorTIDs", [Kind("ferry")])
                    .With("m_function", new TeleportTileFunction { m_destinationTileIndex = int.Parse(to) })).TID,
                _ => tid.Of($"tiles/{name}"),
            });
        }

        return this;
    }

    /// <summary>Adds a story quest: to pass one tile of this kind.</summary>
    public TestBoard Quest(string kind)
    {
        m_quests.Add(new() { m_progressCounter = new() { m_tileTypeTIDs = [Kind(kind)] } });
        return this;
    }

    public BoardGameInstance Play(int tile = 0) => LayOut(Session, Template.TID, 0, tile);

    public static int Kind(string kind) => TestContent.Id($"descriptors/tiles/{kind}");

    private static BoardGameInstance LayOut(GameSession session, int boardTID, int step, int tile)
    {
        var state = new GameBoardStateSaveData { m_boardTID = boardTID, m_storyStepIndex = step, m_playerTileIndex = tile };
        session.AddBoardState(state);
        return state.CreateBoardGameInstance(session, isSimulated: false)!;
    }
}

/// <summary>Makes the same choice at every signpost and ferry.</summary>
public sealed record FixedChoices(TileCardinalDirection Exit = TileCardinalDirection.North, bool Teleports = false) : IMoveChoices
{
    public TileCardinalDirection ChooseExit(TileInstance turnstile) => Exit;

    public bool TakesTeleport(TileInstance teleporter) => Teleports;
}
