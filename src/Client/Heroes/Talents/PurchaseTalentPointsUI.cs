namespace MORV.Client;

/// <summary>The dialog that sells, for each tier, all the talent points that a hero still needs. The fewer are missing, the less they cost.</summary>
public sealed class PurchaseTalentPointsUI : Component
{
    // One for each tier, in the order of the tiers.
    [FromLayout] private readonly List<Image> m_tierIcons = [];
    [FromLayout] private readonly List<Label> m_tierNames = [], m_tierPointsNeededTexts = [];
    [FromLayout] private readonly List<CurrencyButtonObjects> m_buyButtonObjects = [];
    [FromLayout] private readonly List<SceneObject> m_claimedLabels = [];

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private CombatantSaveData? m_combatantData;
    private List<TalentPointTierDescriptor> m_tiers = [];

    /// <summary>The price for each tier. Null if the tier isn't for sale.</summary>
    private List<CurrencyAmount?> m_neededTalentPointsPurchaseCosts = [];

    public static PurchaseTalentPointsUI? OpenUI(CombatantSaveData hero)
    {
        var screen = GameManager.ShuttingDown
            ? null
            : UIManager.OpenTracked<PurchaseTalentPointsUI>(MORVUISettings.Instance.PurchaseTalentPointsUITID);
        screen?.Initialize(hero);
        return screen;
    }

    public void Initialize(CombatantSaveData hero)
    {
        m_combatantData = hero;
        m_tiers = [.. Session.GameSettings.TalentTierDescriptorTIDs.Select(Session.Loader.Require<TalentPointTierDescriptor>)];
        foreach (var (tier, (icon, name)) in m_tiers.Zip(m_tierIcons.Zip(m_tierNames)))
        {
            icon.ApplySprite(tier.UISpriteTID);
            name.SetText(tier.DisplayName);
        }
        Refresh();
    }

    public void Refresh()
    {
        if (m_combatantData is not { } hero)
            return;

        List<int> needed = [.. m_tiers.Select(tier => tier.GetPointsNeeded(Session, hero))];
        m_neededTalentPointsPurchaseCosts = [.. m_tiers.Zip(needed, (tier, points) => tier.GetPurchaseCost(Session, points))];
        for (var i = 0; i < Math.Min(m_tiers.Count, m_buyButtonObjects.Count); i++)
        {
            m_tierPointsNeededTexts[i].SetText(needed[i] > 0 ? "LINING_LACKING" : "LINING_ENOUGH", MadlibBlock.With("NUM", needed[i]));
            m_buyButtonObjects[i].Owner.IsActive = needed[i] > 0;
            m_claimedLabels[i].IsActive = needed[i] < 1;
            var cost = m_neededTalentPointsPurchaseCosts[i];
            m_buyButtonObjects[i].Initialize("LINING_BUY", cost, cost is not null && m_tiers[i].CanPurchaseAllNeeded(Session));
        }
    }

    public void OnBuyTier1TalentPointsButtonClicked() => BuyTalentPointsForTier(0);

    public void OnBuyTier2TalentPointsButtonClicked() => BuyTalentPointsForTier(1);

    public void OnBuyTier3TalentPointsButtonClicked() => BuyTalentPointsForTier(2);

    [FromLayout]
    public void OnCloseButtonClicked() => UIManager.CloseUI(this);

    public void BuyTalentPointsForTier(int index)
    {
        if (m_combatantData is not { } hero || m_tiers.ElementAtOrDefault(index) is not { } tier || !tier.CanPurchaseAllNeeded(Session)
            || m_neededTalentPointsPurchaseCosts[index] is not { } cost)
            return;

        if (!HeroPurchases.CanImprove(hero, nameof(PlayerDataManager.BuyTalentPoints)))
            return;
        if (!Session.CanSpendAmount(cost.ID, cost.Amount))
        {
            NotEnoughCurrencyUI.OpenUI(cost);
            return;
        }
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        PlayerDataManager.Instance.BuyTalentPoints(
            hero.InventoryID, tier.TID, answer => ShowRewards(hero.InventoryID, answer),
            new AlwaysReloadNetworkErrorHandler(() => BuyTalentPointsForTier(index)));
    }

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        Action[] clicked = [OnBuyTier1TalentPointsButtonClicked, OnBuyTier2TalentPointsButtonClicked, OnBuyTier3TalentPointsButtonClicked];
        foreach (var (button, onClicked) in m_buyButtonObjects.Zip(clicked))
            button.Initialize(interactable: onClicked);
    }

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), OnCombatantCacheUpdated);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
    }

    protected override void OnDeactivated()
    {
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
        m_combatantData = null;
    }

    private void OnCombatantCacheUpdated()
    {
        m_combatantData = Session.GetCombatantSaveData(m_combatantData?.InventoryID) ?? m_combatantData;
        Refresh();
    }

    /// <summary>Shows what was bought. Points of the first tier are shared by all heroes; those of the others are shown with their hero.</summary>
    private void ShowRewards(string heroID, InventoryModifyingResponseMessage answer)
    {
        Refresh();
        if (DungeonHelpers.DisplayTalentRewards([heroID], answer.GetRewards(), answer.CombatantMods?.TalentModifications, onRewardsClosed: null))
            UIManager.Instance.GetUI<RewardsUI>()?.SetTitle("LINING_NEW_THREAD");
    }
}
