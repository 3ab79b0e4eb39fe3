namespace MORV.Client;

public sealed class UseInventoryCardAction(int cardTID) : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new UseInventoryCardStep(cardTID));
}

/// <summary>Asks the service to use the card. The answer queues the token's movement.</summary>
public sealed class UseInventoryCardStep(int cardTID) : CallbackStep
{
    private bool m_isUsed;

    static UseInventoryCardStep() => AppStatics.OnReset(() => CardUsed = null);

    /// <summary>Called when a card was used.</summary>
    public static Action? CardUsed { get; set; }

    public override void CleanUpStep()
    {
        if (m_isUsed)
            CardUsed?.Invoke();
    }

    protected override void Begin(BoardGameInstance game, Action complete) => PlayerDataManager.Instance.UseInventoryCard(game, cardTID, () =>
    {
        m_isUsed = true;
        complete();
    }, new BoardNetworkErrorHandler(game.BoardTID, () => Begin(game, complete)));
}
