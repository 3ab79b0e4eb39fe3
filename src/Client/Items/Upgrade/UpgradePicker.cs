namespace MORV.Client;

/// <summary>Chooses by how many levels an item is raised, names the price, and buys them.</summary>
public sealed class UpgradePicker : Component
{
    private const float COUNT_SECONDS = 0.5f;

    private readonly int m_upgradeFloatTextTID;
    private readonly LevelSlider m_levelSlider = null!;
    private readonly Label m_levelNow = null!, m_levelThen = null!, m_powerNow = null!, m_powerThen = null!;
    private readonly Label m_note = null!;
    private readonly List<SceneObject> m_belowMaxLevel = [];
    private readonly SceneObject m_itemMaxLevelLabel = null!;
    private readonly CurrencyButtonObjects m_upgradeButton = null!;

    private ItemSaveData m_item = new();
    private bool m_upgradeInProgress;

    /// <summary>The item, and what it would become; that is null at the last level.</summary>
    public event Action<ItemSaveData, ItemSaveData?>? Previewed;

    /// <summary>The slider counts the levels to buy, so after a purchase it doesn't propose the same target again.</summary>
    private int LevelDelta => m_levelSlider.Value;

    private IReadOnlyList<CurrencyAmount> Costs =>
        ProgressionHelpers.AccumulateProgressionCosts(m_item.CostTable, m_item.Progress.m_level, LevelDelta)?.AdditionalCosts ?? [];

    public void Initialize(ItemSaveData item)
    {
        m_item = item;
        m_belowMaxLevel.ForEach(part => part.IsActive = !item.IsMaxLevel);
        m_itemMaxLevelLabel.IsActive = item.IsMaxLevel;
        m_levelSlider.Show(1, Math.Max(1, (item.CostTable?.ProgressCount ?? 0) - item.Progress.LevelDisplay), 1);
        m_levelNow.SetNumber(item.Progress.LevelDisplay);
        m_powerNow.SetNumber(item.Power);
        Refresh();
    }

    protected override void OnCreated()
    {
        m_levelSlider.Changed += Refresh;
        m_upgradeButton.Initialize(interactable: OnUpgradeBtnClicked);
    }

    protected override void OnActivated()
    {
        m_upgradeInProgress = false;
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), RefreshUpgradeCost);
    }

    private void Refresh()
    {
        var preview = m_item.RaisedBy(LevelDelta);
        m_levelThen.SetNumber(preview.Progress.LevelDisplay);
        m_powerThen.SetNumber(preview.Power);
        m_note.SetWords(() => OnScreen.Of<IItemDetails>(m_item.Template.m_subType)?.DescribeUpgrade(m_item, LevelDelta));
        RefreshUpgradeCost();
        Previewed?.Invoke(m_item, m_item.IsMaxLevel ? null : preview);
    }

    private void RefreshUpgradeCost() => m_upgradeButton.Initialize(
        "BAG_RAISE_TO", Costs.FirstOrDefault(cost => cost.ID == AccountingHelpers.GOLD_CURRENCY), interactable: true,
        MadlibBlock.With("AMT", m_item.Progress.LevelDisplay + LevelDelta));

    private void OnUpgradeBtnClicked()
    {
        if (!m_upgradeInProgress)
            DoUpgradeItem();
    }

    private void DoUpgradeItem()
    {
        var missing = Costs.FirstOrDefault(cost => !Session.CanSpendAmount(cost));
        m_upgradeInProgress = missing is null;
        if (missing is not null)
        {
            Session.ShowNotEnough(missing);
            return;
        }
        int power = m_item.Power;
        PlayerDataManager.Instance.UpgradeItem(m_item.InventoryID, LevelDelta, _ => StartRoutine(AnimateUpgrade(power)),
            new CancelCallbackNetworkErrorHandler(DoUpgradeItem, () => m_upgradeInProgress = false));
    }

    private IEnumerator AnimateUpgrade(int oldPower)
    {
        AudioManager.PlaySound("upgrade");
        int gain = m_item.Power - oldPower;
        if (gain > 0)
            FloatTextUI.OpenUI(m_upgradeFloatTextTID, m_powerNow.Owner, MadlibBlock.With("AMT", gain));
        yield return Smooth.Over(COUNT_SECONDS, t => m_powerNow.SetNumber((int)float.Lerp(oldPower, m_item.Power, t)));
        m_upgradeInProgress = false;
    }
}
