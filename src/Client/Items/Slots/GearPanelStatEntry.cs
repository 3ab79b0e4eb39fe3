using static MORV.Shared.StatTemplate.StatVariableType;

namespace MORV.Client;

/// <summary>Shows one of a hero's stats: its base value, what all items add, and how the considered swap would change it.</summary>
public sealed class GearPanelStatEntry : EntryVisual, IForgetsData
{
    // The smallest change that is worth showing.
    private const float INT_STAT_EPSILON = 1, OTHER_STAT_EPSILON = 0.01f;

    /// <summary>The stat that is shown if the data names none.</summary>
    [FromLayout, TemplateIDField] private readonly int m_statTID;

    [FromLayout] private readonly DescriptorVisual? m_statDescriptorVisual;
    [FromLayout] private readonly Label m_baseText = null!, m_addedByGearText = null!;
    [FromLayout] private readonly Label m_positiveDeltaComparisonText = null!, m_negativeDeltaComparisonText = null!;
    [FromLayout] private readonly SceneObject m_compareUpAnchor = null!, m_compareDownAnchor = null!;

    /// <summary>The values of a row. They outlive the row, which a long list reuses.</summary>
    public sealed class EntryInitData : IStatRowData
    {
        private StatTemplate? m_cachedStatTemplate;
        private bool m_statTemplateCached;
        private float m_comparisonEpsilon;

        public EntryInitData(int statTID, StatsContainer? statContainer)
        {
            StatTID = statTID;
            StatContainer = statContainer;
            RecalculateDisplayValues();
        }

        public int StatTID { get; set; }

        public StatsContainer? StatContainer { get; private set; }

        /// <summary>The value without items.</summary>
        public float BaseValue { get; private set; }

        public float AddedByGearValue { get; private set; }

        /// <summary>The value including items.</summary>
        public float Value { get; private set; }

        /// <summary>How much the swap would change the value.</summary>
        public float ComparisonDelta { get; private set; }

        public bool ShowComparisonDelta => Math.Abs(ComparisonDelta) >= m_comparisonEpsilon;

        public StatTemplate? Stat
        {
            get
            {
                if (!m_statTemplateCached)
                {
                    m_cachedStatTemplate = Session.Loader.LoadAsset<StatTemplate>(StatTID);
                    m_statTemplateCached = true;
                }
                return m_cachedStatTemplate;
            }
        }

        public void RecalculateDisplayValues()
        {
            if (StatContainer is not { } stats || StatTID == tid.NULL)
                return;
            AddedByGearValue = stats.GetTotalModification(StatTID, StatModification.SourceAllItems);
            Value = stats.GetStatValue(StatTID);
            BaseValue = Value - AddedByGearValue;
        }

        [PublicAPI]
        public void Clear()
        {
            m_cachedStatTemplate = null;
            m_statTemplateCached = false;
            StatTID = tid.NULL;
            StatContainer = null;
            BaseValue = 0;
            AddedByGearValue = 0;
            Value = 0;
        }

        public void AddToDelta(float amount) => ComparisonDelta += amount;

        public void SubtractFromDelta(float amount) => ComparisonDelta -= amount;

        public void SetEpsilon(float value) => m_comparisonEpsilon = Math.Max(0, value);

        public void ResetComparison()
        {
            m_comparisonEpsilon = 0;
            ComparisonDelta = 0;
        }
    }

    public EntryInitData? InitData { get; private set; }

    private StatTemplate.StatVariableType StatType => InitData?.Stat?.m_statType ?? IntStat;

    /// <summary>What items add, rounded so that it and the base value add up to the total shown on the hero's other pages.</summary>
    private float AddedByGear => InitData is { } data ? DisplayNumbers.ChangeOfStat(data.Stat, data.BaseValue, data.Value) : 0;

    /// <summary>How much the swap would change the total, rounded so that both add up to the total after the swap.</summary>
    private float Comparison => InitData is { } data ? DisplayNumbers.ChangeOfStat(data.Stat, data.Value, data.Value + data.ComparisonDelta) : 0;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        throw NotFromDisplayInfo();
    }

    public void Initialize(EntryInitData? data)
    {
        InitData = data;
        data.FillIn(m_statTID);
        Refresh();
    }

    public void ClearInitData() => InitData = null;

    public void Refresh()
    {
        m_statDescriptorVisual?.Initialize(InitData?.StatTID ?? tid.NULL);
        RefreshValues();
        m_addedByGearText.Owner.IsActive = AddedByGear > 0;
        var delta = InitData is { ShowComparisonDelta: true } ? Comparison : 0;
        m_compareUpAnchor.IsActive = delta > 0;
        m_compareDownAnchor.IsActive = delta < 0;
    }

    public void RefreshValues()
    {
        var texts = Session.LocSettings.GetStatTypeText(StatType);
        InitData?.SetEpsilon(StatType == IntStat ? INT_STAT_EPSILON : OTHER_STAT_EPSILON);

        Write(m_baseText, texts?.Text, InitData is { BaseValue: var value } ? DisplayNumbers.OfStat(InitData.Stat, value) : -1);
        Write(m_addedByGearText, texts?.UpgradeText, InitData is null ? -1 : AddedByGear);
        Write(m_negativeDeltaComparisonText, texts?.Text, Comparison);
        Write(m_positiveDeltaComparisonText, texts?.UpgradeText, Comparison);

        static void Write(Label label, LocalizationText? text, float amount) => label.SetText(text, MadlibBlock.With("AMT", amount));
    }

    public override void DefaultClickAction() => throw NotFromDisplayInfo();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ClearInitData();
    }
}

/// <summary>A stat in a long list. Its comparison values are kept while it is scrolled out of view.</summary>
public sealed class GearStatCullNodeData(GearPanelStatEntry.EntryInitData data, int rowTID) : PoolCullNodeData<GearPanelStatEntry>(rowTID)
{
    public override string NodeName => "GearStatCullNode";

    public GearPanelStatEntry.EntryInitData Data { get; } = data;

    public override bool Contains(object thing) => thing == Data;

    public void Refresh() => Instance?.Refresh();

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Data);
    }
}
