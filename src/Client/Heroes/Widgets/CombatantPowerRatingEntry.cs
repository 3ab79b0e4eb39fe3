namespace MORV.Client;

/// <summary>Shows a hero's power as a single number.</summary>
public sealed class CombatantPowerRatingEntry : EntryVisual
{
    [FromLayout] private readonly DescriptorVisual? m_descriptorVisual;
    [FromLayout] private readonly Label m_powerRatingText = null!;

    private IEntryInitData? m_initData;

    public interface IEntryInitData
    {
        int PowerRating { get; }
    }

    /// <summary>Shows the power that the hero would have at that progress, without any items.</summary>
    public void Initialize(CombatantTemplate? template, ProgressionSaveData? progress, StatsComponent.EvaluatorType evaluatorType) =>
        InitializeInternal(template is null ? null : new TempEntryInitData(template, progress, evaluatorType));

    public void Initialize(
        CombatantSaveData? saveData, IReadOnlyList<ItemSaveData>? inventory, StatsComponent.EvaluatorType evaluatorType) =>
        InitializeInternal(saveData is null ? null : new CombatantSaveDataEntryInitData(saveData, inventory, evaluatorType));

    public void Initialize(CombatantInstance? combatant) =>
        InitializeInternal(combatant is null ? null : new CombatantInstanceEntryInitData(combatant));

    public void InitializeInternal(IEntryInitData? initData)
    {
        m_initData = initData;
        Refresh();
    }

    public void Refresh()
    {
        var stat = Session.Loader.LoadAsset<StatTemplate>(Session.CombatSettings.m_powerRatingStatTID);
        m_descriptorVisual?.Initialize(stat);
        m_powerRatingText.SetText(
            stat is null ? null : Session.LocSettings.GetStatTypeText(stat.m_statType)?.Text,
            MadlibBlock.With("AMT", m_initData?.PowerRating ?? -1));
    }

    public override void DefaultClickAction() => throw NotFromDisplayInfo();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_initData = null;
    }

    public sealed record CombatantInstanceEntryInitData(CombatantInstance Combatant) : IEntryInitData
    {
        public int PowerRating => Combatant.PowerRating;
    }

    public sealed record CombatantSaveDataEntryInitData(
        CombatantSaveData SaveData, IReadOnlyList<ItemSaveData>? Inventory, StatsComponent.EvaluatorType EvaluatorType) : IEntryInitData
    {
        public int PowerRating => SaveData.CalculatePowerRating(Session, Inventory, EvaluatorType).Power;
    }

    public sealed record TempEntryInitData(
        CombatantTemplate Template, ProgressionSaveData? Progress, StatsComponent.EvaluatorType EvaluatorType) : IEntryInitData
    {
        public int PowerRating => Rating.Power;

        /// <summary>The part of the power that comes from items.</summary>
        public int ItemPowerRating => Rating.ItemPower;

        private (int Power, int ItemPower) Rating =>
            PowerRatingHelpers.CalculatePowerRating(Session, Template, Progress, EvaluatorType);
    }
}
