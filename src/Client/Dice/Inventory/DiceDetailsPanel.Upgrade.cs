namespace MORV.Client;

public sealed partial class DiceDetailsPanel
{
    /// <summary>Seconds between two tiers.</summary>
    private readonly float m_staggerStatUpgradeTime = 0.1f;

    /// <summary>Level and power count up while the tiers light up one after another, from the strongest face to the weakest.</summary>
    private IEnumerator LerpUpgradeValuesCoroutine(Action? onComplete)
    {
        if (Item is { } die && CombatDieTypeComponent.GetDieType(die.Template, Session) is not null)
        {
            var gains = FloatGains();
            List<(int Before, int Gain)> tiers = [.. DiceDetails.FaceTypesOf(die.Template).Where(type => type.IsCounted).Zip(m_tierValues)
                .Select(tier => (tier.Second, DiceDetails.ValueOf(die, tier.First) - tier.Second))];
            TriggerUpgradeAnimation();
            StartRoutine(LerpUpgradeValues(gains.Level, gains.Power));
            for (int index = tiers.Count - 1; index >= 0; index--)
            {
                if (m_dieFaceTiers.ElementAtOrDefault(index) is not { } tier)
                    continue;
                yield return Wait.Seconds(m_staggerStatUpgradeTime);
                tier.AnimateUpgrade();
                FloatGain(tiers[index].Gain, tier.StrengthText.Owner);
                StartRoutine(LerpUpgradeValuesCoroutine_Entry(tier, tiers[index].Before, tiers[index].Gain));
            }
        }

        // The faces are about to be laid out anew: their light stays where it is.
        int level = Item?.Progress.m_level ?? 0;
        foreach (var face in m_faceGroups.SelectMany(group => group.GetEntryList<DiceFaceEntry>()))
            face.CheckForUpgradeEffect(level)?.Owner.SetParent(Owner, keepWorld: true);
        onComplete?.Invoke();
    }

    private IEnumerator LerpUpgradeValuesCoroutine_Entry(DieFaceTierEntry tier, int before, int gain)
    {
        yield return CountUp(t => tier.StrengthText.SetNumber((int)(before + t * gain)));
        tier.StrengthText.SetNumber(before + gain);
    }
}

/// <summary>One kind of face: its worth now and after the upgrade, or what it does.</summary>
public sealed class DieFaceTierEntry : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_faceName = null!, m_strengthText = null!, m_upgradeStrengthText = null!, m_effectText = null!;
    private readonly SceneObject m_upgradeAnchor = null!;
    private readonly Animator? m_animator;

    public Label StrengthText => m_strengthText;

    public void Show(DieFaceDescriptor? face, ItemSaveData die, ItemSaveData? preview)
    {
        Owner.IsActive = face is not null;
        if (face is null)
            return;

        int now = DiceDetails.ValueOf(die, face), then = DiceDetails.ValueOf(preview ?? die, face);
        m_icon.ApplySprite(face.UISpriteTID);
        m_faceName.SetText(face.DisplayName);
        m_effectText.SetText(face.IsCounted ? null : face.Description);
        m_strengthText.Owner.IsActive = face.IsCounted;
        m_strengthText.SetNumber(now);
        m_upgradeStrengthText.SetNumber(then);
        EnableUpgradeSection(face.IsCounted && then > now);
    }

    public void EnableUpgradeSection(bool show) => m_upgradeAnchor.IsActive = show;

    public void AnimateUpgrade()
    {
        EnableUpgradeSection(false);
        UIUtils.SetTrigger(m_animator, "tUpgrade");
    }
}
