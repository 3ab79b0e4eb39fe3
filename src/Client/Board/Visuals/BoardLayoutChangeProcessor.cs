namespace MORV.Client;

/// <summary>Builds a board before the player's eyes, or changes it: when all tiles lie, it links them and puts the token down.</summary>
/// <param name="restoreFromPersistence">The board was just entered, and goes on where the player left it.</param>
public sealed class BoardLayoutChangeProcessor(BoardGameInstance game, bool restoreFromPersistence, Action onComplete)
{
    private readonly List<BoardLayoutChangeSequence> m_sequences = [];
    private int m_running;

    public void AddSequence(BoardLayoutChangeSequence sequence) => m_sequences.Add(sequence);

    public void Start()
    {
        game.CurrentBoardInstance.IsBoardLayoutChanging = true;

        // One more than there are, so that none that is done at once ends the change before the last has begun.
        m_running = m_sequences.Count + 1;
        m_sequences.ForEach(sequence => sequence.Start(OnSequenceComplete));
        OnSequenceComplete();
    }

    private void OnSequenceComplete()
    {
        // A board that is taken off the table ends its change unfinished.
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

/// <summary>Tiles of the present story step that come in one way.</summary>
public abstract class BoardLayoutChangeSequence(BoardGameInstance game)
{
    protected BoardGameInstance Game => game;
    protected BoardInstance Board => game.CurrentBoardInstance;
    protected List<TilePlacementData> Placements { get; } = [];

    public void AddTile(TilePlacementData placement) => Placements.Add(placement);

    /// <param name="onComplete">Called once; at once when there is nothing to be seen.</param>
    public abstract void Start(Action onComplete);

    /// <summary>Null where it has no look.</summary>
    protected TileAppearanceVisual? Lay(TilePlacementData placement) => game.Visual?.Of(Board.AddTileOfStep(placement));
}

/// <summary>They drop into their places.</summary>
/// <param name="isStaggered">One after another, in the order of the road.</param>
public sealed class NewTileSequence(BoardGameInstance game, bool isStaggered) : BoardLayoutChangeSequence(game)
{
    /// <summary>After so many the rest fall faster.</summary>
    private const int SLOW_TILES = 10;

    private int m_fallen;
    private bool m_isHurried;

    /// <summary>All that are still missing fall together.</summary>
    public void Hurry() => m_isHurried = true;

    public override void Start(Action onComplete)
    {
        if (Placements.Count == 0)
            onComplete();
        else if (isStaggered)
            LayNext(onComplete);
        else
            DropRest(onComplete);
    }

    private void DropRest(Action onComplete)
    {
        foreach (var placement in Placements[m_fallen..])
            Drop(placement, Game.GameSession.BoardSettings.m_defaultTileFallDuration, CountFallen);

        void CountFallen()
        {
            if (++m_fallen == Placements.Count)
                onComplete();
        }
    }

    private void LayNext(Action onComplete)
    {
        // A board without a look is laid here and now, however long its road is.
        var settings = Game.GameSession.BoardSettings;
        while (m_fallen < Placements.Count)
        {
            if (m_isHurried)
            {
                DropRest(onComplete);
                return;
            }

            var seconds = m_fallen < SLOW_TILES ? settings.m_defaultTileFallDuration : settings.m_fastTileFallDuration;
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

/// <summary>Tiles turn into those of the new story step. The token is gone for as long as its own does.</summary>
/// <param name="tileBuffer">All tiles of the step before; those that don't change stay on the board.</param>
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
