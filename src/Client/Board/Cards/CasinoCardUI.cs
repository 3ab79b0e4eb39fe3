namespace MORV.Client;

/// <summary>A casino card: the player rolls dice against the gambler. The service decides all rounds in advance.</summary>
public sealed class CasinoCardUI : BoardCardUI
{
    [FromLayout] private readonly DiceTablePanel m_table = null!;

    /// <summary>Where on the table each side rolls, measured from its centre to the right.</summary>
    [FromLayout] private readonly float m_gamblerAnchor, m_playerAnchor;

    [FromLayout] private readonly Image m_potImage = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_anteList = null!;

    /// <summary>Pays the ante.</summary>
    [FromLayout] private readonly CoreButton m_antePuchaseButton = null!;

    /// <summary>Replaces <see cref="m_antePuchaseButton"/> if the player can't pay the ante. Says what is missing.</summary>
    [FromLayout] private readonly CoreButton m_upgradeDisabledButton = null!;

    [FromLayout] private readonly List<Label> m_anteTexts = [];
    [FromLayout] private readonly Button m_diceButton = null!;
    [FromLayout] private readonly CoreButton m_exitButton = null!;

    /// <summary>0 if there is none.</summary>
    [FromLayout, TemplateIDField] private readonly int m_tutorialTID;

    private CasinoCardTemplate? m_card;
    private ResolveCasinoCardResponseMessage? m_answer;
    private int m_round;
    private bool m_deniesHomeButton;

    static CasinoCardUI() => AppStatics.OnReset(() => TutorialSuccessfulResolve = false);

    /// <summary>Whether the ante was paid, and the dice can be rolled.</summary>
    public static bool TutorialSuccessfulResolve { get; private set; }

    public static void OpenUI(BoardGameInstance game, CasinoCardTemplate card, Action onClose) =>
        Open<CasinoCardUI>(MORVUISettings.Instance.CasinoCardUITID, game, onClose)?.Offer(card);

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), RefreshOffer);

    protected override void OnDeactivated()
    {
        TutorialSuccessfulResolve = false;
        CoreManagers.FindManager<ITutorialService>()?.AbortTutorial(m_tutorialTID);
        Settle(hasWon: false);
        DenyHomeButton(false);
        base.OnDeactivated();
    }

    private void Offer(CasinoCardTemplate card)
    {
        m_card = card;
        m_round = 0;
        ShowCard("TABLE_WAGER", card);
        m_anteList.Initialize(card.Ante, nameof(CasinoCardUI));
        m_potImage.ApplySprite(card.PotImageTID);
        var stake = MadlibBlock.With("AMT", card.Ante.FirstOrDefault()?.Amount ?? 0);
        m_anteTexts.ForEach(text => text.SetText("TABLE_WAGER_PLAY", stake));
        m_table.Lay(card.CreateDice(Game.GameSession), m_gamblerAnchor);
        m_table.Lay(card.CreateDice(Game.GameSession), m_playerAnchor);
        ShowButtons(ante: true, exit: true);
        TutorialQueue.TryQueue(m_tutorialTID);
    }

    private void ShowButtons(bool ante = false, bool dice = false, bool exit = false)
    {
        var canPay = Game.GameSession.CanSpendAmount(m_card!.Ante);
        m_antePuchaseButton.Owner.IsActive = ante && canPay;
        m_upgradeDisabledButton.Owner.IsActive = ante && !canPay;
        m_diceButton.Owner.IsActive = dice;
        m_exitButton.Owner.IsActive = exit;

        // After the game is decided, this is the only button left.
        m_exitButton.Shortcut = ante ? Key.None : Key.Space;
    }

    /// <summary>Updates the offer, because the player can get the missing currency while the card is open.</summary>
    private void RefreshOffer()
    {
        if (m_antePuchaseButton.Owner.IsActive || m_upgradeDisabledButton.Owner.IsActive)
            ShowButtons(ante: true, exit: true);
    }

    [FromLayout]
    private void OnAnteClicked()
    {
        ShowButtons();
        DenyHomeButton(true);
        PlayerDataManager.Instance.ResolveCasinoCard(Game.CurrentBoardInstance, answer =>
        {
            m_answer = answer;
            if (!IsLive)
            {
                Settle(hasWon: false);
                return;
            }

            TutorialSuccessfulResolve = true;
            ShowButtons(dice: true);
        }, new BoardNetworkErrorHandler(Game.BoardTID, OnAnteClicked));
    }

    [FromLayout]
    private void OnAnteRefused() => NotEnoughCurrencyUI.OpenUI(m_card!.Ante.FirstOrDefault(ante => !Game.GameSession.CanSpendAmount(ante)));

    [FromLayout]
    private void OnDiceClicked() => StartRoutine(PlayRound(m_card!, m_answer!));

    [FromLayout]
    private void OnExitClicked() => UIManager.CloseUI(this);

    private IEnumerator PlayRound(CasinoCardTemplate card, ResolveCasinoCardResponseMessage answer)
    {
        var dice = card.CreateDice(Game.GameSession);
        var theirs = answer.GamblerRolls[m_round];
        var ours = answer.PlayerRolls[m_round];
        ShowButtons();
        var gambler = StartRoutine(m_table.Roll(dice, theirs, m_gamblerAnchor));
        yield return m_table.Roll(dice, ours, m_playerAnchor);
        yield return gambler;

        var lead = ours.Sum() - theirs.Sum();
        var goesOn = lead == 0 && ++m_round < Math.Min(answer.GamblerRolls.Count, answer.PlayerRolls.Count);
        if (lead == 0 && !goesOn)
            Page.SetDescription("TABLE_WAGER_UNDECIDED", MadlibBlock.With("TIE", card.TiePrompt));
        else
            Page.SetDescription(lead > 0 ? card.WinPrompt : lead < 0 ? card.LossPrompt : card.TiePrompt);
        AudioManager.PlaySound(lead > 0 ? "coins" : lead < 0 ? "refused" : "dice-result");
        ShowButtons(dice: goesOn, exit: !goesOn);
        if (goesOn)
            yield break;
        Settle(hasWon: lead > 0);
        DenyHomeButton(false);
        SKUTravel.StartTravel(AccountingHelpers.CASINO_CARD_ANTE, m_anteList.Owner, MORVUISettings.Instance.FloatTextOffset);
    }

    /// <summary>The player can't go home between the ante and the result.</summary>
    private void DenyHomeButton(bool denies)
    {
        if (m_deniesHomeButton == denies)
            return;
        m_deniesHomeButton = denies;
        BoardHUDUI.Current?.DenyHomeButton = denies;
    }

    /// <summary>Applies the result to the player's currencies, after the dice have shown it, or when the screen is closed early.</summary>
    private void Settle(bool hasWon)
    {
        var answer = m_answer;
        m_answer = null;
        if (answer is not null)
            Game.GameSession.UpdateCurrencies(answer.CurrencyMods, queueCurrencyTravel: hasWon, updateExchange: true, "ResolveCasinoCard");
    }
}

internal sealed class PresentCasinoOnScreen(PresentCasinoAction rule) : OnScreen<PresentCasinoAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var waiting = steps.Board.GetCurrentTurnState<PlayCardState>();
        steps.Await(complete => CasinoCardUI.OpenUI(steps.Game, Rule.Card, complete));
        return steps.Await(Skip);

        // If the card was played, the turn has already continued.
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
