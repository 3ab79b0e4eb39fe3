namespace MORV.Shared;

/// <summary>An effect that stays on a fighter for several turns or charges, as defined in <c>content/augments</c>.</summary>
[CreateETLObjectType("augment")]
public sealed class AugmentTemplate : TemplateObject, IHasAppearance, ICreatesDisplayInfo
{
    /// <summary>When an augment counts down during its holder's turn.</summary>
    public enum EvaluationTime { TurnEnd, TurnStart }

    /// <summary>What happens when a fighter gets an augment that it already has. Only Stack keeps both.</summary>
    public enum StackRuleType { Overwrite, Stack, ChangeDurationMin, ChangeDurationMax }

    private readonly AppearanceComponent? m_appearance;
    [TemplateIDField] private readonly List<int> m_descriptorTIDs = [];
    private readonly bool m_beneficial = true;
    [EnumFlag] private readonly DamageSourceTypeFlags m_dischargeOnDamgeFrom;
    [EnumFlag] private readonly DamageSourceTypeFlags m_dischargeOnBlockedDeathFrom;
    private readonly bool m_dischargeOnCounter;
    [TemplateIDField] private readonly List<int> m_dischargeOnAugmentAppliedDescriptors = [];
    private readonly bool m_expireOnTargetDeath = true;
    private readonly bool m_expireOnCasterDeath;
    private readonly EvaluationTime m_evalTime;
    private readonly StackRuleType m_stackRule;
    private readonly AugmentActionList m_augmentActions = [];

    public AppearanceComponent? Appearance => m_appearance;

    /// <summary>The types of the augment. They must include its own id, otherwise the AI can't recognize that a fighter already has it.</summary>
    public IReadOnlyList<int> Descriptors => m_descriptorTIDs;

    public bool Beneficial => m_beneficial;
    public DamageSourceTypeFlags DischargeOnDamgeFrom => m_dischargeOnDamgeFrom;
    public DamageSourceTypeFlags DischargeOnBlockedDeathFrom => m_dischargeOnBlockedDeathFrom;
    public bool DischargeOnCounter => m_dischargeOnCounter;
    public IReadOnlyList<int> DischargeOnAugmentAppliedDescriptors => m_dischargeOnAugmentAppliedDescriptors;
    public bool ExpireOnTargetDeath => m_expireOnTargetDeath;
    public bool ExpireOnCasterDeath => m_expireOnCasterDeath;
    public EvaluationTime EvalTime => m_evalTime;
    public StackRuleType StackRule => m_stackRule;
    public AugmentActionList AugmentActions => m_augmentActions;
    public string DebugName => string.IsNullOrEmpty(name) ? $"{TID}" : $"{name}_{TID}";

    public bool HasDescriptor(int descriptorTID) => m_descriptorTIDs.Contains(descriptorTID);

    /// <summary>Whether the remaining number refers to hits or blocks instead of turns.</summary>
    public bool IsChargeBased() => m_dischargeOnDamgeFrom != DamageSourceTypeFlags.None
        || m_dischargeOnBlockedDeathFrom != DamageSourceTypeFlags.None || m_dischargeOnAugmentAppliedDescriptors.Count > 0;

    public bool HasDamageReceivedPostSkillActions() => m_augmentActions.Has(AugmentMoment.PostSkill);

    public bool HasOnDamageOrDeathActions() => m_augmentActions.Has(AugmentMoment.DamageOrDeath);

    public bool HasOnDamageReceivedActions(DamageSourceType source) =>
        source == DamageSourceType.Combatant && m_augmentActions.Has(AugmentMoment.DamageReceived);

    /// <summary>Returns the values for the augment's description. With an instance, this includes its current effect on the holder.</summary>
    public Dictionary<string, object> GetArgDict(GameSession session, ProgressionSaveData? progress = null,
        AugmentInstance? instance = null)
    {
        Dictionary<string, object> args = [];
        foreach (var group in m_augmentActions)
            group.GenerateArgDict(session, progress, args, instance);
        return args;
    }

    public MORVDisplayInfo CreateDisplayInfo(int amount, BalanceDisplayType balanceDisplay) =>
        CreateDisplayInfo(amount, amount, balanceDisplay);

    public MORVDisplayInfo CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay)
    {
        var info = new AppearanceDisplayInfo(this, m_appearance);
        if (minAmount == maxAmount)
            info.SetAmount(minAmount);
        else
            info.SetMinMax(minAmount, maxAmount);

        if (balanceDisplay != BalanceDisplayType.Default)
            info.BalanceDisplay = balanceDisplay;
        else if (minAmount == -1 && maxAmount == -1)
            info.BalanceDisplay = BalanceDisplayType.Off;
        return info;
    }

    public override void Check(ContentReport report)
    {
        if (m_appearance == null)
            report.Error(this, nameof(m_appearance), "an effect is shown on its holder, so it needs a name and an icon");
    }
}

/// <summary>The name and icon of an augment, and the description that is used while it is active.</summary>
public sealed class AugmentAppearance : AppearanceComponent
{
    private readonly LocalizationText? m_activeDesc;

    public LocalizationText? ActiveDesc => m_activeDesc;
}
