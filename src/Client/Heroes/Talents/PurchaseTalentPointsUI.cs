namespace MORV.Client;

/// <summary>Sells, for each kind of thread, all that a hero still lacks. The less that is, the less it costs.</summary>
public sealed class PurchaseTalentPointsUI : Component
{
    /// <summary>One for each tier, in their order.</summary>
    private readonly List<TalentPointsOffer> m_offers = [];

    private string? m_inventoryID;

    public static void OpenUI(CombatantSaveData hero)
    {
        var screen = UIManager.OpenTracked<PurchaseTalentPointsUI>(MORVUISettings.Instance.m_purchaseTalentPointsUITID);
        screen?.m_inventoryID = hero.InventoryID;
        screen?.Refresh();
    }

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
    }

    private void Refresh()
    {
        foreach (var (offer, tierTID) in m_offers.Zip(Session.GameSettings.m_talentTierDescriptorTIDs))
            offer.Initialize(Session.Loader.Require<TalentPointTierDescriptor>(tierTID), Session.GetCombatantSaveData(m_inventoryID)!);
    }

    private void OnCloseButtonClicked() => UIManager.CloseUI(this);
}

/// <summary>What a hero lacks of one kind of thread, and the button that buys it.</summary>
public sealed class TalentPointsOffer : Component
{
    private readonly Image m_spool = null!;
    private readonly Label m_name = null!, m_neededText = null!;
    private readonly CurrencyButtonObjects m_buyButton = null!;
    private readonly SceneObject m_claimedLabel = null!;

    private TalentPointTierDescriptor? m_tier;
    private CombatantSaveData? m_combatant;
    private CurrencyAmount? m_cost;

    public void Initialize(TalentPointTierDescriptor tier, CombatantSaveData hero)
    {
        int needed = tier.GetPointsNeeded(Session, hero);
        (m_tier, m_combatant, m_cost, Owner.Name) = (tier, hero, tier.GetPurchaseCost(Session, needed), tier.name);
        m_spool.ApplySprite(tier.UISpriteTID);
        m_name.SetText(tier.DisplayName);
        m_neededText.SetText(needed > 0 ? "LINING_LACKING" : "LINING_ENOUGH", MadlibBlock.With("NUM", needed));
        (m_buyButton.Owner.IsActive, m_claimedLabel.IsActive) = (needed > 0, needed == 0);
        m_buyButton.Initialize("LINING_BUY", m_cost, m_cost is not null && tier.CanPurchaseAllNeeded(Session));
    }

    protected override void OnCreated() => m_buyButton.Initialize(interactable: BuyTalentPointsForTier);

    private void BuyTalentPointsForTier()
    {
        const string endpoint = nameof(PlayerDataManager.BuyTalentPoints);
        if (HeroPurchases.CanPay(m_cost, endpoint))
            PlayerDataManager.Instance.BuyTalentPoints(
                m_combatant!.InventoryID, m_tier!.TID, ShowRewards, new AlwaysReloadNetworkErrorHandler(BuyTalentPointsForTier));
    }

    private static void ShowRewards(InventoryModifyingResponseMessage answer)
    {
        List<DisplayInfo> rewards = [];
        answer.GetDisplayInfos(Session, rewards);
        RewardsUI.OpenUI(rewards)?.SetTitle("LINING_NEW_THREAD");
    }
}
