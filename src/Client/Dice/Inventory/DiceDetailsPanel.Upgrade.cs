namespace MORV.Client;

public sealed partial class DiceDetailsPanel
{
    /// <summary>Seconds between the animations of two basic faces.</summary>
    [FromLayout] private readonly float m_staggerStatUpgradeTime = 0.1f;

    /// <summary>What the next levels bring besides higher numbers.</summary>
    [FromLayout] private readonly Label? m_substatsText;

    public override void AnimateUpgrade(Action? onComplete) => StartRoutine(LerpUpgradeValuesCoroutine(onComplete));

    public override void ShowUpgrades(int numLevelsToUpgrade, bool overrideInit, bool showPreview)
    {
        if (Item is not { } die)
            return;
        var canUpgrade = !die.IsMaxLevel;
        var levels = canUpgrade ? numLevelsToUpgrade : 0;
        NumLevelsToUpgrade = levels;
        RecreateFaces();
        EnableUpgradeSection(canUpgrade);
        if (showPreview)
        {
            var preview = new ProgressionSaveData(die.Progress);
            preview.m_level += levels;
            ItemEntry?.UpdateForProgress(preview, isPreview: canUpgrade);
            PreviewTiers(preview);
            SetUpgradePower(PowerAt(preview));
            var faces = CombatDieTypeComponent.GetNumFaces(die.Template, preview, Session);
            m_substatsText?.Owner.IsActive = faces != die.NumFaces;
            m_substatsText.SetText("BAG_GROWS_SIDES", MadlibBlock.With("AMT", faces));
        }

        NumLevelsToUpgrade = 0;
    }

    public void EnableUpgradeSection(bool showUpgradeSection) => m_dieFaceTiers.ForEach(tier => tier.EnableUpgradeSection(showUpgradeSection));

    /// <summary>Counts up level and power while the basic faces light up one after another, the strongest first. Doesn't wait for the counting.</summary>
    public IEnumerator LerpUpgradeValuesCoroutine(Action? onComplete)
    {
        if (SlotEntry?.Instance is { Die: not null } die && GetTypeDescriptor() is { } type)
        {
            var gains = FloatGains();
            List<(DieFaceTierEntry Tier, int Before, int Gain)> tiers =
                [.. TiersOf(type).Zip(m_tierValues).Select(it => (it.First.Tier, it.Second, DisplayNumbers.OfFace(die, it.First.Face) - it.Second))];
            TriggerUpgradeAnimation();
            StartRoutine(LerpUpgradeValues(gains.Level, gains.Power));
            foreach (var (tier, before, gain) in Enumerable.Reverse(tiers))
            {
                yield return Wait.Seconds(m_staggerStatUpgradeTime);
                tier.AnimateUpgrade();
                FloatGain(gain, tier.StrengthText.Owner, "UI_AMOUNT_PLUS");
                StartRoutine(LerpUpgradeValuesCoroutine_Entry(tier, before, gain));
            }
        }

        // The faces are about to be recreated, so their light effects are moved out of them to keep playing.
        var level = Item?.Progress.m_level ?? 0;
        foreach (var face in m_faceEntries)
            face.CheckForUpgradeEffect(level)?.Owner.SetParent(Owner, keepWorld: true);
        onComplete?.Invoke();
    }

    public IEnumerator LerpUpgradeValuesCoroutine_Entry(DieFaceTierEntry tier, int before, int gain)
    {
        yield return CountUp(t => tier.StrengthText.SetNumber((int)(before + t * gain)));
        tier.StrengthText.SetNumber(before + gain);
    }

    /// <summary>Shows what the basic faces will be worth.</summary>
    private void PreviewTiers(ProgressionSaveData preview)
    {
        if (SlotEntry?.Instance is not { Template.m_subType: CombatDieTypeComponent } die || GetTypeDescriptor() is not { } type)
            return;
        foreach (var (tier, face) in TiersOf(type))
        {
            var value = DisplayNumbers.OfFace(die, face, preview);
            tier.UpgradeStrengthText.SetNumber(value);
            tier.UpgradeStrengthText?.Color = Theme.Color(value > DisplayNumbers.OfFace(die, face) ? "heal" : "creamSoft");
        }
    }
}
