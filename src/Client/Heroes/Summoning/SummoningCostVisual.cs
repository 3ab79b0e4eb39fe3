namespace MORV.Client;

/// <summary>The button of one offer. It shows the first way to pay that the player can afford, else the last.</summary>
public sealed class SummoningCostVisual : Component
{
    private readonly Label m_caption = null!;
    private readonly CurrencyBalanceVisual m_currencyVisual = null!;

    /// <summary>One for each offer of a portal.</summary>
    private readonly List<LocalizationText> m_captions = [];

    private SummoningTemplate? m_template;
    private SummoningInfo m_info;
    private Action<SummoningInfo>? m_onButtonClicked;

    /// <summary>The player can pay in the offer's first way.</summary>
    public bool IsPaidWithLetters => m_info.CostTypeIndex == 0 && Verdict(0) == PlayerDataResponseStatus.None;

    private IReadOnlyList<CurrencyAmount> Costs =>
        m_template!.GetCostRewardsSet(m_info.CostRewardIndex)?.GetCosts(m_info.CostTypeIndex) ?? [];

    /// <summary>To be called again whenever a balance changes. An offer that the portal lacks hides the button.</summary>
    public void Initialize(SummoningTemplate portal, int costRewardsIndex, Action<SummoningInfo> onButtonClicked)
    {
        int pityTID = portal.PityMeterValueSourceTID, ways = portal.GetCostRewardsSet(costRewardsIndex)?.CostTypes.Count ?? 0;
        (m_template, m_onButtonClicked) = (portal, onButtonClicked);
        m_info = new(portal.TID, pityTID, costRewardsIndex, ways - 1, Session.GetPityValue(pityTID));
        m_info = m_info with
        {
            CostTypeIndex = Enumerable.Range(0, ways).FirstOrDefault(way => Verdict(way) == PlayerDataResponseStatus.None, ways - 1),
        };

        Owner.IsActive = ways > 0;
        m_caption.SetText(m_captions.ElementAtOrDefault(costRewardsIndex));
        m_currencyVisual.Initialize(GetCost());
    }

    public CurrencyAmount? GetCost() => Costs.FirstOrDefault();

    private PlayerDataResponseStatus Verdict(int way) => m_template!.CanSummon(Session, m_info.CostRewardIndex, way);

    private void HandleButtonClicked()
    {
        var verdict = Verdict(m_info.CostTypeIndex);
        if (verdict == PlayerDataResponseStatus.CantAfford && Costs.FirstOrDefault(cost => !Session.CanSpendAmount(cost)) is { } lacking)
        {
            int missing = lacking.Amount - Session.GetBalance(lacking.ID);
            NotEnoughCurrencyUI.OpenUI(Session.GetCurrencyTemplate(lacking.ID)!, missing, HandleButtonClicked);
        }
        else if (HeroPurchases.Passes(verdict, Costs, nameof(PlayerDataManager.PerformSummoning)))
        {
            m_onButtonClicked?.Invoke(m_info);
        }
    }
}
