namespace MORV.Client;

// Previews another level or another enchantment, and animates the change.
public sealed partial class AmuletDetailsPanel
{
    /// <summary>Replaces the power if it would decrease.</summary>
    [FromLayout] private readonly Label? m_downgradePower;

    /// <summary>
    /// Shown if the upgrade lets the slot take rarer enchantments. The list holds one visual for each rarity, in order of priority.
    /// </summary>
    [FromLayout] private readonly SceneObject? m_slotUpgradeAnchor;
    [FromLayout] private readonly List<SceneObject> m_slotUpgradeRarityVisuals = [];

    /// <summary>Says which enchantments the slot would take after the upgrade. Hidden if that doesn't change.</summary>
    [FromLayout] private readonly Label? m_substatsText;

    // In seconds.
    [FromLayout] private readonly float m_delayBetweenUnlocks = 0.3f, m_delayUpgrades = 0.1f;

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
        {
            ItemEntry?.UpdateForProgress(preview, isPreview: canUpgrade);
            SetUpgradePower(PowerAt(preview));
        }

        m_factionBonusEntry?.Refresh(preview);
        m_classBonusEntry?.Refresh(preview);
        m_elementBonusEntry?.Refresh(preview);
        ShowSlotUpgrade(item.Progress.m_level, preview.m_level);
    }

    /// <summary>Previews the amulet's power with another enchantment.</summary>
    /// <param name="enchantmentTemplate">If null, the current power is shown again.</param>
    public void PreviewEnchant(InventoryItemTemplate? enchantmentTemplate)
    {
        var power = Item?.Power ?? PowerValue;
        var change = enchantmentTemplate is null ? 0 : PowerOf(enchantmentTemplate) - PowerOf(AmuletDetails.EnchantmentOf(Item));
        SetPowerText(power + change, change > 0, change < 0);

        static int PowerOf(InventoryItemTemplate? enchantment) => enchantment?.GetPowerRating(null, Session) ?? 0;
    }

    /// <summary>Animates how the enchantment is applied. The amulet's record must contain it already.</summary>
    public void AnimateEnchant(int enchantmentTID, Action? onComplete)
    {
        m_activeEnchantmentSlot?.Initialize(enchantmentTID, null, null);
        m_activeEnchantmentSlot?.AnimateEnchantmentApplied();
        StartRoutine(AnimateEnchantCR(onComplete));
    }

    public void SetPowerText(int value, bool isRaised, bool isLowered)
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

    /// <summary>Counts level and power up, then highlights the increased bonuses one after another.</summary>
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
