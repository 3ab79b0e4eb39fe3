namespace MORV.Shared;

/// <summary>One fighter's stats with all their modifications, and its health, shields and initiative.</summary>
public sealed class StatsContainer
{
    private readonly CombatSettings m_settings;
    private readonly StatsComponent? m_component;
    private readonly StatMappingTemplate? m_mapping;
    private readonly StatEvaluatorTemplate? m_evaluator;
    private List<StatModification> m_modifications = [];

    // By mapping index; null until needed. Clones share the base values, so replace that array instead of changing it.
    private float[]? m_baseValues;
    private float[]? m_totals;
    private int? m_maxHealth;

    /// <summary>How many levels of earlier boosts couldn't be applied, because the tables end. They are the first to be taken back.</summary>
    private int m_unusedLevels;

    public StatsContainer(
        GameSession session, StatsComponent? component, StatsComponent.EvaluatorType type, ProgressionSaveData? progression = null,
        IReadOnlyList<AddedStatsData>? addedStats = null)
    {
        m_settings = session.CombatSettings;
        m_component = component;
        m_mapping = session.Loader.LoadAsset<StatMappingTemplate>(session.GameSettings.CombatantStatMappingTID);
        m_evaluator = component?.GetStatsEvaluator(session.Loader, type);
        ProgressState = new ProgressionSaveData(progression);
        AddedStats = addedStats ?? [];
    }

    /// <summary>The fighter's level and rank. This is a copy, so level boosts don't change the save data.</summary>
    public ProgressionSaveData ProgressState { get; private set; }

    public IReadOnlyList<StatModification> StatModifications => m_modifications;
    public IReadOnlyList<AddedStatsData> AddedStats { get; }

    public int Health { get; private set; }
    public int Shields { get; private set; }
    public int CurrentInitiative { get; private set; }

    /// <summary>The shields at the start of the fighter's last turn.</summary>
    public int StartingShields { get; private set; }

    public int MaxHealth => m_maxHealth ??= ToMaxHealth(GetStatValue(m_settings.m_maxHealthStatTID));
    public int MaxShields => MaxHealth;
    public bool Immortal => m_component is { m_immortal: true };

    /// <summary>The maximum health without the fighter's own factor, which is what a boss would have as a normal enemy.</summary>
    public int UnadjustedMaxHealth
    {
        get
        {
            var statTID = m_settings.m_maxHealthStatTID;
            var value = StatsHelpers.GetBaseStatValue(null, m_mapping, m_evaluator, statTID, ProgressState);
            return ToMaxHealth(WithAddedStats(statTID, value) + GetTotalModification(statTID, StatModification.SourceAll));
        }
    }

    public float Accuracy => GetStatValue(m_settings.m_accuracyStatTID);
    public float Resistence => GetStatValue(m_settings.m_resistanceStatTID);
    public float Speed => Math.Max(0, GetStatValue(m_settings.m_speedStatTID));
    public float Shielding => GetStatValue(m_settings.m_shieldingStatTID);
    public float Healing => GetStatValue(m_settings.m_healingStatTID);
    public float Counter => GetStatValue(m_settings.m_counterStatTID);

    /// <summary>The totals of all mapped stats, in the order of the mapping.</summary>
    public IEnumerable<KeyValuePair<int, float>> CachedStats =>
        (m_mapping?.StatList ?? []).Select(statTID => KeyValuePair.Create(statTID, GetStatValue(statTID)));

    public float GetStatValue(int statTID)
    {
        var index = m_mapping?.GetIndexForStatTID(statTID) ?? -1;
        return index < 0 ? GetStatValue(statTID, null) : (m_totals ??= SumUp(m_mapping!.m_statTIDs))[index];
    }

    /// <param name="progression">The level and rank to use instead of the fighter's own, for a preview.</param>
    public float GetStatValue(
        int statTID, ProgressionSaveData? progression = null, bool withModification = true, ValueModification? modification = null)
    {
        var value = GetBaseValue(statTID, progression ?? ProgressState);
        if (withModification)
            value += GetTotalModification(statTID, StatModification.SourceAll);
        return ValueModification.ModifyValue(modification, value);
    }

    public float GetTotalModification(int statTID, StatModification.Source sources)
    {
        float total = 0;
        foreach (var modification in m_modifications)
        {
            if (modification.StatTID == statTID && (modification.ModificationSource & sources) != 0)
                total += modification.Modification;
        }
        return total;
    }

    public void AddStatModification(StatModification modification)
    {
        m_modifications.Add(modification);
        OnModified(modification.StatTID);
    }

    public void RemoveStatModification(StatModification modification)
    {
        if (m_modifications.Remove(modification))
            OnModified(modification.StatTID);
    }

    /// <summary>Raises or lowers the level. It stops where the stat tables end, but two boosts that cancel out never change anything.</summary>
    public void BoostLevel(int levels)
    {
        var before = ProgressState.m_level;
        var health = MaxHealth;
        var wanted = before + m_unusedLevels + levels;
        SetLevel(Math.Max(0, wanted));
        while (ProgressState.m_level > before && MaxHealth < health)
            SetLevel(ProgressState.m_level - 1);
        m_unusedLevels = wanted - ProgressState.m_level;
        OnStatsChanged();
    }

    /// <summary>Prepares the fighter for a battle with a fraction of its health. A negative value means full health.</summary>
    public void EvaluateStats(float healthFraction)
    {
        Health = healthFraction < 0 ? MaxHealth : (int)Math.Min(MaxHealth, Math.Ceiling(healthFraction * MaxHealth));
        Shields = 0;
        CurrentInitiative = 0;
    }

    public void AddHealth(int amount) => Health = (int)Math.Clamp((long)Health + amount, Immortal ? int.MinValue : 0, MaxHealth);

    public void AddShields(int amount) => Shields = (int)Math.Clamp((long)Shields + amount, 0, MaxShields);

    public void SaveStartingShields() => StartingShields = Shields;

    public void AddInitiative(int amount) => CurrentInitiative = (int)Math.Clamp((long)CurrentInitiative + amount, 0, int.MaxValue);

    public void AddInitiative(int amount, int clamp)
    {
        if (CurrentInitiative < clamp)
            AddInitiative(Math.Min(amount, clamp - CurrentInitiative));
    }

    /// <summary>Calculates how a hit would be split between health and shields, without applying it.</summary>
    /// <param name="bypass">The fraction of the hit that ignores shields.</param>
    /// <param name="boost">How much more the shields lose: 0.5 means 50% more.</param>
    public (int HealthDamage, int ShieldDamage) CalculateDamage(int amount, float bypass, float boost)
    {
        if (Shields < 1)
            return (CapAtHealth(amount), 0);

        var through = CombatEquations.Round(amount * bypass);
        var rest = Math.Max(0, amount - through);
        var shieldDamage = 0;
        var factor = boost + 1;
        if (rest > 0 && factor > 0)
        {
            shieldDamage = CombatEquations.Round(factor * rest);
            rest = shieldDamage > Shields ? CombatEquations.Round((shieldDamage - Shields) / factor) : 0;
            shieldDamage = Math.Min(shieldDamage, Shields);
        }
        return (rest + through < 1 ? 0 : CapAtHealth(rest + through), shieldDamage);
    }

    public StatsContainer Clone()
    {
        var clone = (StatsContainer)MemberwiseClone();
        clone.ProgressState = new ProgressionSaveData(ProgressState);
        clone.m_modifications = [.. m_modifications];
        clone.m_totals = null;
        return clone;
    }

    private int CapAtHealth(int damage) => Immortal ? damage : Math.Min(damage, Health);

    private int ToMaxHealth(float value) => Math.Max(m_component is null ? 0 : 1, CombatEquations.Round(value));

    private void OnModified(int statTID)
    {
        if (m_totals is not null && m_mapping!.GetIndexForStatTID(statTID) is >= 0 and var index)
            m_totals[index] = m_baseValues![index] + GetTotalModification(statTID, StatModification.SourceAll);
        OnStatsChanged();
    }

    private void SetLevel(int level)
    {
        ProgressState.m_level = level;
        m_baseValues = m_totals = null;
        m_maxHealth = null;
    }

    private void OnStatsChanged()
    {
        m_maxHealth = null;
        if (Health > 0)
            Health = Math.Min(Health, MaxHealth);
    }

    private float[] SumUp(List<int> stats)
    {
        if (m_baseValues is null)
        {
            m_baseValues = new float[stats.Count];
            for (var i = 0; i < stats.Count; i++)
                m_baseValues[i] = GetBaseValue(stats[i], ProgressState);
        }

        var totals = new float[stats.Count];
        for (var i = 0; i < stats.Count; i++)
            totals[i] = m_baseValues[i] + GetTotalModification(stats[i], StatModification.SourceAll);
        return totals;
    }

    private float GetBaseValue(int statTID, ProgressionSaveData progression) =>
        WithAddedStats(statTID, StatsHelpers.GetBaseStatValue(m_component, m_mapping, m_evaluator, statTID, progression));

    private float WithAddedStats(int statTID, float value)
    {
        float factor = 0, increase = 0;
        for (var i = 0; i < AddedStats.Count; i++)
        {
            if (AddedStats[i].StatTID != statTID)
                continue;
            factor += AddedStats[i].MultiplicativeIncrease;
            increase += AddedStats[i].LinearIncrease;
        }
        return value * (1 + factor) + increase;
    }
}
