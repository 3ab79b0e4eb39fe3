namespace MORV.Client;

/// <summary>The button for one offer. It shows the first way to pay that the player can afford, or otherwise the last one.</summary>
public sealed class SummoningCostVisual : Component
{
    /// <summary>
    /// The highest price that the player has agreed to since they last used scrolls. Unlimited until they use any, because a player without
    /// scrolls has come to pay.
    /// </summary>
    private static int sm_agreedPrice = int.MaxValue;

    [FromLayout] private readonly Label m_caption = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_currencyVisual = null!;

    /// <summary>Shown if the player can pay in the first way, without having to use another one.</summary>
    [FromLayout] private readonly SceneObject m_canBuyNotification = null!;

    /// <summary>One for each offer of a portal.</summary>
    [FromLayout] private readonly List<LocalizationText> m_captions = [];

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private SummoningTemplate? m_template;
    private int m_costRewardsIndex, m_currPityValue;
    private SummoningInfo m_info;
    private Action<SummoningInfo>? m_onButtonClicked;

    static SummoningCostVisual() => AppStatics.OnReset(() => sm_agreedPrice = int.MaxValue);

    /// <summary>Raised after the price has been shown or updated, which also happens whenever a balance changes.</summary>
    public event Action? OnRefreshed;

    private IReadOnlyList<SummoningCosts> CostTypes => m_template?.GetCostRewardsSet(m_costRewardsIndex)?.CostTypes ?? [];

    /// <summary>Hides the button if the portal doesn't have this offer.</summary>
    public void Initialize(SummoningTemplate portal, int costRewardsIndex, int currPityValue, Action<SummoningInfo> onButtonClicked)
    {
        m_template = portal;
        m_costRewardsIndex = costRewardsIndex;
        m_currPityValue = currPityValue;
        m_onButtonClicked = onButtonClicked;
        Owner.IsActive = CostTypes.Count > 0;
        Refresh();
    }

    public void Refresh()
    {
        if (m_template is null)
            return;

        var ways = CostTypes;
        var affordable = ways.ToList().FindIndex(way => way.m_costs.Count > 0 && GrantHelpers.CanCharge(Session, way.m_costs));
        var chosen = affordable >= 0 ? affordable : ways.Count - 1;
        m_info = new(m_template.TID, m_template.PityMeterValueSourceTID, chosen < 0 ? -1 : m_costRewardsIndex, chosen, m_currPityValue);
        m_canBuyNotification.IsActive = ways.Take(chosen + 1).All(way => GrantHelpers.CanCharge(Session, way.m_costs));
        m_caption.SetText(m_captions.ElementAtOrDefault(m_costRewardsIndex));
        m_currencyVisual.Initialize(GetCost());
        OnRefreshed?.Invoke();
    }

    public CurrencyAmount? GetCost() => CostTypes.ElementAtOrDefault(m_info.CostTypeIndex)?.m_costs.FirstOrDefault();

    [FromLayout]
    public void HandleButtonClicked()
    {
        if (GetCost() is not { } cost)
            return;

        if (!Session.CanSpendAmount(cost))
        {
            NotEnoughCurrencyUI.OpenUI(cost, cost.Amount - Session.GetBalance(cost.ID), HandleButtonClicked);
            return;
        }

        var info = m_info;
        var price = m_info.CostTypeIndex == 0 ? 0 : cost.Amount; // the first way to pay is with scrolls
        if (price > sm_agreedPrice)
            AskBeforePaying(() => Summon(info, price));
        else
            Summon(info, price);
    }

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);

    protected override void OnDeactivated() => TieredSpenderVFXNotifier.Deinitialize(m_notifier);

    /// <summary>
    /// Asks the player to confirm the price. This is needed if they have used scrolls until now, because they may have clicked out of
    /// habit. Prices up to one that they have agreed to aren't asked about again until they use scrolls.
    /// </summary>
    private void AskBeforePaying(Action summon)
    {
        var price = GetCost();
        UnlockConfirmationUI.OpenUI(
            price, "SUMMON_TOO_FEW", titleValues: null, "SUMMON_SHALL_PAY",
            MadlibBlock.With("NAME", Session.GetCurrencyTemplate(price?.ID)?.Appearance?.Name), summon, confirmCaption: "SUMMON_PAY");
    }

    /// <param name="price">0 if the player uses scrolls.</param>
    private void Summon(SummoningInfo info, int price)
    {
        sm_agreedPrice = price == 0 ? 0 : Math.Max(sm_agreedPrice, price);
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        m_onButtonClicked?.Invoke(info);
    }
}
