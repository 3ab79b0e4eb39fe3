namespace MORV.Client;

/// <summary>The stash: six rewards in a ring. When it's full, a die selects one of them. The first roll is free, and more can be bought.</summary>
public sealed class StashUI : StashContentsUI
{
    private const int LAPS = 2;

    /// <summary>The distance of the done button from the centre, if the button for another roll is on the other side.</summary>
    private const float ASIDE = 244;

    private const float QUICKEST_STEP = 0.04f, SLOWEST_STEP = 0.24f;

    [FromLayout] private readonly Label m_title = null!;
    [FromLayout] private readonly Label m_text = null!;
    [FromLayout] private readonly StashMeter m_xpMeter = null!;
    [FromLayout] private readonly DiceTablePanel m_diceAnchor = null!;
    [FromLayout] private readonly Button m_rollButton = null!;
    [FromLayout] private readonly Button m_paidRollButton = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_price = null!;
    [FromLayout] private readonly Button m_collectButton = null!;
    [FromLayout] private readonly CoreButton m_back = null!;

    /// <summary>
    /// Active if the free roll was still to be made when the screen opened. The tutorial uses it to begin with the rewards, before the
    /// button appears.
    /// </summary>
    [FromLayout] private readonly SceneObject m_firstThrow = null!;

    /// <summary>How many seconds pass between the appearance of two rewards.</summary>
    [FromLayout] private readonly float m_itemStagger = 0.07f;

    /// <summary>How many seconds the last reward needs to get into place.</summary>
    [FromLayout] private readonly float m_itemDuration = 0.25f;

    /// <summary>How many seconds the meter stays visible after it was filled.</summary>
    [FromLayout] private readonly float m_filledSeconds = 0.8f;

    /// <summary>The indices of the rewards that were won since the screen opened, one for each roll.</summary>
    private readonly List<int> m_won = [];

    private StashMode m_mode;
    private ItemAnimationState m_itemAnimationState;

    /// <summary>The state of the animation in which the rewards appear. Until it is complete, no button works.</summary>
    public enum ItemAnimationState { WaitingToStart, Playing, Complete }

    private event Action<StashUI, ItemAnimationState>? ItemAnimationStateChanged;

    private BoardInstance Board => Game.CurrentBoardInstance;

    private GameSession Session => Game.GameSession;

    private int RollCount => Board.CurrentTurn?.StashRewardRollCount ?? 0;

    private bool IsFree => RollCount < Session.BoardSettings.FreeStashRollCount;

    /// <summary>The price of the next roll, or null if no more can be bought.</summary>
    private CurrencyAmount? Price => Session.BoardSettings.GetCostForStashRollCount(RollCount);

    /// <returns>Null if there is no board, or if the screen can't be opened.</returns>
    public static StashUI? OpenUI(StashMode mode) => GameManager.Session.BoardGame is { } game ? OpenUI(mode, game, null) : null;

    /// <param name="onClose">Also called if the screen can't be opened.</param>
    public static StashUI? OpenUI(StashMode mode, BoardGameInstance game, Action? onClose)
    {
        var screen = Open<StashUI>(MORVUISettings.Instance.StashUITID, game, onClose);
        screen?.Initialize(mode);
        return screen;
    }

    /// <summary>Adds a handler, and calls it at once with the current state.</summary>
    public void RegisterStashItemAnimationStateChangedEvent(Action<StashUI, ItemAnimationState> handler)
    {
        ItemAnimationStateChanged += handler;
        handler(this, m_itemAnimationState);
    }

    public void UnregisterStashItemAnimationStateChangedEvent(Action<StashUI, ItemAnimationState> handler) =>
        ItemAnimationStateChanged -= handler;

    protected override void OnDeactivated()
    {
        ItemAnimationStateChanged = null;
        base.OnDeactivated();
    }

    private void Initialize(StashMode mode)
    {
        m_mode = mode;
        m_won.Clear();
        var isRoll = mode == StashMode.Roll;
        m_title.SetText(isRoll ? "TABLE_STASH_RATTLES" : "TABLE_STASH");
        m_text.SetText(isRoll ? "TABLE_STASH_ROLL_TEXT" : "TABLE_STASH_INFO");

        m_firstThrow.IsActive = isRoll && IsFree;

        // The meter's value was already reset when the stash opened.
        m_xpMeter.ShowsFull = isRoll;

        // Hide the die in the other modes, because it looks as if it could be rolled.
        m_diceAnchor.Owner.IsActive = isRoll;
        if (isRoll)
            m_diceAnchor.Lay(Board.StashRewardDieCollection);
        ShowButtons();
        AudioManager.PlaySound("drawer");
        StartRoutine(ShowItems(isRoll ? Board.CurrentTurn?.StashRewardOutcomes : Game.SaveData.ForgeSKUs));
    }

    private IEnumerator ShowItems(IReadOnlyList<SKUAmount>? outcomes)
    {
        SetItemAnimationState(ItemAnimationState.WaitingToStart);
        foreach (var outcome in Outcomes)
            outcome.Owner.IsActive = false;
        yield return Wait.Until(() => UIManager.Instance.GetUI<StashUI>() != this || !UIManager.Instance.IsInTransition);
        SetItemAnimationState(ItemAnimationState.Playing);
        foreach (var (index, outcome) in Outcomes.Index())
        {
            outcome.Owner.IsActive = true;
            ShowOutcome(index, outcomes);
            yield return Wait.Seconds(m_itemStagger);
        }

        yield return Wait.Seconds(m_itemDuration);
        SetItemAnimationState(ItemAnimationState.Complete);
        switch (m_mode)
        {
            case StashMode.None:
                FillMeter();
                break;
            case StashMode.Roll:
                // The game was closed after a roll, perhaps before the player saw the result.
                if (RollCount > 0)
                    ShowWon(Board.CurrentTurn!.StashRewardIndex);
                OfferRoll();
                break;
            default:
                ShowButtons(collect: m_mode == StashMode.Collect, done: m_mode == StashMode.Landing);
                break;
        }
    }

    private void SetItemAnimationState(ItemAnimationState state)
    {
        m_itemAnimationState = state;
        ItemAnimationStateChanged?.Invoke(this, state);
    }

    /// <summary>Makes the new stash XP fly into the meter. After that, the screen closes by itself.</summary>
    private void FillMeter() => SKUTravel.StartTravel(
        AccountingHelpers.SHOW_STASH_XP, Game.Visual?.Token?.Top, callback: (_, _) => StartRoutine(CloseSoon()));

    /// <summary>Closes the screen after a moment, or as soon as the player presses anything.</summary>
    private IEnumerator CloseSoon()
    {
        var end = Clock.Now + m_filledSeconds;
        yield return Wait.Until(() => Clock.Now >= end || Input.AnyWentDown);
        UIManager.CloseUI(this);
    }

    private void OfferRoll()
    {
        ShowButtons(IsFree, paid: Price is not null, done: !IsFree);
        if (Price is not null)
            m_price.Initialize(Price);
    }

    private void ShowButtons(bool free = false, bool paid = false, bool collect = false, bool done = false)
    {
        m_rollButton.Owner.IsActive = free;
        m_paidRollButton.Owner.IsActive = paid;
        m_collectButton.Owner.IsActive = collect;
        m_back.Owner.IsActive = done;

        // If another roll can be bought, no button is where the first one was. Otherwise a second click there would buy a roll, or close
        // the screen before the player sees the result.
        m_back.Owner.Box!.AnchoredPosition = m_rollButton.Owner.Box!.AnchoredPosition + new Vector2(paid ? ASIDE : 0, 0);

        // If another roll can be bought, there is no primary button, so that pressing a key can't buy one by accident.
        m_back.Style = paid ? "secondary" : "primary";
    }

    [FromLayout]
    private void OnRollClicked() => Roll(purchase: false);

    [FromLayout]
    private void OnPaidRollClicked()
    {
        if (Session.CanSpendAmount(Price))
            Roll(purchase: true);
        else
            NotEnoughCurrencyUI.OpenUI(Price);
    }

    [FromLayout]
    private void OnCollectClicked()
    {
        ShowButtons();
        PlayerDataManager.Instance.CollectStash(Game.BoardTID, answer =>
        {
            var gains = Session.GainsOf(answer, AccountingHelpers.STASH_COLLECT);
            UIManager.CloseUI(this);
            if (gains.Count > 0)
                RewardsUI.OpenUI(gains);
        }, new BoardNetworkErrorHandler(Game.BoardTID, OnCollectClicked));
    }

    [FromLayout]
    private void OnDoneClicked() => UIManager.CloseUI(this);

    private void Roll(bool purchase)
    {
        ShowButtons();
        PlayerDataManager.Instance.QueueStashRewardRollOutcome(Board, purchase, answer => StartRoutine(RunTo(answer)),
            new BoardNetworkErrorHandler(Game.BoardTID, () => Roll(purchase)));
    }

    /// <summary>Rolls the die, while a light runs around the ring, slower and slower, until it stops at the reward.</summary>
    private IEnumerator RunTo(OutcomeTableRollResponseMessage answer)
    {
        var won = answer.OutcomeIndex;
        Session.HoldBack(answer, AccountingHelpers.STASH_COLLECT);
        StartRoutine(m_diceAnchor.Roll(Board.StashRewardDieCollection, answer.DieRolls));
        var steps = LAPS * Outcomes.Count + won;
        var next = Clock.Now;
        for (var step = 0; step <= steps; step++)
        {
            foreach (var (index, outcome) in Outcomes.Index())
                outcome.IsLit = index == step % Outcomes.Count || m_won.Contains(index);

            // At a low frame rate some steps are skipped. Otherwise the light would still be running long after the die has stopped.
            next += float.Lerp(QUICKEST_STEP, SLOWEST_STEP, MathF.Pow((float)step / steps, 3));
            if (Clock.Now < next)
                yield return Wait.Until(() => Clock.Now >= next);
        }

        AudioManager.PlaySound("chest");
        SKUTravel.StartTravel(AccountingHelpers.STASH_COLLECT, Outcomes[won].Owner, MORVUISettings.Instance.FloatTextOffset);
        ShowWon(won);
        OfferRoll();
        RewardsHelper.ShowStored(answer);
    }

    private void ShowWon(int index)
    {
        m_won.Add(index);
        Outcomes[index].IsLit = true;

        // After the second roll, the player knows that they can buy more. After a restart, only the last result is known.
        var text = m_won.Count < RollCount ? "TABLE_STASH_WON_AND_EARLIER"
            : Price is not null && RollCount == 1 ? "TABLE_STASH_WON_AND_MORE"
            : "TABLE_STASH_WON";
        m_text.SetText(text, MadlibBlock.WithWords("NAME", NameWon));
    }

    /// <summary>Returns a list of all rewards that were won. The amounts of the same reward are added up.</summary>
    private string NameWon() => string.Join(", ", m_won.Select(index => Outcomes[index]).GroupBy(static outcome => outcome.Caption.Text)
        .Select(static same => RewardsHelper.NameWithAmount(same.Key, same.Sum(static outcome => outcome.Amount))));
}
