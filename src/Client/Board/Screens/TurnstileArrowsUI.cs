namespace MORV.Client;

/// <summary>Shows an arrow on each tile to which the token can go from a turnstile.</summary>
public sealed class TurnstileArrowsUI : AttachedToWorldObjectUI
{
    /// <summary>The arrows for north, east, south and west.</summary>
    [FromLayout] private readonly List<Button> m_arrows = [];

    private readonly List<(Button Arrow, SceneObject Tile)> m_exits = [];
    private Action<TileCardinalDirection>? m_onChosen;

    protected override bool TakesClicks => true;

    public static TurnstileArrowsUI? OpenUI(BoardAppearanceVisual board, TileInstance turnstile, Action<TileCardinalDirection> onChosen)
    {
        if (!turnstile.GetTurnstileChoices().Any()
            || UIManager.OpenTracked<TurnstileArrowsUI>(MORVUISettings.Instance.TurnstileArrowsUITID) is not { } screen)
            return null;

        screen.m_onChosen = onChosen;
        screen.m_exits.Clear();
        screen.m_arrows.ForEach(arrow => arrow.Owner.IsActive = false);
        foreach (var side in turnstile.GetTurnstileChoices())
        {
            screen.m_arrows[(int)side].Owner.IsActive = true;
            screen.m_exits.Add((screen.m_arrows[(int)side], board.Of(turnstile.GetAdjacentTile(side))?.Owner ?? board.Owner));
        }

        screen.Init(board.Of(turnstile) ?? (AppearanceVisual)board, Vector3.Zero, board.Camera);
        return screen;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        foreach (var (arrow, tile) in m_exits)
            arrow.Owner.Box!.AnchoredPosition = CanvasPointOf(tile.Position) - m_attached!.AnchoredPosition;
    }

    [FromLayout]
    private void OnArrowClicked(TileCardinalDirection side)
    {
        var onChosen = m_onChosen;
        m_onChosen = null;
        UIManager.CloseUI(this);
        onChosen?.Invoke(side);
    }
}
