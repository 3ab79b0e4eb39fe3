namespace MORV.Client;

/// <summary>The drawer: six things in a ring. When it is full, a throw of the die picks one; once for free, then for a price.</summary>
public sealed class StashUI : StashContentsUI
{
    /// <summary>Among the preferences; 1: somebody has read here what the drawer is.</summary>
    public const string EXPLAINED_KEY = "DrawerExplained";

    private const int LAPS = 2;

    /// <summary>From the middle to the button that ends it, with that for another throw as far on the other side.</summary>
    private const float ASIDE = 244;

    private const float QUICKEST_STEP = 0.04f, SLOWEST_STEP = 0.2f;

    private readonly Label m_title = null!;
    private readonly Label m_text = null!;
    private readonly StashMeter m_xpMeter = null!;
    private readonly DiceTablePanel m_diceAnchor = null!;
    private readonly Button m_rollButton = null!;
    private readonly Button m_paidRollButton = null!;
    private readonly CurrencyBalanceVisual m_price = null!;
    private readonly Button m_collectButton = null!;
    private readonly CoreButton m_back = null!;

    /// <summary>There while the free throw is still to come: its lesson begins with the things, and not only with the button.</summary>
    private readonly SceneObject m_firstThrow = null!;

    /// <summary>Seconds from one thing to the next, and until the last one stands.</summary>
    private readonly float m_itemStagger = 0.07f, m_itemDuration = 0.25f;

    /// <summary>How long the meter is seen full of what has just arrived.</summary>
    private readonly float m_filledSeconds = 0.8f;

    /// <summary>Which of the six were won while it is open, one for each throw.</summary>
    private readonly List<int> m_won = [];

    private StashMode m_mode;
    private ItemAnimationState m_itemAnimationState;

    /// <summary>The things appear one after another. Until then no button acts.</summary>
    public enum ItemAnimationState { WaitingToStart, Playing, Complete }

    private event Action<StashUI, ItemAnimationState>? ItemAnimationStateChanged;

    private BoardInstance Board => Game.CurrentBoardInstance;

    private GameSession Session => Game.GameSession;

    private int RollCount => Board.CurrentTurn?.StashRewardRollCount ?? 0;

    private bool IsFree => RollCount < Session.BoardSettings.m_freeStashRollCount;

    /// <summary>Of the next throw. Null: there is none to buy.</summary>
    private CurrencyAmount? Price => Session.BoardSettings.GetCostForStashRollCount(RollCount);

    /// <returns>Null: it doesn't open, or there is no board.</returns>
    public static StashUI? OpenUI(StashMode mode) => GameManager.Session.BoardGame is { } game ? OpenUI(mode, game, null) : null;

    /// <param name="onClose">Also called when it doesn't open.</param>
    public static StashUI? OpenUI(StashMode mode, BoardGameInstance game, Action? onClose)
    {
        var screen = Open<StashUI>(MORVUISettings.Instance.m_stashUITID, game, onClose);
        screen?.Initialize(mode);
        return screen;
    }

    /// <summary>The handler is told of the present state at once.</summary>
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
        m_text.SetText(isRoll ? "TABLE_STASH_ROLL_TEXT" : mode == StashMode.None ? "TABLE_STASH_NOT_FULL" : "TABLE_STASH_INFO");

        m_firstThrow.IsActive = isRoll && IsFree;

        // Whoever opens it has emptied the meter already.
        m_xpMeter.ShowsFull = isRoll;

        // A die that turns there asks to be thrown.
        m_diceAnchor.Owner.IsActive = isRoll;
        if (isRoll)
            m_diceAnchor.Lay(Board.StashRewardDieCollection);
        ShowButtons();
        AudioManager.PlaySound("drawer");
        StartRoutine(ShowItems(isRoll ? Board.CurrentTurn?.StashRewardOutcomes : Game.SaveData.m_forgeSKUs));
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
                // A lesson about the button may be on its way. It would miss a press, and wait for the next drawer.
                yield return Wait.Until(static () => CoreManagers.FindManager<ITutorialService>() is not { IsStartingTutorial: true });

                // The game was left after a throw, and nobody has seen yet what it brought.
                if (RollCount > 0)
                {
                    var won = Board.CurrentTurn!.StashRewardIndex;
                    yield return m_diceAnchor.Roll(Board.StashRewardDieCollection, [won]);
                    ShowWon(won);
                }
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

    /// <summary>What the last fight rattled loose flies into the meter; then the drawer shuts by itself.</summary>
    private void FillMeter() => SKUTravel.StartTravel(
        AccountingHelpers.SHOW_STASH_XP, Game.Visual?.Token?.Top, callback: (_, _) => OnFilled());

    /// <summary>The first time somebody has to read what the drawer is, and takes as long as they like.</summary>
    private void OnFilled()
    {
        if (Preferences.GetInt(EXPLAINED_KEY) != 0)
        {
            StartRoutine(CloseSoon());
            return;
        }

        Preferences.SetInt(EXPLAINED_KEY, 1);
        ShowButtons(done: true);
    }

    /// <summary>Whoever has seen enough presses anything.</summary>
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
        (m_rollButton.Owner.IsActive, m_paidRollButton.Owner.IsActive) = (free, paid);
        (m_collectButton.Owner.IsActive, m_back.Owner.IsActive) = (collect, done);

        // Who clicks on where the die was thrown neither buys another throw nor leaves before they have seen what they won.
        m_back.Owner.Box!.AnchoredPosition = m_rollButton.Owner.Box!.AnchoredPosition + new Vector2(paid ? ASIDE : 0, 0);

        // A key that ends it mustn't cost the player another throw.
        m_back.Style = paid ? "secondary" : "primary";
    }

    private void OnRollClicked() => Roll(purchase: false);

    private void OnPaidRollClicked()
    {
        if (Session.CanSpendAmount(Price))
            Roll(purchase: true);
        else
            Session.ShowNotEnough(Price);
    }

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

    private void OnDoneClicked() => UIManager.CloseUI(this);

    private void Roll(bool purchase)
    {
        ShowButtons();
        PlayerDataManager.Instance.QueueStashRewardRollOutcome(Board, purchase, answer => StartRoutine(RunTo(answer)),
            new BoardNetworkErrorHandler(Game.BoardTID, () => Roll(purchase)));
    }

    /// <summary>The die falls, and the light runs round the ring, ever slower, to what was won.</summary>
    private IEnumerator RunTo(OutcomeTableRollResponseMessage answer)
    {
        var won = answer.OutcomeIndex;
        Session.HoldBack([Board.CurrentTurn?.StashRewardOutcomes?[won]], AccountingHelpers.STASH_COLLECT);
        StartRoutine(m_diceAnchor.Roll(Board.StashRewardDieCollection, answer.DieRolls));
        var steps = LAPS * Outcomes.Count + won;
        var next = Clock.Now;
        for (var step = 0; step <= steps; step++)
        {
            foreach (var (index, outcome) in Outcomes.Index())
                outcome.IsLit = index == step % Outcomes.Count || m_won.Contains(index);

            // Where frames are slow some steps go by unseen, or the light would run on long after the die lies still.
            next += float.Lerp(QUICKEST_STEP, SLOWEST_STEP, MathF.Pow((float)step / steps, 3));
            if (Clock.Now < next)
                yield return Wait.Until(() => Clock.Now >= next);
        }

        AudioManager.PlaySound("chest");
        SKUTravel.StartTravel(AccountingHelpers.STASH_COLLECT, Outcomes[won].Owner, MORVUISettings.Instance.m_floatTextOffset);
        ShowWon(won);
        OfferRoll();
        RewardsHelper.ShowStored(answer);
    }

    private void ShowWon(int index)
    {
        m_won.Add(index);
        Outcomes[index].IsLit = true;

        // Whoever has thrown again knows that they can. After a restart only the last throw can still be named.
        var text = m_won.Count < RollCount ? "TABLE_STASH_WON_AND_EARLIER"
            : Price is not null && RollCount == 1 ? "TABLE_STASH_WON_AND_MORE"
            : "TABLE_STASH_WON";
        m_text.SetText(text, MadlibBlock.WithWords("NAME", NameWon));
    }

    /// <summary>All that was won, each thing once with its whole amount.</summary>
    private string NameWon() => string.Join(", ", m_won.Select(index => Outcomes[index]).GroupBy(static outcome => outcome.Caption.Text)
        .Select(static same => RewardsHelper.NameWithAmount(same.Key, same.Sum(static outcome => outcome.Amount))));
}
