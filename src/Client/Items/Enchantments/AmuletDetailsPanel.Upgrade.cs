namespace MORV.Client;

// What another level or another enchantment would change, and how the change is shown.
public sealed partial class AmuletDetailsPanel
{
    /// <summary>In place of the power, when it would sink.</summary>
    private readonly Label? m_downgradePower;

    /// <summary>Shown when the upgrade lets the slot take rarer enchantments; of the others one for each rarity, by its priority.</summary>
    private readonly SceneObject? m_slotUpgradeAnchor;
    private readonly List<SceneObject> m_slotUpgradeRarityVisuals = [];

    /// <summary>Says the same in words.</summary>
    private readonly Label? m_substatsText;

    // Seconds.
    private readonly float m_delayBetweenUnlocks = 0.3f, m_delayUpgrades = 0.1f;

    public override void AnimateUpgrade(Action? onComplete) => StartRoutine(AnimateUpgradeCR(onComplete));

    public override void ShowUpgrades(int upgradeByXLevels, bool overrideInit, bool showPreview)
    {
        if (Item is not { } item)
            return;
        base.ShowUpgrades(upgradeByXLevels, overrideInit, showPreview);
        var canUpgrade = !item.IsMaxLevel;
        var preview = new ProgressionSaveData(item.Progress);
        preview.m_level += canUpgrade ? upgradeByXLevels : 0;
        if (showPreview)
            SetUpgradePower(PowerAt(preview));

        m_factionBonusEntry?.Refresh(preview);
        m_classBonusEntry?.Refresh(preview);
        m_elementBonusEntry?.Refresh(preview);
        ShowSlotUpgrade(item.Progress.m_level, preview.m_level);
    }

    /// <summary>Shows the power that it would have with another enchantment.</summary>
    /// <param name="enchantmentTemplate">Null: back to what it has.</param>
    public void PreviewEnchant(InventoryItemTemplate? enchantmentTemplate)
    {
        var power = Item?.Power ?? PowerValue;
        var change = enchantmentTemplate is null ? 0 : PowerOf(enchantmentTemplate) - PowerOf(AmuletDetails.EnchantmentOf(Item));
        SetPowerText(power + change, change > 0, change < 0);

        static int PowerOf(InventoryItemTemplate? enchantment) => enchantment?.GetPowerRating(null, Session) ?? 0;
    }

    /// <summary>Ties the enchantment on before the player's eyes. The amulet must have it already.</summary>
    public void AnimateEnchant(int enchantmentTID, Action? onComplete)
    {
        m_activeEnchantmentSlot?.Initialize(enchantmentTID, null, null);
        m_activeEnchantmentSlot?.AnimateEnchantmentApplied();
        StartRoutine(AnimateEnchantCR(onComplete));
    }

    private void SetPowerText(int value, bool isRaised, bool isLowered)
    {
        SetPower(value);
        SetUpgradePower(value);
        m_downgradePower.SetNumber(value);
        ShowPowerText(isUpgrade: isRaised);
        if (isLowered)
            HidePower();
        m_downgradePower?.Owner.IsActive = isLowered;
    }

    private void ShowSlotUpgrade(int level, int previewLevel)
    {
        var now = Session.GameSettings.GetEnchantmentRarityForAmuletLevel(level);
        var then = Session.GameSettings.GetEnchantmentRarityForAmuletLevel(previewLevel);
        var rarity = now == then ? null : Session.Loader.LoadAsset<RarityDescriptorTemplate>(then);
        if (rarity is not null)
        {
            foreach (var (index, visual) in m_slotUpgradeRarityVisuals.Index())
                visual.IsActive = index == rarity.SortPriority;
            m_substatsText.SetText("BAG_TAKES_RIBBONS", MadlibBlock.With("NAME", rarity.DisplayName!));
        }

        m_substatsText?.Owner.IsActive = rarity is not null;
        m_slotUpgradeAnchor?.IsActive = rarity?.SortPriority < m_slotUpgradeRarityVisuals.Count;
    }

    private IEnumerator AnimateEnchantCR(Action? onComplete)
    {
        yield return Wait.Seconds(m_delayUpgrades);
        m_downgradePower?.Owner.IsActive = false;
        TriggerUpgradeAnimation();
        int power = PowerValue, gain = (Item?.Power ?? power) - power;
        FloatPowerGain(gain);
        ShowPowerText(isUpgrade: false);
        yield return CountUp(t => SetPower((int)(power + t * gain)));
        SetPower(power + gain);
        onComplete?.Invoke();
    }

    /// <summary>Level and power count up, then the bonuses that have grown light up one after another.</summary>
    private IEnumerator AnimateUpgradeCR(Action? onComplete)
    {
        TriggerUpgradeAnimation();
        var gains = FloatGains();
        yield return LerpUpgradeValues(gains.Level, gains.Power, showsPreview: gains.Level > 0);
        if (m_factionBonusEntry is { WillUpgrade: true })
            m_factionBonusEntry.AnimateUpgradeStatChange(m_delayUpgrades);
        foreach (var row in (AmuletBonusEntry?[])[m_factionBonusEntry, m_classBonusEntry, m_elementBonusEntry])
        {
            if (row is not { WillUpgrade: true })
                continue;
            row.AnimateUpgrade();
            yield return Wait.Seconds(m_delayBetweenUnlocks);
        }

        onComplete?.Invoke();
    }
}
