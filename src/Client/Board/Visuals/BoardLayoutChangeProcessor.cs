namespace MORV.Client;

/// <summary>Builds or changes a board while the player is watching. When all tiles are in place, it links them and places the token.</summary>
/// <param name="restoreFromPersistence">Whether the player has just entered the board, and continues where they left it.</param>
public sealed class BoardLayoutChangeProcessor(BoardGameInstance game, bool restoreFromPersistence, Action onComplete)
{
    private readonly List<BoardLayoutChangeSequence> m_sequences = [];
    private int m_running;

    public void AddSequence(BoardLayoutChangeSequence sequence) => m_sequences.Add(sequence);

    public void Start()
    {
        game.CurrentBoardInstance.IsBoardLayoutChanging = true;

        // Start with one more than there are, so that a sequence that finishes at once can't end the change before the last one has started.
        m_running = m_sequences.Count + 1;
        m_sequences.ForEach(sequence => sequence.Start(OnSequenceComplete));
        OnSequenceComplete();
    }

    private void OnSequenceComplete()
    {
        // If the board was removed meanwhile, the change isn't completed.
        if (--m_running > 0 || !game.CurrentBoardInstance.IsBoardLayoutChanging)
            return;

        var board = game.CurrentBoardInstance;
        board.LinkAllTiles();
        foreach (var tile in board.Tiles)
            game.Visual?.Of(tile)?.OnLayoutInitComplete();
        game.CompleteBoardInit(game.PlayerToken.CurrentTile?.PositionData, restoreFromPersistence, finalizeBoard: true);
        board.IsBoardLayoutChanging = false;
        onComplete();
    }
}

/// <summary>A group of tiles of the current story step that appear in the same way.</summary>
public abstract class BoardLayoutChangeSequence(BoardGameInstance game)
{
    protected BoardGameInstance Game => game;
    protected BoardInstance Board => game.CurrentBoardInstance;
    protected List<TilePlacementData> Placements { get; } = [];

    public void AddTile(TilePlacementData placement) => Placements.Add(placement);

    /// <param name="onComplete">Called once, and immediately if there is nothing to show.</param>
    public abstract void Start(Action onComplete);

    /// <summary>Adds a tile to the board, and returns its visual. Null if it has none.</summary>
    protected TileAppearanceVisual? Lay(TilePlacementData placement) => game.Visual?.Of(Board.AddTileOfStep(placement));
}

/// <summary>Drops new tiles into their places.</summary>
/// <param name="isStaggered">Whether they fall one after the other, in the order of the path.</param>
public sealed class NewTileSequence(BoardGameInstance game, bool isStaggered) : BoardLayoutChangeSequence(game)
{
    /// <summary>After this many tiles, the others fall faster.</summary>
    private const int SLOW_TILES = 10;

    private int m_fallen;

    public override void Start(Action onComplete)
    {
        if (Placements.Count == 0)
            onComplete();
        else if (isStaggered)
            LayNext(onComplete);
        else
            DropAll(onComplete);
    }

    private void DropAll(Action onComplete)
    {
        foreach (var placement in Placements)
            Drop(placement, Game.GameSession.BoardSettings.DefaultTileFallDuration, CountFallen);

        void CountFallen()
        {
            if (++m_fallen == Placements.Count)
                onComplete();
        }
    }

    private void LayNext(Action onComplete)
    {
        // A board without visuals is completed within this call. The loop avoids a deep recursion if its path is long.
        var settings = Game.GameSession.BoardSettings;
        while (m_fallen < Placements.Count)
        {
            var seconds = m_fallen < SLOW_TILES ? settings.DefaultTileFallDuration : settings.FastTileFallDuration;
            if (Lay(Placements[m_fallen++]) is not { } tile)
                continue;
            tile.PlayNewTile(seconds, () => LayNext(onComplete));
            return;
        }
        onComplete();
    }

    private void Drop(TilePlacementData placement, float seconds, Action onComplete)
    {
        if (Lay(placement) is { } tile)
            tile.PlayNewTile(seconds, onComplete);
        else
            onComplete();
    }
}

/// <summary>Replaces tiles by those of the new story step. The token is hidden while its own tile changes.</summary>
/// <param name="tileBuffer">All tiles of the previous step. Those that don't change stay on the board.</param>
public sealed class ChangeTileSequence(IReadOnlyList<TileInstance> tileBuffer, BoardGameInstance game) : BoardLayoutChangeSequence(game)
{
    private int m_changed;

    public override void Start(Action onComplete)
    {
        var changing = tileBuffer.Where(tile => Placements.Contains(tile.PositionData)).ToList();
        foreach (var tile in tileBuffer.Except(changing))
            Board.RestoreTile(tile);
        if (changing.Count == 0)
        {
            onComplete();
            return;
        }

        var token = changing.Contains(Game.PlayerToken.CurrentTile!) ? Game.Visual?.Token : null;
        if (token is null)
            ChangeAll();
        else
            token.FadeOut(ChangeAll);

        void ChangeAll()
        {
            if (Board.IsBoardLayoutChanging)
                changing.ForEach(tile => Change(tile, CountChanged));
        }

        void CountChanged()
        {
            if (++m_changed < changing.Count)
                return;
            if (token is null)
                onComplete();
            else
                token.FadeIn(onComplete);
        }
    }

    private void Change(TileInstance tile, Action onComplete)
    {
        if (Game.Visual?.Of(tile) is { } visual)
            visual.PlayChangeTile(0.5f, intro: true, Replace);
        else
            Replace();

        void Replace()
        {
            tile.Clear();
            if (Lay(tile.PositionData) is { } successor)
                successor.PlayChangeTile(0.5f, intro: false, onComplete);
            else
                onComplete();
        }
    }
}
