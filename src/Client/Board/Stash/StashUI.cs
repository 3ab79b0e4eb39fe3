namespace MORV.Client;

/// <summary>The drawer: six things in a ring. When it is full, a throw of the die picks one; once for free, then for a price.</summary>
public sealed class StashUI : Component
{
    private const int LAPS = 2;
    private const float QUICKEST_STEP = 0.04f, SLOWEST_STEP = 0.2f;

    private readonly Label m_title = null!;
    private readonly Label m_text = null!;
    private readonly Meter m_xpMeter = null!;
    private readonly List<StashOutcome> m_outcomes = [];
    private readonly Image m_die = null!;
    private readonly Button m_rollButton = null!;
    private readonly Button m_paidRollButton = null!;
    private readonly CurrencyBalanceVisual m_price = null!;
    private readonly Button m_back = null!;

    private BoardGameInstance? m_game;
    private Action? m_onClose;

    private BoardInstance Board => m_game!.CurrentBoardInstance;

    private GameSession Session => m_game!.GameSession;

    private int RollCount => Board.CurrentTurn?.StashRewardRollCount ?? 0;

    /// <summary>To be thrown for.</summary>
    public static void OpenToRoll(BoardGameInstance game, Action onClose)
    {
        var outcomes = game.CurrentBoardInstance.CurrentTurn?.StashRewardOutcomes;
        if (Open(game, "TABLE_STASH_RATTLES", "TABLE_STASH_ROLL_TEXT", outcomes, onClose) is not { } screen)
            return;
        screen.m_xpMeter.SetMeter(StashMeter.MaxXP, StashMeter.MaxXP);
        screen.OfferRoll();
    }

    /// <summary>Only to be looked at.</summary>
    public static void OpenToLook(BoardGameInstance game, LocalizationText text, Action? onClose = null) =>
        Open(game, "TABLE_STASH", text, game.SaveData.m_forgeSKUs, onClose)?.ShowButtons(free: false, paid: false, done: true);

    protected override void OnDeactivated()
    {
        (var onClose, m_onClose, m_game) = (m_onClose, null, null);
        onClose?.Invoke();
    }

    private static StashUI? Open(BoardGameInstance game, LocalizationText title, LocalizationText text,
        IReadOnlyList<SKUAmount>? outcomes, Action? onClose)
    {
        if (UIManager.OpenTracked<StashUI>(MORVUISettings.Instance.m_stashUITID) is not { } screen)
        {
            onClose?.Invoke();
            return null;
        }

        (screen.m_game, screen.m_onClose) = (game, onClose);
        screen.m_title.SetText(title);
        screen.m_text.SetText(text);
        screen.m_xpMeter.SetMeter(StashMeter.ShownXP, StashMeter.MaxXP);
        foreach (var (index, outcome) in screen.m_outcomes.Index())
            outcome.Show(game.GameSession, outcomes?.ElementAtOrDefault(index), screen.FaceTID(index),
                game.SaveData.m_sabotagedForgeIndexes.Contains(index));
        screen.m_die.ApplySprite(screen.FaceTID(screen.m_outcomes.Count - 1));
        AudioManager.PlaySound("drawer");
        return screen;
    }

    /// <summary>The picture of the face that picks an outcome.</summary>
    private int FaceTID(int index) => FlatDice.FaceTID(Board.StashRewardDieCollection.Dice[0], index);

    private void OfferRoll()
    {
        var isFree = RollCount < Session.BoardSettings.m_freeStashRollCount;
        var price = Session.BoardSettings.GetCostForStashRollCount(RollCount);
        ShowButtons(isFree, paid: price is not null, done: !isFree);
        if (price is not null)
            m_price.Initialize(price);
    }

    private void ShowButtons(bool free, bool paid, bool done) =>
        (m_rollButton.Owner.IsActive, m_paidRollButton.Owner.IsActive, m_back.Owner.IsActive) = (free, paid, done);

    private void OnRollClicked() => Roll(purchase: false);

    private void OnPaidRollClicked()
    {
        var price = Session.BoardSettings.GetCostForStashRollCount(RollCount);
        if (Session.CanSpendAmount(price))
            Roll(purchase: true);
        else
            Session.ShowNotEnough(price);
    }

    private void OnDoneClicked() => UIManager.CloseUI(this);

    private void Roll(bool purchase)
    {
        ShowButtons(false, false, false);
        PlayerDataManager.Instance.QueueStashRewardRollOutcome(Board, purchase, (index, _) => StartRoutine(RunTo(index)),
            new BoardNetworkErrorHandler(m_game!.BoardTID, () => Roll(purchase)));
    }

    /// <summary>The die turns, and the light runs round the ring with it, ever slower, to what was won.</summary>
    private IEnumerator RunTo(int won)
    {
        Session.HoldBack([Board.CurrentTurn?.StashRewardOutcomes?[won]], AccountingHelpers.STASH_COLLECT);
        AudioManager.PlaySound("dice-bone");
        var steps = LAPS * m_outcomes.Count + won;
        for (var step = 0; step <= steps; step++)
        {
            foreach (var (index, outcome) in m_outcomes.Index())
                outcome.IsLit = index == step % m_outcomes.Count;
            m_die.ApplySprite(FaceTID(step % m_outcomes.Count));
            m_die.Owner.LocalAngles = new(0, 0, (steps - step) * 37);
            yield return Wait.Seconds(float.Lerp(QUICKEST_STEP, SLOWEST_STEP, MathF.Pow((float)step / steps, 3)));
        }

        AudioManager.PlaySound("chest");
        SKUTravel.StartTravel(AccountingHelpers.STASH_COLLECT, m_outcomes[won].Owner, MORVUISettings.Instance.m_floatTextOffset);
        m_text.SetText("TABLE_STASH_WON", MadlibBlock.With("NAME", m_outcomes[won].Caption));
        OfferRoll();
    }
}
