namespace MORV.Client;

/// <summary>A casino card: the player's dice against the gambler's. The service has decided all rounds; they are shown one by one.</summary>
public sealed class CasinoCardUI : BoardCardUI
{
    private readonly FlatDice m_gamblerDice = null!;
    private readonly FlatDice m_playerDice = null!;
    private readonly DisplayInfoListVisual m_anteList = null!;
    private readonly ButtonObjects m_antePuchaseButton = null!;
    private readonly Button m_diceButton = null!;
    private readonly Button m_back = null!;

    private CasinoCardTemplate? m_card;
    private ResolveCasinoCardResponseMessage? m_answer;
    private int m_round;

    public static void OpenUI(BoardGameInstance game, CasinoCardTemplate card, Action onClose) =>
        Open<CasinoCardUI>(MORVUISettings.Instance.m_casinoCardUITID, game, onClose)?.Offer(card);

    protected override void OnCreated() => m_antePuchaseButton.Initialize(interactable: OnAnteClicked, nonInteractable: OnAnteRefused);

    protected override void OnDeactivated()
    {
        Settle(hasWon: false);
        base.OnDeactivated();
    }

    private void Offer(CasinoCardTemplate card)
    {
        (m_card, m_round) = (card, 0);
        ShowCard("TABLE_WAGER", card);
        m_anteList.Initialize(card.m_ante, nameof(CasinoCardUI));
        m_antePuchaseButton.SetCaption("TABLE_WAGER_PLAY", MadlibBlock.With("AMT", card.m_ante.FirstOrDefault()?.Amount ?? 0));
        m_antePuchaseButton.SetInteractable(Game.GameSession.CanSpendAmount(card.m_ante));
        m_gamblerDice.Lay(card.CreateDice(Game.GameSession));
        m_playerDice.Lay(card.CreateDice(Game.GameSession));
        ShowButtons(ante: true, exit: true);
    }

    private void ShowButtons(bool ante = false, bool dice = false, bool exit = false) =>
        (m_antePuchaseButton.Owner.IsActive, m_diceButton.Owner.IsActive, m_back.Owner.IsActive) = (ante, dice, exit);

    private void OnAnteClicked()
    {
        ShowButtons();
        PlayerDataManager.Instance.ResolveCasinoCard(Game.CurrentBoardInstance, answer =>
        {
            m_answer = answer;
            if (IsLive)
                ShowButtons(dice: true);
            else
                Settle(hasWon: false);
        }, new BoardNetworkErrorHandler(Game.BoardTID, OnAnteClicked));
    }

    private void OnAnteRefused() => Game.GameSession.ShowNotEnough(m_card!.m_ante.Find(ante => !Game.GameSession.CanSpendAmount(ante)));

    private void OnDiceClicked() => StartRoutine(PlayRound(m_card!, m_answer!));

    private void OnExitClicked() => UIManager.CloseUI(this);

    private IEnumerator PlayRound(CasinoCardTemplate card, ResolveCasinoCardResponseMessage answer)
    {
        var (dice, theirs, ours) = (card.CreateDice(Game.GameSession), answer.GamblerRolls[m_round], answer.PlayerRolls[m_round]);
        ShowButtons();
        m_playerDice.Lay(dice);
        yield return m_gamblerDice.Roll(dice, theirs);
        yield return m_playerDice.Roll(dice, ours);

        var lead = ours.Sum() - theirs.Sum();
        var goesOn = lead == 0 && ++m_round < Math.Min(answer.GamblerRolls.Count, answer.PlayerRolls.Count);
        Page.SetDescription(lead > 0 ? card.m_winPrompt : lead < 0 ? card.m_lossPrompt : card.m_tiePrompt);
        AudioManager.PlaySound(lead > 0 ? "coins" : lead < 0 ? "refused" : "dice-result");
        ShowButtons(dice: goesOn, exit: !goesOn);
        if (goesOn)
            yield break;
        Settle(hasWon: lead > 0);
        SKUTravel.StartTravel(AccountingHelpers.CASINO_CARD_ANTE, m_anteList.Owner, MORVUISettings.Instance.m_floatTextOffset);
    }

    /// <summary>The balance changes only when the dice have shown why; but it changes however the screen ends.</summary>
    private void Settle(bool hasWon)
    {
        (var answer, m_answer) = (m_answer, null);
        if (answer is not null)
            Game.GameSession.UpdateCurrencies(answer.CurrencyMods, queueCurrencyTravel: hasWon, updateExchange: true, "ResolveCasinoCard");
    }
}

internal sealed class PresentCasinoOnScreen(PresentCasinoAction it) : OnScreen<PresentCasinoAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var waiting = steps.Board.GetCurrentTurnState<PlayCardState>();
        steps.Await(complete => CasinoCardUI.OpenUI(steps.Game, It.Card, complete));
        return steps.Await(Skip);

        // A card that was played has moved the turn on by itself.
        void Skip(Action complete)
        {
            if (steps.Board.CurrentTurn?.State != waiting)
                complete();
            else
                PlayerDataManager.Instance.SkipCasinoCard(steps.Game.BoardTID, complete,
                    new BoardNetworkErrorHandler(steps.Game.BoardTID, () => Skip(complete)));
        }
    }
}
